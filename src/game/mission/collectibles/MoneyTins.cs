using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Pays for an objective with tins of money that lie around when it is completed, instead of the usual coins.</summary>
public sealed class MoneyTins : Component
{
    private const int CoinsInTin = 2;

    /// <summary>Has a <see cref="CollectHandler"/> and a <see cref="CollectibleSpawn"/>.</summary>
    public Template tin = null!;

    protected override void Start() => Get<Objective>()!.ObjectiveCompletedEvent += LayOut;

    private void LayOut()
    {
        if (MissionController.Instance is not { } mission || mission.AreAllMandatoryObjectivesCompleted())
            return; // the end of the mission pays everything at once
        var pay = new SceneObject("Money tins", parent: mission.sceneObject);
        var first = tin.Create(parent: pay);
        first.Get<CollectibleSpawn>()!.spawnCollectibles(pay, transform.position + Vector3.UnitY);
        first.SetActive(false);
        List<CollectHandler> tins = [];
        pay.GetAllInChildren(tins);
        foreach (var full in tins)
            full.AddOnCollectCallback(() =>
                Collectibles.Drop(GameCurrency.COINS, CoinsInTin, CoinsSources.SOURCE_MANDATORY_OBJECTIVE, full.transform.position));
    }
}
