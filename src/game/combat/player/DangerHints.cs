namespace Grimsquad.Combat;

/// <summary>
/// Explains dangers on the ground while the player has them before him: fire and, until his first kill, the light in which enemies see him.
/// </summary>
public sealed class DangerHints : Component
{
    /// <summary>Metres from the player within which he gets the hint about fire, and those within which it stays.</summary>
    private const float FireComes = 8, FireStays = 11;

    /// <summary>Metres from the player within which an enemy's light is sure to be in the picture, and he gets the hint about it.</summary>
    private const float LightComes = 10;

    protected override void Start()
    {
        if (Get<Hints>() is not { } hints)
            return;
        hints.Add(new("DANGER_FIRE", () => IsFireWithin(FireComes)) { isTrue = () => IsFireWithin(FireStays), helpsNow = true });
        hints.Add(new("DANGER_SIGHT", () => isUnnoticed && IsLightWithin(LightComes))
        {
            isTrue = () => isUnnoticed && IsLightWithin(float.MaxValue), helpsNow = true,
        });
    }

    private static bool isUnnoticed => GameData.Instance.run.data.tally.kills == 0 && LevelInfo.Instance?.isInCombat() == false;

    private bool IsFireWithin(float reach)
    {
        foreach (var fire in AreaDamage.shown)
        {
            if (Vector3.Distance(fire.transform.position, transform.position) < reach)
                return true;
        }
        return false;
    }

    /// <summary>Whether the light of an enemy within a distance is shown. In a fight there is none.</summary>
    private bool IsLightWithin(float reach)
    {
        foreach (var light in GroundFan.shown)
        {
            if (light.Get<SightLight>() is { isLit: true } && Vector3.Distance(light.transform.position, transform.position) < reach)
                return true;
        }
        return false;
    }
}
