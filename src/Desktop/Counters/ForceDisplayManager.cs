using static Zorvik.Constants;

namespace Zorvik;

// How task forces look. What is known of one decides, not what it is.
public static partial class ForceDisplayManager
{
    /// <summary>The pictures on a force's counter; null where nothing is known of its ships.</summary>
    /// <param name="force">The force.</param>
    /// <param name="friendlyDisplay">Whether it is shown as the player's own.</param>
    public static List<string>? Silouhette(Force force, bool friendlyDisplay) =>
        ShownShips(force, friendlyDisplay)?.ConvertAll(static ship => ship.Silouhette());

    /// <summary>The ships behind them. Those of a force that isn't known ship by ship are typical ones.</summary>
    internal static List<Ship>? ShownShips(Force force, bool friendlyDisplay)
    {
        bool isTrue = friendlyDisplay && !force.isDummy;
        string label = isTrue ? force.Intelligence_MainShips() : force.DisplayedIntelligence_MainShips();
        var typical = force.IsJapanese() ? TypicalShips.Japanese : TypicalShips.American;
        if (force.DisplayedAsSubmarine()) return [typical.Submarine];

        switch (label)
        {
            case L0: return [];
            case L1_Carrier or L2_2_3Carrier or L2_3Carrier: return [typical.Carrier];
            case L1_Surface or L2_MediumSurface: return [typical.HeavyCruiser];
            case L3_TransportA or L3_TransportB or L3_TransportC or L3_TransportD: return [typical.Transport, typical.Destroyer];
            case L1_Transport or L2_SmallTransport or L2_MediumTransport or L2_LargeTransport when force.DisplayedLevel() <= 2: return [typical.Transport];
            case L2_1_2Carrier: return [typical.LightCarrier];
            case L2_LargeSurface: return [typical.Battleship];
            case L2_SmallSurface: return [typical.Destroyer];
            case L3_1CVL or L3_2CVL or L3_3CVL: return [typical.LightCarrier, typical.Destroyer];
            case L3_1CV or L3_2CV or L3_CVCVL or L3_2CVCVL or L3_2CV2CVL: return [typical.Carrier, typical.Destroyer];
            case L3_LargeBB or L3_MediumBB: return [typical.Battleship, typical.Destroyer];
            case L3_LargeCA or L3_MediumCA or L3_SmallCA: return [typical.HeavyCruiser, typical.Destroyer];
            case L3_MediumDD: return [typical.LightCruiser, typical.Destroyer];
            case L3_SmallDD: return [typical.Destroyer];
        }

        int level = isTrue ? force.Level() : force.DisplayedLevel();
        return level == 4 || friendlyDisplay ? KnownShips(force, typical) : null;
    }

    /// <summary>The carriers; without any, one transport for all; without that, the others.</summary>
    static List<Ship> KnownShips(Force force, TypicalShips typical)
    {
        List<Ship> carriers = [], others = [];
        bool hasTransports = false;
        foreach (var ship in force.ShipsShownAfloat())
        {
            var seen = ship.ObservedClone();
            if (seen is Carrier) carriers.Add(seen);
            else if (seen is TRS) hasTransports = true;
            else if (seen is SurfaceShip) others.Add(seen);
        }

        return carriers.Count > 0 ? carriers : hasTransports ? [typical.Transport] : others;
    }

    /// <summary>A ship of each kind that a side is known for.</summary>
    sealed record TypicalShips(Ship Carrier, Ship LightCarrier, Ship Battleship, Ship HeavyCruiser, Ship LightCruiser, Ship Destroyer, Ship Transport, Ship Submarine)
    {
        public static readonly TypicalShips Japanese = new(new Shokaku(), new Zuiho(), new Kongo(), new Mogami(), new Yubari(), new Minekaze(), new JapaneseTRS(), new VickersL());
        public static readonly TypicalShips American =
            new(new Yorktown(), new Independence(), new SouthDakota(), new Portland(), new Brooklyn(), new Fletcher(), new USTRS(), new Gato());
    }

    /// <summary>A counter's colour by what is known of its unit, from 0 to 4: the more, the stronger.</summary>
    public static Color BackgroundColor(SideType side, int level) => (side, level) switch
    {
        (_, > 4) => Colors.White,
        (SideType.US, 4) => ImageUtil.usTFColor,
        (SideType.US, 3) => ImageUtil.bgLvl3USColor,
        (SideType.US, 2) => ImageUtil.mediumBlueColor,
        (SideType.US, _) => ImageUtil.bgLvl1USColor,
        (_, 4) => Colors.Red,
        (_, 3) => ImageUtil.bgLvl3JapeneseColor,
        (_, 2) => ImageUtil.bgLvl2JapeneseColor,
        _ => ImageUtil.bgLvl1JapeneseColor,
    };

    public static Color BackgroundColor(Force? force, int level)
    {
        if (force == null || level == 0) return Colors.White;
        if (level == 4) return force.MainNation()?.BackgroundColor() ?? Colors.White;

        return BackgroundColor(force.side, force.isDummy ? force.DisplayedLevel() : level);
    }

    public static Color BackgroundColor(Ship? ship, int level)
    {
        if (ship == null || level == 0) return Colors.White;
        if (level != 4) return BackgroundColor(ship.side, level);

        var nation = GD.GetNation(ship.nationType);
        return ship is Carrier ? nation.BackgroundColorCV() : nation.BackgroundColor();
    }
}
