/*
 * Reads and changes the parts of the profile that deal with free chests, invited friends, linked
 * accounts and consent. Nearly all of it passes straight through to Player, so the state is shared
 * with the rest of the class, and none of these methods saves: the caller has to. The list of
 * promised rewards is different: it belongs to this object and is filled from SWRVE once, when the
 * object is created.
 */
namespace Grimsquad.State;

/// <summary>Free chests, invited friends, accounts with other services, and consent.</summary>
public sealed partial class GameData
{
    public List<FreeChestData> GetFreeChests() => Player.freeChests;
    public int GetTotalFreeChests() => Player.totalFreeChests;
    public void IncreaseTotalFreeChests() => Player.totalFreeChests++;
    /// <summary>
    /// A chest counts if it is unopened and its remaining time is 0 or less; one with a second left
    /// doesn't. An empty list gives false.
    /// </summary>
    public bool IsFreeChestAvailable() => Player.freeChests.Exists(chest => !chest.isOpened && chest.GetRemainingTime() <= 0);

    /// <summary>Seconds until the next free chest opens; 0 if none is on its way.</summary>
    public long GetClosestFreeChestInSeconds() =>
        Player.freeChests.Where(chest => !chest.isOpened).Select(chest => chest.GetRemainingTime())
            .Where(seconds => seconds > 0).DefaultIfEmpty().Min();

    public int GetClaimedCampaignChestsAmount() => Player.ClaimedCampaignChestsAmount;
    public void SetClaimedCampaignChestsAmount(int amount) => Player.ClaimedCampaignChestsAmount = amount;
    public bool isFacebookTicketsClaimed() => Player.facebookTicketsClaimed;
    public void setFacebookTicketsClaimed(bool isClaimed) => Player.facebookTicketsClaimed = isClaimed;

    // Friends
    public int getSuccessfulInvitesCount() => Player.totalSuccessfullyInvitedFriends;
    public void AddSuccessfulInvites(int invites) => Player.totalSuccessfullyInvitedFriends += invites;
    /// <summary>
    /// The balance isn't checked, so the caller compares first: spending 3 of 2 invites would leave
    /// -1.
    /// </summary>
    public void spendSuccessfulInvites(int invites) => Player.totalSuccessfullyInvitedFriends -= invites;
    public int getInviteRewardsCollected() => Player.inviteRewardsCollected;
    public void incrementInviteRewardsCollected() => Player.inviteRewardsCollected++;
    public void setUserInvitedEnterRewardClaimed() => Player.userInvitedEnterRewardClaimed = true;
    public void setPlayerSeenInviteFriendReminder() => Player.inviteFriendReminderSeen = true;

    /// <summary>
    /// The reminder needs the feature to be switched on, not to have been seen, and enough won
    /// missions. Without settings from SWRVE the feature counts as off, and the limit as 1000
    /// missions.
    /// </summary>
    public bool shouldPlayerSeeInviteFriendReminder() =>
        SWRVE.GetResourceAttribute("Features", "InviteFriend", false) && !Player.inviteFriendReminderSeen
        && missionsWon >= SWRVE.GetResourceAttribute("Features", "InviteFriendReminderMap", 1000);

    // Accounts
    public string GetPlayerFaceBookID() => Player.playerFaceBookID;

    public int GetLastValidTOLKAccountID() => Player.lastTOLKValidAccountId;

    public bool GetDoNotAutomaticallyAuthGooglePlay() => Player.DoNotAutomaticallyAuthGooglePlay;
    public void SetDoNotAutomaticallyAuthGooglePlay(bool isSet) => Player.DoNotAutomaticallyAuthGooglePlay = isSet;

    /// <summary>Ids of rewards promised from outside the game that this run hasn't offered yet.</summary>
    public readonly List<string> appsFlyerRewardsToCheck = [.. SWRVE.GetResourceAttributeArray("AppsFlyerRewards", "Pending", Array.Empty<string>())];

    public List<string> GetClaimedAppsFlyerRewards() => Player.appsFlyerClaimedRewards;
    /// <summary>
    /// Adds without looking for the same hash, so ask GetClaimedAppsFlyerRewards first.
    /// </summary>
    public void AddClaimedAppsFlyerReward(string rewardHash) => Player.appsFlyerClaimedRewards.Add(rewardHash);
    public bool getPreregistrationRewardPending() => Player.pendingRewardForPreregistration;
    public void setPreregistartionRewardPending(bool isPending) => Player.pendingRewardForPreregistration = isPending;

    // Consent
    public bool GetGDPRPopupWasShown() => Player.GDPRPopupWasShown;
    public void SetGetGDPRPopupWasShown(bool isShown) => Player.GDPRPopupWasShown = isShown;
    public bool GetGDPRPersonalizedAds() => Player.GDPRPersonalizedAdsConsent;
    public void SetGDPRPersonalizedAds(bool isGiven) => Player.GDPRPersonalizedAdsConsent = isGiven;
    public bool GetGDPRAnalyticsAndSupport() => Player.GDPRAnalyticsAndSupportConsent;
    public void SetGDPRAnalyticsAndSupport(bool isGiven) => Player.GDPRAnalyticsAndSupportConsent = isGiven;
}
