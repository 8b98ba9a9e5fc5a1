using Grimsquad.Combat;

namespace Grimsquad.Mapgen;

/// <summary>Marks a piece of the ground, and says what fits beside it.</summary>
public sealed class LevelPiece : Component, IGround
{
    /// <summary>In tiles; and the tile that it lies on.</summary>
    public int width = 1, height = 1, x, y;

    /// <summary>It takes the place of what lay there.</summary>
    public bool destroyOldPiece = true;

    public Connections connections = new();

    /// <summary>The same for each way in which it may be turned, in degrees.</summary>
    public List<Connections> rotatedConnections = [];

    /// <inheritdoc cref="rotatedConnections"/>
    public List<int> possibleRotations = [];
}
