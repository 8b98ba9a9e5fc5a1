using Grimsquad.Content.City;
using Grimsquad.Devtools;
using Grimsquad.Mapgen;

namespace Grimsquad.Trials;

/// <summary>A generated city to walk and fly around in. The seed also chooses the district and the time of day.</summary>
internal static class CityScene
{
    private static readonly Atmosphere[] Times = [Atmosphere.Day, Atmosphere.Dusk, Atmosphere.Night];

    public static void Build() => Build(static place => Explorer.Arrive(place));

    /// <param name="enter">Called with the start's position once the city is complete.</param>
    public static void Build(Action<Vector3> enter)
    {
        int seed = Launch.seed ?? 1;
        var prefabs = Districts.All[(int)((uint)seed % Districts.All.Count)];
        var sky = Times[(int)((uint)seed / Districts.All.Count % Times.Length)];
        Lights.areOn = sky != Atmosphere.Day;
        _ = new SceneObject("Sky", air => air.Add<Sky>(component => component.atmosphere = sky));
        _ = new SceneObject("City", city => city.Add<MapGenerator>(generator =>
        {
            generator.order = new MapOrder { seed = seed, prefabs = prefabs };
            generator.MapGeneratedCallback += () =>
            {
                enter(generator.start);
                if (Scenes.Find<Explorer>() is { } visitor)
                    Outskirts.Surround(generator, visitor.sceneObject);
            };
        }));
    }
}
