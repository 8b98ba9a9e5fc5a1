/*
 * Show reports one piece of news per call: waiting orders open this screen, and only without them
 * does the ended subscription get a message. Lay delivers the orders while it shows their rewards,
 * and Back passes the results on to DeliveredGoods.
 */
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Tells the player about late deliveries and about the end of the subscription.</summary>
public sealed class ShopNews : GameScreen
{
    private const int MostTiles = 6;

    private List<ChestHaul> _chests = [];
    private Skill[] _newcomers = [];

    /// <summary>Shows the next news. Returns false if there is none.</summary>
    public static bool Show()
    {
        if (ShopManager.Instance is not { } shop)
            return false;
        if (shop.orders.waiting.Any())
        {
            Open<ShopNews>(order: 30);
            return true;
        }
        if (!shop.hasEndedForLack)
            return false;
        // Cleared along with the message, so the next call doesn't repeat it.
        shop.hasEndedForLack = false;
        MessagePopup.Show(Localizer.text("PAY_WATCH_ENDED_TITLE"),
            Localizer.text(FennickServer.takesVouchers ? "PAY_WATCH_ENDED" : "PAY_WATCH_UNPAID"),
            (Localizer.text("GO_ON"), static () => { }));
        return true;
    }

    public override void Back()
    {
        SceneObject.Destroy(sceneObject);
        DeliveredGoods.Show(_newcomers, _chests);
    }

    protected override void Lay(SceneObject canvas)
    {
        var orders = ShopManager.Instance!.orders;
        Purchase[] paid = [.. orders.waiting];
        // The limit cuts only the tiles: of eight rewards six are shown, but Deliver still gets
        // all the purchases.
        PlayerReward[] rewards = [.. paid.SelectMany(static purchase => purchase.offer.ShopItems)
            .SelectMany(static item => item.ToRewards()).Take(MostTiles)];
        canvas.AddRewardPopup(Localizer.text("REDEEM_TITLE"), Localizer.text("REDEEM_TIP"), rewards, Back, Back);
        // Must run before Deliver, so that newcomers are judged by what the player had without
        // these purchases.
        _newcomers = [.. paid.SelectMany(DeliveredGoods.FindNewcomers).Distinct()];
        _chests = orders.Deliver(paid);
    }
}
