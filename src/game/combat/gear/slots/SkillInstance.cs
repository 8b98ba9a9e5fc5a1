namespace Grimsquad.Combat;

/// <summary>One use of a piece of gear that still counts against its slot.</summary>
public sealed class SkillInstance
{
    public float timestamp;
    public SceneObject? skillObject;

    /// <summary>When it became the next to come back, and how long that takes; -1 while another one is before it.</summary>
    public float tempStamp = -1, ownCooldown = -1;
}
