using Grimsquad.Content;

namespace Grimsquad;

/// <summary>All scenes by name.</summary>
public static class GameScenes
{
    public const string First = "FirstScene";

    public static void Register()
    {
        Layers.Register();
        Scenes.Add(First, StartScenes.BuildFirst);
        Scenes.Add("LoadingScene", StartScenes.BuildLoading);
        Scenes.Add("MainMenu", MainMenuScene.Build);
        Scenes.Add("Game", GameScene.Build);
        Scenes.Add(UI.TransitionManager.SCENE_NAME, static () => { });

        // To try things out
        Scenes.Add("Yard", Yard.Build);
        Scenes.Add("City", Content.City.CityScene.Build);
        Scenes.Add("Houses", Content.City.HousesScene.Build);
        Scenes.Add("Cast", CastScene.Build);
        Scenes.Add("Horde", HordeScene.Build);
        Scenes.Add("Range", RangeScene.Build);
        SkiesScene.Register();
        UI.Gallery.Register();
    }
}
