namespace Zorvik;

/// <summary>How gunners and pilots choose among ships.</summary>
static class TargetDraw
{
    /// <summary>A ship drawn by one die, the likelier the greater its weight; null when none has any.</summary>
    public static Ship? ByWeight(List<Ship> ships, Func<Ship, int> weight)
    {
        var weights = ships.ConvertAll(ship => Math.Max(weight(ship), 0));
        int roll = DiceUtil.DX(weights.Sum());
        if (roll < 1) return null;

        int index = 0;
        while (roll > weights[index]) roll -= weights[index++];
        return ships[index];
    }
}
