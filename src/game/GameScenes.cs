/*
 * Pairs scene names with the methods that build them, handing each builder over as a delegate
 * instead of calling it here. The game's own scenes go by shared constants, the trial scenes by
 * literal strings.
 */
using Grimsquad.Setup;
using Grimsquad.Screens;
using Grimsquad.Trials;

namespace Grimsquad;

/// <summary>All scenes by name.</summary>
public static class GameScenes
{
    public static void Register()
    {
        Layers.Register();
        Scenes.Add(SceneNames.First, StartScenes.BuildFirst);
        Scenes.Add(SceneNames.Loading, StartScenes.BuildLoading);
        Scenes.Add(SceneNames.Menu, StartScenes.BuildMenu);
        Scenes.Add(SceneNames.Game, GameScene.Build);
        // The builder does nothing, so the name is registered but the scene gets no objects from
        // it.
        Scenes.Add(TransitionManager.SCENE_NAME, static () => { });

        // To try things out
        Scenes.Add("Yard", Yard.Build);
        // The compiler can't check a literal name, so renaming one means changing by hand whatever
        // asks for that string.
        Scenes.Add("City", CityScene.Build);
        Scenes.Add("Houses", HousesScene.Build);
        Scenes.Add("Miniatures", MiniaturesScene.Build);
        Scenes.Add("Campaign", CampaignScene.Build);
        Scenes.Add("Cast", CastScene.Build);
        Scenes.Add("Chests", ChestScene.Build);
        Scenes.Add("Home", HomeScene.Build);
        Scenes.Add("Screens", ScreensScene.Build);
        Scenes.Add("Moments", MomentsScene.Build);
        Scenes.Add("Horde", HordeScene.Build);
        Scenes.Add("Range", RangeScene.Build);
        Scenes.Add("Plain", PlainScene.Build);
        Scenes.Add("Effects", EffectsScene.Build);
        Scenes.Add("Mission", MissionTrial.Build);
        Scenes.Add("Giant", GiantTrial.Build);
        // Runs at once, unlike the builders around it, and so takes no name here.
        SkiesScene.Register();
        Scenes.Add("Shop", ShopScene.Build);
        Gallery.Register();
    }
}
