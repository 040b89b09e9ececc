using System.Globalization;

namespace Zorvik.Pictures;

/// <summary>A gun, boat or other thing that many ships carry: its length and height, its barrel's length, thickness and rise.</summary>
sealed record Fitting(string Shape, float Length, float Height, float Barrel, float Thickness, float Degrees)
{
    public static Dictionary<string, Fitting> Read(string path) => File.ReadLines(path)
        .Select(line => line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(words => words.Length > 3)
        .ToDictionary(words => words[0], words =>
        {
            float Number(int at) => at < words.Length ? float.Parse(words[at], CultureInfo.InvariantCulture) : 0;
            return new Fitting(words[1], Number(2), Number(3), Number(4), Number(5), Number(6));
        });
}
