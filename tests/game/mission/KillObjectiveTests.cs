/*
 * Plays kill objectives against staged enemies and checks their progress, their deadlines and what
 * the counter on screen shows. A test enters a level, creates its objective with Make and Begin,
 * and then lets simulated time pass with RunSeconds, RunFrames or PlayUntil. Kills come from the
 * Kill helper or from real hits on actors. Timed objectives start their clock only when an enemy
 * targets the player, so tests that need a running clock give an actor an AIAttackHandler and call
 * SetTarget.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests objectives that ask for kills, and their deadlines.</summary>
public sealed class KillObjectiveTests : ObjectiveFixture
{
    /// <summary>
    /// Gives the mission controller two bare text elements to write its count and note into. The
    /// controller must already exist, so call this after Enter.
    /// </summary>
    private static void ShowCounter()
    {
        var mission = MissionController.Instance!;
        Canvas.Create("Display", display => display.AddRect("Counter", Place.Fill(), panel =>
            (mission.TopObjectiveCounter, mission.TopObjectiveCounterNote) =
                (panel.AddText("", Lettering.Label, Place.Fill()), panel.AddText("", Lettering.Label, Place.Fill()))));
    }

    [Fact]
    public void ADeadlineIsPausedWhileThePlayerIsDead()
    {
        // Being dead lasts longer than the whole deadline, so a clock that ran on meanwhile would
        // surely fail the task. As it is, 2 s before death and 0.5 s after it make 2.5 of the 3 s.
        const float Deadline = 3, Dead = 4;
        var health = Enter();
        var enemy = Actor(new Vector3(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        var task = Begin<KillXEnemiesInGivenTime>([],
            Make<KillXEnemiesInGivenTime>(configure: static kills => kills.givenTime = Deadline))[0];
        RunSeconds(Deadline + 1); // the clock waits for the first fight
        enemy.Get<AIAttackHandler>()!.SetTarget(level.player);
        RunSeconds(Deadline - 1);
        health.setHealth(0);
        RunSeconds(Dead);
        health.setHealth(100);
        RunSeconds(0.5f);
        Assert.False(task.IsObjectiveFailed);
        Assert.Equal(Dead, task.GetPausedTime(), 0.1f);
        // Only about half a second is left on the clock, so the failure has to come within this
        // one.
        PlayUntil(() => task.IsObjectiveFailed, seconds: 1);

        // A revival restarts the time.
        RunSeconds(2.1f);
        level.gameRunning = true;
        MissionController.Instance!.ReviveObjectives();
        // These 2 s fit only into a fresh limit of 3 s. Had the spent time been kept, the task
        // would fail again at once.
        RunSeconds(Deadline - 1);
        Assert.False(task.IsObjectiveFailed);
        Kill(task.enemiesToKill);
        RunFrames(1);
        Assert.True(task.IsObjectiveCompleted);
    }

    [Fact]
    public void ADeadlineCanWaitForTheFirstEnemy()
    {
        const float Deadline = 2;
        Enter();
        var task = Begin<KillXEnemiesInGivenTime>([],
            Make<KillXEnemiesInGivenTime>(configure: static kills => kills.givenTime = Deadline))[0];
        RunSeconds(Deadline + 1);
        Assert.False(task.IsObjectiveFailed);
        var enemy = Actor(new Vector3(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        enemy.Get<AIAttackHandler>()!.SetTarget(level.player);
        RunSeconds(Deadline / 2);
        // Once started, the clock runs on without its enemy: 1 of the 2 s is gone here, and the
        // failure must still follow.
        enemy.sceneObject.SetActive(false);
        Assert.False(task.IsObjectiveFailed);
        PlayUntil(() => task.IsObjectiveFailed, Deadline);
    }

    [Fact]
    public void AClockThatWaitsShowsTheSameTime()
    {
        Enter();
        Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>());
        ShowCounter();
        // A kill alone, with no enemy targeting the player, raises the count but must not start
        // the clock.
        Kill(1);
        // The set keeps distinct texts, so a single entry after 600 frames proves that the seconds
        // stood still.
        var shown = new HashSet<string>();
        for (int i = 0; i < 600; i++)
        {
            RunFrames(1);
            shown.Add(MissionController.Instance!.TopObjectiveCounter!.text);
        }
        Assert.Equal(["1/10  60s"], shown);
    }

    [Fact]
    public void TheNoteBesideTheCountMakesRoomForAnotherDigit()
    {
        Enter();
        // The goal lies well above 10, so that the tenth kill only widens the text from "9/30" to
        // "10/30" and does not complete the objective.
        Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>(configure: static kills => kills.enemiesToKill = 30));
        ShowCounter();
        var note = MissionController.Instance!.TopObjectiveCounterNote!.rectTransform;
        Kill(9);
        RunFrames(1);
        float before = note.anchoredPosition.X;
        Kill(1);
        RunFrames(1);
        Assert.True(note.anchoredPosition.X > before);
    }

    [Fact]
    public void TheCounterNamesNoDeadlineOnceItsGoalIsMet()
    {
        Enter();
        Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>());
        ShowCounter();
        var mission = MissionController.Instance!;
        Kill(9);
        // Read one kill short of the goal, while the note still speaks of the deadline.
        string due = mission.TopObjectiveCounterNote!.text;
        Kill(1);
        RunFrames(1);
        Assert.Equal("10/10", mission.TopObjectiveCounter!.text);
        Assert.NotEqual(due, mission.TopObjectiveCounterNote.text);
    }

    [Fact]
    public void KillsDontHideTheLastSeconds()
    {
        Enter();
        var screen = new SceneObject("Countdown", static count => count.Add<FullScreenCountDownHandler>(static screen =>
            (screen.TextElement, screen.CanvasGroupForAlphaAndScaleChange) =
                (screen.sceneObject.AddText("", Lettering.Label, Place.Center(0, 0)), screen.sceneObject.Add<Group>())));
        // With a goal of 1000, one kill per frame cannot complete the task within 4 s (some 240
        // kills at 60 frames a second), so the loop below ends by the deadline.
        var task = Begin<KillXEnemiesInGivenTime>([], Make<KillXEnemiesInGivenTime>(configure: static kills =>
            (kills.givenTime, kills.enemiesToKill) = (4, 1000)))[0];
        var hunter = Actor(new(8, 0, 0), configure: static actor => actor.Add<AIAttackHandler>());
        hunter.Get<AIAttackHandler>()!.SetTarget(level.player);
        var shown = new HashSet<string>();
        while (!task.IsObjectiveFailed)
        {
            Kill(1);
            RunFrames(1);
            shown.Add(screen.Get<FullScreenCountDownHandler>()!.TextElement.text);
        }
        // Other texts may appear too; only the last three seconds must be among them.
        Assert.Superset(new HashSet<string> { "1", "2", "3" }, shown);
    }

    /// <summary>A bomb can kill several enemies at once.</summary>
    [Fact]
    public void MoreKillsThanNeededStillCompleteTheObjectiveExactly()
    {
        Enter();
        var task = Begin<KillXEnemies>([], Make<KillXEnemies>(configure: static kills => kills.enemiesToKill = 3))[0];
        var crowd = Enumerable.Range(0, 5).Select(static i => Actor(new Vector3(20 + i, 0, 0))).ToArray();
        RunFrames(1);
        // The actors were made directly, so their arrival is announced by hand before they are
        // hit.
        foreach (var enemy in crowd)
            SpawnerUtils.EnemySpawned?.Invoke(enemy.sceneObject);
        foreach (var enemy in crowd)
            Hit(enemy, 1000);
        RunFrames(1);
        // Five kills for a goal of three must give a progress of 1, not 5/3.
        Assert.Equal((1, true), (task.ObjectiveProgress, task.IsObjectiveCompleted));
    }

    /// <summary>
    /// A hit of 1 wipes out the row of 2, so 2 new kills are needed to reach 2/3 again. With -1 the
    /// row stands, and 0 are needed. One more kill then completes both cases.
    /// </summary>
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

    /// <summary>Without a place of its own, it once stood outside the city, and the mission had no end.</summary>
    [Fact]
    public void AGiantThatComesForThePlayerWaitsForAFreePlaceNearHim()
    {
        var leader = Enter().sceneObject;
        leader.transform.position = new(100, 0, 0);
        // The box is centred on the leader and reaches 40 to either side, beyond the 30 within
        // which the giant has to appear. While it stands, there is no free place for him.
        var crowdedStreet = new SceneObject("Crowded street", static street =>
        {
            street.transform.position = new(100, 0, 0);
            street.Add<BoxCollider>(static box => box.size = new(80, 4, 80));
        });
        List<SceneObject> come = [];
        // Subscribed before the objective begins, so that an arrival in its first frame would be
        // noticed too.
        SpawnerUtils.EnemySpawned += come.Add;
        Begin<KillEliteEnemy>([], Make<KillEliteEnemy>(configure: static hunt => hunt.comesForPlayer = true));
        RunSeconds(1);
        Assert.Empty(come);
        SceneObject.Destroy(crowdedStreet);
        PlayUntil(() => come.Count > 0, seconds: 1);
        // The lower bound keeps the giant from appearing right on top of the leader.
        Assert.InRange(Vector3.Distance(come[0].transform.position, leader.transform.position), 1, 30);
    }
}
