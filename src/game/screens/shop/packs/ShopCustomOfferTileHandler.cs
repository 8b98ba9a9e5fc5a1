using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The pack that the publisher sells at times; else the one that is put together for this player each day. A new one is marked until it was seen.</summary>
public sealed class ShopCustomOfferTileHandler : ShopTileOffer
{
    /// <summary>In seconds, until it counts as seen.</summary>
    private const int LookTime = 3;

    private int _looked;

    public override bool beginsWhenSeen => ShopOffersManager.GetSpecialOfferRemainingTime() <= 0;

    protected override bool isNews => isCustom
        ? game.CustomOfferTimestamp != game.CustomOfferNotificationTimestamp
        : game.SpecialOfferTimestamp != game.SpecialOfferNotificationTimestamp;

    protected override long Duration => isCustom ? ShopOffersManager.GetCustomRemainingTime() : Math.Max(0, ShopOffersManager.GetSpecialOfferRemainingTime());

    private static GameData game => GameData.Instance;
    private bool isCustom => displayedOffer?.kind == OfferKind.Custom;

    protected override ShopOffer? ChooseOffer()
    {
        if (game.ShouldMakeNewCustomOfferForRestore())
        {
            game.TurnOffNewOfferForRestore(fromCustomOffer: true);
            game.CustomOfferTimestamp = 0;
        }
        if (ShopOffersManager.GetCustomShopOffer() is not { } custom)
        {
            game.CustomOfferTimestamp = 0;
            return ShopOffersManager.GetSpecialOffer();
        }
        if (game.CustomOfferTimestamp == 0)
            game.CustomOfferTimestamp = Utils.getSystemTimestamp();
        return custom;
    }

    protected override void Awake()
    {
        base.Awake();
        sceneObject.AddNotification<SpecialOfferNotificationHandler>("!", Place.TopRight(-16, -22), news => news.offerTile = this);
    }

    protected override void Tick()
    {
        base.Tick();
        if (!isNews || ++_looked < LookTime)
            return;
        _looked = 0;
        if (isCustom)
            game.CustomOfferNotificationTimestamp = game.CustomOfferTimestamp;
        else
            game.SpecialOfferNotificationTimestamp = game.SpecialOfferTimestamp;
        game.savePlayerData(true);
    }
}

/// <summary>Marks a pack that the player hasn't seen yet.</summary>
public sealed class SpecialOfferNotificationHandler : NotificationHandler
{
    public ShopTile offerTile = null!;

    public override bool IsNotificationActive() => offerTile.hasNews;
}
