using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>
/// Kill the enemies that carry items, and collect as many of the items as possible before the time is over. They disappear after a while.
/// </summary>
public class GatherItemsLiveEvent : CountdownMode
{
    public Template objectToGather = null!;

    private FadingPickups _items = null!;
    private int itemsGathered;

    public override int GetScore() => itemsGathered;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        _items = new FadingPickups(objectToGather, this, Gather);
        Action<SceneObject> leave = Leave;
        SpawnerUtils.EnemySpawned += enemy =>
        {
            if (enemy.Get<XmasPresentMark>() != null)
                enemy.Get<HealthHandler>()?.addOnDeathCallback(leave);
        };
    }

    private void Gather()
    {
        if (IsObjectiveActive && !IsObjectiveCompleted)
            itemsGathered++;
    }

    private void Leave(SceneObject carrier)
    {
        if (IsObjectiveActive)
            _items.Drop(carrier.transform.position);
    }
}

/// <summary>The same mode with presents.</summary>
public sealed class GatherPresentsLiveEvent : GatherItemsLiveEvent
{
    public override string GetSpecialEventStartDescription() =>
        Lines(string.Format(Localizer.text("LIVE_EVENT_KILLING_GIFTS_GOAL_ALONE"), currentSpecialEventGoal));
}
