/*
 * Checks three duties of SWRVE: looking up settings with a default, reporting events only with the
 * player's consent, and choosing which user properties to send. Reports are observed through the
 * static event SWRVE.reported, which Collect writes to _reports in the order they arrive. The
 * constructor subscribes and Dispose unsubscribes, so a test sees only its own reports.
 */
namespace Grimsquad.Tests.Services;

public sealed class SWRVETests : GameFixture
{
    private readonly List<(string name, IReadOnlyDictionary<string, string> values)> _reports = [];

    public SWRVETests() => SWRVE.reported += Collect;

    public override void Dispose()
    {
        // The event is static and would otherwise keep this instance alive and go on filling its
        // list during later tests.
        SWRVE.reported -= Collect;
        base.Dispose();
    }

    [Fact]
    public void ASettingIsTheDefaultUnlessATestReplacesIt()
    {
        int[] defaults = [1, 2];
        Assert.Equal(5, SWRVE.GetResourceAttribute("Shop", "Price", 5));
        // Without a setting the caller gets its own array back, not a copy.
        Assert.Same(defaults, SWRVE.GetResourceAttributeArray("Shop", "Prices", defaults));

        Set("Shop", "Price", 7);
        Set("Shop", "Prices", new[] { 3 });
        Set("Shop_Android", "Price", 8);
        Set("Shop_Tier1_Android", "Price", 9);
        Assert.Equal(7, SWRVE.GetResourceAttribute("Shop", "Price", 5));
        Assert.Equal([3], SWRVE.GetResourceAttributeArray("Shop", "Prices", defaults));
        Assert.Equal(8, SWRVE.GetPlatformSpecificResourceAttribute("Shop", "Price", 5));
        // Asking for the tier isn't enough: outside the US region the platform's 8 still wins over
        // the tier's 9.
        Assert.Equal(8, SWRVE.GetTierAndPlatformSpecificResourceAttribute("Shop", "Price", 5, useTier: true));
        SWRVE.region = "US";
        Assert.Equal(9, SWRVE.GetTierAndPlatformSpecificResourceAttribute("Shop", "Price", 5, useTier: true));
        // The region is static, so a value left here would reach other tests.
        SWRVE.region = "CN";
    }

    [Fact]
    public void NothingIsReportedWithoutConsent()
    {
        SWRVE.SendEvent("menu.enterMain");
        SWRVE.SendCurrencyGiven("SC", 3, "test", 1);
        SWRVE.SendPurchase("SHOP_X", "SC", 3, 1);
        Assert.Empty(_reports);
    }

    [Fact]
    public void ReportsContainTheirParameters()
    {
        game.EditPlayer().GDPRAnalyticsAndSupportConsent = true;
        SWRVE.SendCurrencyGiven("SC", 2.5, "chest", 4);
        Assert.Equal("economy.currencyGiven", _reports[0].name);
        Assert.Equal("currency=SC amount=2.5 source=chest topMission=4 appTime=0 payerType= totalUSDSpent=0",
            string.Join(' ', _reports[0].values.Select(value => $"{value.Key}={value.Value}")));

        // SHOP_ becomes Shop_ throughout a name that begins with it, while A_SHOP_B stays as it
        // is. The purchase for 0 isn't reported.
        SWRVE.SendPurchase("SHOP_A_SHOP_B", "HC", 3, 2);
        SWRVE.SendPurchase("A_SHOP_B", "HC", 3, 2);
        SWRVE.SendPurchase("A", "HC", 0, 2);
        Assert.Equal(["Shop_A_Shop_B", "A_SHOP_B"], _reports.Skip(1).Select(report => report.values["item"]));
    }

    [Fact]
    public void OnlyChangedPropertiesAreSent()
    {
        var properties = new SWRVE.UserPropertiesBuilder();
        properties.SetUserPropertiesToSendIfChanged("level", 1);
        properties.SetUserPropertiesToSendIfChanged("level", 1);
        properties.SetUserPropertiesToSendIfChanged("account", null);
        properties.SetUserPropertiesToSendIfChanged("kills", 0, ignoreValue: 0);
        // The repeated level, the null and the value equal to ignoreValue add nothing.
        Assert.Equal([new("level", "1")], properties.GetUserPropertiesToSend());

        // This drops what was waiting to be sent but not the memory of it, so level 1 isn't sent
        // again.
        properties.RemoveMarkedProperties();
        properties.SetUserPropertiesToSendIfChanged("level", 1);
        properties.SetUserPropertiesToSendIfChanged("kills", 3, ignoreValue: 0);
        Assert.Equal([new("kills", "3")], properties.GetUserPropertiesToSend());
    }

    /// <summary>
    /// A named method, because the event can only remove a handler equal to the one that was added.
    /// </summary>
    private void Collect(string name, IReadOnlyDictionary<string, string> values) => _reports.Add((name, values));
}
