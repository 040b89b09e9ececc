using System.Collections;
using System.Reflection;
using Zorvik.Engine;

namespace Zorvik.Tests;

/// <summary>Puts into words what a counter shows.</summary>
static class CounterPrint
{
    const string Prefix = "MapPieceComponent";

    static readonly string[] isNoPrint = ["isVisible", "Align", "Ink"];

    /// <summary>All that can be seen, field by field: where it stands, what is written there and in which colour.</summary>
    public static string Whole(Component counter) => string.Join("\n", Fields(counter).Select(field => $"{NameOf(field)} {string.Join(", ", Values(field))}"));

    /// <summary>Only words, numbers and the names of marks.</summary>
    public static string Words(Component counter) => string.Join(" ", Fields(counter).Select(WordsOf).Where(words => words != ""));

    static IEnumerable<MapPieceComponent> Fields(Component counter) =>
        counter.Node.Get<CounterFace>() is { IsBlank: false } face ? face.Fields.Where(field => field.isVisible) : [];

    static string NameOf(MapPieceComponent field) => field.GetType().Name.Replace(Prefix, "");

    static IEnumerable<string> Values(MapPieceComponent field) =>
        from property in field.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
        where !isNoPrint.Contains(property.Name)
        select $"{property.Name} {Written(property.GetValue(field))}";

    static string Written(object? value) => value is IEnumerable list and not string ? string.Join("+", list.Cast<object>()) : $"{value}";

    static string WordsOf(MapPieceComponent field) => field switch
    {
        MapPieceComponentText text => text.Text,
        MapPieceComponentNameCount name => $"{name.Centered}{name.ForceName}{(name.Counts == (0, 0) ? "" : $"x{name.Counts.Up} x{name.Counts.Down}")}",
        MapPieceComponentStamps stamps => $"[{string.Join(" ", stamps.Pictures)}]",
        MapPieceComponentStamp stamp => $"[{stamp.Picture}]",
        MapPieceComponentFlag flag => $"[{flag.Picture}]",
        MapPieceNumber number => $"{NameOf(number)}:{number.Count}",
        MapPieceComponentMoveStatus status => $"{NameOfColour(status.Colour)}{(status.HasMask ? "/2" : "")}",
        MapPieceComponentSpeed speed => $"{NameOfColour(speed.Colour)}{(speed.HasMask ? "/2" : "")}",
        MapPieceComponentLastDirection arrow => $"{arrow.Angle}°",
        MapPieceComponentSign or PatrolMark or MapPieceComponentSunk => NameOf(field),
        _ => "",
    };

    static string NameOfColour(Color colour) =>
        typeof(Colors).GetFields().FirstOrDefault(named => colour.Equals(named.GetValue(null)))?.Name ?? (colour == ImageUtil.mediumBlueColor ? "Blue" : $"{colour}");
}
