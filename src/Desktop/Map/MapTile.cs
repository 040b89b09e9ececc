using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>A part of a theatre's picture. It is loaded when somebody first looks at it, and goes when memory runs short.</summary>
/// <param name="level">How sharp it is, from 0 up. The coarser ones are loaded first.</param>
/// <param name="coverage">The file that says how opaque the picture is, if it has one of its own.</param>
sealed class MapTile(TileMemory memory, int level, string file, string? coverage) : IDisposable
{
    bool isBroken, isSent;

    public int Level => level;
    public Picture? Picture { get; private set; }

    /// <summary>The frame in which it was last looked at.</summary>
    public int Seen { get; private set; }

    /// <summary>Whether it stays however short memory is.</summary>
    public bool IsKept { get; private set; }

    public bool IsLoading => Picture is { IsReady: false };

    /// <summary>Whether it is decoded, and waits for its turn to be sent.</summary>
    public bool IsQueued => Picture is { IsReady: true } && !isSent && !IsKept && Seen == memory.Frame;

    /// <summary>Whether there is nothing to wait for.</summary>
    public bool IsSettled => isBroken || Picture is { IsReady: true };

    /// <summary>In bytes on the graphics card.</summary>
    public long Size => Picture?.Memory ?? 0;

    /// <summary>Asks for the tile. The answer tells whether it can be drawn in this frame.</summary>
    public bool Show()
    {
        Seen = memory.Frame;
        if (Picture is { IsReleased: true })
        {
            // Its file is damaged: the log has heard of it.
            Dispose();
            isBroken = true;
        }

        if (isBroken) return false;
        if (Picture == null) memory.Ask(this);
        if (Picture is not { IsReady: true }) return false;

        // What is kept is the last resort where nothing sharper is there, so it never waits.
        return isSent = isSent || IsKept || memory.MaySend();
    }

    public void Keep()
    {
        IsKept = true;
        memory.Ask(this);
    }

    public void Load()
    {
        if (Picture != null || isBroken) return;

        Picture = Picture.Load(file, waits: false, coverage);
        isBroken = Picture == null;
        if (isBroken) LogUtil.LogMessage($"{file} is missing or damaged: the map is shown without it.");
    }

    public void Dispose()
    {
        memory.Forget(this);
        Picture?.Dispose();
        Picture = null;
        isSent = false;
    }
}

/// <summary>Shares the graphics card's memory among the tiles of all pictures of the map.</summary>
sealed class TileMemory
{
    /// <summary>For all pictures of the map together, in bytes.</summary>
    public const long Budget = 32 << 20;

    /// <summary>So few that decoding leaves processors for the game, and that little waits to be sent.</summary>
    const int LoadedAtOnce = 6;

    /// <summary>Sending a tile takes a moment of the frame.</summary>
    const int SentPerFrame = 3;

    readonly List<MapTile> asked = [], loaded = [];
    int sent;

    public int Frame { get; private set; } = 1;

    /// <summary>Whether the last frame showed all that it wanted to.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>In bytes.</summary>
    public long Used => loaded.Sum(tile => tile.Size);

    public void Ask(MapTile tile) => asked.Add(tile);

    public bool MaySend() => sent++ < SentPerFrame;

    public void Forget(MapTile tile)
    {
        asked.Remove(tile);
        loaded.Remove(tile);
    }

    /// <summary>Loads what was asked for while the last frame was drawn, and lets go of what nobody has looked at for longest.</summary>
    public void NextFrame()
    {
        IsSettled = asked.Count == 0 && sent <= SentPerFrame && !loaded.Exists(tile => tile.IsLoading);
        int room = LoadedAtOnce - loaded.Count(tile => tile.IsLoading || tile.IsQueued);
        if (asked.Count > 0 && room > 0)
            foreach (var tile in asked.Distinct().OrderBy(tile => tile.Level).Take(room))
            {
                tile.Load();
                if (tile.Picture != null) loaded.Add(tile);
            }

        // Whoever still wants one of the others asks again.
        asked.RemoveAll(tile => !tile.IsKept || tile.Picture != null || tile.IsSettled);
        long excess = Used - Budget;
        if (excess > 0)
            foreach (var tile in loaded.Where(tile => !tile.IsKept && tile.Seen < Frame).OrderBy(tile => tile.Seen).ToList())
            {
                if (excess <= 0) break;

                excess -= tile.Size;
                tile.Dispose();
            }

        Frame++;
        sent = 0;
    }
}

/// <summary>How the camera sees the board. All is measured from the centre of the board's south-western corner hex.</summary>
/// <param name="Eye">X is east, Y up, Z north.</param>
/// <param name="Focus">How many pixels a unit takes at a distance of one unit.</param>
/// <param name="Visible">A rectangle around all that is in sight.</param>
readonly record struct MapSight(Vector3 Eye, float Focus, Rect Visible)
{
    public static MapSight Of(WorldCamera camera, HexGridView map)
    {
        var board = map.Node.Position;
        var seen = camera.VisiblePlane.Common(map.Extent.Inset(-Surroundings.Width));
        float focus = camera.Scene.Host.Size.Y / 2 / MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        return new(camera.Node.Position - board, focus, seen.Moved(new(-board.X, -board.Z)));
    }

    /// <summary>The same as if it looked into a mirror that stands on a line from south to north.</summary>
    public MapSight Mirrored(float line) => this with
    {
        Eye = Eye with { X = 2 * line - Eye.X },
        Visible = Visible with { X = 2 * line - Visible.Right },
    };

    /// <summary>How large a unit appears where the area is nearest.</summary>
    public float PixelsPerUnit(Rect area)
    {
        var nearest = new Vector3(Math.Clamp(Eye.X, area.X, area.Right), 0, Math.Clamp(Eye.Z, area.Y, area.Top));
        return Focus / Vector3.Distance(Eye, nearest);
    }
}
