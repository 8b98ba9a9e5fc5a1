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
        shop.hasEndedForLack = false;
        MessagePopup.Show(Localizer.text("PAY_WATCH_ENDED_TITLE"),
            Localizer.text(FennickServer.takesPlayMoney ? "PAY_WATCH_ENDED" : "PAY_WATCH_UNPAID"), (Localizer.text("GO_ON"), GoOn));
        return true;
    }

    public override void Back()
    {
        SceneObject.Destroy(sceneObject);
        ChestOpeningPanelHandler.Open(_chests, whenDone: () => PaymentSheet.Welcome(_newcomers, GoOn));
    }

    protected override void Lay(SceneObject canvas)
    {
        var orders = ShopManager.Instance!.orders;
        Purchase[] paid = [.. orders.waiting];
        PlayerReward[] rewards = [.. paid.SelectMany(static purchase => purchase.offer.ShopItems)
            .SelectMany(static item => item.ToRewards()).Take(MostTiles)];
        canvas.AddPopup(Localizer.text("REDEEM_TITLE"), Math.Max(760, 64 + rewards.Length * 236), 600, panel =>
        {
            panel.AddParagraph(Localizer.text("REDEEM_TIP"), Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 32, 80, 32, 32));
            RewardTile.AddAll(panel, 200, rewards);
            panel.AddButton(Localizer.text("TAKE"), ButtonKind.Main, Place.AlongBottom(32, 96, 32, 32), Back, static face => face.size = 32)
                .WithKey(Key.Enter, PadButton.South);
        }, Back);
        _newcomers = [.. paid.SelectMany(PaymentSheet.FindNewcomers).Distinct()];
        _chests = orders.Deliver(paid);
    }

    private static void GoOn() => MenuStateManager.Instance?.checkForTutorialsAndPopups();
}
