/*
 * Guards the borders between the projects and between the folders of Desktop. Project files show
 * what is declared, compiled assemblies show what is really used or exposed, and source text shows
 * which folder names a type of which other. Most rules are queries that collect breaches and
 * expect none, so a failure lists the offenders themselves. The regular expressions work as a
 * chain: Noise cleans the text, Declaration finds where types live, and Name finds where they are
 * used.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Zorvik.Tests;

/// <summary>The rooms know each other in one direction only: Desktop knows Game and Engine, nobody else knows anyone.</summary>
public partial class WallsTests
{
    /// <summary>
    /// These are beginnings of assembly names, compared by IsGraphicsLibrary: "MonoGame" also
    /// covers "MonoGame.Framework".
    /// </summary>
    static readonly string[] graphicsLibraries = ["MonoGame", "StbTrueTypeSharp", "StbImageSharp", "NVorbis", "Microsoft.Xna"];

    [TestCase("Engine", ExpectedResult = "")]
    [TestCase("Game", ExpectedResult = "")]
    [TestCase("Server", ExpectedResult = "")]
    [TestCase("Desktop", ExpectedResult = "Engine, Game")]
    public string ARoomIsBuiltUpon(string room)
    {
        var project = XDocument.Load(Path.Combine(SourceCode.Root(), "src", room, room + ".csproj"));
        // Project files may write paths with backslashes, which Path does not take as separators
        // outside Windows. "..\Engine\Engine.csproj" becomes "Engine" on either system.
        var known = project.Descendants("ProjectReference")
            .Select(reference => Path.GetFileNameWithoutExtension(((string)reference.Attribute("Include")!).Replace('\\', '/')));
        return string.Join(", ", known.Order(StringComparer.Ordinal));
    }

    [Test]
    public void GameUsesTheStandardLibraryOnly()
    {
        var project = XDocument.Load(Path.Combine(SourceCode.Root(), "src", "Game", "Game.csproj"));
        // Both checks are needed: a package can be declared without being used, and the compiler
        // records only references to assemblies that the code uses.
        Assert.That(project.Descendants("PackageReference"), Is.Empty);
        Assert.That(ReferencesOf(Assembly.Load("Zorvik")), Is.All.StartsWith("System").Or.EqualTo("netstandard"));
    }

    [Test]
    public void DesktopNeverTouchesTheGraphicsLibraries() =>
        Assert.That(ReferencesOf(Assembly.Load("Quorvane")).Where(IsGraphicsLibrary), Is.Empty);

    [Test]
    public void EngineShowsNoTypeOfTheGraphicsLibraries()
    {
        // NonPublic is asked for because protected members are open to heirs; IsOpen then drops
        // the private and internal ones. The base type is looked at beside each signature, and
        // OfType removes the null that interfaces and Object have there.
        var shown = from type in Assembly.Load("Zorvik.Engine").GetExportedTypes()
                    from member in type.GetMembers(BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly)
                    where IsOpen(member)
                    from seen in TypesIn(member).Append(type.BaseType).OfType<Type>().SelectMany(Parts)
                    where IsGraphicsLibrary(seen.Assembly.GetName().Name!)
                    select $"{type.Name}.{member.Name}: {seen.FullName}";
        Assert.That(shown.Distinct(), Is.Empty);
    }

    /// <summary>The rooms of Desktop from the ground up. Each knows only those before it, so that it can be read and changed alone.</summary>
    static readonly string[] rooms = ["Services", "Counters", "Hud", "Map", "Orders", "AirOps", "Battle", "Command", "Menus", "RuleBook", "Gallery"];

    [Test]
    public void RoomsKnowOnlyThoseBeforeThem()
    {
        string desktop = Path.Combine(SourceCode.Root(), "src", "Desktop");
        // A room is represented by its index in rooms, so "before" becomes a comparison of
        // numbers. Comments and literals are cut out first, since a type merely mentioned there is
        // not used.
        var codes = rooms.SelectMany(room => Directory.EnumerateFiles(Path.Combine(desktop, room), "*.cs", SearchOption.AllDirectories)
            .Select(file => (Room: Array.IndexOf(rooms, room), File: Path.GetFileName(file), Code: Noise().Replace(File.ReadAllText(file), "")))).ToList();

        // A partial class may stand in several rooms. It counts from the first of them.
        var homes = codes.SelectMany(code => Declaration().Matches(code.Code).Select(match => (match.Groups[1].Value, code.Room)))
            .GroupBy(found => found.Value, found => found.Room).ToDictionary(found => found.Key, found => found.Min());
        // Types open to all are matched by simple name, because the source text offers nothing
        // more exact.
        var open = Assembly.Load("Quorvane").GetTypes().Where(IsOpenToAll).Select(type => type.Name).ToHashSet();

        // A breach is a name whose home has a higher index than the room using it. Code in
        // Services (0) naming a type of Map (3) is reported, the reverse is not. Names that were
        // not declared in these rooms are missing from homes and pass.
        var known = from code in codes
                    where code.File != "ScreenTemplate.cs"
                    from name in Name().Matches(code.Code).Select(match => match.Value).Distinct()
                    where homes.TryGetValue(name, out int home) && home > code.Room && !open.Contains(name)
                    select $"{rooms[code.Room]}/{code.File} knows {name} of {rooms[homes[name]]}";
        Assert.That(known, Is.Empty);
    }

    /// <summary>Windows are filled and opened from everywhere, and so are the layers of the frame and the map.</summary>
    static bool IsOpenToAll(Type type) =>
        type.IsSubclassOf(typeof(BaseViewController)) || type.IsSubclassOf(typeof(SubWindowViewController))
        || type.Name.StartsWith("HUD", StringComparison.Ordinal) || type == typeof(CM) || type == typeof(HexCellView) || type == typeof(MapSelector);

    /// <summary>
    /// One pattern handles comments, strings and characters together because the leftmost match
    /// wins: two slashes inside a string belong to the string, and a quote inside a comment belongs
    /// to the comment. Backslash escapes are stepped over, so an escaped quote does not end a
    /// literal.
    /// </summary>
    [GeneratedRegex("""//[^\n]*|"(?:\\.|[^"\\\n])*"|'(?:\\.|[^'\\\n])+'""")]
    private static partial Regex Noise();

    /// <summary>
    /// The line must begin without indentation, which leaves out nested types. "public sealed class
    /// View&lt;T&gt;" gives "View", and "record struct Pair" gives "Pair" because the greedy prefix
    /// swallows "record".
    /// </summary>
    [GeneratedRegex(@"^(?=\S)[\w ]*\b(?:class|struct|interface|record|enum) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>
    /// Finds words of at least two characters that begin with a capital and do not follow a dot:
    /// "Fit.Width" yields "Fit" but not "Width".
    /// </summary>
    [GeneratedRegex(@"(?<![.\w])[A-Z]\w+")]
    private static partial Regex Name();

    [Test]
    public void NoRoomHidesANameOfTheEngine()
    {
        // In C# a type of the enclosing namespace wins over one brought in by a using directive.
        // An equal name here would silently hide the engine's type from code in that namespace.
        // Nested types cannot do this and are left out.
        var names = Assembly.Load("Zorvik").GetTypes().Concat(Assembly.Load("Quorvane").GetTypes())
            .Where(type => !type.IsNested && type.Namespace == "Zorvik").Select(type => type.Name);
        Assert.That(Assembly.Load("Zorvik.Engine").GetExportedTypes().Select(type => type.Name).Intersect(names), Is.Empty);
    }

    static IEnumerable<string> ReferencesOf(Assembly assembly) => assembly.GetReferencedAssemblies().Select(name => name.Name!);

    static bool IsGraphicsLibrary(string assembly) =>
        graphicsLibraries.Any(library => assembly.StartsWith(library, StringComparison.Ordinal));

    /// <summary>Whether code outside the assembly can name the member.</summary>
    static bool IsOpen(MemberInfo member) => member switch
    {
        MethodBase method => method.IsPublic || method.IsFamily || method.IsFamilyOrAssembly,
        FieldInfo field => field.IsPublic || field.IsFamily || field.IsFamilyOrAssembly,
        _ => false, // properties and events are seen through their methods
    };

    /// <summary>
    /// Getters, setters and event accessors arrive here as ordinary methods, so a property's type
    /// is found through them. Constructors have no return type to add.
    /// </summary>
    static IEnumerable<Type> TypesIn(MemberInfo member) => member switch
    {
        MethodInfo method => method.GetParameters().Select(p => p.ParameterType).Append(method.ReturnType),
        ConstructorInfo constructor => constructor.GetParameters().Select(p => p.ParameterType),
        FieldInfo field => [field.FieldType],
        _ => [],
    };

    /// <summary>
    /// Unwraps arrays, references and pointers to their element, and generic types to their
    /// arguments plus themselves. Dictionary&lt;string, Rect[]&gt; gives string, Rect and the
    /// dictionary type, so a library type cannot hide inside a container.
    /// </summary>
    static IEnumerable<Type> Parts(Type type) =>
        type.HasElementType ? Parts(type.GetElementType()!) : type.GetGenericArguments().SelectMany(Parts).Append(type);
}
