namespace Grimsquad.Shop;

using static TransactionIDSuffix;

/// <summary>The currency of a region's prices, for publishers who name none.</summary>
/// <param name="code">The code that selects the icon and follows amounts in texts.</param>
/// <param name="factor">Factor on the game's own prices.</param>
/// <param name="own">Fixed prices in this currency, in the order of <see cref="Listed"/>.</param>
public sealed record Currency(string code, float factor, params float[] own)
{
    private static readonly TransactionIDSuffix[] Listed =
    [
        welcome_offers_d1, small_hc_1, medium_hc, large_hc, huge_hc, collosal_hc,
        spe_off_s_d1, spe_off_m_d1, spe_off_l_d1, spe_off_xl_d1, spe_off_xxl_d1, spe_off_xxxl_d1,
    ];

    /// <summary>The currency of the game's own prices, and of prices in publishers' lists.</summary>
    public static readonly Currency Base = new("CNR", 1);

    private static readonly Currency Dollar = new("USD", 0.15f, 0.1f, 0.3f, 1, 2, 3, 5, 0.2f, 0.3f, 0.5f, 0.3f, 0.3f, 0.3f);

    private static readonly Dictionary<string, Currency> ByRegion = new()
    {
        ["CN"] = Base, ["US"] = Dollar, ["EG"] = Dollar,
        ["IN"] = new("INR", 10, 7, 21, 70, 140, 210, 350, 14, 21, 35, 7, 7, 7),
        ["KE"] = new("KES", 10, 9, 27, 90, 180, 270, 450, 9, 27, 45, 9, 9, 9),
        ["NG"] = new("NGN", 50, 36, 108, 360, 720, 1080, 1800, 36, 108, 180, 36, 36, 36),
        ["ID"] = new("IDR", 2000), ["TW"] = new("TWD", 5), ["VN"] = new("VND", 3000), ["TH"] = new("THB", 4), ["PH"] = new("PHP", 7),
        ["MY"] = new("MYR", 0.5f), ["UG"] = new("UGX", 500), ["ET"] = new("ETB", 4), ["IR"] = new("IRR", 4000),
    };

    /// <summary>Formats an amount for use in a sentence.</summary>
    public string Write(string amount) => this == Base ? $"{amount}元" : $"{amount}\u00A0{code}";

    public static bool HasRegion(string region) => ByRegion.ContainsKey(region);

    /// <summary>The currency of a region, or the base currency if the region is unknown.</summary>
    public static Currency OfRegion(string region) => ByRegion.GetValueOrDefault(region, Base);

    /// <param name="price">The game's own price.</param>
    public float PriceOf(TransactionIDSuffix product, float price) =>
        Array.IndexOf(Listed, product) is >= 0 and var index && index < own.Length ? own[index] : price * factor;
}
