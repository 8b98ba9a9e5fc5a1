namespace Grimsquad.Mapgen;

/// <summary>Hangs one of its templates below its object when it wakes, or none if that is the draw.</summary>
public sealed class RandomDecorationSpawner : Component
{
    public WeightedFrequencyPrefabsContainer Prefabs = null!;

    protected override void Awake() => Prefabs.GetRandomPrefab()?.Create(parent: sceneObject);
}
