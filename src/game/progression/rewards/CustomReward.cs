/*
 * Turns reward texts into PlayerReward objects that PlayerReward.GrantAll can grant. The
 * constructor normalizes one text, lets KindOf choose its type and reads the amount; ToReward then
 * builds the matching reward or returns null. ToRewards does both for a comma-separated list and
 * leaves out the nulls, so its result can be shorter than the list, which InviteLadder checks by
 * comparing lengths.
 */
using System.Globalization;

namespace Grimsquad.Progression;

/// <summary>
/// REWARD_NONE comes first and so is the default: empty text keeps it, and ToReward then returns
/// null.
/// </summary>
public enum RewardType { REWARD_NONE, REWARD_CHEST, REWARD_GEMS, REWARD_SKILL, REWARD_COINS, REWARD_TROPHIES, REWARD_KEYS }

/// <summary>A reward written as text: "100 COINS", "SKILL_" with a card's id, or a chest's name.</summary>
public sealed class CustomReward
{
    public RewardType rewardType;
    public string rewardName = "";
    public int amount;

    /// <summary>The kind of key, from 1 to 3; 0 for other rewards.</summary>
    public int keyType;

    [ExternalOnly] public int xpLevel;

    /// <summary>The amount to grant.</summary>
    public int encryptedAmount;

    public CustomReward()
    {
    }

    public CustomReward(GameCurrency currency, int amount)
    {
        rewardType = currency == GameCurrency.GEMS ? RewardType.REWARD_GEMS : RewardType.REWARD_COINS;
        this.amount = encryptedAmount = amount;
    }

    public CustomReward(string rewardString)
    {
        rewardName = rewardString.ToUpperInvariant().Trim();
        if (rewardName == "")
            return;
        rewardType = KindOf(rewardName);
        amount = 1;
        // The number must stand before the first space: "100 COINS" gives 100, while a first word
        // that is no number sets amount to 0, not to the 1 above.
        if (rewardType is not (RewardType.REWARD_SKILL or RewardType.REWARD_CHEST))
            int.TryParse(rewardName.Split(' ')[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out amount);
        encryptedAmount = amount;
    }

    public static CustomReward[] ConvertToCustomRewards(string swrveResource) =>
        Array.ConvertAll(swrveResource.Split(','), text => new CustomReward(text));

    /// <summary>The reward; null if the text is unknown.</summary>
    public PlayerReward? ToReward() => rewardType switch
    {
        RewardType.REWARD_COINS => new PlayerRewardSC(encryptedAmount),
        RewardType.REWARD_GEMS => new PlayerRewardHC(encryptedAmount),
        RewardType.REWARD_TROPHIES => new PlayerRewardTrophies(encryptedAmount),
        RewardType.REWARD_KEYS => new PlayerRewardKeys(GameCurrency.KEYS_A + Math.Max(0, keyType - 1), encryptedAmount),
        RewardType.REWARD_CHEST when Resources.Load<TokenCurrencyChest>(getChestFilename()) is { } chest => new PlayerRewardChest(chest),
        RewardType.REWARD_SKILL when Skill.All.TryGetValue(rewardName["SKILL_".Length..], out var card) =>
            new PlayerRewardSkill(card) { isAheadOfRank = true },
        _ => null,
    };

    /// <summary>Reads several rewards, such as "100 COINS,1 GEMS".</summary>
    /// <param name="keyType">The kind of its keys, from 1.</param>
    public static IEnumerable<PlayerReward> ToRewards(string text, int keyType = 0) =>
        ToRewards(Array.ConvertAll(text.Split(','), one => new CustomReward(one) { keyType = keyType }));

    /// <summary>
    /// The result is lazy: each pass over it converts the rewards again and loads their chests
    /// again, so InviteLadder copies it into an array.
    /// </summary>
    public static IEnumerable<PlayerReward> ToRewards(IEnumerable<CustomReward> rewards) =>
        rewards.Select(static reward => reward.ToReward()).OfType<PlayerReward>();

    public string getChestFilename() => rewardType == RewardType.REWARD_CHEST ? ChestsConfig.Folder + rewardName : "";

    /// <summary>
    /// The first match wins, so the order matters: a name that contains COINS is never read as a
    /// card or a chest. Text that matches nothing counts as a chest, and ToReward returns null if
    /// no chest resource has that name.
    /// </summary>
    private static RewardType KindOf(string name) =>
        name.Contains("COINS") ? RewardType.REWARD_COINS
        : name.Contains("GEMS") ? RewardType.REWARD_GEMS
        : name.Contains("TROPHIES") ? RewardType.REWARD_TROPHIES
        : name.Contains("KEYS") ? RewardType.REWARD_KEYS
        : name.StartsWith("SKILL_", StringComparison.Ordinal) ? RewardType.REWARD_SKILL
        : RewardType.REWARD_CHEST;
}
