namespace Grimsquad.Combat;

/// <summary>Makes noises that attract enemies.</summary>
public sealed class AISoundSource : Component
{
    private const float MostMetresOff = 2;

    /// <summary>Seconds between two shots that enemies hear.</summary>
    private const float ShotPause = 1;

    private static readonly List<ObjectInfo> _enemiesInRangeList = new(20);

    /// <summary>Metres at which its usual noise is heard.</summary>
    public float soundDistance = 5;

    private float _nextSoundSourceTimeStamp;

    /// <summary>Lets enemies hear a shot.</summary>
    /// <param name="distance">Metres at which it is heard.</param>
    internal void MakeShotNoise(float distance)
    {
        if (distance <= 0 || Time.now < _nextSoundSourceTimeStamp)
            return;
        _nextSoundSourceTimeStamp = Time.now + ShotPause;
        GenerateAISoundSource(transform.position, distance);
    }

    public void GenerateAISoundSource(Vector3 point) => GenerateAISoundSource(point, soundDistance);

    /// <summary>Sends all enemies that hear it to a place near its source.</summary>
    public void GenerateAISoundSource(Vector3 point, float distance)
    {
        if (distance <= 0 || LevelInfo.Instance is not { } level)
            return;
        foreach (var info in level.getObjectsInArea(transform.position, distance, _enemiesInRangeList))
        {
            if (info.aiController?.Get<ListenAIAction>() is not { } listener)
                continue;
            float x = Chance.Range(-MostMetresOff, MostMetresOff), z = Chance.Range(-MostMetresOff, MostMetresOff);
            listener.SetSoundSourcePosition(point + new Vector3(x, 0, z));
        }
    }
}
