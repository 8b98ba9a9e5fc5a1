using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Finds places where enemies can appear.</summary>
public static partial class SpawnerUtils
{
    /// <summary>The largest distance in metres from a place to walkable ground.</summary>
    private const float MostOffGround = 0.3f;

    private const int SpawnMask = ~(1 << Layers.TerrainPlane | 1 << Layers.IgnoreRaycast
        | 1 << Layers.ColliderTerrainOnly | 1 << Layers.ColliderPlayerOnly);

    /// <summary>Metres that the picture shifts ahead of a running player.</summary>
    private const float PictureShift = 2.2f;

    /// <summary>No enemy appears farther away than this many metres.</summary>
    private const float FarthestEdge = 19;
    private const int HiddenTries = 24, HiddenPlaces = 8;

    /// <summary>Degrees to either side that still count as ahead.</summary>
    private const float AheadAngle = 75;

    private static readonly List<Vector3> positions = [];

    /// <summary>
    /// Finds free places around a centre, the first at a start angle and the others further and further to both sides of it. The list is
    /// valid until the next call.
    /// </summary>
    /// <param name="deviation">Random deviation from the radius; 1 gives from two thirds of it to a quarter more.</param>
    /// <param name="angleUsePercent">The used share of the circle, from 0 to 1.</param>
    public static List<Vector3> GetAvailableSpawns(Vector3 center, float radius, float enemyColliderRadius, float angleStep = 10,
        float startAngle = 0, float deviation = 1, float angleUsePercent = 1, bool checkPathToPlayer = false)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(angleStep);
        positions.Clear();
        for (float offset = 0; offset < angleUsePercent * 180; offset += angleStep)
        {
            Try(startAngle + offset);
            if (offset != 0)
                Try(startAngle - offset);
        }
        return positions;

        void Try(float angle)
        {
            float distance = radius * (MathF.Sin(Chance.Range(0, deviation)) + 1) / 1.5f;
            var place = center + Headings.ToDirection(angle) * distance;
            if (CanSpawnAtGivenPosition(place, enemyColliderRadius, checkPathToPlayer))
                positions.Add(place);
        }
    }

    /// <summary>
    /// Finds free places around a centre that the player doesn't see and from which a path leads to him. The list is valid until the next
    /// call.
    /// </summary>
    public static List<Vector3> GetUnseenSpawns(Vector3 player, Vector3 center, float radius, float enemyColliderRadius)
    {
        GetAvailableSpawns(center, radius, enemyColliderRadius, startAngle: Chance.Range(0f, 360));
        positions.RemoveAll(place => PictureEdge.Encloses(player, place, PictureShift));
        int kept = 0;
        for (int i = 0; i < positions.Count && kept < HiddenPlaces; i++)
        {
            if (LeadsToPlayer(positions[i]))
                positions[kept++] = positions[i];
        }
        positions.RemoveRange(kept, positions.Count - kept);
        return positions;
    }

    /// <summary>
    /// Finds free places just outside the picture from which a path leads to the player. The list is valid until the next call.
    /// </summary>
    public static List<Vector3> GetHiddenSpawns(Vector3 player, float enemyColliderRadius) =>
        GetHiddenSpawns(player, enemyColliderRadius, Chance.Range(0f, 360), 360);

    /// <summary>Finds such places only ahead of a moving player, starting on a random side.</summary>
    public static List<Vector3> GetSpawnsAhead(Vector3 player, Vector3 way, float enemyColliderRadius)
    {
        float hand = Chance.Range(0, 2) == 0 ? -AheadAngle : AheadAngle;
        return GetHiddenSpawns(player, enemyColliderRadius, Headings.Of(way) + hand, -2 * hand);
    }

    /// <summary>Finds such places only from one heading on, up to some degrees from it.</summary>
    public static List<Vector3> GetHiddenSpawns(Vector3 player, float enemyColliderRadius, float first, float angle)
    {
        positions.Clear();
        for (int i = 0; i < HiddenTries && positions.Count < HiddenPlaces; i++)
        {
            float side = first + i * angle / HiddenTries;
            float edge = PictureEdge.At(side);
            if (edge > FarthestEdge)
                continue;
            var place = player + Headings.ToDirection(side) * (edge + Chance.Range(PictureShift, PictureShift + 2.5f));
            if (CanSpawnAtGivenPosition(place, enemyColliderRadius, checkPathToPlayer: true))
                positions.Add(place);
        }
        return positions;
    }

    public static bool CanSpawnAtGivenPosition(Vector3 position, float radius, bool checkPathToPlayer)
    {
        // An enemy would be stuck where nobody can walk.
        if (Navigation.surface.slabCount > 0 && !Navigation.TryNearest(position, MostOffGround, out _))
            return false;
        return (!checkPathToPlayer || LeadsToPlayer(position)) && !Physics.CheckSphere(position, radius, SpawnMask);
    }

    private static bool LeadsToPlayer(Vector3 place) => Navigation.surface.slabCount == 0
        || Fight.Instance is not { gameRunning: true, player: { } player } || Navigation.Connects(place, player.transform.position);

    /// <summary>The radius in metres that a kind needs.</summary>
    public static float GetCheckRadiusForEnemy(EnemyIds enemyId)
    {
        if (EnemyConfig.getFromPool(enemyId) is not { } enemy)
            return 1;
        var size = enemy.Get<Collider>()?.bounds.size ?? default;
        enemy.SetActive(false);
        return MathF.Max(1, MathF.Max(size.X, size.Z) / 2);
    }

    /// <summary>The radius in metres that the largest of some kinds needs.</summary>
    public static float GetCheckRadiusForEnemySpecs(IEnumerable<EnemyIds> enemyIds)
    {
        float largest = 1;
        foreach (var id in enemyIds)
            largest = MathF.Max(largest, GetCheckRadiusForEnemy(id));
        return largest;
    }
}
