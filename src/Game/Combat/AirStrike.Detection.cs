namespace Zorvik;

/// <summary>What the enemy sees of a strike.</summary>
public partial class AirStrike
{
    public string? DisplayedIntelligence_Size() => _DisplayedIntelligence_Size;
    public void SetDisplayedIntelligence_Size(string? intelligence) => _DisplayedIntelligence_Size = intelligence;
    public string? DisplayedIntelligence_Models() => _DisplayedIntelligence_Models;
    public void SetDisplayedIntelligence_Models(string? intelligence) => _DisplayedIntelligence_Models = intelligence;
    public int DisplayedIntelligenceLevel_Size() => LevelFromIntelligence(_DisplayedIntelligence_Size);
    public int DisplayedIntelligenceLevel_Models() => LevelFromIntelligence(_DisplayedIntelligence_Models);

    public void SetObservedAirUnitsByTheEnemy(AirUnitGroup units) => _ObservedAirUnitsByTheEnemy = units;
    public void AddObservedAirUnit(AirUnit unit) => _ObservedAirUnitsByTheEnemy.Add(unit);

    /// <summary>The real units, unless the enemy knows all that he believes to see.</summary>
    public AirUnitGroup ObservedAirUnitsByTheEnemy() => throw new NotImplementedException();

    /// <summary>The digit after the "L" of such a text as "L2 Models"; 0 without one.</summary>
    public static int LevelFromIntelligence(string? displayedIntelligence) => throw new NotImplementedException();
    public void InitIntelligenceLevels() => throw new NotImplementedException();
    public void IncreaseIntelligenceToCombatLevel() => throw new NotImplementedException();
    public void RevealPayLoad() => throw new NotImplementedException();

    public static int SizeAirStrikeSizeLarge() => 11;
    public static int SizeAirStrikeSizeMedium() => 4;
    public static string ObservedSize(int nbAirUnits) => throw new NotImplementedException();
    public string Size() => throw new NotImplementedException();
    public string SizeModifiedWithWeather(WeatherType weather) => Size();
    public int AirUnitsSizeForSide(SideType viewer) => throw new NotImplementedException();

    public bool IsVisibleOnMap() => throw new NotImplementedException();
    public bool MayContactAtNight() => throw new NotImplementedException();
    public int PhasesLeftBeforeUSContact() => throw new NotImplementedException();
    public int ContactChances() => throw new NotImplementedException();
    public int ContactChancesWith2Attempts() => throw new NotImplementedException();
    public double ChanceOfDetectionInHex(int hexNumber, bool enroute) => throw new NotImplementedException();
    public double SearchModifiersAgainstIt(AirBase? byAirBase) => throw new NotImplementedException();
    public bool DetectAtRangeBy(int range, AirBase? airbase) => throw new NotImplementedException();
    public void CheckDetection() => throw new NotImplementedException();
}
