namespace Grimsquad.Mapgen;

/// <summary>Adds one of its templates below its object when it wakes. The choice may be empty.</summary>
public sealed class RandomDecorationSpawner : Component
{
    public WeightedFrequencyPrefabsContainer Prefabs = null!;

    protected override void Awake() => Prefabs.GetRandomPrefab()?.Create(parent: sceneObject);
}
