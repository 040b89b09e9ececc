/*
 * Collects the names of pictures and sounds that the game can ask for and looks each up in the
 * asset bundles. Names come from three sources: game objects built here and asked for their
 * pictures, constants and types found by reflection, and string literals matched in the source
 * code. The Missing methods yield descriptions of what fails, the Names methods yield names that
 * the test then looks up. Assertions expect an empty list, so a failure prints what is missing.
 */
using System.Text.RegularExpressions;
using Zorvik.Engine;
using static Zorvik.Constants;

namespace Zorvik.Tests;

/// <summary>A picture or sound that nothing has by that name shows and plays nothing, and says nothing.</summary>
public sealed partial class AssetNamesTests
{
    /// <summary>
    /// Widths at which pictures are requested, since the choice of a picture may depend on the
    /// width.
    /// </summary>
    const float OnCounters = 110, InWindows = 480;

    static string Bundle(string name) => PathUtil.Combine(PathData.AssetBundlesDirectory, name);

    static readonly string resources = Bundle(PathData.GameTranslationDirName);

    /// <summary>
    /// The ! only quiets the compiler: a name from which no ship can be built would be passed on as
    /// null, whereas EachShipIsDrawnAsItself filters such results with OfType.
    /// </summary>
    static IEnumerable<Ship> Ships() => Ship.ClassNames().Select(Ship.BuildShipFromClass).Concat(Ship.AllShips().Keys.Select(Ship.BuildShipFromName))!;

    /// <summary>
    /// Finds the concrete types in T's own assembly, so a new subclass is covered without a change
    /// here. It needs a public constructor without parameters, or CreateInstance throws.
    /// </summary>
    static IEnumerable<T> BuildAll<T>() => typeof(T).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract).Select(type => (T)Activator.CreateInstance(type)!);

    [Test]
    public void EverythingThatTheGameNamesIsThere()
    {
        // Nothing runs until the assertion enumerates the chain. Each group of names is checked
        // against the bundle that should hold it, and pictures for the log lie below "Event/".
        var missing = MissingShips().Concat(MissingAircraft()).Concat(MissingStrikes())
            .Concat(NamesOfBases().Where(name => !AM.Has(resources, name)))
            .Concat(NamesOfSides().Where(name => !AM.Has(Bundle(PathData.MiscellaneousSpriteBundleName), name)))
            .Concat(NamesOfScenarios().Where(name => !AM.Has(Bundle(PathData.HistoryBundleName), name)))
            .Concat(NamesInTheLog().Where(name => !AM.Has(resources, "Event/" + name)));
        Assert.That(missing.Distinct(), Is.Empty);
    }

    static IEnumerable<string> MissingShips()
    {
        foreach (var ship in Ships())
            foreach (float width in new[] { OnCounters, InWindows })
            {
                if (UnitPictures.Of(ship, width) == null) yield return $"{ship.className} {ship.name} at {width}";
                ship.Sink();
                if (UnitPictures.Of(ship, width) == null) yield return $"{ship.className} {ship.name}, sunk, at {width}";
            }
    }

    static IEnumerable<string> MissingAircraft()
    {
        foreach (string type in AircraftTypes.Names)
        {
            var unit = AirUnit.BuildAirUnit(type)!;
            // False just for a P82 that is a dummy. Such a unit must have no picture, so finding
            // one is the error.
            bool isSeen = unit is not (P82 or { isDummy: true });
            foreach (var payLoad in unit.AvailablePayLoads())
                foreach (float width in new[] { OnCounters, InWindows })
                    foreach (bool fromAbove in new[] { false, true })
                    {
                        unit.targetPayLoad = payLoad;
                        // Reads as (picture != null) != isSeen. For the dummy, no picture gives
                        // false != false and passes, while a picture gives true != false and is
                        // reported.
                        if (UnitPictures.Of(unit, width, fromAbove) != null != isSeen) yield return $"{type} with {payLoad} at {width}, {(fromAbove ? "from above" : "from the side")}";
                    }
        }
    }

    static IEnumerable<string> MissingStrikes()
    {
        // The first action changes nothing and stands for an ordinary strike. With 4 types, 4
        // contact results, 3 missions and 2 directions, 96 strikes are tried.
        Action<AirStrike>[] missions = [_ => { }, strike => strike.isTransferMission = true, strike => strike.isLongRangeCAPMission = true];
        foreach (string type in new[] { "SBD", "SOC", "D3A", "E13A" })
            foreach (string? contact in new[] { null, ContactAttempt_Successful, ContactAttempt_Failed, ContactAttempt_WrongTarget })
                foreach (var mission in missions)
                    foreach (bool returns in new[] { false, true })
                    {
                        var unit = AirUnit.BuildAirUnit(type)!;
                        var strike = new AirStrike { side = unit.side, contactResult = contact, isReturning = returns };
                        strike.Add(unit);
                        mission(strike);
                        // The picture is requested while the game is seen by the strike's own
                        // side; leaving the using block ends that view.
                        using (GD.SeenBy(unit.side))
                            if (MapPieceComponentStamp.GetSpriteForAirStrike(strike) == null) yield return $"a strike of {type}, {contact}";
                    }
    }

    /// <summary>
    /// Picks the constants by their prefix, so a new AirBaseType_ constant is checked too. The
    /// seaplane base has a path that takes no type and is appended separately.
    /// </summary>
    static IEnumerable<string> NamesOfBases() =>
        typeof(Constants).GetFields().Where(field => field.Name.StartsWith("AirBaseType_", StringComparison.Ordinal))
            .Select(field => PathData.PathToLandAirBaseStamp(new LandAirBase { type = (string)field.GetValue(null)! }))
            .Append(PathData.PathToSeaPlaneBaseStamp());

    /// <summary>
    /// Pairs each side with each scenario, because a flag may differ between them, then adds the
    /// flags of nations. An empty name counts as no flag and isn't looked up.
    /// </summary>
    static IEnumerable<string> NamesOfSides() =>
        (from side in Enum.GetValues<SideType>()
         from title in Enum.GetValues<ScenarioTitle>()
         let scenario = Scenario.BuildScenario(title)
         select Side.FlagImageName(side, scenario)).Concat(Enum.GetValues<NationType>().Select(Side.FlagImageName)).Where(name => name != "");

    static IEnumerable<string> NamesOfScenarios() =>
        Enum.GetValues<ScenarioTitle>().Select(Scenario.BuildScenario).SelectMany(scenario => new[] { scenario.imageName, scenario.loadingImageName });

    static IEnumerable<string> NamesInTheLog()
    {
        foreach (var entry in BuildAll<LogEvent>())
            foreach (var side in new[] { SideType.US, SideType.Japanese })
            {
                // Messages are asked once for each sending side. Names that come up twice are
                // dropped by Distinct in the test.
                if (entry is MessageLogEvent message) message.sendingSide = side;
                yield return entry.ImageName();
                yield return entry.ActionImageName();
            }
    }

    [Test]
    public void EachShipIsDrawnAsItself([Values(OnCounters, InWindows)] float width)
    {
        // A class is known by its first ship. Two later ones look so different that they have pictures of their own.
        string[] named = [.. Ship.AllShips().Values.DistinctBy(ship => ship.className).Select(ship => ship.name), "Hiryu", " Chitose "];
        var ships = named.Select(Ship.BuildShipFromName).OfType<Ship>().ToList();
        // Classes without a ship among those above are built from the class alone, so that they
        // are compared as well.
        ships.AddRange(Ship.ClassNames().Except(ships.Select(ship => ship.className)).Select(Ship.BuildShipFromClass).OfType<Ship>());
        // Ships that get the same picture fall into one group, and a group of two or more is
        // reported, such as "class name = class name".
        var alike = ships.GroupBy(ship => UnitPictures.Of(ship, width)).Where(group => group.Count() > 1)
            .Select(group => string.Join(" = ", group.Select(ship => $"{ship.className} {ship.name}")));
        Assert.That(alike, Is.Empty);
    }

    [Test]
    public void EverySoundInTheCodeCanBeHeard()
    {
        // "Morse" in the code is no complete name, so Morse1 and Morse2 are checked in its place.
        // Marches are named by the scenarios and join the list from there.
        var names = NamedInCode(SoundName()).SelectMany(name => name == "Morse" ? new[] { "Morse1", "Morse2" } : [name]).Union(Marches()).ToList();
        // Guards against a pattern that matches nothing: the next assertion would pass on an empty
        // list.
        Assert.That(names, Does.Contain("SND_UI_Click1").And.Contains("CMN_Main_Theme"));
        // The pattern rejects a sound that is absent (null) as well as one with no length.
        Assert.That(names.Where(name => AM.LoadResourceFromBundle<Sound>(Bundle(PathData.SoundBundleName), name) is not { Length: > 0 }), Is.Empty);
    }

    static IEnumerable<string> Marches() =>
        from scenario in Enum.GetValues<ScenarioTitle>().Select(Scenario.BuildScenario).OfType<Scenario>()
        from side in Enum.GetValues<SideType>()
        from piece in scenario.MusicPlayList(side)
        select piece;

    [Test]
    public void EverySignInTheCodeIsThere() =>
        Assert.That(NamedInCode(SignName()).Where(name => !AM.Has(resources, PathData.PathToUI(name))), Is.Empty);

    /// <summary>
    /// Group 1 is the name without its quotes. Names put together at run time aren't found this
    /// way, just those written out in the files under src.
    /// </summary>
    static IEnumerable<string> NamedInCode(Regex name) =>
        SourceCode.Files("src").SelectMany(file => name.Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).Distinct();

    /// <summary>
    /// After CMN_ a capital and a small letter must follow, and not "Background": "CMN_Main_Theme"
    /// matches, "CMN_Background" doesn't. The other beginnings may be followed by anything up to
    /// the closing quote.
    /// </summary>
    [GeneratedRegex("\"((?:SND_|AMB_|CMN_(?!Background)[A-Z][a-z]|Morse|Teletype)[^\"]*)\"")]
    private static partial Regex SoundName();

    [GeneratedRegex("Signs\\.Of\\(\"([^\"]+)\"\\)")]
    private static partial Regex SignName();
}
