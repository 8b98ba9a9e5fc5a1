namespace Grimsquad.Mapgen;

/// <summary>How a side of a piece meets its neighbour.</summary>
public enum PieceConnection { NONE, OPEN, MIDDLE_LEFT, MIDDLE_RIGHT, CLOSED, COUNT }

public sealed class Connections
{
    public PieceConnection top, right, left, bottom;

    public override string ToString() => $"Connections:[TOP:{top}, RIGHT:{right}, LEFT:{left}, BOTTOM:{bottom}]";
}

/// <summary>Marks a piece of the ground. What bursts on ground bursts on it.</summary>
public sealed class LevelPiece : Component
{
    public int width, height;
    public bool destroyOldPiece = true;
    public Connections connections = new();
    public List<Connections> rotatedConnections = [];
    public int x, y;
    public List<int> possibleRotations = [];
}
