/*
 * Pairs each listed ColorIds value with a colour parsed from a hex string. AddTables fills a
 * ColorConfig with these records and makes COLOR_DEFAULT its default id, while Check passes the
 * record and id types to the shared id check.
 */
namespace Grimsquad.Content;

public sealed class ColorTable : ContentSubject
{
    /// <summary>
    /// Builds a fresh array at each call. COLOR_FULL and COLOR_COMPLETED have the same hex value
    /// but separate records, so each can change alone.
    /// </summary>
    public static ColorSpecs[] Records() =>
    [
        Named(ColorIds.COLOR_COMMON, "98A2B3"),
        Named(ColorIds.COLOR_RARE, "4C9FE0"),
        Named(ColorIds.COLOR_EPIC, "B07CE8"),
        Named(ColorIds.COLOR_GALACTIC, "FF7D5C"),
        Named(ColorIds.COLOR_DEFAULT, "F7F0E4"),
        Named(ColorIds.COLOR_FULL, "57C795"),
        Named(ColorIds.COLOR_ERROR, "E8604A"),
        Named(ColorIds.COLOR_EQUIP, "FFB83D"),
        Named(ColorIds.COLOR_UNEQUIP, "8A8FA5"),
        Named(ColorIds.COLOR_PRICE, "FFCB6B"),
        Named(ColorIds.COLOR_COMPLETED, "57C795"),
    ];

    private static ColorSpecs Named(ColorIds id, string hex) => new() { id = id, color = Color.Hex(hex) };

    internal override void AddTables(SceneObject tables) =>
        tables.Add<ColorConfig>(static table => (table.specs, table.defaultId) = (Records(), ColorIds.COLOR_DEFAULT));

    internal override void Check(ContentFaults faults) => faults.CheckIds<ColorSpecs, ColorIds>();
}
