/*
 * Offers the subscription while there is an offer and stays in the street as the place to collect
 * rewards while the subscription runs. Stock must run before the house is built, because the offer
 * it stores decides whether Lay adds a buy button or a claim button. Tick then keeps the claim
 * button's countdown current. A successful claim calls onChange, and the street restocks and
 * refreshes its houses in its next LateUpdate.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Sells the subscription and, while it runs, gives the daily rewards. The house becomes tall once the pack above it is sold.
/// </summary>
public sealed class SubscriptionTileHandler : ShopTile
{
    private ShopOffer? _offer;
    private DisableableButton? claim;

    public override float width => 322;
    /// <summary>
    /// Read afresh each time, so the answer can change between two layouts; the block then moves
    /// the house from the two small rows to the tall ones in front.
    /// </summary>
    public override bool isTall => ShopOffersManager.GetRookieShopOffer() == null;
    protected override bool isNews => ShopSubscription.isRunning && ShopSubscription.SecondsToClaim() == 0;

    protected override string title => Localizer.text("SUBSCRIPTION_TITLE");
    /// <summary>
    /// Lay depends on the height and on whether there is an offer, so both are in the key; without
    /// them a change of either would leave the old layout standing.
    /// </summary>
    protected override string contents => $"{isTall} {_offer == null} {ShopTileOffer.Describe(_offer ?? ShopOffers.Subscription)}";

    public override bool Stock()
    {
        _offer = ShopSubscription.GetOffer();
        // A null offer in an open house therefore means that the subscription is running, which
        // Lay relies on when it adds the claim button.
        return _offer != null || ShopSubscription.isRunning;
    }

    protected override void Lay(SceneObject house)
    {
        // The numbers leave 16 between the pieces: in a tall house of 776 the window ends at 72 +
        // 410 = 482, the rewards fill 498 to 648, and the button begins at 776 - 20 - 92 = 664.
        var size = new Vector2(290, isTall ? 410 : 198);
        var window = house.AddScene(Place.Top(0, isTall ? 72 : 70, size.X, size.Y),
            Pictures.TakeOnSquare(size, isTall ? 2.4f : 1.6f, isTall ? 0.5f : 0.94f,
                1, CharacterIds.CHARACTER_BLACK_MALE, isTall ? 0.1f : 0.3f),
            InternetConnectionManager.isConnected);
        window.AddBox(Place.AlongBottom(0, 150), Look.Night.WithAlpha(0), 10).endColor = Look.Night.WithAlpha(0.95f);
        var who = window.AddText(SubscriptionPopup.Announce(Skill.All[nameof(CharacterIds.CHARACTER_BLACK_MALE)]), Lettering.StrongSmall,
            Place.AlongBottom(isTall ? 56 : 44, 26, 12, 12));
        (who.align, who.minSize) = (TextAlign.Left, 15);
        if (isTall)
        {
            window.AddTag(Localizer.text("SUBSCRIPTION_DAILY"), Place.BottomLeft(12, 12), Look.Lamp);
            AddSupplies(house);
        }
        else
        {
            AddSigns(window);
        }
        ShopPieces.MakeDoor(window, static () => SubscriptionPopup.Show());
        var place = isTall ? Place.Bottom(0, 20, 290, 92) : Place.Bottom(0, 16, 290, 76);
        // A rebuild destroys the previous button, so the reference is dropped here; Tick does
        // nothing while it is null.
        claim = null;
        if (_offer == null)
            claim = house.AddButton(" ", ButtonKind.Ordinary, place, Claim);
        else
            OfferButton.Add(house, _offer, place, "SUBSCRIPTION_PER_MONTH");
    }

    private static IEnumerable<PlayerReward> supplies =>
        ShopOffers.Subscription.OptionalShopItems.SelectMany(static item => item.ToRewards());

    /// <summary>Adds the daily rewards. The tiles are narrow, so money is only named by its picture.</summary>
    private static void AddSupplies(SceneObject house) => house.AddLine(Place.Top(0, 498, 290, 150), 14, static line =>
    {
        foreach (var reward in supplies)
            (RewardTile.Of(reward) with { name = NameShortly(reward) }).Add(line, Place.Left(0, 0, 0, 150)).Grow();
    });

    private static string NameShortly(PlayerReward reward) => reward switch
    {
        PlayerRewardSC { SCAmount: var coins } => Utils.FormatCount(coins),
        PlayerRewardHC { HCAmount: var gems } => Utils.FormatCount(gems),
        _ => reward.GetName(),
    };

    /// <summary>Adds small pictures of the daily rewards.</summary>
    private static void AddSigns(SceneObject window) => window.AddLine(Place.AlongBottom(6, 36, 12, 12), 8, static line =>
    {
        line.AddText(Localizer.text("SUBSCRIPTION_DAILY"), Lettering.StrongSmall, color: Look.Lamp).Grow();
        foreach (var reward in supplies)
            line.AddIcon(RewardTile.PictureOf(reward), 36);
    });

    protected override void Tick()
    {
        if (claim == null)
            return;
        long left = ShopSubscription.SecondsToClaim();
        // At 0 seconds the button can be pressed; with 90 left it is disabled and its face gets
        // the 90 to show.
        claim.SetState(left == 0);
        var face = claim.Get<ButtonFace>()!;
        face.ShowWait(left, Localizer.text("SUBSCRIPTION_TAKE"));
    }

    private void Claim()
    {
        // A claim that returns false changes nothing, so the street isn't refreshed.
        if (ShopSubscription.Claim())
            onChange();
    }
}
