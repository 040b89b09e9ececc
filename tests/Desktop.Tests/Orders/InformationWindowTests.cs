using System.Text.RegularExpressions;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>What windows and panels tell of an enemy, in a battle for Midway that is well under way.</summary>
public sealed class InformationWindowTests
{
    GameOnScreen game = null!;

    [SetUp]
    public void Sail() => game = new(ScenarioTitle.Midway, until: "2-0840");

    [TearDown]
    public void Leave() => game.Dispose();

    static ForceGroup Enemies => GD.GetForces().Side(SideType.Japanese).With(force => force.count > 0);

    /// <summary>Changes each enemy in every way that the player can't know of. Nothing that he reads may follow.</summary>
    [Test]
    public void WhatIsHiddenChangesNoWord([Values] bool fogOfWar)
    {
        if (fogOfWar) GD.scenario.options[Constants.ScenarioOption_AdvancedFogOfWar] = new Option_AdvancedFogOfWar();
        Assert.Multiple(() =>
        {
            foreach (var ship in Enemies.SelectMany(force => force.GetShips())) Compare(ship);
            if (fogOfWar) Assert.That(Enemies.SelectMany(force => force.GetShips()).Select(TextAsKongo).Distinct().Count(), Is.EqualTo(1), "Whoever is taken for the Kongo is described like her.");
            foreach (var force in Enemies)
                foreach (string label in force.GetIntelligenceHistory()) Compare(force, label);
            foreach (string type in (string[])["A6M", "B5N", "D3A", "E13A", "G4M"])
                foreach (var mission in (AirOpMissionType[])[AirOpMissionType.StrikeBox, AirOpMissionType.CAPBox])
                    Compare(CounterSamples.Units(type, 1, unit => unit.missionType = mission));
            foreach (string size in (string[])["L0", "L1 Medium", "L2 -- 5", "L3"])
                foreach (string models in (string[])["L0", Constants.L1_Models_SingleEngined, "L2", "L3"])
                    if (size != "L3" || models != "L3") Compare(CounterSamples.Strike("D3A"), size, models);
        });
    }

    [TestCase(1, 0, false)]
    [TestCase(1, 1, true)]
    public void AForceThatHasToWaitSaysUntilWhen(int movable, int moved, bool waits)
    {
        var clock = GD.GameSequence();
        (clock.nbMovableForcesThisPhase[SideType.US], clock.nbMovedForcesThisPhase[SideType.US]) = (movable, moved);
        var window = game.Hud.GetSubWindow<SubWindowForceInfo>()!;
        var force = GD.GetForces().First(static force => force.side == SideType.US && !force.IsRetiring() && !force.IsSubmarine());
        force.hasMoved = false;
        window.Set(force);
        Assert.That(TextOf(window).Contains(clock.HourWithPhaseOffset(1)), Is.EqualTo(waits), TextOf(window));
    }

    /// <summary>What searches without bombs is no bomber, whatever family it comes from.</summary>
    [TestCase("H6K", ExpectedResult = "Scout")]
    [TestCase("TBF", ExpectedResult = "Torpedo bomber")]
    public string ASearchingAircraftSaysWhatItIs(string type)
    {
        var window = game.Hud.GetSubWindow<SubWindowAirUnitInfo>()!;
        window.Set(CounterSamples.Units(type, 1, static unit => unit.payLoad = unit.targetPayLoad = PayLoadType.AirUnitPayload_Scout));
        return Regex.Match(TextOf(window), "Scout|Torpedo bomber").Value;
    }

    /// <summary>The band across its counter covers the radius, which nobody then explains.</summary>
    [Test]
    public void AScoutThatWasCaughtSaysByWhom()
    {
        var scout = GD.shared.AllSearchBoxesIncludingSunkCarrierWithRemainingAirborneUnits().Where(static box => box.airBase!.side == SideType.US)
            .SelectMany(static box => box.AirUnits).First(static unit => unit.IsGoodScout());
        scout.isAborted = true;
        var window = game.Hud.GetSubWindow<SubWindowAirUnitInfo>()!;
        window.Set(new(scout));
        string text = TextOf(window);
        Assert.That((text.Contains(L.Str("AirSearch_Intercepted")), text.Contains(L.Str("AirUnit_AlliedPlanes_10"))), Is.EqualTo((true, false)), text);
    }

    /// <summary>Damage closes an anchorage until it is repaired. Only one without crews of its own needs a tender.</summary>
    [TestCase(2, 2, "SeaplanesRule_MC_Title")]
    [TestCase(0, 0, "SeaplanesRule_Temp_Title")]
    public void AClosedAnchorageSaysWhatItIs(int crews, int damage, string kind)
    {
        var anchorage = GD.map.GetSeaPlaneBases()[0];
        (anchorage.baseMaintenanceCapacity, anchorage.damage) = (crews, damage);
        var window = game.Hud.GetSubWindow<SubWindowLandAirBaseInfo>()!;
        window.Set(anchorage);
        Assert.That(TextOf(window).Split('\n'), Does.Contain(L.Str(kind)), TextOf(window));
    }

    /// <summary>Strikes fly before the player's phase and attack after it. Meanwhile it looks as if nobody were there.</summary>
    [TestCase(0, true)]
    [TestCase(1, false)]
    public void AStrikeOverItsTargetSaysWhenItAttacks(int hexesToFly, bool attacks)
    {
        var strike = CounterSamples.Strike("SBD");
        strike.SetTargetAirBase(Enemies[0]!.airBase);
        strike.targetLastKnownPosition = strike.hexNumber + hexesToFly;
        var panel = game.Hud.Node.Find<HUDContextMenuMapDetailsAir>()!;
        panel.Show(true);
        panel.Set(strike);
        var window = game.Hud.GetSubWindow<SubWindowAirStrikeInfo>()!;
        window.Set(strike);
        foreach (Component view in (Component[])[panel, window]) Assert.That(TextOf(view).Contains(L.Str("AirStrike_Contact_2a")), Is.EqualTo(attacks), view.GetType().Name);
    }

    string TextAsKongo(Ship ship)
    {
        ship.observedName = "Kongo";
        var window = game.Hud.GetSubWindow<SubWindowShipInfo>()!;
        window.Set(ship, backSide: false);
        ship.observedName = "";
        return TextOf(window);
    }

    void Compare(Ship ship)
    {
        foreach (string taken in (string[])["", ship is Carrier ? "Kaga" : "Kongo"])
        {
            ship.observedName = taken;
            var window = game.Hud.GetSubWindow<SubWindowShipInfo>()!;
            Compare($"{ship.name} {taken}", () => Both(isBack => window.Set(ship, isBack), window), () => HiddenState.Change(ship));
        }

        (ship.observedName, ship.observedDamage) = ("", 0);

        static string Both(Action<bool> set, CounterInfoWindow window)
        {
            set(false);
            string front = TextOf(window);
            set(true);
            return front + TextOf(window);
        }
    }

    void Compare(Force force, string label)
    {
        force.displayedIntelligence = label;
        var window = game.Hud.GetSubWindow<SubWindowForceInfo>()!;
        var panel = game.Hud.Node.Find<HUDContextMenuMapDetailsSea>()!;
        Compare($"{force.name} at {label}", () =>
        {
            window.Set(force);
            panel.Show(true);
            panel.Set(force);
            return TextOf(window) + TextOf(panel);
        }, () => HiddenState.Change(force));
        panel.Show(false);
    }

    void Compare(AirUnitGroup units)
    {
        var window = game.Hud.GetSubWindow<SubWindowAirUnitInfo>()!;
        Compare($"{units.First()!.name} on {units.First()!.missionType}", () =>
        {
            window.Set(units);
            return TextOf(window);
        }, () => HiddenState.Change(units.First()!));
    }

    /// <summary>The strike also turns out to be larger than anybody has seen.</summary>
    void Compare(AirStrike strike, string size, string models)
    {
        (strike._DisplayedIntelligence_Size, strike._DisplayedIntelligence_Models) = (size, models);
        var window = game.Hud.GetSubWindow<SubWindowAirStrikeInfo>()!;
        var panel = game.Hud.Node.Find<HUDContextMenuMapDetailsAir>()!;
        Compare($"A strike at {size} and {models}", () =>
        {
            window.Set(strike);
            panel.Show(true);
            panel.Set(strike);
            return TextOf(window) + TextOf(panel);
        }, () =>
        {
            HiddenState.Change(strike);
            if (size != "L3") strike.Add(CounterSamples.Units("D3A", 3));
        });
        panel.Show(false);
    }

    static void Compare(string name, Func<string> read, Action change)
    {
        string before = read();
        change();
        Assert.That(read(), Is.EqualTo(before), name);
    }

    /// <summary>Title, lines and items, and how many units lie on each stack.</summary>
    static string TextOf(Component view)
    {
        view.Node.Active = true;
        string text = string.Join("\n",
        [
            .. view.Node.All<TextLabel>(inactive: false).Select(label => label.Text),
            .. view.Node.All<MapPieceUIAirUnitGroup>(inactive: false).Select(stack => $"{stack.Get()!.First()!.name} {stack.Get()!.count} {stack.unknownCount}"),
        ]);
        view.Node.Active = false;
        Assert.That(text, Is.Not.Empty);
        return text;
    }
}
