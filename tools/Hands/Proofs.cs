using System.Numerics;
using Zorvik.Engine;
using Zorvik.WholeGames;

namespace Zorvik.Hands;

/// <summary>All windows and the pages of the rule book in one language, to be read there.</summary>
public static class Proofs
{
    /// <summary>The size of the pictures, and those in which texts are only read unless there is a fault: lines break elsewhere in each.</summary>
    static readonly Vector2 size = new(1280, 720), small = new(1024, 768), usual = new(1600, 900);

    static readonly TimeSpan untilAtRest = TimeSpan.FromSeconds(0.5);

    /// <summary>Where translators write. Elsewhere, the texts that came with the program are read.</summary>
    static string Texts => Path.Combine("assets", "Resources") is var here && Directory.Exists(here) ? here : Path.Combine(AppContext.BaseDirectory, here);

    /// <summary>The language of a code such as FR, or of a name such as French.</summary>
    /// <exception cref="BadArgumentException">There is none.</exception>
    public static LanguageType LanguageNamed(string word)
    {
        var known = LanguageCodes.All.Where(language => word.Equals($"{language}", StringComparison.OrdinalIgnoreCase) || word.Equals(LanguageCodes.CodeOf(language), StringComparison.OrdinalIgnoreCase));
        return known.Any() ? known.First() : throw new BadArgumentException($"There is no language {word}, only {string.Join(", ", LanguageCodes.All.Select(LanguageCodes.CodeOf))}.");
    }

    /// <summary>False when something is wrong with them.</summary>
    public static bool ReadTexts(LanguageType language)
    {
        var proof = new TextProof(language, Texts);
        var faults = proof.Faults().ToList();
        faults.ForEach(Console.WriteLine);
        Console.WriteLine($"{proof.Count}, {faults.Count} faults.");
        return faults.Count == 0;
    }

    /// <param name="words">Parts of the names of those that are wanted; none for all.</param>
    public static bool TakePictures(LanguageType language, string folder, string[] words)
    {
        GameFolder.Open(folder);
        string documents = GameFolder.Create();
        PathUtil.SetMyDocuments(documents);
        string file = $"{PathData.PathToTranslationFile}.{language}.csv", own = Path.Combine(AppContext.BaseDirectory, "assets", "Resources", file);
        if (Path.Combine(Texts, file) is var written && File.Exists(written) && Path.GetFullPath(written) != own) File.Copy(written, own, overwrite: true);
        UD.shared.Load();
        UD.shared.SetLanguage(LanguageCodes.CodeOf(language));

        int pictures = 0, faults = 0;
        Show(name => words.Length == 0 || words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)), (name, host) =>
        {
            if (host.Size != size) name += $", {host.Size.X} × {host.Size.Y}";
            var found = Eyes.Read(host);
            foreach (var (_, fault) in found) Console.WriteLine($"{name}: {fault}");
            faults += found.Count;
            if (host.Size != size && found.Count == 0) return;

            ScreenRound.Draw(host);
            host.SavePicture(Path.Combine(folder, $"{name}.png"));
            pictures++;
        });
        Directory.Delete(documents, recursive: true);
        Console.WriteLine($"{pictures} pictures are in {folder}.");
        return faults == 0;
    }

    /// <summary>Opens one after the other, and tells also all that the films say.</summary>
    /// <param name="isWanted">By its name.</param>
    /// <param name="look">What is done with each.</param>
    public static void Show(Predicate<string> isWanted, Action<string, Host> look)
    {
        ScreenRound.Go(size, isWanted, (game, name) =>
        {
            Look(game, name);
            if (game.Hud.CurrentWindow()?.Node.Find<RuleFilmPage>(inactive: false) is { } film) ReadSubTitles(game, name, film);
        });

        void Look(GameOnScreen game, string name)
        {
            foreach (var seen in (ReadOnlySpan<Vector2>)[small, usual, size])
            {
                game.Host.Resize(seen.X, seen.Y);
                game.Host.Run(untilAtRest);
                look(name, game.Host);
            }
        }

        void ReadSubTitles(GameOnScreen game, string page, RuleFilmPage film)
        {
            foreach (var (from, _, key) in film.Lines)
            {
                film.Node.Find<ValueSlider>()!.Value = (from + 0.5f) / film.Lines.Max(static line => line.To);
                Look(game, $"{page} {key}");
            }
        }
    }
}
