using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The gun of a turret with two barrels. The shot's animation fires each of them.</summary>
public sealed class TurretShootingHandler : ShootingHandler
{
    /// <summary>Emitters of cartridge cases: left, then right.</summary>
    public ParticleEmitter[] ShellEmiters = [];

    /// <summary>Source of the shots' sounds.</summary>
    public AudioSource? OneShotAudioSourceRef;

    private int lastAudioClipIndex = -1;

    public void SpawnLeftBullet()
    {
        SpawnShell(0);
        turretAttack();
    }

    public void SpawnRightBullet()
    {
        SpawnShell(1);
        turretAttack();
    }

    public void SpawnShell(int barrel)
    {
        if (barrel < ShellEmiters.Length)
            ShellEmiters[barrel].Emit(1);
    }

    public void turretAttack()
    {
        if (!mayAttack || !_magazine.TryLoad())
            return;
        PlayTurretShotSound();
        createBullet();
        BeginSeries();
    }

    public void PlayTurretShotSound()
    {
        if (OneShotAudioSourceRef != null)
            AudioManager.Instance?.PlayRandomAudioClip(OneShotAudioSourceRef, attackSound, ref lastAudioClipIndex);
    }

    protected override void playAttackSound() { }

    private protected override void Land() { }
}
