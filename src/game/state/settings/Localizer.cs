using System.Text.RegularExpressions;

namespace Grimsquad.State;

/// <summary>A language that the game may come in.</summary>
/// <param name="ShortName">That of its table, and how it is saved.</param>
/// <param name="LocalName">Its name in itself.</param>
public sealed record LanguageName(string ShortName, string LocalName, bool ShownInList = true);

/// <summary>Gives the texts that players read, by their ids, in the player's language. An id without a text gives an empty one.</summary>
public sealed partial class Localizer
{
    private const string English = "en", Chinese = "zhCN";
    private const int MostPlaceholders = 101;

    /// <summary>A longer text from outside is a mistake.</summary>
    private const int MostLettersOfOthers = 2000;

    /// <summary>Languages for developers: every text is marked, or is its own id.</summary>
    private const string Crosses = "x", Ids = "string";

    /// <summary>By the system's language.</summary>
    private static readonly Dictionary<string, LanguageName> supportedLocales = new(StringComparer.OrdinalIgnoreCase)
    {
        ["en"] = new("en", "English"), ["fr"] = new("fr", "Français"), ["it"] = new("it", "Italiano"), ["de"] = new("de", "Deutsch"),
        ["es"] = new("es", "Español"), ["pt"] = new("pt", "Português"), ["zh"] = new("zhCN", "Chinese", ShownInList: false),
        ["zh-CN"] = new("zhCN", "简体中文"), ["zh-TW"] = new("zhHK", "繁體中文"), ["ko"] = new("ko", "한국어"), ["ja"] = new("ja", "日本語"),
        ["ru"] = new("ru", "Pусский"), // its P is the Latin one
        ["pl"] = new("pl", "Polski"),
    };

    private static readonly string[] Traditional = ["-TW", "-HK", "-MO", "-Hant"];

    private static Localizer? instance;

    private readonly Dictionary<string, string> localizedTexts = new(StringComparer.Ordinal);

    public static Localizer Instance => instance ??= Create();

    /// <summary>That of the table in use.</summary>
    public string language { get; private set; } = "";

    /// <summary>The system's language, else the one that the settings name; English, where there is no table or no font for them.</summary>
    public static string systemLanguage => Array.Find([LocaleOf(Launch.language)?.ShortName, SWRVE.GetResourceAttribute("Language", "ForOthers", Chinese)], CanBeRead) ?? English;

    /// <summary>What a new player reads, until he chooses.</summary>
    public static string firstLanguage => systemLanguage;

    public static IReadOnlyDictionary<string, LanguageName> GetSupportedLocales() => supportedLocales;

    public static string text(string id) => Instance.getLocalizedText(id);

    /// <summary>
    /// A text with a number in it. Its forms stand in the table with "|" between them: for one and for more, in Russian and Polish for one, few and many;
    /// a language that needs none has a single one.
    /// </summary>
    public static string count(string id, int number) => Write(text(id), number);

    /// <summary>Puts a number into whichever of a text's forms it takes.</summary>
    public static string Write(string text, int number)
    {
        string[] forms = text.Split('|');
        return string.Format(forms[Math.Min(FormFor(Math.Abs((long)number)), forms.Length - 1)], Utils.FormatCount(number));
    }

    /// <summary>Two sentences, of which either may be missing. Some languages have no space between them.</summary>
    public static string Join(string first, string second) => first == "" || second == "" ? first + second : string.Format(text("TWO_SENTENCES"), first, second);

    /// <summary>Things one after the other, with the language's own comma between them.</summary>
    public static string List(params IEnumerable<string> things) => things.DefaultIfEmpty("").Aggregate(static (all, next) => string.Format(text("TWO_THINGS"), all, next));

    /// <summary>What somebody outside, such as the publisher, has to say: he names a text of the game by its id, or brings his own words, within reason.</summary>
    public static string textOrOwn(string idOrText) =>
        Instance.hasLocalizationFor(idOrText) ? text(idOrText) : idOrText.Length > MostLettersOfOthers ? $"{idOrText.AsSpan(0, MostLettersOfOthers)}…" : idOrText;

    public string getLocalizedText(string id) => localizedTexts.GetValueOrDefault(id, "").Replace("\\n", "\n").Replace("\\N", "\n");

    public bool hasLocalizationFor(string id) => localizedTexts.ContainsKey(id);

    /// <summary>The first id with a text, or none.</summary>
    public string? getLocalizedTextId(string text) => localizedTexts.FirstOrDefault(entry => entry.Value == text).Key;

    /// <summary>Puts the text of each {ID} in its place. What comes in so may hold others.</summary>
    public static string LocalizeBracketsText(string text)
    {
        for (int i = 0; i < MostPlaceholders; i++)
        {
            var found = Placeholder().Match(text);
            if (!found.Success)
                return text;
            text = text[..found.Index] + Localizer.text(found.Groups[1].Value) + text[(found.Index + found.Length)..];
        }
        Log.Error("Error while translating multiple strings");
        return text;
    }

    /// <summary>
    /// Takes over a language and saves it as the player's. Without a table for it, or a font, it is the system's. Texts that are empty there are in English; those that are missing stay
    /// empty, unless the settings say otherwise.
    /// </summary>
    public void loadStrings(string languageId)
    {
        language = Fonts.language = languageId;
        var own = ReadTable(CanBeRead(languageId) ? languageId : systemLanguage);
        GameData.Instance?.SetPlayerLanguage(languageId);
        Dictionary<string, string> english = [];
        foreach (var (id, text) in ReadTable(English))
            english[id] = text;
        localizedTexts.Clear();
        foreach (var (id, text) in own.Concat(english.Where(entry => !localizedTexts.ContainsKey(entry.Key))))
            localizedTexts[id] = languageId == Crosses ? "XXXX" : languageId == Ids ? id : text != "" ? text : english.GetValueOrDefault(id, "");
        Notation.Learn(localizedTexts.GetValueOrDefault("NUMBER_SAMPLE", ""));
    }

    /// <summary>Changes the language. What is on the screen is built anew.</summary>
    public void setLangCmd(string languageId)
    {
        loadStrings(languageId);
        GameData.Instance.Player.RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
    }

    /// <summary>The ids and texts of a language's table, in its order: behind a header, an id and its text on each line, with ";" between them.</summary>
    public static IEnumerable<KeyValuePair<string, string>> ReadTable(string languageId) => Read(Table(languageId) ?? "");

    private static int FormFor(long number)
    {
        bool isFew = number % 10 is >= 2 and <= 4 && number % 100 is < 12 or > 14;
        return Instance.language switch
        {
            "ru" => number % 10 == 1 && number % 100 != 11 ? 0 : isFew ? 1 : 2,
            "pl" => number == 1 ? 0 : isFew ? 1 : 2,
            "fr" or "pt" => number < 2 ? 0 : 1,
            _ => number == 1 ? 0 : 1,
        };
    }

    private static Localizer Create()
    {
        var created = new Localizer();
        created.loadStrings(GameData.Instance?.GetPlayerLanguage() ?? systemLanguage);
        return created;
    }

    /// <summary>Hong Kong and Macau write as Taiwan does; some systems name the script itself.</summary>
    internal static LanguageName? LocaleOf(string system) => system.StartsWith("zh-", StringComparison.OrdinalIgnoreCase) && Array.Exists(Traditional, mark => system.Contains(mark, StringComparison.OrdinalIgnoreCase))
        ? supportedLocales["zh-TW"] : supportedLocales.GetValueOrDefault(system) ?? supportedLocales.GetValueOrDefault(system.Split('-')[0]);

    private static bool CanBeRead(string? languageId) => languageId != null && Table(languageId) != null
        && supportedLocales.Values.All(locale => locale.ShortName != languageId || !locale.ShownInList || Fonts.CanWrite(locale.LocalName));

    private static string? Table(string languageId) => languageId == "" ? null : Resources.Load<string>($"Localization/{languageId}");

    private static IEnumerable<KeyValuePair<string, string>> Read(string table)
    {
        foreach (string row in table.Split('\n').Skip(1))
        {
            string[] pieces = row.Split(';');
            if (pieces.Length > 1)
                yield return new(pieces[0], pieces[1].Replace("\r", ""));
        }
    }

    [GeneratedRegex(@"\{(.*?)\}")]
    private static partial Regex Placeholder();
}
