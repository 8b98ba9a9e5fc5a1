namespace Grimsquad.Platform;

/// <summary>The result of a cast.</summary>
/// <param name="point">The hit point on the collider's surface.</param>
/// <param name="normal">The surface normal, pointing outwards.</param>
/// <param name="distance">The distance that the ray or the centre of the sphere travelled.</param>
public readonly record struct RayHit(Vector3 point, Vector3 normal, float distance, Collider collider)
{
    public SceneObject sceneObject => collider.sceneObject;
}
