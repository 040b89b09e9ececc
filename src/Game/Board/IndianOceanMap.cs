using static Zorvik.SideType;

namespace Zorvik;

/// <summary>The Bay of Bengal, Ceylon and the Maldives, from Colombo to Singapore.</summary>
public sealed class IndianOceanMap : HexGrid
{
    public IndianOceanMap()
    {
        drawHexes = true;
        mapType = MapType.IndianOcean;
        assetBundleName = PathData.GameMapBundleName_IndianOcean;
        hexOffset = 3014;
        numberOfHexesInWidth = 71;
        numberOfHexesInHeight = 48;
        InitGrid();

        mapOverlaySpriteName_Map = "Map_IndianOcean";
        mapOverlaySpriteName_Water = "Map_IndianOcean_Flotte";
        ratioZoomMin_X = new(1, 0.8f);
        ratioZoomMax_X = new(0.9f, 0.6f);
        ratioZoomMin_Z = new(1, 0.6f);
        ratioZoomMax_Z = new(0.95f, 0.6f);
        aquasXZ_Position = new(-20, -15);
        aquasXZ_Scale = new(125, 73);
        mapOverlayLocalPosition = new(-20, 0, -14);
        mapOverlayLocalScale = new(31, 28.25f, 1);

        japananeseRetireHex = 6314; // Singapore
        retreatDirectionPerSide = new() { [Japanese] = DirectionType.Right, [US] = DirectionType.Left };

        AddLandAirBases(
            ("Colombo", 5261), ("Gan", 6675), ("Padang", 6821), ("PortBlair", 4236), ("Sabang", 5431),
            ("Singapore", 6314), ("Trincomalee", 4858));
        AddSeaPlaneBases(
            ("Seletar", 6314), ("Addu", 6675), ("Koggala", 5460), ("Port Blair SeaPlane Base", 4236));

        AddObjective("Bengale", 3359, Japanese, US, "IndianOcean");
        AddObjective("Colombo", 5261, Japanese, US, "IndianOcean");
        AddObjective("Trincomalee", 4858, Japanese, US, "IndianOcean");

        AddClosedSides(ClosedSides);
        AddCoasts(Coasts);
        AddLand(Land);
        AddColumnsToSeaArea("1", 66, 19);
        AddSeaArea("2", BayOfBengal);
        AddSeaArea("3", Ceylon);
        AddSeaArea("4", Sumatra);
    }

    /// <summary>Without land, whatever the area.</summary>
    public override List<int> SubPatrolHexes(SubPatrolArea area)
    {
        var zone = area switch
        {
            SubPatrolArea.IndianOcean_Maldives => Rectangle(7382, 13, 24),
            SubPatrolArea.IndianOcean_Ceylon => ParallepipedRectangle(4351, DirectionType.W, DirectionType.SW, 11, 16),
            SubPatrolArea.IndianOcean_ArabianSea => ParallepipedRectangle(4968, DirectionType.W, DirectionType.NW, 7, 17),
            _ => base.SubPatrolHexes(area),
        };
        return zone.FindAll(hex => !IsGroundHex(hex));
    }

    /// <summary>The monsoon brings the clouds, most of them to the middle of the map.</summary>
    public override void InitClouds()
    {
        int clusters = GD.scenario.Month() switch
        {
            >= 5 and <= 9 => 12,
            4 or 10 or 11 => 10,
            _ => 9,
        };
        DropClusters(("2", clusters), ("1", clusters), ("3", 2 * clusters), ("4", clusters));
    }

    const string ClosedSides = """
        4925-4926 4825-4925 5025-4925 4761-4861 4763-4662 4661-4660 4761-4660 4861-4761 6029-6130 3936-3937
        3836-3936 4036-3936 4036-4035 4036-4136 4136-4137 6475-6476 5375-5376 5376-5475 5475-5476 4036-4037
        """;

    const string Coasts = """
        6575 6475+2 6275+2 6175+2 6075+2 5975+2 5875+2 5775+2 5675+2 5575+2 5475+2 5375+2 4436 4236 4136 4035
        4036 3936 3835 4736 4935 5134 5233 5234 4024 4025 4125 4224 4225 4325 4424 4425 4525 4725 4825 4925
        5023 5222 5322 5431 6227 6327 6526 6624 6725 7221 7321 6029+2 6129+2 7122+2 7717+2
        """;

    const string Land = """
        3057+17 3157+18 3259+15 3361+13 3461+12 3562+11 3661+11 3761+11 3861+10 3961+11 4061+10 4162+9 4262+8
        4362+8 4462+8 4563+6 4663+5 4765+3 4760 4865+2 4859+2 4966 4959+3 5058+3 5158+4 5258+3 5359+2 3014+13
        3028+4 3114+13 3129+4 3214+12 3230+3 3314+13 3414+12 3514+12 3614+11 3714+12 3814+6 3822+3 3914+7
        3922+3 4014+3 4022+2 4114+3 4123+2 4214+2 4223 4314+2 4324 4423 4524 4624 4724 4823+2 4922+3 5021+2
        5121+2 5220+2 5319+3 5417+4 5516+6 5615+6 5716+5 5815+5 5916+4 6015+4 6115+3 6214+2 5530 5626+5 5726+4
        5825+4 5924+4 6022+5 6122+5 6219+6 6319+6 6417+7 6426 6516+8 6615+7 6715+7 6815+6 6914+7 6924 7014+6
        7114+6 7214+5 7314+5 7414+3 7514+3 7614
        """;

    const string BayOfBengal = """
        3032+34 3133+33 3233+33 3334+32 3434+32 3535+31 3635+31 3736+30 3836+30 3937+29 4036+30 4137+29
        4237+29 4337+29 4437+29
        """;

    const string Ceylon = """
        4538+28 4637+29 4737+29 4836+30 4936+30 5035+31 5135+31 5234+32 5333+33 5432+34 5532+34 5631+35
        5730+36 5828+38 5928+38 6026+40 6126+40 6224+42 6324+42 6423+43 6524+42 6622+44 6722+44 6822+44
        6921+45 7020+46 7120+46 7219+47 7318+48 7417+49 7516+50 7614+52 7714+52
        """;

    const string Sumatra = """
        3014+18 3114+19 3214+19 3314+20 3414+20 3514+21 3614+21 3714+22 3814+22 3914+23 4014+22 4114+23
        4214+23 4314+23 4414+23 4514+24 4614+23 4714+23 4814+22 4914+22 5014+21 5114+21 5214+20 5314+19
        5414+18 5514+18 5614+17 5714+16 5814+14 5914+14 6014+12 6114+12 6214+10 6314+10 6414+9 6514+10 6614+8
        6714+8 6814+8 6914+7 7014+6 7114+6 7214+5 7314+5 7414+3 7514+2
        """;
}
