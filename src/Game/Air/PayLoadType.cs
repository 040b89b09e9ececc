namespace Zorvik;

/// <summary>What an air unit carries.</summary>
public enum PayLoadType
{
    None = 0,
    AirUnitPayload_Fuel = 1,
    AirUnitPayload_Bombs = 2,
    AirUnitPayload_Torpedo = 3,
    AirUnitPayload_Transfer = 4,
    AirUnitPayload_CAP = 5,
    AirUnitPayload_Scout = 6,
}

public static class PayLoadTypeExtensions
{
    public const string Prefix = "AirUnitPayload_";

    /// <summary>The name as saved games write it, "Bombs" for <see cref="PayLoadType.AirUnitPayload_Bombs"/>.</summary>
    public static string ShortName(this PayLoadType payLoad) => payLoad.ToString().Replace(Prefix, "");
}
