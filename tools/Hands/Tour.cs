using System.Net;
using System.Numerics;
using System.Text;
using Zorvik.Engine;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>Two hands play some games and look through them. Of each window there is a picture where it was fullest, and a page with all of
/// them.</summary>
sealed class Tour(string folder, string language)
{
    /// <summary>A window counts as fuller from so much more on.</summary>
    const float Fuller = 1.1f;

    /// <summary>Phases between two looks behind everything.</summary>
    const int PhasesUntilLooked = 4;

    static readonly Vector2[] sizes = [new(1024, 768), new(1280, 720), new(1600, 900), new(3840, 1080)];

    /// <summary>Until windows have come, and lists have their rows.</summary>
    static readonly TimeSpan untilAtRest = TimeSpan.FromSeconds(0.7);

    /// <summary>Ships to be set up, air and surface battles, landings by night.</summary>
    public static readonly ScenarioTitle[] Titles = [ScenarioTitle.Ceylon, ScenarioTitle.Midway, ScenarioTitle.Guadalcanal];

    readonly SortedDictionary<string, int> fullest = new(StringComparer.Ordinal);
    readonly Dictionary<string, List<string>> faults = [];

    /// <summary>False when something can't be read in a picture.</summary>
    public bool Make(List<HandGame> games)
    {
        GameFolder.Open(folder);
        string documents = GameFolder.Create();
        PathUtil.SetMyDocuments(documents);
        UD.shared.Load();
        UD.shared.SetLanguage(language);
        foreach (var game in games) Play(game);
        ShowTheRest();
        Directory.Delete(documents, recursive: true);

        File.WriteAllText(Path.Combine(folder, "index.html"), Page());
        Console.WriteLine($"{fullest.Count} windows are in {folder}.");
        foreach (var (window, texts) in faults)
            foreach (string text in texts) Console.WriteLine($"  {window}: {text}");
        return faults.Count == 0;
    }

    void Play(HandGame played)
    {
        using var game = new GameOnScreen(played.Title, played.Side, played.Seed);
        Hand player = new PlayingHand(game, played.Seed) { BeforeGesture = () => Look(game) }, looker = new LookingHand(game, played.Seed) { BeforeGesture = () => Look(game) };
        for (int phase = 0; !Hand.IsOver; phase++)
        {
            player.PlayGame(phases: 1);
            if (!Hand.IsOver && phase % PhasesUntilLooked == 0) looker.PlayPhase();
        }
        Look(game);
    }

    void Look(GameOnScreen game)
    {
        var (name, front) = Front(game.Hud);
        int fullness = front.All<Component>(inactive: false).Count(shown => shown is TextLabel { Text: not "" } or CounterFace { IsBlank: false } or MapPiece);
        if (fullness <= fullest.GetValueOrDefault(name) * Fuller) return;

        fullest[name] = fullness;
        TakePictures(game, name);
    }

    /// <summary>What the player looks at.</summary>
    static (string Name, Node Node) Front(HUDManager hud)
    {
        Component? front = hud.Node.All<UIGameMessageBox>(inactive: false).LastOrDefault();
        front ??= hud.CurrentSubWindow();
        front ??= hud.Node.Find<HUDContextMenu>(inactive: false);
        if (front == null && GD.mapView is { mapSelector.running: true }) front = hud.Node.Find<HUDMapSelector>();
        front ??= hud.CurrentWindow();
        if (front == null && hud.Node.Find<HUDInGameEvents>() is { isVisible: true } notice) front = notice;
        if (front == null) return ("Map", GD.mapView!.Node);

        string tab = front.Node.All<ToggleButton>(inactive: false).FirstOrDefault(button => button.Value && (button.Node.FindUp<ScenarioInfoCommand>() != null || button.Node.FindUp<VictoryCommand>() != null))?.Text ?? "";
        return ($"{front.GetType().Name} {tab}".TrimEnd(), front.Node);
    }

    void TakePictures(GameOnScreen game, string name)
    {
        var (host, usual, pointer) = (game.Host, game.Host.Size, game.Host.Scene.Input.Position);
        host.PointerLeft();
        faults.Remove(name);
        foreach (var size in sizes)
        {
            host.Resize(size.X, size.Y);
            host.Run(untilAtRest);
            ScreenRound.Draw(host);
            host.SavePicture(Path.Combine(folder, FileOf(name, size)));
            var found = Eyes.Read(host);
            if (found.Count == 0) continue;

            if (!faults.TryGetValue(name, out var texts)) faults[name] = texts = [];
            texts.AddRange(found.Select(fault => $"{size.X} × {size.Y}: {fault.Text}"));
        }
        host.Resize(usual.X, usual.Y);
        host.PointerMoved(pointer);
        host.Run();
    }

    static string FileOf(string name, Vector2 size) => $"{name.Replace(' ', '-')}-{size.X}.png";

    /// <summary>Windows that no hand has opened show their samples.</summary>
    void ShowTheRest() => ScreenRound.Go(new(1600, 900), name => !fullest.Keys.Any(seen => seen.Split(' ')[0] == name), (game, name) =>
    {
        fullest[name] = 1;
        TakePictures(game, name);
    });

    string Page()
    {
        var page = new StringBuilder("""
            <!DOCTYPE html>
            <meta charset="utf-8">
            <title>Quorvane: a tour of all windows</title>
            <style>
              body { background: #0d151d; color: #e9e2d0; font: 16px sans-serif; margin: 24px }
              h2 { font: 22px serif; color: #d3ad62; margin: 36px 0 8px }
              img { width: 49%; vertical-align: top }
            </style>

            """);
        foreach (string name in fullest.Keys)
        {
            page.AppendLine($"<h2>{WebUtility.HtmlEncode(name)}</h2>");
            foreach (var size in sizes) page.AppendLine($"""<a href="{FileOf(name, size)}"><img src="{FileOf(name, size)}" loading="lazy" alt=""></a>""");
            foreach (string fault in faults.GetValueOrDefault(name, [])) page.AppendLine($"<p>{WebUtility.HtmlEncode(fault)}</p>");
        }
        return page.ToString();
    }
}
