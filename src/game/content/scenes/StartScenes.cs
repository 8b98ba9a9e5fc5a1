using Grimsquad.Missions;
using Grimsquad.UI;

namespace Grimsquad.Content;

/// <summary>How the game starts: the first scene makes what lasts for the whole run, and the loading screen waits until one can play.</summary>
public static class StartScenes
{
    public static void BuildFirst()
    {
        LastingObjects.Create();
        _ = new SceneObject("LevelInfo", static info => info.Add<LevelInfo>());
        AddTransition();
        Scenes.Load("LoadingScene");
    }

    /// <summary>A scene that needs a player asks this first. Where there is none yet, the game starts from its beginning instead.</summary>
    public static bool HasPlayer()
    {
        if (GameData.Instance is { Player: not null })
            return true;
        Scenes.Load(GameScenes.First);
        return false;
    }

    /// <summary>Makes what changes scenes, with the cover that it draws over everything.</summary>
    public static void AddTransition() => Canvas.Create("Transition", static canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Add<TransitionManager>(manager =>
        {
            (manager.fadeImage, manager.color) = (canvas.AddBox(Place.Fill(), Look.Night, 0), Look.Night);
            manager.sign = manager.fadeImage.sceneObject.AddWindows(5, 4, Place.Center(0, 0, 220, 24), Look.Wall, 8).sceneObject.Add<Group>();
        });
    }, order: 500);

    public static void BuildLoading()
    {
        if (TransitionManager.Instance == null)
            Scenes.Load(GameScenes.First);
        else
            Canvas.Create("Loading", LayLoading);
    }

    private static void LayLoading(SceneObject canvas)
    {
        canvas.AddRect<DuskTown>("Town", Place.Fill());
        canvas.AddText("Grimsquad", Lettering.Screen.At(132), Place.Center(0, -120));
        var remark = canvas.AddText("", Lettering.Body, Place.Center(0, 20), Look.Soft);
        canvas.Add<Typewriter>(typing => typing.targetText = remark);
        canvas.Add<LoadingScreenTextChanger>(talk => talk.Typewriter = canvas.Get<Typewriter>()!);
        canvas.Add<LoadSceneChange>(loading => loading.progress = canvas.AddWindows(8, 2, Place.Center(0, 100, 480, 26), Look.Night.WithAlpha(0.6f), 8));
    }
}
