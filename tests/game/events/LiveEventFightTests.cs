/*
 * Starts the game from its first scene, enters a live event and plays it to its end, to check the
 * enemies, the score, death and revival, and what is paid. Enter chooses the event through
 * Launch.liveEvent, StartFight also waits for enemies, Kill and Fall bring about victories and
 * defeats, and key presses lead through the report to the menu. A fight is over once fight.summary
 * is set, which PlayUntilOver waits for. EnterStage does the same for a stage of the special
 * event, with settings of its own.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Tests.Services;

namespace Grimsquad.Tests.Events;

/// <summary>Plays the missions of live events in the whole game.</summary>
public sealed class LiveEventFightTests : WholeGameFixture
{
    /// <summary>
    /// Looked up at each use, so after a change of scene it is the controller of the new fight. It
    /// can be used only while there is one.
    /// </summary>
    private static LiveEventModeController fight => LiveEventModeController.Instance!;

    public override void Dispose()
    {
        // It is static and would send the next test's game into an event.
        Launch.liveEvent = null;
        base.Dispose();
    }

    [Theory]
    [InlineData(TournamentGameMode.HORDE, 10)]
    [InlineData(TournamentGameMode.KILLING_FEAST, 8)]
    [InlineData(TournamentGameMode.CHALLENGE_RUSH, 8)]
    [InlineData(TournamentGameMode.GATHER_PRESENTS, 8)]
    [InlineData(TournamentGameMode.GATHER_LANTERNS, 8)]
    public void EnemiesComeAfterTheGoalWasAnnounced(TournamentGameMode mode, int least)
    {
        // Not StartFight, which would wait until enemies are there and hide whether the goal came
        // before them.
        Enter(mode);
        PlayUntil(static () => SpawnerUtils.EnemiesSpawnedCount > 0);
        Assert.True(fight.mode!.IsObjectiveActive);
        PlayUntil(() => SpawnerUtils.EnemiesSpawnedCount >= least, seconds: 4);
        List<ChaseAIAction> hunters = [];
        // Taken once: enemies that come later are not in the list and needn't have found the
        // leader within the second.
        Scenes.FindAll(hunters);
        PlayUntil(() => hunters.TrueForAll(static hunter => hunter.GetTarget() == Fight.leader), seconds: 1);
    }

    [Fact]
    public void DevelopersCanWinAnEventAtOnce()
    {
        StartFight(TournamentGameMode.HORDE);
        LevelController.Instance!.completeMission();
        PlayUntil(static () => Scenes.Find<LiveEventSuccessScreenController>() != null);
    }

    [Fact]
    public void ARunsRewardsAreGrantedOnceEvenAfterARevivalOrAKilledGame()
    {
        StartFight(TournamentGameMode.KILLING_FEAST);
        int atFirst = game.experience.total;
        // Follow notes the saved files after each frame. Each noted state is later loaded as if
        // the game had been killed at that moment.
        var states = new SavedStates(folder);
        HashSet<int> seen = [];
        var (first, second) = (Leagues.Runs[0], Leagues.Runs[1]);
        // These scores just reach the first and the second level, so the kills before and after
        // the revival each bring exactly one level.
        int firstScore = EventMode.ScoreOf(TournamentGameMode.KILLING_FEAST, 1),
            secondScore = EventMode.ScoreOf(TournamentGameMode.KILLING_FEAST, 2);
        Kill(firstScore);
        Fall();
        Follow(600, Key.V); // revives for a film
        Follow(900, Key.Enter, untilHeStands: true);
        Assert.True(LevelController.Instance!.gameRunning);
        // The first level is paid already, while the run still goes on.
        Assert.Equal(LeagueRules.CoinsOf(first), player.coins);
        int experience = game.experience.total;
        Assert.True(experience > 0);
        Kill(secondScore - firstScore);
        fight.mode!.Complete();
        Assert.Equal(0, fight.summary!.previousBest); // not what the run had before the revival
        Assert.Equal((secondScore, game.experience.total - atFirst), (game.run.tally.kills, fight.summary.experience)); // all of the run
        Follow(1500, Key.Enter);
        RunUntil(static () => Scenes.active.name == SceneNames.Menu);

        var after = Belongings();
        Assert.Equal((LeagueRules.CoinsOf(second), second.cups), (after.coins, after.cups)); // in place of the first level
        // The second score is about growth times the first, and experience should grow likewise.
        // One share either way is allowed, as the division rounds down and experience doesn't
        // follow kills exactly.
        int growth = secondScore / firstScore;
        Assert.InRange(after.experience, experience * (growth - 1), experience * (growth + 1));
        // Without this each restart below would lead into the event again instead of to the menu.
        Launch.liveEvent = null;
        for (int state = 0; state < states.count; state++)
        {
            states.GoBackTo(state);
            Scenes.Load(SceneNames.First);
            RunUntil(static () => GameData.FindLoaded() != null && Scenes.active.name == SceneNames.Menu);
            // Gives the restarted game time to report a run that was still open when it was
            // killed.
            RunSeconds(8);
            var now = Belongings();
            seen.Add(now.coins);
            // Coins and cups are compared as a pair. Nothing, the first level or the second are
            // allowed, but never the sum of both levels nor the coins of one with the cups of the
            // other.
            Assert.Contains((now.coins, now.cups),
                new[] { (0, 0), (LeagueRules.CoinsOf(first), first.cups), (LeagueRules.CoinsOf(second), second.cups) });
        }
        // Without this the test would also pass if no state ever led to the full reward.
        Assert.Contains(LeagueRules.CoinsOf(second), seen);

        void Follow(int frames, Key key, bool untilHeStands = false)
        {
            for (int frame = 0; frame < frames && Scenes.active.name == SceneNames.Game
                && !(untilHeStands && LevelController.Instance!.gameRunning); frame++)
            {
                // Held for one frame in 40, so that the game sees separate presses and not one
                // long one.
                Input.Set(key, frame % 40 == 0);
                RunFrames(1);
                states.Note();
            }
            // The loop may end right after a press, which would leave the key down.
            Input.Set(key, false);
        }
    }

    [Fact]
    public void ARunIsReportedLaterIfTheLeagueCannotBeReached()
    {
        using var publisher = new MoodyPublisher(folder);
        StartFight(TournamentGameMode.KILLING_FEAST);
        Kill(EventMode.ScoreOf(TournamentGameMode.KILLING_FEAST, 1));
        // Changed after the kills but before the run is completed, so that the report of the run
        // is what fails.
        publisher.SetMood("page");
        fight.mode!.Complete();
        RunUntil(static () => Scenes.Find<LiveEventSuccessScreenController>() != null && fight.summary!.isLeagueOut);
        Assert.Equal(0, player.coins);
        publisher.SetMood("good");
        // Asks again by hand, and the kept run must then be paid as if nothing had happened.
        fight.summary!.AskLeague();
        RunUntil(static () => fight.summary!.rewards != null);
        Assert.Equal((LeagueRules.CoinsOf(Leagues.Runs[0]), false), (player.coins, fight.summary.isLeagueOut));
    }

    [Fact]
    public void ARunThatEndsAfterMidnightCountsInTheNewWeek()
    {
        var now = new DateTime(2026, 12, 13, 23, 59, 0, DateTimeKind.Utc); // a Sunday
        Utils.deviceClock = () => now;
        StartFight(TournamentGameMode.KILLING_FEAST);
        Kill(EventMode.ScoreOf(TournamentGameMode.KILLING_FEAST, 1));
        // The clock reads this variable, so changing it moves the game's time to 00:01 on Monday,
        // when another week has begun.
        now = now.AddMinutes(2);
        fight.mode!.Complete();
        // Presses every half second for up to 30 seconds, until the report has been left.
        for (int press = 0; press < 60 && Scenes.active.name == SceneNames.Game; press++)
        {
            Press(Key.Enter);
            RunSeconds(0.5f);
        }
        RunUntil(static () => Scenes.active.name == SceneNames.Menu);
        var reward = Leagues.Runs[0];
        // The board shows the running week. The run's cups on it prove that it was entered there
        // and not in the week in which it began.
        PlayUntil(() => League.own?.score == $"{reward.cups}");
        Assert.Equal((LeagueRules.CoinsOf(reward), reward.cups), (player.coins, player.eventTrophies));
    }

    /// <summary>
    /// Horde mode needs more than this to win, a killing feast one kill, and a stage the four that
    /// EnterStage asks for.
    /// </summary>
    [Theory]
    [InlineData(TournamentGameMode.HORDE, false, 0, false)]
    [InlineData(TournamentGameMode.KILLING_FEAST, false, 0, false)]
    [InlineData(TournamentGameMode.KILLING_FEAST, false, 1, true)]
    [InlineData(TournamentGameMode.KILLING_FEAST, true, 3, false)]
    [InlineData(TournamentGameMode.KILLING_FEAST, true, 4, true)]
    public void ADeathIsAVictoryIfTheScoreSuffices(TournamentGameMode mode, bool isStage, int kills, bool counts)
    {
        if (isStage)
            EnterStage();
        else
            Enter(mode);
        PlayUntilFightBegins();
        Kill(kills);
        // The fourth kill can already complete a stage, and then there is no fight left to die in.
        if (fight.summary == null)
            Fall();
        RunSeconds(0.1f);
        Assert.Equal(counts, fight.summary!.isWon);
        Assert.Equal(counts, Scenes.Find<LiveEventSuccessScreenController>() != null);
        // A victory moves a stage on to the next, while a tournament keeps the score as the best
        // run. After a defeat the best run stays at -1, which stands for none.
        if (isStage)
            Assert.Equal(counts ? 2 : 1, player.specialEventCurrentStage);
        else
            Assert.Equal(counts ? kills : -1, game.getTournamentHighScore(fight.mode!.tournament.tournamentId));
        if (counts)
            return;
        // After a stage, which costs a ticket, the last moment is shown longer.
        Assert.Equal(isStage, Scenes.Find<LiveEventFailScreenController>() == null);
        RunSeconds(3);
        Press(Key.Escape);
        Assert.Equal(1, player.failuresForPopupOfferCount);
    }

    /// <summary>A week and a month begin during the fight or, after a lost one, while its report is open.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStageIsWonAsItWasStartedButCannotBeTriedAgainAfterItsEvent(bool isWon)
    {
        EnterStage(5);
        PlayUntilFightBegins();
        // Taken before the clock moves, as SpecialEvent.month would afterwards be January's, with
        // another prize.
        var prize = SpecialEvent.month.prize;
        if (!isWon)
            Fall();
        RunSeconds(10);
        // Counted after a lost fight is over. If the presses below could start the stage again, a
        // ticket would be missing at the end.
        int tickets = game.purse.tickets.amount;
        var later = new DateTime(2027, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        Utils.deviceClock = () => later;
        // The server's time must move too, and in milliseconds. Both clocks now show the following
        // January, in another week and another month.
        FennickServer.inst!.serverTime = new DateTimeOffset(later).ToUnixTimeMilliseconds();
        RunFrames(2);
        // After a defeat the count is 0, and Kill returns without playing a frame.
        Kill(isWon ? 4 : 0);
        for (int press = 0; press < 60 && Scenes.active.name == SceneNames.Game; press++)
        {
            Press(Key.Enter);
            RunSeconds(0.5f);
        }
        RunUntil(static () => Scenes.active.name == SceneNames.Menu);
        Assert.Equal((isWon, tickets), (!prize.IsLocked(), game.purse.tickets.amount));
    }

    [Fact]
    public void ADeathInHordeModePaysNothing()
    {
        StartFight(TournamentGameMode.HORDE);
        game.purse.AddRevives(2);
        var before = Belongings();
        var horde = (HordeLiveEvent)fight.mode!;
        // Kills one by one, so that the progress can be compared around each kill. It must never
        // go back, not even where one wave ends and the next begins.
        for (int frame = 0; frame < 600 && horde.GetCurrentWave() == 0; frame++)
        {
            float done = horde.wavesDone;
            Kill(1);
            Assert.True(horde.wavesDone >= done);
        }
        for (int fall = 0; fall < 2; fall++)
        {
            Fall();
            RunSeconds(0.1f);
            // One whole wave was beaten, yet this is no victory and coins, cups and experience are
            // as before. The second round shows that a revival changes nothing about it.
            Assert.Equal((1, false, before), (horde.GetCurrentWave(), fight.summary!.isWon, Belongings()));
            Press(Key.Enter); // gets up
            PlayUntilVulnerable();
        }
    }

    [Fact]
    public void AFilmRevivesThePlayerOnceAlsoAfterAKeptRevive()
    {
        StartFight(TournamentGameMode.KILLING_FEAST);
        game.purse.AddRevives(1);
        Fall();
        RunSeconds(1);
        Press(Key.Enter);
        // The kept revive is used up, but a film may still be watched, so another revival is
        // possible.
        Assert.Equal((true, 0, true), (LevelController.Instance!.gameRunning, game.purse.revives, fight.CanRevive()));
        PlayUntilVulnerable();
        Fall();
        RunSeconds(1);
        Press(Key.Enter);
        WatchFilm();
        // The film was the last way to get up again.
        Assert.Equal((true, false), (LevelController.Instance!.gameRunning, fight.CanRevive()));
    }

    [Fact]
    public void EachHordeIsAnotherOneUnlessTheSeedIsTheSame()
    {
        static string Draw(int seed) => string.Join("; ", EventFights.DrawHorde(new Generator(seed))
            .SelectMany(static wave => wave.SingleSpawns).SelectMany(static group => group.Enemies));

        Assert.Equal(Draw(1), Draw(1));
        // Ten seeds may draw a few hordes twice, so more than half of them being different is
        // enough.
        Assert.True(Enumerable.Range(1, 10).Select(Draw).Distinct().Count() > 5);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EachWaveOfAHordeIsWholeAndHarder(bool isHurt)
    {
        StartFight(TournamentGameMode.HORDE);
        var first = Difficulty();
        // The wound comes before the protection, which would ward it off. The next wave must be
        // harder for a hurt player as well.
        if (isHurt)
            Fight.leader!.Get<HealthHandler>()!.getHit(new Hit(100));
        LevelController.Instance!.setPlayerGodMode(true, 600);
        var horde = (HordeLiveEvent)fight.mode!;
        Kill(horde.hordeEnemySpawner.hordeWaves[0].GetEnemiesCount());
        PlayUntil(() => horde.enemiesLeft > 0);
        // The whole second wave counts as left at once, although its enemies come bit by bit.
        Assert.Equal(horde.hordeEnemySpawner.hordeWaves[1].GetEnemiesCount(), horde.enemiesLeft);
        Assert.True(Difficulty().health > first.health && Difficulty().damage > first.damage);
        RunSeconds(5);
        Assert.InRange(SpawnerUtils.EnemiesSpawnedCount, 1, horde.enemiesLeft);

        (float health, float damage) Difficulty() =>
            (game.run.difficulty[MultiplierType.EnemyHealth], game.run.difficulty[MultiplierType.EnemyDamage]);
    }

    [Fact]
    public void AGiantFollowsItsVanguardAndIsNeverAlone()
    {
        StartFight(TournamentGameMode.HORDE);
        LevelController.Instance!.setPlayerGodMode(true, 600);
        var waves = ((HordeLiveEvent)fight.mode!).hordeEnemySpawner.hordeWaves;
        // Beats the first three waves, as the giant belongs to the fourth, which is waves[3].
        Kill(waves.Take(3).Sum(static wave => wave.GetEnemiesCount()));
        // The vanguard is made up of the leading groups without a limit on how many enemies may be
        // left when they come. The first group with a limit ends it.
        int vanguard = waves[3].SingleSpawns.TakeWhile(static group => group.MostBefore == int.MaxValue)
            .Sum(static group => group.Enemies.Sum(static enemy => enemy.EnemyCount)), all = waves[3].GetEnemiesCount();
        RunSeconds(4);
        Assert.True(Fury.all.IsEmpty);
        Kill(vanguard);
        PlayUntil(() => !Fury.all.IsEmpty && SpawnerUtils.EnemiesSpawnedCount > 1);
        RunSeconds(3);
        // While the giant lives, part of the wave is held back, so the rest must not be complete
        // yet.
        Assert.True(SpawnerUtils.EnemiesSpawnedCount < all - vanguard);
        Fury.all[0].health.getHit(new Hit(1) { isDeadly = true });
        // What remains is the wave without its vanguard and without the giant itself, hence the 1.
        PlayUntil(() => SpawnerUtils.EnemiesSpawnedCount >= all - vanguard - 1); // some may throw at the player already, as he stands still
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(5, true)]
    public void ARunWithAScoreIsEnteredBeforeTheRevival(int kills, bool hasBrought)
    {
        StartFight(TournamentGameMode.KILLING_FEAST);
        Kill(kills);
        Fall();
        // Called directly, without the report, to see that reviving by itself enters a run that
        // has a score. A run with 0 has nothing to enter.
        fight.revivePlayer(isLimited: true);
        Assert.Equal(hasBrought, fight.wasEntered);
    }

    [Fact]
    public void EscapeLeadsThroughTheReportToTheMenu()
    {
        StartFight(TournamentGameMode.CHALLENGE_RUSH);
        // Twelve kills complete the first challenge, so the death that follows counts as a
        // victory.
        Kill(12);
        Fall();
        RunSeconds(0.5f);
        Press(Key.Escape);
        Assert.Null(Find("CONTINUE")); // the victory is seen to its end
        // The report may take several steps to leave, so Escape is pressed up to three times, with
        // time in between for each step to be shown.
        for (int press = 0; press < 3 && !SceneChange.isTransitioning; press++)
        {
            RunSeconds(2);
            Press(Key.Escape);
        }
        Assert.True(SceneChange.isTransitioning);
    }

    [Fact]
    public void ACompletedChallengeIsReplacedByTheNext()
    {
        StartFight(TournamentGameMode.CHALLENGE_RUSH);
        var rush = (ChallengeRushLiveEvent)fight.mode!;
        // A copy, as the slots themselves change when a challenge is replaced.
        var first = rush.slots.ToArray();
        rush.crowd = new((0, 0)); // counts from the next score on
        Kill(12);
        Assert.Equal((false, 5), (first[0]!.Active, rush.GetScore()));
        PlayUntil(() => rush.slots[0] != first[0]);
        // Three challenges run at a time. The fourth takes the place of the completed one, and the
        // other two keep their slots.
        Assert.Equal([rush.challenges[3], first[1], first[2]], rush.slots);
        Assert.True(rush.challenges[3].ChallengeEnemySpawner.IsSpawnerActive() && !first[0]!.ChallengeEnemySpawner.IsSpawnerActive());
        PlayUntil(static () => !Fury.all.IsEmpty, seconds: 3); // the giant of the new challenge comes into any crowd
    }

    [Fact]
    public void TheTimeOfTheChallengeToStayHealthyStartsAgainAfterAWound()
    {
        StartFight(TournamentGameMode.CHALLENGE_RUSH);
        LevelController.Instance!.setPlayerGodMode(true, 600);
        var health = Fight.leader!.Get<HealthHandler>()!;
        // Taken from the challenges that are not active, so that the fight doesn't update it and
        // its time passes only in Stay.
        var stay = ((ChallengeRushLiveEvent)fight.mode!).challenges.Where(static entry => !entry.Active)
            .Select(static entry => entry.Challenge).OfType<KeepHpAboveAmountChallenge>().First();
        Stay(0.9f);
        health.setHealth(1);
        // A short while with low health, so that the challenge notices the wound before it is
        // healed.
        Stay(0.01f);
        health.setHealth(health.getMaxHealth());
        Stay(0.9f);
        // 1.8 times the needed time has passed in all, but only 0.9 since the wound. The next 0.2
        // make 1.1, which is enough.
        Assert.False(stay.isCompleted);
        Stay(0.2f);
        Assert.True(stay.isCompleted);

        void Stay(float share)
        {
            for (float end = Time.now + share * stay.timeNeededToComplete; Time.now < end; RunFrames(1))
                stay.UpdateChallenge();
        }
    }

    [Fact]
    public void KillsByGearCountRightAfterThePlayersDeath()
    {
        StartFight(TournamentGameMode.CHALLENGE_RUSH);
        // One short of the twelve that the first challenge needs, so there is no score yet.
        Kill(11);
        Assert.Equal(0, fight.GetScore());
        // Not Fall, which would wait for the end of the fight. The twelfth kill has to come
        // between the death and the summary.
        Fight.leader!.Get<HealthHandler>()!.getHit(new Hit(100000));
        Kill(1);
        PlayUntilOver();
        Assert.Equal((5, true), (fight.GetScore(), fight.summary!.isWon));
    }

    /// <summary>
    /// The score is in hundredths of a second: 12850 are 128.5 seconds, or two minutes and 8.50
    /// seconds, and 360000 are one hour.
    /// </summary>
    [Theory]
    [InlineData(12850, "02:08.50")]
    [InlineData(360000, "1:00:00.00")]
    public void AHordesScoreIsATime(int score, string written)
    {
        Assert.Equal(written, LiveEventModeController.GetProgressRepresentation(TournamentGameMode.HORDE, score, showFraction: true));
        Assert.True(LiveEventModeController.IsScoreBetter(TournamentGameMode.HORDE, score, 0));
        // For a horde the shorter time is better, so a score loses to one that is lower by 1. The
        // 0 above is no time but stands for no score, which any score beats.
        Assert.False(LiveEventModeController.IsScoreBetterOrEqual(TournamentGameMode.HORDE, score, score - 1));
        Assert.True(LiveEventModeController.IsScoreBetterOrEqual(TournamentGameMode.KILLING_FEAST, score, score));
    }

    [Fact]
    public void AHordeFreesAnEnemyThatIsStuckInSight()
    {
        StartFight(TournamentGameMode.HORDE);
        var spawner = ((HordeLiveEvent)fight.mode!).hordeEnemySpawner;
        Kill(spawner.hordeWaves[0].GetEnemiesCount() - 1);
        PlayUntil(() => spawner.GetAnyEnemy() != null);
        var last = spawner.GetAnyEnemy()!;
        var corner = Fight.leader!.transform.position + new Vector3(11, 0, 0);
        // Without its agent the enemy can't walk, so it stays where the next line puts it.
        last.Get<Agent>()!.enabled = false;
        last.transform.position = corner;
        Assert.True(PictureEdge.Encloses(Fight.leader.transform.position, corner));
        // Seven seconds in sight are not enough to be moved. Only after a longer wait may the
        // spawner take the enemy elsewhere.
        RunSeconds(7);
        Assert.Equal(corner, last.transform.position); // it may only be throwing
        PlayUntil(() => Vector3.Distance(last.transform.position, corner) > 2);
    }

    [Fact]
    public void EnemiesHurryUntilThePlayerSeesThem()
    {
        StartFight(TournamentGameMode.HORDE);
        float hidden = 0, seen = 0;
        for (float end = Time.now + 8; Time.now < end; RunFrames(1))
        {
            foreach (var enemy in Fight.throng.all)
            {
                float speed = enemy.obj.Get<Agent>()!.velocity.Length();
                // No margin, so an enemy counts as seen exactly when it is inside the picture.
                if (PictureEdge.Encloses(Fight.leader!.transform.position, enemy.obj.transform.position, margin: 0))
                    seen = MathF.Max(seen, speed);
                else
                    hidden = MathF.Max(hidden, speed);
            }
        }
        // The ranges don't overlap: the fastest enemy in sight must be slower than the fastest
        // outside. Their lower ends also make sure that both kinds were met.
        Assert.InRange(seen, 1, 7);
        Assert.InRange(hidden, 8, 15);
    }

    private static (int coins, int cups, int experience) Belongings() => (player.coins, player.eventTrophies, game.experience.total);

    private static void Enter(TournamentGameMode mode)
    {
        GameScenes.Register();
        // Set before the first scene is loaded, since the game decides there whether to go into an
        // event.
        Launch.liveEvent = mode;
        Scenes.Load(SceneNames.First);
        RunUntil(static () => LevelController.Instance is { gameRunning: true });
    }

    /// <summary>Starts an event, and waits for its first enemies.</summary>
    private static void StartFight(TournamentGameMode mode)
    {
        Enter(mode);
        PlayUntilFightBegins();
    }

    /// <summary>
    /// Kills count towards the goal only while it is active, and Kill needs enemies to find, so
    /// both are waited for.
    /// </summary>
    private static void PlayUntilFightBegins() =>
        PlayUntil(static () => fight.mode is { IsObjectiveActive: true } && SpawnerUtils.EnemiesSpawnedCount > 0);

    /// <summary>Starts a stage of a special event, which needs four kills.</summary>
    private void EnterStage(int stage = 1)
    {
        // A day in the middle of December, as the special event pauses on the last day of a month.
        Utils.deviceClock = static () => new DateTime(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);
        Set("SpecialEvent_Android", "Stages", "1, 1, 1, 1, 1");
        Set("SpecialEvent_Android", "StagesGoals", "4, 4, 4, 4, 4");
        // Stages 1 and 5, which the tests play, have 90.5 seconds. A time of 0 isn't taken as it
        // stands but gives 120 seconds, as the check for stage 2 below shows.
        Set("SpecialEvent_Android", "ObjectiveTimes", "90.5, 0.0, 0, 0, 90.5");
        Enter(TournamentGameMode.KILLING_FEAST);
        SpecialEvent.Begin();
        // Set before the event is played, because ToTournament makes its tournament from the
        // current stage.
        player.specialEventCurrentStage = stage;
        LiveEventsController.Instance!.PlayLiveEvent(SpecialEvent.ToTournament()!);
        RunUntil(static () => LiveEventModeController.Instance is { mode.tournament.isSpecialTournament: true });
        Assert.Equal((90.5f, 120), (fight.mode!.getActualTime(), SpecialEvent.SecondsOf(2)));
    }

    /// <summary>Has the player kill some of the enemies that come.</summary>
    private static void Kill(int count)
    {
        List<ObjectInfo> around = [];
        for (int frame = 0; count > 0 && frame < 6000; frame++)
        {
            // Asked anew each frame, as enemies come bit by bit. The array is a copy, so hits that
            // remove enemies don't disturb the loop.
            foreach (var info in LevelInfo.Instance!.getAliveObjectsInArea(Vector3.Zero, 1000, HealthType.TYPE_HOSTILE, around).ToArray())
            {
                // The hits name the leader as their source, so they count as the player's kills.
                // The count may fall below 0 within a frame, which simply ends the outer loop.
                if (count-- > 0)
                    info.healthHandler!.getHit(new Hit(1) { from = Fight.leader, isDeadly = true });
            }
            RunFrames(1);
        }
    }

    private static void Fall()
    {
        var health = Fight.leader!.Get<HealthHandler>()!;
        // Protection that a test has given under this name would ward off the hit.
        health.SetGodMode(false, "test");
        health.getHit(new Hit(100000));
        PlayUntilOver();
    }

    private static void PlayUntilOver() => PlayUntil(static () => fight.summary != null);

    /// <summary>Waits until a revived player can be hurt again.</summary>
    private static void PlayUntilVulnerable() => PlayUntil(static () => !Fight.leader!.Get<HealthHandler>()!.isGodModeActive());
}
