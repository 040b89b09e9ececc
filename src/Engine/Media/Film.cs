using System.Numerics;

namespace Zorvik.Engine;

/// <summary>
/// Plays a film over its node: a folder of pictures with a list of <see cref="FilmMoment"/>s. Nearly everything in such a film stands
/// still, and the pointer is drawn over it, as smoothly as in the game. While the node is hidden, the film waits.
/// </summary>
public sealed class Film : Component, IDraw
{
    const float FadeSeconds = 0.3f, RingSeconds = 0.6f, MouseSeconds = 1.5f;

    /// <summary>How long before it is needed a picture is loaded.</summary>
    const float AheadSeconds = 2;

    readonly Dictionary<string, Picture?> loaded = [];
    List<FilmMoment> moments = [];
    float time;

    /// <summary>Where its pictures and their list lie. What is missing there isn't shown, and the film is as long all the same.</summary>
    public string Folder
    {
        get;
        set
        {
            field = value;
            Keep();
            moments = FilmMoment.Read(value);
        }
    } = "";

    public bool HasPictures => moments.Exists(static moment => moment.Picture != null);

    public bool IsPlaying { get; private set; }

    /// <summary>In seconds.</summary>
    public float Length { get; set; }

    /// <summary>The moment that is shown, in seconds from the start. Setting it goes there, also while the film plays.</summary>
    public float Time
    {
        get => time;
        set => time = Math.Clamp(value, 0, Length);
    }

    /// <summary>1 as the film was made, 2 twice as fast.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The film has played to its end, where it now stands.</summary>
    public event Action<Film>? Ended;

    /// <summary>Goes on from where the film stands; from its start, if that is the end.</summary>
    public void Play()
    {
        if (time >= Length) time = 0;
        IsPlaying = Length > 0;
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Ends playing and goes back to the start.</summary>
    public void Stop() => (IsPlaying, time) = (false, 0);

    protected internal override void OnFrame()
    {
        if (!IsPlaying) return;

        Time += Scene.Delta * Speed;
        if (time < Length) return;

        IsPlaying = false;
        Ended?.Invoke(this);
    }

    protected internal override void OnHide() => Keep();

    // What is seen

    public void Draw(Painter painter)
    {
        var shown = Latest(static moment => moment.Picture != null);
        var before = moments.FindLast(moment => moment.Picture != null && moment.At < shown?.At);
        var next = moments.Find(moment => moment.Picture != null && moment.At > time && moment.At <= time + AheadSeconds);
        var dragged = Latest(static moment => moment.Drag != null);
        float share = before == null ? 1 : Math.Min(1, (time - shown!.At) / FadeSeconds);
        Keep(share < 1 ? before?.Picture : null, shown?.Picture, next?.Picture, dragged?.Drag);
        if (shown == null || Load(shown.Picture) is not { } picture) return;

        var area = Node.Rect;
        float scale = area.Height / picture.Height;
        if (share < 1) painter.Draw(Load(before!.Picture), area);
        painter.Draw(picture, area, Vector4.One with { W = share });
        if (PlaceOfPointer() is not { } place) return;

        place = area.Corner + place * scale;
        if (Load(dragged?.Drag) is { } counter) painter.Draw(counter, new(place - counter.Size * scale / 2, counter.Size * scale));
        if (Latest(static moment => moment.Press != null) is { } press) DrawPress(painter, place, scale, press);
        DrawPointer(painter, place, scale);
    }

    FilmMoment? Latest(Predicate<FilmMoment> isMeant) => moments.FindLast(moment => moment.At <= time && isMeant(moment));

    /// <summary>It sets out and arrives gently.</summary>
    Vector2? PlaceOfPointer()
    {
        var from = Latest(static moment => moment.Pointer != null);
        var to = moments.Find(moment => moment.Pointer != null && moment.At > time);
        if (from == null || to == null) return (from ?? to)?.Pointer;

        float share = (time - from.At) / (to.At - from.At);
        return Vector2.Lerp(from.Pointer!.Value, to.Pointer!.Value, share * share * (3 - 2 * share));
    }

    /// <summary>A ring spreads from the tip. The secondary button, which few expect, is shown on a mouse.</summary>
    void DrawPress(Painter painter, Vector2 tip, float scale, FilmMoment press)
    {
        float seconds = time - press.At, share = seconds / RingSeconds, radius = (8 + 24 * share) * scale;
        if (share < 1) painter.Frame(new(tip - new Vector2(radius), new(2 * radius)), Scene.Theme.AccentLit with { W = 1 - share * share }, 4 * scale, radius);
        if (press.Press == 0 || seconds > MouseSeconds) return;

        var mouse = new Rect(tip + new Vector2(24, 8) * scale, new Vector2(26, 38) * scale);
        painter.Fill(mouse, Scene.Theme.Room, 13 * scale);
        painter.Frame(mouse, Scene.Theme.Ink, 2 * scale, 13 * scale);
        painter.Fill(new(mouse.At(new(0.54f, 0.55f)), new Vector2(8, 12) * scale), Scene.Theme.Accent, 4 * scale);
    }

    void DrawPointer(Painter painter, Vector2 tip, float scale)
    {
        Vector2 left = At(0, -25), right = At(18, -18), tail = At(6, -15), end = At(12, -29);
        foreach (var (from, to) in ((Vector2, Vector2)[])[(tip, left), (left, right), (right, tip)]) painter.Line(from, to, Scene.Theme.Room, 4 * scale);
        painter.Line(tail, end, Scene.Theme.Room, 9 * scale);
        painter.Polygon([tip, left, right], Vector4.One);
        painter.Line(tail, end, Vector4.One, 5 * scale);

        Vector2 At(float x, float y) => tip + new Vector2(x, y) * scale;
    }

    // Its files

    Picture? Load(string? file)
    {
        if (string.IsNullOrEmpty(file)) return null;
        if (!loaded.TryGetValue(file, out var picture)) loaded[file] = picture = Picture.Load(Path.Combine(Folder, file), waits: false);
        return picture;
    }

    /// <summary>Loads these, and gives back all others.</summary>
    void Keep(params ReadOnlySpan<string?> files)
    {
        foreach (var (file, picture) in loaded)
        {
            if (files.Contains(file)) continue;

            picture?.Dispose();
            loaded.Remove(file);
        }
        foreach (string? file in files) Load(file);
    }
}
