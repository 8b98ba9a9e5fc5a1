/*
 * Relays what happens in the game, from payments and missions to ads and sharing, to a list of
 * analyzers, so that callers needn't know who listens. Each report is a plain loop that calls the
 * method of the same name and parameters on one analyzer after another, before it returns to the
 * caller. Awake publishes the instance through inst, Start initializes the analyzers, and
 * OnApplicationQuit tells them that the game ends. Nothing is stored or filtered here: an analyzer
 * that needs consent or a server checks that itself.
 */
namespace Grimsquad.Services;

/// <summary>Passes each report to all analyzers, in their order.</summary>
public sealed class AnalyzeManager : Component
{
    /// <summary>
    /// Must not change while a report is being passed on, since List.ForEach throws an
    /// InvalidOperationException then. Analyzers belong in the list before Start runs, because that
    /// is where Init is called.
    /// </summary>
    public List<Analyzer> analyzers = [];

    /// <summary>
    /// Null before Awake has accepted an instance and again after that instance is destroyed, so
    /// callers have to allow for null.
    /// </summary>
    public static AnalyzeManager? inst { get; private set; }

    [ExternalOnly] public void OnLogin() => analyzers.ForEach(analyzer => analyzer.OnLogin());
    [ExternalOnly] public void OnLogout() => analyzers.ForEach(analyzer => analyzer.OnLogout());

    [ExternalOnly]
    public void OnChargeRequest(string orderId, string iapId, double currencyAmount, string currencyType, double virtualCurrencyAmount,
        string paymentType) =>
        analyzers.ForEach(analyzer => analyzer.OnChargeRequest(orderId,
            iapId, currencyAmount, currencyType, virtualCurrencyAmount, paymentType));

    [ExternalOnly] public void OnChargeSuccess(string orderId) => analyzers.ForEach(analyzer => analyzer.OnChargeSuccess(orderId));
    /// <summary>
    /// Takes the id of a product; the overload with an item, a number and a price is a separate
    /// report, and analyzers override the two independently.
    /// </summary>
    public void OnPurchase(string iapId) => analyzers.ForEach(analyzer => analyzer.OnPurchase(iapId));
    public void OnPurchaseSuccess(string iapId) => analyzers.ForEach(analyzer => analyzer.OnPurchaseSuccess(iapId));
    [ExternalOnly]
    public void OnPurchase(string item, int itemNumber, double price) =>
        analyzers.ForEach(analyzer => analyzer.OnPurchase(item, itemNumber, price));
    [ExternalOnly]
    public void OnPurchaseSuccess(string item, int itemNumber, double price) =>
        analyzers.ForEach(analyzer => analyzer.OnPurchaseSuccess(item, itemNumber, price));
    [ExternalOnly]
    public void OnReward(double virtualCurrencyAmount, string reason) =>
        analyzers.ForEach(analyzer => analyzer.OnReward(virtualCurrencyAmount, reason));
    [ExternalOnly] public void OnUse(string item, int itemNumber) => analyzers.ForEach(analyzer => analyzer.OnUse(item, itemNumber));

    public void OnBegin(string missionId) => analyzers.ForEach(analyzer => analyzer.OnBegin(missionId));
    public void OnCompleted(string missionId) => analyzers.ForEach(analyzer => analyzer.OnCompleted(missionId));
    [ExternalOnly]
    public void OnFailed(string missionId, string cause) => analyzers.ForEach(analyzer => analyzer.OnFailed(missionId, cause));
    [ExternalOnly] public void OnJoinTournament(string id) => analyzers.ForEach(analyzer => analyzer.OnJoinTournament(id));
    public void OnCompleteTournament(string id) => analyzers.ForEach(analyzer => analyzer.OnCompleteTournament(id));

    public void OnAdPlay(string id) => analyzers.ForEach(analyzer => analyzer.OnAdPlay(id));
    public void OnAdClicked(string id) => analyzers.ForEach(analyzer => analyzer.OnAdClicked(id));
    public void OnAdComplete(string id) => analyzers.ForEach(analyzer => analyzer.OnAdComplete(id));
    [ExternalOnly]
    public void OnShare(string sharePos, string platform) => analyzers.ForEach(analyzer => analyzer.OnShare(sharePos, platform));
    [ExternalOnly]
    public void OnSharedSuccess(string sharePos, string platform) =>
        analyzers.ForEach(analyzer => analyzer.OnSharedSuccess(sharePos, platform));
    [ExternalOnly]
    public void OnSharedFailed(string sharePos, string platform) =>
        analyzers.ForEach(analyzer => analyzer.OnSharedFailed(sharePos, platform));

    /// <summary>
    /// Creates one empty dictionary for the call, so analyzers get an object and never null from
    /// this overload.
    /// </summary>
    [ExternalOnly] public void OnEvent(string actionId) => OnEvent(actionId, []);
    [ExternalOnly]
    public void OnEvent(string actionId, Dictionary<string, object> parameters) =>
        analyzers.ForEach(analyzer => analyzer.OnEvent(actionId, parameters));

    protected override void Awake()
    {
        // The current instance goes in, and inst changes only if the answer is true, so a second
        // manager doesn't replace the first one unasked.
        if (this.StaysUnless(inst))
            inst = this;
    }

    protected override void Start()
    {
        Debug.LogInfo($"_____________AnalyzeInit {analyzers.Count}");
        // Init isn't awaited: an analyzer may start a routine there that goes on long after this
        // loop, as FennickAnalyzer does while it waits for consent.
        analyzers.ForEach(analyzer => analyzer.Init());
    }

    protected override void OnApplicationQuit() => analyzers.ForEach(analyzer => analyzer.OnEnd());

    protected override void OnDestroy()
    {
        // The check matters when a manager that never became inst is destroyed: without it, the
        // one in use would be lost to callers.
        if (inst == this)
            inst = null;
    }
}
