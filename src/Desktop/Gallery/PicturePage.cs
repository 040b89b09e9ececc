using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What is shown of pictures.</summary>
public sealed class PicturePage : GalleryPage
{
    const int Side = 128;

    // Twice as many pixels as design units, for the densest screens.
    readonly Picture roundel = Picture.Painted(2 * Side, 2 * Side, PaintRoundel);
    readonly Picture frame = Picture.Painted(48, 48, PaintFrame);
    readonly List<PictureView> filled = [];

    protected override void Build()
    {
        var whole = Left.Section("Whole, tinted, faded, turned").Line(Side);
        whole.Put(new PictureView { Picture = roundel }, Side, Side);
        whole.Put(new PictureView { Picture = roundel, Tint = new(1, 0.6f, 0.5f, 1) }, Side, Side);
        whole.Put(new PictureView { Picture = roundel }, Side, Side).Node.Alpha = 0.4f;
        whole.Put(new PictureView { Picture = roundel }, Side, Side).Node.Angle = 20;

        var edges = Left.Section("Edges that keep their width").Line(Side);
        foreach (var size in (Vector2[])[new(48), new(160, 60), new(260, Side)])
            edges.Put(new PictureView { Picture = frame, Slices = 16 }, size.X, size.Y);

        var shares = Right.Section("Filled by a share");
        foreach (var fillings in Enum.GetValues<Filling>().Chunk(3))
        {
            var line = shares.Line(Side);
            foreach (var filling in fillings) filled.Add(line.Put(new PictureView { Picture = roundel, Filling = filling }, Side, Side));
        }

        shares.Line(32).Put(new ValueSlider { Value = 1 }, height: 32).Changed += Fill;
        shares.Find<ValueSlider>()!.Value = 0.7f;
    }

    protected override void OnDestroy()
    {
        roundel.Dispose();
        frame.Dispose();
    }

    void Fill(float share)
    {
        foreach (var view in filled) view.Share = share;
    }

    /// <summary>A compass rose on a disc.</summary>
    static void PaintRoundel(Painter painter)
    {
        var theme = new Theme();
        var area = new Rect(0, 0, 2 * Side, 2 * Side);
        painter.Fill(area.Inset(3), theme.Accent, Side - 3);
        painter.Fill(area.Inset(13), theme.Well, Side - 13);
        // The four long points lie on the short ones.
        foreach (int i in (int[])[1, 3, 5, 7, 0, 2, 4, 6])
        {
            var turn = Matrix3x2.CreateRotation(i * MathF.Tau / 8);
            float length = i % 2 == 0 ? 106 : 66;
            painter.Polygon([At(0, length), At(-18, 18), At(0, 0)], theme.Ink);
            painter.Polygon([At(0, length), At(0, 0), At(18, 18)], theme.Edge);

            Vector2 At(float x, float y) => area.Centre + Vector2.Transform(new(x, y), turn);
        }
    }

    static void PaintFrame(Painter painter)
    {
        var theme = new Theme();
        painter.Fill(new(0, 0, 48, 48), theme.Accent, 14);
        painter.Fill(new(4, 4, 40, 40), theme.Panel, 10);
        painter.Frame(new(8, 8, 32, 32), theme.Accent, 1, 6);
    }
}
