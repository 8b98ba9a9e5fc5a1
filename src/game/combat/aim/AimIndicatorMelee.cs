namespace Grimsquad.Combat;

/// <summary>
/// Shows on the ground how far the melee weapon in hand reaches, whether the player aims or not. It lights up when a blow would hit
/// somebody.
/// </summary>
public sealed class AimIndicatorMelee : AimIndicator
{
    private const float Idle = 0.3f, FadeSeconds = 0.08f;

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
        fan.alpha = Motion.ApproachInGame(fan.alpha, !isShown ? 0 : _blade!.isInReach ? 1 : Idle, FadeSeconds);
        if (!isShown)
            return;
        fan.angle = _blade!.shownArc;
        Array.Fill(fan.rays, _blade.reach);
    }
}
