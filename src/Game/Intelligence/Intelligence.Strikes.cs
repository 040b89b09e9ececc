using static Zorvik.Constants;

namespace Zorvik;

// What is known of air strikes.
public static partial class Intelligence
{
    /// <summary>
    /// Whether another look at a strike tells its enemy more, and raises what he is shown: of its size, of its aircraft
    /// or of both. Without an air unit or a base, ships on the strike's way see it.
    /// </summary>
    public static bool CheckIntelligenceIncreaseOnAirStrike(
        AirStrike airStrike, bool detectingAirUnit, AirBase? detectingAirBase, int distance)
    {
        if (airStrike.DisplayedIntelligenceLevel_Size() == 3 && airStrike.DisplayedIntelligenceLevel_Models() == 3)
        {
            if (airStrike.ObservedAirUnitsByTheEnemy().count > 0) return false;
            airStrike.InitIntelligenceLevels();
        }
        if (GD.GameSequence().IsNight()) return false;

        int sizeLevel = airStrike.DisplayedIntelligenceLevel_Size();
        int modelsLevel = airStrike.DisplayedIntelligenceLevel_Models();
        int size = LowestOfD10(sizeLevel + 1);
        int models = LowestOfD10(modelsLevel + 1);

        var weather = GD.map.WeatherAtHex(airStrike.hexNumber, airRadar: false);
        int haze = weather switch { WeatherType.Cloud => 1, WeatherType.Rain => 2, WeatherType.Storm => 4, _ => 0 };
        size -= haze;
        models -= haze;

        bool hasRadar = detectingAirBase?.HasAirRadar() == true;
        if (detectingAirUnit && distance == 0 && weather == WeatherType.Clear)
        {
            size++;
            models++;
        }
        if (detectingAirUnit && detectingAirBase != null)
        {
            if (!hasRadar) size -= distance + 1;
            if (modelsLevel == 0) models += 4;
        }
        else if (!detectingAirUnit && detectingAirBase == null)
        {
            bool isOverOwnBase = IsOverOwnBase(airStrike);
            size += isOverOwnBase ? 2 : -2;
            models += isOverOwnBase ? 3 : -1;
        }
        if (hasRadar) size += sizeLevel == 0 ? 6 : 2;
        models -= Math.Max(distance, 0);

        bool isIdentified = false;
        if (sizeLevel == 0 && modelsLevel == 0)
        {
            // The first report always tells something.
            if (models <= 5 && size < models) models = 6;
            else if (size >= models && size < 6)
            {
                IntelligenceIncreaseAirStrikeByOneLevel_Size(airStrike);
                isIdentified = true;
            }
        }
        if (size >= 6)
        {
            IntelligenceIncreaseAirStrikeByOneLevel_Size(airStrike);
            if (size >= 10 && airStrike.DisplayedIntelligenceLevel_Size() <= 1)
                IntelligenceIncreaseAirStrikeByOneLevel_Size(airStrike);
            isIdentified = true;
        }
        if (models >= 6)
        {
            IntelligenceIncreaseAirStrikeByOneLevel_Models(airStrike);
            if (models >= 10 && airStrike.DisplayedIntelligenceLevel_Models() <= 1)
                IntelligenceIncreaseAirStrikeByOneLevel_Models(airStrike);
            isIdentified = true;
        }
        return isIdentified;
    }

    static bool IsOverOwnBase(AirStrike strike) =>
        GD.LandAirBaseAtHexNumber(strike.hexNumber, true)?.side == strike.side
        || GD.SeaPlaneBaseAtHexNumber(strike.hexNumber, true)?.side == strike.side;

    /// <summary>From a vague size over an estimated number to the true one.</summary>
    public static void IntelligenceIncreaseAirStrikeByOneLevel_Size(AirStrike airStrike)
    {
        int units = airStrike.count;
        airStrike._DisplayedIntelligence_Size = airStrike.DisplayedIntelligenceLevel_Size() switch
        {
            0 => AirStrike.ObservedSize(DiceUtil.DX(4) * (units / 2)) switch
            {
                "Large" => L1_Large,
                "Small" => L1_Small,
                _ => L1_Medium,
            },
            1 => L2_Size_Numbers + Separator + Math.Max(1, units / 4 * (DiceUtil.DX(4) + 2)),
            _ => L3,
        };
    }

    /// <summary>From the number of engines over the models to all that there is to know.</summary>
    public static void IntelligenceIncreaseAirStrikeByOneLevel_Models(AirStrike airStrike)
    {
        int level = airStrike.DisplayedIntelligenceLevel_Models();
        if (level == 0 && airStrike.count == 0) return;

        airStrike._DisplayedIntelligence_Models = level switch { 0 => EnginesSeen(airStrike), 1 => L2_Models, _ => L3 };
    }

    static string EnginesSeen(AirStrike strike)
    {
        int threshold = DiceUtil.DX(25) + 50;
        if (MostHave(1)) return L1_Models_SingleEngined;
        if (MostHave(2)) return L1_Models_BiEngined;
        return MostHave(4) ? L1_Models_QuadriEngined : L1_Models_Mixed;

        bool MostHave(int engines) => 100 * strike.GetAll(unit => unit.engines == engines).count / strike.count >= threshold;
    }
}
