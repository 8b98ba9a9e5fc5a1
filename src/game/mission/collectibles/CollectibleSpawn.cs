using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Scatters copies of its own object around a place. The object moves, so it must not be merged with the city around it.</summary>
public sealed class CollectibleSpawn : Component, IStaysApart
{
    public int minSpawnCount = 1, maxSpawnCount = 1;

    /// <summary>Distance from the place in metres.</summary>
    public float minDistance = 1, maxDistance = 1;

    public void spawnCollectibles(SceneObject? container, Vector3 centerPosition)
    {
        int count = Chance.Range(minSpawnCount, maxSpawnCount + 1);
        if (count < 1)
            return;
        float step = 360 / count, first = Chance.value * step;
        for (int i = 0; i < count; i++)
        {
            var way = Vector3.Transform(transform.forward, Headings.ToRotation(first + step * i));
            sceneObject.template!.Create(centerPosition + way * Chance.Range(minDistance, maxDistance), transform.rotation, container);
        }
    }
}
