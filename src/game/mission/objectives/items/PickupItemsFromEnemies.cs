/*
 * Counts items taken from enemies and steers the arrow to them. ItemCarriers, made in
 * objectiveAwake, gets CountOnceTaken as its callback and fills the shared ArrowGoal with
 * candidates when a destination is asked for.
 */
namespace Grimsquad.Missions;

/// <summary>Collect items that some enemies carry.</summary>
public sealed class PickupItemsFromEnemies : Objective
{
    public PickupItemsFromEnemiesSpecificData pickupItemsFromEnemiesSpecificData = new();

    private readonly ArrowGoal _goal = new();
    private ItemCarriers _carriers = null!;

    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), needed);

    private int needed => pickupItemsFromEnemiesSpecificData.ItemsToCollect;

    /// <summary>The place of an item on the ground, or else of an enemy that carries one.</summary>
    public override Vector3 GetIndicatorDestinationPosition()
    {
        var from = playerGameObject?.transform.position ?? transform.position;
        // Both steps reuse _goal, so an item has to be chosen before the carriers are shown.
        // Carriers matter only if Choose finds no item.
        _carriers.ShowItems(_goal);
        if (_goal.Choose(from) is { } item)
            return item;
        _carriers.ShowCarriers(_goal);
        return _goal.Choose(from) ?? transform.position;
    }

    protected override void objectiveAwake()
    {
        _carriers = new ItemCarriers(this, pickupItemsFromEnemiesSpecificData, CountOnceTaken);
        useTopCounter();
        ObjectiveCompletedEvent += _carriers.Clear;
    }

    protected override void objectiveUpdate() => ShouldShowIndicator = !IsObjectiveCompleted && _carriers.hasAny;
    /// <summary>
    /// The divisor is at least 1, so a need of 0 doesn't divide by zero. 2 of 5 items give 0.4.
    /// </summary>
    protected override float updateObjectiveProgress() => (float)collectCount / Math.Max(1, needed);
    protected override (string text, Color color) counterNote => pickedUpNote;
    protected override void updateTopCounter() => writeTopCounter(Count(takenCount, needed));
}
