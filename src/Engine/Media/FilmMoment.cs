using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Zorvik.Engine;

/// <summary>Something that changes in a film. Places are in pixels of its pictures, from their bottom left.</summary>
/// <param name="At">In seconds from the start.</param>
public sealed record FilmMoment(float At)
{
    const string FileName = "film.json";

    static readonly JsonSerializerOptions format = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>The file of the picture that is shown from now on.</summary>
    public string? Picture { get; init; }

    /// <summary>Where the pointer is now. It comes here from the place before.</summary>
    public Vector2? Pointer { get; init; }

    /// <summary>The button that the pointer presses: 0 the primary one, 1 the secondary.</summary>
    public int? Press { get; init; }

    /// <summary>The file of a small picture that the pointer drags from now on; an empty name lets go.</summary>
    public string? Drag { get; init; }

    /// <summary>The film in a folder, in the order of its moments, without the pictures that are missing. Nothing where there
    /// is none, or none that can be read.</summary>
    public static List<FilmMoment> Read(string folder)
    {
        try
        {
            var moments = JsonSerializer.Deserialize<List<FilmMoment?>>(File.ReadAllText(Path.Combine(folder, FileName)), format) ?? [];
            return [.. moments.OfType<FilmMoment>().Where(moment => IsThere(moment.Picture) && IsThere(moment.Drag)).OrderBy(static moment => moment.At)];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            return [];
        }

        bool IsThere(string? file) => string.IsNullOrEmpty(file) || File.Exists(Path.Combine(folder, file));
    }

    /// <summary>Each in a line of its own.</summary>
    public static void Write(string folder, IEnumerable<FilmMoment> moments) =>
        File.WriteAllText(Path.Combine(folder, FileName), $"[\n{string.Join(",\n", moments.Select(static moment => JsonSerializer.Serialize(moment, format)))}\n]\n");
}
