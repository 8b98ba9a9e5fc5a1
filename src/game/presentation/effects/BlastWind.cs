namespace Grimsquad.Presentation;

/// <summary>Lets an explosion hit the cars around it. Its scale is the explosion's size.</summary>
public sealed class BlastWind : Component
{
    /// <summary>Distance to the middle of a car at which it is hit: a share of the explosion's size, and half of a car's length.</summary>
    private const float Share = 0.5f, HalfCar = 2;

    private bool _isOver;

    protected override void OnEnable() => _isOver = false;

    /// <summary>Waits for the first frame, because the size is set after the explosion has begun.</summary>
    protected override void Update()
    {
        if (_isOver)
            return;
        _isOver = true;
        ParkedCar.Hit(transform.position, Share * transform.scale.X + HalfCar);
    }
}
