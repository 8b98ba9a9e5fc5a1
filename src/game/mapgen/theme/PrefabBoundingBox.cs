namespace Grimsquad.Mapgen;

/// <summary>The room that a piece needs: a box that stands on its origin. The piece is only placed where nothing solid is in that box.</summary>
public sealed class PrefabBoundingBox : Component
{
    public Vector3 Size;
}
