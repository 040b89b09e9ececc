using System.Numerics;

namespace Zorvik.Engine;

/// <summary>A knob on a track, for a number between two others.</summary>
public sealed class ValueSlider() : ValueControl<float>(0), IDrag
{
    const float Knob = 24, Track = 8;

    float least, most = 1, step;

    /// <summary>The value at the left end. Moving an end takes the value along, without telling of a change.</summary>
    public float Least { get => least; set => SetEnd(ref least, value); }

    /// <summary>The value at the right end.</summary>
    public float Most { get => most; set => SetEnd(ref most, value); }

    /// <summary>The player chooses among the values that lie so far from each other, from the least on; 0 allows all.</summary>
    public float Step { get => step; set => step = MathF.Max(0, value); }

    float Fraction => most > least ? (Value - least) / (most - least) : 0;

    private protected override float Allowed(float wanted) => float.IsNaN(wanted) ? Value : Math.Clamp(wanted, least, MathF.Max(least, most));

    void SetEnd(ref float end, float value)
    {
        end = value;
        SetSilently(Value);
    }

    public override void OnPress(PointerEvent e)
    {
        base.OnPress(e);
        Follow(e);
    }

    public void OnDrag(PointerEvent e) => Follow(e);

    public override bool OnKey(KeyStroke key)
    {
        float notch = step > 0 ? step : (most - least) / 20;
        switch (key.Key)
        {
            case Key.Left or Key.Down: Choose(Value - notch); return true;
            case Key.Right or Key.Up: Choose(Value + notch); return true;
            case Key.Home: Choose(least); return true;
            case Key.End: Choose(most); return true;
            default: return false;
        }
    }

    void Follow(PointerEvent e)
    {
        if (!Enabled || e.Button != 0) return;

        var way = Way;
        if (way.Width > 0) Choose(least + (most - least) * (Node.OnRect(e.Position).X - way.X) / way.Width);
    }

    void Choose(float wanted) => Value = step > 0 ? least + MathF.Round((wanted - least) / step) * step : wanted;

    /// <summary>Where the middle of the knob can be.</summary>
    Rect Way => Node.Rect.Inset(Knob / 2 * Unit, 0, Knob / 2 * Unit, 0);

    public override void Draw(Painter painter)
    {
        var way = Way;
        float side = MathF.Round(Knob * Unit), height = MathF.Round(Track * Unit), line = MathF.Max(1, MathF.Round(Unit));
        var track = new Rect(way.X, way.Centre.Y - height / 2, way.Width, height).Sharp;
        painter.Fill(track, Shade(Theme.Well), height / 2);
        painter.Frame(track, Shade(Theme.Edge), line, height / 2);
        painter.Fill(track with { Width = way.Width * Fraction }, Shade(Theme.Accent), height / 2);

        var knob = new Rect(way.X + way.Width * Fraction - side / 2, way.Centre.Y - side / 2, side, side).Sharp;
        painter.Fill(knob, Theme.Panel, side / 2);
        DrawPlate(painter, knob, IsLit ? Theme.AccentLit : Theme.Accent, Theme.Well, side / 2);
    }
}
