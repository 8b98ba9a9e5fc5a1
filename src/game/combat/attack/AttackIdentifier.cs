using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Names the card behind the attacks of its object; kills count for it.</summary>
public sealed class AttackIdentifier : Component
{
    public Skill AttackSkillId = null!;
}
