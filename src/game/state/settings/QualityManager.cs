using System.Globalization;

namespace Grimsquad.State;

/// <summary>The three quality levels of drawing. <see cref="PictureSettings"/> stores the player's choice.</summary>
public static class QualityManager
{
    public const int LOW_QUALITY = 0, MED_QUALITY = 1, HIGH_QUALITY = 2;

    private static readonly float[] Fineness = [0.5f, 0.75f, 1];

    public static int selectedQuality { get; private set; } = HIGH_QUALITY;

    public static int GetSelectedQuality() => selectedQuality;

    /// <summary>The quality level for the shop and statistics: the chosen one, or the device's rating if that is lower.</summary>
    public static int GetQualitySettings() => Math.Min(selectedQuality, GetDeviceSystemEstimatedQuality());

    /// <summary>The device's rating by its system version. Only phones have one.</summary>
    public static int GetDeviceSystemEstimatedQuality() => HIGH_QUALITY;

    public static void SetQualitySettings(int level)
    {
        selectedQuality = Math.Clamp(level, LOW_QUALITY, HIGH_QUALITY);
        Screen.fineness = Fineness[selectedQuality];
    }

    /// <summary>Draws a quarter of the world's pixels.</summary>
    public static void SetLowResolution() => Screen.fineness = Fineness[LOW_QUALITY];

    /// <summary>The highest quality level at which a mission should still reach 30 frames a second.</summary>
    /// <param name="loadingScreenSeconds">Seconds that the loading screen takes to draw. A street takes four to five times as long.</param>
    public static int LevelFor(double loadingScreenSeconds) => loadingScreenSeconds switch
    {
        < 0.007 => HIGH_QUALITY,
        < 0.009 => MED_QUALITY,
        _ => LOW_QUALITY,
    };

    /// <summary>Rates a phone's graphics processor by its name. All digits form one number, including those of the core count.</summary>
    /// <param name="unknown">The level for an unrated processor.</param>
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
