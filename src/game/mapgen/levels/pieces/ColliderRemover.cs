namespace Grimsquad.Mapgen;

/// <summary>Takes away the colliders of its own object where that is low, and then itself.</summary>
[Order(-10)]
public sealed class ColliderRemover : Component
{
    /// <summary>The least scale along y with which they stay.</summary>
    public float scaleThreshold = 1.5f;

    protected override void Awake()
    {
        if (transform.localScale.Y < scaleThreshold)
        {
            List<Collider> colliders = [];
            sceneObject.GetAll(colliders);
            foreach (var collider in colliders)
            {
                collider.enabled = false; // the ground is surveyed before it is gone
                SceneObject.Destroy(collider);
            }
        }
        SceneObject.Destroy(this);
    }
}
