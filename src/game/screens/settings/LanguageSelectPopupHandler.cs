namespace Grimsquad.Screens;

/// <summary>The languages that the game speaks. Choosing one builds the menu anew.</summary>
public sealed class LanguageSelectPopupHandler : GameScreen
{
    private const float RowHeight = 72, Gap = 10;

    /// <summary>That of the language in use, in itself.</summary>
    public static string CurrentName() => Spoken().FirstOrDefault(static locale => locale.ShortName == Localizer.Instance.language)?.LocalName ?? "";

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        var languages = Spoken();
        canvas.AddPopup(Localizer.text("LANGUAGE"), 640, PanelFace.RoofHeight + 64 + languages.Count * (RowHeight + Gap) - Gap, panel =>
        {
            for (int i = 0; i < languages.Count; i++)
                AddLanguage(panel, languages[i], PanelFace.RoofHeight + 32 + i * (RowHeight + Gap));
        }, Close);
    }

    private void AddLanguage(SceneObject panel, LanguageName language, float y)
    {
        bool isCurrent = language.ShortName == Localizer.Instance.language, isReadable = Fonts.CanWrite(language.LocalName);
        string name = isReadable ? language.LocalName : $"{language.ShortName}: {string.Format(Localizer.text("LANGUAGE_NEEDS_FONT"), "Noto Sans CJK")}";
        var button = panel.AddButton<DelayedButton>(name, ButtonKind.Ordinary, Place.AlongTop(y, RowHeight, 32, 32), () => SetLanguage(language.ShortName), face => face.icon = isCurrent ? Icons.Check : null);
        button.SetState(!isCurrent && isReadable);
    }

    private void SetLanguage(string languageId)
    {
        Close();
        Localizer.Instance.setLangCmd(languageId);
    }

    /// <summary>Those that there are texts for.</summary>
    private static List<LanguageName> Spoken() =>
        [.. Localizer.GetSupportedLocales().Values.Where(static locale => locale.ShownInList && Resources.Load<string>($"Localization/{locale.ShortName}") != null)];
}
