namespace Grimsquad.Combat;

/// <summary>The pace of a weapon: one attack in each interval, at the same rate on any frame rate.</summary>
internal sealed class AttackPace
{
    /// <summary>Time from which the last attack counts; -1 for none.</summary>
    public float lastAttack { get; set; } = -1;

    /// <summary>Whether the last attack was less than one interval ago. This only changes in the weapon's own frames.</summary>
    public bool isFiring { get; private set; }

    public void Update(float interval) => isFiring = lastAttack >= 0 && Time.now - lastAttack < interval;

    public void Attack(float interval)
    {
        lastAttack = lastAttack >= 0 ? SteadyRate.Correct(lastAttack + interval) : Time.now;
        Update(interval);
    }

    /// <summary>Lets the next burst begin before the interval is over.</summary>
    public void EndInterval() => isFiring = false;
}
