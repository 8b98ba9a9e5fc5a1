using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Sells the publisher's current pack or, if there is none, a pack that is put together for the player each day. A new
/// pack is marked until it was seen.
/// </summary>
public sealed class ShopCustomOfferTileHandler : ShopTileOffer
{
    protected override bool isNews => isCustom
        ? game.Player.customOfferTimestamp != game.Player.customOfferNotificationTimestamp
        : game.Player.specialOfferTimestamp != game.Player.specialOfferNotificationTimestamp;

    protected override long Duration =>
        Math.Max(0, isCustom ? ShopOffersManager.GetCustomRemainingTime() : ShopOffersManager.GetSpecialOfferRemainingTime());

    private static GameData game => GameData.Instance;
    private bool isCustom => displayedOffer?.kind == OfferKind.Custom;

    protected override ShopOffer? ChooseOffer() => ShopOffersManager.GetCustomShopOffer() ?? ShopOffersManager.GetSpecialOffer();

    protected override void Awake()
    {
        base.Awake();
        sceneObject.AddNotification<SpecialOfferNotificationHandler>(Localizer.text("NEW"), Place.TopRight(18, 54),
            news => news.offerTile = this);
    }

    /// <summary>Records that the player has seen the pack.</summary>
    internal void NoteSeen()
    {
        if (isCustom)
            game.EditPlayer().customOfferNotificationTimestamp = game.Player.customOfferTimestamp;
        else
            game.EditPlayer().specialOfferNotificationTimestamp = game.Player.specialOfferTimestamp;
        LookForNews();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        game.savePlayerData(true);
    }
}

/// <summary>Marks a pack as new until it was in sight for some seconds.</summary>
public sealed class SpecialOfferNotificationHandler : NotificationHandler
{
    /// <summary>Seconds in sight after which the mark disappears.</summary>
    private const float LookTime = 3;

    public ShopCustomOfferTileHandler offerTile = null!;

    private float displayTimeRemaining = LookTime;
    private ShopStreet? _street;

    public override bool IsNotificationActive() => offerTile.hasNews;

    protected override void Update()
    {
        base.Update();
        if (!IsNotificationActive() || !(_street ??= sceneObject.GetInParents<ShopStreet>()!).IsInSight(offerTile)
            || (displayTimeRemaining -= Time.delta) > 0)
            return;
        displayTimeRemaining = LookTime;
        offerTile.NoteSeen();
    }
}
