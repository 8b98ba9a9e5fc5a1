using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// A button that shows an offer's price, with the sign of its currency, and sells the offer. It is disabled without a connection. The main
/// button names the play money, and says how much of it the player has.
/// </summary>
public sealed class OfferButton : Component
{
    public ShopOffer offer = null!;

    /// <summary>Id of the text around the price; empty for the price alone.</summary>
    public string text = "";

    /// <summary>Called once the offer is paid and its last chest is opened.</summary>
    public Action? whenDelivered;

    private ButtonFace _face = null!;

    /// <summary>Adds the button to an offer's house or popup.</summary>
    public static OfferButton Add(SceneObject parent, ShopOffer offer, Place place, string text = "", ButtonKind kind = ButtonKind.Ordinary,
        Action? whenDelivered = null) =>
        parent.AddButton(" ", kind, place).sceneObject.Add<OfferButton>(added =>
        {
            added.offer = offer;
            added.text = text;
            added.whenDelivered = whenDelivered;
        });

    /// <summary>Adds it as the main button. It isn't pressed by Enter, which players press to continue.</summary>
    /// <inheritdoc cref="Add"/>
    public static OfferButton AddMain(SceneObject parent, ShopOffer offer, Place place, string text, float size,
        Action? whenDelivered = null)
    {
        var added = Add(parent, offer, place, text, ButtonKind.Main, whenDelivered);
        added.Get<ButtonFace>()!.size = size;
        added.Get<DisableableButton>()!.WithKey(Key.B, PadButton.West);
        return added;
    }

    protected override void Awake()
    {
        var button = Get<Button>()!;
        button.isNoStart = true;
        button.onClick.Bind(() => PaymentSheet.Open(offer, whenDelivered));
        _face = Get<ButtonFace>()!;
        _face.canPay = () => ShopManager.Instance?.GetPrice(offer.product) is not { } price || FennickServer.CanPay(price);
        _face.note = sceneObject.AddText("", Lettering.Tag.At(17), Place.Fill());
        (_face.note.align, _face.note.minSize) = (TextAlign.Center, 12);
    }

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
        int? vouchers = _face.kind == ButtonKind.Main ? FennickServer.voucherCents : null;
        var shop = ShopManager.Instance;
        var price = vouchers != null ? shop?.GetPriceText(offer.product) : shop?.GetAmountText(offer.product);
        // The shop's street says it once for all its prices.
        _face.note!.text = !isOpen || !FennickServer.takesVouchers || sceneObject.GetInParents<ShopStreet>() != null ? ""
            : Localizer.Join(Localizer.text("PAY_NO_REAL_MONEY"),
                vouchers is { } cents ? string.Format(Localizer.text("PAY_PLAY_MONEY"), Vouchers.Write(cents)) : "");
        _face.icon = !isOpen || price == null ? null
            : shop!.GetCurrency(offer.product) is { } currency ? CurrencyIcons.GetIcon(currency.code) : Icons.Voucher;
        _face.label.text = !isOpen ? Localizer.text("SYS_NO_CONNECTION_TITLE")
            : price == null ? Localizer.text("BUY_BUTTON")
            : text == "" ? price
            : string.Format(Localizer.text(text), price);
    }
}
