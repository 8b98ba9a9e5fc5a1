namespace Grimsquad.Combat;

/// <summary>The side that somebody is on. Bullets don't hurt their own side.</summary>
public enum HealthType
{
    TYPE_NONE = 0,
    TYPE_HOSTILE = 1,
    TYPE_NEUTRAL = 2,
    TYPE_FRIENDLY = 3,
}
