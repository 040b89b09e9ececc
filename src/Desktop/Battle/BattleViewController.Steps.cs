using Zorvik.Engine;
using static Zorvik.Constants;

namespace Zorvik;

// From one step of the movie to the next.
public sealed partial class BattleViewController
{
    public string step { get; private set; } = "";

    Battle? Current => battleMode switch
    {
        BattleModeType.A2S => GD.currentA2SBattle,
        BattleModeType.A2G => GD.currentA2GBattle,
        BattleModeType.Surface => GD.currentSurfaceBattle,
        _ => null,
    };

    BattleMovie? Movie => battleMode switch
    {
        BattleModeType.A2S => GD.currentA2SBattleMovie,
        BattleModeType.A2G => GD.currentA2GBattleMovie,
        BattleModeType.Surface => GD.currentSurfaceBattleMovie,
        _ => null,
    };

    string[] Steps => battleMode == BattleModeType.Surface
        ? [Surface_Step_Start, Surface_Step_Gun, Surface_Step_End]
        : [A2S_Step_Start, A2S_Step_Bombing, A2S_Step_End];

    Battle? First => Movie?.Battle(Steps[0]);

    /// <summary>The step that this one leads to; null when the movie has no further one.</summary>
    Battle? Next => Steps.SkipWhile(name => name != step).Skip(1).Select(name => Movie?.Battle(name)).FirstOrDefault(battle => battle != null);

    void Begin()
    {
        _BattleAnimation.Clear();
        if (Current is { } battle) _Background.UpdateView(battle, Movie?.battleNumber ?? 0); // First: its picture is decoded while the counters are made.
        GoTo(Steps[0]);
        string title = L.Str(battleMode switch
        {
            BattleModeType.A2S => "A2SBattle_Title",
            BattleModeType.A2G => "A2GBattle_Title",
            _ => "SurfaceBattle_Screen_Title",
        });
        _Title.Text = Wave > 1 ? L.Str("Battle_Wave", Wave, title) : title;

        // Who waits for a warning before each raid would think that it was lost.
        bool isSurprise = Current is AirBattle battleInTheAir && battleInTheAir.HasComeUnwarned(GD.SidePlayedByHumanPlayerOnThisDevice());
        ShowStage(BattleStage.Start, isSurprise ? L.Str("Battle_NoWarning") : "");
    }

    /// <summary>Makes the step the current battle, or the next one that the movie has.</summary>
    void GoTo(string wanted)
    {
        var before = Current;
        step = Steps.SkipWhile(name => name != wanted).FirstOrDefault(name => Movie?.Battle(name) != null) ?? Steps[^1];
        if (Movie?.Battle(step) != null)
        {
            if (battleMode == BattleModeType.A2S) GD.SetCurrentA2SBattleMovieStep(step);
            else if (battleMode == BattleModeType.A2G) GD.SetCurrentA2GBattleMovieStep(step);
            else GD.SetCurrentSurfaceBattleMovieStep(step);
        }

        UpdateView();
        UpdateNextButton(isOver: step == Steps[^1]);
        if (step != Steps[0] && ShipsDown(Current) > ShipsDown(before)) SoundManager.Instance.PlayAudioClip("SND_Combat_Naval_Sunk");
    }

    /// <summary>How many ships have sunk, as far as the player knows.</summary>
    internal static int ShipsDown(Battle? battle) => battle switch
    {
        A2SBattle air => air.ships.Count(ship => ship.IsObservedAsSunk()),
        SurfaceBattle surface => surface.attackingShips.Concat(surface.defendingShips).Count(ship => ship.IsObservedAsSunk()),
        _ => 0,
    };

    /// <summary>The player wants to see what comes next. While something moves, that is its end.</summary>
    public void OnChangeSegment()
    {
        if (ending == null || _BattleAnimation.CancelAnimation()) return;

        GD.hud?.HideAllSubWindows();
        if (step == Steps[^1]) Leave();
        else if (step == Steps[0]) LeaveStart();
        else if (battleMode == BattleModeType.Surface) GunFire();
        else Bombing();
    }

    /// <summary>Leaves out all stages between this step and the last one.</summary>
    internal void JumpToEnd()
    {
        if (ending == null) return;

        _BattleAnimation.Clear();
        if (battleMode == BattleModeType.Surface) AfterGunFireAnimation();
        else AfterBombingAnimation();
    }

    void LeaveStart()
    {
        if (battleMode != BattleModeType.Surface)
        {
            CAPAndAA();
            return;
        }

        if (!SkipTorpedo())
        {
            Torpedo();
            return;
        }

        AfterTorpedoAnimation();
        if (step == Surface_Step_Gun) GunFire();
    }

    // Aircraft

    /// <summary>By night, neither fighters nor guns find the attackers before they are there.</summary>
    public void CAPAndAA()
    {
        if (Current is not AirBattle battle || battle.isNight)
        {
            AfterCAPAndAAAnimation();
            return;
        }

        ShowStage(BattleStage.Approach);
        var next = (AirBattle?)Next;
        Play(onEnd => _BattleAnimation.StartCAPAnimation(battle, next, onEnd), () =>
            Play(onEnd => _BattleAnimation.StartDCAAnimation(battle, next, onEnd), AfterCAPAndAAAnimation));
    }

    public void AfterCAPAndAAAnimation()
    {
        GoTo(A2S_Step_Bombing);
        if (step == A2S_Step_End || !MayAttack())
        {
            AfterBombingAnimation();
            return;
        }

        var attackers = Current!.AirStrike!.AirUnits.AsKnownToPlayer();
        ShowStage(BattleStage.Attack, battleMode == BattleModeType.A2S
            ? L.Str("A2SBattle_Factors", attackers.A2SFactors())
            : L.Str("A2GBattle_Factors", attackers.A2GFactors()));
    }

    /// <summary>Whether somebody is left to drop a bomb, or at least seems to be.</summary>
    bool MayAttack()
    {
        if (Current is A2SBattle atSea) return atSea.ships.Exists(ship => ship.attackedByAirUnitGroup.count > 0);

        var attackers = Current!.AirStrike!.AirUnits.AsKnownToPlayer();
        return attackers.A2GFactors() > 0 && attackers.NonDestroyedBombersOrFighterBombers().count > 0 || attackers.NonDestroyedFightersWithAmmunition().count > 0;
    }

    public void Bombing()
    {
        if (Current is not AirBattle battle) return;

        Play(onEnd => _BattleAnimation.StartBombingAnimation(battle, (AirBattle?)Next, onEnd), AfterBombingAnimation);
    }

    public void AfterBombingAnimation()
    {
        GoTo(A2S_Step_End);
        if (First is A2GBattle before && Current is A2GBattle after) ShowResult(before.airbase, after.airbase);
        else ShowResult(AirAttackResult.Between(First, Current));
    }

    // Ships

    /// <summary>Whether neither side has surprised the other.</summary>
    public bool SkipTorpedo() => Current is SurfaceBattle { sideWithSurprise: SideType.Both };

    public void Torpedo()
    {
        if (Current is not SurfaceBattle battle) return;

        ShowStage(BattleStage.Approach);
        var surprising = battle.sideWithSurprise == battle.attackingSide ? _AttackSide : (BattleViewSide)_DefendSide;
        surprising.Note = battle.sideWithSurprise switch
        {
            SideType.None => "",
            SideType.US => L.Str("SurfaceBattle_Screen_Surprise_US"),
            _ => L.Str("SurfaceBattle_Screen_Surprise_Japan"),
        };
        Play(onEnd => _BattleAnimation.StartTorpedoAnimation(battle, (SurfaceBattle?)Next, onEnd), AfterTorpedoAnimation);
    }

    public void AfterTorpedoAnimation()
    {
        GoTo(Surface_Step_Gun);
        if (step == Surface_Step_End) ShowResult(Verdict);
    }

    public void GunFire()
    {
        if (Current is not SurfaceBattle battle) return;

        ShowStage(BattleStage.Attack);
        Play(onEnd => _BattleAnimation.StartSurfaceGunFireAnimation(battle, (SurfaceBattle?)Next, onEnd), AfterGunFireAnimation);
    }

    public void AfterGunFireAnimation()
    {
        GoTo(Surface_Step_End);
        ShowResult(Verdict);
    }

    // What is written

    /// <summary>Plays a stage. Meanwhile nothing is said about the next step.</summary>
    void Play(Action<Action> start, Action onEnd)
    {
        _NextPhaseInfo.Text = "";
        start(onEnd);
    }

    public override void UpdateView()
    {
        if (Current is not { } battle) return;

        _CAP.UpdateView(battleMode);
        _AttackSide.Node.Size = _AttackSide.Node.Size with { X = -2 * Margin - _CAP.Width };
        _AttackSide.UpdateView(battleMode);
        _DefendSide.UpdateView(battleMode);
        _BattleAnimation.UpdateDamages(First, battle);
        _HexInfo.Text = $"<b>{L.Str("Map_Hex_Title", $"{battle.hexNumber}")}</b>\n{L.Str(battle.weather.ToString())}";
        SetNextbuttonTooltip();
    }

    public void SetNextbuttonTooltip() => _NextPhaseInfo.Text = (battleMode, step) switch
    {
        (BattleModeType.Surface, Surface_Step_Start) => L.Str("SurfaceBattle_7"),
        (BattleModeType.Surface, Surface_Step_Gun) => L.Str("SurfaceBattle_3"),
        (BattleModeType.A2S or BattleModeType.A2G, A2S_Step_Start) => L.Str(((First as AirBattle)?.defendingAirBase?.capBox.count > 0, AreGunsSilent) switch
        {
            (true, false) => "A2SBattle_Help_1d",
            (false, false) => "A2SBattle_Help_1f",
            (false, true) => "A2SBattle_Help_1h",
            (true, true) => "A2SBattle_Help_1i",
        }),
        (BattleModeType.A2S or BattleModeType.A2G, A2S_Step_Bombing) when MayMeetPatrolAgain =>
            $"{L.Sentences(L.Str("A2SBattle_Table_1"), WhatDecides)}\n{L.Str("A2SBattle_Help_1g")}",
        (BattleModeType.A2S or BattleModeType.A2G, A2S_Step_Bombing) => $"{L.Str("A2SBattle_Table_1")}\n{WhatDecides}",
        _ => "",
    };

    string WhatDecides => L.Str(AreGunsSilent ? "A2SBattle_Help_1j" : "A2SBattle_Help_1c");

    /// <summary>Ships don't fire at night, but a base near them may.</summary>
    bool AreGunsSilent => First is A2SBattle { isNight: true, longRangeAA: 0 };

    /// <summary>Else nobody knows where the losses after the bombs come from.</summary>
    bool MayMeetPatrolAgain => Current is AirBattle { isCAPCommitted: true, secondRoundCAPOccured: false, defendingAirBase.capBox.count: > 0 };

    /// <summary>After the last step it only leads out, and stands elsewhere. Who has hurried there by many presses doesn't press the result away.</summary>
    void UpdateNextButton(bool isOver)
    {
        const string Pause = "Pause";
        const float UntilResultIsSeen = 1;

        nextText.Text = L.Str(isOver ? "BattleViewNextButton_Over" : "BattleViewNextButton");
        nextSign.Active = close.Active = _NextPhaseInfo.Node.Active = !isOver;
        _Button.Node.Parent!.Get<Row>()!.Align = new(isOver ? 0.5f : 1, 0.5f);
        Cancel(Pause);
        if (!isOver)
        {
            _Button.Activate();
            return;
        }

        _Button.Deactivate();
        Call(Pause, UntilResultIsSeen, _Button.Activate);
    }

    /// <param name="ofAttackers">What is to be known about them.</param>
    void ShowStage(BattleStage stage, string ofAttackers = "")
    {
        _Stages.UpdateView(battleMode, stage);
        (_AttackSide.Note, _DefendSide.Note) = (ofAttackers, "");
        _Result.Show(false);
        _Result.IsBelowTwoRows = _AttackSide.HasSecondRow || _CAP.HasSecondRow;
    }
}
