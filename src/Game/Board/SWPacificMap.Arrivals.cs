namespace Zorvik;

// Where forces join the game. The Japanese come down from Rabaul and Truk, to where their objective can be reached from.
public sealed partial class SWPacificMap
{
    const int EspirituSanto = 5436;

    public override int NewForceRandomArrivalHex(Force force)
    {
        if (!force.IsJapanese()) return EspirituSanto;

        int hex = DiceUtil.RandomItemFromCollection(JapaneseArrivalHexes(force));
        return hex != 0 ? hex : japananeseRetireHex;
    }

    List<int> JapaneseArrivalHexes(Force force)
    {
        bool isTransport = force.IsTransport();
        int range = isTransport ? 1 : 3;
        string objective = force.objective?.name ?? "";

        if (objective == "Lae") return Around(0, 1, 2866);
        if (GD.scenario.timePeriod.name is "43" or "Late 43") return Around(0, range, 2865, 2170, 2247);
        if (objective is "Port Moresby" or "Jomard Passage")
            return force.IsCarrier() && force.NumberOf<CV>() > 0
                ? Around(0, range, 3565, 3462, 3647)
                : Around(0, range, 3565, 3462);

        bool isForTheSolomons =
            objective is "Guadalcanal" or "Tulagi" or "Guadalcanal - Lunga Point" or "Guadalcanal - Watchtower";
        if (!isForTheSolomons) return [japananeseRetireHex];
        if (isTransport) return objective == "Tulagi" ? Around(0, 1, 3753) : Around(1, 1, 2866);
        return WarshipArrivalHexes();

        List<int> Around(int nearest, int farthest, params int[] hexes) =>
        [
            .. hexes.SelectMany(hex =>
                NavalHexesWithinRangeFromIgnoreCoastalHexes(nearest, farthest, hex, force.IsCarrier())),
        ];

        // From mid-1942 on, long scenarios spread the warships over two groups of places.
        List<int> WarshipArrivalHexes()
        {
            List<int> forward = Around(0, range, 3458, 3959, 2951, 3242);
            List<int> rear = force.IsSurface()
                ? [.. Around(0, 2, 2364), .. Enumerable.Repeat(2471, 37)]
                : [.. Around(0, range, 2356), .. Enumerable.Repeat(2865, 37)];

            var inPlay = GD.GetForces().With(other => other.IsJapanese() && !other.hasBeenRemovedFromPlay);
            int inForward = inPlay.With(other => forward.Contains(other.hexNumber)).count;
            int inRear = inPlay.With(other => rear.Contains(other.hexNumber) && !forward.Contains(other.hexNumber)).count;
            bool isRearLessCrowded = inRear < inForward + (DiceUtil.DX(2) == 1 ? 1 : 0);

            bool isSpreadOut = GD.scenario.numberOfDays > 2 && GD.scenario.CompareYYYYMM("194205") > 0;
            return isSpreadOut && isRearLessCrowded ? rear : forward;
        }
    }
}
