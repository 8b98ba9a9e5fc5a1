namespace Grimsquad.Combat;

/// <summary>Says how attractive its object is as a target. One point outweighs one metre of distance.</summary>
public sealed class AttackTarget : Component
{
    /// <summary>Priority of a player in play.</summary>
    public const int PlayerPriority = 8;

    /// <summary>Priority for attackers that look for a target. Below 0 nobody chooses it, and current attackers give it up.</summary>
    public int defaultPriority;

    /// <summary>Priority for a victim that considers striking back.</summary>
    public int attackerPriority; // never set by the game
}
