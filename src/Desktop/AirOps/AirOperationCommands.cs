using Zorvik.Engine;
using Command = Zorvik.AirOperationCommandType;

namespace Zorvik;

/// <summary>How many aircraft of a stack a drag moves.</summary>
public sealed class AirOperationCommand : Component
{
    Component _EmphasizedGraphic = null!;

    public Command type { get; init; } = Command.MoveStack;

    public bool IsEmphasized { get; private set; }

    internal ToggleButton Toggle { get; private set; } = null!;

    protected override void OnCreate()
    {
        Toggle = Node.Add(new ToggleButton { IsPlate = true, Group = Node.FindUp<ToggleGroup>(), Text = L.Str($"{nameof(AirOperationCommand)}_{type}_Word") });
        Toggle.Changed += OnValueChanged;
        Node.Add(new UITooltipComponent { position = TooltipManagerEntity.PositionType.Down }).Add(L.Str($"{nameof(AirOperationCommand)}_{type}"));
        _EmphasizedGraphic = Node.AddEmphasis();
    }

    void OnValueChanged(bool isOn)
    {
        if (!isOn) return;

        UISounds.Click();
        GE.GetOrCreate<AirOperationGameEvent>().SetCommandType(type);
    }

    public void SetEmphasize(bool state)
    {
        _EmphasizedGraphic.Show(state);
        IsEmphasized = state;
    }
}

/// <summary>The three ways to drag, of which one is chosen.</summary>
public sealed class AirOperationCommandManager : Component
{
    AirOperationCommand[] _Commands = [];

    public Command ActiveType => Array.Find(_Commands, static command => command.Toggle.Value)?.type ?? Command.None;

    protected override void OnCreate()
    {
        Node.Add(new Row { Spacing = 4, Stretch = true });
        Node.Add<ToggleGroup>();
        _Commands = [.. ((Command[])[Command.MoveStack, Command.MoveUnit, Command.MoveXUnit]).Select(type =>
            new Node(type.ToString(), Node) { Size = new(146, 0) }.Add(new AirOperationCommand { type = type }))];
    }

    /// <summary>Settings may hold a way that has no toggle. It moves whole stacks.</summary>
    protected override void OnShow() =>
        (Of(GE.GetOrCreate<AirOperationGameEvent>().commandType) ?? Of(Command.MoveStack))?.Toggle.SetSilently(true);

    /// <summary>Chooses a way, as a click would.</summary>
    public void SetActive(Command type) => Of(type)?.Toggle.Value = true;

    AirOperationCommand? Of(Command type) => Array.Find(_Commands, command => command.type == type);
}
