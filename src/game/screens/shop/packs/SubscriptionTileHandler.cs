using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The night watch: to be hired, and while it is, the place where each day's things are taken.</summary>
public sealed class SubscriptionTileHandler : ShopTile
{
    private ShopOffer? _offer;
    private DisableableButton? _claim;

    public override float width => 322;
    protected override bool isNews => ShopSubscription.isRunning && ShopSubscription.GetRemainingTimeToClaim() == 0;

    protected override string title => Localizer.text("SUBSCRIPTION_TITLE");
    protected override string contents => _offer == null ? "" : ShopTileOffer.Describe(_offer);

    public override bool Stock()
    {
        _offer = ShopSubscription.isSold ? ShopSubscription.GetOffer() : null;
        return _offer != null || ShopSubscription.isRunning;
    }

    protected override void Lay(SceneObject house)
    {
        var size = new Vector2(290, 198);
        var window = house.AddScene(Place.Top(0, 70, size.X, size.Y), Pictures.TakeOnSquare(size, 1.6f, 0.94f, 1, CharacterIds.CHARACTER_BLACK_MALE, 0.3f), InternetConnectionManager.isConnected);
        ShopPieces.MakeDoor(window, static () => SubscriptionPopup.Show());
        var place = Place.Bottom(0, 16, 290, 76);
        _claim = null;
        if (_offer == null)
            _claim = house.AddButton(" ", ButtonKind.Ordinary, place, Claim);
        else
            OfferButton.Add(house, _offer, place, "SUBSCRIPTION_PER_MONTH");
    }

    protected override void Tick()
    {
        if (_claim == null)
            return;
        long left = ShopSubscription.GetRemainingTimeToClaim();
        _claim.SetState(left == 0);
        var face = _claim.Get<ButtonFace>()!;
        face.ShowWait(left, Localizer.text("SUBSCRIPTION_TAKE"));
    }

    private void Claim()
    {
        if (ShopSubscription.Claim())
            onChange();
    }
}
