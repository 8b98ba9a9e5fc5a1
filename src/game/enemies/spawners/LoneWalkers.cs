using Grimsquad.Missions;

namespace Grimsquad.Enemies;

/// <summary>Sets a few of the dead on the way to the first objective, one by one, for a player who has never shot at any.</summary>
public sealed class LoneWalkers : Component
{
    private const float FirstAt = 11, Apart = 7, Aside = 2, Radius = 2, Room = 1;

    public int most = 5;

    protected override void Update()
    {
        if (LevelController.Instance is not { gameRunning: true, player: { activeInHierarchy: true } player }
            || MissionController.Instance?.getCurrentObjectiveGameObject() is not { } goal)
            return;
        enabled = false;
        if (!Paths.Lead(player.transform.position, goal.transform.position))
            return;
        // The area before the goal is the guards'.
        List<Vector3> places = [];
        float end = Paths.length - Apart;
        for (float at = FirstAt; at < end && places.Count < most; at += Apart)
            places.Add(PointAt(at));
        foreach (var place in places)
        {
            var free = SpawnerUtils.GetAvailableSpawns(place + new Vector3(Chance.Range(-Aside, Aside), 0, Chance.Range(-Aside, Aside)), Radius, Room);
            if (free.Count > 0)
                SpawnerUtils.SpawnEnemy(Chance.Pick(free));
        }
    }

    /// <summary>The point of the way after so many metres.</summary>
    private static Vector3 PointAt(float distance)
    {
        var corners = Paths.corners;
        for (int i = 1; i < corners.Count; i++)
        {
            float leg = Vector3.Distance(corners[i - 1], corners[i]);
            if (distance <= leg)
                return Vector3.Lerp(corners[i - 1], corners[i], distance / leg);
            distance -= leg;
        }
        return corners[^1];
    }
}
