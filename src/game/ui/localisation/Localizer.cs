namespace Grimsquad.UI;

/// <summary>Gives the texts that players read, by their ids. An id without a text gives an empty one.</summary>
public sealed class Localizer
{
    private readonly Dictionary<string, string> localizedTexts = new(StringComparer.Ordinal);

    private Localizer() => loadStrings("en");

    public static Localizer Instance { get; } = new();

    public static string text(string id) => Instance.getLocalizedText(id);

    public string getLocalizedText(string id) => localizedTexts.GetValueOrDefault(id, "").Replace("\\n", "\n").Replace("\\N", "\n");

    public bool hasLocalizationFor(string id) => localizedTexts.ContainsKey(id);

    /// <summary>Reads a table: a header, then an id and its text on each line, with ";" between them.</summary>
    public void loadStrings(string languageId)
    {
        localizedTexts.Clear();
        foreach (string row in (Resources.Load<string>($"Localization/{languageId}") ?? "").Split('\n').Skip(1))
        {
            string[] pieces = row.Split(';');
            if (pieces.Length > 1)
                localizedTexts[pieces[0]] = pieces[1].TrimEnd('\r');
        }
    }
}
