using Grimsquad.Combat;
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>How the game starts: the first scene makes what lasts for the whole run, and the loading screen waits until one can play.</summary>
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
        _ = new SceneObject("Back key", static keys => keys.Add<AndroidBackButtonManager>());
        _ = new SceneObject("LevelInfo", static info => info.Add<LevelInfo>());
        AddTransition();
        AddWaiting();
    }

    /// <summary>Covers the screen while the publisher is asked. A quick answer is there before one sees it.</summary>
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

    /// <summary>A scene that needs a player asks this first. Where there is none yet, the game starts from its beginning instead.</summary>
    public static bool HasPlayer()
    {
        if (GameData.Instance is { Player: not null })
            return true;
        Scenes.Load(SceneNames.First);
        return false;
    }

    /// <summary>Makes what changes scenes, with the cover that it draws over everything.</summary>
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
