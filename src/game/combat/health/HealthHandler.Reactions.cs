using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Visible reactions to a hit: the body flinches and flashes, particles fly off, and a number shows the damage.</summary>
public partial class HealthHandler
{
    private const float FlinchPause = 0.25f, FlashSeconds = 0.1f;
    private const float TextPause = 0.2f, TextSeconds = 0.5f;

    /// <summary>Seconds for which a number adds up hits. Giants are hit without a pause, and a total of all would say nothing.</summary>
    private const float LongestSum = 1.2f;

    /// <summary>Shows damage as numbers. Hits in quick succession add up for a moment.</summary>
    public bool displayDamage;
    public float displayDamageYOffset = 0.5f;

    public Effect? hitParticleEffect;

    /// <summary>How white the body flashes, from 0 to 1.</summary>
    public float flashStrength = 0.7f;

    /// <summary>The bone that flinches, the angle in degrees, and the axis.</summary>
    public int hitAnimationBone = Bones.Chest;
    public float hitRotationAmount;
    public Vector3 hitRotationAxis = Vector3.UnitX;

    private Figure? _figure;
    private float _hitRotation;
    private float _hitEffectTimestamp = -1;
    private float _flash;

    private FloatingTextDisplayer? _damageFloatingText;
    private float _damageToDisplay, _damageToDisplayYOffset, _damageSince, _damageTimestamp, _displayNextDamageTime;
    private float _lastDisplayedDamage = -1;
    private string _damageToDisplaySource = "";

    private void ShowHit(DamageType damageType)
    {
        hitParticleEffect?.Play();
        _animator?.SetTrigger(GotHit);
        if (damageType == DamageType.TYPE_POISON)
            return; // poison hits in every frame
        _flash = 1;
        if (Time.now - _hitEffectTimestamp <= FlinchPause)
            return;
        _hitRotation = hitRotationAmount;
        _hitEffectTimestamp = Time.now;
    }

    private void Flinch()
    {
        if (_figure == null || (_hitRotation == 0 && _flash == 0))
            return;
        _flash = MathF.Max(0, _flash - Time.delta / FlashSeconds);
        _figure.flash = _flash * flashStrength;
        _hitRotation *= MathF.Max(0, 1 - 5 * Time.realDelta);
        if (MathF.Abs(_hitRotation) < 0.1f)
            _hitRotation = 0;
        if (_statusEffects?.isEffectActive(StatusEffectIds.STATUS_FROZEN) != true)
            BendBack();
    }

    private void CalmDown()
    {
        _hitRotation = _flash = 0;
        if (_figure == null)
            return;
        _figure.flash = 0;
        BendBack();
    }

    private void BendBack()
    {
        var turn = hitRotationAxis * _hitRotation;
        _figure!.Bend(hitAnimationBone, Headings.ToRotation(turn.X, turn.Y, turn.Z));
    }

    private void StackDamage(float damage, string sourceId)
    {
        _damageToDisplayYOffset = displayDamageYOffset + 1.25f * (_collider?.bounds.size.Y ?? 0);
        _damageToDisplaySource = sourceId;
        if (_damageToDisplay <= 0)
            _damageSince = Time.now;
        _damageTimestamp = Time.now;
        _damageToDisplay += damage;
    }

    private void displayStackedDamage(bool forceDisplay)
    {
        if (_damageToDisplay <= 0)
            return;
        bool isLong = Time.now > _damageSince + LongestSum, isOver = isLong || Time.now > _damageTimestamp + TextSeconds;
        if (forceDisplay || (_damageToDisplay != _lastDisplayedDamage && (isLong || Time.now >= _displayNextDamageTime)))
        {
            ShowDamage(forceDisplay);
            isOver |= forceDisplay;
        }
        if (!isOver)
            return;
        ReleaseDamageText();
        _damageToDisplay = 0;
    }

    private void ShowDamage(bool isFloating)
    {
        bool isNew = _damageFloatingText == null;
        _damageFloatingText ??= PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>();
        bool isCold = _damageToDisplaySource == StatusEffectHandler.FrozenSource;
        int shown = Math.Max(1, (int)MathF.Round(_damageToDisplay * 10));
        _damageFloatingText?.ShowNumber(transform.position + new Vector3(0, _damageToDisplayYOffset, 0), shown, isCold, isFloating, 0.75f,
            isNew ? 2.25f : 0.55f);
        _lastDisplayedDamage = _damageToDisplay;
        _displayNextDamageTime = Time.now + TextPause;
    }

    /// <summary>Lets the number float away. The next hit gets a new one.</summary>
    private void ReleaseDamageText()
    {
        if (_damageFloatingText.IsAlive())
            _damageFloatingText.StartFloating();
        _damageFloatingText = null;
        _lastDisplayedDamage = -1;
    }

    private void ForgetDamageText()
    {
        _damageFloatingText = null;
        _damageToDisplay = 0;
        _lastDisplayedDamage = -1;
        _displayNextDamageTime = Time.now;
    }
}
