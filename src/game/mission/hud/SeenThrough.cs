using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Fades the dark plate behind a display while an enemy stands there, unless the player is reading it. The text on the plate never fades.
/// </summary>
public sealed class SeenThrough : Element
{
    private const float LookSeconds = 0.15f, FadeSeconds = 0.2f;

    /// <summary>Half the size of a body on the screen, in canvas units.</summary>
    private static readonly Vector2 Body = new(30, 60);

    /// <summary>The share of the plate's alpha that is left. With less, letters are hard to read on snow.</summary>
    private const float Thin = 0.75f;

    /// <summary>Enemies count within this many metres of the player.</summary>
    public float reach = 14;

    /// <summary>Fades only for giants.</summary>
    public bool isForGiants;

    private readonly List<ObjectInfo> _near = [];
    private Graphic _plate = null!;
    private float _left = 1, _full;
    private float _nextLook, _readUntil;
    private bool _isOver;

    /// <summary>Keeps the display from fading for some seconds, because the player reads it.</summary>
    public void Read(float seconds) => _readUntil = Math.Max(_readUntil, Time.now + seconds);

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
            _isOver = IsOverSomebody();
        }
        _left = Motion.Approach(_left, _isOver && Time.now >= _readUntil ? Thin : 1, FadeSeconds);
        _plate.color = _plate.color.WithAlpha(_full * _left);
    }

    private bool IsOverSomebody()
    {
        if (LevelController.Instance?.player is not { } player || Camera.main is not { } eye || transform is not RectTransform plate)
            return false;
        var area = plate.screenRect;
        LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var infected in _near)
        {
            float size = infected.healthHandler!.giantScale;
            if (isForGiants && size == 1)
                continue;
            var (place, body) = (eye.WorldToScreen(infected.obj.transform.position + new Vector3(0, size, 0)),
                Body * size * (canvas?.scale ?? 1));
            bool isInPicture = place.X > 0 && place.X < Screen.width && place.Y < Screen.height + body.Y * (size - 1);
            if (isInPicture && place.X > area.left - body.X && place.X < area.right + body.X
                && place.Y > area.bottom - body.Y && place.Y < area.top + body.Y)
                return true;
        }
        return false;
    }
}
