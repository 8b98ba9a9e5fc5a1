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

    private Surrounding? _surrounding;
    private readonly Turns _blows = new("BlowPause"), _throws = new("ThrowPause");

    /// <summary>The places around a person from which enemies attack him; null for things.</summary>
    public Surrounding? surrounding => _surrounding ??= Get<Figure>() == null ? null : new Surrounding();

    /// <summary>Lets ordinary enemies attack one after the other, so that players see from whom each hit comes.</summary>
    /// <returns>Whether it is the attacker's turn.</returns>
    public bool TryBeginAttack(bool isBlow) => (isBlow ? _blows : _throws).TryTake();

    /// <summary>Keeps ordinary enemies from throwing for a moment.</summary>
    public void HoldThrows() => _throws.Hold();

    /// <param name="setting">The least seconds between the beginnings of two attacks.</param>
    private sealed class Turns(string setting)
    {
        private readonly float _pause = SWRVE.GetResourceAttribute("Attacks", setting, 0f);
        private float _next = float.MinValue;

        public bool TryTake()
        {
            if (Time.now < _next)
                return false;
            Hold();
            return true;
        }

        public void Hold() => _next = Time.now + _pause;
    }
}
