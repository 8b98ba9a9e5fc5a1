namespace Grimsquad.Combat;

/// <summary>One use of a piece of gear that hasn't been regained yet.</summary>
public sealed class SkillInstance
{
    public float timestamp;
    [ExternalOnly] public SceneObject? skillObject;

    /// <summary>Time when this use became the next to be regained, and seconds until then; -1 while another one is before it.</summary>
    public float tempStamp = -1, ownCooldown = -1;
}
