using Grimsquad.Shop;

namespace Grimsquad.Content;

using static TransactionIDSuffix;

/// <summary>What a publisher's prices are in, where he names none himself.</summary>
/// <param name="code">By which it has its icon, and which stands behind amounts in a sentence.</param>
/// <param name="factor">What one of the game's own prices is multiplied by.</param>
/// <param name="own">Prices that are set for this currency, in the order of <see cref="Listed"/>.</param>
public sealed record Currency(string code, float factor, params float[] own)
{
    private static readonly TransactionIDSuffix[] Listed =
    [
        welcome_offers_d1, small_hc_1, medium_hc, large_hc, huge_hc, collosal_hc,
        spe_off_s_d1, spe_off_m_d1, spe_off_l_d1, spe_off_xl_d1, spe_off_xxl_d1, spe_off_xxxl_d1,
    ];

    /// <summary>That of the game's own prices, and the one that publishers write behind theirs.</summary>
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

    /// <summary>An amount as it is written in a sentence.</summary>
    public string Write(string amount) => this == Base ? $"{amount}元" : $"{amount}\u00A0{code}";

    public static bool HasRegion(string region) => ByRegion.ContainsKey(region);

    /// <summary>The base currency where nothing else is known.</summary>
    public static Currency OfRegion(string region) => ByRegion.GetValueOrDefault(region, Base);

    /// <param name="price">The game's own.</param>
    public float PriceOf(TransactionIDSuffix product, float price) =>
        Array.IndexOf(Listed, product) is >= 0 and var index && index < own.Length ? own[index] : price * factor;
}
