/*
 * Matches a fixed, ranked list of file names against the system's font folders and yields the
 * usable faces one at a time. FindFiles searches the folders when the first face is requested, and
 * its result stays in _files, so fonts installed later aren't seen. For walks the list and lets
 * Open load a font only when the caller asks for the next face. A font that Open can't use is
 * logged and skipped.
 */
namespace Grimsquad.Platform;

/// <summary>
/// Finds system fonts for Chinese, Japanese and Korean. These languages share characters but draw some of them differently, so the font
/// depends on the player's language.
/// </summary>
internal static class SystemFonts
{
    /// <summary>
    /// Without a boldFile, the regular file also serves bold text. The index applies to both files.
    /// </summary>
    private readonly record struct Choice(string language, string file, int index = 0, string? boldFile = null);

    // In a font collection for several languages, the index selects the language.
    private static readonly Choice[] Choices =
    [
        new("ja", "NotoSansCJK-Regular.ttc", 0, "NotoSansCJK-Bold.ttc"),
        new("ko", "NotoSansCJK-Regular.ttc", 1, "NotoSansCJK-Bold.ttc"),
        new("zhCN", "NotoSansCJK-Regular.ttc", 2, "NotoSansCJK-Bold.ttc"),
        new("zhHK", "NotoSansCJK-Regular.ttc", 3, "NotoSansCJK-Bold.ttc"),
        new("ja", "YuGothM.ttc", 0, "YuGothB.ttc"), new("ja", "meiryo.ttc", 0, "meiryob.ttc"), new("ja", "msgothic.ttc"),
        new("ko", "malgun.ttf", 0, "malgunbd.ttf"),
        new("zhCN", "msyh.ttc", 0, "msyhbd.ttc"), new("zhCN", "simsun.ttc"),
        new("zhHK", "msjh.ttc", 0, "msjhbd.ttc"),
        new("ja", "ヒラギノ角ゴシック W4.ttc", 0, "ヒラギノ角ゴシック W7.ttc"), new("ja", "Hiragino Sans GB.ttc"),
        new("ko", "AppleSDGothicNeo.ttc"),
        new("zhCN", "PingFang.ttc"), new("zhCN", "STHeiti Medium.ttc"), new("zhCN", "Hiragino Sans GB.ttc"),
        new("zhHK", "PingFang.ttc"), new("zhHK", "STHeiti Medium.ttc"),
        new("ja", "NotoSansCJKjp-Regular.otf", 0, "NotoSansCJKjp-Bold.otf"), new("ja", "NotoSansJP-Regular.otf", 0, "NotoSansJP-Bold.otf"),
        new("ko", "NotoSansCJKkr-Regular.otf", 0, "NotoSansCJKkr-Bold.otf"), new("ko", "NotoSansKR-Regular.otf", 0, "NotoSansKR-Bold.otf"),
        new("zhCN", "NotoSansCJKsc-Regular.otf", 0, "NotoSansCJKsc-Bold.otf"), new("zhCN",
            "NotoSansSC-Regular.otf", 0, "NotoSansSC-Bold.otf"),
        new("ja", "ipagp.ttf"), new("ja", "TakaoPGothic.ttf"), new("ja", "VL-PGothic-Regular.ttf"),
        new("ja", "DroidSansFallbackFull.ttf"), new("zhHK", "DroidSansFallbackFull.ttf"), new("zhHK", "wqy-microhei.ttc"),
        new("ko", "NanumGothic.ttf", 0, "NanumGothicBold.ttf"), new("ko", "UnDotum.ttf"),
        new("zhCN", "wqy-microhei.ttc"), new("zhCN", "wqy-zenhei.ttc"), new("zhCN", "DroidSansFallbackFull.ttf"),
        new("zhCN", "Arial Unicode.ttf"),
    ];

    private static Dictionary<string, string>? _files;

    /// <summary>Opens the system's fonts one by one, starting with those for a language.</summary>
    public static IEnumerable<FontFace> For(string language, bool isBold)
    {
        _files ??= FindFiles();
        // The sort is stable and true ranks above false, so the language's choices come first in
        // list order, followed by the others as a fallback. For "ko", NotoSansCJK-Regular.ttc with
        // index 1 comes first, then malgun.ttf.
        foreach (var choice in Choices.OrderByDescending(choice => choice.language == language))
        {
            // Falls back to the regular file if the bold one isn't installed, so that the
            // characters still appear.
            var file = isBold && choice.boldFile != null && _files.ContainsKey(choice.boldFile) ? choice.boldFile : choice.file;
            if (_files.TryGetValue(file, out var path) && Open(path, choice.index) is { } face)
                yield return face;
        }
    }

    private static FontFace? Open(string path, int index)
    {
        // Damaged files can end up in the handler too: a stream that ends early throws
        // EndOfStreamException, an IOException, and an offset outside the array
        // ArgumentOutOfRangeException, an ArgumentException. Null makes For go on with the next
        // choice.
        try
        {
            using var file = File.OpenRead(path);
            return new FontFace($"{Path.GetFileName(path)} {index}", FontFile.Read(file, index));
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException
            or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning($"The font {path} can't be used: {exception.Message}");
            return null;
        }
    }

    private static Dictionary<string, string> FindFiles()
    {
        var wanted = Choices.SelectMany(choice => new[] { choice.file, choice.boldFile })
            .OfType<string>().ToHashSet(StringComparer.OrdinalIgnoreCase);
        Dictionary<string, string> found = new(StringComparer.OrdinalIgnoreCase);
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (var folder in Folders())
        {
            // EnumerateFiles would throw for a missing folder and end the whole search.
            if (!Directory.Exists(folder))
                continue;
            foreach (var path in Directory.EnumerateFiles(folder, "*", everywhere))
            {
                // The first path found for a name wins, so the order of Folders decides between
                // copies in different folders.
                if (wanted.Contains(Path.GetFileName(path)))
                    found.TryAdd(Path.GetFileName(path), path);
            }
        }
        return found;
    }

    private static IEnumerable<string> Folders()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
        {
            yield return Environment.GetFolderPath(Environment.SpecialFolder.Fonts);
            yield return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData),
                "Microsoft", "Windows", "Fonts");
        }
        else if (OperatingSystem.IsMacOS())
        {
            yield return "/System/Library/Fonts";
            yield return "/Library/Fonts";
            yield return Path.Combine(home, "Library", "Fonts");
        }
        else
        {
            // The user's own folders come first here and so take precedence over the shared ones.
            yield return Path.Combine(home, ".local", "share", "fonts");
            yield return Path.Combine(home, ".fonts");
            var shared = Environment.GetEnvironmentVariable("XDG_DATA_DIRS");
            // Searches /usr/share even if the variable leaves it out: "/opt/share" gives
            // /opt/share/fonts and /usr/share/fonts. If it is listed already, the second pass
            // changes nothing, since TryAdd keeps the first path.
            foreach (var folder in (string.IsNullOrEmpty(shared) ? "/usr/local/share:/usr/share" : shared + ":/usr/share").Split(':'))
                yield return Path.Combine(folder, "fonts");
        }
    }
}
