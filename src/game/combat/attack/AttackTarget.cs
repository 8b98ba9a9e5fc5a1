namespace Grimsquad.Combat;

/// <summary>How much others want to attack whoever carries it. A point is worth a metre of distance.</summary>
public sealed class AttackTarget : Component
{
    /// <summary>That of a player in play.</summary>
    public const int PlayerPriority = 8;

    /// <summary>Below 0 nobody chooses it, and who aims at it gives it up.</summary>
    public int defaultPriority;

    /// <summary>How much whom it hits wants to turn on it.</summary>
    public int attackerPriority;
}
