using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>
/// All fields of a counter, painted as one picture. It is painted anew when it prints something else, and when it has come to rest in
/// another size: until then the old one is stretched.
/// </summary>
public sealed class CounterFace : Component, IDraw
{
    /// <summary>A hundred at once would hold up a frame.</summary>
    const int MostPaintedInAFrame = 10;

    /// <summary>Room for the shadow, in shares of the counter.</summary>
    const float Margin = 0.06f;

    public static readonly Rect Whole = new(0, 0, 1, 1);

    static (int Frame, int Count) painted;

    readonly List<MapPieceComponent> fields = [];

    // What several fields ask for while all are set, and what takes a while to find out.
    bool isSetting;
    (bool FriendlyDisplay, List<Ship> Ships)? shownShips;
    (Ship Ship, Ship? Seen)? seenShip;

    Rect extent = new(-Margin, -Margin, 1 + 2 * Margin, 1 + 2 * Margin);
    Picture? picture;
    Vector2 paintedSize, seenSize;
    bool isStale;

    public IReadOnlyList<MapPieceComponent> Fields => fields;

    /// <summary>Whether there is nothing to show.</summary>
    public bool IsBlank { get; set; }

    /// <summary>How much is seen of it. Only the picture fades, so that many can do so at once.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Whether what hangs over its edge is left out, as below other counters.</summary>
    public bool IsBareCard
    {
        get;
        set
        {
            if (field == value) return;

            field = value;
            Changed();
        }
    }

    /// <summary>Adds a field in front of the others.</summary>
    /// <param name="place">In shares of the face from its bottom left; it may reach beyond.</param>
    public T Field<T>(Rect place) where T : MapPieceComponent, new()
    {
        var field = new T { Face = this, place = place };
        fields.Add(field);
        if (place.Width > 0)
        {
            var low = Vector2.Min(extent.Corner, place.Corner);
            extent = new(low, Vector2.Max(new(extent.Right, extent.Top), new(place.Right, place.Top)) - low);
        }

        Changed();
        return field;
    }

    /// <summary>The field of exactly this class.</summary>
    public T? Find<T>() where T : MapPieceComponent
    {
        foreach (var field in fields)
            if (field.GetType() == typeof(T)) return (T)field;
        return null;
    }

    public MapPieceComponent? Find(Type type) => fields.Find(field => field.GetType() == type);

    /// <param name="entity">Null prints the same as before.</param>
    /// <param name="friendlyDisplay">Whether it is shown as the player's own, with all that is true of it. Null asks the game.</param>
    /// <param name="backSide">Whether it shows the back of the counter.</param>
    public void Set(GameEntity? entity, bool? friendlyDisplay = null, bool backSide = false)
    {
        (isSetting, shownShips, seenShip) = (true, null, null);
        foreach (var field in fields) field.Set(entity, friendlyDisplay, backSide);
        isSetting = false;
    }

    public void Set(LandingBox? box)
    {
        foreach (var field in fields) field.Set(box, friendlyDisplay: false);
    }

    internal void Changed() => isStale = true;

    /// <summary>Has all pictures decoded at the same time that it will be painted with in that width. Else each is waited for.</summary>
    public void Fetch(float width)
    {
        foreach (var field in fields) field.Fetch(width);
    }

    /// <summary>The ships on a force's counter.</summary>
    internal IReadOnlyList<Ship> ShipsOf(Force force, bool friendlyDisplay)
    {
        if (!isSetting || shownShips?.FriendlyDisplay != friendlyDisplay) shownShips = (friendlyDisplay, ForceDisplayManager.ShownShips(force, friendlyDisplay) ?? []);
        return shownShips.Value.Ships;
    }

    /// <summary>A ship as its enemy knows her.</summary>
    internal Ship? SeenByEnemy(Ship ship)
    {
        if (!isSetting || seenShip?.Ship != ship) seenShip = (ship, ship.SeenByEnemy());
        return seenShip.Value.Seen;
    }

    public void Draw(Painter painter) => DrawOn(Node, painter);

    /// <summary>Draws it as large as another node. Several of one size share what was painted once.</summary>
    internal void DrawOn(Node place, Painter painter)
    {
        var seen = place.Bounds;
        var size = new Vector2(MathF.Round(seen.Width), MathF.Round(seen.Height));
        if (IsBlank || size.X < 1 || size.Y < 1) return;

        bool rests = seen.Size == seenSize;
        seenSize = seen.Size;
        if ((isStale || picture == null || rests && size != paintedSize) && MayPaint(painter)) Repaint(rests || picture == null ? size : paintedSize);
        if (picture == null) return;

        // On whole pixels of the window, wherever the node lies between them.
        var share = size / paintedSize;
        var corner = new Vector2(MathF.Round(seen.X), MathF.Round(seen.Y)) + PixelsOf(extent).Corner * share;
        Vector2 low = place.OnRect(corner), high = place.OnRect(corner + picture.Size * share);
        painter.Draw(picture, new(low, high - low), new(1, 1, 1, Alpha));
    }

    protected override void OnDestroy() => picture?.Dispose();

    static bool MayPaint(Painter painter)
    {
        if (painted.Frame != painter.FrameNumber) painted = (painter.FrameNumber, 0);
        if (painted.Count++ < MostPaintedInAFrame) return true;

        painter.Postpone();
        return false;
    }

    void Repaint(Vector2 size)
    {
        isStale = false;
        if (picture != null && size == paintedSize)
        {
            picture.Repaint();
            return;
        }

        paintedSize = size;
        picture?.Dispose();
        var area = PixelsOf(extent);
        picture = Picture.Painted((int)area.Width, (int)area.Height, Paint);
    }

    void Paint(Painter painter)
    {
        float unit = paintedSize.X / 100;
        Vector2 corner = PixelsOf(extent).Corner;
        Rect whole = PixelsOf(Whole), card = whole.Inset(CounterEdge.Width(unit));
        foreach (var field in fields)
        {
            if (!field.isVisible || IsBareCard && !Whole.Covers(field.place)) continue;

            var area = PixelsOf(field.place);
            if (field.IsOnCard && whole.Covers(area)) area = area.Common(card);
            field.Paint(painter, area.Moved(-corner), unit);
        }
    }

    /// <summary>In whole pixels from the corner of the counter.</summary>
    Rect PixelsOf(Rect shares) => new Rect(shares.Corner * paintedSize, shares.Size * paintedSize).Sharp;
}
