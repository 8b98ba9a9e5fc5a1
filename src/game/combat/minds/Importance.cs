namespace Grimsquad.Combat;

/// <summary>
/// How important an enemy's actions are, from the least to the most; an action at 0 doesn't run. Among equals, the action that was added to
/// the enemy last wins. So a sprint or a retreat replaces the chase, and a charge that has begun isn't stopped by mercy.
/// </summary>
public static class Importance
{
    /// <summary>To wander, although there is a noise or an opponent to follow.</summary>
    public const float Idle = 0.25f;

    /// <summary>To look where a noise came from.</summary>
    public const float Noise = 0.3f;

    /// <summary>To chase, for enemies that interrupt it for a special attack.</summary>
    public const float PatientChase = 0.5f;

    /// <summary>To begin a charge or a whirl.</summary>
    public const float Rush = 0.75f;

    /// <summary>To begin a whirl towards a distant target, or to spit at one.</summary>
    public const float DistantAttack = 0.85f;

    /// <summary>To wander and look for opponents.</summary>
    public const float Watch = 0.9f;

    /// <summary>To choose an opponent in reach. Strikes themselves are up to the <see cref="AIAttackHandler"/>.</summary>
    public const float Opponent = 0.95f;

    /// <summary>To chase, for all other enemies, to sprint, or to retreat.</summary>
    public const float Run = 1;

    /// <summary>To begin a giant's special attack, or to make room for a giant.</summary>
    public const float Giant = 2;

    /// <summary>An attack that has begun.</summary>
    public const float Attacking = 999;

    /// <summary>A charge or leap that has begun, and the mercy that holds enemies back after the player's revival.</summary>
    public const float Unstoppable = 9999;
}
