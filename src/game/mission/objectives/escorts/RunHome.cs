using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Lets a rescued person run out of the picture, where he is safe and disappears. He stays where he is while enemies are near, who
/// can't hurt him any more.
/// </summary>
public sealed class RunHome : Component
{
    /// <summary>Metres a second, metres from the player at which nobody sees him any more, and seconds for a turn to the way.</summary>
    private const float Pace = 6.2f, OutOfSight = 26, TurnSeconds = 0.12f;

    /// <summary>The number of directions that are compared, the length of the way in metres, and how far it may end from there.</summary>
    private const int Directions = 12;
    private const float Way = 32, Reach = 6;

    /// <summary>Metres that he would rather run than accompany the player to his next objective.</summary>
    private const float Detour = 15;

    /// <summary>Metres within which enemies keep him from leaving, and the seconds between two looks.</summary>
    private const float Near = 8, Pause = 0.2f;

    /// <summary>
    /// He avoids enemies within the first distance in metres. Those within the second one of his way stand in it, and each counts as so
    /// many metres more.
    /// </summary>
    private const float Sight = 14, Berth = 2.5f, LongerByEnemy = 25;

    /// <summary>Seconds for which he cheers before he runs.</summary>
    public float delay = 1;

    /// <summary>Called when he leaves.</summary>
    public Action? whenLeaving;

    protected override void Start() => StartRoutine(Leave());

    private IEnumerator<Wait?> Leave()
    {
        Get<GroundRing>()?.enabled = false; // nobody has to care for him any more
        while (!isAway && LevelInfo.Instance?.GetEnemiesCountInRange(transform.position, Near) > 0)
            yield return Wait.Seconds(Pause);
        whenLeaving?.Invoke();
        Get<Collider>()?.enabled = false;
        Get<Animator>()?.SetTrigger("Saved");
        yield return Wait.Seconds(delay);
        Get<Animator>()?.SetTrigger("Leaves");
        while (FindWay() is { Count: > 1 } way)
        {
            foreach (var corner in way)
            {
                while (Approach(corner))
                {
                    yield return null;
                    if (isAway)
                    {
                        sceneObject.SetActive(false);
                        yield break;
                    }
                }
            }
        }
        sceneObject.SetActive(false); // shut in, as it happens on no map
    }

    private bool isAway => Fight.leader is not { } player || Vector3.Distance(player.transform.position, transform.position) > OutOfSight;

    /// <summary>Makes a step. Returns false at the corner.</summary>
    private bool Approach(Vector3 corner)
    {
        var way = (corner - transform.position) with { Y = 0 };
        float left = way.Length(), step = Pace * Time.delta;
        if (left <= step)
            return false;
        way /= left;
        transform.position += way * step;
        transform.rotation = Quaternion.Slerp(transform.rotation, Headings.Look(way), Math.Min(1, Time.delta / TurnSeconds));
        return true;
    }

    /// <summary>Returns the shortest free way out of sight that doesn't lead to the player's next objective.</summary>
    private List<Vector3>? FindWay()
    {
        var start = transform.position with { Y = 0 };
        if (!Navigation.TryNearest(start, Reach, out var from))
            return null;
        var next = MissionController.Instance?.GetCurrentObjective()?.GetIndicatorDestinationPosition() - start ?? Vector3.Zero;
        var ahead = UnitVector.Of(next);
        using var enemies = Nearby.Find(start, Sight, HealthType.TYPE_HOSTILE);
        List<Vector3>? best = null;
        float least = float.PositiveInfinity;
        for (int i = 0; i < Directions; i++)
        {
            var direction = Headings.ToDirection(360f / Directions * i);
            if (!Navigation.TryNearest(start + direction * Way, Reach, out var goal) || !Paths.Lead(from, goal))
                continue;
            float length = Paths.length + Detour * Vector3.Dot(direction, ahead)
                + LongerByEnemy * CountBeside(Paths.corners, enemies.list);
            if (length < least)
                (best, least) = ([.. Paths.corners], length);
        }
        return best;
    }

    private static int CountBeside(List<Vector3> way, List<ObjectInfo> enemies)
    {
        int count = 0;
        foreach (var enemy in enemies)
        {
            var place = enemy.obj.transform.position with { Y = way[0].Y };
            for (int i = 1; i < way.Count; i++)
            {
                var leg = way[i] - way[i - 1];
                float along = Math.Clamp(Vector3.Dot(place - way[i - 1], leg) / Math.Max(leg.LengthSquared(), 0.01f), 0, 1);
                if (Vector3.Distance(way[i - 1] + leg * along, place) > Berth)
                    continue;
                count++;
                break;
            }
        }
        return count;
    }
}
