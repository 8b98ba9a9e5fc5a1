namespace Grimsquad.Combat;

/// <summary>
/// Shows on the ground how far the melee weapon in hand reaches, whether the player aims or not. It lights up when a blow would hit
/// somebody.
/// </summary>
public sealed class AimIndicatorMelee : AimIndicator
{
    private const float Idle = 0.3f, Lit = 1, FadeSeconds = 0.08f;

    public GroundFan fan = null!;

    private PlayerMeleeHandler? _blade;

    protected override float GetAlpha() => fan.alpha;
    protected override void SetAlpha(float alpha) => fan.alpha = alpha;
    protected override void HideIndicator() => fan.alpha = 0;
    protected override void DrawIndicator() { } // the weapon decides, not the aim

    protected override void Start() => _blade = transform.parent!.sceneObject.Get<PlayerMeleeHandler>();

    protected override void LateUpdate()
    {
        float alpha = _blade is not { enabled: true, isOver: false } ? 0 : _blade.isInReach ? Lit : Idle;
        float step = Time.delta / FadeSeconds;
        fan.alpha += Math.Clamp(alpha - fan.alpha, -step, step);
        if (alpha == 0)
            return;
        fan.angle = _blade!.shownArc;
        Array.Fill(fan.rays, _blade.reach);
    }
}
