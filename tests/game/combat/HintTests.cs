/*
 * Checks when hints appear on a banner, when they go and how often they may return. EnterWithHint
 * starts a mission and adds a hint whose conditions read _isTrue and _isFollowed, so a test steers
 * it by changing these fields while time runs. What has been learned is asked from game.lessons,
 * which outlasts a single mission. The last test uses one of the game's own hints instead.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests when hints come, and when they leave.</summary>
public sealed class HintTests : PlayerFixture
{
    private const string Id = "PLAYER_ROOTED";

    private bool _isTrue, _isFollowed;

    private IngameTextHandler banner => level.player!.Get<IngameTextHandler>()!;
    private bool isShown => banner.isSaying(Localizer.text(Id));

    private void EnterWithHint()
    {
        // The hint starts out false and must stay hidden for a second; then it turns true and gets
        // half a second to appear. Whether it did is left to the caller, since some tests expect
        // silence.
        Enter();
        level.player!.Get<Hints>()!.Add(new(Id, () => _isTrue) { isFollowed = () => _isFollowed, helpsNow = true });
        (_isTrue, _isFollowed) = (false, false);
        RunSeconds(1);
        Assert.False(isShown);
        _isTrue = true;
        RunSeconds(0.5f);
    }

    [Fact]
    public void AHintThatIsNoLongerTrueLeavesAtOnceAndComesAgainUntilItWasRead()
    {
        EnterWithHint();
        Assert.True(isShown);
        _isTrue = false;
        RunFrames(2);
        Assert.False(isShown);
        _isTrue = true;
        // After a showing of about half a second, the hint still counts as unread and returns.
        PlayUntil(() => isShown, seconds: 8);
        RunSeconds(4);
        Assert.True(isShown);
        // It has now stood for 4 seconds and must go by itself within 5 more, although _isTrue
        // still holds; after that it stays away.
        PlayUntil(() => !isShown, seconds: 5);
        RunSeconds(8);
        Assert.False(isShown);
    }

    /// <summary>Two at once could contradict each other.</summary>
    [Fact]
    public void OnlyOneBannerAtATimeGivesAdviceForTheFight()
    {
        EnterWithHint();
        string advice = Localizer.text("PLAYER_SURROUNDED");
        var note = new SceneObject("Note").Add<IngameTextHandler>();
        // Its condition holds all the time, so just the other banner can keep it silent.
        note.sceneObject.Add<Hints>().Add(new("PLAYER_SURROUNDED", static () => true) { helpsNow = true });
        RunSeconds(2);
        Assert.Equal((true, false), (isShown, note.isSaying(advice)));
        _isTrue = false;
        PlayUntil(() => note.isSaying(advice), seconds: 1);
        _isTrue = true;
        // The roles are now reversed: the first hint is true again but has to wait while the note
        // speaks.
        RunSeconds(4);
        Assert.Equal((false, true), (isShown, note.isSaying(advice)));
    }

    [Fact]
    public void AFollowedHintLeavesAtOnceAndComesInNoOtherMission()
    {
        EnterWithHint();
        Assert.True(isShown);
        _isFollowed = true;
        RunFrames(2);
        Assert.Equal((false, false), (isShown, game.lessons.IsNews(Id)));
        game.lessons.Repeat(areWanted: true);
        Assert.True(game.lessons.IsNews(Id));
    }

    [Fact]
    public void HintsOnlyComeInTheFirstMissionsUnlessThePlayerAsksForLessons()
    {
        game.missions.WinFirst(5);
        EnterWithHint();
        Assert.False(isShown);
        game.lessons.Repeat(areWanted: true);
        RunSeconds(0.5f);
        Assert.True(isShown);
    }

    [Fact]
    public void AHintIsShownOnceInAMissionAndInTwoMissionsAtMost()
    {
        for (int mission = 0; mission < 3; mission++)
        {
            EnterWithHint();
            // Missions 0 and 1 show the hint, mission 2 no longer does.
            Assert.Equal(mission < 2, isShown);
            RunSeconds(1); // too short to read it, but the player has noticed it
            _isTrue = false;
            RunFrames(2);
            _isTrue = true;
            RunSeconds(8);
            Assert.False(isShown);
        }
    }

    [Fact]
    public void APlayerIsToldAboutShortBurstsWhileHisLongFireSways()
    {
        Enter();
        Actor(new(0, 0, 6), 100_000);
        string advice = Localizer.text("PLAYER_GUN_SWAYS");
        Input.Set(Key.Space, true);
        PlayUntil(() => banner.isSaying(advice), seconds: 5);
        Assert.True(gun.GetFireBurstInProgress());
        Input.Set(Key.Space, false);
        PlayUntil(() => !banner.isSaying(advice), seconds: 3);
        // He has had time to notice it, although he stopped at once.
        RunSeconds(8);
        Input.Set(Key.Space, true);
        RunSeconds(5);
        // The aim sways again, so the cause of the advice is back, but it is not repeated.
        Assert.Equal((true, false), (trigger.unaidedAim.isSwaying, banner.isSaying(advice)));
    }
}
