namespace Grimsquad.Combat;

/// <summary>
/// Shows on the ground how far the melee weapon in hand reaches, whether the player aims or not. It lights up when a blow would hit
/// somebody, and turns with the player's next blow to an enemy beside him. It is faint in a brawl, where dangers matter more.
/// </summary>
public sealed class AimIndicatorMelee : AimIndicator
{
    private const float Idle = 0.45f, InBrawl = 0.4f, FadeSeconds = 0.08f;

    public GroundFan fan = null!;

    private PlayerMeleeHandler? _blade;

    // The weapon decides how bright it is, not the aim.
    protected override float GetAlpha() => fan.alpha;
    protected override void SetAlpha(float alpha) { }
    protected override void HideIndicator() { }
    protected override void DrawIndicator() { }

    protected override void Start() => _blade = transform.parent!.sceneObject.Get<PlayerMeleeHandler>();

    protected override void LateUpdate()
    {
        bool isShown = _blade is { enabled: true, isOver: false };
        float light = !isShown ? 0 : _blade!.isInReach ? 1 : Idle;
        fan.alpha = Motion.ApproachInGame(fan.alpha, Fight.throng.isBrawl ? light * InBrawl : light, FadeSeconds);
        if (!isShown)
            return;
        if (_blade!.aside is { } enemy)
            transform.heading = Headings.Of(enemy.transform.position - _blade.transform.position);
        else
            transform.localRotation = Quaternion.Identity;
        fan.angle = _blade.shownArc;
        Array.Fill(fan.rays, _blade.reach);
    }
}
