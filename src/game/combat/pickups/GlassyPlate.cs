namespace Grimsquad.Combat;

/// <summary>
/// Makes the dark plate of a display glassy while an enemy stands behind it or goods for an objective lie there. It stays dark enough for
/// its texts, which are needed most in a fight.
/// </summary>
public sealed class GlassyPlate : Element
{
    private const float FadeSeconds = 0.2f, StaySeconds = 1;

    /// <summary>Half the size of a body on the screen, in canvas units.</summary>
    private static readonly Vector2 Body = new(30, 60);

    /// <summary>The share of the alpha that is left.</summary>
    private const float Thin = 0.65f;

    /// <summary>Enemies count within this many metres of the player, which is as far as the upper corners of the picture.</summary>
    private const float Reach = 28;

    /// <summary>Frames between two looks at the fight.</summary>
    private const int LookFrames = 8;

    /// <summary>What no plate should hide: the places on the screen in pixels, and the sizes. All plates share the list.</summary>
    private static readonly SceneValue<List<(Vector2 place, float size)>> ThingsOfScene = new(static () => []);
    private static List<(Vector2 place, float size)> Things => ThingsOfScene.value;
    private static readonly List<ObjectInfo> Near = [];
    private static readonly SceneValue<int> _listedIn = new(static () => -LookFrames);

    /// <summary>Returns whether the player is reading it, so that it has to stay as it is.</summary>
    public Func<bool>? isRead;

    private Graphic _plate = null!;
    private float _left = 1, _full;
    private float _thinUntil;

    /// <summary>Whether an enemy or an item is behind it, or was a moment ago.</summary>
    public bool isThin => Time.now < _thinUntil;

    protected override void Awake()
    {
        _plate = Get<Graphic>()!;
        _full = _plate.color.a;
    }

    protected override void LateUpdate()
    {
        ListThings();
        if (isRead?.Invoke() == true)
            _thinUntil = 0;
        else if (IsOverSomething())
            _thinUntil = Time.now + StaySeconds;
        _left = Motion.Approach(_left, isThin ? Thin : 1, FadeSeconds);
        _plate.color = _plate.color.WithAlpha(_full * _left);
    }

    private static void ListThings()
    {
        if (Time.frame < _listedIn.value + LookFrames)
            return;
        _listedIn.value = Time.frame;
        Things.Clear();
        if (Fight.leader is not { } player || Camera.main is not { } eye)
            return;
        LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, Reach, HealthType.TYPE_HOSTILE, Near);
        foreach (var infected in Near)
            Add(infected.obj.transform, infected.healthHandler!.giantScale);
        foreach (var item in CollectHandler.shown)
        {
            if (item is { isCarried: true, isCollected: false })
                Add(item.transform, 0.5f);
        }

        void Add(Transform thing, float size)
        {
            var place = eye.WorldToScreen(thing.position + new Vector3(0, size, 0));
            Things.Add((new Vector2(place.X, place.Y), size));
        }
    }

    private bool IsOverSomething()
    {
        var (plate, scale) = (rectTransform.screenRect, canvas?.scale ?? 1);
        foreach (var (place, size) in Things)
        {
            var body = Body * size * scale;
            if (place.X > 0 && place.X < Screen.width && place.Y < Screen.height + body.Y && plate.Grow(body.X, body.Y).Contains(place))
                return true;
        }
        return false;
    }
}
