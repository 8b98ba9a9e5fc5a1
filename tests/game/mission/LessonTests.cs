using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Missions;

/// <summary>What a new player is taught, and how it lets go of him.</summary>
public sealed class LessonTests : WholeGameTest
{
    private static SceneObject leader => LevelController.Instance!.player!;

    public LessonTests()
    {
        GameScenes.Register();
        Scenes.Load(SceneNames.First);
        RunUntil(() => LevelController.Instance is { gameRunning: true });
        RunSeconds(4);
    }

    private static void WalkTo(float z)
    {
        leader.transform.position = leader.transform.position with { Z = z };
        RunSeconds(1);
    }

    [Fact]
    public void NobodyIsHeldForLongAndNothingIsTaughtTwice()
    {
        WalkTo(510);
        WalkTo(515);
        Assert.True(game.HasLearnt(Lesson.Move));
        RunSeconds(1);
        Assert.True(Time.scale < 1);
        RunSeconds(5);
        Assert.Equal((1, false), (Time.scale, game.HasLearnt(Lesson.Shoot)));

        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, false);
        Assert.True(game.HasLearnt(Lesson.Shoot));
        Assert.False(game.HasLearnt(Lesson.Turret | Lesson.Grenade));
    }

    [Fact]
    public void TheLessonsSpeakOfTheDeviceInUse()
    {
        var bars = Scenes.Find<TalkingPortraits>()!;
        Assert.Equal("Run with W A S D", bars.BottomFadeText.text);
        Input.SetSticks(new Vector2(0.01f, 1), default);
        RunFrames(2);
        Assert.Equal("Run with the left stick", bars.BottomFadeText.text);
    }
}
