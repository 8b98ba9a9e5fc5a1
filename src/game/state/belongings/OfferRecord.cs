namespace Grimsquad.State;

/// <summary>Remembers the offers that wait for the player, and those that the shop has to create again.</summary>
public sealed class OfferRecord(ProfileStore profile)
{
    /// <summary>Queues the offer for an achievement, unless the player has already had it.</summary>
    public void Queue(string achievement)
    {
        if (!profile.Player.seenOfferPopups.Contains(achievement) && profile.Player.currentlyDisplayedAchievementOffer != achievement)
            profile.Edit().achievementOffersToShow.AddOnce(achievement);
    }

    /// <summary>Remembers the values by which the special offer was chosen.</summary>
    public void SetSpecial(int averagePurchaseCents, int chance)
    {
        var player = profile.Edit();
        (player.DisplayedSpecialOffer_AveragePurchaseCostCents, player.DisplaySpecialOffer_RandomOffer) = (averagePurchaseCents, chance);
        profile.Save(isSync: true);
    }

    /// <summary>Makes the shop create new offers after purchases were restored.</summary>
    public void WantNew()
    {
        var player = profile.Edit();
        player.shouldRestoreGenerateNewSpecialOffer = player.shouldRestoreGenerateNewCustomOffer = true;
        profile.Save(isSync: true);
    }

    /// <summary>Records that one of the new offers was created.</summary>
    public void MarkMade(bool isCustom)
    {
        if (isCustom)
            profile.Edit().shouldRestoreGenerateNewCustomOffer = false;
        else
            profile.Edit().shouldRestoreGenerateNewSpecialOffer = false;
        profile.Save(isSync: true);
    }
}
