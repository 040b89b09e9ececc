using Zorvik.Engine;

namespace Zorvik.Tests;

public sealed class NoticeTests
{
    /// <summary>In his next phase it would be old, and he has read it by then for all the game knows.</summary>
    [Test]
    public void CarriersMetOnTheWayAreToldAtOnce()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        var notices = game.Hud.GetHUDInGameEvents();
        var force = GD.GetForces().First(force => force.side == SideType.US && force.MayBeMovedByPlayer() && force.MayMove());
        var enemy = GD.GetForces().First(force => force.side == SideType.Japanese && force.IsCarrier() && !force.IsLocated());
        int goal = MoveManager.ReachableHexesByNavalMovement(force).First(hex => hex.Value == CellMoveStatusType.MoveOK && hex.Key != force.hexNumber).Key;
        enemy.hexNumber = GD.map.AdjacentHexesForNavalMoveAsInt(goal, enemy).First(hex => GD.map.AirDistance(hex, force.hexNumber) == 2);
        enemy.intelligenceHistory = Constants.L0 + Constants.Separator + Constants.L1_Carrier;
        Assert.That(notices.isVisible, Is.False);

        using (DiceUtil.OtherDice(1)) MoveManager.MoveOnMapByPlayer(force, goal);
        game.Host.Run();

        Assert.That(GD.GetLogEvents()[^1].Title(), Is.EqualTo(L.Str("Log_Title_Carriers")), "the lookouts have seen them");
        Assert.That(notices.isVisible, Is.True);
    }

    /// <summary>One can be read at a time. The others aren't lost behind it.</summary>
    [Test]
    public void WhatOpensItselfFollowsWhenTheNewsBeforeItIsClosed()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        var notices = game.Hud.GetHUDInGameEvents();
        List<LogEvent> news = [new USWarningLogEvent { side = SideType.US }, new AirStrikeIsBackLogEvent { side = SideType.US }, new USWarningLogEvent { side = SideType.US }];
        news.ForEach(GD.AddLogEvent);
        notices.TellNews();
        game.Host.Run(2);

        for (int read = 1; read <= 2; read++)
        {
            Assert.That(notices.isVisible, Is.True);
            Assert.That(HUDInGameEvents.Events(), Has.Count.EqualTo(news.Count - read));
            game.Click(notices.Node.Find<UIInGameEventWindow>()!.Node.Find<PushButton>()!);
        }
        Assert.That(notices.isVisible, Is.False, "the strike that is back waits to be opened");
    }

    /// <summary>Whoever presses on in haste finds it again. Scouts that came first don't hide it.</summary>
    [Test]
    public void ASinkingIsToldFirstAndStaysUntilItIsClosed()
    {
        using var game = new GameOnScreen(ScenarioTitle.Midway, until: "1-0920");
        var notices = game.Hud.GetHUDInGameEvents();
        var astoria = GD.GetShip("Astoria")!.CloneForLog();
        astoria.Sink();
        var sinking = new DamageAndRepairLogEvent { side = SideType.US, ship = astoria, effect = "Damage_HitBy ; ", isMajor = true };
        GD.AddLogEvent(new EnemyScoutLogEvent { side = SideType.US, isMajor = true });
        GD.AddLogEvent(new USWarningLogEvent { side = SideType.US });
        GD.AddLogEvent(sinking);
        notices.TellNews();
        Assert.That(notices.Node.Find<UIInGameEventWindow>()!.Node.Find<TextLabel>()!.Text, Is.EqualTo("Astoria sunk"));

        game.NextPhase();
        Assert.That(HUDInGameEvents.Events(), Does.Contain(sinking));
        Assert.That(GD.logEventManager.AtLeastOneMajorEventToDisplayToside(SideType.US), Is.False, "it doesn't stop the clock twice");

        notices.OnSelectEvent(sinking);
        game.Press(Key.Escape);
        Assert.That(HUDInGameEvents.Events() ?? [], Does.Not.Contain(sinking));
    }
}
