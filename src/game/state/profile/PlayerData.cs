using System.Text.Json.Serialization;
using Grimsquad.Shop;

namespace Grimsquad.State;

/// <summary>
/// All that the game remembers of a player. The fields' names and order are those of the saved text, on the device and on the
/// server, so they stay as they are. Times are Unix seconds of the game clock. A new profile gets its values in <see cref="migrateSaveData"/>.
/// </summary>
public sealed partial class PlayerData
{
    public const int NUMBER_OF_SKILL_SLOTS = 3;
    public const int NUMBER_OF_PLAYER_WEAPONS = 3;
    public const int NUMBER_OF_FREE_CHESTS = 2;

    /// <summary>What was achieved, as one number to compare profiles by: missions, ranks and the levels of all cards.</summary>
    public long progress => highestCompletedLevelIndex + 1L + level + skills.Sum(static card => (long)card.value);

    public string playerid = "", playerName = "", playerFaceBookID = "";
    public int saveDataVersion;
    public long profileCreationTimestamp;

    // Balances, each beside what was ever received
    public int xpRest, level, coins, eventTrophies, totalCoins, gems, totalGems, hunterPoints, currentHunterGoalIndex, revivesToUse;
    public int keysA, totalkeysA, keysB, totalkeysB, keysC, totalkeysC;
    public int liveEventChestLevel, progressionRankNumber, progressionClaimedRankNumber;
    public int usedItems, totalMissionNo, totalKills, totalDeaths;

    // The shop's free things
    public long shopTokenTimestamp;
    public List<string> shopAvailableTokens = [];
    public long shopFreeCoinsClaimTimestamp, shopFreeGemsClaimTimestamp, shopRewardedVideoCoinsTimestamp, shopRewardedVideoGemsTimestamp;
    public int shopFreeCoinsClaimedCount, shopFreeGemsClaimedCount;

    // Kills by enemy, and cards held and card levels by card id
    [JsonPropertyName("json_killCounts")] public List<SavedLevel<EnemyIds>> killCounts = [];
    [JsonPropertyName("json_tokens")] public List<SavedLevel<string>> tokens = [];
    [JsonPropertyName("json_skills")] public List<SavedLevel<string>> skills = [];

    // Missions by index: a bit for each objective, and three for the stars
    public List<byte> completedObjectives = [];
    public int highestCompletedLevelIndex;
    public List<byte> collectedStars = [];
    public int starsCount;

    // Characters and gear
    public EquipmentIds[] equippedActiveSkills = [EquipmentIds.NONE, EquipmentIds.NONE, EquipmentIds.NONE];
    public CharacterIds selectedCharacterId, selectedCharacterIdBeforeTrial = CharacterIds.CHARACTER_NONE;
    public List<string> boughtSkillsIds = [], boughtBeforeUnlockSkillsIds = [];

    public List<FreeChestData> freeChests = [];
    public int totalFreeChests;
    public SubscriptionData subscriptionData = new();
    public bool verifiedTrialSubscription;

    // Tutorials
    public bool tutorialFirstGameplayCompleted, tutorialMedkitGameplayCompleted, tutorialAbilityUpgradeCompleted;
    public bool tutorialGearUpgradeCompleted, tutorialDailyRewardsCompleted;
    public bool tutorialLiveEventsPart1Completed, tutorialLiveEventsPart2Completed, tutorialLiveEventsCompleted;
    public bool tutorialMinefieldEquipCompleted, iosLocalPushNotificationsPopupApproved;

    // Purchases. The first two lists go together, index by index.
    public List<string> verifiedPurchasesIds = [];
    public List<float> verifiedPurchasesDollarPrices = [];
    public List<string> seenSpecialOfferIds = [], seenOfferPopups = [];
    public int totalNumberOfPurchasedIAPS;
    public long lastIAPTimestamp, firstIAPTimestamp;
    public float totalUSDSpent;
    public string payerType = "";
    public bool pendingRewardForPreregistration;
    public List<string> restoredPurchasesIds = [];
    public bool shouldRestoreGenerateNewSpecialOffer, shouldRestoreGenerateNewCustomOffer, automaticRestorationProcessCompleted;

    // Offers
    public int DisplayedSpecialOffer_AveragePurchaseCostCents, DisplaySpecialOffer_RandomOffer;
    public bool SawWelcomeOfferPopup1, SawWelcomeOfferPopup3, BaseBuildingUpgradeOffer1IsAvailable, SawBaseBuildingUpgradeOffer1;
    public bool SawRateUsPopup;
    public long specialOfferTimestamp, specialOfferNotificationTimestamp, customOfferNotificationTimestamp, customOfferTimestamp;
    public int displayedCustomOfferIndex;
    public long achievementOfferTimestamp;
    public List<string> achievementOffersToShow = [];
    public string currentlyDisplayedAchievementOffer = "", lastSpecialOfferName = "", lastSpecialOfferIdSuffix = "";
    public List<string> lastSpecialOfferItems = [];
    public string currentOfferName = "";
    public List<string> currentOfferItems = [];
    public string savedCardsBundleOfferIdSuffix = "", savedCardsBundleOfferName = "";
    public List<string> savedCardsBundleOfferCards = [];
    public string lastDisplayedCardsBundleOffer = "";

    // Settings and what was seen
    public int rankNotificationShownNumber = 1;
    public bool soundEnabled, musicEnabled, FirstGooglePlayLoginAsked, DoNotAutomaticallyAuthGooglePlay, UserCancelledAutoAuthGooglePlay;
    public ControlsType controlsType;
    public int lastCinematicSector;
    public bool allowedNotifications, baseUnlockedNotificationSeen;
    public long firstGameOpenTimestamp;
    public int sessionCount;
    public long applicationTotalRunningTime;
    public int lastTOLKValidAccountId;
    public string language = "";
    public int guarantedCompletedSectorHint;

    // Tournaments; leagues by the name of the game mode
    public List<TournamentProgress> tournamentProgress = [];
    public TournamentMapLayout tournamentMapLayout = new();
    public long tournamentEndTimestamp, liveEventEndTimestamp, liveEventNotificationTimestamp;
    public Dictionary<string, int> currentLeagues = [];

    public float MsxVolume, SfxVolume;
    public bool PlayerBloodVisible, swrvePopupsDisabled;
    public long TournamentEndMessageTimestamp;
    public int BoughtCardsCount, MenuEntrancesCounterOffer1, MenuEntrancesCounterOffer2, ClaimedCampaignChestsAmount;

    /// <summary>Missions of the city map, by their id.</summary>
    public Dictionary<string, SavedMissionData> missionData = [];

    public bool GDPRPopupWasShown, GDPRPersonalizedAdsConsent, GDPRAnalyticsAndSupportConsent;
    public List<string> appsFlyerClaimedRewards = [];
    public int RewardedVideosWatched, PotencialRewardedVideosWatches;
    public float RewardedVideoConversionRate;
    public int InvitedPlayersCount;

    // The special event; its stage counts from 1
    public int specialEventCurrentStage, totalSpecialEventTickets, specialEventTickets, currentSpecialEventScore;
    public bool currentEventDoneAlreadyOnce;
    public long specialEventFreeTicketLastAdTime, lastSpecialEventEndTimestamp;

    public bool facebookChestClaimed, facebookTicketsClaimed;
    public long coinsDoublerLastSectorStartTimestamp;
    public int coinsDoublerDoublingExtraTime, totalSuccessfullyInvitedFriends, inviteRewardsCollected;

    // The battle pass, by level
    public bool BattlePassVip;
    public int BattlePassDataIndex;
    public Dictionary<int, SavedBattlePassData> BattlePassData = [];

    public int consequentThreeStarsMissionsCount, consequentDailyEventWinCount;
    public long consequentDailyEventWinLastDateCheck;
    public bool userInvitedEnterRewardClaimed, userInvitedLevelReachedRewardClaimed, inviteFriendReminderSeen;
    public List<byte> collectedBoxes = [];
    public byte failuresForPopupOfferCount;
    public bool seenFailuresPopupOfferFirstTime;
    public long lastSeenInMenuTimestamp, lastsynuserdatatime;

    // Daily sign-in; its time is a file time, in steps of 100 ns since 1601
    public int signDay, dailyChestProgress;
    public long lastSignTime;

    /// <summary>Bits of <see cref="Lesson"/>.</summary>
    public int lessonsLearnt;

    /// <summary>Orders that may be paid and whose goods aren't handed over yet.</summary>
    public List<Purchase> openPurchases = [];

    /// <summary>That of the last row of cards whose free one was taken.</summary>
    public long shopFreeCardTimestamp;

    /// <summary>The last chapter of the campaign whose end was celebrated, from 1.</summary>
    public int celebratedChapters;

    /// <summary>The mission that was lost last, and how often since it was last won.</summary>
    public string lastLostMission = "";
    public int lossesOfLastLostMission;

    /// <summary>The number of the last result of a tournament's board that was taken.</summary>
    public int takenBoardResults;

    /// <summary>When the last bundle of cards came into the shop.</summary>
    public long cardsBundleTimestamp;

    /// <summary>How many of each product the publisher's last answer about lost purchases had, all of which were handed over.</summary>
    public Dictionary<string, int> takenLostPurchases = [];

    /// <summary>The text that a publisher keeps.</summary>
    public string convertToJson() => Json.Write(this);

    /// <inheritdoc cref="convertToJson"/>
    public byte[] convertToJsonBytes() => Json.WriteBytes(this);

    /// <summary>Takes over what somebody has set and agreed to, and nothing that he has won.</summary>
    public void TakeWishesOf(PlayerData other)
    {
        (language, controlsType, PlayerBloodVisible) = (other.language, other.controlsType, other.PlayerBloodVisible);
        (soundEnabled, musicEnabled, SfxVolume, MsxVolume) = (other.soundEnabled, other.musicEnabled, other.SfxVolume, other.MsxVolume);
        (allowedNotifications, iosLocalPushNotificationsPopupApproved) = (other.allowedNotifications, other.iosLocalPushNotificationsPopupApproved);
        (GDPRPopupWasShown, GDPRPersonalizedAdsConsent, GDPRAnalyticsAndSupportConsent) = (other.GDPRPopupWasShown, other.GDPRPersonalizedAdsConsent, other.GDPRAnalyticsAndSupportConsent);
    }

    /// <summary>Whether the other one in its place would be a loss that nobody wants unasked.</summary>
    public bool IsMuchRicherThan(PlayerData other) => progress > other.progress + 1 && progress * 3 > other.progress * 4;
}
