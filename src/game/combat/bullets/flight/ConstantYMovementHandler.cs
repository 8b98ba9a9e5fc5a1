/*
 * Drops all heights when aiming, then lets the height close in on TargetYPos separately from the
 * forward flight.
 */
namespace Grimsquad.Combat;

/// <summary>Flies level and approaches a fixed height.</summary>
public sealed class ConstantYMovementHandler : LinearMovementHandler
{
    public float TargetYPos = 0.5f;

    /// <summary>Vertical speed in metres a second.</summary>
    public float posApproachSpeed = 1;

    public override void setTarget(Vector3 point)
    {
        movementVector = point with { Y = 0 };
        _direction = UnitVector.FromTo(transform.position with { Y = 0 }, point with { Y = 0 });
    }

    protected override void FixedUpdate()
    {
        _direction.Y = 0;
        move();
        // At a height of 1.5 and a TargetYPos of 0.5 this is 1, so the bullet sinks by
        // posApproachSpeed * Time.delta.
        float above = transform.position.Y - TargetYPos;
        if (MathF.Abs(above) > 0.001f)
            transform.position -= new Vector3(0, MathF.Sign(above) * posApproachSpeed * Time.delta, 0);
    }
}
