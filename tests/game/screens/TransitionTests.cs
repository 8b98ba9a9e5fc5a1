/*
 * Drives changes of scene through the TransitionManager, from the request through the fade to the
 * new scene, and through a failed build to its retry. The constructor registers the scenes and
 * adds the transition, and the tests then advance time and watch the fade image, the volume and
 * the active scene.
 */
using Grimsquad.Screens;
using Grimsquad.Setup;

namespace Grimsquad.Tests.Screens;

public sealed class TransitionTests : GameFixture
{
    private static TransitionManager manager => TransitionManager.Instance!;

    /// <summary>
    /// The transition must be added before a test reads manager, which takes the current Instance
    /// at each use.
    /// </summary>
    public TransitionTests()
    {
        GameScenes.Register();
        Scenes.Add("There", static () => { });
        StartScenes.AddTransition();
        RunFrames(2);
    }

    [Fact]
    public void TheOldSceneFadesOutAndTheNewOneIn()
    {
        int faded = 0;
        manager.ActionsToPerformWhenSceneIsFaded += () => faded++;
        manager.transitionTo("There");
        // This request comes during the first transition and is dropped, not queued: "There" is
        // still the active scene at the end.
        manager.transitionTo("Yard"); // one at a time
        Assert.True(SceneChange.isTransitioning);
        RunSeconds(manager.transitionTime / 2);
        Assert.InRange(manager.fadeImage.color.a, 0.2f, 0.8f);
        Assert.Equal(1 - manager.fadeImage.color.a, AudioListener.volume, 0.01f);
        PlayUntil(static () => !manager.fadeImage.sceneObject.activeSelf);
        Assert.Equal(("There", "There", 1, 1), (Scenes.active.name, manager.activeScene, AudioListener.volume, faded));

        // The handler was never removed here, yet a second transition to the scene already shown
        // does not call it again.
        manager.transitionTo("There");
        PlayUntil(static () => !manager.fadeImage.sceneObject.activeSelf);
        Assert.Equal(1, faded);
    }

    [Fact]
    public void ASceneThatCannotBeBuiltShowsAMessageAndCanBeRetried()
    {
        bool isBroken = true;
        Scenes.Add("Broken", () =>
        {
            if (isBroken)
                throw new InvalidOperationException("On purpose");
        });
        manager.transitionTo("Broken");
        PlayUntil(static () => Scenes.Find(Localizer.text("SCENE_FAILED_TITLE")) != null);
        Assert.Contains(errors, static error => error.Contains("On purpose"));
        errors.Clear();

        // The scene's builder captured this variable, so the retry runs the same builder and now
        // succeeds.
        isBroken = false;
        RunSeconds(1); // at first the message ignores keys
        Input.Set(Key.Enter, true);
        PlayUntil(static () => Scenes.Find(Localizer.text("SCENE_FAILED_TITLE")) == null);
        Assert.Equal("Broken", Scenes.active.name);
    }
}
