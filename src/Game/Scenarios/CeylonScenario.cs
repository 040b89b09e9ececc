using static Zorvik.Constants;
using static Zorvik.SideType;

namespace Zorvik;

/// <summary>Japan lands on Ceylon with all that it has. The battle was planned, and never fought.</summary>
public class CeylonScenario : IndianOceanScenario
{
    public CeylonScenario()
    {
        title = ScenarioTitle.Ceylon;
        Texts = "Ceylon";
        YYYYMM = "194207";
        (date, date_Phone1, date_Phone2) = ("July 1942", "1942", "July");
        imageName = "ScenImg_Invasion_of_Ceylon";
        loadingImageName = "ScenLoading_Invasion_of_Ceylon";
        displayOrder = 9;
        carrierComplementRatio[Japanese] = 75;
        variants = [ScenarioOption_Ceylon_AirAssets, ScenarioOption_Ceylon_NoDiversion];
    }

    public override void Reload()
    {
        if (GD.IsSidePlayedByComputer(Japanese))
            aIStrategicTransportMission[Japanese] = aILongRangeNavalInterdiction[Japanese] = true;
        if (GD.IsSidePlayedByComputer(US))
            aiStayCloserToFriendlyObjectives[US] = isInterdictionMission[US] = true;
        base.Reload();
    }

    public override string? SpecialRulesSummary() => null;
    public override bool AIUseDistanceToLastKnownPositionOfEnemyCV(SideType side) => true;

    public override List<VictoryItem> VictoryItems() =>
        [.. base.VictoryItems(), new VictoryItem_Ceylon_Columbo(), new VictoryItem_Ceylon_Trincomalee(), new VictoryItem_Attrition()];

    public override void DetermineObjectives()
    {
        Contest(Objective_Colombo, by: Japanese, priority: 1);
        Contest(Objective_Trincomalee, by: Japanese, priority: 2);
    }

    public override void DetermineInitialForces()
    {
        base.DetermineInitialForces();
        fleetRetirementLimit[Japanese] = fleetRetirementLimit[US] = 120;
    }

    /// <summary>Where a force is expected that nobody has sent to one of the two.</summary>
    static string RandomJapaneseObjective() => DiceUtil.DX(3) == 1 ? Objective_Trincomalee : Objective_Colombo;

    Force SailTo(string objective, ForceName name, params ForceEntry[] entries) => Sail(name, objective, Off(objective), entries);

    // Orders of battle

    protected override void JapaneseSetUp()
    {
        // The striking force
        var combined = Muster(TF_Combined, Objective_Colombo, "Kaga", "Akagi");
        var advanced = Muster(TF_Advanced, Objective_Colombo);
        var (carriers, screen) = DiceUtil.DX(2) == 1 ? (combined, advanced) : (advanced, combined);
        Join(carriers, "Soryu", "Hiryu");
        Join(screen, "Haruna", "Nagara");
        Sail(combined, Off(Objective_Colombo), "Tone", "Nowaki", "Arashi", "Hagikaze", "Maikaze", "Kazagumo", "Agikumo");
        Sail(advanced, Off(Objective_Colombo), "Chikuma", "Kirishima",
            "Yugumo", "Makigumo", "Urakaze", "Isokaze", "Tanikaze", "Hamakaze");

        // The battle line and its support
        SailTo(Objective_Trincomalee, TF_Escort, "Zuiho", "Taiyo", "Atago", "Chokai", "Yura",
            "Murasame", "Harusame", "Asagumo", "Yudachi");
        SailTo(Objective_Colombo, TF_MainBody, "Myoko", "Haguro", "Kongo", "Hiei", "Samidare", "Minegumo", "Natsugumo",
            "Yamato", "Mutsu", "Nagato", "Hosho", "Yukaze");
        SailTo(Objective_Trincomalee, TF_Attack, "Kumano", "Suzuya", "Mikuma", "Mogami",
            Loaded("Arashio", "Ashashio", "Tokitsukaze", "Chitose", "Chiyoda", "Nisshin"));

        // The landing force
        SailTo(Objective_Trincomalee, default, "Keiyoo Maru", "Zenyo Maru", "Yukikaze", "Amatsukaze");
        SailTo(Objective_Colombo, default, "Goshu Maru", "Kano Maru", "Argentina M.", "Jintsu", "Kuroshio", "Oyashio", "Hayashio");
        SailTo(Objective_Colombo, default, "Brazil Maru", "Azuma Maru", "Nankai Maru", "Kamikawa Maru", "Hokuriku Maru",
            "Hatsukaze", "Shirayuki", "Kasumi", "Kagero", "Arare");

        if (IsOptionPlayed(ScenarioOption_Ceylon_NoDiversion))
        {
            SailTo(RandomJapaneseObjective(), TF_Support, "Ryujo", "Junyo", "Takao", "Maya", "Akebono", "Ushio", "Sazanami");
            SailTo(RandomJapaneseObjective(), TF_Covering,
                "Abukima", "Wakaba", "Nenohi", "Hatsuharu", "Hatsushimo", "Nachi", "Inazuma", "Ikazuchi");
            SailTo(RandomJapaneseObjective(), TF_Guard,
                "Ise", "Fuso", "Kitakami", "Asagiri", "Yugiri", "Shirakumo", "Amagiri", "Ariake", "Yugure");
            SailTo(RandomJapaneseObjective(), TF_Vanguard,
                "Yamashiro", "Hyuga", "Oi", "Umikaze", "Kawakaze", "Suzukaze", "Yamakaze", "Shigure", "Shiratsuyu");
        }

        Patrol<Kaidai>(6);
        Patrol<Kaidai6>(2);
    }

    protected override void USSetUp()
    {
        var forceA = Muster(TF_ForceA, Objective_Colombo, "HMS Birmingham", "Dorsetshire", "Emerald", "HMS Enterprise",
            "Panther", "Paladin", "Foxhound", "Hotspur", "Nestor", "Napier");
        var forceB = SailTo(RandomJapaneseObjective(), TF_ForceB, "Caledon", "Dragon", "Jacob VH",
            "Griffin", "Norman", "Arrow", "Vampire", "Decoy", "Fortune", "Scout", "Tenedos", "Isaac Sweers");
        Sail(TF_ForceZ, Objective_Colombo, At(5255), "Gambia", Empty("Albatross"), "Hermione", "Devonshire",
            "HMS Anthony", "Active", "Blackmore", "HMS Duncan", "Inconstant", "Javelin", "Laforey");
        var forceH = Sail(TF_ForceH, Objective_Colombo, At(5662), "Cornwall", "Lightning", "Lookout", "Nepal", "Nizam", "Packenham",
            "VanGalen", "Tjerk Hiddes", "Rodney", "Malaya", "Valiant", "Nelson");
        var forceC = SailTo(RandomJapaneseObjective(), TF_ForceC, "Hermes", From(forceB, DiceUtil.DX(4) + 3), From(forceA, 1));
        Join(forceB, "Royal Sovereign", "Resolution", "Revenge", "Ramilles");

        if (DiceUtil.DX(3) == 1)
        {
            Join(forceC, "Illustrious", From(forceH, 2));
        }
        else
        {
            Join(forceC, From(forceA, 1));
            Join(forceA, "Illustrious");
        }
        Sail(forceA, At("Addu"), "Indomitable", "Formidable", "Warspite");

        Patrol<O19>(1);
        Patrol<KType>(4);
        Patrol<TType>(5);
    }

    public override List<int> ForceSetUpHexes(Force force)
    {
        if (force.IsSubmarine() || FleetOf(force) is TF_ForceB or TF_ForceC) return base.ForceSetUpHexes(force);

        if (force.IsUS()) return [.. AroundAddu(), .. GD.map.SubPatrolHexes(SubPatrolArea.IndianOcean_Ceylon)];

        return FleetOf(force) is TF_Combined or TF_MainBody or TF_Vanguard or TF_Advanced
            ? GD.map.ParallepipedRectangle(6651, DirectionType.NE, DirectionType.E, 10, 3)
            : GD.map.ParallepipedRectangle(5540, DirectionType.NW, DirectionType.W, 10, 2);
    }

    public override int ForceSetUpPrecision(Force force) => 1;

    public override Dictionary<SubPatrolArea, int> SubPatrolAreaDistribution(SideType side) => side == US
        ? new() { [SubPatrolArea.IndianOcean_Maldives] = 2, [SubPatrolArea.IndianOcean_Ceylon] = 7 }
        : new()
        {
            [SubPatrolArea.IndianOcean_ArabianSea] = 1,
            [SubPatrolArea.IndianOcean_Maldives] = 2,
            [SubPatrolArea.IndianOcean_Ceylon] = 6,
        };

    public override void FinishAirBasesSetUp()
    {
        ReinforceCeylon(faces: 2);
        base.FinishAirBasesSetUp();
    }
}
