namespace Grimsquad.Mapgen;

/// <summary>
/// The space that a piece needs: a box that stands on its origin. The piece is placed only if nothing solid is in that box.
/// </summary>
public sealed class PrefabBoundingBox : Component
{
    public Vector3 Size;
}
