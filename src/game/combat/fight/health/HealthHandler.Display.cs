using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>What players see and hear of somebody's health: the bar, the numbers, the flinch and the sounds of hits.</summary>
public partial class HealthHandler
{
    /// <summary>The display above it.</summary>
    public SceneObject? healthBarRoot;
    public HealthBar? healthBar;
    public bool hideBarAtFullHealth;
    [SetOutside] public bool hideHealthBarOnDeath = true;

    /// <summary>Sounds of hits on it. Without a sound, the method beside it is called.</summary>
    [SetOutside] public SoundIds bulletHitSound = SoundIds.SOUND_NONE, meleeHitSound = SoundIds.SOUND_NONE;
    public Action? BulletHitSoundMethodToCall, MeleeHitSoundMethodToCall;

    /// <summary>Shows damage as numbers. Hits in quick succession add up for a moment.</summary>
    public bool displayDamage;
    public float displayDamageYOffset = 0.5f;

    public Effect? hitParticleEffect;

    /// <summary>How white the body flashes when it is hit, from 0 to 1.</summary>
    public float flashStrength = 0.7f;

    /// <summary>The bone that flinches, the angle in degrees, and the axis.</summary>
    [SetOutside] public int hitAnimationBone = Bones.Chest;
    public float hitRotationAmount;
    public Vector3 hitRotationAxis = Vector3.UnitX;

    /// <summary>Shrinks the bar to its size in play.</summary>
    public void FoldBar() => healthBarRoot?.transform.TweenScale(new Vector3(0.1f), 1).SetEase(Ease.OutExpo);

    /// <summary>Plays its own sound of a bullet's hit. Returns false if it has none.</summary>
    public bool playBulletHitSound() => PlayHitSound(bulletHitSound, BulletHitSoundMethodToCall);

    public void playMeleeHitSound() => PlayHitSound(meleeHitSound, MeleeHitSoundMethodToCall);

    private void MoveBar(in HitReport report)
    {
        if (report.lost != 0)
            healthBar?.ChangeHealth(report.lost);
    }

    private protected void PlayHere(SoundIds sound) => AudioManager.Instance?.playSoundAtPosition(sound, transform.position);

    private bool PlayHitSound(SoundIds sound, Action? instead)
    {
        if (sound == SoundIds.SOUND_NONE)
        {
            instead?.Invoke();
            return instead != null;
        }
        PlayHere(sound);
        return true;
    }
}
