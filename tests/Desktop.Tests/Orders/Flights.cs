namespace Zorvik.Tests;

/// <summary>Aircraft on missions between bases, while a game is played.</summary>
static class Flights
{
    static readonly Random dice = new(1942);

    static SideType Player => GD.SidePlayedByHumanPlayerOnThisDevice();

    /// <summary>Sends bombers or fighters from one base to another: to attack, to stay there, or to guard it.</summary>
    public static AirStrike? Launch(AirBase from, AirBase to, bool isPatrol = false)
    {
        string type = (from.side == SideType.US, isPatrol) switch { (true, true) => "F4F", (true, false) => "SBD", (_, true) => "A6M", _ => "D3A" };
        var units = AirUnit.BuildAirUnitQuantity(type, 2);
        if (!units.First()!.MayOperateOnAirBase(from)) return null;

        AirBaseBox box = isPatrol ? from.capBox : from.strikeBox;
        var others = box.GetAll(_ => true);
        box.Remove(others);
        box.Add(units);
        box.GetAll(_ => true).ForEach(unit => (unit.payLoad, unit.targetPayLoad) = isPatrol ? (PayLoadType.AirUnitPayload_CAP, PayLoadType.AirUnitPayload_CAP) : (PayLoadType.AirUnitPayload_Bombs, PayLoadType.AirUnitPayload_Bombs));
        var strike = AirStrike.LaunchStrikeFromToLongRangeCAP(box, to, isPatrol);
        box.Add(others);
        return strike is { count: > 0 } ? strike : null;
    }

    /// <summary>One of each kind, from a base drawn by lot to one within reach.</summary>
    public static List<AirStrike> LaunchSome()
    {
        var fields = GD.ActiveLandAirBases().Where(airBase => airBase.IsOperative()).ToList();
        var from = Any(fields.FindAll(airBase => airBase.side == Player));
        var near = fields.FindAll(airBase => airBase != from && GD.map.AirDistance(from.hexNumber, airBase.hexNumber) is > 1 and < 7);
        List<LandAirBase> own = near.FindAll(airBase => airBase.side == Player), enemies = near.FindAll(airBase => airBase.side != Player);
        List<AirStrike?> launched = [];
        if (own.Count > 0) launched.AddRange([Launch(from, Any(own)), Launch(from, Any(own), isPatrol: true)]);
        if (enemies.Count > 0) launched.Add(Launch(from, Any(enemies)));
        return [.. launched.OfType<AirStrike>()];
    }

    static T Any<T>(List<T> choices) => choices[dice.Next(choices.Count)];
}
