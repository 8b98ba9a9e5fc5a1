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

    /// <summary>
    /// Where the name of a heavy hit appears: the metres above the attacker's feet or, if he can't be seen, beside and above the player's;
    /// and for how many seconds.
    /// </summary>
    private const float AboveHead = 2.5f, Aside = 2.2f, Height = 1.2f, NameSeconds = 1.3f;

    /// <summary>One mark for each attacker that can be shown at a time.</summary>
    public Mark[] marks = [];

    public readonly record struct Mark(MeshRenderer arc, GroundRing ring);

    private Fight? _fight;
    private PlayerHealthHandler? _health;
    private AttackCounter? _attacks;
    private float _burnt;

    protected override void Start()
    {
        _fight = Fight.Instance;
        _health = _fight?.player?.Get<PlayerHealthHandler>();
        _health?.wounded += Name;
    }

    protected override void Update()
    {
        if (!_health.IsAlive())
            return;
        _burnt = MathF.Max(0, _burnt - Heavy / Patience * Time.delta);
        _attacks ??= new(_health); // listens after all who may change the damage
        var player = _health.sceneObject;
        bool isOver = _health.isDead() || _fight is { isWon: true };
        int shown = 0;
        for (int i = _attacks.latest.Count - 1; i >= 0 && shown < marks.Length && !isOver; i--)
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
    /// Names what has hit the player hard: above the attacker or, if he is outside the picture or gone, on the side from which it came. In a
    /// brawl, a name would seem to belong to whoever stands below it, and the arc shows who it was.
    /// </summary>
    private void Name(Hit hit, float lost)
    {
        // Fire and poison hurt bit by bit. Gas without a source is everywhere, so there is nothing to run from.
        if (hit is { means: Means.Fire or Means.Poison, from: not null })
            lost = _burnt += lost;
        if (lost < Heavy)
            return;
        _burnt = 0;
        if (Brawl.isOn)
            return;
        var player = _health!.transform.position;
        var from = hit.from?.transform.position ?? player - hit.push;
        var place = hit.from is { activeInHierarchy: true } && PictureEdge.Encloses(player, from, margin: 0)
            ? from + new Vector3(0, AboveHead, 0) : player + Ways.Of((from - player) with { Y = 0 }) * Aside + new Vector3(0, Height, 0);
        _fight!.ShowWord(place, Foe.Of(hit).name, Look.BrickTrail, NameSeconds);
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
        mark.ring.color = Palette.Hostile.WithAlpha(MathF.Min(1, 2 * left));
    }
}
