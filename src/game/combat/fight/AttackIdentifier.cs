using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Names the card to which kills by this object's attacks are credited.</summary>
public sealed class AttackIdentifier : Component
{
    public Skill AttackSkillId = null!;
}
