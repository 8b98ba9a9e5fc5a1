using System.Text.RegularExpressions;

namespace Grimsquad.State;

/// <summary>Provides the texts that players read, by id and in the player's language. A missing text is empty.</summary>
public sealed partial class Localizer
{
    private const string English = "en";
    private const string LanguageKey = "PlayerLanguage";
    private const int MostPlaceholders = 101;

    /// <summary>The longest text accepted from outside the game.</summary>
    private const int MostLettersOfOthers = 2000;

    /// <summary>Languages for developers: texts replaced by crosses, or by their ids.</summary>
    private const string Crosses = "x", Ids = "string";

    private static Localizer? instance;

    private readonly Dictionary<string, string> localizedTexts = new(StringComparer.Ordinal);

    public static Localizer Instance => instance ??= Create();

    /// <summary>The language of the loaded table.</summary>
    public string language { get; private set; } = "";

    /// <summary>The system's language. English if there is no table or font for it.</summary>
    public static string systemLanguage => LanguageName.Of(Launch.language)?.ShortName is { } own && CanBeRead(own) ? own : English;

    /// <summary>The language of a new player.</summary>
    public static string firstLanguage => systemLanguage;

    /// <summary>The language that was last chosen on this device. New profiles begin with it.</summary>
    public static string usualLanguage
    {
        get => CryptoPrefs.GetString(LanguageKey, firstLanguage);
        set => CryptoPrefs.SetString(LanguageKey, value);
    }

    public static IReadOnlyDictionary<string, LanguageName> GetSupportedLocales() => LanguageName.supportedLocales;

    public static string text(string id) => Instance.getLocalizedText(id);

    /// <summary>A name as it stands alone.</summary>
    public static string name(string id) => text(id).Split('|')[0];

    /// <summary>
    /// A name next to the word that it describes, such as "patrol" or "league". A language may have a form of its own for that, after
    /// a "|".
    /// </summary>
    public static string nameOfGroup(string id) => text(id).Split('|')[^1];

    /// <summary>
    /// A text with a number in it. The table separates its forms by "|": one and many, or one, few and many in Russian and Polish.
    /// Languages without such forms have a single one.
    /// </summary>
    public static string count(string id, int number) => Write(text(id), number);

    /// <summary>A text with a number and then a name in it, with such forms.</summary>
    public static string count(string id, int number, string name) =>
        string.Format(ChooseForm(text(id), number), Utils.FormatCount(number), name);

    /// <summary>Chooses the form that fits the number, and inserts the number.</summary>
    public static string Write(string text, int number) => string.Format(ChooseForm(text, number), Utils.FormatCount(number));

    /// <summary>Writes a date as the language does, such as "31/01/2027".</summary>
    public static string date(DateTime day) => string.Format(text("DATE"), day);

    /// <summary>Joins two sentences, either of which may be empty. Some languages have no space between sentences.</summary>
    public static string Join(string first, string second) =>
        first == "" || second == "" ? first + second : string.Format(text("TWO_SENTENCES"), first, second);

    /// <summary>Joins items with the language's own comma, and the last one with its "and".</summary>
    public static string List(params IEnumerable<string> things)
    {
        string[] all = [.. things];
        return all.Length < 2 ? string.Concat(all) : string.Format(text("LAST_THING"),
            all[..^1].Aggregate(static (first, next) => string.Format(text("TWO_THINGS"), first, next)), all[^1]);
    }

    /// <summary>
    /// A text from outside, such as the publisher: either the id of one of the game's texts, or a text of its own, which may be shortened.
    /// </summary>
    public static string textOrOwn(string idOrText) =>
        Instance.hasLocalizationFor(idOrText) ? text(idOrText) : idOrText.Length > MostLettersOfOthers
            ? $"{idOrText.AsSpan(0, MostLettersOfOthers)}…"
        : idOrText;

    public string getLocalizedText(string id) => localizedTexts.GetValueOrDefault(id, "").Replace("\\n", "\n").Replace("\\N", "\n");

    public bool hasLocalizationFor(string id) => localizedTexts.ContainsKey(id);

    /// <summary>The first id that has the given text, or null.</summary>
    public string? getLocalizedTextId(string text) => localizedTexts.FirstOrDefault(entry => entry.Value == text).Key;

    /// <summary>Replaces each {ID} by its text, which may contain further ids.</summary>
    [ExternalOnly]
    public static string LocalizeBracketsText(string text)
    {
        for (int i = 0; i < MostPlaceholders; i++)
        {
            var found = Placeholder().Match(text);
            if (!found.Success)
                return text;
            text = text[..found.Index] + Localizer.text(found.Groups[1].Value) + text[(found.Index + found.Length)..];
        }
        Debug.LogError("Error while translating multiple strings");
        return text;
    }

    /// <summary>
    /// Loads a language and saves it as the player's choice. Without a table or font for it, the system's language is used. English
    /// replaces missing and empty texts.
    /// </summary>
    public void loadStrings(string languageId)
    {
        language = Fonts.language = languageId;
        var own = ReadTable(CanBeRead(languageId) ? languageId : systemLanguage);
        GameData.Find()?.SetPlayerLanguage(languageId);
        Dictionary<string, string> english = [];
        foreach (var (id, text) in ReadTable(English))
            english[id] = text;
        localizedTexts.Clear();
        foreach (var (id, text) in own.Concat(english.Where(entry => !localizedTexts.ContainsKey(entry.Key))))
            localizedTexts[id] = languageId == Crosses ? "XXXX"
                : languageId == Ids ? id : text != "" ? text : english.GetValueOrDefault(id, "");
        NumberFormat.Learn(localizedTexts.GetValueOrDefault("NUMBER_SAMPLE", ""));
    }

    /// <summary>Loads the profile's language, unless it is loaded. A language chosen during a mission waits for this.</summary>
    public void LoadPlayersLanguage()
    {
        if (GameData.Find() is { Player: { } player } game && (player.language == "" || player.language != language))
            loadStrings(game.GetPlayerLanguage());
    }

    /// <summary>Changes the language and reloads the menu.</summary>
    public void setLangCmd(string languageId)
    {
        loadStrings(languageId);
        GameData.Instance.EditPlayer().RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
    }

    /// <summary>
    /// The ids and texts of a language's table, in order. After a header, each line holds an id and its text, separated by ";".
    /// </summary>
    public static IEnumerable<KeyValuePair<string, string>> ReadTable(string languageId) => Read(Table(languageId) ?? "");

    private static string ChooseForm(string text, int number)
    {
        string[] forms = text.Split('|');
        return forms[Math.Min(FormFor(Math.Abs((long)number)), forms.Length - 1)];
    }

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
        created.loadStrings(GameData.Find()?.GetPlayerLanguage() ?? systemLanguage);
        return created;
    }

    private static bool CanBeRead(string? languageId) => languageId != null && Table(languageId) != null
        && GetSupportedLocales().Values.All(
            locale => locale.ShortName != languageId || !locale.ShownInList || Fonts.CanWrite(locale.LocalName));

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

    [ExternalOnly]
    [GeneratedRegex(@"\{(.*?)\}")]
    private static partial Regex Placeholder();
}
