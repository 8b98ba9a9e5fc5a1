/*
 * Turns a path and a switch, both set from outside, into a target for the base class, which moves
 * and turns the arrow each frame. Four times a second it also counts the enemies nearby and
 * measures the path. The count sets the size of the arrow image, apart from the scale that the
 * base class tweens on its own transform. The distance is a text among the unit displays, so it
 * has to be hidden and destroyed along with the arrow.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Leads the player along a path: it points at the next corner that isn't right beside him, and says how far it is. In a fight it makes itself
/// small; when that is over, it is there again.
/// </summary>
public sealed class IndicatePosition : GroundPointer
{
    private const float DefaultDelay = 0.75f, NearSquared = 6;

    /// <summary>So many within so many metres are a fight.</summary>
    private const int Fighters = 2;
    private const float FightReach = 8, SizeInFight = 0.5f, SizePerSecond = 2.5f;

    /// <summary>Nearer than this one sees how far it is.</summary>
    private const float WorthTelling = 12, LookSeconds = 0.25f;

    public MeshRenderer arrowImage = null!;

    private List<Vector3>? navMeshPath;
    private bool shouldIndicate, _isFight;
    private float _delay = DefaultDelay, _size = 1, _nextLook;
    private int _told;
    private Text? _distance;

    /// <summary>
    /// Read at the moment the arrow starts to appear, so a new delay counts from the next
    /// appearance on.
    /// </summary>
    protected override float appearDelay => _delay;
    /// <summary>
    /// Swings between 1.95 and 2.45 from the player, before the base class adds its share for a
    /// hidden arrow.
    /// </summary>
    protected override float reach => (MathF.Abs(MathF.Sin(3 * Time.now)) + 3.9f) * 0.5f;
    protected override float glide => Time.delta * 0.455f + 0.35f;

    public void SetArrowColor(Color color) => arrowImage.tint = color;
    public void SetShouldIndicate(bool should) => shouldIndicate = should;

    /// <summary>Its corners; whoever gives it keeps it up to date.</summary>
    public void SetNavMeshPath(List<Vector3> path) => navMeshPath = path;

    public void SetIndicatorDelay(float delay) => _delay = delay;
    public void ResetIndicatorDelay() => _delay = DefaultDelay;

    protected override void Awake()
    {
        base.Awake();
        _distance = LevelController.Instance?.unitDisplays?.AddText("", Lettering.StrongBody, Place.Center(0, 0));
        _distance?.sceneObject.Add<Follower>(follower => (follower.target, follower.offset) = (transform, new Vector3(-0.85f, 0, -0.85f)));
        _distance?.sceneObject.SetActive(false);
    }

    protected override void Update()
    {
        base.Update();
        // Comes after the base update, so that the text goes by whether the arrow points at
        // something in this frame.
        if (Time.now >= _nextLook && player.IsAlive())
        {
            _nextLook = Time.now + LookSeconds;
            // Without a level the count is null, which compares as false: no fight.
            _isFight = LevelInfo.Instance?.GetEnemiesCountInRange(player.transform.position, FightReach) >= Fighters;
            TellDistance();
        }
        float step = SizePerSecond * Time.delta;
        // The step is capped both ways, so the size stops exactly at its goal. From 1 to 0.5 takes
        // 0.2 seconds.
        _size += Math.Clamp((_isFight ? SizeInFight : 1) - _size, -step, step);
        arrowImage.transform.localScale = new Vector3(_size);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_distance.IsAlive())
            _distance.sceneObject.SetActive(false);
    }

    protected override void OnDestroy()
    {
        if (_distance.IsAlive())
            SceneObject.Destroy(_distance.sceneObject);
    }

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (!shouldIndicate || navMeshPath == null || !player.IsAlive())
            return false;
        // Takes the first corner in path order that is at least about 2.45 away (the root of 6),
        // not the nearest. A corner left behind would count again, so the path must begin near the
        // player. If all are close, the arrow shrinks away.
        foreach (var corner in navMeshPath)
        {
            if (Vector3.DistanceSquared(corner, player.transform.position) < NearSquared)
                continue;
            target = corner;
            return true;
        }
        return false;
    }

    private void TellDistance()
    {
        if (!_distance.IsAlive())
            return;
        float length = 0;
        // Adds up the legs between corners, from the first corner and not from the player. Without
        // a path the comparison with null is false, and the length stays 0.
        for (int i = 1; i < navMeshPath?.Count; i++)
            length += Vector3.Distance(navMeshPath[i - 1], navMeshPath[i]);
        _distance.sceneObject.SetActive(isIndicating && !_isFight && length >= WorthTelling);
        // Writes the text anew only when the whole metres change: 14.9 and 14.2 both read 14.
        if (_told == (int)length)
            return;
        _told = (int)length;
        _distance.text = string.Format(Localizer.text("DISTANCE"), _told);
    }
}
