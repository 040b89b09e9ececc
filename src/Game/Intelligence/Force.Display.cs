using static Zorvik.Constants;

namespace Zorvik;

// How the force is shown, and what the player may send to it.
public partial class Force
{
    public bool DisplayedAsUndefined() => displayedIntelligence is L0 or L1_Small or L1_Medium or L1_Large;

    public bool DisplayedAsCarrier() =>
        ForceLabel.IsCarrier(DisplayedIntelligence_MainShips()) || DisplayedLevel() == 4 && DisplayedNumberOfCarriers() > 0;

    public bool DisplayedAsSubmarine() => IsSubmarine();

    /// <summary>What the true label says of the force's size; null where it says nothing.</summary>
    public string? Size() => Intelligence_MainShips() switch
    {
        L1_Small or L2_SmallSurface or L2_SmallTransport => "Small",
        L1_Medium or L2_MediumSurface or L2_MediumTransport => "Medium",
        L1_Large or L2_LargeSurface or L2_LargeTransport => "Large",
        L2_1_2Carrier => "1-2",
        L2_2_3Carrier => "2-3",
        L2_3Carrier => "3+",
        L3_TransportA => "9-14",
        L3_TransportB => "6-8",
        L3_TransportC => "3-5",
        L3_TransportD => "1-3",
        L4 when IsTransport() => $"{NumberOf<TRS>()}",
        _ => null,
    };

    /// <summary>What the enemy is shown of the force's size.</summary>
    public string DisplayedSize() => DisplayedIntelligence_MainShips() switch
    {
        L0 => "?",
        L1_Small or L2_SmallSurface or L2_SmallTransport => L.Str("Small"),
        L1_Medium or L2_MediumSurface or L2_MediumTransport => L.Str("Medium"),
        L1_Large or L2_LargeSurface or L2_LargeTransport => L.Str("Large"),
        L2_1_2Carrier => "1-2",
        L2_2_3Carrier => "2-3",
        L2_3Carrier => "3+",
        L3_TransportA => "6+",
        L3_TransportB => "4-6",
        L3_TransportC => "2-4",
        L3_TransportD => "1-3",
        L4 when IsTransport() => $"{Shown<TRS>(false)}",
        _ => "",
    };

    public string Description()
    {
        if (IsCarrier()) return "Carrier";
        if (IsSurface()) return "Surface";
        if (IsTransport()) return "Transport";
        if (IsSubmarine()) return "Sub";
        return IsUnspecified() ? Size() ?? "" : "";
    }

    /// <summary>The number of ships in the shown label; 0 when there is none.</summary>
    public int Intelligence_NumberOfships() => NumberAfterLabel(displayedIntelligence) ?? 0;

    static int? NumberAfterLabel(string label)
    {
        var parts = label.Split(Separator2);
        return parts.Length > 1 ? parts[1].ToInt() : null;
    }

    /// <summary>The number of ships as reported: a little more or less in each phase, unless the label tells it.</summary>
    public int DisplayedIntelligence_NumberOfships()
    {
        if (NumberAfterLabel(displayedIntelligence) is { } reported) return reported;

        using (GD.GameSequence().DiceForLookingAt(number))
        {
            if (count == 0) return Math.Max(7, DiceUtil.DX(Force_MaxShipsPerForce));

            int miscount = count < 7
                ? DiceUtil.DX(3) switch { 1 => -1, 2 => 1, _ => 0 }
                : DiceUtil.DX(5) switch { 1 => -2, 2 => -1, 3 => 1, 4 => 2, _ => 0 };
            return Math.Clamp(count + miscount, 1, Force_MaxShipsPerForce);
        }
    }

    /// <summary>The nation with the most ships, as the player on this device knows them. Of equals it is the side's main nation, or dice decide.</summary>
    public Nation? MainNation()
    {
        bool isBelief = GD.scenario.AdvancedFogOfWarInUse() && !GD.IsFriendlyDisplay(this);
        List<Ship> ships = isBelief ? [.. _Ships.Concat(_SunkShips).Where(ship => !ship.IsObservedAsSunk()).Select(ship => ship.AsIdentified())] : _Ships;

        if (ships.Count == 0) return Side.MainNation(side);

        // Each force has its own dice, or its counter would change colour whenever it is drawn.
        using (DiceUtil.OtherDice(number))
        {
            Nation? best = null;
            int mostShips = 0;
            foreach (var candidate in Side.Nations(side) ?? [])
            {
                int own = ships.Count(ship => ship.nationType == candidate.nationType);
                if (own < mostShips) continue;
                if (own == mostShips && candidate != Side.MainNation(side) && DiceUtil.DX(2) != 1) continue;

                best = candidate;
                mostShips = own;
            }
            return best;
        }
    }

    /// <summary>Whether the player may send this strike, or the units of this box, to attack the force.</summary>
    public bool MayBeStrikedByHumanPlayer(AirBaseBox? box, AirStrike? strike)
    {
        if (side == GD.SidePlayedByHumanPlayerOnThisDevice() || IsNotLocated() || IsSubmarine()) return false;
        return box?.AtLeastASeaPlaneAllocatedToThisMission() != true && strike?.AtLeastASeaPlaneAllocatedToThisMission() != true;
    }

    /// <summary>Whether the player may send the units of the box, or else of the strike, to land on this force.</summary>
    public bool MayRebaseOnByHumanPlayer(AirBaseBox? box, AirStrike? strike)
    {
        if (side != GD.SidePlayedByHumanPlayerOnThisDevice()) return false;
        if (box != null)
        {
            return MayTake(
                box.AtLeastALargeSeaPlaneAllocatedToThisMission(),
                box.AtLeastASeaPlaneAllocatedToThisMission(),
                box.AtLeastANonSeaPlaneAllocatedToThisMission());
        }
        return strike != null && MayTake(
            strike.GetAll(unit => unit.isSeaPlane && !unit.canOperateOnCA).count > 0,
            strike.AtLeastASeaPlaneAllocatedToThisMission(),
            strike.AtLeastANonSeaPlaneAllocatedToThisMission());
    }

    bool MayTake(bool largeSeaPlanes, bool seaPlanes, bool otherAircraft) =>
        !largeSeaPlanes
        && !(seaPlanes && ShipsOperatingSeaplanesAtSea().Count == 0)
        && !(otherAircraft && !IsCarrier());
}
