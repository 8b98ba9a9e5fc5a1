namespace Grimsquad.Screens;

/// <summary>A tall house for a shop that manages itself, such as the card shop.</summary>
public sealed class ShopDoor : ShopTile
{
    /// <summary>Adds the shop's house, or returns null if it has nothing to sell.</summary>
    public Func<SceneObject, Place, SceneObject?> add = null!;
    public Func<bool> isThere = static () => true, hasSomethingFree = static () => false;
    public float ownWidth;

    public override float width => ownWidth;
    public override bool isTall => true;
    public override bool beginsWhenSeen => true;

    protected override bool isNews => hasSomethingFree();

    public override bool Stock() => isThere();

    protected override SceneObject AddHouse() => add(sceneObject, Place.Fill())!;
}
