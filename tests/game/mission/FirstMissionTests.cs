/*
 * Drives whole missions through key presses, clicks and direct calls, then reads the outcome from
 * the level, the screens on show and the saved profile. The constructor starts the first mission,
 * so a test begins during the landing and calls PlayUntilLanded if it needs the player on the
 * ground; two tests enter another mission first. Progress happens just while frames run, which is
 * why actions are followed by a wait for a condition, a time or a number of frames. Level, game
 * and player are shared state that the tests change directly to reach rare situations quickly.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Missions;

/// <summary>Plays the first mission from the start of the program.</summary>
public sealed class FirstMissionTests : WholeGameFixture
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so each row of a theory also gets a mission
    /// of its own.
    /// </summary>
    public FirstMissionTests() => StartFirstMission();

    /// <summary>
    /// Looked up at each use, because another try replaces the controller. A test that has to
    /// compare the old level with the new one must keep the old one in a variable.
    /// </summary>
    private static LevelController level => LevelController.Instance!;

    [Fact]
    public void ANewPlayerLandsAndLearnsTheControls()
    {
        Assert.Equal(SceneNames.Game, Scenes.active.name);
        Assert.True(level.Get<AudioSource>()!.isPlaying);
        Assert.Equal("Pack medicine in the circle", MissionController.Instance!.getCurrentObjectiveName());
        PlayUntilLanded();
        PlayUntil(static () => Scenes.Find<MoveKeys>() is { isActiveAndEnabled: true });

        Press(Key.Backspace, 30); // skips the lessons
        Press(Key.Left); // shows where the focus is
        // The first press only made the focus visible; this one moves it, and Enter then presses
        // the button that it reached.
        Press(Key.Left);
        Press(Key.Enter, 30);
        Assert.True(game.lessons.areBasicsDone);
        RunSeconds(4);
        Assert.Null(Scenes.Find<MoveKeys>());
        // Counted before Tab is pressed, so that the assertion below can compare both states: one
        // row while folded, three when unfolded.
        int folded = ShownRows();
        Press(Key.Tab, 30);
        Assert.Equal((1, 3), (folded, ShownRows()));
    }

    [Fact]
    public void AListThatThePlayerHasUnfoldedStaysOpenInAFight()
    {
        Enter(static () => game.startMission(6));
        PlayUntilLanded();
        level.setPlayerGodMode(true, 60);
        var list = Scenes.Find<ObjectivesTracker>()!;
        // The list first has to fold by itself. Tab would otherwise fold it, and the test would no
        // longer be about a list that the player opened.
        PlayUntil(() => !list.isUnfolded);
        Press(Key.Tab, 30);
        // Places three enemies three metres to one side of the player, at Z offsets of -2, 0 and
        // 2, which is enough to start a brawl.
        for (int side = -1; side <= 1; side++)
            SpawnerUtils.SpawnEnemy(level.player!.transform.position + new Vector3(3, 0, 2 * side));
        PlayUntil(static () => Fight.throng.isBrawl);
        RunSeconds(1);
        Assert.True(list.isUnfolded);
    }

    /// <summary>They have to live until it explodes, so nobody is told to strike at them.</summary>
    [Fact]
    public void APlayerWhomTheInfectedSurroundAtTheBombIsOnlyAskedToSpareThem()
    {
        player.highestCompletedLevelIndex = 3;
        Enter(static () => game.startMission(5));
        PlayUntilLanded();
        MissionController.Instance!.GetCurrentObjective()!.Complete();
        RunUntil(static () => MissionController.Instance!.GetCurrentObjective() is GatherHorde);
        var bomb = (GatherHorde)MissionController.Instance!.GetCurrentObjective()!;
        // Far more than the twelve enemies spawned below, so the objective can't be fulfilled
        // before the assertions are reached.
        bomb.EnemiesToGather = 100;
        MoveLeader(bomb.transform.position + new Vector3(2, 0, 0));
        var health = level.player!.Get<HealthHandler>()!;
        // The player has to outlive twelve attackers without fighting back, or there would be
        // nobody left to speak.
        health.SetGodMode(true, "Test");
        health.setHealth(health.getMaxHealth() * 0.9f);
        // Steps of 30 degrees put the twelve on a full circle, from 0 to 330, two metres around
        // the player. They chase him from the start, so they needn't notice him first.
        for (int i = 0; i < 12; i++)
            SpawnerUtils.SpawnEnemy(level.player!.transform.position + Headings.ToDirection(i * 30) * 2,
                EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase)?.Get<ChaseAIAction>()!.SetTarget(level.player!);
        PlayUntil(static () => Fight.throng.Count(Zone.Touch) > 2);
        RunSeconds(1);
        // Kills the nearest enemy in the player's name, which is the mistake that he should be
        // asked not to repeat.
        LevelInfo.Instance!.findClosestPriorityAdjusted(level.player!.transform.position, false, HealthType.TYPE_HOSTILE, 5)!
            .Get<HealthHandler>()!.getHit(new Hit(10000) { from = level.player });
        RunFrames(2);
        // Both halves matter: the player says that they must be spared, and the note at his feet,
        // which could tell him to strike, stays empty.
        Assert.Equal((true, null), (level.player!.Get<IngameTextHandler>()!.isSaying(Localizer.text("BOMB_SPARE_THEM")),
            Scenes.Find<NoteAtFeet>()!.text));
    }

    [Fact]
    public void ACompletedObjectiveIsCelebratedAndThenFolded()
    {
        PlayUntilLanded();
        // Waits for the folded list, so that the single row at the end proves a new folding and
        // not the one after the landing.
        PlayUntil(static () => ShownRows() == 1);
        game.run.mission.ObjectivesData.First(static entry => entry.Objective.IsObjectiveActive).Objective.Complete();
        RunSeconds(0.5f);
        Assert.Contains(MissionController.Instance!.getCurrentObjectiveName(), ShownNames()); // the next one is there at once
        // The effect is recognized by the name of its clone and by its parent: it has to hang on
        // the player and follow him, not stay where the objective was.
        RunUntil(static () => Scenes.Find("Triumph(Clone)") is { } triumph && triumph.transform.parent == level.player!.transform);
        PlayUntil(static () => ShownRows() == 1);
    }

    /// <summary>The player loses his gun when the landing zone is held, some time before the helicopter comes.</summary>
    [Fact]
    public void NoEnemyIsLeftWhenThePlayerWaitsForTheHelicopter()
    {
        PlayUntilLanded();
        var enemy = SpawnerUtils.SpawnEnemy(level.player!.transform.position + new Vector3(6, 0, 0))!;
        // A landing zone built by hand spares the test the rest of the mission. It is marked as
        // the evacuation objective, and its ring is set while the component is being added.
        var zone = new SceneObject("Landing zone", static zone => zone.Add<CaptureAreaEvacuate>(area =>
            (area.lineRenderer, area.isEvacuateObjective) = (zone.Add<GroundRing>(), true))).Get<CaptureAreaEvacuate>()!;
        RunFrames(2);
        zone.Complete();
        PlayUntil(() => enemy.Get<HealthHandler>()!.isDead());
        // The enemy has to be dead before the departure begins, so this fails if the enemies
        // vanish only with the flight.
        Assert.False(level.isLeaving);
    }

    [Fact]
    public void TheFlightHomeCanBePausedAndShowsNoDisplays()
    {
        PlayUntilLanded();
        // Calling the callback directly starts the flight home at once, without an area that has
        // to be held first.
        new SceneObject("Landing zone", static zone => zone.Add<CaptureAreaEvacuate>(area => area.lineRenderer = zone.Add<GroundRing>()))
            .Get<CaptureAreaEvacuate>()!.EvacuateEndCallback();
        RunSeconds(1.5f);
        Press(Key.Escape, 30);
        Assert.True(Scenes.Find<PauseScreenHandler>(includeInactive: true)!.isPaused);
        Press(Key.Escape, 60);
        // The pause screen is inactive once it is closed, so it is found only with
        // includeInactive. The displays must still be invisible after the pause, because the
        // flight goes on.
        Assert.Equal((false, 0),
            (Scenes.Find<PauseScreenHandler>(includeInactive: true)!.isPaused, Scenes.Find("Mission display")!.Get<Group>()!.alpha));
    }

    [Theory]
    [InlineData(-1), InlineData(0), InlineData(1)]
    public void APauseAtTheEndOfTheLandingsFilmHidesNoDisplaysForGood(int frames)
    {
        // Length of the landing's film in frames, counted from the first one that finds its camera
        // enabled. The rows pause after 118, 119 and 120 frames, just around its end. If the film
        // gets another length, this has to follow, or the test passes without touching the
        // critical moment.
        const int Film = 119;
        PlayUntil(static () => level.actionCamera is { isActiveAndEnabled: true });
        RunFrames(Film + frames);
        Press(Key.Escape, 30);
        Press(Key.Escape, 60);
        // The film hides the displays and its end shows them again. A pause at that moment must
        // not restore the hidden state for the rest of the mission.
        Assert.Equal((true, 1), (level.gameRunning, Scenes.Find("Mission display")!.Get<Group>()!.alpha));
    }

    [Fact]
    public void EscapeSkipsTheFlightHomeAfterAVictory()
    {
        PlayUntilLanded();
        new SceneObject("Landing zone", static zone => zone.Add<CaptureAreaEvacuate>(area => area.lineRenderer = zone.Add<GroundRing>()))
            .Get<CaptureAreaEvacuate>()!.EvacuateEndCallback();
        // The victory has to be noted before Escape is pressed; that makes the key skip the
        // flight, where it opens a pause in the test of the flight home above.
        level.NoticeVictory();
        RunSeconds(1);
        Press(Key.Escape, 30);
        Assert.True(level.summary is { isWon: true });
        // Searched without inactive objects, so null means that no pause is open, even though its
        // screen exists.
        Assert.Null(Scenes.Find<PauseScreenHandler>());
    }

    [Fact]
    public void AFilmAfterTheMissionPaysAlsoIfThePlayerClosesTheWindow()
    {
        PlayUntilLanded();
        foreach (var objective in MissionController.Instance!.GetObjectives())
            objective.DebugFinish();
        PlayUntil(() => level.results != null);
        int rewards = 0;
        // The callback counts the payments, so the assertion notices a reward that is missing as
        // well as one that is paid twice.
        CityNews.Play(AdsPos.DoubleReward, () => rewards++);
        RunUntil(static () => Scenes.Find<FilmScreen>() != null);
        // True allows the window to close. The reward has to be paid within this very call, since
        // no further frame may come.
        Assert.Equal((true, 1), (PauseScreenHandler.AskBeforeClosing(), rewards));
    }

    [Fact]
    public void APlayerWhoClosesTheWindowDuringTheFilmThatRevivesHimCanStay()
    {
        PlayUntilLanded();
        SkipLessons();
        Die();
        RunUntil(static () => Scenes.Find<FailureScreenHandler>() != null);
        RunSeconds(1);
        Press(Key.Enter);
        Assert.NotNull(Scenes.Find<FilmScreen>());
        Assert.False(PauseScreenHandler.AskBeforeClosing()); // he would lose the mission
        Press(Key.Escape); // he stays
        Press(Key.Escape, 60); // ends the pause
        // The film was cut short, yet the revival counts: the player lives, time runs at full
        // speed and one revival is on the tally.
        Assert.Equal((true, false, 1f, 1),
            (level.gameRunning, level.player!.Get<HealthHandler>()!.isDead(), Time.scale, game.run.tally.revives));
    }

    /// <summary>The screen with the film says that the mission is won as soon as he gets up.</summary>
    [Fact]
    public void APlayerWhoClosesTheWindowDuringTheFilmThatRevivesHimWinsIfTheSquadHasDoneTheRest()
    {
        PlayUntilLanded();
        SkipLessons();
        Objective[] objectives = [.. MissionController.Instance!.GetObjectives()];
        // Finishes everything but the last objective, which the player then begins himself before
        // he dies.
        foreach (var objective in objectives[..^1])
            objective.DebugFinish();
        MoveLeader(objectives[^1].transform.position);
        PlayUntil(() => objectives[^1].ObjectiveProgress > 0);
        // The order matters: the capture has to be under way when he dies, and its time is cut to
        // a hundredth of a second only afterwards. With the short time set earlier, the objective
        // would be completed while he is alive.
        Die();
        RunUntil(static () => Scenes.Find<FailureScreenHandler>() != null);
        ((CaptureArea)objectives[^1]).captureAreaSpecificData.CaptureTime = 0.01f;
        RunSeconds(1);
        // The squad has held the area, and just the player's return is missing. His revival
        // therefore wins the mission.
        Assert.True(objectives[^1].awaitsPlayer);
        Press(Key.Enter);
        Assert.NotNull(Scenes.Find<FilmScreen>());
        // Here the window may close, unlike in the test before, because the revival completes the
        // mission and nothing is lost.
        Assert.Equal((true, 1), (PauseScreenHandler.AskBeforeClosing(), game.missionsWon));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void AFlightHomeThatIsCutShortBringsAllRewards(bool closesWindow)
    {
        PlayUntilLanded();
        Objective[] objectives = [.. MissionController.Instance!.GetObjectives()];
        foreach (var objective in objectives[..^1])
            objective.DebugFinish();
        objectives[^1].Complete();
        PlayUntil(() => level.isLeaving);
        // Read after the departure has begun but before the last objective's experience is added.
        // If it is 200 and the objective brings 50, the summary has to show at least 250.
        int before = game.run.experience;
        if (closesWindow)
            Assert.True(PauseScreenHandler.AskBeforeClosing());
        else
            Press(Key.Escape, 30);
        Assert.Equal((1, true), (game.missionsWon, player.tutorialFirstGameplayCompleted));
        Assert.InRange(level.summary!.experience, before + objectives[^1].BaseObjectiveExp, int.MaxValue);
        // The rewards are booked by now. Ten more seconds must leave the coins as they are, so the
        // skipped flight can't pay them a second time.
        int coins = game.purse.coins.amount;
        RunSeconds(10); // the window stays open if the player first reads that his progress can't be saved
        Assert.Equal(coins, game.purse.coins.amount);
    }

    [Fact]
    public void TheFirstBombBeforeTheFlightHomeHitsAGiantNearby()
    {
        PlayUntilLanded();
        var giant = SpawnerUtils.SpawnEnemy(level.player!.transform.position + new Vector3(0, 0, 6), EnemyIds.ENEMY_ZOMBIE_PLAIN,
            EnemyMode.EliteChase)!;
        new SceneObject("Landing zone", static zone => zone.Add<CaptureAreaEvacuate>(area => area.lineRenderer = zone.Add<GroundRing>()))
            .Get<CaptureAreaEvacuate>()!.EvacuateEndCallback();
        // Read in the same frame as the callback: the first bomb has to be aimed at the giant six
        // metres away from the beginning, within a metre.
        var bomb = Scenes.Find<Airstrike>()!.airStrikeBombExplosions[0];
        Assert.InRange(Vector3.Distance(bomb.transform.position, giant.transform.position), 0, 1);
        RunUntil(() => giant.Get<HealthHandler>()!.isDead());
        Assert.Null(Scenes.Find<FloatingTextDisplayer>()); // its damage is none of the player's
    }

    [Fact]
    public void APlayerWhoLeavesDuringTheFlightHomeHasWon()
    {
        PlayUntilLanded();
        foreach (var entry in game.run.mission.ObjectivesData)
        {
            // Has to come before the completion, which invokes the callback. Without this, the
            // usual ending would start, and leaving would no longer be what decides the mission.
            entry.Objective.objectiveCompletedCallback.SetBound(0, false); // skips what follows a completed objective
            entry.Objective.Complete();
        }
        RunFrames(30);
        Press(Key.Escape, 30);
        Click("SYS_QUIT_TITLE");
        RunUntil(static () => level.summary != null);
        Assert.True(level.summary!.isWon);
    }

    [Fact]
    public void EachPressOfEscapeHasOneEffect()
    {
        for (int i = 0; i < 3; i++)
        {
            // Runs no frame after the press, so the next line sees what the key does immediately;
            // the screen itself gets 30 frames to follow.
            Press(Key.Escape, 0);
            Assert.Equal(0, Time.scale); // at once
            RunFrames(30);
            Assert.Equal((true, 0), (Scenes.Find<PauseScreenHandler>(includeInactive: true)!.isPaused, Time.scale));
            Press(Key.Escape, 30);
            Assert.Equal((false, 1), (Scenes.Find<PauseScreenHandler>(includeInactive: true)!.isPaused, Time.scale));
        }
    }

    /// <summary>The pause fades out before the fight goes on, and its buttons could still be pressed.</summary>
    [Theory]
    [InlineData("ALL_SETTINGS")]
    [InlineData("SYS_QUIT_TITLE")]
    public void NothingOpensOverAFightThatGoesOn(string buttonId)
    {
        Press(Key.Escape, 30);
        Press(Key.Escape);
        // Clicks the button directly while the pause is still fading out, too few frames after the
        // second Escape for it to be gone.
        Find(buttonId)!.Click();
        RunSeconds(1);
        Assert.Equal((1, null, null), (Time.scale, Scenes.Find<SettingsScreenHandler>(), Scenes.Find<PopupHandler>()));
    }

    [Fact]
    public void ALanguageChosenInAPauseComesWithTheNextScene()
    {
        Press(Key.Escape, 30);
        Click("ALL_SETTINGS");
        SettingsScreenHandler.Reopen();
        RunFrames(5);
        // The first button of the player panel opens the choice of languages.
        Scenes.Find<PlayerPanelHandler>()!.sceneObject.GetInChildren<Button>()!.Click();
        RunFrames(5);
        List<Button> languages = [];
        Scenes.Find<LanguageSelectPopupHandler>()!.sceneObject.GetAllInChildren(languages);
        languages.Find(static button => button.Get<ButtonFace>()?.label.text == "DEUTSCH")!.Click();
        RunFrames(5);
        List<Text> texts = [];
        Scenes.Find<PlayerPanelHandler>()!.sceneObject.GetAllInChildren(texts);
        // The hint is already German while the heading is still English: the player can read when
        // his choice takes effect, but the running mission keeps its texts.
        Assert.Equal(["Language", "Die Sprache wechselt nach diesem Einsatz.", "DEUTSCH"], texts.Select(static text => text.text));
        // This Escape closes just the settings. The pause below them stays, so it still has to be
        // left with its own button.
        Press(Key.Escape, 30);
        Assert.Null(Scenes.Find<SettingsScreenHandler>());
        Click("RESUME");
        RunSeconds(0.5f);
        Assert.Equal((true, "en"), (level.gameRunning, Localizer.Instance.language));
        SceneChange.Ask(SceneNames.Game);
        RunUntil(static () => !SceneChange.isTransitioning);
        Assert.Equal("de", Localizer.Instance.language);
        // The localizer outlives the scene, so English is loaded again for tests that compare
        // texts.
        Localizer.Instance.loadStrings("en");
    }

    [Fact]
    public void VolumesSetInAPauseAreSavedWhenThePauseEnds()
    {
        Press(Key.Escape, 30);
        Scenes.Find<OptionsPanelAudioSlidersHandler>()!.MsxSlider!.value = 0.25f;
        Press(Key.Escape, 30);
        // Reads the stored text instead of the live settings, which would show the new volume even
        // if nothing had been saved.
        Assert.Equal(0.25f, ProfileText.Read(Preferences.GetString(LocalSave.Key)).MsxVolume);
    }

    [Fact]
    public void LeavingFromAPauseRestoresTheSoundAndUploadsTheProfile()
    {
        // With the first mission completed there is a menu to leave to; before that, leaving means
        // quitting the game.
        game.setLevelAsCompleted(0);
        Press(Key.Escape, 30);
        // The sound has to be fully muted before leaving, or its return to 0 in the menu would
        // prove nothing.
        PlayUntil(static () => AudioMixer.Get("GlobalVolume") == -60);
        PauseScreenHandler.Leave();
        RunUntil(() => Scenes.active.name == SceneNames.Menu);
        PlayUntil(static () => AudioMixer.Get("GlobalVolume") == 0);
        Assert.Equal(1, Time.scale);
        List<AudioSource> sources = [];
        Scenes.FindAll(sources);
        Assert.Contains(sources, static source => source.isPlaying && source.clip == Music.Menu);

        game.savePlayerData(true);
        RunFrames(5);
        // The mark stands for changes that still wait for their upload, so its absence shows that
        // the profile got through.
        Assert.False(Preferences.Has("profile.notUploaded"));
    }

    [Fact]
    public void AWonMissionIsSaved()
    {
        game.recordKill(EnemyIds.ENEMY_ZOMBIE_PLAIN, level.player!, WeaponIds.ASSAULT_RIFLE);
        level.completeMission();
        RunUntil(() => level.summary != null);
        var summary = level.summary;
        Assert.True(summary!.isWon);
        MissionController.Instance!.OpenNextObjectives(); // an objective is completed behind the results screen
        RunSeconds(5);
        // It must be the same object: an objective completed after the end may not settle the
        // mission again and replace the summary.
        Assert.Same(summary, level.summary);
        Assert.True(summary.experience > 0);
        // Missions are counted from 0, so a highest index of 0 means that the first one has been
        // won.
        Assert.Equal((summary.experience, 1, 0), (game.experience.total, player.totalKills, game.missions.highest));

        Restart();
        // After the restart these values can come only from storage. A won first mission also
        // makes the program start in the menu.
        Assert.Equal((summary.experience, 1, 0, SceneNames.Menu),
            (game.experience.total, player.totalKills, game.missions.highest, game.getStartingSceneName()));
    }

    [Fact]
    public void ADeadPlayerCanReviveOnceOrTryAgain()
    {
        game.purse.AddRevives(1);
        Die();
        RunUntil(static () => Scenes.Find<FailureScreenHandler>() != null);
        Press(Key.Escape, 30); // Escape was meant for the pause, so it doesn't decline the revival
        RunSeconds(3);
        Assert.Null(level.summary);
        Press(Key.Enter, 30);
        RunUntil(static () => level.gameRunning && level.player!.activeSelf);
        Assert.Equal((1, 1), (game.purse.revives, game.run.tally.revives)); // the first mission's revival is free

        // A revived player is invulnerable for a while, and a hit during that time wouldn't kill
        // him.
        PlayUntil(static () => !level.player!.Get<HealthHandler>()!.isGodModeActive());
        Die();
        // No second offer is awaited: the one revival is used up, so this death leads straight to
        // the summary.
        RunUntil(static () => level.summary != null);
        Assert.Equal((false, 0), (level.summary!.isWon, game.experience.total));
        var lost = level;
        RunSeconds(1.2f);
        Press(Key.Enter, 30);
        RunUntil(() => level != lost && level.gameRunning);
        // Deaths belong to the profile and add up to 2, while the tally belongs to one try and
        // starts again at 0.
        Assert.Equal((2, 0, 0), (player.totalDeaths, game.run.tally.kills, game.run.tally.revives));
    }

    [Fact]
    public void ALosingScreenNamesTheKillerAndGivesATipThatFits()
    {
        PlayUntilLanded();
        // With 100 health, the three hits would take 50, 49 and 1. Each is computed from the
        // health at that moment, so the bomb leaves exactly one point for the poison.
        var health = level.player!.Get<HealthHandler>()!;
        health.getHit(new Hit(health.getHealth() / 2) { means = Means.Fire });
        RunSeconds(3); // by then, nothing on the screen tells of the fire
        health.getHit(new Hit(health.getHealth() - 1) { means = Means.Bomb });
        health.getHit(new Hit(1) { means = Means.Poison }); // the last hit isn't the one that mattered
        RunFrames(2);
        Assert.Equal(Localizer.text("HARM_BOMB"), Scenes.Find<LastMoments>()!.killer?.name);

        List<string> tips = [Tips.TakeNext(), Tips.TakeNext(), Tips.TakeNext(), Tips.TakeNext(), Tips.TakeNext()];
        // The first tip suits the bomb that did the most recent serious harm. Later ones may
        // repeat, but never twice in a row.
        Assert.Equal("HINT_BOMBERS", tips[0]);
        for (int i = 1; i < tips.Count; i++)
            Assert.NotEqual(tips[i - 1], tips[i]);
    }

    [Fact]
    public void ClosingTheWindowInAMissionAsksOnce()
    {
        // False keeps the window open and pauses the game to ask. Staying resets the question, so
        // the next attempt is refused again, and only a second one in a row is granted.
        Assert.False(World.mayClose!());
        RunFrames(2);
        Assert.False(level.gameRunning);
        Press(Key.Escape); // the player stays
        RunFrames(2);
        Assert.False(World.mayClose());
        Assert.True(World.mayClose());
    }

    [Fact]
    public void APlayerWhoStaysInTheGameAfterADefeatHasNotGivenUp()
    {
        level.Settle(isVictory: false);
        Click("QUIT"); // there is no menu yet
        Press(Key.Escape); // but the player stays
        // Opening the question about quitting must not count as giving up; the failure is counted
        // once the player tries again.
        Assert.Equal((false, 0), (World.isQuitting, player.failuresForPopupOfferCount));
        Click("TRY_AGAIN");
        Assert.Equal(1, player.failuresForPopupOfferCount);
    }

    /// <summary>
    /// In the second row there is no film at all, so none is counted. In the third, it is missing
    /// from the first offer and appears on the final screen, which counts one.
    /// </summary>
    [Theory]
    [InlineData(false, false, 2)]
    [InlineData(true, false, 0)]
    [InlineData(true, true, 1)]
    public void PayingPlayersCanBeOfferedARevivalForGemsOnly(bool isForGemsAlone, bool hasFilmAtEnd, int filmsCounted)
    {
        var profile = game.Player;
        profile.tutorialFirstGameplayCompleted = profile.tutorialMedkitGameplayCompleted = profile.tutorialAbilityUpgradeCompleted
            = profile.tutorialGearUpgradeCompleted = profile.tutorialDailyRewardsCompleted = true;
        // One purchase makes him a paying player, to whom the setting for gems applies.
        game.EditPlayer().totalNumberOfPurchasedIAPS++;
        game.purse.gems.Add(10, "Test");
        Set("AdsRewardedVideos_Android", "GemsAlwaysForPayers", isForGemsAlone);
        Set("AdsRewardedVideos", "ReviveForAdOption", hasFilmAtEnd);
        Die();
        RunUntil(static () => Scenes.Find<FailureScreenHandler>() is { isOffer: true });
        Assert.Equal(!isForGemsAlone, Offers().Exists(static offer => offer.icon == Icons.Television));
        Assert.Contains(Offers(), static offer => offer.price == "5");

        // The offer slows time down, so the wait is stretched to match: at a scale of 0.5 it asks
        // for 7 seconds. Escape pressed too early is ignored and wouldn't decline the offer.
        RunSeconds(3.5f / Time.scale);
        // Left out when a film is offered, because Enter would start it.
        if (isForGemsAlone)
            Press(Key.Enter); // doesn't spend gems
        Press(Key.Escape, 30);
        RunUntil(static () => Scenes.Find<FailureScreenHandler>() is { isOffer: false });
        // He had 10 gems and the price was 5, so the full amount shows that neither key bought the
        // revival.
        Assert.Equal(10, game.purse.gems.amount);
        Assert.Equal((hasFilmAtEnd, filmsCounted),
            (Offers().Exists(static offer => offer.icon == Icons.Television), profile.PotencialRewardedVideosWatches));

        static List<ButtonFace> Offers()
        {
            // Collected anew at each call, because the buttons differ between the offer and the
            // final screen.
            List<ButtonFace> offers = [];
            Scenes.Find<FailureScreenHandler>()!.sceneObject.GetAllInChildren(offers);
            return offers;
        }
    }

    [Fact]
    public void AnObjectiveThatFailsWhileARevivalIsOfferedDoesNotEndTheMission()
    {
        Die();
        RunUntil(static () => Scenes.Find<FailureScreenHandler>() is { isOffer: true });
        // The failure arrives while the player is still deciding. Ending the mission now would
        // take the offered revival away from him.
        MissionController.Instance!.ObjectiveFailed();
        RunSeconds(3);
        Assert.Null(level.results);
    }

    [Fact]
    public void ThePlayerCannotDieAfterTheVictory()
    {
        foreach (var entry in game.run.mission.ObjectivesData)
        {
            // Objectives open one after another, and completing one that isn't active yet would
            // skip that order.
            RunUntil(() => entry.Objective.IsObjectiveActive);
            entry.Objective.Complete();
        }
        Die();
        Assert.True(level.player!.Get<HealthHandler>()!.getHealth() > 0);
        RunUntil(static () => level.summary != null);
        Assert.True(level.summary!.isWon);
        // He has to sit in the helicopter. Without a parent the expression is null, and the
        // assertion fails as well.
        Assert.NotNull(level.player!.transform.parent?.sceneObject.GetInParents<HelicopterMoveAwayHandler>());
    }

    /// <summary>
    /// The damage is far beyond a player's health, and the hit names neither a source nor a means.
    /// It doesn't kill during god mode.
    /// </summary>
    private static void Die() => level.player!.Get<HealthHandler>()!.getHit(new Hit(10000));

    private static int ShownRows() => ShownNames().Count;

    private static List<string> ShownNames()
    {
        List<ObjectiveDisplay> rows = [];
        Scenes.FindAll(rows);
        // Rows that are still fading don't count, so a number changes only when the folding or
        // unfolding has finished.
        return [.. rows.Where(static row => row.content.alpha > 0.99f).Select(static row => row.ObjectiveNameTypeWriter.targetText!.text)];
    }

    [Fact]
    public void LeavingTheFirstMissionAsksWhetherToQuitTheGame()
    {
        Press(Key.Escape, 30);
        Click("SYS_QUIT_TITLE");
        // Escape answers the question with staying, so it has to be asked again before the player
        // can confirm it.
        Press(Key.Escape);
        Assert.False(World.isQuitting);
        Click("SYS_QUIT_TITLE");
        Click("QUIT");
        Assert.True(World.isQuitting);
    }
}
