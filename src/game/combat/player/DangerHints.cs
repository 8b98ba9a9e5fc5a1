namespace Grimsquad.Combat;

/// <summary>Explains dangers on the ground while the player has them before him: fire, and the light in which enemies see him.</summary>
public sealed class DangerHints : Component
{
    /// <summary>Metres from the player within which he gets the hint about fire, and those within which it stays.</summary>
    private const float FireComes = 8, FireStays = 11;

    /// <summary>The same for the light. It is explained as soon as he can see one.</summary>
    private const float LightComes = 13, LightStays = 16;

    private readonly List<ObjectInfo> _near = [];

    protected override void Start()
    {
        if (Get<Hints>() is not { } hints)
            return;
        hints.Add(new("DANGER_FIRE", () => IsFireWithin(FireComes)) { isTrue = () => IsFireWithin(FireStays), helpsNow = true });
        hints.Add(new("DANGER_SIGHT", () => IsLightWithin(LightComes)) { isTrue = () => IsLightWithin(LightStays), helpsNow = true });
    }

    private bool IsFireWithin(float reach)
    {
        foreach (var fire in AreaDamage.shown)
        {
            if (Vector3.Distance(fire.transform.position, transform.position) < reach)
                return true;
        }
        return false;
    }

    /// <summary>Whether an enemy near the player could still notice him. In a fight it is too late for advice.</summary>
    private bool IsLightWithin(float reach)
    {
        if (LevelInfo.Instance is not { } around || around.isInCombat())
            return false;
        around.getAliveObjectsInArea(transform.position, reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var info in _near)
        {
            if (info.obj.Get<WanderingAIAction>() is { fieldOfViewImage.activeSelf: true })
                return true;
        }
        return false;
    }
}
