using System.Numerics;
using Zorvik.Engine;

namespace Zorvik.Hands;

/// <summary>The hand has come to the press before which it was to stop.</summary>
public sealed class LastPressException : Exception;

/// <summary>
/// Plays a game by pointer and keys, as a person would. It may read the game to decide, but gives no order in any other way, and presses
/// only what can be seen. The same seed gives the same game.
/// </summary>
public abstract class Hand(GameOnScreen game, int seed)
{
    /// <summary>Presses of Escape from the deepest window to the map.</summary>
    const int MostSteps = 12;

    /// <summary>What is wrong while something is drawn shows only then.</summary>
    const int GesturesPerPainting = 10;

    /// <summary>After a phase no window is open, so the eyes read also what stands between some gestures.</summary>
    const int GesturesPerReading = 15;

    /// <summary>In pixels.</summary>
    const float Edge = 100;

    const int MostFramesOfLoading = 2000;

    /// <summary>Gestures that are told with a fault.</summary>
    const int MostLatest = 6;

    /// <summary>Two clicks on the map within this time are a double click.</summary>
    static readonly TimeSpan untilNextClick = TimeSpan.FromSeconds(0.3);

    readonly Eyes eyes = new(game);
    readonly Queue<object> latest = [];
    readonly SortedDictionary<string, int> deeds = new(StringComparer.Ordinal);

    protected GameOnScreen Game { get; } = game;

    protected Random Dice { get; } = new(seed);

    /// <summary>How often it has done what.</summary>
    public IReadOnlyDictionary<string, int> Deeds => deeds;

    /// <summary>All gestures up to now. With the same seed, each has the same number again.</summary>
    public int Presses { get; private set; }

    /// <summary>Stops before this gesture; 0 for never.</summary>
    public int LastPress { get; init; }

    /// <summary>Who looks over its shoulder.</summary>
    public Action? BeforeGesture { get; init; }

    /// <summary>What it could not do by hand, in sentences.</summary>
    public List<string> Faults { get; } = [];

    protected static SideType Player => GD.SidePlayedByHumanPlayerOnThisDevice();

    public static bool IsOver => GE.GetOrCreate<RuntimeGameEvent>().gameEnded;

    /// <summary>Whether the phase is the player's.</summary>
    protected static bool IsActing => !IsOver && GD.GameSequence().isPlayerActing;

    protected HUDManager Hud => Game.Hud;

    /// <summary>What the hand does with its phase, up to but without its end.</summary>
    public abstract void PlayPhase();

    /// <summary>From here to the verdict, or only so many phases.</summary>
    public void PlayGame(int phases = int.MaxValue)
    {
        Game.WatchBattle = battle => Try(() => Watch(battle));
        for (; phases > 0 && !IsOver; phases--)
        {
            string phase = Now;
            PlayPhase();
            Wait(); // The last order may have led into a battle, after which the phase goes on.
            double taken = Budgets.Milliseconds(() =>
            {
                if (IsActing && Now == phase) EndPhase();
                Wait();
            });
            Game.Budgets.Note(Budget.Phase, taken, phase);
            if (!IsOver && Now == phase) throw new FaultException($"{phase} never ends.");

            foreach (string fault in GameOnScreen.TakeFaults()) Faults.Add($"{phase}, press {Presses}: {fault}");
            foreach (var (rule, text) in eyes.Look()) Faults.Add($"{Now}, press {Presses}, {rule}: {text}");
        }
    }

    /// <summary>Until the next phase of the player begins.</summary>
    protected virtual void Wait() => Game.Wait();

    /// <summary>The same scenario once more, from either side.</summary>
    public void PlayAgain()
    {
        BeginNext(GD.scenario.title);
        PlayGame();
    }

    /// <summary>Back to the menu, and into another scenario.</summary>
    public virtual void BeginNext(ScenarioTitle title)
    {
        ReturnToMenu();
        Press(Hud.CurrentWindow()!.Node.All<PushButton>(inactive: false).First(button => WordsOf(button) == L.Str("MainMenuViewController_NewGame")));
        Press(Hud.Node.All<UIScenarioEntry>(inactive: false).First(entry => entry.scenario!.title == title));
        double taken = Budgets.BusyMilliseconds(() =>
        {
            Press(Pick(Hud.Node.All<UIButtonStartScenario>(inactive: false).ToList())!);
            RunUntil(() => Hud.CurrentWindow() is not LoadingScreenViewController && GD.scenario?.title == title && IsActing, $"{title}");
        });
        Game.Budgets.Note(Budget.Game, taken / 1000, title);
    }

    /// <summary>From wherever it is.</summary>
    public virtual void ReturnToMenu()
    {
        if (Hud.CurrentWindow() is MainMenuViewController) return;

        ReturnToMap();
        Press(Key.Escape);
        Press(Hud.Node.Find<UIButtonQuitCurrentGame>(inactive: false)!);
        RunUntil(() => Hud.CurrentWindow() is MainMenuViewController, "The menu");
    }

    void RunUntil(Func<bool> isReached, string what)
    {
        for (int frame = 0; !isReached(); frame++)
        {
            if (frame == MostFramesOfLoading) throw new FaultException($"{what} never comes. {string.Join("\n", GameOnScreen.TakeFaults())}");

            Game.Host.Run();
        }
    }

    protected static string Now => GD.GameSequence() is var clock && clock.Moment() is var (day, hour) ? $"{day}-{hour.Replace(":", "")} ({clock.segmentNumber})" : "";

    protected virtual void Report(string fault) => Faults.Add($"{Now}, press {Presses}: {fault} (after {string.Join(", ", latest)})");

    protected void Count(string deed) => deeds[deed] = deeds.GetValueOrDefault(deed) + 1;

    /// <summary>Something that it has in mind for this phase.</summary>
    protected virtual void Try(Action step) => step();

    /// <summary>Space, as most players do, or else the button.</summary>
    protected virtual void EndPhase()
    {
        ReturnToMap();
        string phase = Now;
        if (Dice.Next(4) == 0) Press(Hud.Node.Find<CommandPanelNextPhase>()!);
        else Press(Key.Space);
        if (IsActing && Now == phase && Hud.CurrentWindow() is not BattleViewController && !Hud.isUIInteractionsBlocked)
            throw new FaultException($"{Now}, press {Presses}: the phase can't be ended. {Front()}");
    }

    /// <summary>Escape leads back to the map, from everywhere.</summary>
    protected void ReturnToMap()
    {
        for (int i = 0; i < MostSteps; i++)
        {
            if (Front() == "") return;

            if (Hud.CurrentWindow() is BattleViewController) Game.Host.Run(TimeSpan.FromSeconds(1)); // Its result has to be seen first.
            Press(Key.Escape);
        }
        throw new FaultException($"{Now}, press {Presses}: Escape doesn't lead back to the map from {Front()}.");
    }

    /// <summary>What stands in front of the map; nothing for the map itself.</summary>
    public string Front()
    {
        if (Hud.Node.All<UIGameMessageBox>(inactive: false).LastOrDefault() is { } message) return $"message: {WordsOf(message)}";
        if (Hud.CurrentSubWindow() is { } subWindow) return subWindow.GetType().Name;
        if (Hud.IsContextMenuVisible()) return "context menu";
        if (GD.mapView!.mapSelector.running) return "choice of a target";
        if (Hud.CurrentWindow() is { } window) return window.GetType().Name;
        return Hud.Node.Find<HUDInGameEvents>() is { isVisible: true } ? "notice" : "";
    }

    protected static string WordsOf(Component shown) => string.Join(" ", shown.Node.All<TextLabel>(inactive: false).Select(label => label.Text));

    // Gestures

    /// <summary>Before each of them.</summary>
    /// <param name="on">What it presses.</param>
    protected virtual void Begin(object on)
    {
        if (++Presses == LastPress) throw new LastPressException();

        BeforeGesture?.Invoke();
        if (Presses % GesturesPerReading == 0)
            foreach (var (rule, text) in Eyes.Read(Game.Host)) Faults.Add($"{Now}, press {Presses}, {rule}: {text}");
        latest.Enqueue(on);
        if (latest.Count > MostLatest) latest.Dequeue();
        Game.Budgets.Subject = on;
        Game.PaintsNext = Presses % GesturesPerPainting == 0;
    }

    protected void Press(Key key)
    {
        Begin(key);
        Game.Press(key);
    }

    /// <summary>Presses what can be seen. False, and a fault, when something else lies over it.</summary>
    protected bool Press(Component on, int button = 0)
    {
        Begin(on.Node);
        if (!MayPress(on)) return false;

        Game.Click(on, button);
        return true;
    }

    /// <summary>Brings it into sight, and looks whether a press would meet it.</summary>
    protected bool MayPress(Component on)
    {
        if (on.Node.FindUp<ScrollView>() is { } list)
        {
            list.Reveal(on.Node);
            Game.Host.Run(2);
        }
        if (IsReachable(on.Node)) return true;

        Report($"{on.Node} can't be pressed at {on.Node.Bounds.Centre}: there is {Game.Host.Scene.Input.At(on.Node.Bounds.Centre)}. {Front()}");
        return false;
    }

    protected bool IsReachable(Node node) => node.Visible && Game.Host.Scene.Input.At(node.Bounds.Centre) is { } there && there.IsWithin(node);

    /// <summary>The hex must be seen: nothing of the interface may lie over it.</summary>
    protected Vector2? PlaceOf(int hex)
    {
        var place = Game.PlaceOf(hex);
        if (!IsOnMap(place))
        {
            CM.main!.CenterOn(GD.map.HexWithNumber(hex)!.view!);
            Game.Host.Run(2);
            place = Game.PlaceOf(hex);
        }
        return IsCovered(place) ? null : place; // The map may end here.
    }

    /// <summary>Nothing lies over it, and the pointer doesn't scroll the map there.</summary>
    bool IsOnMap(Vector2 place) => new Rect(default, Game.Host.Size).Inset(Hud.CommandPanelWidth + Edge, Edge, Edge, Edge).Contains(place) && !IsCovered(place);

    bool IsCovered(Vector2 place) => Game.Host.Scene.Input.At(place) is { } there && there.IsWithin(Game.Host.Scene.Interface);

    /// <summary>A single click on the map, no half of a double one.</summary>
    protected bool PressHex(int hex, int button = 0)
    {
        Begin(hex);
        if (PlaceOf(hex) is not { } place)
        {
            Report($"Hex {hex} can't be seen: {Game.Host.Scene.Input.At(Game.PlaceOf(hex))} lies over it.");
            return false;
        }

        Game.Click(place, button);
        Game.Host.Run(untilNextClick);
        return true;
    }

    protected void Drag(Vector2 from, Vector2 to)
    {
        Begin($"{from} to {to}");
        Game.Drag(from, to);
    }

    /// <summary>Some questions roll dice, and whoever only thinks takes none from the game.</summary>
    protected static T Ask<T>(Func<T> question)
    {
        using var otherDice = DiceUtil.OtherDice(1);
        return question();
    }

    protected T? Pick<T>(IReadOnlyList<T> items) => items.Count == 0 ? default : items[Dice.Next(items.Count)];

    // Battles open by themselves

    void Watch(BattleViewController battle)
    {
        bool watches = Dice.Next(3) == 0;
        Count(watches ? "battle watched" : "battle left");
        for (int i = 0; i < 60 && watches && Hud.CurrentWindow() == battle; i++)
        {
            var next = battle.Node.Find<BattleViewNextButton>()!;
            if (!IsReachable(next.Node)) break;

            Begin(next.Node);
            Game.Click(next);
            Game.Host.Run(TimeSpan.FromSeconds(0.2));
        }
        if (Hud.CurrentWindow() == battle) Game.Press(Key.Escape);
    }
}
