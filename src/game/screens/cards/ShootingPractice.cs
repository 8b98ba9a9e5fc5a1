/*
 * Stages a short fight in which a character turns aside and fires until each enemy in turn falls.
 * Arm must come before Attack and Restore, because both use the shooter it stores. Attack is a
 * coroutine timed in real seconds, and how long an enemy stands comes from the card's damage, not
 * from counted hits. A weapon with a stream pours fire throughout, while others play a sound for
 * each shot.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Lets a character shoot at enemies, one after the other.</summary>
internal sealed class ShootingPractice : TargetPractice
{
    /// <summary>Bounds of the seconds for an enemy, so that players can follow but needn't wait.</summary>
    private const float Shortest = 0.2f, Longest = 1;

    /// <summary>They let a stream of fire end within the picture.</summary>
    private static readonly Between FireSpeed = (3.5f, 6.5f), FireSeconds = (0.2f, 0.24f);

    private static readonly Vector3 Place = -0.9f * Right;
    private static readonly Vector3[] EnemyPlaces = [0.5f * Right, 1.25f * Right + 0.1f * Near];
    /// <summary>
    /// The full turn, from heading 0 to almost straight right; StepAside applies a share of it.
    /// </summary>
    private static readonly float Heading = Headings.Between(0, Headings.Of(Right + 0.12f * Near));

    private Animator _shooter = null!;
    private WeaponSpecs _weapon = null!;
    private Transform? _muzzle;
    private MuzzleFlash? _flash;

    /// <summary>The fire that a flamethrower pours out.</summary>
    private SceneObject? _stream;
    private float _secondsForEach;

    private protected override Vector3[] enemyPlaces => EnemyPlaces;
    private protected override Vector3 modelPlace => Place;

    /// <param name="health">The health of each enemy.</param>
    public void Arm(Animator shooter, Skill card, float health)
    {
        _shooter = shooter;
        _weapon = WeaponConfig.getSpecs(Exhibits.CharacterOf(card)!.WeaponIds)!;
        _muzzle = shooter.transform.FindDeepChild("BulletSpawnPoint");
        _stream = shooter.sceneObject.GetInChildren<WeaponEffectHandler>()?.shootingEffect;
        _flash = MuzzleFlash.Create(_weapon, _muzzle);
        // Health 300 at 600 damage a second gives 0.5 seconds; 100 at 1000 would give 0.1 and is
        // raised to 0.2.
        _secondsForEach = Math.Clamp(health / card.GetDamagePerSecond(card.levelInUse), Shortest, Longest);
    }

    protected override void Update() => _flash?.Update();

    /// <summary>
    /// Arm creates the flash, so this component has to update it and destroy it.
    /// </summary>
    protected override void OnDestroy() => _flash?.Destroy();

    private protected override IEnumerator<Wait?> Attack(Animator[] enemies)
    {
        yield return Wait.RealSeconds(TurnSeconds);
        _shooter.SetBool("IsShooting", true);
        if (_stream != null)
            PourFire(_stream);
        yield return Wait.RealSeconds(0.15f);
        // The lower bound also keeps the loop below finite, since a pause of 0 would never use up
        // the time.
        float pause = Math.Max(0.08f, _weapon.firerate);
        foreach (var enemy in enemies)
        {
            // With 0.5 seconds and a pause of 0.2, shots fall at 0.5, 0.3 and 0.1 left; the last
            // wait is cut to 0.1, so the total stays 0.5.
            for (float left = _secondsForEach; left > 0; left -= pause)
            {
                if (_stream == null)
                    AudioManager.Instance?.playSound(_weapon.shotSound);
                _flash?.Show(_muzzle!, burst: 0);
                enemy.SetTrigger("GotHit");
                yield return Wait.RealSeconds(Math.Min(left, pause));
            }
            enemy.Play(Deaths.Forward.name);
        }
        _stream?.SetActive(false);
        _shooter.SetBool("IsShooting", false);
    }

    /// <summary>
    /// Clears the flag in case Attack is left before its last line.
    /// </summary>
    private protected override void Restore() => _shooter.SetBool("IsShooting", false);

    /// <summary>Also turns the character towards the enemies.</summary>
    private protected override void StepAside(float share)
    {
        base.StepAside(share);
        // Set after the base call, so these values win; a share of 0.5 gives half the offset and
        // half the turn.
        turned.localPosition = Place * share;
        turned.localRotation = Headings.ToRotation(Heading * share);
    }

    private void PourFire(SceneObject stream)
    {
        (stream.transform.position, stream.transform.forward) = (_muzzle!.position, turned.forward);
        // At a steady speed particles travel from 3.5 * 0.2 = 0.7 to 6.5 * 0.24 = 1.56 units. The
        // emitters are set before the stream is switched on, so its first particles keep to that
        // too.
        List<ParticleEmitter> fires = [];
        stream.GetAll(fires);
        foreach (var fire in fires)
            (fire.speed, fire.lifetime) = (FireSpeed, FireSeconds);
        stream.SetActive(true);
        AudioManager.Instance?.playSound(SoundIds.SOUND_PLAYER_FLAMETHROWER_START);
    }
}
