using System.Numerics;

namespace Zorvik.Engine;

/// <summary>Shows a picture over its node: whole, with edges that keep their width, or only a share of it.</summary>
public sealed class PictureView : Component, IDraw, IMeasure
{
    Picture? picture;
    Vector4? tint;

    /// <summary>The picture; null shows nothing.</summary>
    public Picture? Picture
    {
        get => picture;
        set
        {
            if (picture == value) return;

            picture = value;
            Node?.Invalidate();
        }
    }

    /// <summary>Whether the picture is a white sign, drawn in the ink of the control around it. A tint takes the ink's place.</summary>
    public bool IsSign { get; init; }

    /// <summary>Multiplies the picture's colours.</summary>
    public Vector4 Tint { get => tint ?? Vector4.One; set => tint = value; }

    /// <summary>The edges of the picture, in its pixels, that don't stretch with the middle. They are as wide as so many design
    /// units on the window.</summary>
    public Edges Slices { get; set; }

    /// <summary>How much of the picture is seen, from 0 to 1, and from where it is filled.</summary>
    public float Share { get; set; } = 1;
    public Filling Filling { get; set; }

    /// <summary>A pixel of the picture for each design unit.</summary>
    public Vector2 Measure(float maxWidth)
    {
        var size = (picture?.Size ?? Vector2.Zero) * Scene.Scale;
        return size.X > maxWidth ? size * (maxWidth / size.X) : size;
    }

    public void Draw(Painter painter)
    {
        var control = Control.Around(Node);
        var colour = IsSign ? tint ?? control?.Ink ?? Scene.Theme.Ink : Tint;
        if (control is { Enabled: false }) colour.W *= Scene.Theme.DisabledAlpha;

        if (Share < 1) painter.DrawFilled(picture, Node.Rect, Filling, Share, colour);
        else if (Slices != default) painter.DrawSliced(picture, Node.Rect, Slices, colour, Scene.Scale);
        else painter.Draw(picture, Node.Rect, colour);
    }
}
