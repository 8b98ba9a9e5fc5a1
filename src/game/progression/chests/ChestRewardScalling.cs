namespace Grimsquad.Progression;

/// <summary>The contents of a chest from a rank on, or in missions from a mission number on.</summary>
public sealed class ChestRewardScalling
{
    public int VantorLevel = -1, PlanetNumber = -1;

    /// <summary>The number of different cards. The screen shows at most eight.</summary>
    public int DisplayedCardsAmount;

    public int CoinsAmount, TotalTokenAmount;

    internal ChestRewardScalling Copy() => (ChestRewardScalling)MemberwiseClone();
}
