namespace Grimsquad.Screens;

/// <summary>
/// Lists the available languages. Choosing one rebuilds the menu and opens the settings again. A mission keeps its language until the next
/// scene, so that it never shows two.
/// </summary>
public sealed class LanguageSelectPopupHandler : GameScreen
{
    private static string chosen => GameData.Instance.GetPlayerLanguage();

    /// <summary>The chosen language's name, in that language.</summary>
    public static string CurrentName() =>
        AvailableLanguages().FirstOrDefault(static locale => locale.ShortName == chosen)?.LocalName.ToUpperInvariant() ?? "";

    /// <summary>Says in the chosen language that it waits for the end of the mission; empty if the game already speaks it.</summary>
    public static string TellWhen() => chosen == Localizer.Instance.language ? ""
        : Localizer.ReadTable(chosen).FirstOrDefault(static entry => entry.Key == "LANGUAGE_LATER").Value ?? "";

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        var languages = AvailableLanguages();
        canvas.AddPopup(Localizer.text("LANGUAGE"), 876, panel => panel.AddLine(Place.AlongTop(0, 0), SettingsRows.Gap, columns =>
        {
            foreach (var half in languages.Chunk((languages.Count + 1) / 2))
                columns.AddColumn(Place.Left(0, 0), SettingsRows.Gap, column => Array.ForEach(half, each => AddLanguage(column, each)))
                    .Grow();
        }), Close);
    }

    private void AddLanguage(SceneObject column, LanguageName language)
    {
        bool isCurrent = language.ShortName == chosen, isReadable = Fonts.CanWrite(language.LocalName);
        string name = isReadable ? language.LocalName.ToUpperInvariant() : string.Format(Localizer.text("NAME_AND_VALUE"),
            Localizer.text($"LANGUAGE_{language.ShortName.ToUpperInvariant()}"),
            string.Format(Localizer.text("LANGUAGE_NEEDS_FONT"), "Noto Sans CJK"));
        var button = column.AddButton<DelayedButton>(name, ButtonKind.Ordinary, Place.AlongTop(0, 72),
            () => SetLanguage(language.ShortName), face => face.icon = isCurrent ? Icons.Check : null);
        button.SetState(!isCurrent && isReadable);
    }

    private void SetLanguage(string languageId)
    {
        Close();
        if (MenuStateManager.Instance != null)
        {
            SettingsScreenHandler.ComeBack();
            Localizer.Instance.setLangCmd(languageId);
            return;
        }
        GameData.Instance.SetPlayerLanguage(languageId);
        SettingsScreenHandler.Reopen();
    }

    /// <summary>Languages that have a text table.</summary>
    private static List<LanguageName> AvailableLanguages() =>
        [.. Localizer.GetSupportedLocales().Values.Where(static locale =>
            locale.ShownInList && Resources.Load<string>($"Localization/{locale.ShortName}") != null)];
}
