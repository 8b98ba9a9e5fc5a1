using System.Text.RegularExpressions;

namespace Grimsquad.Progression;

/// <summary>
/// A card: a character or a piece of gear, with the stats that its levels raise and the ways to get it. The profile stores the player's
/// cards and levels. Levels count from 0 and are shown from 1.
/// </summary>
public sealed partial class Skill
{
    private static GameData game => GameData.Instance;

    /// <summary>All cards by id, characters first.</summary>
    public static IReadOnlyDictionary<string, Skill> All { get; internal set; } = new Dictionary<string, Skill>();

    /// <summary>The name in the code, from which <see cref="Id"/> is made. Players read <see cref="GetName"/>.</summary>
    public readonly string name;

    /// <summary>The key in the profile and in texts.</summary>
    public readonly string Id;

    /// <summary>The rarity, which determines the upgrade prices.</summary>
    public RarityIds UpgradePrices;

    public SkillCategory Category;

    /// <summary>The price of the locked card; 0 if it can't be bought.</summary>
    public int BuyCost;

    /// <summary>"SC" for coins, "HC" for gems, "MONEY" for a product of the shop.</summary>
    public string BuyCurrency = "SC";

    /// <summary>The gun of a character or a turret.</summary>
    public WeaponIds CharacterWeaponId = WeaponIds.NOT_SET;

    /// <summary>Whether a rank unlocks it. Otherwise only a purchase, a reward or the subscription does.</summary>
    public bool UnlockedByProfileLevel = true;

    public bool UnlockedBySubscription;

    private readonly SkillUpgrade[] _upgrades;
    private int _requiredRank = -1;

    public Skill(string name, SkillCategory category, params SkillUpgrade[] upgrades)
    {
        (this.name, Category, _upgrades) = (name, category, upgrades);
        Id = ToId(name);
        foreach (var upgrade in upgrades)
        {
            if (upgrade.Values.Length > Levels)
                upgrade.Values = upgrade.Values[..Levels];
        }
    }

    /// <summary>The number of levels, which equals the number of values of its first stat.</summary>
    public int Levels => _upgrades[0].Values.Length;

    public IReadOnlyList<SkillUpgrade> GetSkillUpgrades() => _upgrades;

    public bool HasUpgradeType(SkillUpgradeType upgradeType) => Find(upgradeType) != null;

    /// <summary>A stat at a level, or at the player's level. Check <see cref="HasUpgradeType"/> first.</summary>
    public float GetSkillValue(SkillUpgradeType upgradeType, int level) =>
        (Find(upgradeType) ?? throw new KeyNotFoundException($"The card {Id} has no {upgradeType.name}.")).GetUpgradeValue(level);

    public float GetSkillValue(SkillUpgradeType upgradeType) => GetSkillValue(upgradeType, level);

    public string GetName() => Localizer.text($"SKILL_{Id}");

    public string GetDescription() => Localizer.text($"SKILL_{Id}_DESC");

    public string GetRarity() => rarity.getRarityString();

    public bool IsMaxLevel() => level + 1 == Levels;

    public bool CanSkillBeUpgraded() => level < Levels - 1 && tokens >= rarity.getRequiredTokensAtLevel(level);

    public int GetAmountOfTokensNeededToMax() => RequiredBelow(Levels - 1);

    /// <summary>The number of cards used for upgrades so far, plus those held.</summary>
    public int GetAggregatedAmountOfTokens() => RequiredBelow(Math.Min(level, Levels - 1)) + tokens;

    public int GetAmountOfMissingTokens() => Math.Max(0, GetAmountOfTokensNeededToMax() - GetAggregatedAmountOfTokens());

    public bool AreAllTokensFound() => GetAmountOfMissingTokens() < 1;

    /// <summary>The number of cards missing for the next upgrade, after the cards held have paid for earlier ones.</summary>
    public int GetMissingTokensForCurrentLevel()
    {
        var (at, held) = (level, tokens);
        int required = rarity.getRequiredTokensAtLevel(at);
        while (required > 0 && held >= required)
        {
            held -= required;
            required = rarity.getRequiredTokensAtLevel(++at);
        }
        return Math.Max(0, required - held);
    }

    /// <summary>The rank whose reward unlocks it; 0 if there is none.</summary>
    public int GetRequiredRankNumber()
    {
        if (_requiredRank < 0)
            _requiredRank = game.getVantorLevels().GetSkilLRequiredRankNumber(this, overridenRanks: false);
        if (_requiredRank == 0)
            _requiredRank = game.getVantorLevelsInfiniteOverride().GetSkilLRequiredRankNumber(this, overridenRanks: true);
        return _requiredRank;
    }

    /// <summary>Whether the player has reached the rank that unlocks it, claimed or not. Ranks have to be open.</summary>
    public bool IsEarnedByRank() =>
        UnlockedByProfileLevel && game.Player.level >= GetRequiredRankNumber() && game.unlocks.Has(Unlock.Ranks);

    /// <summary>Whether it is locked. Claiming the rank's reward unlocks it, not reaching the rank.</summary>
    public bool IsLocked()
    {
        if (game.Player.boughtSkillsIds.Contains(Id))
            return false;
        return !UnlockedByProfileLevel || game.Player.progressionClaimedRankNumber < GetRequiredRankNumber();
    }

    public bool IsBoughtBeforeUnlock() => game.Player.boughtBeforeUnlockSkillsIds.Contains(Id);

    /// <summary>Whether the player got the card before the rank that would unlock it, for example as a gift.</summary>
    public bool isOwnedBeforeItsRank =>
        game.Player.boughtSkillsIds.Contains(Id)
            && game.Player.progressionClaimedRankNumber < GetRequiredRankNumber();

    /// <summary>Whether the current special event offers it as a reward.</summary>
    public bool IsOnInProgressLiveEventNow() =>
        game.IsSpecialEventInProgress()
            && (game.GetSpecialEventMainRewards().Any(IsThis) || game.GetSpecialEventAlternativeRewards().Any(IsThis));

    /// <summary>Applies the stats and price from the settings.</summary>
    public void updateVariables()
    {
        string resource = Category.ResourcePrefix + name;
        foreach (var upgrade in _upgrades)
            upgrade.Values = SWRVE.GetResourceAttributeArray(resource, upgrade.UpgradeType.name, upgrade.Values);
        BuyCost = SWRVE.GetResourceAttribute(resource, "BuyCost", BuyCost);
        BuyCurrency = SWRVE.GetResourceAttribute(resource, "BuyCurrency", BuyCurrency);
        UnlockedBySubscription = SWRVE.GetResourceAttribute(resource, "UnlockedBySubscription", UnlockedBySubscription);
    }

    public override string ToString() => Id;

    /// <summary>Converts "HealthPack" to "HEALTH_PACK".</summary>
    internal static string ToId(string name) => InnerCapital().Replace(name, "_").ToUpperInvariant();

    [GeneratedRegex("(?<!^)(?=[A-Z])")]
    private static partial Regex InnerCapital();

    private int level => game.cards.LevelOf(Id);
    private int tokens => game.cards.CountOf(Id);
    private RaritySpecs rarity => RarityConfig.getSpecs(UpgradePrices)!;

    private bool IsThis(CustomReward reward) => reward.rewardType == RewardType.REWARD_SKILL && reward.rewardName == $"SKILL_{Id}";

    private SkillUpgrade? Find(SkillUpgradeType upgradeType)
    {
        foreach (var upgrade in _upgrades)
        {
            if (upgrade.UpgradeType == upgradeType)
                return upgrade;
        }
        return null;
    }

    private int RequiredBelow(int end)
    {
        int sum = 0;
        for (int i = 0; i < end; i++)
            sum += rarity.getRequiredTokensAtLevel(i);
        return sum;
    }
}
