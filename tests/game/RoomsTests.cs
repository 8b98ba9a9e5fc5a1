using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Grimsquad.Tests;

/// <summary>Keeps the game's folders to what each may know of the others.</summary>
public sealed partial class RoomsTests
{
    private static readonly Dictionary<string, string> Sources = Read();

    /// <summary>A room may know those before it. The books, which name what everybody has, and the tables of content stand beside these.</summary>
    private static readonly string[] Order = ["core", "presentation", "widgets", "shop", "combat", "enemies", "mission", "mapgen", "events", "screens", "devtools", "trials"];

    [Fact]
    public void ARoomKnowsOnlyThoseBeforeIt() =>
        Assert.Empty(Order.SelectMany((room, place) => KnownTo(room, Order[(place + 1)..])));

    [Theory]
    [InlineData("core", "state", "services", "progression", "content")]
    [InlineData("services", "presentation", "widgets", "shop", "combat", "enemies", "mission", "mapgen", "events", "screens", "content", "devtools", "trials")]
    [InlineData("state", "widgets", "screens", "devtools", "trials")]
    [InlineData("progression", "widgets", "screens", "devtools", "trials")]
    [InlineData("content", "trials")]
    public void ARoomDoesNotKnow(string room, params string[] others) => Assert.Empty(KnownTo(room, others));

    /// <summary>What is fought with and through is shown and weighed by content, which hands it down.</summary>
    [Theory]
    [InlineData("presentation")]
    [InlineData("widgets")]
    [InlineData("combat")]
    [InlineData("enemies")]
    [InlineData("mission")]
    [InlineData("mapgen")]
    public void ContentIsHandedTo(string room) => Assert.Empty(KnownTo(room, ["content"]));

    private static IEnumerable<string> KnownTo(string room, string[] others)
    {
        var own = TypesOf(room);
        var strange = others.SelectMany(TypesOf).Except(own).ToHashSet();
        return Sources.Where(source => source.Key.StartsWith(room + "/", StringComparison.Ordinal))
            .SelectMany(source => TypeUse().Matches(source.Value).Select(use => use.Value).Distinct().Where(strange.Contains).Select(name => $"{source.Key} knows {name}"));
    }

    private static HashSet<string> TypesOf(string room) =>
        [.. Sources.Where(source => source.Key.StartsWith(room + "/", StringComparison.Ordinal)).SelectMany(source => Declaration().Matches(source.Value)).Select(found => found.Groups[1].Value)];

    /// <summary>The game's files by their place below its folder, without comments, texts and the namespaces of types.</summary>
    private static Dictionary<string, string> Read([CallerFilePath] string here = "")
    {
        string game = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../src/game"));
        return Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Select(file => (place: Path.GetRelativePath(game, file).Replace('\\', '/'), file))
            .Where(entry => !entry.place.StartsWith("obj/", StringComparison.Ordinal) && !entry.place.StartsWith("bin/", StringComparison.Ordinal))
            .ToDictionary(entry => entry.place, entry => Unread().Replace(File.ReadAllText(entry.file), ""));
    }

    [GeneratedRegex("""//[^\n]*|"(\\.|[^"\\\n])*"|^using [^\n]*|(?<![.\w])(Services|State|Progression|Presentation|Shop|Combat|Enemies|Missions|Mapgen|Events|Screens|Content|Devtools|Trials)\.(?=[A-Z])""", RegexOptions.Multiline)]
    private static partial Regex Unread();

    [GeneratedRegex(@"^(?:(?:public|internal|sealed|abstract|static|partial|readonly) )+(?:class|interface|enum|record struct|record|struct) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>A name that starts an expression or stands for a type, not a member's.</summary>
    [GeneratedRegex(@"(?<![.\w])(?<!\b(?:public|protected|private|static|override) (?!static|override|readonly|const|class)[\w<>?\[\]]+ )[A-Z]\w+(?=[\s.<>?()\[\],;])(?!\s*(?:=[^=>]|[,;]))")]
    private static partial Regex TypeUse();
}
