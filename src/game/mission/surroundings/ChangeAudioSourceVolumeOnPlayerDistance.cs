namespace Grimsquad.Missions;

/// <summary>Raises the volume of a sound as the player comes near, and lowers it as he leaves.</summary>
public sealed class ChangeAudioSourceVolumeOnPlayerDistance : Component
{
    public AudioSource AudioSourceToAlterVolume = null!;

    /// <summary>The distance is measured from here.</summary>
    public Transform ParentTransform = null!;

    /// <summary>Metres from which on the volume is lowest.</summary>
    [SetOutside] public float VolumeRangeMax = 10;

    /// <summary>Metres that keep a share of the volume even there.</summary>
    [ExternalOnly] public float VolumeRangeMin;

    protected override void Update()
    {
        if (!AudioSourceToAlterVolume.isPlaying || LevelController.Instance is not { gameRunning: true, player: { } player })
            return;
        if (!GameData.Instance.Player.soundEnabled)
        {
            AudioSourceToAlterVolume.volume = 0; // it fades in when the sound is switched on again
            return;
        }
        float distance = Vector3.Distance(ParentTransform.position, player.transform.position);
        float wanted = Math.Clamp(VolumeRangeMax - distance, VolumeRangeMin, VolumeRangeMax) / VolumeRangeMax;
        AudioSourceToAlterVolume.volume += (wanted - AudioSourceToAlterVolume.volume) * Time.delta;
    }
}
