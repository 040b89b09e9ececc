using System.Numerics;
using Zorvik.Engine;
using static Zorvik.Example;
using static Zorvik.PayLoadType;

namespace Zorvik;

// Searches

sealed class RuleSearchSourcesPage : RulePage
{
    protected override void InitPieces()
    {
        foreach (string type in (string[])["SBD", "SOC", "PBY"]) Show(Air(type));
        Show(Fleet(SideType.US, 64, ["Helena", "Boise"]));
        Show(Fleet(SideType.Japanese, 0, ["Brazil Maru", "Argentina M."]));
    }
}

sealed class RuleAirSearchRadiusPage : RulePage
{
    protected override void InitPieces()
    {
        foreach (int phases in (int[])[5, 9, 13])
        {
            var scout = Scout("TBF", phases);
            scout.targetPayLoad = AirUnitPayload_Torpedo;
            Show(scout);
        }
        Show(Air("F4F"));
    }
}

sealed class RuleAirSearchScoutDetectionPage() : RulePage("ScenImg_Midway");
sealed class RuleAirSearchIntelligenceUpdatePage() : RulePage("ScenLoading_Coral_Sea");
sealed class RuleAirSearchForceDetectionPage() : RulePage("ScenLoading_Tuto1");

sealed class RuleSearchScoutInterception : RulePage
{
    protected override void InitPieces()
    {
        var scout = Air("E13A");
        Show(scout);
        scout.isAborted = true;
        Show(scout);
        scout._IsDamaged = true;
        Show(scout);
        scout.isDestroyed = true;
        Show(scout);
    }
}

// Strikes

/// <summary>The picture of a strike in the colours that tell where it stands.</summary>
sealed class RuleAirStrikeStatusPage : RulePage
{
    static readonly string[] colours = ["", "Green", "Red", "Yellow", "White", "Blue"];

    protected override float SignSize => 128;

    protected override Component? SignOf(int row) =>
        new PictureView { Picture = new CounterPicture(CounterPicture.Kinds.AirStrike, $"AirStrike{colours[row]}").Find(SignSize) };
}

sealed class RuleAirStrikeRadioPage() : RulePage("ScenLoading_Santa_Cruz");
sealed class RuleAirStrikeOptionPage() : RulePage("ScenImg_Hailstone");
sealed class RuleAirStrikeDetectionPage() : RulePage("ScenLoading_Bismarck");

sealed class RuleAirStrikeContactPage : RulePage
{
    protected override void InitPieces()
    {
        foreach (string label in (string[])
            ["L1 Medium", "L1 Carrier", "L2 Large Transport", "L2 3 Carrier", "L3 Medium BB ; 6", "L3 CVL ; 7", "L3 Transport A ; 9", "L3 CV + CV ; 9"])
            Show(Known(label));
    }
}

sealed class RuleAirStrikeContactTargetPage() : RulePage("ScenImg_Bismarck");
sealed class RuleAirStrikeRadarPage() : RulePage("ScenLoading_Operation_Ke");
sealed class RuleAirStrikeIntelligencePage() : RulePage("ScenLoading_Revenge");

// Submarines

sealed class RuleSubmarinesCounterPage() : RulePage("ScenSubmarine_Home")
{
    protected override void InitPieces()
    {
        Show(Submarine<Gato>(), flip: true);
        Show(Submarine<VickersL>());
    }
}

sealed class RuleSubmarinesASWPage : RulePage
{
    protected override void InitPieces()
    {
        var hunter = Ship("Hammann");
        Show(hunter);
        Show(hunter, flip: true);
        Show(Air("SBD", unit => unit.missionType = AirOpMissionType.ASWBox));
        Show(Scout("H8K", timeAloft: 16));
    }
}

sealed class RuleSubmarinesEncounterPage : RulePage
{
    protected override void InitPieces()
    {
        Show(Fleet(SideType.Japanese, 0, ["Shokaku", "Zuikaku"], force => force.nickName = "Combined"));
        Show(Submarine<Tambor>());
        Show(Scout("D3A", timeAloft: 8));
    }
}

sealed class RuleSubmarinesSurprisePage() : RulePage("ScenSubmarine_Stalk");
sealed class RuleSubmarinesSurpriseSpentPage() : RulePage("ScenImg_Torpedo_Alley");
sealed class RuleSubmarinesTorpedoPage() : RulePage("ScenSubmarine_Periscope");

sealed class RuleSubmarinesDepthChargePage() : RulePage("ScenSubmarine_Hunt")
{
    protected override void InitPieces() => Show(Fleet(SideType.US, 67, ["Fletcher"], force =>
    {
        force.engagedSubmarineForceNumber = 99;
        force.SetASWBehavior(ASWTFBehaviorType.All);
    }));
}

sealed class RuleSubmarinesContactPage() : RulePage("ScenImg_Operation_Ke");
sealed class RuleSubmarinesReportPage() : RulePage("ScenSubmarine_Home");

/// <summary>The orders of two submarines, as they stand beside their counters in the set-up.</summary>
sealed class RuleSubmarinesPatrolPage() : RulePage("ScenLoading_Torpedo_Alley")
{
    protected override void InitPieces()
    {
        var hunter = Patrol(ForceMissionType.Attack, TargetType.CV);
        Show(hunter);
        ShowOrders(hunter);
        ShowOrders(Patrol(ForceMissionType.Reco, TargetType.TRS));
    }

    protected override void Arrange()
    {
        base.Arrange();

        // Wide enough for the longest word, in letters that can be read beside those of the page.
        foreach (var entry in Node.All<ContextMenuActionSubmarineMission>())
        {
            entry.Node.Size = new(250, ContextMenuActionComponent.Height + 14);
            foreach (var words in entry.Node.All<TextLabel>()) (words.Size, words.Node.Size) = (16, words.Node.Size with { Y = MathF.Max(words.Node.Size.Y, 22) });
        }
    }

    static Force Patrol(ForceMissionType mission, TargetType target) => Fleet(SideType.Japanese, 0, [], force =>
    {
        (force.submarineMission, force.submarineTarget) = (mission, target);
        force.AddShip(Zorvik.Ship.BuildShipFromClass<Kaidai6>());
    });

    void ShowOrders(Force force)
    {
        var entry = new ContextMenuActionSubmarineMission();
        Show(entry);
        entry.Set(force);
        entry.Node.PassPointer = true;
    }
}
