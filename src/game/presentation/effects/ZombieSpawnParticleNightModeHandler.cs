namespace Grimsquad.Presentation;

/// <summary>Keeps what flies about when the dead rise to missions by day: at night it would only blur them.</summary>
public sealed class ZombieSpawnParticleNightModeHandler : Component
{
    public ParticleEmitter[] ParticleSystemsToDisableAtNight = [];

    protected override void OnEnable()
    {
        bool isNight = GameData.Instance?.GetCurrentMission()?.DayTimeConfigToPick is { IsNight: true };
        foreach (var particles in ParticleSystemsToDisableAtNight)
            particles.isEmitting = !isNight;
    }
}
