namespace Grimsquad.Combat;

/// <summary>Makes noise that enemies come to look for.</summary>
public sealed class AISoundSource : Component
{
    private const float Uncertainty = 2;

    private static readonly List<ObjectInfo> _enemiesInRangeList = new(20);

    /// <summary>How far its usual noise is heard.</summary>
    public float soundDistance = 5;

    public void GenerateAISoundSource(Vector3 point) => GenerateAISoundSource(point, soundDistance);

    /// <summary>Sends all who hear it to about the place where it comes from.</summary>
    public void GenerateAISoundSource(Vector3 point, float distance)
    {
        if (distance <= 0 || LevelInfo.Instance is not { } level)
            return;
        foreach (var info in level.getObjectsInArea(transform.position, distance, _enemiesInRangeList))
        {
            if (info.aiController?.Get<ListenAIAction>() is not { } listener)
                continue;
            float x = Chance.Range(-Uncertainty, Uncertainty), z = Chance.Range(-Uncertainty, Uncertainty);
            listener.SetSoundSourcePosition(point + new Vector3(x, 0, z));
        }
    }
}
