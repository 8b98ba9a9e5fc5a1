using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>An arrow on the ground that fades in and points at a target.</summary>
public sealed class ChargeIndicatorArrow : Component
{
    public LineRenderer Arrow = null!;
    [ExternalOnly] public SceneObject? Target;

    /// <summary>Seconds before it fades in, and seconds that the fade takes.</summary>
    public float StartDelay, ShowTime = 1;

    private Color _targetColor;
    private Glide _alpha;

    public void SetColor(Color color)
    {
        _targetColor = color;
        Arrow.color = color;
    }

    protected override void OnEnable()
    {
        Arrow.color = _targetColor.WithAlpha(0);
        _alpha.Start(0, 1, ShowTime, Ease.OutExpo, StartDelay);
    }

    protected override void Update()
    {
        if (_alpha.TryMove(out float alpha))
            Arrow.color = _targetColor.WithAlpha(alpha);
    }
}

/// <summary>
/// A row of arrows from an enemy towards the target of its charge, shown one after the other. They turn with the target until the enemy has
/// aimed, and stay in place when the charge begins. They end where the charge will end: a little behind the target, or at a wall. In a crowd,
/// only the lane under them is shown.
/// </summary>
public sealed class ChargeIndicatorArrows : Visible<ChargeIndicatorArrows>
{
    /// <summary>The radii of a victim's body and of the charging enemy's, which grows with it, in metres.</summary>
    private const float Victim = 0.45f, Charger = 0.45f;

    public ChargeIndicatorArrow[] Arrows = [];

    /// <summary>The band under the arrows, which starts at the first one, and the line around it.</summary>
    public LineRenderer? Lane, Border;

    /// <summary>Metres from one arrow to the next. Of each three, the second lies half as far again.</summary>
    [SetOutside] public float PositionOffset = 0.85f;
    public float ShowDelay = 0.15f, ShowTime = 0.7f;

    public bool IsActive { get; private set; }

    private SceneObject? _target;
    private Vector3 _place, _home;

    /// <summary>Metres from the first arrow to the end of the charge.</summary>
    private float _length;

    /// <summary>Metres that the charge leads past the target.</summary>
    private float _overrun;

    /// <summary>Metres to each side of the lane's middle in which the charge hits somebody.</summary>
    private float reachAside => Victim + Charger * transform.scale.X;

    /// <param name="overrun">Metres that the charge leads past the target.</param>
    public void Show(SceneObject target, float overrun)
    {
        if (IsActive)
            return;
        (IsActive, _target, _place, _home) = (true, target, transform.position, transform.localPosition);
        _overrun = overrun;
        Lane?.width = 2 * reachAside; // people whose feet are outside are safe
        for (int i = 0; i < Arrows.Length; i++)
        {
            var arrow = Arrows[i];
            arrow.transform.localPosition = new Vector3(0, 0, PositionOffset * (i + (i % 3 == 1 ? 1.5f : 1)));
            (arrow.Target, arrow.StartDelay, arrow.ShowTime) = (target, ShowDelay * i, ShowTime);
            arrow.sceneObject.SetActive(true);
        }
        LookAt(target);
    }

    /// <summary>Keeps the direction from now on.</summary>
    public void Fix() => _target = null;

    public void Hide()
    {
        if (!IsActive)
            return;
        IsActive = false;
        transform.localPosition = _home;
        foreach (var arrow in Arrows)
            arrow.sceneObject.SetActive(false);
    }

    protected override void LateUpdate()
    {
        if (!IsActive)
            return;
        transform.position = _place;
        if (_target.IsAlive())
            LookAt(_target);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Hide();
    }

    /// <summary>Whether the charge will hit somebody who stands at a place.</summary>
    public bool Covers(Vector3 place)
    {
        if (!IsActive)
            return false;
        var way = (place - transform.position) with { Y = 0 };
        float ahead = Vector3.Dot(way, transform.forward);
        return ahead > 0 && ahead < _length && (way - transform.forward * ahead).Length() < reachAside;
    }

    private void LookAt(SceneObject target)
    {
        var way = target.transform.position - transform.position;
        if (way.X == 0 && way.Z == 0)
            return;
        transform.heading = Headings.Of(way);
        var start = transform.position with { Y = target.transform.position.Y };
        Navigation.Raycast(start, start + transform.forward * ((way with { Y = 0 }).Length() + _overrun), out var end);
        _length = Vector3.Distance(start, end);
        EndAt(_length / transform.scale.Z);
    }

    /// <param name="length">In the row's own space.</param>
    private void EndAt(float length)
    {
        bool isCrowded = Fight.throng.isBrawl;
        foreach (var arrow in Arrows)
            arrow.Arrow.enabled = !isCrowded && arrow.transform.localPosition.Z <= length;
        if (Lane == null || Border == null)
            return;
        float end = MathF.Max(0, length - PositionOffset), aside = reachAside / transform.scale.X;
        Lane.points[^1] = new Vector3(0, 0, end);
        (Border.points[0], Border.points[1]) = (new(-aside, 0, 0), new(-aside, 0, end));
        (Border.points[2], Border.points[3]) = (new(aside, 0, end), new(aside, 0, 0));
    }
}
