namespace Grimsquad.Services;

/// <summary>
/// Writes a journal of the session on this computer. Players can attach it to a letter to the support; nothing is sent automatically.
/// </summary>
public sealed class TalkingDataAnalyzer : Analyzer
{
    public override void OnChargeSuccess(string orderId) => SessionJournal.Note($"Paid order {orderId}");
    public override void OnPurchase(string iapId) => SessionJournal.Note($"Orders {iapId}");
    public override void OnPurchaseSuccess(string iapId) => SessionJournal.Note($"Got {iapId}");
    public override void OnBegin(string missionId) => SessionJournal.Note($"Begins {missionId}");
    public override void OnCompleted(string missionId) => SessionJournal.Note($"Wins {missionId}");
    public override void OnFailed(string missionId, string cause) => SessionJournal.Note($"Loses {missionId}: {cause}");
    public override void OnJoinTournament(string id) => SessionJournal.Note($"Joins {id}");
    public override void OnCompleteTournament(string id) => SessionJournal.Note($"Completes {id}");
    public override void OnAdPlay(string id) => SessionJournal.Note($"Sees film {id}");
    public override void OnAdComplete(string id) => SessionJournal.Note($"Saw film {id}");
    public override void OnEvent(string actionId, Dictionary<string, object> parameters) => SessionJournal.Note(actionId);

    protected override void Awake() => SessionJournal.Clear();

    protected override void OnEnable() => Log.written += Hear;

    protected override void OnDisable() => Log.written -= Hear;

    private static void Hear(LogLevel level, string text)
    {
        if (level == LogLevel.Error) // warnings also report routine requests, which would fill the journal
            SessionJournal.Note(text);
    }
}
