using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// The progress and name of an objective's area, above the far side of its ring. While the player is inside, or if no other objective is
/// open, the list is enough, so only progress that the list doesn't show is left.
/// The banner never covers anything important. It stays on the screen, clear of the displays at the top and bottom, and is hidden where it
/// would cover the squad or the area's middle, or would end up far from its area. It is transparent over fights near the player, and hidden
/// behind the banner of the next area.
/// </summary>
public sealed class AreaBanner : Element
{
    private const float FadeSeconds = 0.2f;

    /// <summary>Metres between the ring and the banner, so that people inside the ring aren't covered.</summary>
    private const float Gap = 1;

    /// <summary>How close the squad and the area's middle can come to the banner's middle before it is hidden, in canvas units.</summary>
    private static readonly Vector2 Room = new(130, 90);

    /// <summary>
    /// Distance to the top of the screen, in canvas units. Further up the banner leaves the screen together with its area.
    /// </summary>
    private const float Top = 225;

    /// <summary>
    /// Distance to keep below the list of objectives, for banners left of <see cref="ListEdge"/>. Within <see cref="ListWay"/> of that
    /// edge the banner moves down gradually.
    /// </summary>
    private const float List = 70, ListEdge = 620, ListWay = 140;

    /// <summary>Distance to the left and right edges of the screen.</summary>
    private const float Side = 210;

    /// <summary>Distance to the bottom of the screen. Further down the banner leaves the screen together with its area.</summary>
    private const float Bottom = 330;

    /// <summary>How much further from its area than usual the banner can be before it is hidden.</summary>
    private const float Leash = 60;

    /// <summary>Opacity over a fight, and seconds until the banner is opaque again.</summary>
    private const float Thin = 0.25f, ThinSeconds = 0.8f;

    private const float LookSeconds = 0.15f;

    /// <summary>
    /// Like <see cref="Room"/>, but for enemies. It reaches further down, because damage numbers appear well above their heads.
    /// </summary>
    private static readonly Vector2 FightRoom = new(165, 110);
    private const float FightBelow = 50;

    public AreaObjective area = null!;

    /// <summary>Shown as soon as there is progress.</summary>
    public Bar progress = null!;
    public Group label = null!;

    private float _nextLook, _thinUntil;
    private Group _group = null!;
    private Follower _follower = null!;
    private RectTransform? _list;
    private bool _isAstray, _isFollowed;

    public static void Add(AreaObjective area)
    {
        float away = (area.areaSpecificData.AreaRadius + Gap) * 0.7f;
        area.objectiveProgressParent = LevelController.Instance!.displays.canvas!.AddRect("Area", Place.Center(0, 0, 240, 24), widget =>
        {
            widget.Add<Follower>(follower => (follower.target, follower.offset) = (area.transform, new Vector3(away, 0, away)));
            var banner = widget.Add<AreaBanner>(banner => banner.area = area);
            var plate = widget.AddPlate("Name", Place.Center(0, -30, 200, 44));
            (area.ingameTextHandler!.textBase, area.ingameTextHandler.targetText) =
                (plate, plate.AddText("", Lettering.StrongSmall, Place.Center(0, 0)));
            banner.label = plate.Add<Group>();
            banner.progress = area.objectiveProgressFill = widget.AddBar(0, Look.Lamp, Place.Center(0, 6, 200, 14), Look.Plate);
        });
    }

    protected override void Awake() => (_group, _follower) = (sceneObject.GetOrAdd<Group>(), Get<Follower>()!);

    protected override void Start() => _list = Scenes.Find<ObjectivesTracker>()?.transform as RectTransform;

    /// <summary>Moves the banner from its place over the area to where it can be read.</summary>
    protected override void Arrange()
    {
        if (canvas is not { scale: var scale })
            return;
        var screen = new Vector2(Screen.width, Screen.height) / scale;
        Vector3 natural = rectTransform.position, place = natural / scale;
        if (place.X > -Side && place.X < screen.X + Side)
            place.X = Math.Clamp(place.X, Side, screen.X - Side);
        float highest = FindHighest(place.X, screen, scale);
        if (place.Y > highest && place.Y < screen.Y + Top)
            place.Y = highest;
        else if (place.Y < Bottom && place.Y > -Bottom)
            place.Y = Bottom;
        rectTransform.position = place * scale;
        if (Camera.main is { } eye && _follower.target is { } middle)
        {
            var center = eye.WorldToScreen(middle.position) with { Z = 0 };
            _isAstray = Vector3.Distance(place * scale, center) > Vector3.Distance(natural, center) + Leash * scale;
        }
    }

    /// <summary>Returns the highest place at which no display covers the banner, in canvas units.</summary>
    private float FindHighest(float x, Vector2 screen, float scale)
    {
        float highest = screen.Y - Top;
        if (!_list.IsAlive())
            return highest;
        float belowList = Math.Min(highest, _list.screenRect.bottom / scale - List);
        return float.Lerp(highest, belowList, Math.Clamp(1 + (ListEdge - x) / ListWay, 0, 1));
    }

    protected override void LateUpdate()
    {
        if (LevelController.Instance is not { player: not null } level || Camera.main is not { } eye || canvas == null)
            return;
        bool isNeeded = MissionController.Instance is { areSeveralOpen: true } && area.isLeaderOutside;
        progress.sceneObject.SetActive(progress.value > 0 && (isNeeded || area.hasOwnProgress));
        label.alpha = isNeeded ? 1 : 0;
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookSeconds;
            if (HidesFight(eye))
                _thinUntil = Time.now + ThinSeconds;
            _isFollowed = IsFollowed();
        }
        bool isCovering = CoversSquad(level, eye) || _follower.target is { } middle && Covers(middle, eye, Room);
        _group.alpha = Motion.Approach(_group.alpha,
            isCovering || _isAstray || _isFollowed ? 0 : Time.now < _thinUntil ? Thin : 1, FadeSeconds);
    }

    /// <summary>Whether the banner of a later area is in the same place.</summary>
    private bool IsFollowed()
    {
        var all = rectTransform.parent!;
        for (int i = rectTransform.siblingIndex + 1; i < all.childCount; i++)
        {
            if (!all[i].sceneObject.activeSelf || all[i].sceneObject.Get<AreaBanner>() is not { } next)
                continue;
            var way = (next.rectTransform.position - rectTransform.position) / canvas!.scale;
            if (MathF.Abs(way.X) < Room.X * 2 && MathF.Abs(way.Y) < Room.Y)
                return true;
        }
        return false;
    }

    private bool CoversSquad(LevelController level, Camera eye)
    {
        var squad = level.squad.all;
        for (int i = 0; i < squad.Count; i++)
        {
            if (Covers(squad[i].transform, eye, Room))
                return true;
        }
        return false;
    }

    private bool HidesFight(Camera eye)
    {
        foreach (var infected in Fight.throng.all)
        {
            if (Covers(infected.obj.transform, eye, FightRoom, FightBelow))
                return true;
        }
        return false;
    }

    private bool Covers(Transform who, Camera eye, Vector2 room, float below = 0)
    {
        var way = (eye.WorldToScreen(who.position + Vector3.UnitY) - rectTransform.position) / canvas!.scale;
        return MathF.Abs(way.X) < room.X && MathF.Abs(way.Y + below) < room.Y;
    }
}
