namespace Grimsquad.Combat;

/// <summary>
/// Explains dangers while the player has them before him: fire, the light in which enemies see him, and a crowd in which he stands still.
/// </summary>
public sealed class DangerHints : Component
{
    /// <summary>Metres from the player within which he gets the hint about fire, and those within which it stays.</summary>
    private const float FireComes = 8, FireStays = 11;

    /// <summary>
    /// In metres: how far ahead the middle of a light is at most, how far inside the picture, and the least length of a light that the
    /// player notices.
    /// </summary>
    private const float LightAhead = 12, Inside = 2, LeastLength = 4;

    /// <summary>Seconds for which the player has to see a light before he gets the hint, and for which the hint stays after that.</summary>
    private const float Noticed = 0.7f, Afterwards = 3;

    /// <summary>The blows after which a player who hasn't moved by this many metres meanwhile counts as standing still.</summary>
    private const int ManyBlows = 4;
    private const float Steps = 1;

    /// <summary>Seconds without a blow after which they are counted anew, and the number of enemies that are a crowd.</summary>
    private const float Respite = 3;
    private const int Crowd = 3;

    private readonly Sightlines _sightlines = new();

    /// <summary>The enemy whose light the player has seen last.</summary>
    private HealthHandler? _watcher;
    private float _lightSeenAt, _darkAt;
    private Vector3 _struckAt;
    private float _lastBlow;
    private int _blows;

    protected override void Start()
    {
        if (Get<Hints>() is not { } hints)
            return;
        hints.Add(new("DANGER_FIRE", () => IsFireWithin(FireComes))
            { isTrue = () => IsFireWithin(FireStays), helpsNow = true, missions = 10 });
        hints.Add(new("DANGER_SIGHT", IsLightNoticed) { isTrue = WasLightAhead, missions = 2 });
        hints.Add(new("PLAYER_ROOTED", IsRooted) { helpsNow = true });
        Get<HealthHandler>()!.wasHit += CountBlows;
    }

    private bool IsRooted() => _blows >= ManyBlows && Time.now < _lastBlow + Respite && Fight.throng.Count(Zone.Brawl) >= Crowd
        && Vector3.Distance(transform.position, _struckAt) < Steps;

    private void CountBlows(in HitReport report)
    {
        if (report is not { lost: > 0, hit.means: Means.Blow })
            return;
        if (Vector3.Distance(transform.position, _struckAt) >= Steps || Time.now >= _lastBlow + Respite)
            (_struckAt, _blows) = (transform.position, 0);
        _blows++;
        _lastBlow = Time.now;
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

    private bool IsLightNoticed()
    {
        if (FindLightAhead() == null)
            _darkAt = Time.now;
        return Time.now >= _darkAt + Noticed;
    }

    private bool WasLightAhead()
    {
        if (FindLightAhead() is { } light)
            (_watcher, _lightSeenAt) = (light.sceneObject.GetInParents<HealthHandler>(), Time.now);
        return _watcher?.isDead() == false && Time.now < _lightSeenAt + Afterwards
            && Fight.throng.Count(Zone.Brawl) == 0; // with enemies that close, it comes too late
    }

    /// <summary>Returns an enemy's light that the player can't overlook and could walk into. In a fight there is none.</summary>
    private SightLight? FindLightAhead()
    {
        var player = transform.position;
        foreach (var light in GroundFan.shown)
        {
            int ahead = light.rays.Length / 2;
            float length = light.rays[ahead];
            var middle = light.transform.position + light.DirectionOf(ahead) * (length / 2);
            if (length >= LeastLength && light.Get<SightLight>() is { isLit: true } sight && Vector3.Distance(player, middle) < LightAhead
                && PictureEdge.Encloses(player, middle, margin: -Inside)
                && Camera.main is { } eye && !_sightlines.AreObstructed(middle, eye.transform.position, byHouses: true))
                return sight;
        }
        return null;
    }
}
