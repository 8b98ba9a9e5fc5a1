using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// The health of the player and the squad-mates. It comes from their cards and may regenerate. Only the player's own turns the screen red.
/// </summary>
public sealed class PlayerHealthHandler : HealthHandler
{
    private const float BloodSeconds = 0.2f, PuddleSeconds = 1.5f;
    private const float LowHealth = 0.3f, VoiceHealth = 0.2f;
    private const float PulseStrength = 0.45f, PulseSeconds = 0.35f;

    /// <summary>Smallest strength of the red flash after a hit, and its growth with the share of health lost.</summary>
    private const float LeastPulse = 0.3f, PulseByShare = 7;

    /// <summary>Seconds between two steps of the regeneration.</summary>
    [SetOutside] public int autoHealTickRate = 1;

    [SetOutside] public bool isBloodDeathEffectVisible = true;
    public Effect? hitBloodEffect, deathBloodEffect, deathBloodPuddle;

    /// <summary>The place on the fallen body where it bleeds.</summary>
    public Transform? bodyPosition;

    /// <summary>Turns the edges of the screen red when he is hurt. Squad-mates have none.</summary>
    public VignetteCameraEffect? gameHitCameraEffect;

    /// <summary>Sounds of hits, and of blows.</summary>
    public AudioSourceAndClips? BodyHitAudioSourceAndClips, BodyHitFromMeleeAudioSourceAndClips;

    /// <summary>Damage of the console command that kills the player.</summary>
    public float fatalDamage { get; private set; }

    private float _healTimestamp, _pulse;
    private float _passiveHealthRegenPercentage, _passiveLifeLeechValue;
    private double _bloodEnds, _puddleDue = double.MaxValue;
    private bool _soundPlayed, _setBloodOnce;
    private bool _showLowHPEffect = true;
    private int lastBodyHitSoundId = -1, lastBodyHitFromMeleeSoundId = -1;

    public PlayerHealthHandler() => (BulletHitSoundMethodToCall, MeleeHitSoundMethodToCall) = (PlayBodyHitSound, PlayBodyHitSoundFromMelee);

    private static GameData game => GameData.Instance;

    public override int getInitialHealth() =>
        (int)(game.loadout.ValueOf(SkillUpgradeType.IncreasedHealthUpgrade) * (1 + game.playerHPBoost));

    /// <summary>Takes damage. The weapon or gear isn't passed on, because it only counts for kills of enemies.</summary>
    public override void getHit(Hit hit)
    {
        if (enabled)
            base.getHit(hit with { isFromGear = false, source = "", weapon = WeaponIds.NOT_SET });
    }

    private void ShowHit(in HitReport report)
    {
        var hit = report.hit;
        if (hit.damage > 0)
            Suffer(hit);
        if (report.lost <= 0 || !_showLowHPEffect)
            return;
        _pulse = MathF.Max(_pulse, MathF.Min(1, LeastPulse + PulseByShare * report.lostShare));
        if (hit.type is not (DamageType.TYPE_POISON or DamageType.TYPE_FIRE))
            VirtualCameraShake.Shake(1.5f, 9, 0.25f);
    }

    private void Suffer(Hit hit)
    {
        if (sceneObject == fight?.player)
            game.run.tally.hitsTaken++;
        if (game.Player.PlayerBloodVisible)
        {
            hitBloodEffect?.Play();
            _bloodEnds = Time.realNow + BloodSeconds;
        }
        if (hit.from?.Get<AIAttackHandler>()?.WasMeleeAttack() == true)
            PlayBodyHitSoundFromMelee();
    }

    public void PlayBodyHitSound() => BodyHitAudioSourceAndClips?.PlaySound(ref lastBodyHitSoundId);

    public void PlayBodyHitSoundFromMelee() => BodyHitFromMeleeAudioSourceAndClips?.PlaySound(ref lastBodyHitFromMeleeSoundId);

    /// <summary>Stops red flashes and statistics, for squad-mates.</summary>
    public void disableLowHPEffect() => _showLowHPEffect = false;

    public override void reset()
    {
        base.reset();
        _pulse = 0;
        if (_showLowHPEffect)
            gameHitCameraEffect?.intensity = 0; // his Update may not run for a moment
        _puddleDue = double.MaxValue;
        _setBloodOnce = false;
        hitBloodEffect?.Stop();
        deathBloodEffect?.sceneObject.SetActive(false);
        deathBloodPuddle?.sceneObject.SetActive(false);
    }

    /// <summary>Heals characters with life leech after a kill by their own weapon.</summary>
    public void activateLifeLeech(SceneObject enemy, Hit hit)
    {
        if (hit.IsByWeaponOf(sceneObject))
            Heal(_passiveLifeLeechValue);
    }

    public void CheckLowestHP()
    {
        float share = getHealthPercentage();
        if (game.run.lowestPlayerHealthPercentage > share)
            game.run.lowestPlayerHealthPercentage = share;
    }

    protected override void Awake()
    {
        base.Awake();
        wasHit += ShowHit;
        fatalDamage = 2 * getMaxHealth();
        _healTimestamp = Time.now;
        _passiveHealthRegenPercentage = game.loadout.ValueOf(SkillUpgradeType.HealthRegenerationUpgrade) / 100;
        _passiveLifeLeechValue = game.loadout.ValueOf(SkillUpgradeType.LifeLeechUpgrade) / 100;
        if (_passiveLifeLeechValue > 0 && fight != null)
            fight.onEnemyDeath += activateLifeLeech;
    }

    protected override void Update()
    {
        base.Update();
        if (Time.now - _healTimestamp > autoHealTickRate)
        {
            _healTimestamp = SteadyRate.Correct(_healTimestamp + autoHealTickRate);
            if (_passiveHealthRegenPercentage > 0)
                Heal(_passiveHealthRegenPercentage);
        }
        if (Time.realNow > _bloodEnds)
            hitBloodEffect?.Stop();
        if (isDead())
            Bleed();
        if (!_showLowHPEffect)
            return;
        Redden();
        CheckLowestHP();
    }

    private void Heal(float share) => getHit(Hit.Heal(share * getMaxHealth()));

    private void Bleed()
    {
        healthBarRoot?.SetActive(false);
        if (!isBloodDeathEffectVisible || !game.Player.PlayerBloodVisible || _setBloodOnce)
            return;
        if (_puddleDue == double.MaxValue)
        {
            _puddleDue = Time.realNow + PuddleSeconds;
            Place(deathBloodEffect, bodyPosition?.position ?? transform.position);
        }
        if (Time.realNow < _puddleDue)
            return;
        _setBloodOnce = true;
        Place(deathBloodPuddle, (bodyPosition?.position ?? transform.position) with { Y = 0 });
    }

    private static void Place(Effect? blood, Vector3 place)
    {
        blood?.transform.position = place;
        blood?.Play();
    }

    private void Redden()
    {
        float share = getHealthPercentage();
        _pulse = MathF.Max(0, _pulse - Time.delta / PulseSeconds);
        float intensity = MathF.Max(PulseStrength * _pulse, share < LowHealth ? 0.5f - share : 0);
        gameHitCameraEffect?.intensity = intensity;
        if (share >= VoiceHealth || _soundPlayed)
            return;
        _soundPlayed = true;
        PlayHere(SoundIds.SOUND_VOICE_LOW_HP);
    }
}
