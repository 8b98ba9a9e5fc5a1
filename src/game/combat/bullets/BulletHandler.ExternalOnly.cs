using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The kinds of hits on which a bullet's sound is played.</summary>
public enum AudioPlayOnMode { ALL_OBJECTS, NON_ALIVE, PLAYER, NPC, ALL_CHARACTERS }

/// <summary>Options that only external code sets, and the code that they need.</summary>
public partial class BulletHandler
{
    private static readonly SceneValue<int> LastBulletSpawnSoundId = new(static () => -1);

    /// <summary>Sound at the bullet's start.</summary>
    [ExternalOnly] public AudioSourceAndClips? BulletSpawnAudioSourceAndClipsToPlay;

    /// <summary>The hits on which the hit sound is played.</summary>
    [ExternalOnly] public AudioPlayOnMode BulletHitPlayedOnMode;

    [ExternalOnly] public DamageType getDmgType() => hit.type;

    /// <summary>Factor on the damage to a target; 1 in the game.</summary>
    public virtual float getDmgModifier(SceneObject target) => 1;

    private void PlaySpawnSound() => BulletSpawnAudioSourceAndClipsToPlay?.PlaySound(ref LastBulletSpawnSoundId.value);

    private bool SoundsOn(bool isVictim) => BulletHitPlayedOnMode == AudioPlayOnMode.ALL_OBJECTS
        || isVictim == (BulletHitPlayedOnMode != AudioPlayOnMode.NON_ALIVE);

    /// <summary>Bullets that hurt this victim more than others hit critically from then on.</summary>
    private float FindModifier(HealthHandler victim)
    {
        float modifier = getDmgModifier(victim.sceneObject);
        if (modifier > 1.1f && hit.type == DamageType.TYPE_DEFAULT)
            hit = hit with { type = DamageType.TYPE_CRITICAL };
        return modifier;
    }
}
