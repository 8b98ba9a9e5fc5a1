using Grimsquad.Content;
using Grimsquad.Core;

namespace Grimsquad;

/// <summary>All scenes by name.</summary>
public static class GameScenes
{
    public const string First = "Yard";

    public static void Register()
    {
        Layers.Register();
        Scenes.Add("Yard", Yard.Build);
        Scenes.Add("City", Content.City.CityScene.Build);
        Scenes.Add("Houses", Content.City.HousesScene.Build);
        Scenes.Add("Cast", CastScene.Build);
        Scenes.Add("Horde", HordeScene.Build);
        Scenes.Add("Range", RangeScene.Build);
        UI.Gallery.Register();
    }
}
