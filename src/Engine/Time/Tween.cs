namespace Zorvik.Engine;

/// <summary>A value on its way from start to end, or several such ways in turn or together. It begins in the frame in which it
/// was made and runs in the scene's time.</summary>
public abstract class Tween
{
    readonly Scene scene;
    double begun;
    bool playing = true, completing;
    Tween? whole;
    Action? done;

    private protected Tween(Scene scene)
    {
        this.scene = scene;
        begun = scene.Clock;
        scene.Tweens.Add(this);
    }

    /// <summary>False when it is over, killed or rewound.</summary>
    public bool Playing => playing && whole is null or { Playing: true };

    /// <summary>Whom it belongs to; <see cref="Scene.Kill"/> finds it by this. When that is a node or a component, the tween
    /// ends with its destruction.</summary>
    public object? Id { get; private set; }

    /// <summary>How long it takes from start to end, in seconds.</summary>
    internal abstract float Length { get; }

    /// <summary>Whether a tween made of several plays this one.</summary>
    internal bool IsPart => whole != null;

    /// <summary>Whether the end was reached and told.</summary>
    internal bool IsOver { get; private set; }

    public Tween As(object id)
    {
        Id = id;
        return this;
    }

    /// <summary>Runs the action when the end is reached; not when it is killed before. Several run in the order given.</summary>
    public Tween Then(Action action)
    {
        done += action;
        return this;
    }

    /// <summary>Ends it where it is, or at once at its end, with what should happen then.</summary>
    public void Kill(bool complete = false)
    {
        // What happens at its end may ask for that end again.
        if (!Playing || complete && completing) return;

        completing = complete;
        if (complete) Seek(Length);
        (playing, completing) = (false, false);
    }

    /// <summary>Back to the start; it stays there until <see cref="Play"/>.</summary>
    public void Rewind()
    {
        Reset();
        ToStart();
        playing = false;
    }

    /// <summary>Goes on from the start after <see cref="Rewind"/>, or once more after the end.</summary>
    public void Play()
    {
        if (Playing) return;

        Reset();
        begun = scene.Clock;
        if (!IsPart) scene.Tweens.Add(this);
    }

    /// <summary>Plays on to the scene's present time.</summary>
    internal void Advance() => Seek((float)(scene.Clock - begun));

    /// <summary>Goes to this time after the start. Reaching the end tells those who wait for it, once.</summary>
    internal void Seek(float time)
    {
        if (Id is Node { Destroyed: true } or Component { Destroyed: true }) playing = false;
        if (IsOver || !Playing) return;

        try
        {
            // Lengths that were added up are rounded: at the end of a group, each part must reach its own.
            bool ends = time >= Length;
            Apply(ends ? float.PositiveInfinity : time);
            if (!ends || !Playing) return;

            IsOver = true;
            playing = false;
            done?.Invoke();
        }
        catch (Exception e)
        {
            playing = false;
            Guard.Report(e);
        }
    }

    /// <summary>Kills it, or what it plays, as far as that belongs to this one.</summary>
    internal virtual void Kill(object id, bool complete)
    {
        if (Equals(Id, id)) Kill(complete);
    }

    internal virtual void Reset()
    {
        IsOver = false;
        playing = true;
    }

    internal void BecomePartOf(Tween group) => whole = group;

    internal virtual void ToStart() => Apply(0);

    private protected abstract void Apply(float time);
}

/// <summary>One value from start to end.</summary>
sealed class ValueTween(Scene scene, float from, float to, float seconds, Action<float> set, Ease ease) : Tween(scene)
{
    internal override float Length => seconds;

    private protected override void Apply(float time) =>
        set(time >= seconds ? to : from + (to - from) * ease.At(time / seconds));
}

/// <summary>Several tweens, one after the other or all from the same start. The longest way to the end counts.</summary>
sealed class GroupTween : Tween
{
    readonly Tween[] parts;
    readonly bool inTurn;

    public GroupTween(Scene scene, Tween[] parts, bool inTurn) : base(scene)
    {
        this.parts = parts;
        this.inTurn = inTurn;
        foreach (var part in parts) part.BecomePartOf(this);
    }

    internal override float Length
    {
        get
        {
            float length = 0;
            foreach (var part in parts) length = inTurn ? length + part.Length : MathF.Max(length, part.Length);
            return length;
        }
    }

    private protected override void Apply(float time)
    {
        foreach (var part in parts)
        {
            if (time < 0 || !Playing) return;

            part.Seek(time);
            if (inTurn) time -= part.Length;
        }
    }

    internal override void Kill(object id, bool complete)
    {
        base.Kill(id, complete);
        foreach (var part in parts) part.Kill(id, complete);
    }

    internal override void Reset()
    {
        base.Reset();
        foreach (var part in parts) part.Reset();
    }

    internal override void ToStart()
    {
        // Backwards, so that of two that move the same value the first one has the last word.
        for (int i = parts.Length - 1; i >= 0; i--) parts[i].ToStart();
    }
}

/// <summary>The tweens that a scene plays.</summary>
sealed class TweenList
{
    readonly List<Tween> tweens = [];

    public void Add(Tween tween)
    {
        // One that plays again as it ends is still here.
        if (!tweens.Contains(tween)) tweens.Add(tween);
    }

    public void Run()
    {
        // Those that others start meanwhile begin in this frame, too.
        for (int i = 0; i < tweens.Count; i++)
            if (!tweens[i].IsPart) tweens[i].Advance();
        tweens.RemoveAll(static tween => !tween.Playing || tween.IsPart);
    }

    public void Kill(object id, bool complete)
    {
        foreach (var tween in tweens.ToArray()) tween.Kill(id, complete);
    }
}
