/*
 * Logs a selection of the reports as short lines for whoever reads the log. It keeps no state and,
 * unlike FennickAnalyzer, asks for no consent. Reports without an override here, such as logins,
 * rewards, ad clicks and sharing, fall through to the empty methods of Analyzer.
 */
namespace Grimsquad.Services;

/// <summary>Writes what happens in the game to its log. Nothing is sent.</summary>
public sealed class TalkingDataAnalyzer : Analyzer
{
    public override void OnChargeSuccess(string orderId) => Debug.LogInfo($"Paid order {orderId}");
    /// <summary>
    /// Covers orders by product id; purchases with an item, a number and a price leave no line.
    /// </summary>
    public override void OnPurchase(string iapId) => Debug.LogInfo($"Orders {iapId}");
    public override void OnPurchaseSuccess(string iapId) => Debug.LogInfo($"Got {iapId}");
    public override void OnBegin(string missionId) => Debug.LogInfo($"Begins {missionId}");
    public override void OnCompleted(string missionId) => Debug.LogInfo($"Wins {missionId}");
    public override void OnFailed(string missionId, string cause) => Debug.LogInfo($"Loses {missionId}: {cause}");
    public override void OnJoinTournament(string id) => Debug.LogInfo($"Joins {id}");
    public override void OnCompleteTournament(string id) => Debug.LogInfo($"Completes {id}");
    public override void OnAdPlay(string id) => Debug.LogInfo($"Sees film {id}");
    public override void OnAdComplete(string id) => Debug.LogInfo($"Saw film {id}");
    /// <summary>
    /// Logs the action's id without its parameters.
    /// </summary>
    public override void OnEvent(string actionId, Dictionary<string, object> parameters) => Debug.LogInfo(actionId);
}
