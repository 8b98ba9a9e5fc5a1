namespace Grimsquad.Platform;

/// <summary>What a cast struck.</summary>
/// <param name="point">On the surface of what was struck.</param>
/// <param name="normal">Away from that surface.</param>
/// <param name="distance">How far the ray, or the middle of the sphere, got.</param>
public readonly record struct RayHit(Vector3 point, Vector3 normal, float distance, Collider collider)
{
    public SceneObject sceneObject => collider.sceneObject;
}
