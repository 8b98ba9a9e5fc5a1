namespace Grimsquad.Combat;

/// <summary>
/// Explains dangers on the ground while the player has them before him: fire and, until his first kill, the light in which enemies see him.
/// </summary>
public sealed class DangerHints : Component
{
    /// <summary>Metres from the player within which he gets the hint about fire, and those within which it stays.</summary>
    private const float FireComes = 8, FireStays = 11;

    protected override void Start()
    {
        if (Get<Hints>() is not { } hints)
            return;
        hints.Add(new("DANGER_FIRE", () => IsFireWithin(FireComes)) { isTrue = () => IsFireWithin(FireStays), helpsNow = true });
        // If he is noticed while he reads it, it says why.
        hints.Add(new("DANGER_SIGHT", () => !hasKilled && LevelInfo.Instance?.isInCombat() == false && IsLightInPicture())
            { isTrue = static () => !hasKilled, helpsNow = true });
    }

    private static bool hasKilled => GameData.Instance.run.data.tally.kills > 0;

    private bool IsFireWithin(float reach)
    {
        foreach (var fire in AreaDamage.shown)
        {
            if (Vector3.Distance(fire.transform.position, transform.position) < reach)
                return true;
        }
        return false;
    }

    /// <summary>Whether the player sees the light of an enemy. In a fight there is none.</summary>
    private bool IsLightInPicture()
    {
        foreach (var light in GroundFan.shown)
        {
            if (light.Get<SightLight>() is { isLit: true } && PictureEdge.Encloses(transform.position, light.transform.position, margin: 0))
                return true;
        }
        return false;
    }
}
