using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

public enum OverlayType
{
    None = 0,
    BackgroundMap = 1,
    WordingSmall = 2,
    WordingBig = 3,
    Water = 4,
}

/// <summary>One of the pictures that lie on the board. It may show only within a part of the camera's heights.</summary>
public sealed class MapOverlay : Component, IDraw
{
    readonly Dictionary<string, TheatrePicture?> opened = [];
    TheatrePicture? picture;

    /// <summary>Heights leave it as it is.</summary>
    public bool _AlwaysVisible = true;

    /// <summary>Where it shows, from 0 at the camera's lowest height to 1 at its highest, and over which part of that it fades.</summary>
    public float _VisibleFrom, _VisibleTo;
    public float _DeltaFadeIn = 0.1f;

    /// <summary>Multiplies the picture's colours; asked for in each frame.</summary>
    internal Func<Vector4>? Tint { get; init; }

    /// <summary>Whether it goes on beyond the picture's western and eastern edge, for windows so wide that they see there.</summary>
    internal bool IsEndless { get; init; }

    /// <summary>Who shares out the memory.</summary>
    internal TileMemory Memory { get; init; } = new();

    /// <summary>Whether it has no picture to show.</summary>
    public bool IsEmpty => picture == null;

    /// <summary>Whether something is there to show wherever one looks.</summary>
    public bool IsReady => picture is null or { IsReady: true };

    protected override void OnDestroy() => Release();

    /// <param name="zoom">0 at the camera's lowest height, 1 at its highest.</param>
    public void UpdateOverlay(float zoom)
    {
        if (_AlwaysVisible) return;

        // An end at 0 or 1 is open: the layer stays up to the last height.
        float below = _VisibleFrom == 0 ? 1 : (zoom - _VisibleFrom) / _DeltaFadeIn;
        float above = _VisibleTo == 1 ? 1 : (_VisibleTo - zoom) / _DeltaFadeIn;
        Node.Alpha = Math.Clamp(MathF.Min(below, above), 0, 1);
    }

    /// <summary>Shows a picture of a bundle; nothing when there is none of that name.</summary>
    public void SetSprite(string bundle, string spriteRef)
    {
        // Day and night take turns with the same few pictures, so they stay open until another map comes.
        string path = PathUtil.Combine(bundle, spriteRef);
        if (!opened.TryGetValue(path, out picture)) opened[path] = picture = TheatrePicture.Open(bundle, spriteRef, Memory);
    }

    /// <summary>Has the picture show something everywhere before anyone looks.</summary>
    public void Prepare() => picture?.Prepare();

    /// <summary>Gives back all pictures.</summary>
    public void Release()
    {
        foreach (var open in opened.Values) open?.Dispose();
        opened.Clear();
        picture = null;
    }

    public void SetSpriteMargin(float marginWidth, float marginHeight) => Node.Scale = new(marginWidth, Node.Scale.Y, marginHeight);

    void IDraw.Draw(Painter painter)
    {
        if (picture == null || GD.mapView is not { } map || CM.main is not { } camera) return;

        // The map gives its pictures a place and scales that suit no natural size. So a rectangle of the board is taken back
        // through them first, and lands where it belongs.
        Vector3 origin = Node.Position - map.Node.Position, scale = new(Node.Matrix.M11, 0, Node.Matrix.M33);
        var sight = MapSight.Of(camera.camera, map);
        var tint = Tint?.Invoke() ?? Vector4.One;
        picture.Draw(painter, sight, ToOwnSpace, tint);

        // Seen in a mirror, the picture goes on without a seam.
        if (IsEndless)
            foreach (float edge in (float[])[picture.Area.X, picture.Area.Right])
                picture.Draw(painter, sight.Mirrored(edge), board => ToOwnSpace(board with { X = 2 * edge - board.X, Width = -board.Width }), tint);

        Rect ToOwnSpace(Rect board) => new(
            (board.X - origin.X) / scale.X, (board.Y - origin.Z) / scale.Z, board.Width / scale.X, board.Height / scale.Z);
    }
}
