/*
 * Walks one player profile through the lessons of the menu, once for each language and window
 * size, and collects overlaps instead of stopping at the first one. Walk sets the progress that a
 * lesson needs, loads the menu and starts the lesson. WalkOn then presses through it, and at its
 * stops Look compares the rectangles of bubble and hand with those of texts, icons and dots. The
 * walks share the profile and build on each other, so their order matters.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Walks through all lessons of the menu, and looks for texts and icons under the robot, his speech bubble or the hand.</summary>
public sealed class MenuLessonPlacesTests : WholeGameFixture
{
    private readonly List<string> _covered = [];
    /// <summary>
    /// Holds the concrete classes of lessons that were seen running. The test compares them with
    /// the subclasses in the assembly, so a new lesson fails it until it is walked here, too.
    /// </summary>
    private readonly HashSet<Type> _walked = [];

    public override void Dispose()
    {
        Screen.Set(1280, 720);
        Localizer.Instance.loadStrings("en");
        base.Dispose();
    }

    [Theory]
    [InlineData("en", 1280, 720)]
    [InlineData("de", 1280, 720)]
    [InlineData("ru", 1280, 720)]
    [InlineData("de", 1024, 768)]
    [InlineData("ru", 1720, 720)]
    public void NoLessonCoversWhatThePlayerWantsToRead(string language, int width, int height)
    {
        Utils.deviceClock = static () => new DateTime(2026, 12, 10, 12, 0, 0, DateTimeKind.Utc);
        Screen.Set(width, height);
        StartProgram();
        Localizer.Instance.loadStrings(language);
        Walk<TutorialAbilityUpgrade>(missionsWon: 1);
        Walk<TutorialGearUpgrade>(missionsWon: 2);
        SkipLessons();
        player.lessonsLearnt = 0;
        ChestOpeningPanelHandler.Open(ChestHaul.Fill([Chests.MissionChest]));
        // This lesson isn't started by Walk. It begins while the chest is being opened, so Enter
        // is pressed until one runs.
        while (!MenuTutorial.isRunning)
            Press(Key.Enter, framesAfter: 60);
        WalkOn();
        SkipLessons();
        Walk<TutorialRankAchieved>(missionsWon: 3);
        PlayerReward.GrantAll([new PlayerRewardSkill(VantorSkills.Minefield) { isAheadOfRank = true }], "test");
        Walk<TutorialMinefieldEquip>(missionsWon: 4);
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        game.EditPlayer().progressionClaimedRankNumber = player.level;
        Walk<TutorialLiveEventsUnlocked>(missionsWon: 8);
        game.events.Edit(LiveEventsController.Instance!.GetTournaments()[0].tournamentId).highscore = 50;
        Walk<TutorialLiveEventsAfterPlay>(missionsWon: 8, static () => MenuStateManager.Instance!.Show<LiveEventsPanel>());
        (player.hasAllUnlocks, player.introducedUnlocks) = (false, ~0);
        Walk<TutorialDailyReward>(missionsWon: Unlocks.MissionsFor(Unlock.Shop));
        (player.introducedUnlocks, player.starsCount, player.coinsDoublerLastSectorStartTimestamp) = (0, 3, 0);
        // The four exceptions have lesson classes of their own, walked above. The other parts
        // share TutorialUnlock, which learns through configure which part it introduces.
        foreach (var part in Enum.GetValues<Unlock>().Except([Unlock.Upgrades, Unlock.Gear, Unlock.Ranks, Unlock.Shop]))
        {
            Walk<TutorialUnlock>(missionsWon: Unlocks.MissionsFor(part), configure: lesson => lesson.part = part);
            Assert.False(game.unlocks.IsNew(part), $"{part} wasn't introduced.");
        }
        Assert.DoesNotContain(typeof(MenuTutorial).Assembly.GetTypes(),
            type => type.IsSubclassOf(typeof(MenuTutorial)) && !type.IsAbstract && !_walked.Contains(type));
        Assert.True(_covered.Count == 0, string.Join("\n", _covered));
    }

    /// <summary>
    /// Missions are counted from one and levels from zero, so missionsWon 8 becomes index 7. The
    /// action prepare runs in the loaded menu before the lesson starts, for instance to open the
    /// page that it needs.
    /// </summary>
    private void Walk<T>(int missionsWon, Action? prepare = null, Action<T>? configure = null) where T : MenuTutorial, new()
    {
        player.highestCompletedLevelIndex = missionsWon - 1;
        game.GameSession.LastHighestCompletedLevel = missionsWon - 1; // else an invitation to the live events can come first
        Scenes.Load(SceneNames.Menu);
        RunSeconds(2);
        prepare?.Invoke();
        RunSeconds(1);
        MenuTutorial.Start(configure);
        WalkOn();
    }

    /// <summary>
    /// Needs a running lesson. The class is noted first, because the lesson is gone when the loop
    /// ends.
    /// </summary>
    private void WalkOn()
    {
        _walked.Add(Scenes.Find<MenuTutorial>()!.GetType());
        for (int second = 0; MenuTutorial.isRunning; second++)
        {
            // Counts rounds of a little more than a second, so that a lesson that never ends fails
            // instead of hanging the test.
            Assert.InRange(second, 0, 100);
            RunSeconds(1.2f);
            bool isFilmShown = Scenes.Find<FilmScreen>() != null;
            if (!isFilmShown && Scenes.Find<TutorialManager>()?.lit == null)
                continue;
            if (!isFilmShown)
                Look(Scenes.Find<TutorialManager>()!);
            if (Scenes.Find<PlanetDetailsPopup>() is { } mission)
                mission.Close(); // the next press would start it
            else
                Press(Key.Enter, framesAfter: 20);
        }
    }

    private void Look(TutorialManager lesson)
    {
        var hint = ((RectTransform)lesson.transform.Find("Lesson/Hint")!).screenRect;
        var hand = (RectTransform)lesson.transform.Find("Lesson/Hand")!;
        var screen = lesson.lit!.sceneObject.GetInParents<GameScreen>()!;
        string text = lesson.sceneObject.GetInChildren<Typewriter>()?.getText() ?? "";
        // If the lit control belongs to the lesson's own screen, the page to compare with is the
        // menu beneath it.
        var page = screen == lesson ? MenuStateManager.Instance! : screen;
        List<Rect> signs = [];
        Interface.FindSigns(page.sceneObject, signs);
        List<NavigationDot> dots = [];
        page.sceneObject.GetAllInChildren(dots);
        signs.AddRange(dots.Select(static dot => dot.CircleIcon.rectTransform.screenRect));
        float scale = lesson.Get<Canvas>()!.scale;
        List<FreeChest> chests = [];
        Scenes.FindAll(chests);
        if (text != "")
        {
            Check(hint, "bubble");
            Assert.DoesNotContain(chests, chest => ((RectTransform)chest.transform).screenRect.Intersects(hint));
        }
        // The hand's height is trimmed in proportion to the canvas: at a scale of 1.5 the argument
        // is -24.
        if (hand.sceneObject.activeInHierarchy)
            Check(hand.screenRect.Grow(0, -16 * scale), "hand");

        void Check(Rect part, string name)
        {
            // Signs shrink by one unit first, so rectangles that merely touch don't count.
            foreach (var sign in signs.Where(sign => sign.Grow(-1).Intersects(part)))
                _covered.Add($"{text}: {name} {part.min} {part.max} over {sign.min} {sign.max}");
            bool isPicture = lesson.lit.size.Y > 350; // such as a chest, which the hand may touch
            if (screen != lesson && !isPicture && lesson.lit.screenRect.Intersects(part))
                _covered.Add($"{text}: {name} over the control");
        }
    }
}
