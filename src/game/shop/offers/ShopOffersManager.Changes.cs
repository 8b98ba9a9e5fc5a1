namespace Grimsquad.Shop;

/// <summary>Ends offers and begins others, at two moments: when the player is in the shop, and after a purchase.</summary>
public static partial class ShopOffersManager
{
    /// <summary>
    /// Ends the offers whose time is over, and begins the next ones. The shop's street calls this while the player is there, so the time
    /// of an offer only starts when the player can see it.
    /// </summary>
    public static void DiscardOldShopOffers()
    {
        if (!ShopManager.sellsPacks)
            return;
        ShopSubscription.BeginBonus();
        DiscardOldSpecialOffer();
        DiscardOldCustomOffer();
        DiscardOldAchievementOffer();
        CardBundle.DiscardOld();
    }

    /// <summary>
    /// Updates the offers after a purchase. A bought special offer is replaced by one whose size suits what the player has spent by now;
    /// other purchases don't change its contents.
    /// </summary>
    internal static void OnBought(ShopOffer offer)
    {
        if (offer.kind is OfferKind.Rookie or OfferKind.Welcome or OfferKind.Custom
            or OfferKind.Special or OfferKind.Character or OfferKind.Cards)
            game.EditPlayer().seenSpecialOfferIds.AddOnce(offer.product.ToString());
        switch (offer.kind)
        {
            case OfferKind.Special when !offer.isDoubled:
                game.EditPlayer().specialOfferTimestamp = now;
                GenerateNewSpecialOffer(); // at once, while the profile still knows what to leave out
                break;
            case OfferKind.Welcome or OfferKind.Character when !offer.isDoubled:
                RestartSpecialOffer();
                break;
            case OfferKind.Custom when !offer.isDoubled:
                game.EditPlayer().displayedCustomOfferIndex++;
                game.EditPlayer().customOfferTimestamp = now;
                if (offer.ShopItems.Exists(static item => item.SkillCards.Count > 0))
                    CardBundle.End();
                break;
            case OfferKind.Cards:
                CardBundle.End();
                break;
            case OfferKind.Achievement when offer.AchievementOfferId == game.Player.currentlyDisplayedAchievementOffer:
                EndAchievementOffer();
                break;
            case OfferKind.Subscription:
                ShopSubscription.Begin();
                break;
        }
    }

    /// <summary>Gives the special offer its whole time again. It isn't marked as new if the player has seen it.</summary>
    private static void RestartSpecialOffer()
    {
        var player = game.EditPlayer();
        if (player.specialOfferNotificationTimestamp == player.specialOfferTimestamp)
            player.specialOfferNotificationTimestamp = now;
        player.specialOfferTimestamp = now;
    }

    /// <summary>
    /// Replaces the special offer when its time is over or purchases were restored. The welcome pack has the same time, which starts again.
    /// </summary>
    private static void DiscardOldSpecialOffer()
    {
        bool isOver = GetSpecialOfferRemainingTime() <= 0, isRestored = game.Player.shouldRestoreGenerateNewSpecialOffer;
        if (!isOver && !isRestored && LoadLastSpecialOffer() != null)
            return;
        if (isRestored)
            game.offers.MarkMade(isCustom: false);
        if (game.Player.lastSpecialOfferIdSuffix != "")
            game.EditPlayer().seenSpecialOfferIds.AddOnce(game.Player.lastSpecialOfferIdSuffix);
        if (isOver && GetWelcomeShopOffer() is { } welcome)
            game.EditPlayer().seenSpecialOfferIds.AddOnce(welcome.product.ToString());
        game.EditPlayer().specialOfferTimestamp = isOver ? BeginNext(game.Player.specialOfferTimestamp, specialOfferSeconds) : now;
        GenerateNewSpecialOffer();
    }

    /// <summary>Starts the time of the publisher's temporary pack, and starts it again when it is over.</summary>
    private static void DiscardOldCustomOffer()
    {
        if (game.Player.shouldRestoreGenerateNewCustomOffer)
            game.offers.MarkMade(isCustom: true);
        if (GetCustomShopOffer() is not { } offer)
        {
            if (game.Player.customOfferTimestamp != 0)
                game.EditPlayer().customOfferTimestamp = 0;
        }
        else if (game.Player.customOfferTimestamp == 0)
        {
            game.EditPlayer().customOfferTimestamp = now;
        }
        else if (GetCustomRemainingTime() <= 0)
        {
            var player = game.EditPlayer();
            player.customOfferTimestamp = BeginNext(player.customOfferTimestamp, customOfferSeconds);
            player.seenSpecialOfferIds.AddOnce(offer.product.ToString());
            player.displayedCustomOfferIndex++;
            CardBundle.End();
        }
    }

    /// <summary>Ends the offer for an achievement after its time, and begins the next one in the queue.</summary>
    private static void DiscardOldAchievementOffer()
    {
        if (GetAchievementOffer() != null)
            return;
        if (game.Player.currentlyDisplayedAchievementOffer != "")
            EndAchievementOffer();
        if (game.Player.achievementOffersToShow is not [var next, ..])
            return;
        var player = game.EditPlayer();
        player.achievementOffersToShow.RemoveAt(0);
        (player.currentlyDisplayedAchievementOffer, player.achievementOfferTimestamp) = (next, now);
        game.savePlayerData(true);
    }

    private static void EndAchievementOffer()
    {
        var player = game.EditPlayer();
        player.seenSpecialOfferIds.AddOnce(player.currentlyDisplayedAchievementOffer);
        player.seenOfferPopups.AddOnce(player.currentlyDisplayedAchievementOffer);
        (player.currentlyDisplayedAchievementOffer, player.achievementOfferTimestamp) = ("", 0);
        game.savePlayerData(true);
    }

    /// <summary>Chooses a special offer that differs from the last one, and remembers it in the profile.</summary>
    private static void GenerateNewSpecialOffer()
    {
        int average = (int)(game.purchases.averagePrice * 100);
        bool hasEvents = game.AreEventsUnlocked(), hasDoubler = CoinsDoublerController.IsFeatureEnabled();
        var all = CombineSpecialOffers()
            .Where(offer => offer.ShopItems.TrueForAll(item => (hasEvents || item.SpecialEventTicketsAmount == 0)
            && (hasDoubler || item.CoinDoublerExtensionMinutes == 0))).ToList();
        var fitting = all.FindAll(offer => offer.product == SizeFor(average));
        if (fitting.Count == 0)
            fitting = all.FindAll(offer => offer.product == all.Min(static other => other.product));
        if (fitting.Count > 1)
            fitting.RemoveAll(static offer =>
                offer.ShopItems.Select(static item => item.id).SequenceEqual(game.Player.lastSpecialOfferItems));
        int index = new Generator((int)now).Range(0, fitting.Count);
        Remember(fitting[index]);
        game.offers.SetSpecial(average, index);
    }

    /// <summary>Keeps the special offer in the profile.</summary>
    private static void Remember(ShopOffer offer)
    {
        var player = game.EditPlayer();
        player.lastSpecialOfferName = offer.Name;
        player.lastSpecialOfferIdSuffix = offer.product.ToString();
        player.lastSpecialOfferItems = [.. offer.ShopItems.Select(static item => item.id)];
    }

    /// <summary>
    /// The start of the offer that follows an ended one. Offers follow each other without gaps, even while the game is closed.
    /// </summary>
    private static long BeginNext(long begun, int seconds) => begun == 0 ? now : now - (now - begun) % seconds;
}
