namespace Grimsquad.Combat;

/// <summary>What the registry of the fight tells about status effects, which it doesn't know itself.</summary>
public static class StatusEffects
{
    extension(ObjectInfo info)
    {
        public StatusEffectHandler? statusEffectHandler => info.obj.Get<StatusEffectHandler>();
    }
}
