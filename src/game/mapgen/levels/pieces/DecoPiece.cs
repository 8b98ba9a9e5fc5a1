namespace Grimsquad.Mapgen;

/// <summary>A decoration that people can walk through if it is small.</summary>
public sealed partial class DecoPiece : Component
{
    /// <summary>Smallest scale along x at which its colliders stay.</summary>
    public float minColliderScale;

    /// <summary>Runs before the walkable surface is baked, which would leave a gap around the decoration.</summary>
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
