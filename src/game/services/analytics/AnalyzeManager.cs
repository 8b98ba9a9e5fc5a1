namespace Grimsquad.Services;

/// <summary>Passes each report to all analyzers, in their order.</summary>
public sealed class AnalyzeManager : Component
{
    public List<Analyzer> analyzers = [];

    public static AnalyzeManager? inst { get; private set; }

    public void OnLogin() => analyzers.ForEach(analyzer => analyzer.OnLogin());
    public void OnLogout() => analyzers.ForEach(analyzer => analyzer.OnLogout());

    public void OnChargeRequest(string orderId, string iapId, double currencyAmount, string currencyType, double virtualCurrencyAmount,
        string paymentType) =>
        analyzers.ForEach(analyzer => analyzer.OnChargeRequest(orderId,
            iapId, currencyAmount, currencyType, virtualCurrencyAmount, paymentType));

    public void OnChargeSuccess(string orderId) => analyzers.ForEach(analyzer => analyzer.OnChargeSuccess(orderId));
    public void OnPurchase(string iapId) => analyzers.ForEach(analyzer => analyzer.OnPurchase(iapId));
    public void OnPurchaseSuccess(string iapId) => analyzers.ForEach(analyzer => analyzer.OnPurchaseSuccess(iapId));
    public void OnPurchase(string item, int itemNumber, double price) =>
        analyzers.ForEach(analyzer => analyzer.OnPurchase(item, itemNumber, price));
    public void OnPurchaseSuccess(string item, int itemNumber, double price) =>
        analyzers.ForEach(analyzer => analyzer.OnPurchaseSuccess(item, itemNumber, price));
    public void OnReward(double virtualCurrencyAmount, string reason) =>
        analyzers.ForEach(analyzer => analyzer.OnReward(virtualCurrencyAmount, reason));
    public void OnUse(string item, int itemNumber) => analyzers.ForEach(analyzer => analyzer.OnUse(item, itemNumber));

    public void OnBegin(string missionId) => analyzers.ForEach(analyzer => analyzer.OnBegin(missionId));
    public void OnCompleted(string missionId) => analyzers.ForEach(analyzer => analyzer.OnCompleted(missionId));
    public void OnFailed(string missionId, string cause) => analyzers.ForEach(analyzer => analyzer.OnFailed(missionId, cause));
    public void OnJoinTournament(string id) => analyzers.ForEach(analyzer => analyzer.OnJoinTournament(id));
    public void OnCompleteTournament(string id) => analyzers.ForEach(analyzer => analyzer.OnCompleteTournament(id));

    public void OnAdPlay(string id) => analyzers.ForEach(analyzer => analyzer.OnAdPlay(id));
    public void OnAdClicked(string id) => analyzers.ForEach(analyzer => analyzer.OnAdClicked(id));
    public void OnAdComplete(string id) => analyzers.ForEach(analyzer => analyzer.OnAdComplete(id));
    public void OnShare(string sharePos, string platform) => analyzers.ForEach(analyzer => analyzer.OnShare(sharePos, platform));
    public void OnSharedSuccess(string sharePos, string platform) =>
        analyzers.ForEach(analyzer => analyzer.OnSharedSuccess(sharePos, platform));
    public void OnSharedFailed(string sharePos, string platform) =>
        analyzers.ForEach(analyzer => analyzer.OnSharedFailed(sharePos, platform));

    public void OnEvent(string actionId) => OnEvent(actionId, []);
    public void OnEvent(string actionId, Dictionary<string, object> parameters) =>
        analyzers.ForEach(analyzer => analyzer.OnEvent(actionId, parameters));

    protected override void Awake()
    {
        if (this.StaysUnless(inst))
            inst = this;
    }

    protected override void Start()
    {
        Debug.LogInfo($"_____________AnalyzeInit {analyzers.Count}");
        analyzers.ForEach(analyzer => analyzer.Init());
    }

    protected override void OnApplicationQuit() => analyzers.ForEach(analyzer => analyzer.OnEnd());

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
