namespace Grimsquad.Missions;

/// <summary>Lets a sound grow as the player comes near, and die away as he leaves.</summary>
public sealed class ChangeAudioSourceVolumeOnPlayerDistance : Component
{
    public AudioSource AudioSourceToAlterVolume = null!;

    /// <summary>From where the distance counts.</summary>
    public Transform ParentTransform = null!;

    /// <summary>In metres: farther than the most, only the least is left.</summary>
    public float VolumeRangeMin, VolumeRangeMax = 10;

    protected override void Update()
    {
        if (!AudioSourceToAlterVolume.isPlaying || LevelController.Instance is not { gameRunning: true, player: { } player })
            return;
        if (!GameData.Instance.isSoundEnabled())
        {
            AudioSourceToAlterVolume.volume = 0; // it comes back softly
            return;
        }
        float distance = Vector3.Distance(ParentTransform.position, player.transform.position);
        float wanted = Math.Clamp(VolumeRangeMax - distance, VolumeRangeMin, VolumeRangeMax) / VolumeRangeMax;
        AudioSourceToAlterVolume.volume += (wanted - AudioSourceToAlterVolume.volume) * Time.delta;
    }
}
