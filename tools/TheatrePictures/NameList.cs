using System.Text.Json;
using System.Text.Json.Nodes;

namespace Zorvik.TheatrePictures;

/// <summary>The names of a chart for the game, in board units and degrees.</summary>
static class NameList
{
    static readonly JsonSerializerOptions json = new(JsonSerializerDefaults.Web)
    {
        WriteIndented = true,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static void Write(string folder, IEnumerable<PlacedName> names)
    {
        var list = JsonSerializer.SerializeToNode(names.Select(name => new
        {
            Text = name.Place.Name,
            name.Place.Kind,
            IsLarge = name.IsLargePrint,
            X = MathF.Round(name.Middle.X, 2),
            Y = MathF.Round(name.Middle.Y, 2),
            name.Place.Angle,
            name.Side,
            name.Lettering.Size,
            name.Lettering.Spacing,
            name.Lettering.Pitch,
            name.Lettering.Capitals,
            Dot = name.Place.IsTown ? new[] { name.Place.X, name.Place.Y } : null,
            name.Place.Airfield,
        }), json)!.AsArray();

        // Few names come with an airfield.
        foreach (var name in list.OfType<JsonObject>().Where(static name => name["airfield"] == null)) name.Remove("airfield");
        File.WriteAllText(Path.Combine(folder, "names.json"), list.ToJsonString(json).ReplaceLineEndings("\n") + "\n");
    }
}
