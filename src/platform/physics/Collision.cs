namespace Grimsquad.Platform;

/// <summary>A touch between two solid colliders, as one of them feels it.</summary>
/// <param name="collider">The other's.</param>
/// <param name="normal">Away from the other.</param>
public readonly record struct Collision(Collider collider, Vector3 point, Vector3 normal)
{
    /// <summary>The object that was touched.</summary>
    public SceneObject sceneObject => collider.sceneObject;
}
