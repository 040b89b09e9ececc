using static Zorvik.Constants;

namespace Zorvik;

/// <summary>What a battle changes about the airfields and anchorages of its month.</summary>
public abstract partial class HistoricalScenario
{
    /// <summary>They take no part in the battle.</summary>
    protected static void Close(params string[] airBases) => Array.ForEach(airBases, name => BaseNamed(name).isActive = false);

    protected static void CloseAirfields(string area, params string[] exceptions)
    {
        foreach (var airfield in GD.ActiveLandAirBases())
            if (airfield.area == area && !exceptions.Contains(airfield.name)) airfield.isActive = false;
    }

    /// <summary>Their owner doesn't use them, but may come back.</summary>
    protected static void Abandon(params string[] airBases) =>
        Array.ForEach(airBases, name => BaseNamed(name).status = AirBase_Status_Abandonned);

    /// <summary>Aircraft change their station before the battle; without a choice all of them.</summary>
    protected static void Rebase(string from, string to, Predicate<AirUnit>? chosen = null)
    {
        var units = BaseNamed(from).hangarBox.GetAll(chosen ?? (_ => true));
        BaseNamed(from).hangarBox.Remove(units);
        BaseNamed(to).hangarBox.Add(units);
    }

    /// <summary>What the computer thinks that a strike will meet there, until one has been.</summary>
    protected static void ExpectPatrol(AirBase airBase, int fighters)
    {
        airBase.fightersEncounteredWhenAttackingThisAirbase = fighters;
        airBase.airAttacksOnThisAirbase = 1;
    }

    /// <summary>Ships of its side refuel there.</summary>
    protected void OpenPort(string airBase)
    {
        var port = BaseNamed(airBase);
        ports.Add(new Port { name = port.name, hexNumber = port.hexNumber, side = port.side });
    }
}
