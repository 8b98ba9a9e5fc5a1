using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Some of the dead carry something. Kill them, and bring as many of those things as there is time for before they are gone.</summary>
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

/// <summary>The same with presents.</summary>
public sealed class GatherPresentsLiveEvent : GatherItemsLiveEvent
{
    public override string GetSpecialEventStartDescription() => Lines(string.Format(Localizer.text("LIVE_EVENT_KILLING_GIFTS_GOAL_ALONE"), currentSpecialEventGoal));
}
