using Zorvik.Engine;

namespace Zorvik;

/// <summary>The page of the search calculator.</summary>
sealed class RuleAirSearchTablePage : RulePage
{
    protected override void Arrange() => new Node("Calculator", WriteBeside()) { Fit = Fit.Height }.Add<RuleSearchSimulationPage>();
}

/// <summary>Works out how likely a search is to find a force: a rough guide, quicker than the real one.</summary>
sealed class RuleSearchSimulationPage : Component
{
    const float LabelWidth = 250;

    static readonly int[] arcs = [60, 120, 180, 240, 360], weathers = [40, 20, 14, 8];

    ValueSlider units = null!, distance = null!, ships = null!;
    ToggleButton[] arcChoices = [], weatherChoices = [];
    ToggleButton isLarge = null!, leaks = null!;
    TextLabel result = null!;

    static string Text(string part) => L.Str($"RulePage_{nameof(RuleSearchSimulationPage)}_{part}");

    protected override void OnCreate()
    {
        Node.Add(new Backdrop { Shadow = 16 });
        Node.Add(new Column { Padding = new(28, 28, 28, 28), Spacing = 18, Stretch = true });
        Node.Write(Text("Title"), 24).IsHeading = true;
        units = Slider(1, 12, 1);
        distance = Slider(2, 20, 10);
        ships = Slider(3, 12, 4);
        arcChoices = Choice(4, 1, arcs.Length);
        weatherChoices = Choice(5, arcs.Length + 1, weathers.Length);
        isLarge = Mark(6);
        leaks = Mark(7);
        result = Entry(8).Put(new TextLabel { Size = 40, Face = Typefaces.Title, Colour = Scene.Theme.Accent, Align = new(0, 0.5f) });
        UpdateComponents();
    }

    Node Entry(int row) => Node.Entry(Text($"Row_{row}"), LabelWidth);

    /// <summary>Its value stands beside it.</summary>
    ValueSlider Slider(int row, int most, int start)
    {
        var entry = Entry(row);
        var slider = entry.Put(new ValueSlider { Least = 1, Most = most, Step = 1, Value = start });
        var value = entry.Put(new TextLabel { Text = $"{start}", Size = 22, Bold = true, Align = new(1, 0.5f) }, 56);
        slider.Changed += number =>
        {
            value.Text = $"{number:0}";
            UpdateComponents();
        };
        return slider;
    }

    ToggleButton[] Choice(int row, int firstColumn, int count)
    {
        var entry = Entry(row);
        var group = entry.Add<ToggleGroup>();
        ToggleButton[] choices = [.. Enumerable.Range(firstColumn, count).Select(column =>
            entry.Put(new ToggleButton { Text = Text($"Column_{column}"), IsPlate = true, Group = group }))];
        choices[0].SetSilently(true);
        foreach (var choice in choices)
        {
            // The long ones need more of a narrow page.
            choice.Node.Grow = choice.Text.Length + 3;
            choice.Changed += _ => UpdateComponents();
        }
        return choices;
    }

    ToggleButton Mark(int row)
    {
        var mark = Entry(row).Put(new ToggleButton());
        mark.Changed += _ => UpdateComponents();
        return mark;
    }

    void UpdateComponents()
    {
        if (result == null) return;

        int chance = Chance(
            units.Value, distance.Value, ships.Value, arcs[Chosen(arcChoices)], weathers[Chosen(weatherChoices)], isLarge.Value, leaks.Value);
        result.Text = L.Str("Percent", chance);

        static int Chosen(ToggleButton[] choices) => Math.Max(0, Array.FindIndex(choices, choice => choice.Value));
    }

    /// <summary>In per cent. Single and double precision as they stand, and halves to the even number: the figures of the book rest on it.</summary>
    internal static int Chance(float units, float distance, float ships, int arc, int weather, bool isLarge, bool leaks)
    {
        int area = (int)MathF.Round((arc * distance / 60f + 1) * 30);
        if (arc == 360) area -= 30;
        double size = 1 + (ships - 1) * 0.01 + (isLarge ? 0.1 : 0) + (leaks ? 0.5 : 0);
        double chance = weather * size * GD.shared.airUnitScale / area * units * 100;
        return Math.Min(100, (int)MathF.Round((float)chance));
    }
}
