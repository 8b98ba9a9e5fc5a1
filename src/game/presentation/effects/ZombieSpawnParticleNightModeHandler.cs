namespace Grimsquad.Presentation;

/// <summary>Turns off some particles of rising zombies at night, when they would only blur them.</summary>
public sealed class ZombieSpawnParticleNightModeHandler : Component
{
    public ParticleEmitter[] ParticleSystemsToDisableAtNight = [];

    protected override void OnEnable()
    {
        bool isNight = GameData.Find()?.run.mission?.DayTimeConfigToPick is { IsNight: true };
        foreach (var particles in ParticleSystemsToDisableAtNight)
            particles.isEmitting = !isNight;
    }
}
