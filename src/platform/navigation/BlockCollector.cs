namespace Grimsquad.Platform;

/// <summary>Converts the scene's colliders to blocks from which the surface is baked.</summary>
internal static class BlockCollector
{
    public static Block[] Collect(int mask)
    {
        List<Collider> colliders = [];
        Scenes.FindAll(colliders);
        List<Block> blocks = [];
        foreach (var collider in colliders)
        {
            var sceneObject = collider.sceneObject;
            if (!collider.isActiveAndEnabled || (mask >> sceneObject.layer & 1) == 0)
                continue;
            bool isWalkable = sceneObject.GetInParents<NotWalkable>() == null;
            if (isWalkable && (collider.isTrigger || sceneObject.GetInParents<Agent>() != null))
                continue;
            blocks.Add(ToBlock(collider, isWalkable));
        }
        return blocks.ToArray();
    }

    /// <summary>A box that is only rotated about the vertical keeps its shape; everything else is replaced by its bounds.</summary>
    private static Block ToBlock(Collider collider, bool isWalkable)
    {
        var bounds = collider.bounds;
        var center = (bounds.min + bounds.max) / 2;
        var place = collider.transform;
        if (collider is BoxCollider box && place.up.Y > 0.9999f)
            return new Block(center, Vector3.Abs(box.size * place.scale), place.heading, isWalkable);
        return new Block(center, bounds.max - bounds.min, 0, isWalkable);
    }
}
