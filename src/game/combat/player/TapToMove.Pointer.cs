namespace Grimsquad.Combat;

/// <summary>An object in the world that can be clicked.</summary>
public interface ITouchableItem
{
    /// <summary>Handles a click. Returns true if the player isn't to walk there.</summary>
    bool touched();
}

/// <summary>Walking by clicks on the ground.</summary>
public partial class TapToMove
{
    private const float Reach = 100, Width = 0.5f;

    /// <summary>Largest time in seconds and distance, as a share of the screen's width, between the clicks of a double click.</summary>
    [SetOutside] public float doubleTapTimeThreshold = 0.3f, doubleTapDeltaThreshold = 0.03f;

    /// <summary>Seconds after which a held button makes the character follow the pointer.</summary>
    [SetOutside] public float sprintDragDelay = 0.2f;
    [ExternalOnly] public bool sprintRequiresDoubleTap;
    [ExternalOnly] public bool sprintDisabled;

    /// <summary>Whether clicks are ignored. The character still walks to its current goal.</summary>
    [ExternalOnly] public bool controlDisabled;

    private static readonly List<RayHit> Hits = [];

    private readonly int _terrainMask = LayerNames.Mask("TerrainPlane");
    private bool _sprinting, _isDragging;
    private float _draggingTime;
    private float _lastTap = -1;
    private Vector2 _lastTapLocation;

    private static bool isTapping => game.Player.controlsType == ControlsType.CONTROLS_TAP;

    [ExternalOnly] public void switchControls() => sprintRequiresDoubleTap = !sprintRequiresDoubleTap;

    private void ReadPointer()
    {
        if (Camera.main is not { } eye || !isTapping)
            return;
        bool isPressed = Input.WasPressed(PointerButton.Left), isHeld = Input.IsDown(PointerButton.Left);
        if (_isDragging && !isHeld && !isPressed)
            Release();
        if ((!isPressed && !isHeld) || Interface.isPointerOver || _levelController is { isClickTaken: true })
            return;

        var ray = eye.ScreenToRay(Input.pointer);
        bool isFresh = isPressed && Click(ray);
        if (isPressed)
        {
            _isDragging |= isFresh;
            _draggingTime = 0;
            _sprinting &= isFresh;
        }
        else if (_isDragging)
        {
            _draggingTime += Time.delta;
        }
        if (!_isDragging)
            return;
        if ((isFresh || _draggingTime > sprintDragDelay) && Physics.Raycast(ray.origin, ray.direction, out var ground, Reach, _terrainMask))
        {
            if (isPressed && IsSecondTap())
            {
                _sprinting = !sprintDisabled;
                _draggingTime = sprintDragDelay + 1;
            }
            setTarget(ground.point);
        }
        else
        {
            _sprinting = false;
        }
        _lastTap = Time.now;
        _lastTapLocation = Input.pointer;
    }

    private void Release()
    {
        _isDragging = _sprinting = false;
        if (_draggingTime > sprintDragDelay)
            _lastTap = -1;
        _draggingTime = -1;
    }

    private bool IsSecondTap()
    {
        var away = Vector2.Abs(_lastTapLocation - Input.pointer) / Screen.width;
        return _lastTap >= 0 && Time.now - _lastTap < doubleTapTimeThreshold
            && away.X < doubleTapDeltaThreshold && away.Y < doubleTapDeltaThreshold;
    }

    /// <summary>Clicks what is under the pointer. An enemy in range becomes the target.</summary>
    /// <returns>Whether the character walks there.</returns>
    private bool Click(Ray ray)
    {
        Physics.SphereCastAll(ray.origin, Width, ray.direction, Hits, Reach);
        foreach (var hit in Hits)
        {
            if (hit.sceneObject.Get<HealthHandler>() is { type: HealthType.TYPE_HOSTILE or HealthType.TYPE_NEUTRAL }
                && _attackHandler != null)
            {
                _attackHandler.setTarget(hit.sceneObject);
                if (_attackHandler.isInAttackRange())
                    return false;
            }
            if (hit.sceneObject.Get<ITouchableItem>()?.touched() == true)
            {
                transform.LookAt(hit.collider.bounds.center with { Y = transform.position.Y });
                return false;
            }
        }
        return true;
    }
}
