using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Coins are worth 1, 5 and 10. A drop is worth 2 on average at the start, and nearly 10 at rank 25.</summary>
public static class CoinDrops
{
    public static readonly CoinsValueAtPlayerLevel[] ByPlayerLevel =
    [
        new(1, 75, 25, 0),
        new(3, 55, 40, 5),
        new(5, 40, 45, 15),
        new(8, 25, 50, 25),
        new(11, 15, 45, 40),
        new(15, 8, 37, 55),
        new(20, 4, 26, 70),
        new(25, 0, 10, 90),
    ];
}
