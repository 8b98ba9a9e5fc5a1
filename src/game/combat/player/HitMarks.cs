namespace Grimsquad.Combat;

/// <summary>
/// Shows from where the player has just been hit: an arc at his feet on that side. It is larger the more he has lost there, so that a heavy
/// hit stands out among many small ones.
/// </summary>
public sealed class HitMarks : Component
{
    /// <summary>Seconds for which an arc is shown after the last hit from there.</summary>
    private const float Seconds = 1;

    /// <summary>The share of the full health from whose loss on the arc has its full size.</summary>
    private const float Heavy = 0.1f;

    /// <summary>The opacity of arcs while the player has to get out of a danger's way.</summary>
    private const float Faint = 0.3f;

    private const float Smallest = 0.8f, Largest = 1.9f, Lift = 0.08f;

    /// <summary>For hits without an attacker, such as those of a bomb: the metres from the player to where their push came from.</summary>
    private const float Away = 3;

    /// <summary>One arc for each attacker that can be shown at a time.</summary>
    public MeshRenderer[] arcs = [];

    private RecentLosses<Wound> _wounds = null!;
    private HealthHandler? _health;

    /// <summary>The share of the full health that an attacker has cost.</summary>
    private sealed class Wound : Loss
    {
        public SceneObject? by;
        public Vector3 from;
    }

    protected override void Start()
    {
        _wounds = new(arcs.Length, Seconds);
        _health = Fight.leader?.Get<HealthHandler>();
        _health?.wasHit += Note;
    }

    protected override void Update()
    {
        bool isOver = !_health.IsAlive() || _health.isDead() || Fight.Instance is { isWon: true };
        for (int i = 0; i < arcs.Length; i++)
        {
            var wound = isOver ? null : _wounds[i];
            arcs[i].sceneObject.SetActive(wound != null && Show(arcs[i], wound));
        }
    }

    /// <summary>Returns false if there is no direction to show, because the attacker stands where the player does.</summary>
    private bool Show(MeshRenderer shown, Wound wound)
    {
        var player = _health!.transform.position;
        var way = (wound.from - player) with { Y = 0 };
        if (way.LengthSquared() <= 0.01f)
            return false;
        var arc = shown.transform;
        arc.position = player with { Y = Lift };
        arc.forward = Vector3.Normalize(way);
        arc.localScale = new Vector3(float.Lerp(Smallest, Largest, MathF.Min(1, wound.lost / Heavy)));
        shown.alpha = MathF.Min(GroundRing.IsThreatened(player) ? Faint : 1, 2 * _wounds.SecondsLeft(wound) / Seconds);
        return true;
    }

    private void Note(in HitReport report)
    {
        var (attacker, player) = (report.hit.from, _health!.transform.position);
        if (report.lost <= 0 || attacker == _health.sceneObject || attacker == null && report.hit.push == default)
            return;
        if (_wounds.Add(report.lostShare, attacker, static (wound, attacker) => wound.by == attacker) is { } wound)
            (wound.by, wound.from) = (attacker, attacker?.transform.position ?? player - Away * UnitVector.Of(report.hit.push));
    }
}
