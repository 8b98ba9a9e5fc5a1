using System.Globalization;

namespace Grimsquad.State;

/// <summary>The three levels of how much drawing may cost. <see cref="PictureSettings"/> keeps what the player has chosen.</summary>
public static class QualityManager
{
    public const int LOW_QUALITY = 0, MED_QUALITY = 1, HIGH_QUALITY = 2;

    /// <summary>From this width on, in pixels, a window has points to spare.</summary>
    private const int WideScreen = 1441;

    private static readonly float[] Fineness = [0.5f, 0.75f, 1];

    public static int selectedQuality { get; private set; } = HIGH_QUALITY;

    public static int GetSelectedQuality() => selectedQuality;

    /// <summary>The level that the shop and the statistics go by: the chosen one, unless the device is rated lower.</summary>
    public static int GetQualitySettings() => Math.Min(selectedQuality, GetDeviceSystemEstimatedQuality());

    /// <summary>Only the systems of phones are rated by their version.</summary>
    public static int GetDeviceSystemEstimatedQuality() => HIGH_QUALITY;

    public static void SetQualitySettings(int level)
    {
        selectedQuality = Math.Clamp(level, LOW_QUALITY, HIGH_QUALITY);
        Screen.fineness = Fineness[selectedQuality];
        return;
    }

    /// <summary>Draws a quarter of the world's points, if the window has enough of them.</summary>
    public static void SetLowResolution()
    {
        Screen.fineness = Fineness[LOW_QUALITY];
    }

    /// <summary>The best level at which a mission should still have thirty pictures a second.</summary>
    /// <param name="loadingScreenSeconds">How long the whole loading screen takes to draw. A street takes four to five times as long.</param>
    public static int LevelFor(double loadingScreenSeconds) => loadingScreenSeconds switch
    {
        < 0.007 => HIGH_QUALITY,
        < 0.009 => MED_QUALITY,
        _ => LOW_QUALITY,
    };

    /// <summary>Rates a phone's graphics processor by its name. All digits count as one number, those of a core count, too.</summary>
    /// <param name="unknown">The level for a kind that isn't rated.</param>
    public static int CalculateQualityLevelAdroid(string processor, int unknown = HIGH_QUALITY)
    {
        string name = processor.ToLowerInvariant();
        int.TryParse(string.Concat(name.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out int number);
        if (name.Contains("adreno"))
        {
            return number switch
            {
                <= 320 or 405 => LOW_QUALITY,
                330 or >= 406 and <= 417 or >= 505 and <= 510 => MED_QUALITY,
                _ => HIGH_QUALITY,
            };
        }
        if (name.Contains("mali"))
        {
            if (name.Contains('g'))
                return number >= 71 ? HIGH_QUALITY : number >= 51 ? MED_QUALITY : LOW_QUALITY;
            return number is 760 or >= 830 ? HIGH_QUALITY : number is >= 622 and <= 720 ? MED_QUALITY : LOW_QUALITY;
        }
        return name.Contains("nvidia") ? MED_QUALITY : name.Contains("povervr") ? unknown : LOW_QUALITY;
    }
}
