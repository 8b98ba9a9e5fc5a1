using System.Text.RegularExpressions;

namespace Grimsquad.Content;

/// <summary>Compares the text tables of all languages with the English one, and prepares them for translators.</summary>
public static partial class TextTables
{
    private const string English = "en", Header = "id;text";

    private static IEnumerable<LanguageName> locales => Localizer.GetSupportedLocales().Values.Where(static locale => locale.ShownInList);

    /// <summary>
    /// Checks that each text has one separator, the placeholders of the English text, and only characters that a font has. Missing texts
    /// are no fault: they wait for a translator.
    /// </summary>
    internal static void Check(ContentFaults faults)
    {
        var english = ReadTexts(English);
        foreach (var locale in locales)
        {
            string language = locale.ShortName;
            foreach (string row in Rows(Resources.Load<string>($"Localization/{language}") ?? "")
                .Where(static row => row.Count(static letter => letter == ';') != 1))
                faults.Add($"In \"{language}\" one \";\" has to part id and text: {row}");
            var texts = ReadTexts(language);
            foreach (string id in texts.Keys.Where(id => HasOtherPlaceholders(texts[id], english.GetValueOrDefault(id, ""))))
                faults.Add($"The text {id} has other placeholders than \"{english.GetValueOrDefault(id, "")}\" in \"{language}\".");
            string unwritable = string.Concat(texts.SelectMany(static text => text.Value.EnumerateRunes()).Distinct()
                .Select(static rune => rune.ToString()).Where(static letter => !Fonts.CanWrite(letter)));
            if (unwritable != "" && Fonts.CanWrite(locale.LocalName))
                faults.Add($"No font has these characters of \"{language}\": {unwritable}");
        }
    }

    /// <summary>
    /// Gives each table in a folder the ids of the English one, in its order, and removes all others. Missing texts get an empty line.
    /// Reports what is left to translate.
    /// </summary>
    public static void Prepare(string folder, TextWriter report)
    {
        var english = Parse(File.ReadAllText(FileOf(English)));
        foreach (string language in locales.Select(static locale => locale.ShortName).Where(static language => language != English))
        {
            var texts = File.Exists(FileOf(language)) ? Parse(File.ReadAllText(FileOf(language))) : [];
            foreach (string task in Compare(english, texts))
                report.WriteLine($"{language}: {task}");
            SafeFile.Write(FileOf(language),
                string.Join('\n', [Header, .. english.Keys.Select(id => $"{id};{texts.GetValueOrDefault(id, "")}"), ""]));
        }

        string FileOf(string language) => Path.Combine(folder, $"{language}.txt");
    }

    private static IEnumerable<string> Compare(Dictionary<string, string> english, Dictionary<string, string> texts)
    {
        foreach (var (id, text) in english)
        {
            string own = texts.GetValueOrDefault(id, "");
            if (own == "" && text != "")
                yield return $"The text {id} (\"{text}\") is missing";
            else if (HasOtherPlaceholders(own, text))
                yield return $"The text {id} has other placeholders than \"{text}\"";
        }
        foreach (string id in texts.Keys.Where(id => !english.ContainsKey(id)))
            yield return $"The text {id}, which English doesn't have, is left over";
    }

    /// <summary>Empty texts are skipped: the game shows the English text for them.</summary>
    private static bool HasOtherPlaceholders(string own, string english) => own != "" && english != ""
        && !PlaceholdersOf(own).SetEquals(PlaceholdersOf(english));

    /// <summary>The date format after ":" is left out, since each language has its own.</summary>
    private static HashSet<string> PlaceholdersOf(string text) =>
        [.. Placeholder().Matches(text).Select(static found => found.Value.Split(':')[0].TrimEnd('}'))];

    private static Dictionary<string, string> ReadTexts(string language) => Parse(Resources.Load<string>($"Localization/{language}") ?? "");

    /// <summary>If an id occurs twice, the last text counts, as in the game.</summary>
    private static Dictionary<string, string> Parse(string table)
    {
        Dictionary<string, string> texts = [];
        foreach (string row in Rows(table))
        {
            int end = row.IndexOf(';');
            if (end >= 0)
                texts[row[..end]] = row[(end + 1)..];
        }
        return texts;
    }

    private static IEnumerable<string> Rows(string table) =>
        table.Split('\n').Skip(1).Select(static row => row.TrimEnd('\r')).Where(static row => row != "");

    [GeneratedRegex(@"\{.*?\}|</?\w+(=[^>]*)?>")]
    private static partial Regex Placeholder();
}
