using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>What the player owns and has bought. Most of it is in the classes in "belongings", such as <see cref="purse"/>.</summary>
public sealed partial class GameData
{
    // Extras in missions, as shares

    /// <summary>Enemies drop coins more often.</summary>
    public float CoinsDropRateBoost;

    /// <summary>Extra health, on top of the card's value.</summary>
    public float playerHPBoost;

    /// <summary>Extra experience.</summary>
    public float playerXPBoost;

    // Keys

    public void spendKeys(GameCurrency keyType, int amount) => purse.FindKeys(keyType)?.Spend(amount);
    public void addKeys(GameCurrency keyType, int amount, string sourceWhere, bool sendCurrencyGivenEvent = true) =>
        purse.FindKeys(keyType)?.Add(amount, sourceWhere, sendCurrencyGivenEvent);

    // Purchases that lack something. The arguments are the missing amounts.

    public event Action<int>? NotEnoughCoins;
    public event Action<int>? NotEnoughGems;
    [ExternalOnly] public event Action<int, int, int>? NotEnoughKeys;
    [ExternalOnly] public event Action? NotEnoughCurrencyPopupClosedWithAcceptAction;
    [ExternalOnly] public event Action? NotEnoughCurrencyPopupClosedWithCancelAction;

    public void notEnoughCoinsForPurchase(int lackOfCoins) => NotEnoughCoins?.Invoke(lackOfCoins);
    public void notEnoughGemsForPurchase(int lackOfGems) => NotEnoughGems?.Invoke(lackOfGems);
    public void NotEnoughKeysForUse(int lackOfKeysA, int lackOfKeysB, int lackOfKeysC) =>
        NotEnoughKeys?.Invoke(lackOfKeysA, lackOfKeysB, lackOfKeysC);
    public void NotEnoughCurrencyPopupClosedWithAccept() => NotEnoughCurrencyPopupClosedWithAcceptAction?.Invoke();
    public void NotEnoughCurrencyPopupClosedWithCancel() => NotEnoughCurrencyPopupClosedWithCancelAction?.Invoke();

    // Experience and ranks. The player's level equals the rank's number.

    public int getPlayerLevelAfterAdd(int xp, int startLevel, int prevXPRest) => experience.Climb(startLevel, (long)xp + prevXPRest).level;
    public int getPlayerRestXPAfterAdd(int xp, int startLevel, int prevXPRest) => experience.Climb(startLevel, (long)xp + prevXPRest).rest;
    public float getPlayerLevelProgressAfterAdd(int xp, int startLevel, int startRestXp) =>
        experience.ProgressAfter(startLevel, (long)xp + startRestXp);

    public VantorLevels getVantorLevels() => _ranks.defined;
    public VantorLevels getVantorLevelsInfinite() => _ranks.repeated;
    public VantorLevels getVantorLevelsInfiniteOverride() => _ranks.replacing;

    public CoinsValueAtPlayerLevel[] coinsValueAtPlayerLevels = [];
    public CoinsValueAtPlayerLevel getCoinsValueFrequencies() => CoinsValueAtPlayerLevel.Find(coinsValueAtPlayerLevels, Player.level);

    /// <summary>The level that unlocks live events.</summary>
    public int GetMinimumLevelForEvents() => SWRVE.GetResourceAttribute("Player", "minimumPlayerLevelForEvents", 7);
    public bool AreEventsUnlocked() => Player.level >= GetMinimumLevelForEvents();

    // Purchases for money, and offers

    public bool IsPayingUser() => Player.verifiedPurchasesIds.Count > 0;

    /// <summary>Whether paying players can only pay gems where others may watch a video instead.</summary>
    public bool IsRewardedVideoDisabledForGems(int currentGemsCostSetting) =>
        currentGemsCostSetting != 0 && Player.totalNumberOfPurchasedIAPS > 0
        && SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "GemsAlwaysForPayers", false);

    // Free chests

    public bool IsFreeChestAvailable() => Player.freeChests.Exists(static chest => !chest.isOpened && chest.GetRemainingTime() <= 0);

    /// <summary>Seconds until the next free chest opens; 0 if none is on its way.</summary>
    public long GetClosestFreeChestInSeconds() =>
        Player.freeChests.Where(static chest => !chest.isOpened).Select(static chest => chest.GetRemainingTime())
            .Where(static seconds => seconds > 0).DefaultIfEmpty().Min();
}
