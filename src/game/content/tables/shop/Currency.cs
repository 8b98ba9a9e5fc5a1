using Grimsquad.Shop;

namespace Grimsquad.Content;

using static TransactionIDSuffix;

/// <summary>What a publisher's prices are in, where he names none himself.</summary>
/// <param name="sign">Stands behind the amount.</param>
/// <param name="factor">What one of the game's own prices is multiplied by.</param>
/// <param name="own">Prices that are set for this currency, in the order of <see cref="Listed"/>.</param>
public sealed record Currency(string sign, float factor, params float[] own)
{
    private static readonly TransactionIDSuffix[] Listed =
    [
        welcome_offers_d1, small_hc_1, medium_hc, large_hc, huge_hc, collosal_hc,
        spe_off_s_d1, spe_off_m_d1, spe_off_l_d1, spe_off_xl_d1, spe_off_xxl_d1, spe_off_xxxl_d1,
    ];

    private static readonly Currency Base = new("元", 1), Dollar = new("\u00A0USD", 0.15f, 0.1f, 0.3f, 1, 2, 3, 5, 0.2f, 0.3f, 0.5f, 0.3f, 0.3f, 0.3f);

    private static readonly Dictionary<string, Currency> ByRegion = new()
    {
        ["US"] = Dollar, ["EG"] = Dollar,
        ["IN"] = new("\u00A0INR", 10, 7, 21, 70, 140, 210, 350, 14, 21, 35, 7, 7, 7),
        ["KE"] = new("\u00A0KES", 10, 9, 27, 90, 180, 270, 450, 9, 27, 45, 9, 9, 9),
        ["NG"] = new("\u00A0NGN", 50, 36, 108, 360, 720, 1080, 1800, 36, 108, 180, 36, 36, 36),
        ["ID"] = new("\u00A0IDR", 2000), ["TW"] = new("\u00A0TWD", 5), ["VN"] = new("\u00A0VND", 3000), ["TH"] = new("\u00A0THB", 4), ["PH"] = new("\u00A0PHP", 7),
        ["MY"] = new("\u00A0MYR", 0.5f), ["UG"] = new("\u00A0UGX", 500), ["ET"] = new("\u00A0ETB", 4), ["IR"] = new("\u00A0IRR", 4000),
    };

    /// <summary>The base currency where nothing else is known.</summary>
    public static Currency OfRegion(string region) => ByRegion.GetValueOrDefault(region, Base);

    /// <param name="price">The game's own.</param>
    public float PriceOf(TransactionIDSuffix product, float price) =>
        Array.IndexOf(Listed, product) is >= 0 and var index && index < own.Length ? own[index] : price * factor;
}
