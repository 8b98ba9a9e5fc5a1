using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The squad's way home. Nobody stays behind, not even the fallen.</summary>
public sealed partial class GhostController
{
    private const float GatherSeconds = 2, Abreast = 1.3f, Earshot = 8, FollowPause = 0.3f;

    private const string Farewell = "Squad.Farewell";

    private bool _isLeaving;

    /// <summary>Makes the squad wave with its leader when the mission is won and no helicopter comes.</summary>
    public void WaveAlong()
    {
        _isLeaving = true;
        foreach (var ghost in _spawnedGhostList)
        {
            StandUp(ghost, ghost.transform.position);
            ghost.Get<GhostMovementHandler>()!.deactivateGhost();
            ghost.Get<PlayerController>()!.Wave();
        }
    }

    private void OnEvacuationStarted()
    {
        _isLeaving = true;
        if (player is { } leader)
            StartRoutine(FlyHome(leader));
    }

    private IEnumerator<Wait?> FlyHome(SceneObject leader)
    {
        for (int i = 0; i < _spawnedGhostList.Count; i++)
            Gather(_spawnedGhostList[i],
                leader.transform.position + leader.transform.right * (i % 2 == 0 ? Abreast : -Abreast) * (1 + i / 2));
        yield return Wait.Seconds(GatherSeconds);
        while (leader.Get<PlayerController>()?.isEvacuating() != true)
        {
            // The leader leaves on foot, and the squad follows him.
            foreach (var ghost in _spawnedGhostList)
                ghost.Get<GhostMovementHandler>()!.Gather(leader.transform.position - leader.transform.forward * Abreast);
            yield return Wait.Seconds(FollowPause);
            if (!leader.IsAlive())
                yield break;
        }
        var helicopter = leader.Get<PlayerController>()!.helicopter?.Get<HelicopterMoveAwayHandler>();
        foreach (var ghost in _spawnedGhostList)
            Climb(ghost, helicopter);
    }

    /// <summary>Calls a squad-mate to the leader's side. One who is dead or too far away is teleported.</summary>
    private void Gather(SceneObject ghost, Vector3 place)
    {
        if (Navigation.TryNearest(place, Abreast, out var ground))
            place = ground;
        bool isFetched = ghost.Get<HealthHandler>()!.isDead() || Vector3.Distance(ghost.transform.position, place) > Earshot;
        if (isFetched)
            warpEffect?.Create(place);
        StandUp(ghost, isFetched ? place : ghost.transform.position);
        ghost.Get<GhostMovementHandler>()!.Gather(place);
    }

    private static void StandUp(SceneObject ghost, Vector3 place)
    {
        if (ghost.Get<HealthHandler>()!.isDead())
            ghost.Get<PlayerController>()!.respawnPlayer(place);
        ghost.transform.position = place;
        ghost.Get<HealthHandler>()!.SetGodMode(true, Farewell);
    }

    private static void Climb(SceneObject ghost, HelicopterMoveAwayHandler? helicopter)
    {
        ghost.Get<GhostMovementHandler>()!.deactivateGhost();
        ghost.Get<Agent>()!.enabled = false;
        ghost.Get<GroundRing>()?.enabled = false;
        var body = ghost.Get<PlayerController>()!;
        body.disablePlayer(isTutorial: false);
        body.setPlayerName("");
        body.WeaponUnequippedEvent();
        helicopter?.Carry(ghost);
    }
}
