namespace Grimsquad.Missions;

/// <summary>Somebody has locked himself in with the bandages. For whoever comes he throws them out, one at a time.</summary>
public sealed class ToiToi : AreaObjective
{
    private const float ShakeSeconds = 0.35f, ShakeAngle = 5;

    /// <summary>The cabin itself.</summary>
    public SceneObject cabin = null!;

    /// <summary>Has a <see cref="CollectHandler"/>.</summary>
    public Template BandagePrefab = null!;

    /// <summary>They fly out here.</summary>
    public SceneObject SpawnTransform = null!;
    public int BandagesToPick = 5;

    private int collectCount, currentBandageIndex;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        ObjectiveStartedEvent += () => StartRoutine(Shake());
    }

    protected override float updateObjectiveProgress() => (float)collectCount / Math.Max(1, BandagesToPick);

    /// <summary>Rattles a few times before each.</summary>
    private IEnumerator<Wait?> Shake()
    {
        while (currentBandageIndex < BandagesToPick)
        {
            Throw();
            yield return Wait.Seconds(Chance.Range(0.5f, 1.2f));
            for (int shakes = Chance.Range(2, 5); shakes > 0; shakes--)
            {
                var still = cabin.transform.localRotation;
                Tween.Float(0, MathF.Tau, ShakeSeconds, swing => cabin.transform.localRotation = Quaternion.Concatenate(still, Headings.ToRotation(0, 0, ShakeAngle * MathF.Sin(swing)))).SetTarget(this);
                yield return Wait.Seconds(ShakeSeconds + 0.1f);
            }
        }
    }

    private void Throw()
    {
        currentBandageIndex++;
        var bandage = BandagePrefab.Create(SpawnTransform.transform.position, parent: MissionController.Instance?.sceneObject);
        bandage.Get<CollectHandler>()!.AddOnCollectCallback(() => collectCount++);
    }
}
