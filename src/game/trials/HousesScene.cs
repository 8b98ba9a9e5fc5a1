using Grimsquad.Content.City;
using Grimsquad.Devtools;

namespace Grimsquad.Trials;

/// <summary>All buildings of a district in rows, to walk around. --district chooses it.</summary>
internal static class HousesScene
{
    private const int InRow = 6;
    private const float Room = 26;

    public static void Build()
    {
        var prefabs = Districts.All[Launch.district ?? 0];
        Lights.areOn = false;
        _ = new SceneObject("Sky", static air => air.Add<Sky>());
        var lawn = new Model(OldTown.Theme.district, 0,
            static ground => ground.mesh.Ground(-Room, -Room, InRow * Room, 6 * Room, 0, Palette.Paving));
        _ = new SceneObject("Ground", ground => lawn.AddTo(ground, castsShadow: false));
        int count = 0;
        foreach (var building in prefabs.BuildingsGroups.Distinct().SelectMany(group => group.Prefabs))
            building.Create(new Vector3(count % InRow * Room, 0, count++ / InRow * Room));
        Explorer.Arrive(new Vector3(-8, 0, -12));
    }
}
