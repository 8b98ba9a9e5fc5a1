namespace Grimsquad.Progression;

/// <summary>The relative frequencies of small, medium and large coins from a player level on.</summary>
public readonly record struct CoinsValueAtPlayerLevel(int PlayerLevel,
    float SmallCoinFrequency, float MediumCoinFrequency, float LargeCoinFrequency)
{
    /// <summary>Returns the row for a player level. The rows are in order, and the first one is also for all lower levels.</summary>
    public static CoinsValueAtPlayerLevel Find(CoinsValueAtPlayerLevel[] rows, int level)
    {
        int row = rows.Length - 1;
        while (row > 0 && rows[row].PlayerLevel > level)
            row--;
        return rows[row];
    }
}
