namespace Grimsquad.Combat;

/// <summary>Whose side somebody is on. Nobody's bullets hurt their own.</summary>
public enum HealthType
{
    TYPE_NONE = 0,
    TYPE_HOSTILE = 1,
    TYPE_NEUTRAL = 2,
    TYPE_FRIENDLY = 3,
}
