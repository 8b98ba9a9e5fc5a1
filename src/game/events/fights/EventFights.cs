using Grimsquad.Enemies;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// The fights of the live events: which enemies come in which mode, and how the difficulty grows. The first waves are for everybody. Later
/// ones bring more enemies that throw or charge, because no others reach players who keep moving.
/// </summary>
public static class EventFights
{
    private const int SpawnPoints = 6, MostAtOnce = 45, MostForChallenge = 8;
    private const float GroupRadius = 4;

    /// <summary>How many of a horde's wave may be left when its giant comes. The last one comes sooner.</summary>
    private const int BeforeGiant = 4, BeforeLast = 12;

    /// <summary>Difficulty by wave number.</summary>
    private static readonly WaveMultipliers OfHorde = Harder(health: new((0, 1.1f), (6, 2)), damage: new((0, 0.55f), (5, 1))),
        OfFeast = Harder(health: new((0, 1.1f), (10, 1.5f), (20, 2.2f), (40, 4.5f), (80, 12)),
            damage: new((0, 0.6f), (10, 0.6f), (20, 0.7f), (40, 1.3f), (80, 6)), giantHealth: 3.5f),
        OfGathering = Harder(health: new((0, 1.1f), (10, 1.5f), (40, 4)), damage: new((0, 0.55f), (4, 0.75f), (20, 0.85f), (40, 2.5f)));

    /// <summary>Most enemies alive at a time, by wave number. Players who can't keep up meet fewer enemies than the waves hold.</summary>
    private static readonly Curve CrowdOfHorde = new((0, 12), (1, 18), (2, 16), (5, 28)),
        Crowd = new((0, 10), (8, 14), (16, 18), (24, 22));

    /// <summary>The killing feast starts with more enemies, because its time runs from the first second.</summary>
    private static readonly Curve CrowdOfFeast = new((0, 20), (4, 18), (8, 17), (16, 20), (24, 26));

    /// <summary>Most enemies alive at a time, by points.</summary>
    private static readonly Curve CrowdOfRush = new((0, 8), (150, 12), (200, 22), (250, 26));

    /// <summary>Difficulty by points. The points at 10 keep the curves of elites from overshooting.</summary>
    private static readonly WaveMultipliers OfRush = new()
    {
        HealthForWaveMultiplier = new((0, 1), (250, 2)), EliteHealthForWaveMultiplier = new((0, 1), (5, 4), (10, 4.1f), (250, 8)),
        DamageForWaveMultiplier = new((0, 0.5f), (50, 0.6f), (150, 0.7f), (200, 1.5f), (300, 3.5f)),
        EliteDamageForWaveMultiplier = new((0, 0.8f), (150, 0.35f)),
    };

    public static readonly ObjectiveDataAsset Horde =
        Make<HordeLiveEvent>("HORDE", static (target, mode) =>
        {
            mode.hordeEnemySpawner = target.Add<HordeEnemySpawner>(spawner =>
            {
                spawner.objective = mode;
                spawner.waveMultipliers = OfHorde;
                spawner.crowd = CrowdOfHorde;
                spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce };
                spawner.comesFromNear = true;
                spawner.hordeWaves = DrawHorde(new Generator(GameData.Instance.run.fightSeed));
            });
            target.Add<HordeSky>(sky => sky.horde = mode);
        });

    public static readonly ObjectiveDataAsset KillingFeast = Make<KillingFeastLiveEvent>("KILLING_FEAST", static (target, mode) =>
    {
        mode.hourGlass = EventPickups.Hourglass;
        target.Add<KillingFeastEnemySpawner>(spawner =>
        {
            spawner.objective = mode;
            spawner.waveMultipliers = OfFeast;
            spawner.crowd = CrowdOfFeast;
            spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce };
            spawner.loopableWaves =
            [
                First(2, [Runner(6), Walker(3)], [Runner(4), Walker(5)]),
                First(2, [Walker(6)], [Walker(5), Housewife(1)], [Runner(4)]),
                First(5, [Punk(3), Walker(4)], [Walker(6)]),
                First(5, [Giant(Walker(1)), Walker(4)], [Runner(2)]),
                First(4, [Anarchist(2), Walker(6)], [Walker(6)]),
                First(4, [Runner(8)], [Walker(6)]),
                First(5, [Firefighter(2), Walker(5)], [Punk(3), Walker(3)]),
                First(5, [Giant(Runner(1)), Runner(2)], [Walker(6)]),
                After(4, [Housewife(2)], [Walker(8)], [Runner(3)]),
                After(4, [Bomber(2)], [Walker(6)], [Runner(3)]),
                After(5, [Footballer(1)], [Anarchist(2), Walker(8)]),
                After(5, [Giant(Footballer(1)), Walker(4)], [Runner(2)]),
                After(4, [Anarchist(2)], [Walker(8)], [Housewife(2)]),
                After(5, [Firefighter(2)], [Punk(2), Walker(7)]),
            ];
        });
    });

    public static readonly ObjectiveDataAsset GatherPresents = Make<GatherPresentsLiveEvent>("GATHER_PRESENTS",
        static (target, mode) => Gather(target, mode, EventPickups.Present, EnemyIds.ENEMY_ZOMBIE_XMAS));

    public static readonly ObjectiveDataAsset GatherLanterns = Make<GatherItemsLiveEvent>("GATHER_LANTERNS",
        static (target, mode) => Gather(target, mode, EventPickups.Lantern, EnemyIds.ENEMY_ZOMBIE_CHINESE));

    public static readonly ObjectiveDataAsset ChallengeRush = Make<ChallengeRushLiveEvent>("CHALLENGE_RUSH", static (target, mode) =>
    {
        (mode.challengeMultipliers, mode.crowd) = (OfRush, CrowdOfRush);
        mode.challenges =
        [
            Do(new KillEnemiesChallenge { ChallengePoints = 5, enemiesToKill = 12 }, After(5, [Runner(3), Walker(3)])),
            Do(Stay(5, above: 40, seconds: 15), After(6, [Walker(3), Runner(1)])),
            Do(Pick(6, 3, chance: 70), After(6, [Walker(3), Runner(2)])),
            Do(new KillEliteChallenge { ChallengePoints = 12 }, First(0, [Giant(Runner(1)), Walker(2)]),
                After(8, [Walker(2), Housewife(2)])),
            Do(new KillEnemiesWithGearChallenge { ChallengePoints = 8, enemiesToKill = 4 }, After(6, [Walker(6)])),
            Do(new KillAsManyEnemiesAsPossibleChallenge { ChallengePoints = 2, timeToKillEnemies = 12 }, After(3, [Runner(4), Walker(2)])),
            Do(new KillEnemiesChallenge { ChallengePoints = 8, enemiesToKill = 20 }, After(5, [Walker(5), Housewife(2)])),
            Do(Stay(8, above: 60, seconds: 20), After(6, [Anarchist(4), Walker(3)])),
            Do(Pick(10, 5, chance: 50), After(6, [Runner(3), Bomber(3), Walker(1)])),
            Do(new KillEnemiesWithGearChallenge { ChallengePoints = 14, enemiesToKill = 8 }, After(6, [Walker(6), Footballer(1)])),
            Do(new KillEnemiesChallenge { ChallengePoints = 12, enemiesToKill = 30 }, After(5, [Runner(2), Walker(4), Housewife(3)])),
            Do(new KillAsManyEnemiesWithGearAsPossibleChallenge { ChallengePoints = 4, timeToKillEnemies = 20 },
                After(6, [Walker(7), Anarchist(4)])),
            Do(Pick(14, 1, chance: 100, isFromGiant: true), First(0, [Giant(Punk(1)), Walker(2)]), After(8, [Walker(2), Bomber(3)])),
            Do(new KillEliteChallenge { ChallengePoints = 16 }, First(0, [Giant(Footballer(1)), Runner(2)]),
                After(8, [Runner(2), Anarchist(4)])),
        ];

        ChallengeSpawnerConnection Do(SingleChallenge challenge, params LoopableWave[] waves) =>
            new(challenge, target.Add<ChallengeEnemySpawner>(spawner =>
            {
                spawner.loopableWaves = waves;
                spawner.spawnerSettings = new() { MaxEnemiesCount = MostForChallenge };
            }));
    });

    /// <summary>
    /// Draws one version of each wave. Each wave has a character of its own, and is more dangerous than the one before: a crowd of walkers,
    /// a pack of runners from all sides, throwers, a giant, chargers from all sides, and at last a giant that brings some of everybody.
    /// </summary>
    public static HordeWave[] DrawHorde(Generator luck)
    {
        return
        [
            Draw(sides: 2,
                Wave([Walker(7)], [Anarchist(1), Walker(4)], [Anarchist(1), Walker(3)]),
                Wave([Walker(8)], [Anarchist(2), Walker(6)])),
            Draw(sides: 3,
                Wave([Punk(1), Runner(5)], [Punk(2), Runner(4)], [Punk(1), Runner(5)]),
                Wave([Runner(7)], [Punk(4)], [Runner(7)]),
                Wave([Punk(2), Runner(4)], [Runner(6)], [Punk(2), Runner(4)])),
            Draw(sides: 2,
                Wave([Anarchist(3), Walker(4)], [Anarchist(3), Walker(4)], [Walker(4)]),
                Wave([Bomber(2), Walker(4)], [Anarchist(2), Walker(3)], [Bomber(1), Anarchist(1), Walker(4)]),
                Wave([Firefighter(1), Walker(4)], [Anarchist(3), Walker(4)], [Anarchist(2), Walker(3)])),
            Draw(sides: 2,
                WithGiant(Runner(1), BeforeGiant, [Runner(4), Walker(8)], [Walker(6)], [Runner(6)]),
                WithGiant(Punk(1), BeforeGiant, [Punk(3), Walker(9)], [Walker(6)], [Punk(2), Runner(4)]),
                WithGiant(Walker(1), BeforeGiant, [Punk(2), Walker(10)], [Walker(6)], [Runner(6)])),
            Draw(sides: 3,
                Wave([Footballer(3)], [Runner(6)], [Punk(4)], [Anarchist(3), Walker(14)]),
                Wave([Footballer(2), Firefighter(2)], [Runner(6)], [Anarchist(3)], [Walker(14)]),
                Wave([Footballer(2), Bomber(3)], [Runner(8)], [Anarchist(2)], [Walker(12)])),
            Draw(sides: 3,
                WithGiant(Footballer(1), BeforeLast, [Anarchist(2), Runner(6), Walker(12)],
                    [Runner(6), Anarchist(2)], [Walker(10)], [Punk(4)]),
                WithGiant(Punk(1), BeforeLast, [Anarchist(2), Runner(6), Walker(12)],
                    [Runner(6), Bomber(2)], [Walker(10)], [Footballer(2)]),
                WithGiant(Firefighter(1), BeforeLast, [Punk(4), Runner(6), Walker(12)],
                    [Runner(6), Anarchist(2)], [Walker(10)], [Anarchist(2)])),
        ];

        HordeWave Draw(int sides, params HordeWave[] versions)
        {
            var wave = versions[luck.Range(0, versions.Length)];
            wave.Sides = sides;
            return wave;
        }
    }

    /// <summary>A wave that ends with a giant. It comes after most of its vanguard has died, and gets company as it grows weaker.</summary>
    /// <param name="mostBefore">How many of the vanguard may be left.</param>
    private static HordeWave WithGiant(Enemy giant, int mostBefore, Enemy[] vanguard, params Enemy[][] company)
    {
        var wave = Wave([vanguard, [Giant(giant)], .. company]);
        wave.SingleSpawns[1].MostBefore = mostBefore;
        for (int i = 0; i < company.Length; i++)
            wave.SingleSpawns[i + 2].GiantHealth = 1 - (float)i / company.Length;
        return wave;
    }

    private static ObjectiveDataAsset Make<T>(string name, Action<SceneObject, T> build) where T : LiveEventMode, new() =>
        ObjectiveKit.Make(name, 0, static mode => mode.spawnPointsCount = SpawnPoints, build);

    /// <param name="carrier">An enemy kind whose body has a <see cref="XmasPresentMark"/>.</param>
    private static void Gather(SceneObject target, GatherItemsLiveEvent mode, Template item, EnemyIds carrier)
    {
        (mode.objectToGather, mode.centerGameObject) = (item, EventPickups.Burrow);
        target.Add<GatherItemsEnemySpawner>(spawner =>
        {
            spawner.objective = mode;
            spawner.waveMultipliers = OfGathering;
            spawner.crowd = Crowd;
            spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce };
            spawner.zombieThatDropsItem = carrier;
            spawner.loopableWaves =
            [
                First(3, [Runner(3), Walker(3)], [Walker(4)]),
                First(4, [Housewife(2), Walker(3)], [Runner(3)]),
                First(4, [Anarchist(2), Walker(2)], [Walker(4)], [Runner(2)]),
                After(4, [Housewife(2), Walker(3)], [Runner(2)]),
                After(4, [Anarchist(2), Walker(3)], [Walker(4)]),
                After(4, [Footballer(1), Walker(3), Runner(2)]),
                After(4, [Bomber(1), Walker(3)], [Punk(1), Walker(3)]),
            ];
        });
    }

    private static KeepHpAboveAmountChallenge Stay(int points, float above, float seconds) =>
        new() { ChallengePoints = points, hpPercentageToKeep = above, timeNeededToComplete = seconds };

    private static PickupItemsChallenge Pick(int points, int count, int chance, bool isFromGiant = false) => new()
    {
        ChallengePoints = points, itemsToPickup = count, percentageDropChance = chance, isDroppingOnlyFromElite = isFromGiant,
        droppableItemGameObject = EventPickups.Parcel,
    };

    private static WaveMultipliers Harder(Curve health, Curve damage, float giantHealth = 5) => new()
    {
        HealthForWaveMultiplier = health, EliteHealthForWaveMultiplier = new((0, giantHealth)), DamageForWaveMultiplier = damage,
        EliteDamageForWaveMultiplier = new((3, 0.55f), (5, 0.5f)), // only for blows: leaps take a share of the health
    };

    // Enemies. Each list is a group that appears at one place.

    private static HordeWave Wave(params Enemy[][] groups) => new() { SingleSpawns = Groups(groups) };

    /// <summary>A wave that repeats, each time the given seconds after the wave before it.</summary>
    private static LoopableWave After(float seconds, params Enemy[][] groups) =>
        new() { SingleSpawns = Groups(groups), IsLoopable = true, NextWaveInterval = seconds };

    /// <summary>A wave that comes only once, the given seconds after the wave before it.</summary>
    private static LoopableWave First(float seconds, params Enemy[][] groups) =>
        new() { SingleSpawns = Groups(groups), NextWaveInterval = seconds };

    private static SingleSpawn[] Groups(Enemy[][] groups) => Array.ConvertAll(groups, static group => new SingleSpawn { Enemies = group });

    private static Enemy Walker(int count) => new(EnemyIds.ENEMY_ZOMBIE_PLAIN, count, GroupRadius);
    private static Enemy Runner(int count) => new(EnemyIds.ENEMY_ZOMBIE_RUNNER, count, GroupRadius);
    private static Enemy Punk(int count) => new(EnemyIds.ENEMY_ZOMBIE_PUNK, count, GroupRadius);
    private static Enemy Housewife(int count) => new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, count, GroupRadius);
    private static Enemy Anarchist(int count) => new(EnemyIds.ENEMY_ZOMBIE_ANARCHIST, count, GroupRadius);
    private static Enemy Firefighter(int count) => new(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, count, GroupRadius);
    private static Enemy Footballer(int count) => new(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, count, GroupRadius);
    private static Enemy Bomber(int count) => new(EnemyIds.ENEMY_ZOMBIE_BOMBER, count, GroupRadius);
    private static Enemy Giant(Enemy one) => one with { EnemyMode = EnemyMode.EliteChase };
}
