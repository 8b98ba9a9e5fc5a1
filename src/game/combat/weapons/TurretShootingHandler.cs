using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The gun of a turret with two barrels. The clip of a shot says when each of them fires.</summary>
public sealed class TurretShootingHandler : ShootingHandler
{
    /// <summary>Where cases fly out: left, then right.</summary>
    public ParticleEmitter[] ShellEmiters = [];

    public void SpawnLeftBullet() => FireFrom(0);
    public void SpawnRightBullet() => FireFrom(1);

    private void FireFrom(int barrel)
    {
        if (barrel < ShellEmiters.Length)
            ShellEmiters[barrel].Emit(1);
        turretAttack();
    }

    public void turretAttack()
    {
        if (!isTargetingAllowed())
            return;
        PlayTurretShotSound();
        base.delayedAttack();
    }

    public void PlayTurretShotSound() => AudioManager.Instance?.playSoundAtPosition(attackSound, transform.position);

    protected override void playAttackSound() { }

    protected override void delayedAttack() { }
}
