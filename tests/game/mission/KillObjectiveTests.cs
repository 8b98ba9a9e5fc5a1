using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests objectives that ask for kills, and their deadlines.</summary>
public sealed class KillObjectiveTests : ObjectiveTest
{
    [Fact]
    public void ADeadlineIsPausedWhileThePlayerIsDead()
    {
        var health = Enter();
        var enemy = Actor(new Vector3(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        var task = Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>(configure: static kills => kills.givenTime = 3))[0];
        RunSeconds(5); // the clock waits for the first fight
        enemy.Get<AIAttackHandler>()!.SetTarget(level.player);
        RunSeconds(2);
        health.setHealth(0);
        RunSeconds(4);
        health.setHealth(100);
        RunSeconds(0.5f);
        Assert.False(task.IsObjectiveFailed);
        Assert.Equal(4, task.GetPausedTime(), 0.1f);
        RunSeconds(1);
        Assert.True(task.IsObjectiveFailed);

        // A revival restarts the time.
        RunSeconds(2.1f);
        level.gameRunning = true;
        MissionController.Instance!.ReviveObjectives();
        RunSeconds(2);
        Assert.False(task.IsObjectiveFailed);
        Kill(task.enemiesToKill);
        RunFrames(1);
        Assert.True(task.IsObjectiveCompleted);
    }

    [Fact]
    public void ADeadlineCanWaitForTheFirstEnemy()
    {
        Enter();
        var task = Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>(configure: static kills => kills.givenTime = 2))[0];
        RunSeconds(5);
        Assert.False(task.IsObjectiveFailed);
        var enemy = Actor(new Vector3(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        enemy.Get<AIAttackHandler>()!.SetTarget(level.player);
        RunSeconds(1);
        enemy.sceneObject.SetActive(false);
        Assert.False(task.IsObjectiveFailed);
        RunSeconds(1.1f);
        Assert.True(task.IsObjectiveFailed);
    }

    /// <summary>A bomb can kill several enemies at once.</summary>
    [Fact]
    public void MoreKillsThanNeededStillCompleteTheObjectiveExactly()
    {
        Enter();
        var task = Begin<KillXEnemies>([], Make<KillXEnemies>(configure: static kills => kills.enemiesToKill = 3))[0];
        var crowd = Enumerable.Range(0, 5).Select(static i => Actor(new Vector3(20 + i, 0, 0))).ToArray();
        RunFrames(1);
        foreach (var enemy in crowd)
            SpawnerUtils.EnemySpawned?.Invoke(enemy.sceneObject);
        foreach (var enemy in crowd)
            Hit(enemy, 1000);
        RunFrames(1);
        Assert.Equal((1, true), (task.ObjectiveProgress, task.IsObjectiveCompleted));
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(-1, 0)] // healing is no hit
    public void AHitInterruptsARowOfKills(float damage, int killsToCatchUp)
    {
        var health = Enter();
        var task = Begin<UninterruptedKills>([], Make<UninterruptedKills>(configure: static row => row.enemiesToKill = 3))[0];
        Kill(2);
        Hit(health, damage);
        Kill(killsToCatchUp);
        RunFrames(1);
        Assert.Equal(2 / 3f, task.ObjectiveProgress);
        Kill(1);
        RunFrames(1);
        Assert.True(task.IsObjectiveCompleted);
    }
}
