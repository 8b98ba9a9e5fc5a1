using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Grimsquad.Tests;

/// <summary>Checks which of the game's folders use which others, as ARCHITECTURE.md describes.</summary>
public sealed partial class LayersTests
{
    /// <summary>The layers, lowest first. The folders "state", "services", "progression" and "content" stand beside them.</summary>
    private static readonly string[] Layers =
        ["core", "presentation", "widgets", "shop", "combat", "enemies", "mission", "mapgen", "events", "screens", "devtools", "trials"];

    /// <summary>Folders whose namespaces are imported everywhere, so that their uses are found by the names of their types.</summary>
    private static readonly string[] Everywhere = ["state", "services", "widgets"];

    private static readonly Dictionary<string, string> Sources = Read();

    [Fact]
    public void AFolderUsesNoHigherLayer() =>
        Assert.Empty(Layers.SelectMany(static (folder, layer) => FindUses(folder, Layers[(layer + 1)..])));

    [Theory]
    [InlineData("core", "state", "services", "progression", "content")]
    [InlineData("services", "presentation", "widgets", "shop", "combat", "enemies",
        "mission", "mapgen", "events", "screens", "content", "devtools", "trials")]
    [InlineData("state", "presentation", "widgets", "combat", "enemies",
        "mission", "mapgen", "events", "screens", "content", "devtools", "trials")]
    [InlineData("progression", "widgets", "shop", "combat", "enemies", "events", "screens", "devtools", "trials")]
    [InlineData("presentation", "content")]
    [InlineData("widgets", "content")]
    [InlineData("combat", "content")]
    [InlineData("enemies", "content")]
    [InlineData("mission", "content")]
    [InlineData("mapgen", "content")]
    [InlineData("content", "trials")]
    public void AFolderDoesNotUse(string folder, params string[] others) => Assert.Empty(FindUses(folder, others));

    [Fact]
    public void OfTheShopTheProfileOnlyKnowsOrders() =>
        Assert.All(FindUses("state", ["shop"]), static use => Assert.StartsWith("state/profile/PlayerData.cs", use));

    /// <summary>Commands set values that combat reads, such as those in <c>Cheats</c>.</summary>
    [Theory]
    [InlineData("combat")]
    [InlineData("enemies")]
    [InlineData("mission")]
    public void CombatDoesNotUseTheConsole(string folder) =>
        Assert.DoesNotContain(Of(folder), static file => file.Value.Contains("ConsoleManager.Instance"));

    private static IEnumerable<string> FindUses(string folder, string[] others)
    {
        var namespaces = others.ToDictionary(static other => other,
            static other => new Regex($@"using [^;\n]*Grimsquad\.{NamespaceOf(other)}\b|(?<![.\w]){NamespaceOf(other)}\.[A-Z]\w+"));
        var types = others.Intersect(Everywhere).SelectMany(TypesOf).Except(TypesOf(folder)).ToHashSet();
        foreach (var (file, source) in Of(folder))
        {
            foreach (var (other, imported) in namespaces)
            {
                if (imported.Match(source) is { Success: true } use)
                    yield return $"{file} uses {other}: {use}";
            }
            foreach (string name in TypeUse().Matches(source).Select(static use => use.Value).Distinct().Where(types.Contains))
                yield return $"{file} uses {name}";
        }
    }

    private static string NamespaceOf(string folder) => folder == "mission" ? "Missions" : char.ToUpperInvariant(folder[0]) + folder[1..];

    private static HashSet<string> TypesOf(string folder) =>
        [.. Of(folder).SelectMany(static source => Declaration().Matches(source.Value)).Select(static found => found.Groups[1].Value)];

    private static IEnumerable<KeyValuePair<string, string>> Of(string folder) =>
        Sources.Where(source => source.Key.StartsWith(folder + "/", StringComparison.Ordinal));

    /// <summary>The game's source files by their relative path, without comments and strings.</summary>
    private static Dictionary<string, string> Read([CallerFilePath] string here = "")
    {
        string game = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../src/game"));
        return Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Select(file => (place: Path.GetRelativePath(game, file).Replace('\\', '/'), file))
            .Where(static entry => !entry.place.StartsWith("obj/", StringComparison.Ordinal)
                && !entry.place.StartsWith("bin/", StringComparison.Ordinal))
            .ToDictionary(static entry => entry.place, static entry => Unread().Replace(File.ReadAllText(entry.file), ""));
    }

    [GeneratedRegex("""//[^\n]*|"(\\.|[^"\\\n])*"|^namespace [^\n]*""", RegexOptions.Multiline)]
    private static partial Regex Unread();

    [GeneratedRegex(@"^(?:(?:public|internal|sealed|abstract|static|partial|readonly) )+(?:class|interface|enum|record struct|record|struct) (\w+)",
        RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>A name at the start of an expression or in place of a type, but not the name of a member.</summary>
    [GeneratedRegex(@"(?<![.\w])(?<!\b(?:public|protected|private|static|override) (?!static|override|readonly|const|class)[\w<>?\[\]]+ )[A-Z]\w+(?=[\s.<>?()\[\],;])(?!\s*(?:=[^=>]|[,;]))")]
    private static partial Regex TypeUse();
}
