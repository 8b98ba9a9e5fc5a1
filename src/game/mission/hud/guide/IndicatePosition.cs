using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Leads the player along a way, and shows the distance to its end. It points to the next of the <see cref="WayMarks"/>, and turns slowly.
/// While enemies are near it is smaller and shows no distance. It hovers beyond places that are about to be struck, and is nearly clear
/// where it would still cover one of them or a squad-mate.
/// </summary>
public sealed class IndicatePosition : GroundPointer
{
    private const float DefaultDelay = 0.75f;

    /// <summary>It points along the next Ahead metres of the way, and disappears this many metres from the end.</summary>
    private const float Ahead = 6, Near = 2.45f;

    /// <summary>Beside a wall it points along fewer metres, so that it leads around the corner instead of into the house.</summary>
    private const float AheadAtCorner = 2;

    /// <summary>The share of a turn that is left after a second, and the degrees from which on it has yet to turn to its way.</summary>
    private const float TurnLeft = 0.02f, Turning = 30;

    private const float GrowSeconds = 0.4f, RowSeconds = 0.3f, ClearSeconds = 0.15f;

    /// <summary>
    /// Its alpha where it covers somebody: a friend who stands in a circle around a place a little nearer to the camera.
    /// </summary>
    private const float Clear = 0.25f;
    private const float CoveredRadius = 1.1f, CoveredOffset = 0.8f;

    /// <summary>Its distance from the player, and half of its own length, in metres.</summary>
    private const float Reach = 2.75f, Radius = 0.7f;

    /// <summary>The distance is shown only from this many metres on.</summary>
    private const float WorthTelling = 12, LookSeconds = 0.25f;

    /// <summary>Its size while the player fights.</summary>
    private const float SizeInFight = 0.65f;

    /// <summary>The distance between two rows, and the number of rows that it makes way for a danger.</summary>
    private const float RowLength = 1.9f;
    private const int MostRows = 2;

    /// <summary>The offset from the arrow to its distance. Where that would cover something, it is turned round.</summary>
    private static readonly Vector3 Below = new(-1, 0, -1);

    /// <summary>Hides the distance while a tutorial shows its keys around the player.</summary>
    public static ref bool isSilent => ref IsSilent.value;

    private static readonly SceneValue<bool> IsSilent = new();

    public MeshRenderer arrowImage = null!;

    /// <summary>Arrows that point nearly the same way hover one behind the other. Row 0 is the nearest to the player.</summary>
    public int row;

    private Objective? _objective;
    private bool shouldIndicate, _isTurning, _isInTheWay, _isFight, _hasRoom, _coversFriend;
    private float _delay = DefaultDelay, _size = 1, _nextLook, _farther, _heading;
    private int _told, _rowsAway;
    private SceneObject? _plate;
    private Group _clarity = null!;
    private Text _distance = null!;
    private Follower _place = null!;

    protected override float appearDelay => _delay;
    protected override float reach => (MathF.Abs(MathF.Sin(3 * Time.now)) + Reach) * 0.5f + _farther;
    protected override float glideSeconds => 0.15f;

    /// <summary>Its heading as seen from the player; null while it points at nothing.</summary>
    public float? heading => isIndicating && player.IsAlive() ? Headings.Of(transform.position - player.transform.position) : null;

    /// <summary>The way along which it leads. The caller keeps it up to date.</summary>
    public GuidedWay way { get; } = new();

    /// <summary>
    /// True while marks show its way. Of several arrows that point the same way, only the first has marks. They wait until it has turned.
    /// </summary>
    public bool showsWay => isIndicating && row == 0 && !_isTurning;

    /// <summary>
    /// Leads to another objective, or to none. The arrow disappears and comes back where it points to the new one, instead of turning there.
    /// </summary>
    public void LeadTo(Objective? objective)
    {
        if (objective == _objective)
            return;
        (_objective, shouldIndicate) = (objective, false);
        sceneObject.SetActive(false);
        if (objective == null)
            return;
        SetArrowColor(objective.ObjectiveColor);
        sceneObject.SetActive(true);
    }

    public void SetArrowColor(Color color) => arrowImage.tint = color;
    public void SetShouldIndicate(bool should) => shouldIndicate = should;

    public void SetIndicatorDelay(float delay) => _delay = delay;
    public void ResetIndicatorDelay() => _delay = DefaultDelay;

    protected override void Awake()
    {
        base.Awake();
        _plate = LevelController.Instance?.displays.canvas?.AddPlate("Distance", Place.Center(0, 0, 92, 36), plate =>
        {
            _distance = plate.AddText("", Lettering.Small, Place.Center(0, 0), Look.Bone);
            _clarity = plate.Add<Group>();
            _place = plate.Add<Follower>(follower => (follower.target, follower.offset) = (transform, Below));
        });
        _plate?.SetActive(false);
    }

    protected override void Update()
    {
        _farther = Motion.Approach(_farther, (row + _rowsAway) * RowLength, RowSeconds);
        base.Update();
        if (Time.now >= _nextLook && player.IsAlive())
        {
            _nextLook = Time.now + LookSeconds;
            _isFight = Fight.throng.Count(Zone.Street) > 0;
            _rowsAway = CountStruckRows(player.transform.position);
            _isInTheWay = GroundSigns.IsStruck(transform.position, Radius) || CoversFriend(transform.position);
            TellDistance();
        }
        _size = Motion.Approach(_size, _isFight ? SizeInFight : 1, GrowSeconds);
        arrowImage.transform.localScale = new Vector3(_size);
        arrowImage.alpha = Motion.Approach(arrowImage.alpha, _isInTheWay ? Clear : 1, ClearSeconds);
    }

    protected override void LateUpdate()
    {
        if (_plate is not { isDestroyed: false, activeSelf: true })
            return;
        var room = (RectTransform)_plate.transform;
        _hasRoom = !_coversFriend && SignOrder.HasRoom(room, SignRank.Way, room.size);
        _clarity.alpha = _hasRoom ? SignOrder.Fade(_clarity.alpha, isSeen: true) : 0;
    }

    /// <summary>Returns how many rows farther out it has to hover so that nothing is about to strike there.</summary>
    private int CountStruckRows(Vector3 center)
    {
        var ahead = Headings.ToDirection(_heading);
        float away = Reach / 2 + row * RowLength;
        int rows = 0;
        for (; rows < MostRows && away + RowLength < way.left && GroundSigns.IsStruck(center + ahead * away, Radius); rows++)
            away += RowLength;
        return rows;
    }

    private bool CoversFriend(Vector3 place)
    {
        using var covered = Nearby.Find(BeforeCamera(place), CoveredRadius, HealthType.TYPE_FRIENDLY);
        foreach (var friend in covered)
        {
            if (friend.obj != player)
                return true;
        }
        return false;
    }

    /// <summary>Where somebody stands whose body is at a place of the picture.</summary>
    private static Vector3 BeforeCamera(Vector3 place) =>
        Camera.main is { } eye ? place - Headings.ToDirection(Headings.Of(eye.transform.forward)) * CoveredOffset : place;

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_plate.IsAlive())
            _plate.SetActive(false);
    }

    protected override void OnDestroy()
    {
        SceneObject.Destroy(_plate);
    }

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (!shouldIndicate || !player.IsAlive())
            return false;
        var place = player.transform.position;
        way.Follow(place);
        if (way.left < Near)
            return false;
        // Steps aside don't turn it, except near the end
        var start = Vector3.Lerp(place, way.At(way.left).point, Math.Clamp(way.left / Ahead - 1, 0, 1));
        float ahead = Headings.Of(way.At(way.left - Ahead).point - start);
        if (Navigation.Raycast(place, place + Headings.ToDirection(ahead) * Reach, out _))
            ahead = Headings.Of(way.At(way.left - AheadAtCorner).point - place);
        _isTurning = isIndicating && MathF.Abs(Headings.Between(_heading, ahead)) > Turning;
        _heading = isIndicating ? _heading + Headings.Between(_heading, ahead) * (1 - MathF.Pow(TurnLeft, Time.delta)) : ahead;
        target = place + Headings.ToDirection(_heading);
        return true;
    }

    private void TellDistance()
    {
        if (!_plate.IsAlive() || !player.IsAlive())
            return;
        float length = way.left;
        bool wasShown = _plate.activeSelf;
        _plate.SetActive(isIndicating && !_isFight && !isSilent && !_isInTheWay && transform.localScale.X > 0.5f && length >= WorthTelling);
        if (!wasShown)
            _place.offset = Below;
        else if (!_hasRoom)
            _place.offset = -_place.offset;
        _coversFriend = CoversFriend(transform.position + _place.offset);
        if (_told == (int)length)
            return;
        _told = (int)length;
        _distance.text = string.Format(Localizer.text("DISTANCE"), _told);
    }
}
