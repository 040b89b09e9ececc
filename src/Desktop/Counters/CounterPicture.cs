using Zorvik.Engine;

namespace Zorvik;

/// <summary>A picture that counters show. Which file it is depends on how large it is shown.</summary>
/// <param name="Kind">What is drawn.</param>
/// <param name="Name">The name of the picture, or a path among the resources.</param>
/// <param name="ClassName">A class may have a picture of its own under that name.</param>
readonly record struct CounterPicture(CounterPicture.Kinds Kind, string Name, string ClassName = "")
{
    public enum Kinds
    {
        None,
        Ship,
        AirUnit,
        AirBase,

        /// <summary>Aircraft from above on a disc.</summary>
        AirStrike,
        Landing,
    }

    static readonly string air = PathUtil.Combine(PathData.AssetBundlesDirectory, PathData.AirBundleName);

    public static CounterPicture Of(Ship ship) => new(Kinds.Ship, ship.Silouhette(), ship.className);

    /// <summary>Has it decoded beside the main loop.</summary>
    public void Fetch(float width) => _ = Find(width)?.IsReady;

    public Picture? Find(float width) => Kind switch
    {
        Kinds.Ship => UnitPictures.OfShip(Name, ClassName, width),
        Kinds.AirUnit => UnitPictures.OfAirUnit(Name, ClassName, width),
        Kinds.AirBase => AM.LoadResource<Picture>(Name),
        Kinds.None => null,
        _ => AM.LoadResourceFromBundle<Picture>(air, Name + "@2x"),
    };
}
