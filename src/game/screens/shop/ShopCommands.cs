/*
 * Defines console commands that open offers, start a purchase, make test bundles, ask after
 * orders, describe the subscription and start double coins. Commands that show or sell an offer go
 * through Open, which rejects a missing one, and InMenu, which rejects calls made outside the
 * menu. A refusal is thrown as a CommandFault; otherwise a command returns its text.
 */
using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Console commands for offers, purchases and the coin doubler.</summary>
internal sealed class ShopCommands : CommandSet
{
    private static GameData game => GameData.Instance;

    /// <summary>All fixed offers, followed by those that are put together for the player.</summary>
    private static IReadOnlyList<ShopOffer> offers =>
        [.. ShopOffers.All, .. new[] { ShopOffersManager.GetSpecialOffer(), ShopOffersManager.GetAchievementOffer(),
            CardBundle.Get() }.OfType<ShopOffer>()];

    public override Command[] commands =>
    [
        new("showPopupOffer", "Opens one of the shop's offers, on sale or not", [new("number", "from 0")], static args =>
        {
            // Kept in a variable, because each use of offers builds the list anew and its last
            // entries can change. With 5 offers, 0 to 4 are valid and 5 is a fault.
            var all = offers;
            int index = ConsoleManager.getIntFromArgs(args);
            return index >= 0 && index < all.Count ? Show(all[index]) : throw new CommandFault($"There are {all.Count} offers now.");
        }) { present = static () => $"{offers.Count} offers, {game.Player.failuresForPopupOfferCount} defeats" },
        new("ShowWelcOfferCmd", "Opens the offer for new players", [], static _ => Show(ShopOffersManager.GetWelcomeShopOffer())),
        new("FakeBuyCmd", "Begins to buy what is offered to new players", [],
            static _ => Sell(ShopOffersManager.GetWelcomeShopOffer())) { isHidden = true },
        new("generateTestCardsOffers", "Puts bundles of cards together, and forgets them", [new("number", "how many")], static args =>
        {
            // 0 becomes 1 and 5000 becomes 1000, so the loop runs at least once.
            int count = Math.Clamp(ConsoleManager.getIntFromArgs(args), 1, 1000);
            ShopOffer? bundle = null;
            for (int i = 0; i < count; i++)
                bundle = CardBundle.Generate();
            // Only the last result counts: earlier bundles are overwritten, and a null at the end
            // gives this message even if some succeeded.
            if (bundle == null)
                return "Nothing can be bundled: all gear in use needs more cards, and the last bundle must be some days old";
            var cards = bundle.ShopItems.SelectMany(static item => item.ToRewards()).Select(static reward => reward.GetName());
            return $"{count} × {bundle.product}: {string.Join(", ", cards)}";
        }),
        new("FakeRestorCmd", "Asks what became of all orders", [], AskForOrders),
        new("RepeatAutoRestoreCmd", "Asks what became of all orders", [], AskForOrders) { isHidden = true },
        new("subscription", "How the subscription stands", [],
            static _ => ShopSubscription.state is { } state ? Describe(state) : "The publisher hasn't said anything of a subscription"),
        new("ResetNowCmd", "Coins count double from now on, for a while", [], static _ =>
        {
            CoinsDoublerController.ResetNowCmd();
            return $"Coins count double for {TimeSpan.FromSeconds(CoinsDoublerController.SecondsLeft()):g}";
        }) { savesProfile = true },
    ];

    private static string Describe(FennickServer.SubscriptionState state)
    {
        // The state gives only the end, so the start is taken as one month earlier. An end on 15
        // March gives a period of 28 days, or 29 in a leap year.
        var end = Utils.getDateTimeFromTimestamp(state.until);
        // Without an end above 0, nothing counts as cancelled.
        bool isCancelled = state.until > 0 && !state.renews;
        return $"isSubscribed: {ShopSubscription.isRunning} period: {end - end.AddMonths(-1)}; isCancelled: {isCancelled} "
            + FormattableString.Invariant($"getCancelDate: {(isCancelled ? $"{end:u}" : "none")}; purchased date: {end.AddMonths(-1):u}; ")
            + $"free trial: False period:  {TimeSpan.Zero}; "
            + $"remainedTime: {TimeSpan.FromSeconds(Math.Max(0, state.until - Utils.getSystemTimestamp()))} json:  {Json.Write(state)}; "
            + $"REVIVES: {game.purse.revives}";
    }

    private static string Show(ShopOffer? offer) => Open(offer, static shown => OfferPopup.Show(shown));

    /// <summary>
    /// Opens the same PaymentSheet as the shop's buttons, so the purchase still waits for the
    /// player to confirm it.
    /// </summary>
    private static string Sell(ShopOffer? offer) => Open(offer, static sold => PaymentSheet.Open(sold));

    private static string Open(ShopOffer? offer, Action<ShopOffer> open)
    {
        if (offer == null)
            throw new CommandFault("That isn't on sale now.");
        // InMenu runs first, so outside the menu nothing opens.
        open(InMenu(offer));
        return $"{offer.productId} is shown";
    }

    private static string AskForOrders(string args)
    {
        InMenu(ShopManager.Instance)!.ComeHome();
        return "The publisher is asked";
    }

    /// <summary>
    /// Passes the value through unchanged, so that the check fits inside an expression; a null
    /// thing comes back as null.
    /// </summary>
    private static T InMenu<T>(T thing) =>
        MenuStateManager.Instance != null ? thing : throw new CommandFault("Things are only sold in the menu.");
}
