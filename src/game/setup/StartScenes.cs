using Grimsquad.Combat;
using Grimsquad.Screens;

namespace Grimsquad.Setup;

/// <summary>
/// The start of the game: the first scene creates what lasts for the whole run, then the loading screen waits until the game is ready.
/// </summary>
public static class StartScenes
{
    public static void BuildFirst()
    {
        AddWhatLasts();
        Scenes.Load(SceneNames.Loading);
    }

    internal static void AddWhatLasts()
    {
        LastingObjects.Create();
        _ = new SceneObject("LevelInfo", static info => info.Add<LevelInfo>());
        AddTransition();
        AddWaiting();
    }

    /// <summary>
    /// Covers the screen while the game waits for the publisher. It fades in slowly, so that it isn't seen when the answer is quick.
    /// </summary>
    private static void AddWaiting() => Canvas.Create("Waiting", static canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Add<FadeManager>(manager => manager.Fade = canvas.AddRect("Fade", Place.Fill(), static cover =>
        {
            cover.SetActive(false);
            cover.AddBox(Place.Fill(), Look.Dimmer, 0).takesPointer = true;
            cover.AddWindows(5, 0, Place.Center(0, 0, 220, 24), Look.Wall, 8).isAlive = true;
            cover.Add<FadeOnEnable>(static fade => (fade.FadeTime, fade.DisableAfter) = (0.5f, 0));
        }));
    }, order: 450);

    public static void BuildMenu()
    {
        if (HasPlayer())
            MenuStateManager.Build();
    }

    /// <summary>Tells whether a player exists. If not, the game starts from its first scene instead.</summary>
    public static bool HasPlayer()
    {
        if (GameData.FindLoaded() != null)
            return true;
        Scenes.Load(SceneNames.First);
        return false;
    }

    /// <summary>Adds the transition between scenes, which covers everything.</summary>
    public static void AddTransition() => Canvas.Create("Transition", static canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Add<TransitionManager>(manager =>
        {
            (manager.fadeImage, manager.color) = (canvas.AddBox(Place.Fill(), Look.Night, 0), Look.Night);
            manager.sign = manager.fadeImage.sceneObject.AddRect("Sign", Place.Fill()).Add<Group>();
            manager.progress = manager.sign.sceneObject.AddWindows(5, 0, Place.Center(0, 0, 220, 24), Look.Wall, 8);
            manager.hint = manager.sign.sceneObject.AddText("", Lettering.Body, Place.Center(0, 80), Look.Soft);
        });
    }, order: 500);

    public static void BuildLoading()
    {
        if (TransitionManager.Instance == null)
            Scenes.Load(SceneNames.First);
        else
            GameScreen.Open<LoadSceneChange>(order: 0);
    }
}
