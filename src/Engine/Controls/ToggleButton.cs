using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Something that is on or off. It has a box to tick; in a group, of which one at most is on, a round one.</summary>
public sealed class ToggleButton() : ValueControl<bool>(false), IClick
{
    const float Box = 24, Gap = 12;

    readonly Caption caption = new();
    ToggleGroup? group;

    /// <summary>Whether it looks like a button that stays pressed instead of having a box.</summary>
    public bool IsPlate { get; init; }

    /// <summary>Whether it looks the same on as off, because what lies on it tells.</summary>
    public bool IsQuiet { get; init; }

    public string Text { get => caption.Text; set => caption.Write(value, Node); }

    /// <summary>The group whose other toggles go off when this one goes on.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group == value) return;

            group?.Members.Remove(this);
            group = value;
            group?.Members.Add(this);
        }
    }

    internal override Vector4 Ink => IsPlate && IsFilled ? Theme.AccentInk : Theme.Ink;

    bool IsFilled => Value && !IsQuiet;

    public void OnClick(PointerEvent e)
    {
        if (Enabled && e.Button == 0) Turn();
    }

    public override bool OnKey(KeyStroke key)
    {
        if (!key.Presses) return false;

        if (!key.Repeat) Turn();
        return true;
    }

    /// <summary>What a click does. The last one of a group stays on, if the group wants one.</summary>
    void Turn()
    {
        if (!Value || group is null or { MayBeEmpty: true }) Value = !Value;
    }

    private protected override void OnChange(bool silently)
    {
        if (Value) group?.TurnOffAllBut(this, silently);
    }

    internal override void OnAttach()
    {
        if (!IsPlate) (caption.Padding, caption.Align) = (new(Box + Gap, 4, 4, 4), new(0, 0.5f));
        caption.Place(Node);
    }

    public override void Draw(Painter painter)
    {
        var area = Node.Rect.Sharp;
        if (IsPlate)
        {
            var colour = IsFilled ? IsLit ? Theme.AccentLit : Theme.Accent : IsHeld ? Theme.Well : IsLit ? Theme.PlateLit : Theme.Plate;
            DrawPlate(painter, area, colour, IsFilled || IsLit ? Theme.Accent : Theme.Edge, Theme.Radius * Unit);
            return;
        }

        float side = MathF.Round(Box * Unit), radius = group == null ? Theme.Radius * Unit : side / 2;
        var box = new Rect(area.X, MathF.Round(area.Centre.Y - side / 2), side, side);
        DrawPlate(painter, box, Theme.Well, IsLit || Value ? Theme.Accent : Theme.Edge, radius);
        if (!Value) return;

        if (group != null) painter.Fill(box.Inset(MathF.Round(side * 0.27f)), Shade(Theme.Accent), side);
        else DrawTick(painter, box);
    }

    void DrawTick(Painter painter, Rect box)
    {
        Vector2 start = box.At(new(0.22f, 0.5f)), turn = box.At(new(0.42f, 0.28f)), end = box.At(new(0.8f, 0.74f));
        var colour = Shade(Theme.Accent);
        float thickness = 3 * Unit;
        painter.Line(start, turn, colour, thickness);
        painter.Line(turn - Vector2.Normalize(end - turn) * thickness / 2, end, colour, thickness);
    }
}

/// <summary>Toggles of which at most one is on.</summary>
public class ToggleGroup : Component
{
    internal List<ToggleButton> Members { get; } = [];

    /// <summary>Whether a click on the one that is on turns it off.</summary>
    public bool MayBeEmpty { get; set; }

    /// <summary>The one that is on, or null.</summary>
    public ToggleButton? Selected => Members.Find(member => member is { Value: true, Destroyed: false });

    internal void TurnOffAllBut(ToggleButton chosen, bool silently)
    {
        Members.RemoveAll(static member => member.Destroyed);
        foreach (var member in Members.ToArray())
        {
            if (member == chosen) continue;

            if (silently) member.SetSilently(false);
            else member.Value = false;
        }
    }
}
