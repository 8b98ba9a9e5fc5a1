using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// The bar at the bottom of the picture for the giant that fights the player: its name, its health, whether hits count now, and how to
/// escape its attack. Among several, it shows the one that last began an attack on him, or the one that he turns to while none attacks.
/// The others have their bars above them.
/// </summary>
[Order(2)] // runs after the giants, so that its advice disappears with the next ring
public sealed class GiantBar : Element
{
    /// <summary>In canvas units. A name and an advice fit beside each other.</summary>
    public const float Width = 660;

    private const float Sight = 20, Seconds = 0.25f;

    /// <summary>Seconds for which the player has to leave a giant alone and fight another one until the bar changes.</summary>
    private const float Loyalty = 3;

    /// <summary>Seconds that the empty bar stays when the giant has fallen.</summary>
    private const float FallSeconds = 1.2f;

    /// <summary>Seconds for which it tells that the giant has struck the player.</summary>
    private const float StruckSeconds = 1.5f;

    private const int DazesToLearn = 2;

    /// <summary>Whether it is still in the picture.</summary>
    public static bool isShown { get; private set; }

    public Text title = null!, advice = null!;
    public Bar health = null!;
    public Group all = null!;

    private Fury? _giant;
    private float _staysUntil, _toldUntil, _chosenAt;
    private string _advice = "";

    /// <summary>Whether the player has dazed this giant often enough to do without the advice.</summary>
    private bool knowsTrick => _giant is { dazes: >= DazesToLearn } && Time.now >= _toldUntil;

    protected override void Awake() => all.alpha = 0;

    protected override void Start()
    {
        if (Fight.Instance?.player?.Get<PlayerHealthHandler>() is { } player)
            player.wounded += NoteBlow;
    }

    protected override void Update()
    {
        var giant = FindGiant();
        HealthBarElement.shownApart = giant?.health;
        all.alpha = Motion.Follow(all.alpha, giant == null && Time.now >= _staysUntil ? 0 : 1, Seconds);
        isShown = all.alpha > 0.01f;
        if (giant != _giant)
        {
            if (giant != null)
                title.text = Foe.NameOf(giant.Get<AIController>()!.enemyId, isGiant: true);
            else if (!_giant.IsAlive() || _giant.health.isDead())
                (health.value, _advice, advice.text, _staysUntil) = (0, "", "", Time.now + FallSeconds);
            (_giant, _chosenAt) = (giant, Time.now);
        }
        if (giant == null)
            return;
        health.value = giant.health.getHealthPercentage();
        health.color = giant.isOpen ? Look.Lamp : giant.isFurious ? Look.Soft : Look.Brick;
        bool isElsewhere = giant.prey is { } prey && prey != Fight.Instance?.player;
        string? danger = FindDanger(giant, isElsewhere);
        advice.color = giant.isOpen ? Look.Lamp : danger != null ? Look.BrickTrail : Look.Soft;
        Advise(giant.isOpen ? "GIANT_OPEN" : danger ?? (isElsewhere ? "GIANT_ELSEWHERE"
            : giant.isLastStand ? "GIANT_UNGUARDED" : knowsTrick ? "" : "GIANT_GUARDED"));
    }

    /// <summary>
    /// Returns the advice against what it does now. Its ring says enough about a leap to a player who has dodged some and wasn't hit
    /// lately.
    /// </summary>
    private string? FindDanger(Fury giant, bool isElsewhere)
    {
        string? warning = giant.warning;
        if (warning == LeapAIAction.Warning)
            warning = giant.isFurious ? "GIANT_FURIOUS" : knowsTrick ? null : warning;
        return warning ?? (Time.now < _toldUntil ? "GIANT_STRUCK" : giant.isFurious && !isElsewhere ? "GIANT_FURIOUS" : null);
    }

    protected override void OnDestroy() => (HealthBarElement.shownApart, isShown) = (null, false);

    private void Advise(string id)
    {
        if (id != _advice)
            (_advice, advice.text) = (id, id == "" ? "" : Localizer.text(id));
    }

    private void NoteBlow(Hit hit, float lost)
    {
        if (hit.means == Means.Blow && _giant.IsAlive() && hit.from == _giant.sceneObject)
            _toldUntil = Time.now + StruckSeconds;
    }

    private Fury? FindGiant()
    {
        if (LevelController.Instance is not { gameRunning: true, player: { } player })
            return null;
        var chosen = _giant.IsAlive() && IsFought(_giant, player) ? _giant : null;
        foreach (var giant in Fury.all)
        {
            if (IsFought(giant, player) && (chosen == null || giant.threatenedAt > _chosenAt && giant.threatenedAt > chosen.threatenedAt
                || chosen.warning == null && !chosen.isOpen && giant.struckAt > chosen.struckAt + Loyalty))
                chosen = giant;
        }
        return chosen;
    }

    private static bool IsFought(Fury giant, SceneObject player) => giant.isFighting && !giant.health.isDead()
        && Vector3.Distance(giant.transform.position, player.transform.position) < Sight;
}
