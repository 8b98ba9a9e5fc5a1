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

    /// <summary>One arc for each attacker that can be shown at a time.</summary>
    public MeshRenderer[] arcs = [];

    /// <summary>For hits without an attacker, such as those of a bomb: the metres from the player to where their push came from.</summary>
    private const float Away = 3;

    private Wound[] _wounds = [];
    private HealthHandler? _health;

    private readonly record struct Wound(SceneObject? by, Vector3 from, float lost, float at);

    protected override void Start()
    {
        _wounds = new Wound[arcs.Length];
        _health = Fight.Instance?.player?.Get<HealthHandler>();
        _health?.wasHit += Note;
    }

    protected override void Update()
    {
        for (int i = 0; i < arcs.Length; i++)
        {
            var wound = _wounds[i];
            float left = wound.lost > 0 ? 1 - (Time.now - wound.at) / Seconds : 0;
            var player = _health.IsAlive() ? _health.transform.position : wound.from;
            var way = (wound.from - player) with { Y = 0 };
            bool isShown = left > 0 && way.LengthSquared() > 0.01f && !_health!.isDead() && Fight.Instance is not { isWon: true };
            arcs[i].sceneObject.SetActive(isShown);
            if (!isShown)
                continue;
            var arc = arcs[i].transform;
            arc.position = player with { Y = Lift };
            arc.forward = Vector3.Normalize(way);
            arc.localScale = new Vector3(float.Lerp(Smallest, Largest, MathF.Min(1, wound.lost / Heavy)));
            arcs[i].alpha = MathF.Min(GroundRing.IsThreatened(player) ? Faint : 1, 2 * left);
        }
    }

    /// <summary>Adds the loss to that by the same attacker. A new one takes the place of whoever has cost least.</summary>
    private void Note(in HitReport report)
    {
        var (attacker, player) = (report.hit.from, _health!.transform.position);
        if (report.lost <= 0 || attacker == _health.sceneObject || attacker == null && report.hit.push == default)
            return;
        var from = attacker?.transform.position ?? player - Away * UnitVector.Of(report.hit.push);
        int least = 0;
        for (int i = 0; i < _wounds.Length; i++)
        {
            ref var wound = ref _wounds[i];
            if (Time.now - wound.at >= Seconds)
                wound = default;
            if (wound.lost > 0 && wound.by == attacker)
            {
                wound = new(attacker, from, wound.lost + report.lostShare, Time.now);
                return;
            }
            if (wound.lost < _wounds[least].lost)
                least = i;
        }
        if (report.lostShare >= _wounds[least].lost)
            _wounds[least] = new(attacker, from, report.lostShare, Time.now);
    }
}
