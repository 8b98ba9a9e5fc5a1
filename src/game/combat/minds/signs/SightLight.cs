namespace Grimsquad.Combat;

/// <summary>
/// Lights the ground that an enemy sees, up to walls and water. It is lit only while that helps the player to stay unnoticed: near him,
/// and until somebody fights him.
/// </summary>
public sealed class SightLight : Component
{
    /// <summary>Metres from the player to the enemy within which the light is shown.</summary>
    private const float NearPlayer = 15;

    private const float FadeSeconds = 0.3f, LookPause = 0.1f;

    // In metres: the walkable ground ends at most this far before a wall or the water, and the steps in which its end is searched.
    private const float Margin = 0.7f, Step = 0.5f;

    public GroundFan fan = null!;

    /// <summary>How far the enemy sees, in metres.</summary>
    public float distance = 9;

    private bool _isWanted;
    private float _nextLook;

    /// <summary>Whether the light is at its full strength.</summary>
    public bool isLit => sceneObject.activeInHierarchy && fan.alpha == 1;

    protected override void OnEnable() => (fan.alpha, _isWanted, _nextLook) = (0, false, 0);

    protected override void Update()
    {
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookPause;
            _isWanted = LevelInfo.Instance is { } around && Fight.leader is { } player
                && Vector3.Distance(player.transform.position, transform.position) < NearPlayer && !around.isInCombat();
            if (_isWanted)
                MeasureRays(LevelInfo.Instance!);
        }
        fan.alpha = Motion.ApproachInGame(fan.alpha, _isWanted ? 1 : 0, FadeSeconds);
    }

    private void MeasureRays(LevelInfo around)
    {
        var eye = transform.position with { Y = 0 };
        for (int i = 0; i < fan.rays.Length; i++)
        {
            var way = fan.DirectionOf(i);
            fan.rays[i] = FindShore(eye, way, around.MeasureSight(eye, way, distance));
        }
    }

    /// <summary>Returns the distance at which a ray reaches water, or its length. Things on the ground don't end it.</summary>
    private static float FindShore(Vector3 from, Vector3 way, float length)
    {
        if (!Navigation.Raycast(from, from + way * length, out var end))
            return length;
        for (float reach = Vector3.Distance(from, end with { Y = 0 }); reach < length; reach += Step)
        {
            if (!Navigation.TryNearest(from + way * reach, Margin, out _))
                return reach - Step;
        }
        return length;
    }
}
