/*
 * Fills a rectangle with ten written log lines, each with time, source, text and a count of
 * repeats. Build goes through Lines from the top and gives each a row of fixed height with its
 * columns at fixed distances. The colour in the table is also the only mark of how serious a line
 * is.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The log: when, who, what. What repeats is counted, a command and its answer stand out.</summary>
internal static class ConsoleLog
{
    /// <summary>
    /// Ten rows take 286. With the 9 above them they leave another 9 below in the 304 that
    /// ConsoleSample gives the log.
    /// </summary>
    private const float Height = 28.6f;

    private static readonly Lettering Plain = new(18, FontWeight.Medium), Strong = new(18, FontWeight.SemiBold);

    private static readonly (string time, string source, string text, string count, Color color)[] Lines =
    [
        ("21:14:07.312", "Mission", "Mission 21 begins in Old Town, seed 7", "", Look.Bone),
        ("21:14:07.958", "Ground", "Baked in 41 ms, 1 204 corners", "", Look.Bone),
        ("21:14:12.004", "Horde", "Wave 1: 12 of them, from the north", "", Look.Bone),
        ("21:14:19.870", "Console", "godModeCmd 1", "", Look.Sky),
        ("21:14:19.871", "Console", "God mode is on", "", Look.Mint),
        ("21:14:26.402", "Frames", "A frame took 41.7 ms", "×3", Look.Lamp),
        ("21:14:31.118", "Shop", "No price for battle_pass", "", Look.Brick),
        ("21:14:33.540", "Horde", "Wave 2: 14 of them, from the east", "", Look.Bone),
        ("21:14:38.215", "Mission", "Restart the pumps: 2 of 3", "", Look.Bone),
        ("21:14:40.006", "Memory", "Collected 12.4 MB in 1.8 ms", "×9", Look.Bone),
    ];

    public static void Build(SceneObject log)
    {
        log.AddBox(Place.Fill(), Look.Well, 8);
        for (int i = 0; i < Lines.Length; i++)
        {
            var (time, source, text, count, color) = Lines[i];
            // Seriousness is read from the colour, so an entry in Lamp or Brick gets a faint
            // ground of that colour, and a warning in another colour would get none.
            bool isTrouble = color == Look.Lamp || color == Look.Brick;
            var line = log.AddBox(Place.AlongTop(9 + i * Height, Height), isTrouble ? color.WithAlpha(0.13f) : Color.Clear, 0).sceneObject;
            // Digits of equal width keep the times in a straight column.
            line.AddText(time, Plain, Place.Left(16, 0), Look.Faint).hasEvenDigits = true;
            line.AddText(source, Plain, Place.Left(150, 0), Look.Soft);
            line.AddText(text, Strong, Place.Left(244, 0), color).hasEvenDigits = true;
            line.AddText(count, Strong, Place.Right(16, 0), Look.Soft);
        }
    }
}
