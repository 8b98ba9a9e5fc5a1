namespace Grimsquad.Mapgen;

/// <summary>Removes its object's colliders if the object is low, and then itself.</summary>
public sealed class ColliderRemover : Component
{
    /// <summary>Smallest scale along y at which the colliders stay.</summary>
    public float scaleThreshold = 1.5f;

    protected override void Awake()
    {
        if (transform.localScale.Y < scaleThreshold)
        {
            List<Collider> colliders = [];
            sceneObject.GetAll(colliders);
            foreach (var collider in colliders)
            {
                collider.enabled = false; // the walkable surface is baked before they are destroyed
                SceneObject.Destroy(collider);
            }
        }
        SceneObject.Destroy(this);
    }
}
