namespace Grimsquad.Combat;

/// <summary>
/// Tells whether several enemies are close to the player, who then has only a moment to read the picture. Everything that is shown over the
/// fight asks this, and makes way for what he needs, in this order: where he is, who is about to hit him and where he mustn't stand, whom
/// he hits, and how much health he has.
/// </summary>
public static class Brawl
{
    /// <summary>So many enemies within so many metres are a brawl. A giant alone is one, too.</summary>
    private const int Many = 3;
    private const float Reach = 5;

    /// <summary>Seconds for which it goes on when there are fewer, so that displays don't flicker.</summary>
    private const float Rest = 0.7f;

    /// <summary>Lists that hang over the street fold while an enemy is within so many metres, and for so many seconds after that.</summary>
    private const float Sight = 13, CalmSeconds = 4;

    /// <summary>Seconds between two looks for such enemies.</summary>
    private const float LookSeconds = 0.25f;

    private static readonly List<ObjectInfo> Near = [];
    private static SceneObject? _player;
    private static int _countedIn;
    private static float _ends, _nextLook, _calmAt;

    public static bool isOn
    {
        get
        {
            if (FindPlayer() is not { } player)
                return false;
            if (_countedIn != Time.frame)
            {
                _countedIn = Time.frame;
                if (CountAround(player.transform.position) >= Many)
                    _ends = Time.now + Rest;
            }
            return Time.now < _ends;
        }
    }

    /// <summary>Whether an enemy is near enough to need the whole street, even if nobody is in danger yet.</summary>
    public static bool isNear
    {
        get
        {
            if (FindPlayer() is not { } player)
                return false;
            if (Time.now >= _nextLook)
            {
                _nextLook = Time.now + LookSeconds;
                if (LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, Sight, HealthType.TYPE_HOSTILE, Near).Count > 0)
                    _calmAt = Time.now + CalmSeconds;
            }
            return Time.now < _calmAt;
        }
    }

    /// <summary>The number of living enemies within so many metres of the player.</summary>
    public static int CountWithin(float reach) =>
        Fight.Instance?.player is { } player ? LevelInfo.Instance?.GetEnemiesCountInRange(player.transform.position, reach) ?? 0 : 0;

    /// <summary>Returns the player. With a new one everything starts anew, as does the clock.</summary>
    private static SceneObject? FindPlayer()
    {
        var player = Fight.Instance?.player;
        if (player != null && player != _player)
            (_player, _countedIn, _ends, _nextLook, _calmAt) = (player, -1, 0, 0, 0);
        return player;
    }

    private static int CountAround(Vector3 place)
    {
        int count = 0;
        foreach (var enemy in LevelInfo.Instance?.getAliveObjectsInArea(place, Reach, HealthType.TYPE_HOSTILE, Near) ?? [])
            count += enemy.healthHandler is { isGiant: true } ? Many : 1;
        return count;
    }
}
