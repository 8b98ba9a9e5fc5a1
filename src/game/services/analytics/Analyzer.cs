/*
 * Defines the reports that AnalyzeManager can pass on, each as a virtual method with an empty
 * body. A subclass therefore handles just what it overrides, and the rest has no effect. The
 * manager calls Init from its Start and OnEnd when the application quits; it doesn't hold back
 * reports that come before Init, so an override must cope with them.
 */
namespace Grimsquad.Services;

/// <summary>A receiver of the game's reports. It overrides the methods for those that it needs.</summary>
public abstract class Analyzer : Component
{
    public virtual void Init() { }
    public virtual void OnEnd() { }
    [ExternalOnly] public virtual void OnLogin() { }
    [ExternalOnly] public virtual void OnLogout() { }

    // Payments: orders, products, and purchases with the game's currencies
    [ExternalOnly]
    public virtual void OnChargeRequest(string orderId, string iapId,
        double currencyAmount, string currencyType, double virtualCurrencyAmount,
        string paymentType) { }
    [ExternalOnly] public virtual void OnChargeSuccess(string orderId) { }
    public virtual void OnPurchase(string iapId) { }
    public virtual void OnPurchaseSuccess(string iapId) { }
    /// <summary>
    /// Overriding the overload for a product id doesn't cover this one. TalkingDataAnalyzer, for
    /// example, logs OnPurchase("gems") but does nothing for OnPurchase("medkit", 2, 50).
    /// </summary>
    public virtual void OnPurchase(string item, int itemNumber, double priceInVirtualCurrency) { }
    public virtual void OnPurchaseSuccess(string item, int itemNumber, double priceInVirtualCurrency) { }
    [ExternalOnly] public virtual void OnReward(double virtualCurrencyAmount, string reason) { }
    [ExternalOnly] public virtual void OnUse(string item, int itemNumber) { }

    // Missions and tournaments
    public virtual void OnBegin(string missionId) { }
    public virtual void OnCompleted(string missionId) { }
    [ExternalOnly] public virtual void OnFailed(string missionId, string cause) { }
    [ExternalOnly] public virtual void OnJoinTournament(string id) { }
    public virtual void OnCompleteTournament(string id) { }

    // Advertising and sharing
    public virtual void OnAdPlay(string id) { }
    public virtual void OnAdClicked(string id) { }
    public virtual void OnAdComplete(string id) { }
    [ExternalOnly] public virtual void OnShare(string sharePos, string platform) { }
    [ExternalOnly] public virtual void OnSharedSuccess(string sharePos, string platform) { }
    [ExternalOnly] public virtual void OnSharedFailed(string sharePos, string platform) { }

    /// <summary>
    /// The manager hands the same dictionary to its analyzers in turn, so an override that changed
    /// it would change what the later ones see.
    /// </summary>
    [ExternalOnly] public virtual void OnEvent(string actionId, Dictionary<string, object> parameters) { }
}
