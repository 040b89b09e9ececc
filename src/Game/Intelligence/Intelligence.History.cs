using static Zorvik.Constants;

namespace Zorvik;

// Forces whose ships are known from the start get a history of ever vaguer labels, drawn backwards from the truth.
public static partial class Intelligence
{
    /// <summary>A vaguer label than the force's true one; one of level 3 tells a number of ships, too.</summary>
    public static string ReverseIntelligenceByOneLevel(Force force)
    {
        string label = Draw(VaguerLabels(force));
        if (ForceLabel.Level(label) != 3) return label;

        double ships = force.count * (130 - DiceUtil.DX(60)) / 100.0;
        return label + Separator2 + Math.Clamp((int)Math.Round(ships), 1, Force_MaxShipsPerForce);
    }

    static string Draw((int chances, string label)[] labels)
    {
        int roll = DiceUtil.DX(labels.Sum(entry => entry.chances));
        foreach (var (chances, label) in labels)
        {
            if (roll <= chances) return label;
            roll -= chances;
        }
        return L0;
    }

    static (int chances, string label)[] VaguerLabels(Force force) => force.Intelligence_MainShips() switch
    {
        L1_Carrier => [(20, L0), (2, L1_Surface), (1, L1_Transport)],
        L1_Surface => [(20, L0), (1, L1_Carrier), (2, L1_Transport)],

        L2_1_2Carrier =>
            [(41, L1_Small), (3, L1_Medium), (30, L1_Carrier), (10, L2_LargeSurface), (10, L2_MediumSurface), (10, L2_SmallSurface)],
        L2_2_3Carrier => [(3, L1_Medium), (1, L1_Large), (3, L1_Carrier)],
        L2_3Carrier => [(1, L1_Large), (3, L1_Carrier)],
        L2_LargeSurface => [(3, L1_Medium), (15, L1_Large), (10, L1_Surface)],
        L2_MediumSurface => [(3, L1_Small), (16, L1_Large), (40, L1_Medium), (40, L1_Surface)],
        L2_SmallSurface => [(3, L1_Small), (2, L1_Surface)],
        L2_LargeTransport => [(1, L1_Medium), (10, L1_Large), (50, L1_Transport)],
        L2_MediumTransport => [(10, L1_Medium), (1, L1_Large), (10, L1_Transport), (6, L1_Small)],
        L2_SmallTransport => [(2, L1_Transport), (1, L1_Small)],

        L3_1CV or L3_1CVL => [(1, L2_1_2Carrier)],
        L3_CVCVL or L3_2CV or L3_2CVL => [(1, L2_1_2Carrier), (1, L2_2_3Carrier)],
        L3_3CVL => [(3, L2_3Carrier), (2, L2_2_3Carrier)],
        L3_2CVCVL => [(3, L2_3Carrier), (1, L2_2_3Carrier)],
        L3_2CV2CVL => [(1, L2_3Carrier)],
        L3_LargeBB => [(5, L2_LargeSurface), (1, L2_MediumSurface)],
        L3_MediumBB => [(1, L2_LargeSurface), (1, L2_MediumSurface)],
        L3_LargeCA => [(2, L2_LargeSurface), (1, L2_MediumSurface), (1, L2_SmallSurface)],
        L3_MediumCA => [(1, L2_LargeSurface), (3, L2_MediumSurface), (1, L2_SmallSurface)],
        L3_SmallCA or L3_SmallDD => [(1, L2_SmallSurface)],
        L3_MediumDD => [(3, L2_MediumSurface), (2, L2_SmallSurface)],
        L3_TransportA => [(3, L2_LargeTransport), (1, L2_MediumTransport)],
        L3_TransportB or L3_TransportC => [(5, L2_LargeTransport), (4, L2_MediumTransport), (1, L2_SmallTransport)],
        L3_TransportD => [(1, L2_MediumTransport), (5, L2_SmallTransport)],

        L4 => LabelsForShips(force),
        _ => [],
    };

    static (int chances, string label)[] LabelsForShips(Force force)
    {
        int largeCarriers = force.NumberOf<CV>(), lightCarriers = force.NumberOf<CVL>(), escortCarriers = force.NumberOf<CVE>();
        if (largeCarriers + lightCarriers + escortCarriers > 0) return LabelsForCarriers(largeCarriers, lightCarriers, escortCarriers);

        switch (force.NumberOf<TRS>())
        {
            case >= 7: return [(3, L3_TransportA), (1, L3_TransportB)];
            case 6: return [(2, L3_TransportA), (1, L3_TransportB), (1, L3_TransportC)];
            case 5: return [(1, L3_TransportA), (2, L3_TransportB), (1, L3_TransportC)];
            case >= 3: return [(1, L3_TransportD), (2, L3_TransportC), (1, L3_TransportB)];
            case 2: return [(1, L3_TransportD), (2, L3_TransportC)];
            case 1: return [(3, L3_TransportD), (1, L3_TransportC)];
        }
        switch (force.NumberOf<BB>())
        {
            case >= 3: return [(1, L3_LargeBB)];
            case 2: return [(5, L3_LargeBB), (3, L3_MediumBB)];
            case 1: return [(1, L3_MediumBB)];
        }

        // American light cruisers are taken for heavy ones, all others for destroyers.
        int lightCruisers = force.NumberOf<CL>();
        switch (force.NumberOf<CA>() + (force.IsUS() ? lightCruisers : 0))
        {
            case >= 7: return [(1, L3_LargeCA)];
            case 6: return [(5, L3_LargeCA), (1, L3_MediumCA)];
            case 5: return [(4, L3_LargeCA), (1, L3_MediumCA)];
            case 4: return [(1, L3_LargeBB), (1, L3_LargeCA), (3, L3_MediumCA)];
            case 3: return [(2, L3_LargeBB), (1, L3_LargeCA), (4, L3_MediumCA)];
            case 2: return [(1, L3_LargeBB), (2, L3_MediumBB), (1, L3_MediumCA), (2, L3_SmallCA)];
            case 1: return [(2, L3_MediumBB), (1, L3_MediumCA), (6, L3_SmallCA), (3, L3_MediumDD), (1, L3_SmallDD)];
        }
        return (force.NumberOf<DD>() + (force.IsUS() ? 0 : lightCruisers)) switch
        {
            >= 8 => [(1, L3_MediumDD)],
            7 => [(1, L3_SmallCA), (1, L3_MediumDD)],
            6 => [(1, L3_MediumCA), (2, L3_SmallCA), (1, L3_MediumDD)],
            5 => [(1, L3_MediumCA), (2, L3_SmallCA), (3, L3_MediumDD), (2, L3_SmallDD)],
            4 => [(1, L3_SmallCA), (2, L3_MediumDD), (2, L3_SmallDD)],
            >= 1 => [(1, L3_SmallDD)],
            _ => [],
        };
    }

    static (int chances, string label)[] LabelsForCarriers(int large, int light, int escort) => (large, light, escort) switch
    {
        ( >= 4, _, _) => [(1, L3_2CV2CVL), (1, L3_2CVCVL)],
        (3, _, _) => [(1, L3_2CV), (1, L3_CVCVL), (1, L3_3CVL), (1, L3_2CVL)],

        (2, >= 2, _) => [(5, L3_2CV2CVL), (1, L3_2CVCVL)],
        (2, 1, 1) => [(1, L3_2CV2CVL)],
        (2, 1, 0) => [(3, L3_2CVCVL), (3, L3_CVCVL), (1, L3_2CV), (1, L3_3CVL)],
        (2, _, >= 2) => [(3, L3_2CV2CVL), (1, L3_2CVCVL)],
        (2, 0, 1) => [(1, L3_2CV2CVL), (4, L3_2CVCVL), (1, L3_2CV), (1, L3_3CVL), (1, L3_2CVL)],
        (2, _, _) => [(1, L3_2CV2CVL), (1, L3_2CVCVL), (1, L3_CVCVL), (6, L3_2CV), (1, L3_1CV), (1, L3_2CVL), (1, L3_1CVL)],

        (1, 0, 0) => [(1, L3_1CV)],
        (1, _, _) => [(1, L3_CVCVL)],

        (_, 1, 1) => [(1, L3_CVCVL), (4, L3_2CVL)],
        (_, 2, 0) => [(1, L3_CVCVL), (1, L3_2CV), (1, L3_1CV), (1, L3_2CVL), (1, L3_1CVL)],
        (_, 0, 2) => [(1, L3_CVCVL), (1, L3_2CV), (1, L3_1CV), (1, L3_1CVL), (2, L3_2CVL)],
        (_, 1, 0) => [(1, L3_1CV), (1, L3_1CVL)],
        (_, 0, 1) => [(2, L3_1CV), (5, L3_1CVL)],
        _ => [(1, L3_3CVL)],
    };

    public static void ReconstituteIntelligenceHistoryForForce(Force force) =>
        ReconstituteIntelligenceHistoryForForceInsertCurrentDisplayedIntelligence(force, false);

    /// <summary>
    /// Draws the labels by which the enemy comes to know the force, and if asked keeps the one that he is shown now
    /// among them.
    /// </summary>
    public static void ReconstituteIntelligenceHistoryForForceInsertCurrentDisplayedIntelligence(
        Force force, bool insertCurrentDisplayedIntelligence)
    {
        string truth = force.intelligence, shown = force.displayedIntelligence;
        int shownLevel = force.DisplayedLevel();
        bool keepsShown = insertCurrentDisplayedIntelligence && shownLevel <= 3;

        List<string> labels = force.IsSubmarine() ? [L3_Sub, L0] : [truth];
        while (ForceLabel.MainShips(labels[^1]) != L0)
        {
            // The next step starts from the label just drawn. The field takes it, as no ship is committed anew.
            force.intelligence = labels[^1];
            string vaguer = ReverseIntelligenceByOneLevel(force);
            if (labels.Contains(vaguer)) continue;

            if (keepsShown && ForceLabel.Level(vaguer) < shownLevel)
            {
                if (!labels.Contains(shown)) labels.Add(shown);
                keepsShown = false;
            }
            labels.Add(vaguer);
        }
        force.intelligence = truth;

        labels.Reverse();
        force.intelligenceHistory = string.Join(Separator, labels);
    }
}
