namespace Grimsquad.Core;

/// <summary>The layers of objects, for collisions, raycasts and the walkable ground.</summary>
public static class Layers
{
    public const int Default = 0, IgnoreRaycast = 2, TerrainPlane = 8,
        ColliderTerrainOnly = 9, ColliderPlayerOnly = 10, InvisibleCollider = 11,
        OnlyEnemyCollider = 12, Player = 13, Enemy = 14, Bullet = 15, Debris = 16, RobotFriend = 17;

    /// <summary>What flies over people, and otherwise passes whatever bullets pass.</summary>
    public const int Thrown = 18;

    /// <summary>The mask of the layers that stop somebody who rushes or is thrown back.</summary>
    public const int Solids = ~(1 << IgnoreRaycast | 1 << Player | 1 << Enemy | 1 << Debris | 1 << Thrown | 1 << Bullet);

    /// <summary>Registers the layers' names and the pairs that don't collide.</summary>
    public static void Register()
    {
        LayerNames.Set(Default, "Default");
        LayerNames.Set(IgnoreRaycast, "Ignore Raycast");
        LayerNames.Set(TerrainPlane, "TerrainPlane");
        LayerNames.Set(ColliderTerrainOnly, "ColliderTerrainOnly");
        LayerNames.Set(ColliderPlayerOnly, "ColliderPlayerOnly");
        LayerNames.Set(InvisibleCollider, "InvisibleCollider");
        LayerNames.Set(OnlyEnemyCollider, "ONLY ENEMY COLLIDER");
        LayerNames.Set(Player, "Player");
        LayerNames.Set(Enemy, "Enemy");
        LayerNames.Set(Bullet, "Bullet");
        LayerNames.Set(Debris, "Debris");
        LayerNames.Set(RobotFriend, "RobotFriend");
        LayerNames.Set(Thrown, "Thrown");
        Physics.SetTouching(RobotFriend, Player, false); // friends never block each other
        Physics.SetTouching(RobotFriend, RobotFriend, false);
        foreach (int layer in (ReadOnlySpan<int>)[Player, RobotFriend, Enemy, Bullet, Debris, IgnoreRaycast])
            Physics.SetTouching(Debris, layer, false);
        for (int layer = 0; layer < 32; layer++)
            Physics.SetTouching(ColliderPlayerOnly, layer, layer == Player);
        foreach (int layer in (ReadOnlySpan<int>)[Bullet, IgnoreRaycast, ColliderTerrainOnly, InvisibleCollider, OnlyEnemyCollider])
        {
            Physics.SetTouching(Bullet, layer, false);
            Physics.SetTouching(Thrown, layer, false);
        }
        foreach (int layer in (ReadOnlySpan<int>)[Player, RobotFriend, Enemy, Debris, Thrown])
            Physics.SetTouching(Thrown, layer, false);
    }
}
