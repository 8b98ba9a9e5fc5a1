namespace Grimsquad.Combat;

/// <summary>
/// How a body shows a hit: it bleeds, leans away from the attacker and flashes white. The <see cref="HealthHandler"/> says how much.
/// </summary>
internal sealed class Flinch(HealthHandler body, Animator? animator)
{
    private const float Pause = 0.25f, FlashSeconds = 0.1f;

    private static readonly int GotHit = Animator.Hash("GotHit");

    private readonly Figure? _figure = body.Get<Figure>();
    private Vector3 _axis;
    private float _hitRotation, _flash;
    private float _hitEffectTimestamp = -1;

    public void Show(in HitReport report)
    {
        if (report.damage <= 0)
            return;
        body.hitParticleEffect?.Play();
        animator?.SetTrigger(GotHit);
        if (report.hit.type != DamageType.TYPE_POISON) // poison hits in every frame
            Begin(report.hit.from);
    }

    /// <param name="attacker">Without one, the body flinches in its usual way.</param>
    private void Begin(SceneObject? attacker)
    {
        _flash = 1;
        if (Time.now - _hitEffectTimestamp <= Pause)
            return;
        _hitRotation = body.hitRotationAmount;
        _axis = attacker.IsAlive() && attacker != body.sceneObject ? FindAxis(attacker) : body.hitRotationAxis;
        _hitEffectTimestamp = Time.now;
    }

    public void Update()
    {
        if (_figure == null || (_hitRotation == 0 && _flash == 0))
            return;
        _flash = MathF.Max(0, _flash - Time.delta / FlashSeconds);
        _figure.flash = _flash * body.flashStrength;
        _hitRotation *= MathF.Max(0, 1 - 5 * Time.realDelta);
        if (MathF.Abs(_hitRotation) < 0.1f)
            _hitRotation = 0;
        if (animator is not { enabled: false }) // a frozen body stands still
            Bend(_figure);
    }

    public void End()
    {
        _hitRotation = _flash = 0;
        if (_figure == null)
            return;
        _figure.flash = 0;
        Bend(_figure);
    }

    /// <summary>Returns the axis of the body about which it leans away from somebody.</summary>
    private Vector3 FindAxis(SceneObject attacker)
    {
        var away = UnitVector.FromTo(attacker.transform.position, body.transform.position);
        var ahead = body.transform.forward;
        return new Vector3(Vector3.Dot(away, ahead), 0, away.Z * ahead.X - away.X * ahead.Z);
    }

    private void Bend(Figure figure)
    {
        var turn = _axis * _hitRotation;
        figure.Bend(body.hitAnimationBone, Headings.ToRotation(turn.X, turn.Y, turn.Z));
    }
}
