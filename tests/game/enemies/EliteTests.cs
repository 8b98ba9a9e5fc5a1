/*
 * Checks that enemies which are used again carry nothing over from their last life, above all the
 * size, health, looks and speed of a giant or a swarm leader. A test brings an enemy, notes its
 * ordinary values, switches it off and spawns again. Assert.Same then makes sure that the very
 * same object has come back, since the comparison would mean nothing with another one. The order
 * matters: the enemy has to be inactive before the next spawn can take it.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Enemies;

public sealed class EliteTests : HordeFixture
{
    [Fact]
    public void AGiantIsOrdinaryAgainInItsNextLife()
    {
        var enemy = Bring(new Vector3(0, 0, 40), 0);
        int health = enemy.Get<HealthHandler>()!.getMaxHealth();
        var looks = enemy.Get<Figure>()!.model;
        float height = enemy.Get<BoxCollider>()!.bounds.size.Y;
        enemy.SetActive(false);

        for (int life = 0; life < 2; life++)
        {
            Assert.Same(enemy, SpawnerUtils.SpawnEnemy(new Vector3(0, 0, 40), EnemyMode.Elite));
            Assert.Equal(1.75f, enemy.transform.localScale.X);
            // The body is 1.75 times as large, yet its collider keeps the ordinary height, so the
            // collider has to make up for the scale.
            Assert.Equal(height, enemy.Get<BoxCollider>()!.bounds.size.Y, 3);
            var body = enemy.Get<HealthHandler>()!;
            float factor = game.getEliteHealthDifficultyMultiplier() * 44 / body.healthBase; // all giants begin with 44
            Assert.Equal(factor, (float)body.getMaxHealth() / health, 0.05f);
            Assert.NotSame(looks, enemy.Get<Figure>()!.model);
            Assert.NotNull(enemy.Get<LeapAIAction>());
            RunFrames(2);
            // The first life ends by being switched off and the second by a deadly hit, because
            // both ways have to leave an ordinary enemy behind.
            if (life == 0)
                enemy.SetActive(false);
            else
                enemy.Get<HealthHandler>()!.getHit(new Hit(1) { from = prey, isDeadly = true });
        }

        // At once an ordinary one again, even within the same frame.
        Assert.Same(enemy, SpawnerUtils.SpawnEnemy(new Vector3(0, 0, 40)));
        RunFrames(2);
        Assert.Null(enemy.Get<EliteEnemyHandler>());
        Assert.Equal(1, enemy.transform.localScale.X, 4);
        Assert.Equal(health, enemy.Get<HealthHandler>()!.getMaxHealth());
        Assert.Same(looks, enemy.Get<Figure>()!.model);
    }

    [Fact]
    public void AGiantKeepsItsWidthFromWalls()
    {
        const float Wall = 41;
        // The block is 100 long around Wall - 50, so the ground ends exactly at Wall. The giant
        // starts half a metre from there and has to be pushed further in, although its controller
        // is off.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, Wall - 50), new Vector3(100, 1, 100))]);
        var giant = SpawnerUtils.SpawnEnemy(new Vector3(0, 0, Wall - 0.5f), EnemyMode.Elite)!;
        giant.Get<AIController>()!.enabled = false;
        RunSeconds(2);
        Assert.InRange(Wall - giant.transform.position.Z, 0.8f, 1.2f);
    }

    [Fact]
    public void AGiantMovesDifferentlyFromTheCrowd()
    {
        var enemy = Bring(new Vector3(0, 0, 40), 0);
        var chase = enemy.Get<ChaseAIAction>()!;
        (chase.plain, chase.giant) = (Paced(0.5f), Paced(2));
        float Speed(EnemyMode mode)
        {
            enemy.SetActive(false);
            Assert.Same(enemy, SpawnerUtils.SpawnEnemy(new Vector3(0, 0, 40), mode));
            return enemy.Get<Agent>()!.speed;
        }
        float ordinary = Speed(EnemyMode.Chase);
        // With equal limits the pace can't vary, so the ratio is exactly 2 / 0.5 = 4. The next
        // line makes sure that the giant's pace is gone again.
        Assert.Equal(4 * ordinary, Speed(EnemyMode.EliteChase), 3);
        Assert.Equal(ordinary, Speed(EnemyMode.Chase), 3);

        static ChaseAIAction.RunningStyle Paced(float pace) => new() { leastSpeed = pace, mostSpeed = pace };
    }

    [Theory]
    [InlineData(EnemyMode.Normal, 1.2f)]
    [InlineData(EnemyMode.Elite, 1.2f * 1.75f)]
    public void ASwarmLeaderIsLargerInItsFirstLife(EnemyMode firstMode, float firstSize)
    {
        var leader = Bring(new Vector3(0, 0, 40), 0, EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, firstMode);
        RunFrames(1);
        // Divides the size out, which leaves the radius at scale 1. Each later life has to show
        // this radius times its own size.
        float radius = leader.Get<Agent>()!.radius / firstSize;
        Assert.Equal(firstSize, leader.transform.localScale.X, 4);
        foreach (var (mode, size) in new[] { (EnemyMode.Chase, 1), (EnemyMode.EliteChase, 1.75f), (EnemyMode.Chase, 1) })
        {
            leader.SetActive(false);
            Assert.Same(leader, SpawnerUtils.SpawnEnemy(new Vector3(0, 0, 40), EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, mode));
            RunFrames(2);
            Assert.Equal(size, leader.transform.localScale.X, 4);
            Assert.Equal(size * radius, leader.Get<Agent>()!.radius, 4);
        }
    }

    [Fact]
    public void TheSwarmHandlerGrowsAnEnemyForOneLife()
    {
        var enemy = new SceneObject("Enemy");
        enemy.Add<SwarmEnemyHandler>();
        for (int life = 0; life < 2; life++)
        {
            // The first life has size 1.2 and one child. Switching off takes both back, and the
            // second life must stay at size 1 without a child.
            RunFrames(1);
            Assert.Equal(life == 0 ? 1.2f : 1, enemy.transform.localScale.X, 4);
            Assert.Equal(life == 0 ? 1 : 0, enemy.transform.childCount);
            enemy.SetActive(false);
            RunFrames(1);
            Assert.Equal(1, enemy.transform.localScale.X, 4);
            Assert.Equal(0, enemy.transform.childCount);
            enemy.SetActive(true);
        }
    }
}
