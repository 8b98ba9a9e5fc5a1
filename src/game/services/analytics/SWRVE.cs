namespace Grimsquad.Services;

/// <summary>
/// Settings, and reports of events in the game. Reports need the player's consent and don't leave the device.
/// </summary>
public sealed partial class SWRVE : Component
{
    /// <summary>The currencies' names in reports.</summary>
    public static class Currency
    {
        public const string SC = "SC", HC = "HC", KEYSA = "KEYSA", KEYSB = "KEYSB",
            KEYSC = "KEYSC", SPECIAL_EVENT_TICKETS = "SPECIAL_EVENT_TICKETS";
    }

    private const string RichCountries =
        "SG,US,DE,JP,AE,SA,BE,FR,IE,AT,AU,NZ,CH,NL,CA,IT,NO,DK,FI,IL,HK,SE,GB,KR,LU,MO,IS,QA,SM,LI,MC,BM,KY,ES";

    /// <summary>The publisher's region of sale.</summary>
    public static string region { get; set; } = "CN";

    /// <summary>Receives each complete report.</summary>
    public static event Action<string, IReadOnlyDictionary<string, string>>? reported;

    /// <summary>What each report tells about the player.</summary>
    public readonly record struct ReportedPlayer(long appTime, string payerType, float totalUSDSpent);

    /// <summary>Returns the player, or null without consent to reports. The state sets it.</summary>
    public static Func<ReportedPlayer?> describePlayer { private get; set; } = static () => null;

    public static bool hasConsent => describePlayer() != null;

    /// <summary>Returns the default that its caller passes, except while <see cref="Overrides"/> has another value for a test.</summary>
    public static T GetResourceAttribute<T>(string resourceUID, string attributeName, T defaultValue) =>
        Overrides.Get(resourceUID, attributeName, defaultValue);

    public static T[] GetResourceAttributeArray<T>(string resourceUID, string attributeName, T[] defaultValue) =>
        Overrides.Get(resourceUID, attributeName, defaultValue);

    public static T GetPlatformSpecificResourceAttribute<T>(string resourceUID, string attributeName, T defaultValue) =>
        Overrides.Get(resourceUID, attributeName, defaultValue, isOfPlatform: true);

    [ExternalOnly]
    public static T GetTierAndPlatformSpecificResourceAttribute<T>(string resourceUID, string attributeName, T defaultValue, bool useTier)
    {
        bool isRich = useTier && RichCountries.Split(',').Contains(region.ToUpperInvariant());
        return GetPlatformSpecificResourceAttribute(isRich ? resourceUID + "_Tier1" : resourceUID, attributeName, defaultValue);
    }

    public static void SendEvent(string eventName, EventBuilder? eventParameters = null)
    {
        if (describePlayer() is not { } player)
            return;
        Report(eventName, (eventParameters ?? new EventBuilder())
            .AddParam("appTime", player.appTime)
            .AddParam("payerType", player.payerType)
            .AddParam("totalUSDSpent", player.totalUSDSpent));
    }

    public static void SendCurrencyGiven(string givenCurrency, double currencyAmount, string sourceWhere, int highestCompletedLevel)
    {
        if (!hasConsent)
            return;
        SendEvent("economy.currencyGiven", new EventBuilder()
            .AddParam("currency", givenCurrency)
            .AddParam("amount", currencyAmount)
            .AddParam("source", sourceWhere)
            .AddParam("topMission", highestCompletedLevel));
    }

    /// <summary>Reports a purchase with a currency of the game.</summary>
    public static void SendPurchase(string item, string spentCurrency, int costPerItem, int quantity)
    {
        if (item.StartsWith("SHOP_", StringComparison.Ordinal))
            item = item.Replace("SHOP_", "Shop_");
        if (quantity > 0 && costPerItem > 0 && hasConsent)
            Report("purchase", new EventBuilder().AddParam("item", item).AddParam("currency", spentCurrency).AddParam("cost", costPerItem));
    }

    protected override void Awake() => sceneObject.SurviveScenes();

    protected override void OnApplicationQuit() => SendEvent("general.sessionEnd");

    private static void Report(string name, EventBuilder parameters) => reported?.Invoke(name, parameters.payload);
}
