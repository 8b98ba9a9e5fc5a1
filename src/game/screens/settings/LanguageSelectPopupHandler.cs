namespace Grimsquad.Screens;

/// <summary>Lists the available languages. Choosing one rebuilds the menu and opens the settings again.</summary>
public sealed class LanguageSelectPopupHandler : GameScreen
{
    private const float Width = 400, RowHeight = 72, Gap = 12, Margin = 32;

    /// <summary>The current language's name, in that language.</summary>
    public static string CurrentName() =>
        AvailableLanguages().FirstOrDefault(static locale => locale.ShortName == Localizer.Instance.language)?.LocalName.ToUpperInvariant()
            ?? "";

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        var languages = AvailableLanguages();
        int rows = (languages.Count + 1) / 2;
        canvas.AddPopup(Localizer.text("LANGUAGE"), 2 * Width + Gap + 2 * Margin,
            PanelFace.RoofHeight + 2 * Margin + rows * (RowHeight + Gap) - Gap, panel =>
        {
            for (int i = 0; i < languages.Count; i++)
                AddLanguage(panel, languages[i],
                    Place.TopLeft(Margin + i / rows * (Width + Gap),
                        PanelFace.RoofHeight + Margin + i % rows * (RowHeight + Gap), Width, RowHeight));
        }, Close);
    }

    private void AddLanguage(SceneObject panel, LanguageName language, Place place)
    {
        bool isCurrent = language.ShortName == Localizer.Instance.language, isReadable = Fonts.CanWrite(language.LocalName);
        string name = isReadable ? language.LocalName.ToUpperInvariant() : string.Format(Localizer.text("NAME_AND_VALUE"),
            Localizer.text($"LANGUAGE_{language.ShortName.ToUpperInvariant()}"),
            string.Format(Localizer.text("LANGUAGE_NEEDS_FONT"), "Noto Sans CJK"));
        var button = panel.AddButton<DelayedButton>(name, ButtonKind.Ordinary, place, () => SetLanguage(language.ShortName),
            face => face.icon = isCurrent ? Icons.Check : null);
        button.SetState(!isCurrent && isReadable);
    }

    private void SetLanguage(string languageId)
    {
        Close();
        SettingsScreenHandler.ComeBack();
        Localizer.Instance.setLangCmd(languageId);
    }

    /// <summary>Languages that have a text table.</summary>
    private static List<LanguageName> AvailableLanguages() =>
        [.. Localizer.GetSupportedLocales().Values.Where(static locale =>
            locale.ShownInList && Resources.Load<string>($"Localization/{locale.ShortName}") != null)];
}
