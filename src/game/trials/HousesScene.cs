using Grimsquad.Content.City;
using Grimsquad.Devtools;

namespace Grimsquad.Trials;

/// <summary>
/// All buildings of a district in rows, to walk around. --district chooses it, and --daytime the light; at night it rains. With --pictures
/// DIR, it takes a picture of each building while it is open.
/// </summary>
internal sealed class HousesScene : Component
{
    private const int InRow = 6;
    private const float Room = 26;

    /// <summary>Seconds until a building has opened and the camera has arrived.</summary>
    private const float Opening = 1.5f;

    private static readonly Atmosphere[] Times = [Atmosphere.Day, Atmosphere.Dusk, Atmosphere.Night];

    private readonly List<SceneObject> _buildings = [];

    public static void Build()
    {
        int time = Launch.dayTime ?? 0;
        Lights.areOn = time > 0;
        _ = new SceneObject("Sky", air => air.Add<Sky>(sky => sky.atmosphere = Times[time]));
        if (time == 2)
            _ = new SceneObject("Rain", static rain => rain.Add<Weather>());
        var lawn = new Model(OldTown.Theme.district, 0,
            static ground => ground.mesh.Ground(-Room, -Room, InRow * Room, 6 * Room, 0, Palette.Paving));
        _ = new SceneObject("Ground", ground => lawn.AddTo(ground, castsShadow: false));
        _ = new SceneObject("Houses", static houses => houses.Add<HousesScene>());
    }

    protected override void Awake()
    {
        var prefabs = Districts.All[Launch.district ?? 0];
        foreach (var building in prefabs.BuildingsGroups.Distinct().SelectMany(static group => group.Prefabs))
            _buildings.Add(building!.Create(new Vector3(_buildings.Count % InRow * Room, 0, _buildings.Count / InRow * Room)));
        var visitor = Explorer.Arrive(new Vector3(-8, 0, -12));
        if (Launch.pictures != null)
            StartRoutine(Visit(visitor.transform, Launch.pictures));
    }

    private IEnumerator<Wait?> Visit(Transform visitor, string pictures)
    {
        foreach (var building in _buildings)
        {
            if (building.Get<BoxCollider>() is not { size: { Y: > 3 } size })
                continue;
            visitor.position = building.transform.position + new Vector3(size.X / 2 - 3, 0, size.Z / 2 + 1.5f);
            yield return Wait.Seconds(Opening);
            Screen.wantedPicture = Path.Combine(pictures, $"{building.template!.name}.png");
            yield return null;
        }
        World.Quit();
    }
}
