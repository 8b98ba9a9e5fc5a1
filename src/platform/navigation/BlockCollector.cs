namespace Grimsquad.Platform;

/// <summary>Takes the colliders of the scene for blocks to bake a surface from.</summary>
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

    /// <summary>A box that is only turned about the vertical stays one; of all else, the bounds count.</summary>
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
