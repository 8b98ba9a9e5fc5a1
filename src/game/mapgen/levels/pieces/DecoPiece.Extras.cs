namespace Grimsquad.Mapgen;

/// <summary>Rules for scattering pieces, for code outside the game. The game's levels say where each piece stands.</summary>
public sealed partial class DecoPiece
{
    public float minScale, maxScale, weight, childDistance;
    public DecoPiece[] childObjects = [];
    public int maxChildren, maxChildDepth;
}
