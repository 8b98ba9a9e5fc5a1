namespace Grimsquad.Missions;

/// <summary>Something to do in a mission. It stands on an object of its own.</summary>
public abstract class Objective : Component
{
    /// <summary>It can be done now; the player has begun; it is done.</summary>
    public event Action? ObjectiveActivatedEvent, ObjectiveStartedEvent, ObjectiveCompletedEvent;

    /// <summary>The radius of its area; 0 without one.</summary>
    public virtual float GetIndicatorRange() => 0;

    protected void RaiseActivated() => ObjectiveActivatedEvent?.Invoke();
    protected void RaiseStarted() => ObjectiveStartedEvent?.Invoke();
    protected void RaiseCompleted() => ObjectiveCompletedEvent?.Invoke();
}
