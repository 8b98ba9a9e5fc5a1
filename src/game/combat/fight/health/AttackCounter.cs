namespace Grimsquad.Combat;

/// <summary>
/// Counts how often somebody was hit, as he sees it: hits of the same attacker in quick succession, such as those of a fire, are one, and
/// so are those of several attackers at once.
/// </summary>
public sealed class AttackCounter
{
    /// <summary>Seconds without a hit after which a new attack of the same attacker begins.</summary>
    private const float Pause = 0.8f;

    /// <summary>Seconds within which the attacks of several people are one.</summary>
    private const float AtOnce = 0.4f;

    private readonly List<(SceneObject by, float at)> _latest = [];
    private float _countedAt = float.NegativeInfinity;

    public AttackCounter(HealthHandler victim) => victim.wasHit += Note;

    public int count { get; private set; }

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
        if (isNew && Time.now >= _countedAt + AtOnce)
            (count, _countedAt) = (count + 1, Time.now);
        if (attacker != null)
            _latest.Add((attacker, Time.now));
    }
}
