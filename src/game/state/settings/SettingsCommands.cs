/*
 * Offers commands that switch language and picture quality, next to some that only report. Each
 * entry of the list pairs a name with a delegate, which returns the sentence to show or throws a
 * CommandFault. Quality goes straight to QualityManager and past PictureSettings, so nothing is
 * written to Preferences and the next PictureSettings.Apply brings back the stored level.
 */
namespace Grimsquad.State;

/// <summary>Commands that change language and picture for this run.</summary>
internal sealed class SettingsCommands : CommandSet
{
    /// <summary>
    /// Indexed by quality level, so the order must follow LOW_QUALITY = 0 to HIGH_QUALITY = 2.
    /// </summary>
    private static readonly string[] Levels = ["low", "medium", "high"];

    private static string quality => $"The quality is {Levels[QualityManager.selectedQuality]}";

    public override Command[] commands =>
    [
        new("setLangCmd", "Another language", [new("id", "such as de")], static args =>
        {
            // Looked up before the switch, so an unknown id leaves the language as it was.
            if (Resources.Load<string>($"Localization/{args.Trim()}") == null)
            {
                // Several locales may share a short name; Distinct lists it once.
                var known = Localizer.GetSupportedLocales().Values.Select(static locale => locale.ShortName).Distinct();
                throw new CommandFault($"There is no language \"{args}\". There are: {string.Join(", ", known)}.");
            }
            Localizer.Instance.setLangCmd(args.Trim());
            return $"The language is {args.Trim()}";
        }) { savesProfile = true, present = static () => Localizer.Instance.language },
        new("setLowQualityCmd", "Draws the world coarsely", [],
            static _ => SetQuality(QualityManager.LOW_QUALITY)) { present = static () => Levels[QualityManager.selectedQuality] },
        new("setHighQualityCmd", "Draws the world finely", [],
            static _ => SetQuality(QualityManager.HIGH_QUALITY)) { present = static () => Levels[QualityManager.selectedQuality] },
        new("setLowResolution", "Draws the world with a quarter of its points", [], static _ =>
        {
            // This changes the fineness but not selectedQuality, so the other commands go on
            // naming the earlier level.
            QualityManager.SetLowResolution();
            // Read back from the screen, because the request alone does not prove that fewer
            // points are drawn.
            return Screen.fineness < 1 ? "The world is drawn with a quarter of its points" : "This window has too few points for that";
        }),
        new("logQualityLevels", "The quality now, and what this device is rated", [],
            static _ => $"{quality}; this device is rated {Levels[QualityManager.GetDeviceSystemEstimatedQuality()]}"),
        new("calculateQualityLevel", "What a phone's graphics processor is rated", [new("name", "such as Adreno 330")], static args =>
            $"{args} is rated {Levels[QualityManager.CalculateQualityLevelAdroid(args)]}"),
        new("getSVNRevisionCmd", "Which build this is", [], static _ => SVNRevision.Describe()),
        new("dirCmd", "Where profile and settings lie", [], static _ => Folders.data),
    ];

    private static string SetQuality(int level)
    {
        // Set first, since the returned sentence reads the level that QualityManager kept after
        // clamping.
        QualityManager.SetQualitySettings(level);
        return quality;
    }
}
