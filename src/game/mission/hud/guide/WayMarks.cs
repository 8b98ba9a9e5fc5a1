namespace Grimsquad.Missions;

/// <summary>
/// Small marks on the ground that show the next metres of the way to an objective, also around corners. They lie still while the player
/// walks past them, and fade in and out. They are hidden when the way leads straight to an objective close by.
/// </summary>
public sealed class WayMarks : Component
{
    private const int Count = 9;
    private const float Spacing = 1.5f, Height = 0.07f;

    /// <summary>The metres ahead of the player at which marks begin and end, and those within which they fade at either side.</summary>
    private const float First = 3.4f, Last = 16, FadeIn = 1.2f, FadeOut = 7;

    private const float Alpha = 0.85f, FadeSeconds = 0.2f, Gone = 0.03f;

    /// <summary>
    /// An objective is in plain view within this many metres, if the way is longer than the straight line by this share at most.
    /// </summary>
    private const float PlainView = 9, Bend = 0.04f;

    /// <summary>
    /// Low walls stay when a house opens, and would hide a mark that lies less than these metres behind them, as the camera sees it. Such a
    /// mark lies farther from the house if people can walk there.
    /// </summary>
    private const float BehindWall = 1.6f;

    /// <summary>The height in metres above the way at which it looks for walls.</summary>
    private const float WallHeight = 0.5f;

    /// <summary>A mark stays unless the way moves this many metres aside.</summary>
    private const float Shift = 0.25f;

    /// <summary>The template of a mark that points along z, with a <see cref="MeshRenderer"/>.</summary>
    public Template mark = null!;

    /// <summary>The arrow along whose way they lie.</summary>
    public IndicatePosition arrow = null!;

    private readonly MeshRenderer[] _marks = new MeshRenderer[Count];

    /// <summary>The point of the way for which each mark lies there.</summary>
    private readonly Vector3[] _points = new Vector3[Count];

    protected override void Start()
    {
        for (int i = 0; i < Count; i++)
        {
            _marks[i] = mark.Create(parent: sceneObject).Get<MeshRenderer>()!;
            _marks[i].alpha = 0;
        }
    }

    protected override void Update()
    {
        var way = arrow.way;
        float strength = !arrow.showsWay || IsInPlainView(way) ? 0 : Alpha;
        int nearest = (int)((way.left - First) / Spacing);
        for (int number = nearest; number > nearest - Count; number--)
        {
            int at = (number % Count + Count) % Count;
            var shown = _marks[at];
            float ahead = way.left - number * Spacing;
            float wanted = number <= 0 ? 0 : strength * Math.Clamp(Math.Min((ahead - First) / FadeIn, (Last - ahead) / FadeOut), 0, 1);
            if (wanted > 0)
            {
                var spot = way.At(number * Spacing);
                if (GroundSigns.IsStruck(spot.point, 0) || !Lies(at, spot))
                    wanted = 0;
            }
            shown.alpha = Motion.Approach(shown.alpha, wanted, FadeSeconds);
            if (wanted == 0 && shown.alpha < Gone)
                shown.alpha = 0;
        }
    }

    /// <summary>Whether a mark lies at a spot. If not, it moves there once it has faded out.</summary>
    private bool Lies(int at, (Vector3 point, Vector3 direction) spot)
    {
        var shown = _marks[at];
        if (Vector3.DistanceSquared(_points[at], spot.point) < Shift * Shift)
            return true;
        if (shown.alpha > 0)
            return false;
        _points[at] = spot.point;
        var place = MoveFromWall(spot.point);
        (shown.transform.position, shown.transform.rotation) = (place with { Y = place.Y + Height }, Headings.Look(spot.direction));
        shown.tint = arrow.arrowImage.tint;
        return true;
    }

    private static Vector3 MoveFromWall(Vector3 point)
    {
        if (Camera.main is not { } eye)
            return point;
        var ahead = Headings.ToDirection(Headings.Of(eye.transform.forward));
        if (!Physics.Raycast(point with { Y = point.Y + WallHeight }, -ahead, out var wall, BehindWall)
            || wall.sceneObject.Get<MeshRenderer>() is not { isHouse: true })
            return point;
        var seen = point + ahead * (BehindWall - wall.distance);
        return Navigation.Raycast(point, seen, out _) ? point : seen;
    }

    private static bool IsInPlainView(GuidedWay way) =>
        way.left < PlainView && way.left < (1 + Bend) * Vector3.Distance(way.At(way.left).point, way.end);
}
