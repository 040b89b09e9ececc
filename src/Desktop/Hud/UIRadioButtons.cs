using Zorvik.Engine;

namespace Zorvik;

/// <summary>A button that a press selects, until something else is. Only the keys click it.</summary>
public sealed class UIRadioButton : Control
{
    bool isMarked;

    public event Action? Clicked;

    public bool isSelected => Focused;

    /// <summary>Marks it as the chosen one of its group.</summary>
    public void Select(bool state) => isMarked = state;

    public override void OnPress(PointerEvent e)
    {
        base.OnPress(e);
        if (Enabled) Scene.Input.Focus = this;
    }

    public override bool OnKey(KeyStroke key)
    {
        if (!key.Presses) return false;

        if (!key.Repeat) Clicked?.Invoke();
        return true;
    }

    public override void Draw(Painter painter) =>
        DrawPlate(painter, Node.Rect.Sharp, isMarked || IsLit ? Theme.PlateLit : Theme.Plate, isMarked || IsLit ? Theme.Accent : Theme.Edge, Theme.Radius * Unit);
}

/// <summary>Radio buttons of which one is chosen.</summary>
public sealed class UIRadioButtonGroup : Component
{
    public int defaultSelected;
    public Action? onSelected;

    UIRadioButton[] _Buttons = [];

    public int count => _Buttons.Length;

    public IReadOnlyList<UIRadioButton> buttons => _Buttons;

    /// <summary>The place of the one that was clicked last.</summary>
    public int _SelectedIndex { get; private set; }

    public UIRadioButton? Selected => Array.Find(_Buttons, static button => button.isSelected);

    protected override void OnCreate()
    {
        _Buttons = [.. Node.All<UIRadioButton>()];
        foreach (var button in _Buttons) button.Clicked += () => OnSelectButton(button);
        Select(defaultSelected);
    }

    public UIRadioButton? Item(int index) => _Buttons.ElementAtOrDefault(index);

    public void OnSelectButton(UIRadioButton button)
    {
        _SelectedIndex = button.Node.Index;
        Select(_SelectedIndex);
        onSelected?.Invoke();
    }

    public void Select(int index)
    {
        for (int i = 0; i < count; i++) _Buttons[i].Select(i == index);
    }

    public void SelectNone() => Select(-1);
}
