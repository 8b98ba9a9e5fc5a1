namespace Grimsquad.Progression;

/// <summary>The relative frequencies of small, medium and large coins from a player level on.</summary>
public readonly record struct CoinsValueAtPlayerLevel(int PlayerLevel,
    float SmallCoinFrequency, float MediumCoinFrequency, float LargeCoinFrequency)
{
    /// <summary>Returns the last row that a player level reaches, of rows in order; an empty one if there is none.</summary>
    public static CoinsValueAtPlayerLevel Find(CoinsValueAtPlayerLevel[] rows, int level)
    {
        CoinsValueAtPlayerLevel reached = default;
        foreach (var row in rows)
        {
            if (row.PlayerLevel <= level)
                reached = row;
        }
        return reached;
    }
}
