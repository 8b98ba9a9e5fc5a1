/*
 * Plays the tutorial in the whole game, from the first steps to gear, healing and the blade. The
 * constructor starts the first mission for each test and waits for the landing; TryAgain and
 * LandInSecondMission enter a mission anew from there. Lessons are triggered by moving the leader,
 * hurting him or placing enemies, and many of them slow the game, so a Time.scale below 1 is the
 * sign that one is waiting. What the player has learnt is kept in game.lessons and outlasts a
 * restart.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests the lessons of the first mission.</summary>
public sealed class LessonTests : WholeGameFixture
{
    /// <summary>
    /// Looked up at each use, because entering a mission again can bring another leader object.
    /// </summary>
    private static SceneObject leader => Fight.leader!;

    public LessonTests()
    {
        StartFirstMission();
        PlayUntilLanded();
    }

    private static void TryAgain()
    {
        Enter(static () => game.RestartMission());
        PlayUntilLanded();
    }

    /// <param name="learnt">The lessons that the player already had.</param>
    private static void LandInSecondMission(Lesson learnt)
    {
        // Levels count from 0 here but missions from 1, so this completes the first mission and
        // startMission(2) enters the second. The lessons must be learnt before the start, so that
        // the mission begins with them known.
        game.setLevelAsCompleted(0);
        game.lessons.Learn(learnt);
        Enter(static () => game.startMission(2));
        PlayUntilLanded();
    }

    /// <summary>
    /// Moves the leader in one jump along Z, keeping X and Y, then gives the game a second to react
    /// to the new place.
    /// </summary>
    private static void WalkTo(float z)
    {
        leader.transform.position = leader.transform.position with { Z = z };
        RunSeconds(1);
    }

    private static void Shoot()
    {
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, false);
    }

    [Fact]
    public void ALessonWaitsForItsControlAndPointsAtItMoreAndMoreClearly()
    {
        TryAgain();
        // The two steps bring the leader to where the shooting lesson begins; other tests use the
        // same pair to reach it.
        WalkTo(510);
        WalkTo(515);
        Assert.True(game.lessons.HasLearnt(Lesson.Move));
        PlayUntil(static () => Time.scale < 1);
        string asked = Scenes.Find<TalkingPortraits>()!.BottomFadeText.text;
        Press(Key.Escape, 30);
        RunSeconds(15);
        Press(Key.Escape, 30);
        Assert.Equal(asked, Scenes.Find<TalkingPortraits>()!.BottomFadeText.text); // a pause takes none of the time to read
        leader.Get<HealthHandler>()!.SetGodMode(true, "test", 1000);
        // Without any input the prompt must change by itself, while the game stays slowed and the
        // lesson stays unlearnt.
        PlayUntil(() => Scenes.Find<TalkingPortraits>()!.BottomFadeText.text != asked);
        Assert.True(Time.scale < 1 && !game.lessons.HasLearnt(Lesson.Shoot));
        Assert.False(Scenes.Find<ObjectivesTracker>()!.key.activeSelf); // nobody can fold the list meanwhile
        Press(Key.Escape, 30);
        Assert.True(Scenes.Find<PauseScreenHandler>(includeInactive: true)!.isPaused);
        Press(Key.Escape, 60);
        // Leaving the pause has to bring back the slowed time of the lesson, neither 0 nor the
        // full speed of 1.
        Assert.True(LevelController.Instance!.gameRunning && Time.scale is > 0 and < 1); // the lesson still waits

        Shoot();
        Assert.True(game.lessons.HasLearnt(Lesson.Shoot));
        // Shooting teaches shooting only; lessons are flags, so two can be asked about together.
        Assert.False(game.lessons.HasLearnt(Lesson.Turret | Lesson.Grenade));
    }

    [Fact]
    public void TheWayIsToldUntilThePlayerHasSomethingElseToDo()
    {
        TryAgain();
        WalkTo(leader.transform.position.Z + 3.5f);
        Assert.True(game.lessons.HasLearnt(Lesson.Move));
        var text = leader.Get<IngameTextHandler>()!;
        PlayUntil(() => text.isSaying(GameplayTutorial.followText));
        // Another message takes the place of the hint for a while, and the hint has to return
        // after it.
        text.showText("Empty", 1);
        PlayUntil(() => text.isSaying(GameplayTutorial.followText));
        var arrows = Scenes.Find<PathToObjectivesArrowsHandler>()!.sceneObject;
        // The hint depends on the arrows that show the way: with them hidden it goes, and with
        // them back it returns.
        arrows.SetActive(false);
        PlayUntil(() => text.isSaying(""));
        arrows.SetActive(true);
        PlayUntil(() => text.isSaying(GameplayTutorial.followText));
        WalkTo(512);
        Assert.False(text.isSaying(GameplayTutorial.followText));
    }

    [Fact]
    public void ARepeatedLessonTextDoesNotReplaceOtherMessages()
    {
        var text = leader.Get<IngameTextHandler>()!;
        var lessons = Scenes.Find<GameplayTutorialManager>()!;
        lessons.ShowOverheadText("Go in");
        text.showText("Empty", 3);
        // The second request has the same text as the first, but another message stands there by
        // now and must not be overwritten.
        lessons.ShowOverheadText("Go in");
        Assert.False(text.isSaying("Go in"));
    }

    [Fact]
    public void ThePlayerIsInvulnerableDuringALesson()
    {
        WalkTo(510);
        WalkTo(515);
        RunUntil(static () => Time.scale < 1);
        var health = leader.Get<HealthHandler>()!;
        // Far more damage than the leader could survive, so a full health of 1 afterwards shows
        // that nothing got through.
        health.getHit(new Hit(100000));
        RunFrames(3);
        Assert.Equal((false, 1), (health.isDead(), health.getHealthPercentage()));
    }

    [Fact]
    public void ASecondAttemptShowsLearntGearAndTeachesOnlyTheRest()
    {
        // On a first attempt none of the first three slots is visible, since lessons hand the gear
        // out.
        Assert.Equal([false, false, false], Shown());
        foreach (var lesson in (Lesson[])[Lesson.Move, Lesson.Shoot])
            game.lessons.Learn(lesson);
        game.lessons.Learn(Lesson.Turret);
        game.lessons.Learn(Lesson.Grenade);
        TryAgain();
        RunSeconds(1);
        // The two pieces of gear from the learnt lessons are there from the start, while the third
        // slot stays hidden.
        Assert.Equal([true, true, false], Shown());
        // The same steps slow the game in a first attempt. Here they must not, as shooting is
        // already learnt.
        WalkTo(510);
        WalkTo(515);
        RunSeconds(5);
        Assert.Equal(1, Time.scale); // no lesson holds the game

        static IEnumerable<bool> Shown() =>
            LevelController.Instance!.gear.all.Take(3).Select(static slot => slot.sceneObject.activeSelf);
    }

    /// <summary>
    /// While the game is slowed down, the player holds the key, aims and releases it, or only presses it. He is told to press it until then.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheGrenadeIsAimedInItsLessonOrHitsWithoutThat(bool isAimed)
    {
        Objective[] objectives = [.. MissionController.Instance!.GetObjectives()];
        var (supplies, giant) = (objectives[0], objectives[1]);
        leader.Get<HealthHandler>()!.SetGodMode(true, "test", 1000);
        WalkTo(510);
        WalkTo(515);
        RunSeconds(1);
        Shoot();
        // Takes a walkable point within 4 of the supplies, where the turret lesson stops the game.
        Navigation.TryNearest(supplies.transform.position, 4, out var beside);
        leader.transform.position = beside;
        RunUntil(static () => Time.scale < 1);
        // The key is read from the slot that holds the gear, so the test does not depend on the
        // order of the loadout.
        Press(SlotOf(EquipmentIds.TURRET).face!.key);
        RunUntil(static () => game.lessons.HasLearnt(Lesson.Turret));
        // Finishes the first objective without playing it, so that the mission moves on to the
        // giant.
        supplies.DebugFinish();
        RunSeconds(1);
        // Stops 25 short of the giant along Z, which is near enough for the grenade lesson to
        // begin.
        leader.transform.position = giant.transform.position - new Vector3(0, 0, 25);
        RunUntil(static () => Time.scale < 1);

        var slot = SlotOf(EquipmentIds.GRENADE);
        if (isAimed)
        {
            var words = Scenes.Find<TalkingPortraits>()!;
            PlayUntil(() => words.BottomFadeText.text.StartsWith("Take your time"));
            Input.MovePointer(new Vector2(900, 500));
            // The key stays down until the release below, which is what throws the grenade. Once
            // aiming has begun the words go away, and they must not come back during the 7 s of
            // holding.
            Input.Set(slot.face!.key, true);
            PlayUntil(slot.Get<SkillSlotAimedButton>()!.GetIsAiming);
            PlayUntil(() => !words.isShown);
            RunFrames(7 * 60);
            Assert.False(words.isShown);
            Input.Set(slot.face!.key, false);
            PlayUntil(static () => game.lessons.HasLearnt(Lesson.Grenade));
            return;
        }
        // The enemies near the leader are listed before the throw, so that hits are counted among
        // those who stood there then.
        HealthHandler[] group = [.. LevelInfo.Instance!.getAliveObjectsInArea(leader.transform.position, 8, HealthType.TYPE_HOSTILE)
            .Select(static info => info.healthHandler!)];
        Press(slot.face!.key);
        RunUntil(() => Hit() > 0); // later, the dead may return as others
        // Half is rounded down, so more than half is required either way: 3 of 5, or 3 of 4.
        Assert.True(Hit() > group.Length / 2, $"The grenade hit {Hit()} of {group.Length}.");

        int Hit() => group.Count(static enemy => enemy.isDead() || enemy.hasTakenDamage());

        static SkillSlot SlotOf(EquipmentIds gear) => LevelController.Instance!.gear.all[game.loadout.SlotOf(gear)];
    }

    [Fact]
    public void InTheSecondMissionTheHealthPackIsHiddenUntilThePlayerIsHurt()
    {
        LandInSecondMission(Lesson.Blade);
        Assert.False(IsShown());
        // The key of a hidden slot must do nothing, so the pack's instance count stays at 0.
        Press(Pack().face!.key);
        Assert.Equal(0, Pack().getInstanceCount());

        TryAgain();
        Assert.False(IsShown());
        var health = leader.Get<HealthHandler>()!;
        // A loss of 21% is enough for the pack to appear.
        health.setHealth(health.getMaxHealth() * 0.79f);
        PlayUntil(IsShown);
        Press(Pack().face!.key);
        RunUntil(static () => game.lessons.HasLearnt(Lesson.Heal));
        Assert.True(IsShown());
        // Once healing is learnt, the pack is visible from the start of a new attempt, before any
        // wound.
        TryAgain();
        Assert.True(IsShown());

        static SkillSlot Pack() => LevelController.Instance!.gear.all[game.loadout.SlotOf(EquipmentIds.HEALTH_PACK)];

        static bool IsShown() => Pack().sceneObject.activeInHierarchy;
    }

    [Fact]
    public void NoLessonBeginsOnceTheMissionIsWon()
    {
        LandInSecondMission(Lesson.Blade);
        var ways = game.run.mission.ObjectivesData;
        // Skips the first objective, then stands the leader at the second, so that completing it
        // wins the mission.
        ways[0].Objective.DebugFinish();
        PlayUntil(() => ways[1].Objective.IsObjectiveActive);
        leader.transform.position = ways[1].Objective.transform.position;
        RunFrames(2);
        ways[1].Objective.Complete();
        var health = leader.Get<HealthHandler>()!;
        // Half health would be low enough to bring the healing lesson, but it comes after the win.
        // The player is frozen by then, and the lesson must stay unlearnt.
        health.setHealth(health.getMaxHealth() * 0.5f); // hurt in the last moment before
        RunSeconds(1);
        Assert.Equal((false, true), (game.lessons.HasLearnt(Lesson.Heal), leader.Get<PlayerController>()!.isFrozen));
    }

    [Fact]
    public void HealingWhenTheLessonAsksForItKeepsTheStarForHealth()
    {
        LandInSecondMission(Lesson.Blade);
        RunSeconds(2.5f); // then the star counts
        var health = leader.Get<HealthHandler>()!;
        // Hurts the leader in steps of 2% until the healing lesson slows the game, so that he
        // answers it with hardly more damage than it takes to trigger it.
        do
        {
            health.getHit(new Hit(health.getMaxHealth() * 0.02f));
            RunSeconds(0.2f);
        }
        while (Time.scale == 1);
        var level = LevelController.Instance!;
        Press(level.gear.all[game.loadout.SlotOf(EquipmentIds.HEALTH_PACK)].face!.key);
        RunUntil(static () => game.lessons.HasLearnt(Lesson.Heal));
        // Even this further 10%, taken just after healing, must not cost the star.
        health.getHit(new Hit(health.getMaxHealth() * 0.1f)); // by an enemy who was about to strike
        RunSeconds(1);
        Assert.DoesNotContain(level.Get<MissionStars>()!.stars,
            static star => star.condition is LifeMaintainStarCondition lost && lost.getIsFailure());
    }

    [Fact]
    public void ALeaderWhoseSquadHoldsTheCircleIsNotCalledBack()
    {
        // Both lessons count as learnt, so that neither interrupts the stay at the circle.
        LandInSecondMission(Lesson.Blade | Lesson.Heal);
        var level = LevelController.Instance!;
        level.setPlayerGodMode(true, 600);
        var ways = game.run.mission.ObjectivesData;
        ways[0].Objective.DebugFinish();
        var pickUp = (AreaObjective)ways[1].Objective;
        PlayUntil(() => pickUp.IsObjectiveActive);
        var circle = pickUp.transform.position;
        // A bare object with health is enough to count as a soldier who can hold the circle.
        var mate = new SceneObject("Mate", static mate => mate.Add<HealthHandler>(static health => health.healthBase = 100));
        level.squad.Add(mate);
        var banner = leader.Get<IngameTextHandler>()!;
        Stand(2, leaderAside: 0, mateAside: 30);
        Assert.True(pickUp.HasObjectiveStarted);
        // The leader stands 3 outside the edge and the mate at the centre. The squad holds the
        // area, so the leader is not called.
        Stand(3, leaderAside: pickUp.GetAreaRadius() + 3, mateAside: 0);
        Assert.Equal((Localizer.text("AREA_HELD_BY_SQUAD"), false), (pickUp.LocalizedObjectiveName, IsCalled()));
        // Now both are outside: the clock stops, and the banner calls the leader back.
        Stand(3, leaderAside: pickUp.GetAreaRadius() + 3, mateAside: 30);
        Assert.Equal((Localizer.text("AREA_CLOCK_STOPPED"), true), (pickUp.LocalizedObjectiveName, IsCalled()));

        bool IsCalled() => banner.isSaying(Localizer.text("TUTORIAL_ENTER_FOR_RESCUE"));

        void Stand(float seconds, float leaderAside, float mateAside)
        {
            // Positions are set again in every frame, because the soldiers would otherwise move by
            // themselves. At 60 frames a second, 2 s make 120 rounds.
            for (int frame = 0; frame < seconds * 60; frame++)
            {
                leader.transform.position = circle + new Vector3(leaderAside, 0, 0);
                foreach (var soldier in level.squad.all.Where(soldier => soldier != leader)) // another may have come meanwhile
                    soldier.transform.position = circle + new Vector3(mateAside, 0, 0);
                RunFrames(1);
            }
        }
    }

    /// <summary>
    /// Once he is hurt, a note at his feet names the key for the blade, until he has drawn it or fallen. Having drawn it, he needs the note
    /// no more.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASurroundedPlayerLearnsWhichKeyFreesHim(bool falls)
    {
        WalkTo(leader.transform.position.Z + 3.5f);
        var health = leader.Get<HealthHandler>()!;
        health.SetGodMode(true, "Test");
        // Twelve enemies, 30 degrees apart and 2 away, close the ring around the leader: 0, 30 and
        // so on up to 330.
        for (int i = 0; i < 12; i++)
            SpawnerUtils.SpawnEnemy(leader.transform.position + Headings.ToDirection(i * 30) * 2,
                EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase)?.Get<ChaseAIAction>()!.SetTarget(leader);
        var note = Scenes.Find<NoteAtFeet>()!;
        RunSeconds(1);
        // Being surrounded is not enough; the note waits until he is hurt as well.
        Assert.Null(note.text);
        health.setHealth(health.getMaxHealth() * 0.9f);
        RunUntil(() => note.text?.StartsWith("Surrounded? Press Q") == true);
        if (falls)
        {
            // God mode has to end under the name it was set with, or the deadly hit would do
            // nothing.
            health.SetGodMode(false, "Test");
            health.getHit(new Hit(1000));
        }
        else
            Press(Key.Q);
        RunFrames(2);
        // The note goes in both cases. After a fall it still counts as news, so it can be shown
        // again; after the blade is drawn it does not.
        Assert.Equal((null, falls), (note.text, game.lessons.IsNews("PLAYER_SURROUNDED")));
    }

    [Fact]
    public void FireIsExplainedWhileItIsNear()
    {
        WalkTo(leader.transform.position.Z + 3.5f);
        var words = leader.Get<IngameTextHandler>()!.targetText!;
        PoolConfig.Show(PoolIds.POOLED_BURNING_AREA, leader.transform.position + new Vector3(5, 0, 0));
        RunUntil(() => words.text.StartsWith("Stay out of the fire"));
        // Fifteen further along, the fire is no longer near, and the warning must be gone.
        WalkTo(leader.transform.position.Z + 15);
        Assert.DoesNotContain("fire", words.text);
    }

    [Fact]
    public void SkippingLessonsNeedsAConfirmationAndCanBeUndone()
    {
        Press(Key.Backspace);
        Assert.Equal((0, false), (Time.scale, game.lessons.areBasicsDone));
        // Enter accepts the choice offered first, which is to keep the lessons: time runs again
        // and nothing is skipped.
        Press(Key.Enter, framesAfter: 30);
        Assert.Equal((1, false), (Time.scale, game.lessons.areBasicsDone));

        Press(Key.Backspace, framesAfter: 30);
        Press(Key.Left); // shows where the focus is
        // The first press only reveals the focus, so it takes a second one to reach the confirming
        // button.
        Press(Key.Left);
        Press(Key.Enter, framesAfter: 30);
        Assert.Equal((1, true, false), (Time.scale, game.lessons.areBasicsDone, game.lessons.areInMissions));
        // Repeating the lessons undoes the skip, and the tutorial manager must be there once the
        // scene is loaded again.
        game.lessons.Repeat(true);
        Scenes.Load(SceneNames.Game);
        RunUntil(() => LevelController.Instance is { gameRunning: true });
        Assert.NotNull(Scenes.Find<GameplayTutorialManager>());
    }

    [Fact]
    public void LessonsNameTheControlsOfTheDeviceInUse()
    {
        var bars = Scenes.Find<TalkingPortraits>()!;
        Assert.Equal("Run with W A S D", bars.BottomFadeText.text);
        // A push of the stick marks the gamepad as the device in use, and the prompt changes its
        // wording while it is shown.
        Input.SetSticks(new Vector2(0.01f, 1), default);
        RunFrames(2);
        Assert.Equal("Run with the left stick", bars.BottomFadeText.text);
    }

    [Fact]
    public void TheButtonThatSkipsLessonsLeavesWhenOneComesInAFight()
    {
        var bars = Scenes.Find<TalkingPortraits>()!;
        Assert.True(bars.TopStripe.sceneObject.activeSelf);
        SpawnerUtils.SpawnEnemy(leader.transform.position + new Vector3(0, 0, 7), EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase);
        // The fight must be near before the talking head appears, since that is the case in which
        // the button has to go.
        PlayUntil(static () => Fight.throng.isNear);
        bars.ShowTalkingHead();
        RunSeconds(1);
        Assert.False(bars.TopStripe.sceneObject.activeSelf);
    }

    [Fact]
    public void ALessonThatStartsWhileThePlayerIsDeadWaitsForTheRevival()
    {
        var health = leader.Get<HealthHandler>()!;
        health.getHit(new Hit(100000));
        // Asked to hold the game for a dead player, the tutorial must leave time at 1, and slow it
        // only after he has respawned.
        Scenes.Find<GameplayTutorialManager>()!.PauseGame();
        RunFrames(3);
        Assert.Equal((true, 1), (health.isDead(), Time.scale));
        leader.Get<PlayerController>()!.respawnPlayer(leader.transform.position);
        PlayUntil(static () => Time.scale < 1);
    }
}
