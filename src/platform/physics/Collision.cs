namespace Grimsquad.Platform;

/// <summary>A contact between two solid colliders, from the point of view of one of them.</summary>
/// <param name="collider">The other collider.</param>
/// <param name="normal">Points away from the other collider.</param>
public readonly record struct Collision(Collider collider, Vector3 point, Vector3 normal)
{
    /// <summary>The other object.</summary>
    public SceneObject sceneObject => collider.sceneObject;
}
