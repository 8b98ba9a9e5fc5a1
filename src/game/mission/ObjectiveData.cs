namespace Grimsquad.Missions;

/// <summary>An objective of a mission, and its object while the mission is played.</summary>
public sealed class ObjectiveData
{
    public SceneObject? ObjectiveGameObject;
}
