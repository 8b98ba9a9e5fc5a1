namespace Grimsquad.Combat;

/// <summary>
/// Counts the attacks on somebody. Hits of the same attacker in quick succession, such as those of a fire, are one attack.
/// </summary>
public sealed class AttackCounter
{
    /// <summary>Seconds without a hit after which a new attack begins.</summary>
    private const float Pause = 0.8f;

    private readonly List<(SceneObject by, float at)> _latest = [];

    public AttackCounter(HealthHandler victim) => victim.wasHit += Note;

    public int count { get; private set; }

    /// <summary>The latest attackers, and when each last hit.</summary>
    public IReadOnlyList<(SceneObject by, float at)> latest => _latest;

    private void Note(in HitReport report)
    {
        if (report.damage <= 0)
            return;
        var attacker = report.hit.from;
        bool isNew = true;
        for (int i = _latest.Count - 1; i >= 0; i--)
        {
            var (by, at) = _latest[i];
            bool isOver = Time.now - at > Pause;
            if (by == attacker && !isOver)
                isNew = false;
            if (by == attacker || isOver)
                _latest.RemoveAt(i);
        }
        if (isNew)
            count++;
        if (attacker != null)
            _latest.Add((attacker, Time.now));
    }
}
