namespace Grimsquad.Core;

/// <summary>A language of the game.</summary>
/// <param name="ShortName">The name of its table, which is also saved.</param>
/// <param name="LocalName">The language's name in the language itself.</param>
public sealed record LanguageName(string ShortName, string LocalName, bool ShownInList = true)
{
    /// <summary>The languages by the system's name for them.</summary>
    public static readonly IReadOnlyDictionary<string, LanguageName> supportedLocales =
        new Dictionary<string, LanguageName>(StringComparer.OrdinalIgnoreCase)
        {
            ["en"] = new("en", "English"), ["fr"] = new("fr", "Français"), ["it"] = new("it", "Italiano"), ["de"] = new("de", "Deutsch"),
            ["es"] = new("es", "Español"), ["pt"] = new("pt", "Português"), ["zh"] = new("zhCN", "Chinese", ShownInList: false),
            ["zh-CN"] = new("zhCN", "简体中文"), ["zh-TW"] = new("zhHK", "繁體中文"), ["ko"] = new("ko", "한국어"),
            ["ja"] = new("ja", "日本語"), ["ru"] = new("ru", "Pусский"), // the P is a Latin letter
            ["pl"] = new("pl", "Polski"),
        };

    private static readonly string[] Traditional = ["-TW", "-HK", "-MO", "-Hant"];

    /// <summary>
    /// Finds a language by the system's name for it. Hong Kong and Macau use traditional characters, like Taiwan. Some systems name the
    /// script instead of the region.
    /// </summary>
    public static LanguageName? Of(string system) =>
        system.StartsWith("zh-", StringComparison.OrdinalIgnoreCase)
        && Array.Exists(Traditional, mark => system.Contains(mark, StringComparison.OrdinalIgnoreCase))
            ? supportedLocales["zh-TW"]
            : supportedLocales.GetValueOrDefault(system) ?? supportedLocales.GetValueOrDefault(system.Split('-')[0]);
}
