namespace Zorvik;

public static partial class Intelligence
{
    /// <summary>
    /// Under advanced fog of war: as which ships the enemy identifies those of a force. A ship that he has once
    /// recognised stays so, and one that he has reported sunk stays what he reported.
    /// </summary>
    public static void DetermineObservedShips(Force force, Battle? battle)
    {
        if (force.isDummy || !GD.scenario.AdvancedFogOfWarInUse()) return;

        var enemy = Constants.Opposite(force.side);
        int chance = ChanceOfMistake(force) - (battle is A2SBattle ? 10 : 0);
        foreach (var ship in force.GetShips())
        {
            if (ship.observedName == ship.name) continue;
            if (ship.IsObservedAsSunkBySide(enemy))
            {
                if (ship.observedName == "") ship.observedName = ship.name;
                continue;
            }

            int chanceForShip = chance - (ship.observedName != "" ? 10 : 0);
            if (battle is A2SBattle airBattle) chanceForShip += ConfusionOfAttackers(airBattle, force, ship);
            bool isMistaken = DiceUtil.D100() <= Math.Clamp(chanceForShip, 10, 80);
            ship.observedName = isMistaken ? NameOfMistakenShip(ship) : ship.name;

            // What he has counted would sink a smaller ship, but he hasn't seen it go down.
            if (ship.IsObservedAsSunkBySide(enemy)) ship.observedDamage = ship.HpInitialObserved() - 1;
        }
    }

    static int ChanceOfMistake(Force force)
    {
        int chance = 40 + GD.map.WeatherAtHex(force.hexNumber, airRadar: false) switch
        {
            WeatherType.Storm => 10,
            WeatherType.Rain => 5,
            WeatherType.Clear => -5,
            _ => 0,
        };
        if (GD.GameSequence().IsNight()) chance += 20;
        if (Side.MainNation(Side.Opposite(force.side)).ExageratedClaims()) chance += 20;
        if (force.IsShadowedByASearchBox() == null) chance += 10;
        return chance;
    }

    /// <summary>Flak blinds the attackers. Who came through undisturbed had a good look.</summary>
    static int ConfusionOfAttackers(A2SBattle battle, Force force, Ship ship)
    {
        int flak = force.LongRangeAAAgainstAirStrike(battle.airStrike?.isDetected == true) + ship.ShortRangeAA();
        int confusion = 2 * DiceUtil.DieRollTest(100, 5, flak);
        foreach (var unit in ship.attackedByAirUnitGroup)
        {
            if (unit.isDestroyed) continue;
            confusion += unit.isDamaged ? -1 : unit.isConfused ? 5 : unit.isAborted ? -3 : -5;
        }
        return confusion;
    }

    // Most ships are taken for larger ones.
    static string NameOfMistakenShip(Ship ship)
    {
        string believedClass = ship switch
        {
            DD => "CL",
            CL => DiceUtil.D100() > 24 ? "CA" : "DD",
            CA => DiceUtil.D100() > 24 ? "BB" : "CL",
            BB when DiceUtil.D100() <= 24 => "CA",
            CVE or CVL => "CV",
            CV when DiceUtil.D100() < 25 => "CVL",
            _ => ship.Class(),
        };
        var believed = Ship.DrawShipForFogOfWar(believedClass, ship.side);
        if (believedClass == "CVL") believed ??= Ship.DrawShipForFogOfWar("CVE", ship.side);
        believed ??= Ship.DrawShipForFogOfWar(ship.Class(), ship.side);
        return believed?.name ?? ship.name;
    }
}
