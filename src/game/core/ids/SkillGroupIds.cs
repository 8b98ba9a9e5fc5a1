namespace Grimsquad.Core;

/// <summary>Groups of gear cards.</summary>
public enum SkillGroupIds
{
    GROUP_GRENADES = 0,
    GROUP_WEAPONS,
    GROUP_TURRETS,
    GROUP_SUPERS,
}
