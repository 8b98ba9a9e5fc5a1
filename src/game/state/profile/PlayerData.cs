using System.Text.Json.Serialization;
using Grimsquad.Shop;

namespace Grimsquad.State;

/// <summary>
/// Everything that the game saves about a player. The names and order of the fields are the saved format, on the device and on the server,
/// so they never change. Times are Unix seconds of the game clock. <see cref="migrateSaveData"/> sets the values of a new profile.
/// </summary>
public sealed partial class PlayerData
{
    public const int NUMBER_OF_SKILL_SLOTS = 3;
    public const int NUMBER_OF_PLAYER_WEAPONS = 3;
    public const int NUMBER_OF_FREE_CHESTS = 2;
    private const int MostSettledRequests = 50;

    /// <summary>Progress as a single number, for comparing profiles: missions, ranks and card levels.</summary>
    public long progress => highestCompletedLevelIndex + 1L + level + skills.Sum(static card => (long)card.value);

    public string playerid = "", playerName = "", playerFaceBookID = "";
    public int saveDataVersion;
    public long profileCreationTimestamp;

    // Balances, each with the total ever received
    public int xpRest, level, coins, eventTrophies, totalCoins, gems, totalGems, hunterPoints, currentHunterGoalIndex, revivesToUse;
    public int keysA, totalkeysA, keysB, totalkeysB, keysC, totalkeysC;
    public int liveEventChestLevel, progressionRankNumber, progressionClaimedRankNumber;
    public int usedItems, totalMissionNo, totalKills, totalDeaths;

    // Free things in the shop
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
    [ExternalOnly] public bool verifiedTrialSubscription;

    // Tutorials
    public bool tutorialFirstGameplayCompleted, tutorialMedkitGameplayCompleted, tutorialAbilityUpgradeCompleted;
    public bool tutorialGearUpgradeCompleted, tutorialDailyRewardsCompleted;
    public bool tutorialLiveEventsPart1Completed, tutorialLiveEventsPart2Completed, tutorialLiveEventsCompleted;
    public bool tutorialMinefieldEquipCompleted, iosLocalPushNotificationsPopupApproved;

    // Purchases: the products that count as paid, and the prices of all that ever did
    public List<string> verifiedPurchasesIds = [];
    public List<float> verifiedPurchasesDollarPrices = [];
    public List<string> seenSpecialOfferIds = [], seenOfferPopups = [];
    public int totalNumberOfPurchasedIAPS;
    public long lastIAPTimestamp, firstIAPTimestamp;
    public float totalUSDSpent;
    public string payerType = "";
    public bool pendingRewardForPreregistration;
    public List<string> restoredPurchasesIds = [];
    public bool shouldRestoreGenerateNewSpecialOffer, shouldRestoreGenerateNewCustomOffer;
    [ExternalOnly] public bool automaticRestorationProcessCompleted;

    // Offers
    public int DisplayedSpecialOffer_AveragePurchaseCostCents, DisplaySpecialOffer_RandomOffer;
    [ExternalOnly]
    public bool SawWelcomeOfferPopup1, SawWelcomeOfferPopup3, BaseBuildingUpgradeOffer1IsAvailable, SawBaseBuildingUpgradeOffer1;
    [ExternalOnly] public bool SawRateUsPopup;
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

    // Settings, and screens already seen
    public int rankNotificationShownNumber = 1;
    public bool soundEnabled, musicEnabled;
    [ExternalOnly] public bool FirstGooglePlayLoginAsked, DoNotAutomaticallyAuthGooglePlay, UserCancelledAutoAuthGooglePlay;
    public ControlsType controlsType;
    public int lastCinematicSector;
    public bool allowedNotifications;
    [ExternalOnly] public bool baseUnlockedNotificationSeen;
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
    [ExternalOnly] public long TournamentEndMessageTimestamp;
    public int BoughtCardsCount, MenuEntrancesCounterOffer1, MenuEntrancesCounterOffer2, ClaimedCampaignChestsAmount;

    /// <summary>Missions of the city map by id.</summary>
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

    [ExternalOnly] public bool facebookChestClaimed, facebookTicketsClaimed;
    public long coinsDoublerLastSectorStartTimestamp;
    public int coinsDoublerDoublingExtraTime, totalSuccessfullyInvitedFriends, inviteRewardsCollected;

    // The battle pass, by level
    public bool BattlePassVip;
    public int BattlePassDataIndex;
    public Dictionary<int, SavedBattlePassData> BattlePassData = [];

    public int consequentThreeStarsMissionsCount;
    [ExternalOnly] public int consequentDailyEventWinCount;
    [ExternalOnly] public long consequentDailyEventWinLastDateCheck;
    public bool userInvitedEnterRewardClaimed;
    [ExternalOnly] public bool userInvitedLevelReachedRewardClaimed;
    public bool inviteFriendReminderSeen;
    public List<byte> collectedBoxes = [];
    public byte failuresForPopupOfferCount;
    public bool seenFailuresPopupOfferFirstTime;
    public long lastSeenInMenuTimestamp;
    [ExternalOnly] public long lastsynuserdatatime;

    // Daily sign-in; its time is a file time, in steps of 100 ns since 1601
    public int signDay, dailyChestProgress;
    public long lastSignTime;

    /// <summary>Bits of <see cref="Lesson"/>.</summary>
    public int lessonsLearnt;

    /// <summary>Orders whose goods weren't delivered yet. Some of them may be paid.</summary>
    public List<Purchase> openPurchases = [];

    /// <summary>The timestamp of the last row of cards whose free card was taken.</summary>
    public long shopFreeCardTimestamp;

    /// <summary>The mission that was lost last, and the number of losses since its last victory.</summary>
    public string lastLostMission = "";
    public int lossesOfLastLostMission;

    /// <summary>The number of the last place on a board of a tournament that an earlier version has rewarded.</summary>
    public int takenBoardResults;

    /// <summary>The time at which the shop's current bundle of cards appeared.</summary>
    public long cardsBundleTimestamp;

    /// <summary>The number of deliveries for each product in the publisher's last answer about lost purchases.</summary>
    public Dictionary<string, int> takenLostPurchases = [];

    /// <summary>
    /// The ids of the last requests whose goods are in this profile. Open requests are stored beside it, and can return with an older file.
    /// </summary>
    public List<string> settledRequests = [];

    /// <summary>The number of missions in which each piece of advice was shown, by the id of its text.</summary>
    public Dictionary<string, int> shownAdvice = [];

    /// <summary>What the menu has introduced, as bits by the numbers of <see cref="Unlock"/>.</summary>
    public int introducedUnlocks;

    /// <summary>Whether the whole game is open, whatever the player has won. So it is for older versions' players.</summary>
    public bool hasAllUnlocks = true;

    /// <summary>When the player could first see the subscription in the shop; 0 before.</summary>
    public long subscriptionFirstSeenTimestamp;

    /// <summary>The progress in other special events than the last one, and in that if it is over.</summary>
    public List<SpecialEventProgress> otherSpecialEvents = [];

    /// <summary>The tickets that the last special event has given. In older versions' profiles, it counts as having given all.</summary>
    public int lastSpecialEventTickets = 10;

    /// <summary>The profile as the publisher stores it.</summary>
    public string convertToJson() => Json.Write(this);

    /// <inheritdoc cref="convertToJson"/>
    public byte[] convertToJsonBytes() => Json.WriteBytes(this);

    /// <summary>Copies the other profile's settings and consents, but none of its progress.</summary>
    public void TakeWishesOf(PlayerData other)
    {
        (language, controlsType, PlayerBloodVisible) = (other.language, other.controlsType, other.PlayerBloodVisible);
        (soundEnabled, musicEnabled, SfxVolume, MsxVolume) = (other.soundEnabled, other.musicEnabled, other.SfxVolume, other.MsxVolume);
        (allowedNotifications, iosLocalPushNotificationsPopupApproved) =
            (other.allowedNotifications, other.iosLocalPushNotificationsPopupApproved);
        (GDPRPopupWasShown, GDPRPersonalizedAdsConsent, GDPRAnalyticsAndSupportConsent) =
            (other.GDPRPopupWasShown, other.GDPRPersonalizedAdsConsent, other.GDPRAnalyticsAndSupportConsent);
    }

    /// <summary>Marks a request as settled. Returns false if it was already, so that its goods aren't granted again.</summary>
    public bool Settle(string request)
    {
        if (settledRequests.Contains(request))
            return false;
        settledRequests.Add(request);
        if (settledRequests.Count > MostSettledRequests)
            settledRequests.RemoveAt(0);
        return true;
    }

    /// <summary>Whether replacing this profile by the other one would be a serious loss, so that the player has to be asked.</summary>
    public bool IsMuchRicherThan(PlayerData other) => progress > other.progress + 1 && progress * 3 > other.progress * 4;

    /// <summary>Whether this is the other profile after more play. The device lacks such a state if its disk was full.</summary>
    public bool IsLaterStateOf(PlayerData other) =>
        profileCreationTimestamp == other.profileCreationTimestamp && applicationTotalRunningTime > other.applicationTotalRunningTime;
}
