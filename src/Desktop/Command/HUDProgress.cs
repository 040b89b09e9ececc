using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>The clock while time passes: how far the advance is, and how much of it there is.</summary>
public sealed class HUDProgress : Component
{
    Node panel = null!;
    ClockFace _FillChrono = null!;
    TextLabel _Text = null!;

    /// <summary>How much of the advance is over, from 0 to 1.</summary>
    public static float Share => GD.GameSequence() is { timeValueScheduled: > 0 } clock ? Math.Clamp((float)clock.timeValueExecuted / clock.timeValueScheduled, 0, 1) : 0;

    protected override void OnCreate()
    {
        panel = new Node("Clock", Node).Dock(new(0.5f, 1), new(278, 128), new(HUDCommandPanel.baseWidth / 2, -34));
        panel.Add(new Backdrop { Edge = Scene.Theme.Accent, Shadow = 24 });
        panel.Add(new Row { Padding = new(16, 0, 16, 0), Spacing = 20, Align = new(0, 0.5f) });
        _FillChrono = new Node("Face", panel) { Size = new(92) }.Add<ClockFace>();
        _Text = new Node("Text", panel) { Size = new(0, 60), Grow = 1 }.Add(new TextLabel { Size = 38, IsHeading = true, Colour = Scene.Theme.Ink, Align = new(0, 0.5f), MaxLines = 1, Plain = true });
        Show(false);

        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        runtime.onPlayerPhase += ReactToPlayerPhase;
        runtime.onEndGame += ReactToPlayerPhase;
        runtime.onNextSegment += SetSymbolImage;
        GE.GetOrCreate<MultiPlayerGameEvent>().onOpponentToPlay += ReactToPlayerPhase;
        var windows = GE.GetOrCreate<HUDGameEvent>();
        windows.onBattleStart += OnBattleStart;
        windows.onBattleEnd += OnBattleEnd;
    }

    protected override void OnDestroy()
    {
        var runtime = GE.GetOrCreate<RuntimeGameEvent>();
        runtime.onPlayerPhase -= ReactToPlayerPhase;
        runtime.onEndGame -= ReactToPlayerPhase;
        runtime.onNextSegment -= SetSymbolImage;
        GE.GetOrCreate<MultiPlayerGameEvent>().onOpponentToPlay -= ReactToPlayerPhase;
        var windows = GE.GetOrCreate<HUDGameEvent>();
        windows.onBattleStart -= OnBattleStart;
        windows.onBattleEnd -= OnBattleEnd;
    }

    /// <summary>Shows how far the game is while it moves on.</summary>
    public void SetSymbolImage()
    {
        bool isAdvancing = GD.GameSequence() is { isPlayerActing: false, timeValueScheduled: > 0 };
        _FillChrono.Share = isAdvancing ? Share : 0;
        int hours = GD.hud?.HoursPassing ?? 0;
        _Text.Text = hours < 1 ? "+ 00:20" : $"+ {hours}:00";
        Show(isAdvancing);
    }

    public void Show(bool state) => panel.Active = state;

    public void ReactToPlayerPhase() => Show(false);

    public void OnBattleStart() => Show(false);

    /// <summary>Many battles are fought that nobody watches, and some amid the player's phase.</summary>
    public void OnBattleEnd() => SetSymbolImage();
}

/// <summary>A clock that fills with the hand.</summary>
sealed class ClockFace : Component, IDraw
{
    const int Hours = 12;

    /// <summary>Around the disc on its picture, as a share of its half.</summary>
    const float Margin = 7 / 17f;

    public float Share { get; set; }

    public void Draw(Painter painter)
    {
        var theme = Scene.Theme;
        var area = Node.Rect.Sharp;
        float half = area.Width / 2, line = MathF.Max(1, MathF.Round(2 * Scene.Scale));
        painter.Fill(area, theme.Well, half);
        painter.DrawFilled(AM.LoadResource<Picture>(PathData.PathToUI("HUDProgress_FillChrono")), area.Inset(-half * Margin), Filling.Clockwise, Share, theme.Accent);
        painter.Frame(area, theme.Ink, line, half);
        for (int hour = 0; hour < Hours; hour++)
        {
            var (sin, cos) = MathF.SinCos(hour * MathF.Tau / Hours);
            var way = new Vector2(sin, cos) * half;
            painter.Line(area.Centre + way * 0.86f, area.Centre + way, theme.Ink, line);
        }
    }
}
