/*
 * Plays missions with a single task whose progress the tests set by hand, and checks when star
 * conditions hold, fail, are told on the banner and are paid out. Each test calls Begin, which
 * starts the mission and fills _task and _stars; both are null before that. It then hurts or heals
 * the player, kills actors or lets time pass, and reads the conditions or the banner. Tests that
 * need the reward complete the task with Win and then count the new stars with Settle.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests the conditions of stars, in a mission with one objective on an empty field.</summary>
public sealed class StarTests : ObjectiveFixture
{
    private readonly HealthHandler _player;
    private MissionStars _stars = null!;
    private Task _task = null!;

    public StarTests() => _player = Enter();

    [Fact]
    public void TimeAndHealthCountUntilTheMissionIsWon()
    {
        Begin(new(new FinishMissionStarCondition(), ""), new(new FinishMissionStarCondition(), "3"),
            new(new LifeMaintainStarCondition(), "0.5"));
        // 2.8 of the 3 seconds are gone, and the remaining 0.2 is rounded up to a whole second.
        RunSeconds(2.8f);
        Assert.Equal("00:01 left", _stars.stars[1].condition.getState());
        Hit(_player, 50);
        // A frame passes at 50% before the healing, so the low point exists for a condition that
        // samples health as well as for one that hears of each hit.
        RunFrames(1);
        Hit(_player, -20, DamageType.TYPE_HEAL);
        var condition = _stars.stars[2].condition; // 50% was just enough
        Assert.Equal(("70%", "lowest so far: 50%"), (condition.getState(), condition.getFullState()));
        // The bar shows the health left above the limit: (0.7 - 0.5) / (1 - 0.5) = 0.4.
        Assert.Equal(0.4f, condition.getProgress(), 0.001f); // healing fills the bar again
        Win();
        // After the win, health falls to 30% and the clock passes 3 seconds. Either would cost a
        // star if the conditions still counted, yet all three are settled.
        Hit(_player, 40);
        RunSeconds(0.4f);
        Assert.Equal((3, 1), (_stars.Settle(), player.consequentThreeStarsMissionsCount));
    }

    [Fact]
    public void TheTimeOfAStarBeginsWhenThePlayerHasLandedAndIsRoundedUp()
    {
        var leader = _player.sceneObject.Add<PlayerController>();
        leader.disablePlayer(isTutorial: false);
        Begin(new StarCondition(new FinishMissionStarCondition(), "2"));
        // These 3 seconds exceed the limit of 2, but none of them count while the player is
        // disabled.
        RunSeconds(3);
        Assert.Equal("00:02 left", _stars.stars[0].condition.getState());
        leader.enablePlayer();
        // 1.9 seconds are written as 00:02 and still keep the star; 0.2 more make 2.1, which is
        // written as 00:03 and loses it.
        RunSeconds(1.9f);
        var condition = _stars.stars[0].condition;
        Assert.Equal(("00:02", false), (FinishMissionStarCondition.WriteTaken(condition.GetTimeElapsed()), condition.getIsFailure()));
        RunSeconds(0.2f);
        Assert.Equal(("00:03", true), (FinishMissionStarCondition.WriteTaken(condition.GetTimeElapsed()), condition.getIsFailure()));
    }

    [Fact]
    public void AStarIsToldAtHalfOfWhatItAllowsThenAtRiskAndThenLost()
    {
        var banner = level.player!.GetOrAdd<IngameTextHandler>();
        game.setLevelAsCompleted(0); // its results have shown what stars are
        Begin(new StarCondition(new LifeMaintainStarCondition(), "0.5"));
        RunSeconds(2.5f);
        // The star allows a loss of 50 points, so half of that is used up at 75% health, where the
        // banner first speaks.
        Hit(_player, 25);
        RunFrames(2);
        Assert.True(banner.isSaying("For a star: Never drop below 50% health (lowest so far: 75%)"));
        Hit(_player, 5);
        RunFrames(2);
        Assert.True(banner.isSaying("For a star: Never drop below 50% health (lowest so far: 70%)"));
        Hit(_player, 10);
        RunFrames(2);
        // Health dropped to 60% and returns to 80%, while the lowest value stays at 60%.
        Hit(_player, -20, DamageType.TYPE_HEAL);
        RunSeconds(12.5f);
        Assert.True(banner.isSaying("")); // a warning would seem wrong once he has healed
        // Back at 60%, no new low is reached, but the danger is real again and the warning comes.
        Hit(_player, 20);
        RunFrames(2);
        Assert.True(banner.isSaying("Star at risk: Never drop below 50% health (lowest so far: 60%)"));
        RunSeconds(4.5f);
        // Health falls to 40% next, and the loss is told even though isReaderBusy answers true.
        banner.isReaderBusy = static () => true;
        Hit(_player, 20);
        RunFrames(2);
        Assert.True(banner.isSaying("Star lost: health fell below 50%"));
    }

    [Fact]
    public void AStarThatIsLostInTheFightAgainstAGiantIsNoNewsAfterItsFall()
    {
        var banner = level.player!.GetOrAdd<IngameTextHandler>();
        game.setLevelAsCompleted(0);
        Begin(new StarCondition(new LifeMaintainStarCondition(), "0.5"));
        bool isGiantShown = true;
        // The lambda reads the local variable at each call, so setting it to false later frees the
        // place without a new assignment.
        banner.isPlaceTaken = () => isGiantShown;
        RunSeconds(2.5f);
        Hit(_player, 60);
        RunSeconds(1);
        isGiantShown = false;
        // The place has been free for a second, and the loss at 40% health is still not told: it
        // was dropped, not put off.
        RunSeconds(1);
        Assert.True(banner.isSaying(""));
    }

    /// <summary>While he sleeps before he gets up, his banner doesn't notice that a giant's bar takes its place again.</summary>
    [Fact]
    public void ALostStarIsOnlyToldOnceARevivedPlayerStandsAgain()
    {
        var banner = level.player!.GetOrAdd<IngameTextHandler>();
        game.setLevelAsCompleted(0);
        Begin(new StarCondition(new LifeMaintainStarCondition(), "0.5"));
        RunSeconds(2.5f);
        // Unlike news that meets a taken place, news that meets an inactive player object is kept,
        // and appears within two frames of its return.
        level.player!.SetActive(false);
        Hit(_player, 60);
        RunFrames(2);
        Assert.True(banner.isSaying(""));
        level.player!.SetActive(true);
        RunFrames(2);
        Assert.True(banner.isSaying("Star lost: health fell below 50%"));
    }

    [Fact]
    public void AStarForSpeedIsOnlyAtRiskWhileThePlayerIsTooSlowForIt()
    {
        var banner = level.player!.GetOrAdd<IngameTextHandler>();
        game.setLevelAsCompleted(0);
        Begin(new StarCondition(new FinishMissionStarCondition(), "20"));
        // At 90% after 17 seconds, the same pace would finish at about 18.9, in time for the star.
        // After 18.5 seconds still at 90%, it would finish at about 20.6, which is too late.
        _task.progress = 0.9f;
        RunSeconds(17);
        Assert.True(banner.isSaying(""));
        RunSeconds(1.5f);
        Assert.True(banner.isSaying("Star at risk: Finish within 00:20 (00:02 left)"));
    }

    [Fact]
    public void AStarThatTheMissionsOwnClockHasLostIsNotAtRisk()
    {
        var banner = level.player!.GetOrAdd<IngameTextHandler>();
        game.setLevelAsCompleted(0);
        Begin(new StarCondition(new FinishMissionStarCondition(), "20"));
        RunSeconds(1);
        // A least of 30 is more than the star's whole 20 seconds, so there is nothing left to warn
        // of. The later 0.5 fits into the last second, and the warning comes.
        _task.least = 30;
        RunSeconds(18);
        Assert.True(banner.isSaying(""));
        _task.least = 0.5f;
        RunFrames(2);
        Assert.True(banner.isSaying("Star at risk: Finish within 00:20 (00:01 left)"));
    }

    [Fact]
    public void AStarIsWonOnlyOnceAndAMissedOneStaysMissed()
    {
        // The first star already belongs to the player, so meeting its condition again adds
        // nothing to Settle or to the count.
        game.stars.Win(0, 0);
        Begin(new(new FinishMissionStarCondition(), ""), new(new FinishMissionStarCondition(), "1"),
            new(new AvoidGettingHitStarCondition(), ""));
        Hit(_player, 1);
        RunSeconds(1.5f);
        // Healing to full health doesn't undo the hit, so the third star stays missed; the second
        // was lost after 1 second.
        Hit(_player, -1, DamageType.TYPE_HEAL);
        Win();
        Assert.Equal((0, 1, 0), (_stars.Settle(), game.stars.count, player.consequentThreeStarsMissionsCount));
    }

    [Fact]
    public void AReplayWithoutThreeNewStarsEndsTheRowOfMissionsWithAllStars()
    {
        // The row starts at 8 so that its reset shows. All three conditions are met, but star 0
        // was won before, so Settle reports 2 and the row falls to 0.
        player.consequentThreeStarsMissionsCount = 8;
        game.setLevelAsCompleted(0);
        game.stars.Win(0, 0);
        Begin(new(new FinishMissionStarCondition(), ""), new(new FinishMissionStarCondition(), ""),
            new(new FinishMissionStarCondition(), ""));
        Win();
        Assert.Equal((2, 0), (_stars.Settle(), player.consequentThreeStarsMissionsCount));
    }

    [Fact]
    public void AnAttackThatLastsLongerThanAProtectionCountsAsAHit()
    {
        Begin(new StarCondition(new AvoidGettingHitStarCondition(), ""));
        var whirler = Actor(new(2, 0, 0)).sceneObject;
        // The protected hit must come first, because a failure stays. The same attacker strikes
        // twice, so the hit that was ignored must not excuse the one after the protection.
        foreach (bool isProtected in new[] { true, false })
        {
            _player.SetGodMode(isProtected, "Shield");
            Hit(_player, 1, attacker: whirler);
            RunFrames(1);
            Assert.Equal(!isProtected, _stars.stars[0].condition.getIsFailure());
        }
    }

    [Fact]
    public void KillsAfterTheEvacuationHasBegunDoNotCountForTheirStar()
    {
        Begin(new StarCondition(new KillXEnemiesStarCondition(), "2"));
        Kill(1);
        level.NoticeEvacuationStarted();
        Kill(1);
        RunFrames(1);
        // The second kill is neither counted nor held against the star: it stays open at 1 of 2.
        Assert.Equal(("1 / 2", false), (_stars.stars[0].condition.getState(), _stars.stars[0].condition.getIsFailure()));
    }

    /// <summary>
    /// The parameter holds a card, a level and a number of kills. The rows cover a leader who fits,
    /// one whose level is too low, a different leader, and a name that gives no reason for the
    /// lack.
    /// </summary>
    [Theory]
    [InlineData("CHARACTER_ASSAULT_RIFLE 1 2", true, "")]
    [InlineData("CHARACTER_ASSAULT_RIFLE 2 2", false, "Only level 1")]
    [InlineData("CHARACTER_SHOTGUN 0 2", false, "Someone else leads")]
    [InlineData("SPOON 1 2", false, "")]
    public void TheStarForAWeaponCountsOnlyTheLeadersKills(string parameter, bool isWon, string lack)
    {
        game.cards.Buy("CHARACTER_ASSAULT_RIFLE");
        Begin(new StarCondition(new KillsWithWeaponStarCondition(), parameter));
        Hit(Actor(new(5, 0, 0)), 100); // not the leader's kill
        Hit(Actor(new(5, 0, 0)), 100, attacker: _player.sceneObject);
        // Two enemies are dead, but one fell without an attacker, so the leader has 1 of the 2
        // kills.
        Assert.False(_stars.stars[0].isWonNow);
        Hit(Actor(new(5, 0, 0)), 100, attacker: _player.sceneObject);
        Assert.Equal((isWon, lack, isWon ? 1 : 0), (_stars.stars[0].isWonNow, _stars.stars[0].condition.lack, game.run.earnedStars));
    }

    [Fact]
    public void AKillIsTheLeadersIfTheLastHitWas()
    {
        game.cards.Buy("CHARACTER_ASSAULT_RIFLE");
        Begin(new StarCondition(new KillsWithWeaponStarCondition(), "CHARACTER_ASSAULT_RIFLE 1 1"));
        Hit(Actor(new(5, 0, 0)), 100);
        Assert.False(_stars.stars[0].isWonNow);
        var wounded = Actor(new(5, 0, 0));
        Hit(wounded, 10, attacker: _player.sceneObject);
        // The leader's earlier 10 damage earns nothing, since the deadly hit has no attacker.
        Hit(wounded, 100);
        Assert.False(_stars.stars[0].isWonNow);
        Hit(Actor(new(5, 0, 0)), 100, attacker: _player.sceneObject);
        Assert.True(_stars.stars[0].isWonNow);
    }

    /// <summary>
    /// Starts a mission with these stars through the fixture's Begin, which takes a Mission. The
    /// task is fetched from the running mission afterwards, and MissionStars is added last because
    /// it needs that mission. The two frames already count as time, so timed tests leave some
    /// slack.
    /// </summary>
    private void Begin(params StarCondition[] stars)
    {
        Begin(new Mission { ObjectivesData = [Make<Task>()], StarsConditionsList = [.. stars] });
        _task = (Task)game.run.mission.ObjectivesData[0].Objective;
        _stars = level.sceneObject.Add<MissionStars>();
        RunFrames(2);
    }

    /// <summary>
    /// Completes the only objective and gives the mission two frames to notice. Rewards are not
    /// paid here; tests call Settle for that.
    /// </summary>
    private void Win()
    {
        _task.progress = 1;
        RunFrames(2);
    }
}
