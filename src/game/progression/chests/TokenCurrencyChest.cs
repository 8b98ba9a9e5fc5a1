namespace Grimsquad.Progression;

/// <summary>Where a chest can be found.</summary>
public enum EGoToLocation { NONE, SHOP, LIVE_EVENTS, MISSIONS }

/// <summary>A kind of chest: what it holds, how rare its cards are, what it costs. What it holds grows with the player.</summary>
public sealed class TokenCurrencyChest(string name)
{
    /// <summary>Names the chest in resources, its model and its picture.</summary>
    public string name { get; } = name;

    /// <summary>The id of its displayed name.</summary>
    public string ChestName = "";

    /// <summary>How often a card of each rarity is drawn, in relation to the others.</summary>
    public float CommonTokenFrequency, RareTokenFrequency, EpicTokenFrequency, GalacticTokenFrequency;

    public int GemsCost;

    /// <summary>What its cards are worth when the player can't use them.</summary>
    public int CoinsCost;

    public SoundIds ChestShowSound = SoundIds.SOUND_CHEST_SHOW, ChestOpenSound = SoundIds.SOUND_FREE_CHEST_OPEN;

    /// <summary>Ordered by rank and mission number; the first row holds from the start.</summary>
    public List<ChestRewardScalling> RewardsScalling = [];

    /// <summary>The opening screen shows the cards at once, without a chest.</summary>
    public bool IsNotShowingChest;

    /// <summary>By how many per cent it has more cards than the next smaller one; 0 says nothing of it.</summary>
    public int MoreCardsBadge;

    public string LocationLockitId = "";
    public EGoToLocation GoToLocation;

    private float _rewardsMultiplier = 1;

    public int DisplayedCardsAmount => row.DisplayedCardsAmount;

    public int CoinsAmount
    {
        get => (int)(row.CoinsAmount * _rewardsMultiplier);
        set => row.CoinsAmount = value;
    }

    public int TotalTokenAmount => (int)(row.TotalTokenAmount * _rewardsMultiplier);

    private ChestRewardScalling row => RewardsScalling[getScallingIndex()];

    /// <summary>The last row that the player has reached, by mission number inside a mission and by rank elsewhere.</summary>
    public int getScallingIndex()
    {
        var game = GameData.Instance;
        bool isInMission = Scenes.active.name == SceneNames.Game && RewardsScalling[0].PlanetNumber > 0;
        int reached = !isInMission ? game.getPlayerLevel()
            : game.IsSessionStartedByCityMap() ? game.GetCompleteMissionCount()
            : game.getSessionLevel() + 1;
        int index = 0;
        while (index + 1 < RewardsScalling.Count && reached >= Threshold(RewardsScalling[index + 1], isInMission))
            index++;
        return index;
    }

    public void SetRewardsMultiplier(float multiplier) => _rewardsMultiplier = Math.Max(1, multiplier);

    public void ResetRewardsMultiplier() => _rewardsMultiplier = 1;

    public float GetRewardsMultiplier() => _rewardsMultiplier;

    /// <summary>A chest like this one that can be changed by itself.</summary>
    public TokenCurrencyChest Copy()
    {
        var copy = (TokenCurrencyChest)MemberwiseClone();
        copy.RewardsScalling = RewardsScalling.ConvertAll(static row => row.Copy());
        return copy;
    }

    /// <summary>The same chest with so many times as much in it.</summary>
    public TokenCurrencyChest Holding(float multiplier)
    {
        if (multiplier == _rewardsMultiplier)
            return this;
        var fuller = Copy();
        fuller.SetRewardsMultiplier(multiplier);
        return fuller;
    }

    /// <summary>Takes over what remote configuration says of the chest.</summary>
    public void updateVariables()
    {
        string resource = $"Chest_{name}";
        int[] Read(string attribute) => SWRVE.GetResourceAttributeArray(resource, attribute, Array.Empty<int>());
        float Weight(string attribute, float current) => SWRVE.GetResourceAttribute(resource, attribute, current);

        var (ranks, missions) = (Read("VantorLevel"), Read("PlanetNumber"));
        var (cards, coins, tokens) = (Read("DisplayedCardsAmount"), Read("CoinsAmount"), Read("TotalTokenAmount"));
        int count = Math.Max(ranks.Length, missions.Length);
        if (count > 0 && cards.Length == count && coins.Length == count && tokens.Length == count)
        {
            RewardsScalling = Enumerable.Range(0, count).Select(i => new ChestRewardScalling
            {
                VantorLevel = i < ranks.Length ? ranks[i] : -1,
                PlanetNumber = i < missions.Length ? missions[i] : -1,
                DisplayedCardsAmount = cards[i],
                CoinsAmount = coins[i],
                TotalTokenAmount = tokens[i],
            }).ToList();
        }
        CommonTokenFrequency = Weight("CommonTokenFrequency", CommonTokenFrequency);
        RareTokenFrequency = Weight("RareTokenFrequency", RareTokenFrequency);
        EpicTokenFrequency = Weight("EpicTokenFrequency", EpicTokenFrequency);
        GalacticTokenFrequency = Weight("GalacticTokenFrequency", GalacticTokenFrequency);
        GemsCost = SWRVE.GetPlatformSpecificResourceAttribute("ShopItems", $"GemsCost{name}", GemsCost);
        CoinsCost = SWRVE.GetPlatformSpecificResourceAttribute("ShopItems", $"CoinsCost{name}", CoinsCost);
    }

    public override string ToString() => name;

    private static int Threshold(ChestRewardScalling row, bool isInMission) => isInMission ? row.PlanetNumber : row.VantorLevel;
}
