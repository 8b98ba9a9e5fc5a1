namespace Grimsquad.Combat;

/// <summary>
/// Explains dangers on the ground while the player has them before him: fire, and the light in which enemies see him.
/// </summary>
public sealed class DangerHints : Component
{
    /// <summary>Metres from the player within which he gets the hint about fire, and those within which it stays.</summary>
    private const float FireComes = 8, FireStays = 11;

    /// <summary>Metres inside the picture that the middle of a light has to be, and the least length of a light that is noticed.</summary>
    private const float Inside = 2, LeastLength = 4;

    /// <summary>Seconds for which the hint stays after the lights went out. If the player was just noticed, it says why.</summary>
    private const float Afterwards = 2;

    private float _lightSeenAt;

    protected override void Start()
    {
        if (Get<Hints>() is not { } hints)
            return;
        hints.Add(new("DANGER_FIRE", () => IsFireWithin(FireComes)) { isTrue = () => IsFireWithin(FireStays), helpsNow = true });
        hints.Add(new("DANGER_SIGHT", IsLightInPicture) { isTrue = WasLightInPicture, helpsNow = true });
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

    private bool WasLightInPicture()
    {
        if (IsLightInPicture())
            _lightSeenAt = Time.now;
        return Time.now < _lightSeenAt + Afterwards;
    }

    /// <summary>Whether the player can't overlook the light of an enemy. In a fight there is none.</summary>
    private bool IsLightInPicture()
    {
        foreach (var light in GroundFan.shown)
        {
            int ahead = light.rays.Length / 2;
            float length = light.rays[ahead];
            var middle = light.transform.position + light.DirectionOf(ahead) * (length / 2);
            if (length >= LeastLength && light.Get<SightLight>() is { isLit: true }
                && PictureEdge.Encloses(transform.position, middle, margin: -Inside))
                return true;
        }
        return false;
    }
}
