namespace Grimsquad.Combat;

/// <summary>
/// Makes the dark plate of a display a little clearer while an enemy stands behind it or goods for an objective lie there. It stays dark
/// enough to read the texts on it, also over snow.
/// </summary>
public sealed class SeenThrough : Element
{
    private const float LookSeconds = 0.15f, FadeSeconds = 0.2f, StaySeconds = 1;

    /// <summary>Half the size of a body on the screen, in canvas units.</summary>
    private static readonly Vector2 Body = new(30, 60);

    /// <summary>The share of the alpha that is left.</summary>
    private const float Thin = 0.7f;

    /// <summary>Enemies count within this many metres of the player, which is as far as the upper corners of the picture.</summary>
    private const float Reach = 28;

    private readonly List<ObjectInfo> _near = [];
    private Graphic _plate = null!;
    private float _left = 1, _full;
    private float _nextLook, _thinUntil;

    protected override void Awake()
    {
        _plate = Get<Graphic>()!;
        _full = _plate.color.a;
    }

    protected override void LateUpdate()
    {
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookSeconds;
            if (IsOverSomething())
                _thinUntil = Time.now + StaySeconds;
        }
        _left = Motion.Approach(_left, Time.now < _thinUntil ? Thin : 1, FadeSeconds);
        _plate.color = _plate.color.WithAlpha(_full * _left);
    }

    private bool IsOverSomething()
    {
        if (Fight.Instance?.player is not { } player || Camera.main is not { } eye)
            return false;
        LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, Reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var infected in _near)
        {
            if (Covers(infected.obj.transform, infected.healthHandler!.giantScale, eye))
                return true;
        }
        foreach (var item in CollectHandler.shown)
        {
            if (item is { isCarried: true, isCollected: false } && Covers(item.transform, 0.5f, eye))
                return true;
        }
        return false;
    }

    private bool Covers(Transform thing, float size, Camera eye)
    {
        var (place, body) = (eye.WorldToScreen(thing.position + new Vector3(0, size, 0)), Body * size * (canvas?.scale ?? 1));
        return place.X > 0 && place.X < Screen.width && place.Y < Screen.height + body.Y
            && rectTransform.screenRect.Grow(body.X, body.Y).Contains(new Vector2(place.X, place.Y));
    }
}
