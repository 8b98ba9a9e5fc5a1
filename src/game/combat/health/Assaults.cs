namespace Grimsquad.Combat;

/// <summary>Tells apart the attacks on somebody. What goes on, such as a whirl, a fire, or one claw after the other, is one for as long as it does.</summary>
public sealed class Assaults
{
    /// <summary>Whoever begins anew takes longer.</summary>
    private const float Pause = 0.8f;

    private readonly List<(SceneObject by, float at)> _latest = [];

    public Assaults(HealthHandler victim) => victim.onHitAction += Note;

    /// <summary>How many there have been.</summary>
    public int count { get; private set; }

    /// <summary>Who has struck lately, and when last.</summary>
    public IReadOnlyList<(SceneObject by, float at)> latest => _latest;

    private void Note(SceneObject? attacker, ref float damage)
    {
        if (damage <= 0)
            return;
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
