using Grimsquad.Combat;

namespace Grimsquad.Mapgen;

/// <summary>Marks a piece of the ground, and tells which pieces fit beside it.</summary>
public sealed class LevelPiece : Component, IGround
{
    /// <summary>Size in tiles.</summary>
    [ExternalOnly] public int width = 1, height = 1;

    /// <summary>Position of its tile.</summary>
    [ExternalOnly] public int x, y;

    /// <summary>Whether it replaces the piece that lay there.</summary>
    [ExternalOnly] public bool destroyOldPiece = true;

    [ExternalOnly] public Connections connections = new();

    /// <summary>The connections for each of <see cref="possibleRotations"/>.</summary>
    [ExternalOnly] public List<Connections> rotatedConnections = [];

    /// <summary>Allowed rotations in degrees.</summary>
    [ExternalOnly] public List<int> possibleRotations = [];
}
