/*
 * Maps currency codes to icons, each drawn by a static function from strokes given as x, y pairs,
 * with y growing downwards. GetIcon returns null for a code that isn't in the table. Shapes that
 * several icons need come from shared icon sets or from the helpers R, B and Bow.
 */
namespace Grimsquad.Widgets;

/// <summary>Icons for the currencies of real money.</summary>
public static class CurrencyIcons
{
    private static readonly IconSet
        Dollar = new(static p =>
        {
            p.Edge(17, 8, 15, 5.8f, 9, 5.8f, 7, 7.8f, 7, 10, 9, 12, 15, 12, 17, 14, 17, 16.2f, 15, 18.2f, 9, 18.2f, 7, 16);
            p.Edge(12, 2.8f, 12, 21.2f);
        }),
        Shilling = new(static p =>
        {
            p.Edge(9.5f, 4, 3.5f, 20);
            p.Edge(11.5f, 9.5f, 20.5f, 9.5f);
            p.Edge(11.5f, 14.5f, 20.5f, 14.5f);
        });

    /// <summary>
    /// Must stay below Dollar and Shilling: static fields are initialised in textual order, so
    /// entries placed above them would store null.
    /// </summary>
    private static readonly Dictionary<string, IconSet> Icons = new()
    {
        ["CNR"] = new(static p =>
        {
            p.Edge(5.5f, 4, 12, 12.5f, 18.5f, 4);
            p.Edge(12, 12.5f, 12, 20.5f);
            p.Edge(7, 12.5f, 17, 12.5f);
            p.Edge(7, 16.3f, 17, 16.3f);
        }),
        ["INR"] = new(static p =>
        {
            p.Edge(6, 4, 18, 4);
            p.Edge(6, 8.5f, 18, 8.5f);
            p.Edge(6, 4, 10, 4, 13, 5.4f, 14, 8.5f, 13, 11.6f, 10, 13, 6, 13, 14.5f, 20.5f);
        }),
        ["IDR"] = new(static p =>
        {
            R(p, 2.5f);
            p.Edge(14, 10, 14, 21.5f);
            Bow(p, 14, 10, 18.5f, 7);
        }),
        ["TWD"] = Dollar,
        ["VND"] = new(static p =>
        {
            p.Ring(10.5f, 13, 4.5f);
            p.Edge(15, 3.5f, 15, 17.5f);
            p.Edge(11.5f, 6.3f, 18.5f, 6.3f);
            p.Edge(6, 21, 16, 21);
        }),
        ["THB"] = new(static p =>
        {
            B(p, 7, 1);
            // These strokes only touch the letter's top at 5 and bottom at 19, so its inside stays
            // open.
            p.Edge(11.5f, 2.5f, 11.5f, 5);
            p.Edge(11.5f, 19, 11.5f, 21.5f);
        }),
        ["PHP"] = new(static p =>
        {
            p.Edge(8, 20, 8, 4);
            // The bow spans 4 to 13.5, so both bars cross it, and they run past its right side at
            // 16.5.
            Bow(p, 8, 4, 13.5f, 8.5f);
            p.Edge(4.5f, 7.2f, 20, 7.2f);
            p.Edge(4.5f, 10.4f, 20, 10.4f);
        }),
        ["MYR"] = new(static p =>
        {
            R(p, 2);
            p.Edge(13, 19, 13, 5, 17.3f, 12.5f, 21.6f, 5, 21.6f, 19);
        }),
        ["KES"] = Shilling,
        ["NGN"] = new(static p =>
        {
            p.Edge(6.5f, 20, 6.5f, 4, 17.5f, 20, 17.5f, 4);
            p.Edge(3, 10.2f, 21, 10.2f);
            p.Edge(3, 13.8f, 21, 13.8f);
        }),
        ["USD"] = Dollar,
        ["UGX"] = Shilling,
        ["ETB"] = new(static p =>
        {
            B(p, 3, 0.8f);
            p.Edge(15.5f, 10, 15.5f, 19);
            p.Edge(15.5f, 13.5f, 17.5f, 11, 20.5f, 10.4f);
        }),
        ["IRR"] = new(static p =>
        {
            R(p, 4);
            p.Edge(16, 4, 16, 17, 18, 19);
        }),
    };

    [ExternalOnly] public static IReadOnlyCollection<string> currencies => Icons.Keys;

    /// <param name="currency">The currency's code, such as "KES".</param>
    public static IconSet? GetIcon(string currency) => Icons.GetValueOrDefault(currency);

    /// <summary>
    /// The letter is 7 units wide from its stem at x: with x = 2.5 it ends at 9.5, which leaves
    /// room for a second letter at 14.
    /// </summary>
    private static void R(IconPen p, float x)
    {
        p.Edge(x, 19, x, 5);
        // With x = 2.5, the bow runs right along y = 5 to x = 7, bends through (8.8, 5.8) to its
        // outer side at 9.5, and returns along y = 12.2 to the stem.
        Bow(p, x, 5, 12.2f, 7);
        p.Edge(x + 3.2f, 12.2f, x + 7, 19);
    }

    /// <summary>
    /// The factor wide scales only the bows, not the height: 0.8 gives widths of 6.8 and 8, so with
    /// x = 3 the letter ends at 11.
    /// </summary>
    private static void B(IconPen p, float x, float wide)
    {
        p.Edge(x, 5, x, 19);
        Bow(p, x, 5, 11.8f, 8.5f * wide);
        Bow(p, x, 11.8f, 19, 10 * wide);
    }

    /// <summary>Draws a bow from a stem to the right and back.</summary>
    private static void Bow(IconPen p, float x, float from, float to, float width) =>
        p.Edge(x, from, x + width - 2.5f, from, x + width - 0.7f, from + 0.8f,
            x + width, from + 2.5f, x + width, to - 2.5f, x + width - 0.7f, to - 0.8f, x + width - 2.5f, to, x, to);
}
