using System.Numerics;
using Zorvik.Engine;

namespace Zorvik;

/// <summary>What to see of which theatre.</summary>
/// <param name="Hex">In the middle of the window; null for the middle of all bases.</param>
/// <param name="Height">Of the camera above the board, in world units; null for its usual one.</param>
/// <param name="Seed">Gives clouds and wind; null for new ones.</param>
public sealed record TheatreView(MapType Map, int? Hex = null, float? Height = null, bool IsNight = false, int? Seed = null);

/// <summary>Opens a theatre: with a game that is played there, or only to fly over it. Until its map stands, a bar shows how far it is.</summary>
public sealed class TheatreScreen(TheatreView view, OpenedGame? game = null) : Component
{
    const float FadeSeconds = 0.6f;

    /// <summary>Until windows have faded in and counters stand still.</summary>
    const float RestSeconds = 0.5f;

    Node theatre = null!, curtain = null!;
    HexGridView map = null!;
    ProgressBar progress = null!;
    bool hasRisen, isOpen;

    /// <summary>What to open in the game once the player can act; null for nothing.</summary>
    public ScreenTemplate? Window { get; init; }

    /// <summary>Whether nothing is missing on the window any more.</summary>
    public bool IsReady { get; private set; }

    protected override void OnCreate()
    {
        DrawCurtain();
        theatre = Theatre.Build(Scene);
        map = theatre.Find<HexGridView>()!;
        game?.Request();

        var loading = GE.GetOrCreate<ScenarioLoadEvent>();
        loading.onLoadingMapProgress += ShowProgress;
        loading.onMapCreated += Look;
        if (game != null) OpenedGame.Load();
        else Preview();
    }

    void Preview()
    {
        if (view.Seed is { } seed) DiceUtil.Seed(seed);
        GD.NewGame(new TheatrePreview(view.Map, view.IsNight));
    }

    protected override void OnDestroy()
    {
        var loading = GE.GetOrCreate<ScenarioLoadEvent>();
        loading.onLoadingMapProgress -= ShowProgress;
        loading.onMapCreated -= Look;
        theatre.Destroy();
    }

    protected override void OnFrame()
    {
        // The map gets ready only while it can be seen. A new game begins with its briefing, at once for the side that plays first.
        bool isHidden = GD.hud?.CurrentWindow() is { HidesChart: true };
        if (!hasRisen && (map.IsReady || isHidden)) RaiseCurtain();
        if (isOpen || curtain.Visible || game != null && !GD.GameSequence().isPlayerActing || !map.IsSettled && !isHidden) return;

        isOpen = true;
        Call(nameof(IsReady), game == null ? 0 : RestSeconds, () => IsReady = true);
        if (Window != null) GD.hud!.ShowSample(Window);
    }

    void RaiseCurtain()
    {
        hasRisen = true;
        Animate(0.99f, 0, FadeSeconds, alpha => curtain.Alpha = alpha).Then(() => curtain.Active = false);
    }

    void DrawCurtain()
    {
        curtain = new Node("Curtain", Node).Fill();
        curtain.Add(new Backdrop { Colour = Scene.Theme.Room, Edge = Vector4.Zero, Radius = 0 });
        new Node("Name", curtain) { Size = new(900, 120), Offset = new(0, 40) }
            .Add(new TextLabel { Text = "Quorvane", Size = 84, Face = Typefaces.Title, Align = new(0.5f) });
        progress = new Node("Progress", curtain) { Size = new(420, 10), Offset = new(0, -60) }.Add<ProgressBar>();
    }

    void ShowProgress() => progress.Share = GE.GetOrCreate<ScenarioLoadEvent>().progress;

    void Look()
    {
        if (CM.main is not { } camera) return;

        if (view.Height is { } height) camera.SetHeight(height);
        if (view.Hex is not { } hex || GD.map.HexWithNumber(hex)?.view is not { } middle) return;

        camera.CenterOn(middle);
        map.StayHere();
    }
}
