namespace Grimsquad.Mapgen;

/// <summary>A decoration that is walked through where it is small.</summary>
[Order(-10)]
public sealed class DecoPiece : Component
{
    /// <summary>Below this scale along x nothing of it is solid.</summary>
    public float minColliderScale;

    // For whoever scatters pieces
    public float minScale, maxScale, weight, childDistance;
    public DecoPiece[] childObjects = [];
    public int maxChildren, maxChildDepth;

    /// <summary>Before the ground is surveyed, which would go around it.</summary>
    protected override void Awake()
    {
        if (transform.localScale.X >= minColliderScale)
            return;
        List<Collider> colliders = [];
        sceneObject.GetAllInChildren(colliders);
        foreach (var collider in colliders)
            collider.enabled = false;
    }
}
