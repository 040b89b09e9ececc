using static Zorvik.Constants;

namespace Zorvik;

/// <summary>What the enemy believes to know of a strike.</summary>
public partial class AirStrike
{
    const int Medium = 4, Large = 11;

    public string? DisplayedIntelligence_Size() => _DisplayedIntelligence_Size;
    public void SetDisplayedIntelligence_Size(string? intelligence) => _DisplayedIntelligence_Size = intelligence;
    public string? DisplayedIntelligence_Models() => _DisplayedIntelligence_Models;
    public void SetDisplayedIntelligence_Models(string? intelligence) => _DisplayedIntelligence_Models = intelligence;
    public int DisplayedIntelligenceLevel_Size() => LevelFromIntelligence(_DisplayedIntelligence_Size);
    public int DisplayedIntelligenceLevel_Models() => LevelFromIntelligence(_DisplayedIntelligence_Models);

    /// <summary>The digit after the "L" of such a text as "L2 Models"; 0 without one.</summary>
    public static int LevelFromIntelligence(string? displayedIntelligence) =>
        displayedIntelligence is [_, >= '0' and <= '9' and var digit, ..] ? digit - '0' : 0;

    public void InitIntelligenceLevels() => _DisplayedIntelligence_Size = _DisplayedIntelligence_Models = L0;

    /// <summary>Whoever fights the strike has seen every aircraft, rightly or not.</summary>
    public void IncreaseIntelligenceToCombatLevel()
    {
        _DisplayedIntelligence_Size = _DisplayedIntelligence_Models = L3;
        _ObservedAirUnitsByTheEnemy = _AirUnits.ObservedClone(ignoreDestroyedUnits: false);
    }

    public void SetObservedAirUnitsByTheEnemy(AirUnitGroup units) => _ObservedAirUnitsByTheEnemy = units;
    public void AddObservedAirUnit(AirUnit unit) => _ObservedAirUnitsByTheEnemy.Add(unit);

    /// <summary>The strike as the enemy saw it from near, under advanced fog of war; otherwise the real units.</summary>
    public AirUnitGroup ObservedAirUnitsByTheEnemy() =>
        WasSeenFromNear() && GD.scenario.AdvancedFogOfWarInUse() ? _ObservedAirUnitsByTheEnemy : _AirUnits;

    /// <summary>Whether the enemy knows each of its units, or believes so.</summary>
    public bool WasSeenFromNear() => DisplayedIntelligenceLevel_Size() == 3 && DisplayedIntelligenceLevel_Models() == 3;

    public void RevealPayLoad()
    {
        foreach (var unit in _AirUnits) unit.isPayLoadVisible = true;
        foreach (var unit in _ObservedAirUnitsByTheEnemy) unit.isPayLoadVisible = true;
    }

    public static int SizeAirStrikeSizeLarge() => Large;
    public static int SizeAirStrikeSizeMedium() => Medium;

    public static string ObservedSize(int nbAirUnits) =>
        nbAirUnits >= Large ? AirStrikeSize_Large : nbAirUnits >= Medium ? AirStrikeSize_Medium : AirStrikeSize_Small;

    public string Size() => ObservedSize(LivingUnits().count);
    public string SizeModifiedWithWeather(WeatherType weather) => Size();

    /// <summary>The units that the side believes to be in the strike.</summary>
    public int AirUnitsSizeForSide(SideType viewer)
    {
        if (viewer == side) return count;

        return _DisplayedIntelligence_Size switch
        {
            "L1 Small" => 4,
            "L1 Medium" => 10,
            "L1 Large" => 20,
            { } size when LevelFromIntelligence(size) == 2 => NumberIn(size),
            _ => count,
        };
    }

    static int NumberIn(string size)
    {
        string[] parts = size.Split(" -- ");
        return parts.Length > 1 && int.TryParse(parts[1], out int number) ? number : 0;
    }

    public bool IsVisibleOnMap()
    {
        if (hexNumber < 0) return false;
        if (!AtLeastANonSeaPlaneAllocatedToThisMission() && !GD.scenario.MayPlayerOnThisDeviceInteractWithOwnedSeaPlanes()) return false;
        if (side == GD.SidePlayedByHumanPlayerOnThisDevice()) return HasLivingUnits;
        if (!isDetected) return false;

        return GD.scenario.AdvancedFogOfWarInUse()
            ? ObservedAirUnitsByTheEnemy().count > GetAll(unit => unit.isDestroyed).count
            : HasLivingUnits;
    }
}
