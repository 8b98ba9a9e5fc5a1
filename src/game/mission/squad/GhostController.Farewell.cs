using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The squad's way home. The helicopter also takes the fallen. Without one, they stay down.</summary>
public sealed partial class GhostController
{
    private const float GatherSeconds = 2, Abreast = 1.3f, Earshot = 8, FollowPause = 0.3f;

    /// <summary>
    /// In metres. A leader who is further than OffMap from the walkable ground has left the map. A squad-mate runs after him from within
    /// AtExit of the place where he left it.
    /// </summary>
    private const float OffMap = 0.3f, AtExit = 2.5f;

    private const string Farewell = "Squad.Farewell";

    private bool _isLeaving;

    private IEnumerable<SceneObject> standing => _spawnedGhostList.Where(static mate => !mate.Get<HealthHandler>()!.isDead());

    /// <summary>Makes the squad wave with its leader when the mission is won and no helicopter comes.</summary>
    public void WaveAlong()
    {
        _isLeaving = true;
        foreach (var ghost in standing)
        {
            ghost.Get<HealthHandler>()!.SetGodMode(true, Farewell);
            ghost.Get<GhostMovementHandler>()!.deactivateGhost();
            ghost.Get<PlayerController>()!.Wave();
        }
    }

    /// <summary>Makes the squad run after its leader, who leaves the map on foot.</summary>
    /// <param name="way">The direction in which he leaves.</param>
    public void RunAlong(Vector3 way)
    {
        _isLeaving = true;
        if (player is not { } leader)
            return;
        foreach (var ghost in standing)
            StartRoutine(RunAfter(leader, ghost, way));
    }

    private IEnumerator<Wait?> RunAfter(SceneObject leader, SceneObject ghost, Vector3 way)
    {
        var (mate, exit) = (ghost.Get<GhostMovementHandler>()!, leader.transform.position);
        Gather(ghost, exit - way * Abreast);
        LeaveFight(ghost);
        while (true)
        {
            if (Navigation.TryNearest(leader.transform.position, OffMap, out var ground))
                exit = ground;
            else if (Vector3.Distance(ghost.transform.position, exit) < AtExit)
                break;
            mate.Gather(exit);
            yield return null;
        }
        // No agent leads further than the edge of the map.
        mate.deactivateGhost();
        ghost.Get<Agent>()!.enabled = false;
        var body = ghost.Get<ThirdPersonCharacter>()!;
        while (ghost.IsAlive())
        {
            body.Move(way, 1);
            ghost.transform.position += way * body.MovementSpeed * Time.delta;
            yield return null;
        }
    }

    private void OnEvacuationStarted()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        if (player is { } leader)
            StartRoutine(FlyHome(leader));
    }

    private IEnumerator<Wait?> FlyHome(SceneObject leader)
    {
        for (int i = 0; i < _spawnedGhostList.Count; i++)
            Gather(_spawnedGhostList[i], PlaceBeside(leader, i));
        yield return Wait.Seconds(GatherSeconds);
        while (leader.Get<PlayerController>()?.isEvacuating() != true)
        {
            // The leader still walks, and the squad follows him.
            for (int i = 0; i < _spawnedGhostList.Count; i++)
                _spawnedGhostList[i].Get<GhostMovementHandler>()!.Gather(PlaceBeside(leader, i));
            yield return Wait.Seconds(FollowPause);
            if (!leader.IsAlive())
                yield break;
        }
        var helicopter = leader.Get<PlayerController>()!.helicopter?.Get<HelicopterMoveAwayHandler>();
        foreach (var ghost in _spawnedGhostList)
            Climb(ghost, helicopter);
    }

    /// <summary>Returns a squad-mate's place to the left or right of the leader in the picture, where nobody covers another.</summary>
    private static Vector3 PlaceBeside(SceneObject leader, int mate)
    {
        var right = (Camera.main?.transform ?? leader.transform).right;
        return leader.transform.position + right * ((mate % 2 == 0 ? Abreast : -Abreast) * (1 + mate / 2));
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

    /// <summary>Takes a squad-mate's ring away, and keeps him in the picture when the results switch off all who fight.</summary>
    private static void LeaveFight(SceneObject ghost)
    {
        ghost.Get<GroundRing>()?.enabled = false;
        LevelInfo.Instance?.remove(ghost);
    }

    private static void Climb(SceneObject ghost, HelicopterMoveAwayHandler? helicopter)
    {
        ghost.Get<GhostMovementHandler>()!.deactivateGhost();
        ghost.Get<Agent>()!.enabled = false;
        LeaveFight(ghost);
        var body = ghost.Get<PlayerController>()!;
        body.disablePlayer(isTutorial: false);
        body.setPlayerName("");
        body.WeaponUnequippedEvent();
        helicopter?.Carry(ghost);
    }
}
