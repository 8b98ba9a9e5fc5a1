/*
 * Checks that a crowd cannot hold a player who wants to leave, and cannot shift one who wants to
 * stay. Corner builds the scene for every test: a stall behind the player, enemies that have
 * gathered in front of him, and a player who cannot die. The tests then press keys, which stay
 * pressed, and measure how far he got. BeginStriking comes after Corner when he is to fight as
 * well, since it changes the enemies that are already there.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Combat;

/// <summary>Enemies surround a player who has a stall behind him.</summary>
public sealed class SurroundedPlayerTests : CombatFixture
{
    [Theory]
    [InlineData(12, Key.W)]
    [InlineData(12, Key.D)]
    [InlineData(12, Key.W, Key.A)]
    [InlineData(30, Key.W, Key.A)]
    public void APlayerWhoKeepsRunningEscapesACrowd(int count, params Key[] keys)
    {
        var player = Corner(count);
        var start = player.transform.position;
        foreach (var key in keys)
            Input.Set(key, true);
        RunSeconds(2);
        float way = Vector3.Distance(start, player.transform.position);
        Assert.True(way > 1.5f, $"He got {way:0.00} m far.");
    }

    /// <summary>Blows make the player stand still, and here the enemies survive them.</summary>
    [Theory]
    [InlineData(12, Key.D)]
    [InlineData(30, Key.W, Key.A)]
    public void APlayerWhoKeepsRunningEscapesACrowdWhileStriking(int count, params Key[] keys)
    {
        var player = Corner(count);
        BeginStriking();
        // Makes sure that the blows really hold his feet, as otherwise the escape below would
        // prove nothing new.
        Assert.True(player.Get<PlayerMeleeHandler>()!.isHoldingFeet);
        var start = player.transform.position;
        foreach (var key in keys)
            Input.Set(key, true);
        RunSeconds(1.5f);
        float way = Vector3.Distance(start, player.transform.position);
        Assert.True(way > 4, $"He got {way:0.00} m far.");
    }

    /// <summary>Blows alone keep a player in place, but not against his will, even if too few enemies are near to push through.</summary>
    [Theory]
    [InlineData(false, 0, 1)]
    [InlineData(true, 2, 6)]
    public void AStrikingPlayerOnlyMovesWhereHeWantsTo(bool presses, float least, float most)
    {
        var player = Corner(4);
        BeginStriking();
        var start = player.transform.position;
        // Without the press he may drift at most 1 unit in two seconds. With it he must get
        // between 2 and 6 far.
        Input.Set(Key.D, presses);
        RunSeconds(2);
        Assert.InRange(Vector3.Distance(start, player.transform.position), least, most);
    }

    /// <summary>Enemies that gather for a special attack don't step aside by themselves.</summary>
    [Fact]
    public void ARunningPlayerPushesStandingEnemiesAside()
    {
        var player = Corner(12);
        for (int i = 0; i < 5; i++)
        {
            var rooted = LevelInfo.Instance!.getAliveObjectsInArea(default, 20, HealthType.TYPE_HOSTILE)[i].obj;
            // Five places at steps of 45 degrees from -90 to 90, at a distance of 0.8, form a half
            // ring that closes the side away from the stall.
            rooted.transform.position = player.transform.position + Headings.ToDirection(-90 + 45 * i) * 0.8f;
            // Without their control, and marked as led, these enemies give way only if the player
            // pushes them.
            rooted.Get<AIController>()!.enabled = false;
            rooted.Get<Agent>()!.isLed = true;
        }
        Input.Set(Key.W, true);
        Input.Set(Key.A, true);
        RunSeconds(0.25f);
        // After a quarter of a second he must still be held up, so he cannot simply pass through
        // the ring.
        Assert.InRange(player.transform.position.Length(), 0, 0.5f);
        RunSeconds(1.25f);
        Assert.True(player.transform.position.Length() > 1.5f, $"He got {player.transform.position.Length():0.00} m far.");
    }

    /// <summary>The player slides along the stall, and an enemy stands just beside that path.</summary>
    [Fact]
    public void AnEnemyCannotHoldThePlayerAgainstAWall()
    {
        var player = Corner(6);
        // The objects are copied into a list of their own before they are moved.
        foreach (var other in LevelInfo.Instance!.getAliveObjectsInArea(default, 20, HealthType.TYPE_HOSTILE)
            .ConvertAll(static info => info.obj))
        {
            other.Get<AIController>()!.enabled = false;
            other.Get<Agent>()!.isLed = true;
            // All of them stand at the same point, close to the front of the stall, which lies at
            // Z = -0.6.
            other.transform.position = new Vector3(0.9f, 0, 0.29f);
            other.transform.Turn(45);
        }
        Input.Set(Key.D, true);
        RunSeconds(2);
        Assert.True(player.transform.position.X > 1.5f, $"He got {player.transform.position.X:0.00} m far.");
    }

    [Fact]
    public void APlayerWhoStandsStillIsNotPushedAwayByACrowd()
    {
        var player = Corner(12);
        var start = player.transform.position;
        RunSeconds(4);
        Assert.Equal(start, player.transform.position, (a, b) => Vector3.Distance(a, b) < 0.3f);
        // Shows that the crowd is really pressing on him, so that standing still means something.
        Assert.True(CountNear(player, 1.7f) >= 3);
    }

    /// <summary>A blow needs the trigger.</summary>
    [Fact]
    public void DrawingTheBladeStrikesNobody()
    {
        Corner(12);
        var enemies = LevelInfo.Instance!.getAliveObjectsInArea(default, 20, HealthType.TYPE_HOSTILE).ToArray();
        Input.Set(Key.Q, true);
        RunSeconds(1);
        // Q alone has been held for a second, which draws the blade but must not hurt anyone.
        Assert.DoesNotContain(enemies, static one => one.healthHandler!.hasTakenDamage());
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => enemies.Any(static one => one.healthHandler!.hasTakenDamage()));
    }

    /// <summary>Makes the player strike around him with his blade, which the enemies survive.</summary>
    private void BeginStriking()
    {
        foreach (var info in LevelInfo.Instance!.getAliveObjectsInArea(default, 20, HealthType.TYPE_HOSTILE))
            info.healthHandler!.setMaxHealth(1_000_000);
        // Neither this key nor the button is released, so the player goes on striking while the
        // caller adds the keys for walking.
        Input.Set(Key.Q, true);
        RunFrames(2);
        Input.Set(PointerButton.Left, true);
        RunSeconds(1);
    }

    /// <summary>Puts the player in front of a stall, surrounded by enemies.</summary>
    private SceneObject Corner(int count)
    {
        game.ChooseMission(1,
            new Mission { id = "Test", EasyModeWeights = [new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)] });
        level.run = game.run;
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        // The pool is enlarged to the size of the crowd before any enemy is spawned from it.
        record.poolSize = count;
        EnemyConfig.AddNewElementsToPool(record);
        var stall = new Block(new Vector3(0, 1, -1.3f), new Vector3(5, 2, 1.4f));
        // The stall is given to the navigation here and built as a collider below, so that both
        // walking enemies and the player's body are stopped by it.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), stall]);
        new SceneObject("Stall", built =>
        {
            built.transform.localPosition = stall.center;
            built.Add<BoxCollider>(box => box.size = stall.size);
        });
        TrialPlayer.Enter(default);
        RunFrames(3);
        // The player has to survive eight seconds among the enemies before the test begins.
        level.player!.Get<HealthHandler>()!.SetGodMode(true, "Test");
        for (int i = 0; i < count; i++)
        {
            // Ten enemies form an arc from -80 to 77.5 degrees, and each further ten stand 1.3
            // behind. The division is between integers: enemy 13 gets -27.5 degrees and a distance
            // of 5.3.
            var hunter = SpawnerUtils.SpawnEnemy(Headings.ToDirection(-80 + i % 10 * 17.5f) * (4 + i / 10 * 1.3f),
                EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase)!;
            hunter.Get<ChaseAIAction>()!.SetTarget(level.player);
        }
        RunSeconds(8);
        // Fails early if the crowd has not closed in, so each caller needs a count of at least 4.
        Assert.True(CountNear(level.player, 2) >= 4);
        return level.player;
    }

    private static int CountNear(SceneObject player, float distance) =>
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, distance, HealthType.TYPE_HOSTILE).Count;
}
