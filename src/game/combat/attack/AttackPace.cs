namespace Grimsquad.Combat;

/// <summary>The pace of a weapon: one attack in each interval, at the same rate on any frame rate.</summary>
internal sealed class AttackPace
{
    private float _attackStamp = -1;
    private bool _isFiring;

    /// <summary>Time from which the last attack counts; -1 for none.</summary>
    public float lastAttack { get => _attackStamp; set => _attackStamp = value; }

    /// <summary>Whether the last attack was less than one interval ago. This only changes in the weapon's own frames.</summary>
    public bool isFiring => _isFiring;

    public void Update(float interval) => _isFiring = _attackStamp >= 0 && !IsDue(interval);

    /// <summary>Whether this frame is the nearest to the end of the last attack's interval, or comes after it.</summary>
    public bool IsDue(float interval) => SteadyRate.IsDue(_attackStamp + interval);

    public void Attack(float interval)
    {
        _attackStamp = _attackStamp >= 0 ? SteadyRate.Correct(_attackStamp + interval) : Time.now;
        Update(interval);
    }

    /// <summary>Forgets the last attack.</summary>
    public void Restart() => (_attackStamp, _isFiring) = (-1, false);

    /// <summary>Lets the next burst begin before the interval is over.</summary>
    public void EndInterval() => _isFiring = false;
}
