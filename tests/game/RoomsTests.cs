using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Grimsquad.Tests;

/// <summary>Keeps the game's folders to what each may know of the others.</summary>
public sealed partial class RoomsTests
{
    private static readonly Dictionary<string, string> Sources = Read();

    [Theory]
    [InlineData("core", "state", "services", "progression", "combat", "enemies", "mapgen", "mission", "presentation", "events", "shop", "screens", "content", "devtools", "trials")]
    [InlineData("services", "devtools", "combat", "enemies", "mapgen", "mission", "screens", "content", "trials")]
    [InlineData("state", "screens", "devtools", "trials")]
    [InlineData("progression", "screens", "devtools", "trials")]
    [InlineData("combat", "trials")]
    [InlineData("enemies", "trials")]
    [InlineData("mapgen", "trials")]
    [InlineData("mission", "trials")]
    [InlineData("screens", "trials")]
    [InlineData("content", "trials")]
    public void ARoomDoesNotKnow(string room, params string[] others)
    {
        var own = TypesOf(room);
        var strange = others.SelectMany(TypesOf).Except(own).ToHashSet();
        var known = Sources.Where(source => source.Key.StartsWith(room + "/", StringComparison.Ordinal))
            .SelectMany(source => TypeUse().Matches(source.Value).Select(use => use.Value).Distinct().Where(strange.Contains).Select(name => $"{source.Key} knows {name}"));
        Assert.Empty(known);
    }

    private static HashSet<string> TypesOf(string room) =>
        [.. Sources.Where(source => source.Key.StartsWith(room + "/", StringComparison.Ordinal)).SelectMany(source => Declaration().Matches(source.Value)).Select(found => found.Groups[1].Value)];

    /// <summary>The game's files by their place below its folder, without comments and texts.</summary>
    private static Dictionary<string, string> Read([CallerFilePath] string here = "")
    {
        string game = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../src/game"));
        return Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .Select(file => (place: Path.GetRelativePath(game, file).Replace('\\', '/'), file))
            .Where(entry => !entry.place.StartsWith("obj/", StringComparison.Ordinal) && !entry.place.StartsWith("bin/", StringComparison.Ordinal))
            .ToDictionary(entry => entry.place, entry => Unread().Replace(File.ReadAllText(entry.file), ""));
    }

    [GeneratedRegex("""//[^\n]*|"(\\.|[^"\\\n])*"|^using [^\n]*""", RegexOptions.Multiline)]
    private static partial Regex Unread();

    [GeneratedRegex(@"^(?:(?:public|internal|sealed|abstract|static|partial|readonly) )+(?:class|interface|enum|record struct|record|struct) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <summary>A name that starts an expression or stands for a type, not a member's.</summary>
    [GeneratedRegex(@"(?<![.\w])(?<!\b(?:public|protected|private|static|override) (?!static|override|readonly|const|class)[\w<>?\[\]]+ )[A-Z]\w+(?=[\s.<>?()\[\],;])(?!\s*(?:=[^=>]|[,;]))")]
    private static partial Regex TypeUse();
}
