using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Return to where the squad landed. The squad-mates leave from there, and the leader sees them off.</summary>
public sealed class ReturnToBeacon : AreaObjective
{
    /// <summary>Squad-mates who haven't come after the leader has waited this long are taken home from where they are.</summary>
    private const float WaitSeconds = 8, Aside = 2.2f;

    private float _waited;
    private int _mates;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        ObjectiveActivatedEvent += () =>
        {
            if (Scenes.Find<GhostBeacon>() is { } beacon)
                transform.position = Beside(beacon.transform.position with { Y = 0 });
            else if (playerGameObject is { } leader)
                transform.position = leader.transform.position; // nobody has landed
            _mates = CountMates();
        };
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted || !isLeaderHere)
            return;
        _waited += Time.delta;
        if (_waited < WaitSeconds || GhostController.Instance is not { } squad)
            return;
        foreach (var mate in squad.getSpawnedGhosts().Where(IsHere).ToArray())
            squad.withdrawGhost(mate.Get<GhostMovementHandler>()!.ghostTag, withdrawAll: true);
    }

    /// <summary>A squad-mate who is there already doesn't see the others off.</summary>
    protected override bool isAway => !isLeaderHere;

    protected override void updateIndicatorStatus() => ShouldShowIndicator = isAway;

    protected override float updateObjectiveProgress()
    {
        int left = CountMates();
        return left == 0 && isLeaderHere ? 1 : Math.Clamp(Math.Max(1 - (left + 1f) / (_mates + 1), _waited / WaitSeconds), 0, 0.99f);
    }

    /// <summary>Returns a place beside the beacon, so that the leader leaves room for those who have to reach it.</summary>
    private static Vector3 Beside(Vector3 beacon)
    {
        for (int heading = 0; heading < 360; heading += 45)
        {
            var place = beacon + Headings.ToDirection(heading) * Aside;
            if (!Navigation.Raycast(beacon, place, out _))
                return place;
        }
        return beacon;
    }

    private bool isLeaderHere => playerGameObject is { isDestroyed: false } leader && isPositionInCircle(leader.transform.position);

    /// <summary>Counts the squad-mates who can walk. The fallen fly home with the leader.</summary>
    private static int CountMates() => GhostController.Instance?.getSpawnedGhosts().Count(IsHere) ?? 0;

    private static bool IsHere(SceneObject mate) =>
        !mate.Get<HealthHandler>()!.isDead() && mate.Get<GhostMovementHandler>()!.ghostTag != "";
}
