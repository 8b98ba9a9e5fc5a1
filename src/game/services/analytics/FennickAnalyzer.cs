/*
 * Translates the game's reports into the publisher's event types, with the details packed into one
 * text. The overrides end in Track, which drops a report unless there is a server and the player
 * has consented; dropped reports aren't kept for later. The device has to be registered before the
 * first event, so both the routine started by Init and Track itself call Register, and
 * _isRegistered keeps the request from being repeated.
 */
using System.Globalization;

namespace Grimsquad.Services;

/// <summary>Sends reports to the publisher, with the player's consent.</summary>
public sealed class FennickAnalyzer : Analyzer
{
    private bool _isRegistered;

    /// <summary>Registers the device as soon as the player consents.</summary>
    public override void Init() => StartRoutine(RegisterOnceAllowed());

    /// <summary>
    /// Uses the same event type as OnLogout, so the end of the game also counts as a logout; the
    /// two differ just in the parameter.
    /// </summary>
    public override void OnEnd() => Track(TrackEventType.pointlogout, null);
    public override void OnLogin() => Track(TrackEventType.pointlogin, "");
    public override void OnLogout() => Track(TrackEventType.pointlogout, "");

    /// <summary>
    /// Shares store_opened with OnPurchase for a product id, which sends the id alone. Here six
    /// parts are joined: order A1 for gems at 4.99 USD, giving 500 by card, becomes
    /// "A1_gems_4.99_USD_500_card".
    /// </summary>
    public override void OnChargeRequest(string orderId, string iapId,
        double currencyAmount, string currencyType, double virtualCurrencyAmount,
        string paymentType) =>
        Track(TrackEventType.store_opened, Join(orderId, iapId, currencyAmount, currencyType, virtualCurrencyAmount, paymentType));

    public override void OnChargeSuccess(string orderId) => Track(TrackEventType.iap_transaction, orderId);
    public override void OnPurchase(string iapId) => Track(TrackEventType.store_opened, iapId);
    public override void OnPurchaseSuccess(string iapId) => Track(TrackEventType.iap_transaction, iapId);
    public override void OnPurchase(string item, int itemNumber, double priceInVirtualCurrency) =>
        Track(TrackEventType.buy, Join(item, itemNumber, priceInVirtualCurrency));
    public override void OnPurchaseSuccess(string item, int itemNumber, double priceInVirtualCurrency) =>
        Track(TrackEventType.buy_success, Join(item, itemNumber, priceInVirtualCurrency));
    public override void OnReward(double virtualCurrencyAmount, string reason) =>
        Track(TrackEventType.get_reward, Join(virtualCurrencyAmount, reason));
    public override void OnUse(string item, int itemNumber) => Track(TrackEventType.use, Join(item, itemNumber));

    public override void OnBegin(string missionId) => Track(TrackEventType.game_start, missionId);
    /// <summary>
    /// Wins and losses are both game_over, told apart by the text after the id. The inner dollar
    /// signs are literal separators: mission m3 gives "m3$True" if won and "m3$False$timeout" if
    /// lost with the cause timeout.
    /// </summary>
    public override void OnCompleted(string missionId) => Track(TrackEventType.game_over, $"{missionId}$True");
    public override void OnFailed(string missionId, string cause) => Track(TrackEventType.game_over, $"{missionId}$False${cause}");
    public override void OnJoinTournament(string id) => Track(TrackEventType.enteractivity, id);
    public override void OnCompleteTournament(string id) => Track(TrackEventType.finishactivity, id);

    public override void OnAdPlay(string id) => Track(TrackEventType.ad_offer, id);
    public override void OnAdClicked(string id) => Track(TrackEventType.ad_start, id);
    public override void OnAdComplete(string id) => Track(TrackEventType.ad_complete, id);
    public override void OnShare(string sharePos, string platform) => Track(TrackEventType.share_start, Join(sharePos, platform));
    /// <summary>
    /// Success and failure share one event type, and the last part tells which it was, such as
    /// "menu_web_True" or "menu_web_False".
    /// </summary>
    public override void OnSharedSuccess(string sharePos, string platform) =>
        Track(TrackEventType.share_complete, Join(sharePos, platform, true));
    public override void OnSharedFailed(string sharePos, string platform) =>
        Track(TrackEventType.share_complete, Join(sharePos, platform, false));

    /// <summary>
    /// Sends the action's id alone; the parameters aren't passed to the server.
    /// </summary>
    public override void OnEvent(string actionId, Dictionary<string, object> parameters) => Track(TrackEventType.point, actionId);

    private void Track(TrackEventType happened, string? parameters)
    {
        // Consent is asked for anew with each report, so reports stop as soon as it is withdrawn.
        if (FennickServer.inst is not { } server || !SWRVE.hasConsent)
            return;
        // A report can come after consent but before the waiting routine has looked again, so
        // registration is ensured here, ahead of the event.
        Register();
        server.TrackEvent(happened, parameters);
    }

    /// <summary>
    /// Yields between checks instead of blocking, and ends after registering once consent is there.
    /// </summary>
    private IEnumerator<Wait?> RegisterOnceAllowed()
    {
        while (!SWRVE.hasConsent)
            yield return null;
        Register();
    }

    private void Register()
    {
        if (!_isRegistered)
            FennickServer.inst?.RegisterTrack(static () => { });
        _isRegistered = true;
    }

    /// <summary>
    /// The invariant culture keeps the decimal point whatever the device's language: 12.5 stays
    /// "12.5" and doesn't become "12,5". A null part leaves an empty place between the underscores.
    /// </summary>
    private static string Join(params object[] parts) =>
        string.Join('_', parts.Select(static part => Convert.ToString(part, CultureInfo.InvariantCulture)));
}
