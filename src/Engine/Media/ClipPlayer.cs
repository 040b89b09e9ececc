namespace Zorvik.Engine;

/// <summary>Shows a clip over its node. While the node is hidden, the clip waits.</summary>
public sealed class ClipPlayer : Component, IDraw
{
    float time;

    /// <summary>What is played; null shows nothing.</summary>
    public Clip? Clip { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The moment that is shown, in seconds from the start. Setting it goes there, also while the clip plays.</summary>
    public float Time
    {
        get => time;
        set => time = Math.Clamp(value, 0, Clip?.Length ?? 0);
    }

    /// <summary>1 as the clip was made, 2 twice as fast.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The clip has played to its end, where it now stands.</summary>
    public event Action<ClipPlayer>? Ended;

    /// <summary>Goes on from where the clip stands; from its start, if that is the end.</summary>
    public void Play()
    {
        if (Clip == null) return;

        if (time >= Clip.Length) time = 0;
        IsPlaying = true;
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Ends playing and goes back to the start.</summary>
    public void Stop() => (IsPlaying, time) = (false, 0);

    public void Draw(Painter painter) => Clip?.Draw(painter, Node.Rect, time);

    protected internal override void OnFrame()
    {
        if (!IsPlaying || Clip == null) return;

        Time += Scene.Delta * Speed;
        if (time < Clip.Length) return;

        IsPlaying = false;
        Ended?.Invoke(this);
    }
}
