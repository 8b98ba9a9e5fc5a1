using System.Globalization;

namespace Grimsquad.Shop;

/// <summary>Prices in the publisher's currency, or in play money.</summary>
public sealed partial class ShopManager
{
    private readonly Dictionary<TransactionIDSuffix, (float amount, string text)> _prices = [];

    /// <summary>
    /// Whether anything is sold for vouchers or money. All that sells for them asks this before it shows an offer. Players first learn what
    /// vouchers are; real money needs no explanation.
    /// </summary>
    public static bool sellsPacks => !FennickServer.takesVouchers || GameData.Instance.unlocks.Has(Unlock.Vouchers);

    /// <summary>The play money that the player can spend, in cents. Null if packs cost real money or aren't sold yet.</summary>
    public static int? vouchers => sellsPacks ? FennickServer.voucherCents : null;

    /// <summary>
    /// The publisher's price. If he names none, it is the game's own price in his currency. Null for products that aren't sold,
    /// and until the price list arrives.
    /// </summary>
    public float? GetPrice(TransactionIDSuffix product) =>
        shopConfig == null ? null
        : _prices.TryGetValue(product, out var price) ? price.amount
        : !goods.prices.TryGetValue(product, out float own) ? null
        : FennickServer.takesVouchers ? Vouchers.PriceOf(own)
        : Currency.OfRegion(SWRVE.region).PriceOf(product, own);

    /// <summary>The price with its currency; null while it is unknown.</summary>
    public string? GetPriceText(TransactionIDSuffix product) =>
        GetAmountText(product) is not { } amount ? null
        : GetCurrency(product) is { } currency ? currency.Write(amount)
        : Localizer.count("VOUCHERS", (int)GetPrice(product)!);

    /// <summary>The price without its currency, for screens that show the currency as an icon.</summary>
    public string? GetAmountText(TransactionIDSuffix product) =>
        GetPrice(product) is not { } price ? null
        : _prices.TryGetValue(product, out var asked) && asked.text != "" ? asked.text
        : GetCurrency(product) == null ? Utils.FormatCount((int)price)
        : FormatPrice(price);

    /// <summary>The price's currency; null for play money.</summary>
    public Currency? GetCurrency(TransactionIDSuffix product) =>
        _prices.TryGetValue(product, out var asked) && asked.text != "" ? Currency.Base
        : FennickServer.takesVouchers ? null
        : Currency.OfRegion(SWRVE.region);

    /// <summary>
    /// The value in dollars of a unit of the publisher's currency, derived from a pack of known value; 0 while that has no price.
    /// </summary>
    public float GetLocalCurrencyToDollarConversionRate() =>
        GetPrice(TransactionIDSuffix.medium_hc) is { } reference ? goods.gemOffers[1].value / 100f / reference : 0;

    public static string FormatPrice(float price) =>
        price.ToString("0.00", CultureInfo.InvariantCulture).Replace('.', NumberFormat.decimalMark);

    private void AddServerPrice(ShopOffer offer, string price)
    {
        if (ReadPrice(price) is { } read)
            _prices[offer.product] = read;
        else
            Debug.LogWarning($"The publisher asks \"{price}\" for {offer.product}; that is left out.");
    }

    /// <summary>Reads a price, which may be followed by its currency and "per month". Null if it isn't valid.</summary>
    internal static (float amount, string text)? ReadPrice(string price)
    {
        string text = price.Replace("/每月", "").Trim(), number = text.Replace("元", "");
        return float.TryParse(number, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float amount) && amount > 0
            ? (amount, number == text ? "" : number) : null;
    }
}
