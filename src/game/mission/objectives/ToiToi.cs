using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// A man has locked himself into a toilet with the bandages. Once somebody comes, he throws them out one at a time. The counter says when
/// the player has to wait for the next one.
/// </summary>
public sealed class ToiToi : AreaObjective
{
    private const float ShakeSeconds = 0.35f, ShakeAngle = 5;

    public SceneObject cabin = null!;

    /// <summary>Has a <see cref="CollectHandler"/>.</summary>
    public Template BandagePrefab = null!;

    /// <summary>The bandages fly out here.</summary>
    public SceneObject SpawnTransform = null!;
    [SetOutside] public int BandagesToPick = 5;

    private readonly List<SceneObject> _bandages = [];
    private bool _isWaiting;

    /// <summary>The place of a bandage on the ground, if the arrow leads to items, or else of the toilet.</summary>
    public override Vector3 GetIndicatorDestinationPosition() =>
        FindBandage()?.transform.position ?? base.GetIndicatorDestinationPosition();

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        useTopCounter(onceStarted: true);
        ObjectiveStartedEvent += () => StartRoutine(Shake());
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        bool isWaiting = takenCount < BandagesToPick && FindBandage() == null;
        if (!HasObjectiveStarted || IsObjectiveCompleted || isWaiting == _isWaiting)
            return;
        _isWaiting = isWaiting;
        writeCounterNote();
    }

    protected override void updateIndicatorStatus()
    {
        base.updateIndicatorStatus();
        ShouldShowIndicator |= FindBandage() != null;
    }

    protected override bool isAway => !HasObjectiveStarted;

    protected override float updateObjectiveProgress() => (float)collectCount / Math.Max(1, BandagesToPick);

    protected override void updateTopCounter() => writeTopCounter(Count(takenCount, BandagesToPick));

    protected override (string text, Color color) counterNote =>
        _isWaiting ? (Localizer.text("COUNTER_NEXT_SOON"), Look.Lamp) : pickedUpNote;

    /// <summary>Throws the bandages out, and shakes the cabin a few times before each next one.</summary>
    private IEnumerator<Wait?> Shake()
    {
        while (_bandages.Count < BandagesToPick && !IsObjectiveCompleted)
        {
            Throw();
            yield return Wait.Seconds(Chance.Range(0.5f, 2f));
            for (int shakes = Chance.Range(3, 8); shakes > 0; shakes--)
            {
                var still = cabin.transform.localRotation;
                Tween.Float(0, MathF.Tau, ShakeSeconds, swing => cabin.transform.localRotation =
                    Quaternion.Concatenate(still, Headings.ToRotation(0, 0, ShakeAngle * MathF.Sin(swing)))).SetTarget(this);
                yield return Wait.Seconds(ShakeSeconds + 0.1f);
            }
        }
    }

    private void Throw()
    {
        var bandage = BandagePrefab.Create(SpawnTransform.transform.position, parent: MissionController.Instance?.sceneObject);
        CountOnceTaken(bandage.Get<CollectHandler>()!);
        _bandages.Add(bandage);
    }

    private SceneObject? FindBandage() =>
        _bandages.Find(static bandage => bandage.IsAlive() && bandage.Get<CollectHandler>() is { isCollected: false });
}
