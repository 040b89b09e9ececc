using static Zorvik.Constants;

namespace Zorvik;

/// <summary>A submarine against a force, or against aircraft that search for it. Nobody watches it: the log tells of it.</summary>
public class SubmarineBattle : Battle
{
    /// <summary>The box whose aircraft have met the submarine; null for none.</summary>
    public SearchBox? searchBox;
    public Force? submarineForce;

    /// <summary>Null when aircraft alone have met the submarine.</summary>
    public Force? defendingForce;

    /// <summary>What is left of the surprise.</summary>
    public int surprisePoints;

    public void SetDefendingForce(Force? force) => defendingForce = force;

    public void SetSubmarineForce(Force? force) => submarineForce = force;

    public void SetSearchBox(SearchBox? box) => searchBox = box;

    bool HasAircraft => searchBox?.isEmpty == false;

    /// <summary>Fights the battle to its end.</summary>
    public void StartBattle()
    {
        if (submarineForce == null || defendingForce == null && !HasAircraft) return;

        ManageSurPrise();
        submarineForce.CleanUp(false);
        defendingForce?.CleanUp(false);
    }

    /// <summary>Whoever has surprised the other spends his points on the best that they can buy.</summary>
    public void ManageSurPrise()
    {
        var mission = submarineForce!.submarineMission;
        surprisePoints = ASW.DetermineTheSideWithSurprise(searchBox, defendingForce, submarineForce);
        if (surprisePoints > 0 && defendingForce?.count > 0)
        {
            bool isExact = SpendSubmarineSurprise();
            if (mission is ForceMissionType.Reco or ForceMissionType.Attack)
                SubmarineReport(approximatively: mission == ForceMissionType.Attack && !isExact);
            return;
        }

        surprisePoints = Math.Abs(surprisePoints);
        bool isDisturbed = SpendDefenderSurprise();
        if (mission == ForceMissionType.Reco) SubmarineReport(approximatively: isDisturbed);
        else if (mission == ForceMissionType.Attack && !isDisturbed) SubmarineReport(approximatively: true);
    }

    /// <summary>Whether the submarine holds a point back, to look at its target in peace.</summary>
    bool SpendSubmarineSurprise()
    {
        var mission = submarineForce!.submarineMission;
        bool isNight = GD.GameSequence().IsNight();
        bool attacks = false, atShortRange = false, isLocated = false, attacksTwice = false, holdsPointBack = false;
        while (surprisePoints > 0)
        {
            if (!attacks && surprisePoints >= 4 && isNight)
            {
                surprisePoints -= 4;
                attacks = atShortRange = true;
            }
            else if (!attacks && surprisePoints >= 4 && mission == ForceMissionType.Reco)
            {
                surprisePoints -= 4;
                attacks = true;
            }
            else if (!attacks && surprisePoints >= 2)
            {
                surprisePoints -= 2;
                attacks = atShortRange = isLocated = true;
            }
            else if (attacks && !attacksTwice && mission == ForceMissionType.Attack)
            {
                surprisePoints--;
                attacksTwice = true;
            }
            else
            {
                holdsPointBack = mission == ForceMissionType.Attack;
                break;
            }
        }
        surprisePoints = 0;
        if (attacks) Attack(atShortRange, attacksTwice, isLocated);
        return holdsPointBack;
    }

    void Attack(bool atShortRange, bool attacksTwice, bool isLocated)
    {
        var defenders = defendingForce!;
        bool isReported = !defenders.IsSubmarine();
        var report = new ASWLogEvent
        {
            hexNumber = submarineForce!.hexNumber,
            airBaseName = defenders.airBase.name,
            type = ASWLogEventType.AttackedBySubmarine,
            attacker = submarineForce.side,
        };
        if (isReported) GD.AddLogEvent(report);

        var (first, firstHits) = Fire(atShortRange);
        var (second, secondHits) = attacksTwice ? Fire(atShortRange) : (null, 0);
        defenders.ApplyTempDamage();
        report.isMajor = report.hasMissed = firstHits + secondHits == 0; // Else the ship that was hit is the news.
        if (isReported)
        {
            if (first == second) ShipHitByLogReport(first, firstHits + secondHits);
            else
            {
                ShipHitByLogReport(first, firstHits);
                ShipHitByLogReport(second, secondHits);
            }
        }

        defenders.CleanUp(false);
        submarineForce!._SubmarineDepth = SubmarineDepthLevel.Max;
        if (isLocated) submarineForce.Locate();
    }

    (Ship? Target, int Hits) Fire(bool atShortRange)
    {
        var target = ASW.TargetShipForSubmarineAttack(submarineForce!, defendingForce!, atShortRange);
        return (target, ASW.SubmarineAttack(target!, submarineForce!.GetSubmarine()!, 1, atShortRange));
    }

    /// <summary>Whether the defender has a point left, which keeps the submarine from a good look.</summary>
    bool SpendDefenderSurprise()
    {
        bool attacks = surprisePoints >= 4, locates = !attacks && surprisePoints >= 2;
        bool hasPointLeft = surprisePoints > (attacks ? 4 : locates ? 2 : 0);
        surprisePoints = 0;
        if (!attacks && !locates) return hasPointLeft;

        submarineForce!.Locate();
        submarineForce._SubmarineDepth = SubmarineDepthLevel.Max;
        var type = ASWLogEventType.SurprisedSub;
        if (attacks && ASW.AttackOnSub(searchBox, defendingForce, submarineForce.GetSubmarine()!, depthCharge: false) > 0)
        {
            type = ASWLogEventType.Sunk;
            submarineForce.Unlocate();
            submarineForce.CleanUp(false);
        }
        var hunters = attacks && HasAircraft || defendingForce == null ? searchBox!.airBase! : defendingForce.airBase;
        Log(type, defendingForce?.side ?? hunters.side, hunters, HasAircraft, isMajor: searchBox == null && defendingForce!.IsCarrier());
        return hasPointLeft;
    }

    void Log(ASWLogEventType type, SideType side, AirBase airBase, bool byAircraft, bool isMajor) => GD.AddLogEvent(new ASWLogEvent
    {
        side = side,
        hexNumber = submarineForce!.hexNumber,
        airBaseName = airBase.name,
        byAircraft = byAircraft,
        type = type,
        isMajor = isMajor,
    });

    /// <summary>The submarine reports what it has seen of the force.</summary>
    void SubmarineReport(bool approximatively)
    {
        if (submarineForce!.count == 0 || defendingForce is not { count: > 0 } || defendingForce.IsSubmarine()) return;

        var lookout = new Lookout(defendingForce);
        defendingForce.Locate(approximatively);
        Intelligence.IntelligenceIncreaseByOneLevel(defendingForce);
        lookout.Tell(submarineForce!.TaskForceName(), isReport: true);
    }

    /// <summary>Both sides learn of the torpedoes that have hit. Nobody has watched them.</summary>
    static void ShipHitByLogReport(Ship? ship, int torpedoHits)
    {
        if (ship == null || torpedoHits < 1) return;

        foreach (var side in new[] { ship.side, Side.Opposite(ship.side) })
        {
            GD.AddLogEvent(new DamageAndRepairLogEvent
            {
                side = side,
                ship = ship.CloneForLog(),
                effect = HitReport.Summary(torpedoHits, 0) + Separator2,
                isMajor = true,
            });
        }
    }
}
