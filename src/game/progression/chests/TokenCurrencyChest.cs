using System.Globalization;

namespace Grimsquad.Progression;

/// <summary>The places where chests can be found.</summary>
public enum EGoToLocation { NONE, SHOP, LIVE_EVENTS, MISSIONS }

/// <summary>A kind of chest: its contents, card frequencies and price. The contents grow with the player's progress.</summary>
public sealed class TokenCurrencyChest(string name)
{
    /// <summary>The chest's name in resources, models and pictures.</summary>
    public string name { get; } = name;

    /// <summary>The id of its displayed name.</summary>
    public string ChestName = "";

    /// <summary>The relative frequency of each rarity.</summary>
    public float CommonTokenFrequency, RareTokenFrequency, EpicTokenFrequency, GalacticTokenFrequency;

    /// <summary>The frequencies of common, rare and epic cards, as publishers write them: "75-22-3".</summary>
    public string rates =>
        string.Create(CultureInfo.InvariantCulture, $"{CommonTokenFrequency}-{RareTokenFrequency}-{EpicTokenFrequency}");

    public int GemsCost;

    /// <summary>The refund for cards that the player can't use.</summary>
    public int CoinsCost;

    public SoundIds ChestShowSound = SoundIds.SOUND_CHEST_SHOW, ChestOpenSound = SoundIds.SOUND_FREE_CHEST_OPEN;

    /// <summary>The contents, ordered by rank and mission number. The first row applies from the start.</summary>
    public List<ChestRewardScalling> RewardsScalling = [];

    /// <summary>Whether the opening screen shows the cards at once, without a chest.</summary>
    public bool IsNotShowingChest;

    /// <summary>The advertised surplus of cards over the next smaller chest in per cent; 0 for none.</summary>
    public int MoreCardsBadge;

    public string LocationLockitId = "";
    public EGoToLocation GoToLocation;

    /// <summary>The refund for a single card, by rarity.</summary>
    private static readonly int[] CoinsPerCard = [30, 75, 225, 450];

    private float _rewardsMultiplier = 1;

    /// <summary>Creates a chest with cards of one rarity, which are shown without a chest.</summary>
    public static TokenCurrencyChest OfCards(string name, RarityIds rarity, int kinds, int cards, string chestName = "") => new(name)
    {
        ChestName = chestName,
        IsNotShowingChest = true,
        CommonTokenFrequency = rarity == RarityIds.COMMON ? 1 : 0,
        RareTokenFrequency = rarity == RarityIds.RARE ? 1 : 0,
        EpicTokenFrequency = rarity == RarityIds.EPIC ? 1 : 0,
        GalacticTokenFrequency = rarity == RarityIds.GALACTIC ? 1 : 0,
        CoinsCost = CoinsPerCard[(int)rarity] * cards,
        RewardsScalling = [new ChestRewardScalling { VantorLevel = 1, DisplayedCardsAmount = kinds, TotalTokenAmount = cards }],
    };

    public int DisplayedCardsAmount => row.DisplayedCardsAmount;

    public int CoinsAmount
    {
        get => (int)(row.CoinsAmount * _rewardsMultiplier);
        set => row.CoinsAmount = value;
    }

    public int TotalTokenAmount => (int)(row.TotalTokenAmount * _rewardsMultiplier);

    private ChestRewardScalling row => RewardsScalling[getScallingIndex()];

    /// <summary>The last row that the player has reached, by mission number in missions and by rank elsewhere.</summary>
    public int getScallingIndex()
    {
        var game = GameData.Instance;
        bool isInMission = Scenes.active.name == SceneNames.Game && RewardsScalling[0].PlanetNumber > 0;
        int reached = !isInMission ? game.Player.level
            : game.run.startedByCityMap ? game.missions.wonOnCityMaps
            : game.run.activeLevel + 1;
        return FindRow(reached, isInMission);
    }

    /// <summary>What the chest holds at the end of a numbered mission.</summary>
    public ChestRewardScalling RowOfMission(int number) => RewardsScalling[FindRow(number, isInMission: true)];

    /// <summary>What the chest holds for players of a rank.</summary>
    public ChestRewardScalling RowOfRank(int rank) => RewardsScalling[FindRow(rank, isInMission: false)];

    private int FindRow(int reached, bool isInMission)
    {
        int index = 0;
        while (index + 1 < RewardsScalling.Count && reached >= Threshold(RewardsScalling[index + 1], isInMission))
            index++;
        return index;
    }

    public void SetRewardsMultiplier(float multiplier) => _rewardsMultiplier = Math.Max(1, multiplier);

    [ExternalOnly] public void ResetRewardsMultiplier() => _rewardsMultiplier = 1;

    [ExternalOnly] public float GetRewardsMultiplier() => _rewardsMultiplier;

    /// <summary>Returns a copy that can be changed independently.</summary>
    public TokenCurrencyChest Copy()
    {
        var copy = (TokenCurrencyChest)MemberwiseClone();
        copy.RewardsScalling = RewardsScalling.ConvertAll(static row => row.Copy());
        return copy;
    }

    /// <summary>Returns a copy with multiplied contents.</summary>
    public TokenCurrencyChest Holding(float multiplier)
    {
        if (multiplier == _rewardsMultiplier)
            return this;
        var fuller = Copy();
        fuller.SetRewardsMultiplier(multiplier);
        return fuller;
    }

    /// <summary>Applies the values from the settings.</summary>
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
