using static Zorvik.Constants;

namespace Zorvik;

// How the label of a force that is still to be drawn becomes more definite. What its side has left to commit, its
// mission and its objective shift the dice.
public static partial class Intelligence
{
    const int NaturalTen = 10;

    /// <summary>One of the game's level 1 labels; they are never used up. "Dummy" when there are none.</summary>
    public static string DrawIntelligenceChitForForce(bool thenRemove, Force force) =>
        GD.shared.intelligenceChitsPool.RandomItem() ?? DUMMY;

    /// <summary>
    /// A label of level 2. It can also turn out that the force is of another kind than was thought: then it stays at
    /// level 1. Empty for a label that isn't of level 1.
    /// </summary>
    public static string Level1ToLevel2(Force force)
    {
        while (true)
        {
            int roll = L1toL2modifiedDieRoll(force);
            int secondRoll = DiceUtil.D10();
            string label = Level2Label(force, roll, secondRoll);

            bool isNewCarrierForce = force.Intelligence_MainShips() != L1_Carrier && ForceLabel.IsCarrier(label);
            if (isNewCarrierForce && !MayBecomeCarrierForce(force)) continue;
            if (label == L2_3Carrier && force.Nation().MaximumCVPerTF() < 3) continue;
            return label;
        }
    }

    static string Level2Label(Force force, int roll, int secondRoll)
    {
        bool isInterdiction = GD.scenario.IsInterdictionMissionForSide(force.side);
        return force.Intelligence_MainShips() switch
        {
            L1_Carrier => roll switch
            {
                <= 4 => L2_1_2Carrier,
                <= 7 => L2_2_3Carrier,
                <= 9 => L2_3Carrier,
                _ => L1_Surface,
            },
            L1_Surface => roll switch
            {
                <= 2 => L2_SmallSurface,
                <= 7 => L2_MediumSurface,
                <= 9 => L2_LargeSurface,
                _ => L1_Carrier,
            },
            L1_Transport => roll switch
            {
                <= 2 => L2_SmallTransport,
                <= 4 => L2_MediumTransport,
                <= 9 => L2_LargeTransport,
                _ => secondRoll <= 5 ? L1_Carrier : L1_Surface,
            },
            L1_Large => roll switch
            {
                <= 1 => L2_MediumSurface,
                <= 5 => L2_LargeSurface,
                6 => isInterdiction ? L2_2_3Carrier : L2_LargeTransport,
                7 => L2_2_3Carrier,
                <= 9 => L2_3Carrier,
                _ => secondRoll switch { <= 3 => L2_3Carrier, <= 9 => L2_MediumSurface, _ => L2_MediumTransport },
            },
            L1_Medium => roll switch
            {
                <= 5 => L2_MediumSurface,
                6 => isInterdiction ? L2_2_3Carrier : L2_MediumTransport,
                <= 9 => L2_2_3Carrier,
                _ => secondRoll switch { <= 3 => L2_1_2Carrier, <= 9 => L2_LargeSurface, _ => L2_LargeTransport },
            },
            L1_Small => roll switch
            {
                <= 4 => L2_SmallSurface,
                5 => isInterdiction ? L2_1_2Carrier : L2_MediumTransport,
                <= 9 => L2_1_2Carrier,
                _ => secondRoll switch { <= 1 => L2_1_2Carrier, <= 4 => L2_MediumSurface, _ => L2_MediumTransport },
            },
            _ => "",
        };
    }

    static bool MayBecomeCarrierForce(Force force) =>
        !GD.map.IsCoastalHex(force.hexNumber) && !GD.scenario.HasCarrierCommitmentLimitBeenReachedOrExceededForSide(force.side);

    /// <summary>A natural 10 stays a 10; anything else ends at 9 or below.</summary>
    public static int L1toL2modifiedDieRoll(Force force)
    {
        int roll = DiceUtil.D10();
        if (roll == NaturalTen) return NaturalTen;

        var side = force.side;
        int maximumCVs = force.Nation().MaximumCVPerTF();
        if (maximumCVs > 2 && GD.scenario.CarrierCommitmentIndex(side) == 0) roll += 4;
        if (force.IsJapanese() && HasSecondaryObjective(force)) roll -= force.IsCarrier() ? 8 : 1;
        if (force.IsCarrier())
        {
            if (GD.scenario.IsCarrierCommitmentAbouttoBeReachedForSide(side)) roll -= 8;
            if (maximumCVs <= 2) roll -= 2;
        }
        bool maySailWithoutCarriers = force.Intelligence_MainShips() == L1_Small || force.IsSurface();
        if (maySailWithoutCarriers && GD.scenario.IsSurfaceCommitmentStillLargeForSide(side)) roll += 2;
        return Math.Min(roll, 9);
    }

    static bool HasSecondaryObjective(Force force) => force.objective?.IsSecondary(force.side) == true;

    /// <summary>The carriers by their classes. Empty for a label that isn't a carrier force's of level 2.</summary>
    public static string Level2ToLevel3forCarriers(Force force)
    {
        int maximumCVs = force.Nation().MaximumCVPerTF();
        bool isSideShow = force.IsJapanese() && HasSecondaryObjective(force);
        while (true)
        {
            int roll = DiceUtil.D10();
            if (GD.scenario.IsCarrierCommitmentAbouttoBeReachedForSide(force.side)) roll -= 8;
            else if (!GD.scenario.IsCarrierCommitmentAlreadyWellConsumedForSide(force.side)) roll++;
            if (maximumCVs < 3) roll -= 2;

            string label = force.Intelligence_MainShips() switch
            {
                L2_1_2Carrier when isSideShow => roll > 8 ? L3_2CVL : L3_1CVL,
                L2_1_2Carrier => roll switch { < 3 => L3_1CVL, <= 4 => L3_2CVL, 5 => L3_1CV, <= 7 => L3_CVCVL, _ => L3_2CV },
                L2_2_3Carrier when isSideShow => roll > 7 ? L3_3CVL : L3_2CVL,
                L2_2_3Carrier => roll switch { < 3 => L3_2CVL, <= 4 => L3_3CVL, <= 6 => L3_CVCVL, <= 9 => L3_2CV, _ => L3_2CVCVL },
                L2_3Carrier when maximumCVs < 3 => L3_2CV,
                L2_3Carrier when isSideShow || roll < 4 => L3_3CVL,
                L2_3Carrier => roll <= 7 ? L3_2CVCVL : L3_2CV2CVL,
                _ => "",
            };
            if (maximumCVs >= 3 || label is not (L3_3CVL or L3_2CVCVL or L3_2CV2CVL)) return label;
        }
    }

    /// <summary>
    /// Surface ships and transports by their kind. A surface force can still turn out to be one of carriers. Empty for a
    /// label that isn't of level 2.
    /// </summary>
    public static string Level2ToLevel3NonCarriers(Force force)
    {
        int destroyers = Ship.AvailableShipsForCurrentPeriodClassAndCostSide("DD", 0, force.side).Count;
        while (true)
        {
            int roll = RollForSurfaceOrTransports(force);
            string label = force.Intelligence_MainShips() switch
            {
                L2_LargeSurface or L2_MediumSurface or L2_SmallSurface when roll <= 1 => L2_1_2Carrier,
                L2_LargeSurface => roll switch { 2 => L3_MediumCA, 3 => L3_MediumBB, <= 5 => L3_LargeCA, _ => L3_LargeBB },
                L2_MediumSurface when roll <= 4 && destroyers >= 4 => L3_MediumDD,
                L2_MediumSurface => roll switch { <= 7 => L3_MediumCA, 8 => L3_MediumBB, 9 => L3_LargeCA, _ => L3_LargeBB },
                L2_SmallSurface when roll <= 3 && destroyers >= 2 => L3_SmallDD,
                L2_SmallSurface when roll < 8 && destroyers > 2 => L3_SmallCA,
                L2_SmallSurface when roll < 10 && destroyers > 3 => L3_MediumDD,
                L2_SmallSurface => L3_MediumCA,
                L2_LargeTransport => roll switch { <= 2 => L3_TransportC, <= 7 => L3_TransportB, _ => L3_TransportA },
                L2_MediumTransport =>
                    roll switch { <= 1 => L3_TransportD, <= 5 => L3_TransportC, <= 9 => L3_TransportB, _ => L3_TransportA },
                L2_SmallTransport => roll switch { <= 5 => L3_TransportD, <= 8 => L3_TransportC, _ => L3_TransportB },
                _ => "",
            };
            if (label != L2_1_2Carrier || !force.isScreen && MayBecomeCarrierForce(force)) return label;
        }
    }

    static int RollForSurfaceOrTransports(Force force)
    {
        var side = force.side;
        bool bombards = GD.scenario.AINavalBombardmentMissionForSide(side);
        int roll = LowestOfD10(force.isScreen && bombards ? 2 : 1);

        if (force.IsTransport())
        {
            if (force.IsJapanese() && HasSecondaryObjective(force)) roll--;
            roll += GD.scenario.IsTransportCommitmentAlreadyWellConsumedForSide(side) ? -2 : 1;
        }
        else if (force.IsSurface())
        {
            if (GD.scenario.IsSurfaceCommitmentAlreadyWellConsumedForSide(side)) roll--;
            if (GD.scenario.IsSurfaceCommitmentStillLargeForSide(side)) roll++;
        }
        if (force.isScreen) roll--;
        else if (force.IsSurface() && bombards) roll = Math.Min(10, roll + 1);
        return roll;
    }
}
