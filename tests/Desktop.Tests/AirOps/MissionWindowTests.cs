using Zorvik.Engine;
using Mission = Zorvik.AirOpMissionType;

namespace Zorvik.Tests;

/// <summary>The windows for searches, attack patterns and standing orders, in real games.</summary>
public sealed class MissionWindowTests
{
    static SideType Player => GD.SidePlayedByHumanPlayerOnThisDevice();

    static List<Force> Forces => [.. GD.GetForces().Where(static force => force.side == Player && force.count > 0)];

    static List<AirBase> Bases => GD.AllActiveLandAndCarrierAirbases().FindAll(static airBase => airBase.side == Player);

    /// <summary>All windows, each with everything that it can be opened for.</summary>
    static IEnumerable<SubWindowViewController> Openings(GameOnScreen game)
    {
        foreach (var airBase in Bases)
        {
            foreach (var search in (SearchBox[])[airBase.searchBox, airBase.searchBox2]) yield return Open<AirOperationSearchWindow>(window => window.Set(search));
            foreach (var strike in (StrikeBox[])[airBase.strikeBox, airBase.strikeBox2]) yield return Open<AirStrikeAttackPatternWindow>(window => window.Set(strike));
        }
        foreach (var strike in GD.GetAirStrikes(Player)) yield return Open<AirStrikeAttackPatternWindow>(window => window.Set(strike));
        foreach (var force in Forces)
        {
            if (force.IsSubmarine())
            {
                yield return Open<SubmarineMissionWindow>(window => window.Set(force));
                continue;
            }

            yield return Open<SurfaceCommitmentWindow>(window => window.Set(force));
            yield return Open<ASWBehaviorWindow>(window => window.Set(force));
        }

        T Open<T>(Action<T> fill) where T : SubWindowViewController
        {
            var window = game.Hud.GetSubWindow<T>()!;
            fill(window);
            game.Hud.ShowSubWindow<T>();
            return window;
        }
    }

    /// <summary>The game, and what it only saves where submarines are in play.</summary>
    static string Saved() => GD.shared.ToXML(updateAppVersion: false) + string.Join(' ', Forces.Select(static force => force.aswOrder));

    [Test]
    public void EachWindowWritesWhatItShows([Values(ScenarioTitle.Midway, ScenarioTitle.Guadalcanal)] ScenarioTitle title)
    {
        using var game = new GameOnScreen(title, until: "2-0800");
        game.Hud.HideHUDInGameEvents(); // Else the first Escape would.
        string before = Saved();
        int opened = 0;
        foreach (var window in Openings(game))
        {
            opened++;
            window.OnConfirm();
            if (Saved() != before) Assert.Fail($"{window.GetType().Name} changes what nobody has touched. {Difference(before, Saved())}");
        }
        Assert.That(opened, Is.GreaterThan(20));

        // Whatever is pressed counts only once it is confirmed.
        var changes = new HashSet<Type>();
        foreach (var window in Openings(game))
        {
            foreach (var toggle in window.Node.All<ToggleButton>(inactive: false).Where(static toggle => toggle.Text != L.Str("AirStrikeAttackPatternSaveAsDefaultButton")).ToList()) toggle.Value = true;
            foreach (var slider in window.Node.All<ValueSlider>().ToList()) slider.Value = slider.Least;
            game.Press(Key.Escape);
            Assert.That(window.isVisible, Is.False);
            if (Saved() != before) Assert.Fail($"{window.GetType().Name} changes what was cancelled.");
        }
        foreach (var window in Openings(game))
        {
            if (!changes.Add(window.GetType())) continue;

            foreach (var slider in window.Node.All<ValueSlider>().ToList()) slider.Value = slider.Value == slider.Least ? slider.Most : slider.Least;
            window.Node.All<ToggleButton>(inactive: false).First(static toggle => !toggle.Value).Value = true;
            window.OnConfirm();
            Assert.That(Saved() != before, $"{window.GetType().Name} writes nothing.");
            before = Saved();
        }
    }

    static string Difference(string before, string after)
    {
        int place = before.Zip(after).TakeWhile(static pair => pair.First == pair.Second).Count();
        return $"{before.Substring(Math.Max(0, place - 80), 120)} became {after.Substring(Math.Max(0, place - 80), 120)}";
    }

    /// <summary>Who opens a window to look, and thinks better of it, plays the same game as who doesn't.</summary>
    [Test]
    public void LookingRollsNoDice()
    {
        Assert.That(NextRolls(looks: true), Is.EqualTo(NextRolls(looks: false)));

        static List<int> NextRolls(bool looks)
        {
            using var game = new GameOnScreen(ScenarioTitle.Midway, until: "2-0800");
            foreach (var airBase in Bases)
            {
                foreach (var carrier in (airBase as CarrierAirBase)?.Carriers().ToArray<Ship?>() ?? [null])
                    new AirUnitDrop(airBase, carrier, Mission.HangarBox, Mission.StrikeBox).CarryOut(
                        (carrier?.GroundedAirUnits() ?? airBase.GroundedAirUnits()).GetAll(static unit => unit is { isOperative: true, hasNoMissionType: true }));
            }
            DiceUtil.Seed(7);
            if (looks)
            {
                foreach (var window in Openings(game)) window.OnCancel();
                Assert.That(Bases.Sum(airBase => LookAtTargets(game, airBase)), Is.GreaterThan(10));
            }
            return [.. Enumerable.Range(0, 20).Select(static _ => DiceUtil.D100())];
        }

        static int LookAtTargets(GameOnScreen game, AirBase airBase)
        {
            int opened = 0;
            foreach (var target in GD.GetForces().Where(static force => GD.mapView!.GetMapPiece(force) != null).Select(static force => force.airBase).Concat<AirBase>(GD.ActiveLandAirBases()))
            {
                game.OpenAirOps(airBase);
                game.Point<AirOperationRaidTargetButton>(Mission.StrikeBox, target);
                Cancel();
                game.OpenAirOps(airBase);
                game.Point<AirOperationLongRangeCAPButton>(Mission.CAPBox, target);
                Cancel();
            }
            return opened;

            void Cancel()
            {
                if (!game.TargetWindow.isVisible) return;

                opened++;
                foreach (var toggle in game.TargetWindow.Node.All<ToggleButton>(inactive: false).ToList()) toggle.Value ^= true;
                game.TargetWindow.OnCancel();
            }
        }
    }
}
