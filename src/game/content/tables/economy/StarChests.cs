using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>
/// The chests for collected stars. At first every successful mission brings one, later every second. Towards the end there is one for every
/// six stars.
/// </summary>
public static class StarChests
{
    public static readonly List<StarsRewardChest> All =
    [
        .. Small(3), new(6, Chests.MediumChest), .. Small(9, 12, 15, 18), .. Small(21, 24, 27, 30, 33), new(36, Chests.MediumChest),
        .. Small(39, 42, 45, 48, 51), new(54, Chests.MediumChest), .. Small(57, 60, 63, 66), new(72, Chests.LargeChest),
        .. Small(78, 84), new(90, Chests.MediumChest), .. Small(96),
        new(102, Chests.MediumChest), new(108, Chests.LargeChest), .. Small(114),
    ];

    private static IEnumerable<StarsRewardChest> Small(params int[] stars) =>
        stars.Select(static amount => new StarsRewardChest(amount, Chests.SmallChest));
}
