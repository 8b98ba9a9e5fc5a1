namespace Grimsquad.Mapgen;

/// <summary>Rules for scattering pieces. The game's levels say where each piece stands.</summary>
public sealed partial class DecoPiece
{
    [ExternalOnly] public float minScale, maxScale, weight, childDistance;
    [ExternalOnly] public DecoPiece[] childObjects = [];
    [ExternalOnly] public int maxChildren, maxChildDepth;
}
