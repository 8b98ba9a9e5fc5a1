using Grimsquad.Content.City;

namespace Grimsquad.Trials;

/// <summary>A crossing by day, attacked from all sides: the place for trying things out.</summary>
internal sealed class Yard : Component
{
    private const int Enemies = 150;

    public static void Build()
    {
        Lights.areOn = false;
        _ = new SceneObject("Sky", static air => air.Add<Sky>());
        StreetBlock.Build().Add<Yard>();
        TrialPlayer.Enter(new Vector3(-2, 0, -4));
        HordeMaster.Enter(Launch.count ?? Enemies);
    }

    /// <summary>Bakes the walkable surface with the street but without the crates, which don't stay where they are.</summary>
    protected override void Awake()
    {
        Navigation.Bake(~(1 << Layers.Player));
        LooseCrate.Stack(new Vector3(4.5f, 0, 3), 20);
        LooseCrate.Stack(new Vector3(-7, 0, 2.5f), -35);
    }
}
