namespace Grimsquad.Missions;

/// <summary>
/// Shows squad-mates the place of an objective, below which it hangs. Each part of a composite objective has one. A circle with a line of
/// its own lights up while a member of the squad is inside.
/// </summary>
public sealed class ObjectiveCircle : Component
{
    private const float ThinLine = 0.1f, ThickLine = 0.2f, _lineAnimationTime = 0.5f, _shrinkingSpeed = 5;

    public float Radius = 6;

    /// <summary>Null for areas, which draw their own line.</summary>
    public GroundRing? line;

    private Objective? _objective;
    private Color _inactiveCircleColor, _activeCircleColor = Color.White.WithAlpha(0.6f);
    private bool _isActive;
    private float _currentLineAnimationValue, _targetRadius;

    /// <summary>The objective here, while it is open and no other part of it comes first.</summary>
    public Objective? open => _objective is { IsObjectiveActive: true, IsObjectiveCompleted: false } && _objective.underWay == _objective
        ? _objective : null;

    public void SetEnableCircle(bool isOn) => line?.enabled = isOn;

    /// <summary>Sets the colour while somebody is inside.</summary>
    public void SetActiveColor(Color color) => _activeCircleColor = color;

    /// <summary>Shrinks the circle to a radius; at 0 it disappears.</summary>
    public void Shrink(float radius) => _targetRadius = radius;

    protected override void Awake()
    {
        _objective = transform.parent?.sceneObject.Get<Objective>();
        _targetRadius = Radius;
        if (line == null)
            return;
        _inactiveCircleColor = line.color;
        Light(0);
    }

    protected override void Update()
    {
        if (line is not { enabled: true })
            return;
        bool isInside = LevelController.Instance?.squad.IsNear(transform.position, Radius) == true;
        if (isInside != _isActive)
        {
            _isActive = isInside;
            Tweens.Kill(transform);
            Tween.Float(_currentLineAnimationValue, isInside ? 1 : 0, _lineAnimationTime, Light).SetEase(Ease.OutExpo).SetTarget(transform);
        }
        if (Radius <= _targetRadius)
            return;
        Radius = Math.Max(_targetRadius, Radius - _shrinkingSpeed * Time.delta);
        Light(_currentLineAnimationValue);
        line.enabled = Radius > 0;
    }

    private void Light(float value)
    {
        _currentLineAnimationValue = value;
        line!.thickness = float.Lerp(ThinLine, ThickLine, value);
        line.radius = GroundSigns.Within(Radius, line.thickness);
        line.color = Color.Mix(_inactiveCircleColor, _activeCircleColor, value);
    }
}
