using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>How the squad gets home: nobody stays behind, not even the fallen.</summary>
public sealed partial class GhostController
{
    private const float GatherSeconds = 2, ClimbSeconds = 1.3f, Abreast = 1.3f, Earshot = 8, FollowPause = 0.3f;

    /// <summary>From one to the next on the ladder. The leader is the last.</summary>
    internal const float Rungs = 1.8f;

    private const string Farewell = "Squad.Farewell";

    private readonly List<SceneObject> _aboard = [];
    private bool _isLeaving;

    /// <summary>All is done, and no helicopter comes: they wave as their leader does.</summary>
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

    /// <summary>Takes those along who are on the ladder.</summary>
    public void HangOn(Transform ladder)
    {
        foreach (var ghost in _aboard)
            ghost.transform.SetParent(ladder);
    }

    /// <summary>Somebody who isn't of the squad climbs up right before its leader.</summary>
    public void TakeAboard(SceneObject passenger) => _aboard.Add(passenger);

    private void OnEvacuationStarted()
    {
        _isLeaving = true;
        if (player is { } leader)
            StartRoutine(FlyHome(leader));
    }

    private IEnumerator<Wait?> FlyHome(SceneObject leader)
    {
        for (int i = 0; i < _spawnedGhostList.Count; i++)
            Gather(_spawnedGhostList[i], leader.transform.position + leader.transform.right * (i % 2 == 0 ? Abreast : -Abreast) * (1 + i / 2));
        yield return Wait.Seconds(GatherSeconds);
        while (leader.Get<PlayerController>()?.isEvacuating() != true)
        {
            // He leaves on foot, and they after him.
            foreach (var ghost in _spawnedGhostList)
                ghost.Get<GhostMovementHandler>()!.Gather(leader.transform.position - leader.transform.forward * Abreast);
            yield return Wait.Seconds(FollowPause);
            if (!leader.IsAlive())
                yield break;
        }
        foreach (var ghost in _spawnedGhostList)
        {
            _aboard.Add(ghost);
            Climb(ghost, leader.transform, _aboard.Count);
        }
    }

    /// <summary>Has somebody come to the leader's side; whoever is too far off to make it in time is fetched.</summary>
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

    private static void Climb(SceneObject ghost, Transform leader, int number)
    {
        ghost.Get<GhostMovementHandler>()!.deactivateGhost();
        ghost.Get<Agent>()!.enabled = false;
        ghost.Get<GroundRing>()?.enabled = false;
        var body = ghost.Get<PlayerController>()!;
        body.disablePlayer(isTutorial: false);
        body.setPlayerName("");
        body.WeaponUnequippedEvent();
        ghost.Get<Animator>()!.Play("climb", blend: 0.2f);
        ghost.transform.rotation = leader.rotation;
        ghost.transform.TweenPosition(leader.position + new Vector3(0, Rungs * number, 0), ClimbSeconds).SetEase(Ease.InOutSine);
    }
}
