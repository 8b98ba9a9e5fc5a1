/*
 * Swaps the running spawner for one of four game modes when a key is pressed. Each key hands Play
 * a spawner type and a callback that sets its waves; Play clears the field, builds a scene object
 * with an objective and the spawner, and has the objective activated 0.1 seconds later. It needs a
 * HordeMaster on its own scene object, and does nothing while there is no player.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>Tries the waves of the game's modes, by F5 to F8: a horde that is answered, a feast, carriers, a challenge.</summary>
internal sealed class ModeWaves : Component
{
    /// <summary>
    /// Its progress stays at 0, so the waves run on without advancing it.
    /// </summary>
    private sealed class Task : Objective
    {
        protected override float updateObjectiveProgress() => 0;
    }

    private SceneObject? _mode;

    protected override void Update()
    {
        if (Input.WasPressed(Key.F5))
            Play<HordeEnemySpawner>((mode, task) =>
            {
                (mode.objective, mode.hordeWaves) = (task, [Wave(4), Wave(6, EnemyIds.ENEMY_ZOMBIE_RUNNER), Wave(3, EnemyIds.ENEMY_ZOMBIE_FOOTBALLER)]);
                mode.waveMultipliers.HealthForWaveMultiplier = new((0, 1), (6, 3));
                // Clearing a wave calls for the next one; nothing else in this class does.
                mode.WaveClearedCallback += mode.SpawnNewWave;
            });
        else if (Input.WasPressed(Key.F6))
            Play<KillingFeastEnemySpawner>((mode, task) => (mode.objective, mode.loopableWaves) = (task, Feast()));
        else if (Input.WasPressed(Key.F7))
            Play<GatherItemsEnemySpawner>((mode, task) => (mode.objective, mode.loopableWaves, mode.zombieThatDropsItem) = (task, Feast(), EnemyIds.ENEMY_ZOMBIE_XMAS));
        else if (Input.WasPressed(Key.F8))
            Play<ChallengeEnemySpawner>((mode, _) => mode.loopableWaves = Feast())?.StartSpawner();
    }

    /// <summary>Ends whatever came before, and begins a mode on its second frame, as a mission does.</summary>
    private T? Play<T>(Action<T, Task> configure) where T : ModeEnemySpawner, new()
    {
        if (LevelController.Instance?.player is not { } player)
            return null;
        // Switched off before the killing, so that the horde doesn't replace its losses. Nothing
        // here turns it on again.
        Get<HordeMaster>()!.enabled = false;
        SceneObject.Destroy(_mode);
        LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(player.transform.position, 1000);
        _mode = new SceneObject("Mode", mode =>
        {
            // Added before the spawner, because configure hands it over.
            var task = mode.Add<Task>();
            mode.Add<T>(spawner =>
            {
                spawner.spawnerSettings = new() { MaxEnemiesCount = 40 };
                configure(spawner, task);
            });
        });
        var added = _mode.Get<T>()!;
        added.AttachSpawnPoints([.. SpawnerUtils.GetHiddenSpawns(player.transform.position, 1)]);
        added.GetSpawnerEnemySpecs();
        added.CallLater(0.1f, () => added.Get<Task>()!.IsObjectiveActive = true);
        return added;
    }

    private static LoopableWave[] Feast() =>
    [
        new() { SingleSpawns = Wave(5).SingleSpawns, IsLoopable = true, NextWaveInterval = 4 },
        new() { SingleSpawns = Wave(2, EnemyIds.ENEMY_ZOMBIE_TOXIC).SingleSpawns, NextWaveInterval = 4 },
        new() { SingleSpawns = Wave(4, EnemyIds.ENEMY_ZOMBIE_PUNK).SingleSpawns, IsLoopable = true, NextWaveInterval = 6 },
    ];

    /// <summary>
    /// Pairs two groups of the same size, the second always plain: Wave(6,
    /// EnemyIds.ENEMY_ZOMBIE_RUNNER) asks for six runners and six plain ones.
    /// </summary>
    private static HordeWave Wave(int count, EnemyIds kind = EnemyIds.ENEMY_ZOMBIE_PLAIN) =>
        new() { SingleSpawns = [new() { Enemies = [new(kind, count, 3)] }, new() { Enemies = [new(EnemyIds.ENEMY_ZOMBIE_PLAIN, count, 3)] }] };
}
