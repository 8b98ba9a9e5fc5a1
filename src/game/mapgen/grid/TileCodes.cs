namespace Grimsquad.Mapgen;

/// <summary>
/// What lies on a tile. The parts can be combined: a bridge's pavement is <see cref="Sidewalk"/> and <see cref="BridgeEdge"/>.
/// </summary>
public static class TileCodes
{
    public const int Sidewalk = 1, Water = 2, Road = 4, BridgeEdge = 8;
}
