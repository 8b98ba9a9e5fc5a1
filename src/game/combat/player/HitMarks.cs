namespace Grimsquad.Combat;

/// <summary>
/// Shows from where the player has just been hit: an arc at his feet on that side, and a ring around a distant enemy. It also names what
/// has hit hard.
/// </summary>
public sealed class HitMarks : Component
{
    private const float Seconds = 0.7f, Lift = 0.08f, Near = 2.7f;

    /// <summary>The share of the full health that a heavy hit costs.</summary>
    private const float Heavy = 0.08f;

    /// <summary>Seconds in which fire or poison has to cost that much to be named.</summary>
    private const float Patience = 2;

    /// <summary>Metres from the attacker's feet up to the name of a heavy hit, and the seconds for which that is shown.</summary>
    private const float AboveHead = 2.5f, NameSeconds = 1.3f;

    /// <summary>One mark for each attacker that can be shown at a time.</summary>
    public Mark[] marks = [];

    public readonly record struct Mark(MeshRenderer arc, GroundRing ring);

    private Fight? _fight;
    private HealthHandler? _health;
    private AttackCounter? _attacks;
    private float _burnt;

    protected override void Start()
    {
        _fight = Fight.Instance;
        _health = _fight?.player?.Get<HealthHandler>();
        if (_health == null)
            return;
        _health.wasHit += Name;
        _attacks = new(_health);
    }

    protected override void Update()
    {
        if (!_health.IsAlive())
            return;
        _burnt = MathF.Max(0, _burnt - Heavy / Patience * Time.delta);
        var player = _health.sceneObject;
        bool isOver = _health.isDead() || _fight is { isWon: true };
        int shown = 0;
        for (int i = _attacks!.latest.Count - 1; i >= 0 && shown < marks.Length && !isOver; i--)
        {
            var (by, at) = _attacks.latest[i];
            float left = 1 - (Time.now - at) / Seconds;
            if (left > 0 && by.IsAlive() && by != player)
                Show(marks[shown++], player.transform.position, by, left);
        }
        for (; shown < marks.Length; shown++)
        {
            marks[shown].arc.sceneObject.SetActive(false);
            marks[shown].ring.sceneObject.SetActive(false);
        }
    }

    /// <summary>
    /// Names what has hit the player hard, above it. If it is outside the picture or gone, the name would stand over empty ground, and in a
    /// brawl it would seem to belong to whoever stands below it. The arc shows who it was then.
    /// </summary>
    private void Name(in HitReport report)
    {
        var (hit, lost) = (report.hit, report.lostShare);
        if (lost <= 0)
            return;
        // Fire and poison hurt bit by bit. Gas without a source is everywhere, so there is nothing to run from.
        if (hit is { means: Means.Fire or Means.Poison, from: not null })
            lost = _burnt += lost;
        if (lost < Heavy)
            return;
        _burnt = 0;
        if (Fight.throng.isBrawl || hit.from is not { isDestroyed: false, activeInHierarchy: true } attacker
            || attacker.Get<HealthHandler>()?.isDead() == true)
            return;
        var place = attacker.transform.position;
        if (PictureEdge.Encloses(_health!.transform.position, place, margin: 0))
            _fight!.displays.ShowName(place + new Vector3(0, AboveHead, 0), Foe.Of(hit).name, Look.BrickTrail, NameSeconds);
    }

    private static void Show(Mark mark, Vector3 player, SceneObject by, float left)
    {
        var way = (by.transform.position - player) with { Y = 0 };
        bool isAside = way.LengthSquared() > 0.01f;
        mark.arc.sceneObject.SetActive(isAside);
        if (isAside)
        {
            mark.arc.transform.position = player with { Y = Lift };
            mark.arc.transform.forward = Vector3.Normalize(way);
        }
        mark.arc.alpha = MathF.Min(1, 2 * left);
        bool isSomebody = way.Length() > Near && by.activeInHierarchy && by.Get<HealthHandler>()?.isDead() == false;
        mark.ring.sceneObject.SetActive(isSomebody);
        mark.ring.transform.position = by.transform.position with { Y = 0 };
        mark.ring.color = Palette.Giant.WithAlpha(MathF.Min(1, 2 * left));
    }
}
