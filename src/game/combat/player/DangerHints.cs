namespace Grimsquad.Combat;

/// <summary>Explains dangers on the ground while the player has them before him: fire, and the light in which enemies see him.</summary>
public sealed class DangerHints : Component
{
    /// <summary>Metres from the player within which he gets the hint about fire, and those within which it stays.</summary>
    private const float FireComes = 8, FireStays = 11;

    /// <summary>The same for the light, which has to fall towards him at first, within some degrees.</summary>
    private const float LightComes = 10, LightStays = 14, Towards = 45;

    private readonly List<ObjectInfo> _near = [];

    protected override void Start()
    {
        if (Get<Hints>() is not { } hints)
            return;
        hints.Add(new("DANGER_FIRE", () => IsFireWithin(FireComes)) { isTrue = () => IsFireWithin(FireStays), helpsNow = true });
        hints.Add(new("DANGER_SIGHT", () => IsLightWithin(LightComes, Towards)) { isTrue = () => IsLightWithin(LightStays, 180) });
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
    /// <param name="most">Degrees by which the enemy may look past him.</param>
    private bool IsLightWithin(float reach, float most)
    {
        if (LevelInfo.Instance is not { } around || around.isInCombat())
            return false;
        around.getAliveObjectsInArea(transform.position, reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var info in _near)
        {
            var enemy = info.obj.transform;
            if (info.obj.Get<WanderingAIAction>() is { fieldOfViewImage.activeSelf: true }
                && MathF.Abs(Headings.Between(enemy.heading, Headings.Of(transform.position - enemy.position))) <= most)
                return true;
        }
        return false;
    }
}
