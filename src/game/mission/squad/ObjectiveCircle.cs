namespace Grimsquad.Missions;

/// <summary>Hangs below an objective that has an area, and shows squad-mates the way there. What is made of several parts has one at each.</summary>
public sealed class ObjectiveCircle : Component
{
    private Objective? _objective;

    /// <summary>What is to be done here, while it can be and no other part of it comes first.</summary>
    public Objective? open => _objective is { IsObjectiveActive: true, IsObjectiveCompleted: false } && _objective.underWay == _objective ? _objective : null;

    protected override void Awake() => _objective = transform.parent?.sceneObject.Get<Objective>();
}
