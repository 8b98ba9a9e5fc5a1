using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Screens;

/// <summary>Enemies to practise on.</summary>
public sealed partial class GameplayTutorialManager
{
    private const int SpawnAttempts = 50;

    /// <summary>The enemies of the latest group.</summary>
    private readonly List<SceneObject> positionsCheckZombies = new(10);

    /// <summary>Measured once at the start.</summary>
    private float plainZombieColliderRadius;

    /// <summary>Spawns a group of walkers ahead of the player or, if there is no room for any, to another side.</summary>
    public void SpawnTargets(int numEnemies, float distanceToPlayer, float radius)
    {
        foreach (float side in (ReadOnlySpan<float>)[0, 45, -45, 90, -90, 135, -135, 180])
        {
            SpawnGroupedEnemies(numEnemies, distanceToPlayer, radius, side);
            if (positionsCheckZombies.Count > 0)
                return;
        }
    }

    /// <summary>Spawns a group of walkers ahead of the player, as far as there is room.</summary>
    /// <param name="side">Degrees by which the group stands further to the right.</param>
    /// <returns>Whether there was room for all of them.</returns>
    public bool SpawnGroupedEnemies(int numEnemies, float distanceToPlayer, float radius, float side = 0)
    {
        positionsCheckZombies.Clear();
        int placed = 0;
        var middle = player.transform.position + Headings.ToDirection(player.transform.heading + side) * distanceToPlayer;
        for (int i = 0; i < SpawnAttempts && placed < numEnemies; i++)
        {
            var place = middle + Headings.ToDirection(Chance.Range(0f, 360)) * radius * MathF.Sqrt(Chance.value);
            if (!CanStandAt(place))
                continue;
            placed++;
            if (SpawnerUtils.SpawnEnemy(place with { Y = 0 }) is { } enemy)
                positionsCheckZombies.Add(enemy);
        }
        return placed == numEnemies;
    }

    private bool CanStandAt(Vector3 place) =>
        SpawnerUtils.CanSpawnAtGivenPosition(place with { Y = 0 }, plainZombieColliderRadius, checkPathToPlayer: true)
        && LevelInfo.Instance!.IsInSight(place, player.transform.position); // so that the taught grenade finds them

    /// <summary>Tries until there is room for the whole group.</summary>
    public IEnumerator<Wait?> ForceSpawnGroupedEnemies(int numEnemies, float distanceToPlayer, float radius, Wait attemptsInterval)
    {
        while (!SpawnGroupedEnemies(numEnemies, distanceToPlayer, radius))
        {
            foreach (var enemy in positionsCheckZombies)
                enemy.SetActive(false);
            yield return attemptsInterval;
        }
    }

    /// <summary>The position of a spawned enemy that is still alive.</summary>
    public Vector3? FindTarget() =>
        positionsCheckZombies.Find(static enemy => enemy.activeInHierarchy && enemy.Get<HealthHandler>()?.isDead() == false)
            ?.transform.position;
}
