namespace Grimsquad.Progression;

/// <summary>What a chest holds from a rank on, and inside a mission from a mission number on.</summary>
public sealed class ChestRewardScalling
{
    public int VantorLevel = -1, PlanetNumber = -1;

    /// <summary>How many different cards it draws; the screen has places for eight.</summary>
    public int DisplayedCardsAmount;

    public int CoinsAmount, TotalTokenAmount;

    internal ChestRewardScalling Copy() => (ChestRewardScalling)MemberwiseClone();
}
