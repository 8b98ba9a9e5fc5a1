namespace Grimsquad.Combat;

/// <summary>
/// Makes the large machine on its object, which stands on the ground, partly transparent while it hides the player or an enemy near him.
/// It becomes solid again when it is disabled, for example to fly off.
/// </summary>
public sealed class YieldingMachine : Component
{
    private const float Clarity = 0.5f, FadeSeconds = 0.3f, LookSeconds = 0.15f;

    /// <summary>Seconds for which it stays transparent after it last hid somebody. Otherwise it would come and go in a fight.</summary>
    private const float StaySeconds = 3;

    /// <summary>Enemies within this many metres of the player matter. Those further away appear as silhouettes.</summary>
    private const float Reach = 9;

    /// <summary>
    /// Metres of ground that its hull hides: from its middle to behind it as the camera sees it, and to each side. The tail is too thin to
    /// hide anybody.
    /// </summary>
    private const float Behind = 4.5f, Aside = 2.5f;

    private readonly List<ObjectInfo> _near = [];
    private Figure _figure = null!;
    private float _nextLook, _neededUntil;

    protected override void Start() => _figure = Get<Figure>()!;

    protected override void Update()
    {
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookSeconds;
            if (Fight.Instance?.player is { } player && Camera.main is { } eye && HidesFight(player.transform.position, eye))
                _neededUntil = Time.now + StaySeconds;
        }
        _figure.clarity = Motion.Approach(_figure.clarity, Time.now < _neededUntil ? Clarity : 0, FadeSeconds);
    }

    protected override void OnDisable() => Get<Figure>()?.clarity = 0;

    private bool HidesFight(Vector3 player, Camera eye)
    {
        var ahead = Vector3.Normalize(eye.transform.forward with { Y = 0 });
        if (Hides(player, ahead))
            return true;
        if (Vector3.Distance(player, transform.position) > Reach + Behind)
            return false;
        foreach (var enemy in LevelInfo.Instance?.getAliveObjectsInArea(player, Reach, HealthType.TYPE_HOSTILE, _near) ?? [])
        {
            if (Hides(enemy.obj.transform.position, ahead))
                return true;
        }
        return false;
    }

    private bool Hides(Vector3 place, Vector3 ahead)
    {
        var way = place - transform.position;
        return Vector3.Dot(way, ahead) is > 0 and < Behind && MathF.Abs(Vector3.Dot(way, new Vector3(ahead.Z, 0, -ahead.X))) < Aside;
    }
}
