using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>One of several answers side by side, with its sign and its name. One of them is on.</summary>
public abstract class WindowChoice<T> : Component where T : struct
{
    ToggleButton _Toggle = null!;

    /// <summary>The player has turned it on.</summary>
    public Action? onValueChanged;

    public T Choice { get; init; }

    public bool selected => _Toggle.Value;

    protected abstract string Sign { get; }

    /// <summary>Stands in place of the sign; null for the sign.</summary>
    protected virtual string? Figure => null;

    /// <summary>A key.</summary>
    protected abstract string Label { get; }

    protected override void OnCreate()
    {
        _Toggle = Node.Add(new ToggleButton { IsPlate = true, Group = Node.FindUp<ToggleGroup>() });
        if (Figure is { } figure) new Node("Figure", Node).Dock(new(0.5f, 1), new(80, 44), new(0, -12)).Add(new TextLabel { Text = figure, Size = 30, Bold = true, Align = new(0.5f), Plain = true });
        else new Node("Sign", Node).Dock(new(0.5f, 1), new(44), new(0, -12)).Add(Signs.Of(Sign));
        var name = new Node("Name", Node).Fill(4, 6, 4, 60);
        name.Add(new TextLabel { Text = Label, Size = 17, Align = new(0.5f), MaxLines = 2 });
        _Toggle.Changed += isOn =>
        {
            if (!isOn) return;

            UISounds.Click();
            onValueChanged?.Invoke();
        };
    }

    /// <summary>Without telling anybody.</summary>
    public void Select(bool state = true) => _Toggle.SetSilently(state);
}

static class WindowChoices
{
    /// <summary>Room for answers of which one is on.</summary>
    public static Node Choices(this Node column, int count, float width, float height = 108)
    {
        const float Gap = 8;
        var row = new Node("Choices", column) { Fit = Fit.Height };
        row.Add(new Grid { Cell = new((width - (count - 1) * Gap) / count, height), Spacing = new(Gap) });
        row.Add<ToggleGroup>();
        return row;
    }

    public static C Choice<C, T>(this Node row, C choice) where C : WindowChoice<T> where T : struct => new Node(choice.Choice.ToString()!, row).Add(choice);

    /// <summary>The one that is on; null where none is.</summary>
    public static T? Chosen<T>(this Node window) where T : struct => window.All<WindowChoice<T>>().FirstOrDefault(static choice => choice.selected)?.Choice;

    /// <summary>Turns on this one; none where there is no such choice.</summary>
    public static void Choose<T>(this Node window, T chosen) where T : struct
    {
        foreach (var choice in window.All<WindowChoice<T>>()) choice.Select(choice.Choice.Equals(chosen));
    }
}
