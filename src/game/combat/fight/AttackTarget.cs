namespace Grimsquad.Combat;

/// <summary>Says how attractive its object is as a target. One point outweighs one metre of distance.</summary>
public sealed class AttackTarget : Component
{
    /// <summary>Priority of a player in play.</summary>
    public const int PlayerPriority = 8;

    /// <summary>Priority for attackers that look for a target. Below 0 nobody chooses it, and current attackers give it up.</summary>
    public int defaultPriority;

    /// <summary>Priority for a victim that considers striking back.</summary>
    [ExternalOnly] public int attackerPriority;

    /// <summary>
    /// The least seconds between the beginnings of two throws. A thrown thing is in the air for a little more than a second, so players have
    /// to escape one at a time.
    /// </summary>
    private const float ThrowPause = 1.5f;

    private Surrounding? _surrounding;
    private float _nextThrow = float.MinValue;

    /// <summary>The places around a person from which enemies attack him; null for things.</summary>
    public Surrounding? surrounding => _surrounding ??= Get<Figure>() == null ? null : new Surrounding();

    /// <summary>Lets ordinary enemies throw one after the other.</summary>
    /// <returns>Whether it is the attacker's turn.</returns>
    public bool TryBeginThrow()
    {
        if (Time.now < _nextThrow)
            return false;
        HoldThrows();
        return true;
    }

    /// <summary>Keeps ordinary enemies from throwing for a moment.</summary>
    public void HoldThrows() => _nextThrow = Time.now + ThrowPause;
}
