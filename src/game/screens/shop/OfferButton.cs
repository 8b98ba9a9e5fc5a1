using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Says what an offer costs, and sells it. The price comes as soon as it is known, with a sign of its own for play money; without a connection it says so and rests.</summary>
public sealed class OfferButton : Component
{
    public ShopOffer offer = null!;

    /// <summary>The id of the text around the price; none for the bare price.</summary>
    public string text = "";

    /// <summary>Runs once it is paid and the last chest is open.</summary>
    public Action? whenDelivered;

    /// <summary>Adds one to an offer's house or popup.</summary>
    public static OfferButton Add(SceneObject parent, ShopOffer offer, Place place, string text = "", ButtonKind kind = ButtonKind.Ordinary, Action? whenDelivered = null) =>
        parent.AddButton(" ", kind, place).sceneObject.Add<OfferButton>(added => (added.offer, added.text, added.whenDelivered) = (offer, text, whenDelivered));

    protected override void Awake() => Get<Button>()!.onClick.Bind(() => PaymentSheet.Open(offer, whenDelivered));

    protected override void OnEnable()
    {
        ShopManager.Instance?.OffersChanged += Show;
        Show();
    }

    protected override void OnDisable() => ShopManager.Instance?.OffersChanged -= Show;

    private void Show()
    {
        bool isOpen = InternetConnectionManager.isConnected;
        Get<DisableableButton>()!.SetState(isOpen);
        var price = ShopManager.Instance?.GetPriceText(offer.product);
        var face = Get<ButtonFace>()!;
        face.icon = isOpen && price != null && PaymentDesk.playMoney != null ? Icons.PlayMoney : null;
        face.label.text = !isOpen ? Localizer.text("SYS_NO_CONNECTION_TITLE")
            : price == null ? Localizer.text("BUY_BUTTON")
            : text == "" ? price
            : string.Format(Localizer.text(text), price);
    }
}
