namespace Zorvik;

/// <summary>An attack rating that depends on the payload planned for the mission.</summary>
public sealed class RatingByPayLoad
{
    /// <summary>Stands for 1 while the unit has ammunition for its guns, and 0 without.</summary>
    public const int Guns = -1;

    readonly int[] ratings = new int[Enum.GetValues<PayLoadType>().Length];

    /// <summary>The rating with each payload; <paramref name="other"/> for all that are not named, none included.</summary>
    public RatingByPayLoad(int other, int? fuel, int? bombs, int? torpedo, int? cap, int? scout)
    {
        Array.Fill(ratings, other);
        Set(PayLoadType.AirUnitPayload_Fuel, fuel);
        Set(PayLoadType.AirUnitPayload_Bombs, bombs);
        Set(PayLoadType.AirUnitPayload_Torpedo, torpedo);
        Set(PayLoadType.AirUnitPayload_CAP, cap);
        Set(PayLoadType.AirUnitPayload_Scout, scout);
    }

    void Set(PayLoadType payLoad, int? rating) => ratings[(int)payLoad] = rating ?? ratings[(int)payLoad];

    public int With(PayLoadType payLoad, bool hasAmmunition)
    {
        int rating = ratings[(int)payLoad];
        return rating == Guns ? (hasAmmunition ? 1 : 0) : rating;
    }
}
