namespace Grimsquad.Mapgen;

/// <summary>How a side of a piece meets its neighbour.</summary>
public enum PieceConnection { NONE, OPEN, MIDDLE_LEFT, MIDDLE_RIGHT, CLOSED, COUNT }

/// <summary>The four sides of a piece before it is rotated. The top is ahead.</summary>
public sealed class Connections
{
    public PieceConnection top, right, left, bottom;

    public override string ToString() => $"Connections:[TOP:{top}, RIGHT:{right}, LEFT:{left}, BOTTOM:{bottom}]";
}
