using static Zorvik.Constants;

namespace Zorvik;

/// <summary>
/// What kind of force it is. While only a label tells what sails in it, the label decides; at level 4 its ships do.
/// </summary>
public partial class Force
{
    public bool IsUS() => side == SideType.US;

    public bool IsJapanese() => side == SideType.Japanese;

    /// <summary>Submarines sail alone, so the first ship tells.</summary>
    public bool IsSubmarine() => _Ships is [Submarine, ..];

    public bool IsCarrier() => ForceLabel.IsCarrier(Intelligence_MainShips()) || Level() == 4 && _Ships.Exists(ship => ship is Carrier);

    /// <summary>Also true when its last carrier has sunk.</summary>
    public bool WasCarrier() => IsCarrier() || Level() == 4 && _SunkShips.Exists(ship => ship is Carrier);

    public bool IsTransport()
    {
        if (_Ships.Exists(CarriesCargo)) return true;
        if (IsCarrier()) return false;
        if (NumberOf<TRS>() > 0 || shuttleLoadingObjective != null && shuttleUnloadingObjective != null) return true;
        return ForceLabel.IsTransport(Intelligence_MainShips());
    }

    public bool IsUnspecified() => Level() == 0 || Intelligence_MainShips() is L1_Small or L1_Medium or L1_Large;

    public bool IsSurface() => !IsCarrier() && !IsTransport() && !IsUnspecified();

    public bool IsCombat() => !IsTransport() && !IsSubmarine();

    /// <summary>Whether all its surface ships are destroyers; true without any.</summary>
    public bool IsDDForce() => NumberOf<DD>() == NumberOf<SurfaceShip>();

    public bool IsLargeSurface() => IsSurface() && NumberOfOperativeSurfaceShips(false) > 5 && HeavyGuns() > 3;

    public bool IsMediumSurface() => IsSurface() && !IsLargeSurface()
        && (NumberOfOperativeSurfaceShips(false) > 3 && HeavyGuns() > 1 || NumberOfOperativeSurfaceShips(false) > 7);

    public bool IsSmallSurface() => IsSurface() && !IsMediumSurface() && !IsLargeSurface();

    public bool IsLargeUSSurface() => IsSurface() && NumberOfOperativeSurfaceShips(false) > 5
        && NumberOfOperativeBB(false) + NumberOfOperativeCA(false) + NumberOfOperativeCL(false) > 1;

    /// <summary>A battleship counts for two cruisers.</summary>
    int HeavyGuns() => 2 * NumberOfOperativeBB(false) + NumberOfOperativeCA(false);

    // As the enemy sees it

    public string DisplayedIntelligence_MainShips() => ForceLabel.MainShips(displayedIntelligence);

    public bool DisplayedAsTransport() =>
        ForceLabel.IsTransport(DisplayedIntelligence_MainShips()) || DisplayedLevel() == 4 && Shows<TRS>();

    public bool DisplayedAsSurface()
    {
        if (DisplayedIntelligence_MainShips() is L1_Surface or L2_LargeSurface or L2_MediumSurface or L2_SmallSurface
            or L3_LargeBB or L3_LargeCA or L3_MediumBB or L3_MediumCA or L3_MediumDD or L3_SmallCA) return true;

        // A few destroyers are taken for a surface force only until somebody has counted them.
        if (displayedIntelligence == L3_SmallDD) return true;
        return DisplayedLevel() == 4 && (IsSurface() || !Shows<TRS>() && !Shows<Carrier>());
    }

    /// <summary>Rolls a die for a force of medium size.</summary>
    public bool DisplayedAsLargeSurface()
    {
        if (!DisplayedAsSurface()) return false;

        string label = DisplayedIntelligence_MainShips();
        if (label is L3_LargeBB or L3_MediumBB or L3_LargeCA or L2_LargeSurface) return true;
        if (label is L2_MediumSurface or L3_MediumCA && DiceUtil.DX(2) == 1) return true;
        return DisplayedLevel() == 4
            && 4 * Shown<BB>(true) + 2 * Shown<CA>(true) + Shown<CL>(true) + Shown<DD>(true) > 7;
    }

    public int DisplayedNumberOfCarriers()
    {
        if (Level() == 4) return Shown<CV>(false) + Shown<CVL>(false) + Shown<CVE>(false);

        return DisplayedIntelligence_MainShips() switch
        {
            L3_1CV or L3_1CVL or L2_1_2Carrier => 1,
            L3_CVCVL or L3_2CV or L3_2CVL or L2_2_3Carrier or L1_Carrier => 2,
            L3_2CVCVL or L3_3CVL or L2_3Carrier => 3,
            L3_2CV2CVL => 4,
            _ => 0,
        };
    }

    public int DisplayedNumberofOperativeCarriers() =>
        DisplayedLevel() < 4 ? DisplayedNumberOfCarriers() : Shown<CV>(true) + Shown<CVL>(true) + Shown<CVE>(true);

    /// <summary>A force of the computer that is known to have light carriers only.</summary>
    public bool IsSmallNonAICarrier() => GD.IsSidePlayedByComputer(side) && IsCarrier() && Level() switch
    {
        3 => Intelligence_MainShips() is L3_1CVL or L3_2CVL,
        4 => NumberOfOperativeCV() == 0 && NumberOfOperativeCVL() + NumberOfOperativeCVE() > 0,
        _ => false,
    };

    bool Shows<T>() where T : Ship => Shown<T>(false) > 0;

    int Shown<T>(bool operative) where T : Ship => ShipsOfGivenClass<T>(operative, true).Count;
}
