using BenchmarkDotNet.Attributes;
using Zorvik.Engine;

namespace Zorvik.Benchmarks;

/// <summary>What it costs to break texts into lines: 500 of the program's own, as wide as a column. Every label that is new or has changed
/// goes this way.</summary>
[MemoryDiagnoser]
public class TextBenchmarks
{
    const int Texts = 500;
    const float Column = 260;

    static readonly TextStyle style = new(Typefaces.Text, 16);

    string[] texts = [];

    [Params(LanguageType.English, LanguageType.French, LanguageType.Russian, LanguageType.Japanese)]
    public LanguageType Language { get; set; }

    [GlobalSetup]
    public void Read()
    {
        L.SetLocale(Language);
        Typefaces.Prefer(Language == LanguageType.Japanese ? Writing.Japanese : Writing.Western);
        var all = LocalizeManager.Instance.LocalizedCSV2Dictionary(PathData.PathToTranslationFile)!.OrderBy(text => text.Key, StringComparer.Ordinal).ToList();
        texts = [.. Enumerable.Range(0, Texts).Select(i => all[i * all.Count / Texts].Value)];
    }

    [Benchmark]
    public int BreakLines() => texts.Sum(static text => new TextBlock(text, style, Column).LineCount);
}
