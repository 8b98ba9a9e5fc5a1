namespace Grimsquad.Missions;

/// <summary>Raises the volume of a sound as the player comes near, and lowers it as he leaves.</summary>
public sealed class ChangeAudioSourceVolumeOnPlayerDistance : Component
{
    public AudioSource AudioSourceToAlterVolume = null!;

    /// <summary>The distance is measured from here.</summary>
    public Transform ParentTransform = null!;

    /// <summary>In metres. The volume is lowest at VolumeRangeMax and beyond; VolumeRangeMin keeps a share of it.</summary>
    public float VolumeRangeMin, VolumeRangeMax = 10;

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
