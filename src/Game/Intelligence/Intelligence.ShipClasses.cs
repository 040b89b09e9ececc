using static Zorvik.Constants;

namespace Zorvik;

// Which classes of ships a force has when its ships are drawn.
public static partial class Intelligence
{
    /// <summary>
    /// The carriers that bring the side closest to what it has to commit. The more that is, the larger the forces that
    /// come into question.
    /// </summary>
    public static List<string> ShipsClassForLevel4Carrier(Force force)
    {
        int limit = GD.scenario.carrierCommitmentLimit[force.side];
        int committed = GD.scenario.CarrierCommitmentIndex(force.side);
        int highestRoll = limit switch { > 79 => 11, > 40 => 10, _ => 8 };

        int best = 0, bestDistance = 200;
        for (int roll = 1; roll <= highestRoll; roll++)
        {
            int value = ShipsClassForLevel4CarrierDieRoll(force, roll).Sum(CommitmentOf);
            int distance = Math.Abs(committed + value - limit);
            if (distance > bestDistance || distance == bestDistance && DiceUtil.DX(2) != 1) continue;

            best = roll;
            bestDistance = distance;
        }
        return ShipsClassForLevel4CarrierDieRoll(force, best);

        static int CommitmentOf(string carrierClass) => carrierClass switch { "CV" => 20, "CVL" => 12, _ => 8 };
    }

    public static List<string> ShipsClassForLevel4CarrierDieRoll(Force force, int dieRoll)
    {
        bool mayBeLarge = force.Nation().MaximumCVPerTF() > 2;
        return force.Intelligence_MainShips() switch
        {
            L3_1CVL => dieRoll switch
            {
                <= 5 => ["CVE"],
                <= 8 => ["CVL"],
                9 => ["CVE", "CVE"],
                10 => ["CVL", "CVL"],
                _ => ["CV", "CVL"],
            },
            L3_2CVL => dieRoll switch
            {
                <= 3 => ["CVE", "CVE"],
                <= 7 => ["CVE", "CVL"],
                8 => ["CVL", "CVL"],
                10 when mayBeLarge => ["CV", "CV", "CVL"],
                11 when mayBeLarge => ["CV", "CV", "CVL", "CVL"],
                _ => ["CV", "CV"],
            },
            L3_3CVL => dieRoll switch
            {
                <= 2 => ["CVE", "CVE"],
                <= 4 => ["CVE", "CVL"],
                6 when mayBeLarge => ["CVE", "CVE", "CVE"],
                7 when mayBeLarge => ["CVE", "CVE", "CVL"],
                8 when mayBeLarge => ["CVL", "CVL", "CVE"],
                9 when mayBeLarge => ["CV", "CVL", "CVL"],
                10 when mayBeLarge => ["CV", "CV", "CVL"],
                11 when mayBeLarge => ["CV", "CV", "CVL", "CVL"],
                _ => ["CVL", "CVL"],
            },
            L3_1CV => dieRoll switch
            {
                <= 2 => ["CVE"],
                <= 5 => ["CVL"],
                <= 8 => ["CV"],
                9 => ["CVE", "CVE"],
                10 => ["CVL", "CVL"],
                _ => ["CV", "CV"],
            },
            L3_CVCVL => dieRoll switch
            {
                1 => ["CVE", "CVE"],
                2 => ["CVL", "CVE"],
                3 => ["CVL", "CVL"],
                <= 8 => ["CV", "CVL"],
                11 when mayBeLarge => ["CV", "CV", "CVL", "CVL"],
                _ => ["CV", "CV"],
            },
            L3_2CV => dieRoll switch
            {
                1 => ["CVE", "CVE"],
                2 => ["CVL", "CVL"],
                <= 4 => ["CV", "CVL"],
                9 when mayBeLarge => ["CV", "CV", "CVL"],
                10 when mayBeLarge => ["CV", "CV", "CV"],
                11 when mayBeLarge => ["CV", "CV", "CVL", "CVL"],
                _ => ["CV", "CV"],
            },
            L3_2CVCVL => dieRoll switch
            {
                1 => ["CVL", "CVL", "CVE"],
                2 => ["CV", "CV"],
                <= 8 => ["CV", "CV", "CVL"],
                <= 10 => ["CV", "CV", "CVL", "CVL"],
                _ => ["CV", "CV", "CV", "CV"],
            },
            L3_2CV2CVL => dieRoll switch
            {
                1 => ["CV", "CV"],
                2 => ["CV", "CV", "CVL"],
                <= 8 => ["CV", "CV", "CVL", "CVL"],
                _ => ["CV", "CV", "CV", "CV"],
            },
            _ => [],
        };
    }

    /// <summary>Whether every carrier that the force gives away by its label is among the drawn classes.</summary>
    public static bool ContainsRevealedCarriersForce(List<string> drawnCarriers, Force force) =>
        force.JapaneseRevealedCarrierAtLevel3()?.TrueForAll(carrier => drawnCarriers.Remove(carrier.Class())) != false;

    public static List<string> ShipsClassForLevel4Transport(Force force)
    {
        int transports, destroyers, lightCruisers = 0;
        switch (force.Intelligence_MainShips())
        {
            case L3_TransportA:
                (transports, destroyers, lightCruisers) = (HigherOfTwo(6), HigherOfTwo(6), 1);
                break;
            case L3_TransportB:
                (transports, destroyers) = (HigherOfTwo(5), HigherOfTwo(5));
                if (DiceUtil.DX(2) == 1) lightCruisers = 1;
                break;
            case L3_TransportC:
                (transports, destroyers) = (HigherOfTwo(4), HigherOfTwo(4));
                break;
            case L3_TransportD:
                (transports, destroyers) = (HigherOfTwo(3), HigherOfTwo(3));
                break;
            default:
                return [];
        }
        destroyers = Math.Min(destroyers, Force_MaxShipsPerForce - lightCruisers - transports);
        return ClassList(("CL", lightCruisers), ("DD", destroyers), ("TRS", transports));

        static int HigherOfTwo(int faces) => Math.Max(DiceUtil.DX(faces), DiceUtil.DX(faces));
    }

    static List<string> ClassList(params ReadOnlySpan<(string shipClass, int ships)> numbers)
    {
        var classes = new List<string>();
        foreach (var (shipClass, ships) in numbers) classes.AddRange(Enumerable.Repeat(shipClass, ships));
        return classes;
    }

    /// <summary>
    /// One row for each roll and label. Too few destroyers for the row give the label's last resort; a side that is short
    /// of a class gets one ship of another instead.
    /// </summary>
    public static List<string> ShipsClassForLevel4Surface(Force force)
    {
        if (!surfaceForces.TryGetValue(force.Intelligence_MainShips(), out var table)) return [];

        int roll = DiceUtil.D10();
        bool bombards = GD.scenario.AINavalBombardmentMissionForSide(force.side);
        if (force.isScreen) roll = Math.Max(1, roll - (bombards ? 2 : 1));
        else if (bombards) roll = Math.Min(10, roll + 1);

        int availableDDs = Available("DD"), availableCAs = Available("CA"), availableBBs = Available("BB");
        var row = table.Rolls[roll - 1].Append(table.LastResort).First(row => availableDDs >= row.NeededDDs);
        int battleships = row.BB, heavyCruisers = row.CA, lightCruisers = row.CL, destroyers = row.DD;

        if (availableDDs < row.DD)
        {
            if (row.CL > 0) heavyCruisers++;
            else lightCruisers++;
        }
        if (availableCAs < row.CA)
        {
            if (availableDDs > row.DD) destroyers++;
            else lightCruisers++;
        }
        if (availableBBs < row.BB)
        {
            if (availableCAs > row.CA) heavyCruisers++;
            else if (availableDDs > row.DD) destroyers++;
            else lightCruisers++;
        }

        int places = Force_MaxShipsPerForce - (force.isScreen ? force.count : 0);
        while (battleships + heavyCruisers + lightCruisers + destroyers > places)
        {
            switch (DiceUtil.DX(4))
            {
                case 1 when battleships > 0: battleships--; break;
                case 2 when heavyCruisers > 0: heavyCruisers--; break;
                case 3 when lightCruisers > 0: lightCruisers--; break;
                case 4 when destroyers > 0: destroyers--; break;
            }
        }
        return ClassList(("CL", lightCruisers), ("DD", destroyers), ("CA", heavyCruisers), ("BB", battleships));

        int Available(string shipClass) => Ship.AvailableShipsForCurrentPeriodClassAndCostSide(shipClass, 0, force.side).Count;
    }
}
