using System.Diagnostics.CodeAnalysis;

namespace Zorvik;

/// <summary>
/// The aircraft types that scenarios, bases and saved games may name. The table is closed: a name from a file builds
/// one of these or nothing. <see cref="F4FLand"/>, <see cref="KI46"/> and <see cref="Ki44"/> never entered service.
/// </summary>
public static class AircraftTypes
{
    static readonly Dictionary<string, Func<AirUnit>> types = new(StringComparer.Ordinal)
    {
        [nameof(B25)] = () => new B25(),
        [nameof(A20)] = () => new A20(),
        [nameof(B26)] = () => new B26(),
        [nameof(B24)] = () => new B24(),
        [nameof(B17)] = () => new B17(),
        [nameof(A29)] = () => new A29(),
        [nameof(Anson)] = () => new Anson(),
        [nameof(P38)] = () => new P38(),
        [nameof(P39)] = () => new P39(),
        [nameof(P40)] = () => new P40(),
        [nameof(P47)] = () => new P47(),
        [nameof(P82)] = () => new P82(),
        [nameof(CA12)] = () => new CA12(),
        [nameof(Beaufighter)] = () => new Beaufighter(),
        [nameof(Spitfire)] = () => new Spitfire(),
        [nameof(F2A)] = () => new F2A(),
        [nameof(F4F)] = () => new F4F(),
        [nameof(F6F)] = () => new F6F(),
        [nameof(F4U)] = () => new F4U(),
        [nameof(F4UCV)] = () => new F4UCV(),
        [nameof(TBF)] = () => new TBF(),
        [nameof(Beaufort)] = () => new Beaufort(),
        [nameof(SBD)] = () => new SBD(),
        [nameof(SB2C)] = () => new SB2C(),
        [nameof(SB2U)] = () => new SB2U(),
        [nameof(TBD)] = () => new TBD(),
        [nameof(A6M)] = () => new A6M(),
        [nameof(A6M3)] = () => new A6M3(),
        [nameof(A6MN)] = () => new A6MN(),
        [nameof(B5N)] = () => new B5N(),
        [nameof(D3A)] = () => new D3A(),
        [nameof(D4Y)] = () => new D4Y(),
        [nameof(G4M)] = () => new G4M(),
        [nameof(G3M)] = () => new G3M(),
        [nameof(Ki51)] = () => new Ki51(),
        [nameof(Ki49)] = () => new Ki49(),
        [nameof(Ki21)] = () => new Ki21(),
        [nameof(Ki48)] = () => new Ki48(),
        [nameof(A5M)] = () => new A5M(),
        [nameof(Ki43)] = () => new Ki43(),
        [nameof(Ki61)] = () => new Ki61(),
        [nameof(Ki45)] = () => new Ki45(),
        [nameof(Ki84)] = () => new Ki84(),
        [nameof(N1K)] = () => new N1K(),
        [nameof(B6N)] = () => new B6N(),
        [nameof(B4Y)] = () => new B4Y(),
        [nameof(E13A)] = () => new E13A(),
        [nameof(F1M2)] = () => new F1M2(),
        [nameof(SOC)] = () => new SOC(),
        [nameof(Walrus)] = () => new Walrus(),
        [nameof(H6K)] = () => new H6K(),
        [nameof(H8K)] = () => new H8K(),
        [nameof(B34)] = () => new B34(),
        [nameof(PB4Y)] = () => new PB4Y(),
        [nameof(PBY)] = () => new PBY(),
        [nameof(Albacore)] = () => new Albacore(),
        [nameof(Blenheim)] = () => new Blenheim(),
        [nameof(Fulmar)] = () => new Fulmar(),
        [nameof(Martlet)] = () => new Martlet(),
        [nameof(Hurricane)] = () => new Hurricane(),
        [nameof(SeaHurricane)] = () => new SeaHurricane(),
        [nameof(Swordfish)] = () => new Swordfish(),
        [nameof(DummyAirUnit)] = () => new DummyAirUnit(),
    };

    /// <summary>All names that build a unit.</summary>
    public static IReadOnlyCollection<string> Names => types.Keys;

    internal static bool TryGet(string name, [NotNullWhen(true)] out Func<AirUnit>? build) => types.TryGetValue(name, out build);
}
