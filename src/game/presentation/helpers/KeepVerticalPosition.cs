/*
 * Checks the world height each frame and writes the position only if it is off by more than
 * 0.0001, leaving X and Z alone.
 */
namespace Grimsquad.Presentation;

/// <summary>Keeps its object at a fixed height.</summary>
public sealed class KeepVerticalPosition : Component
{
    public float TargetYPosition;

    protected override void Update()
    {
        var place = transform.position;
        if (MathF.Abs(place.Y - TargetYPosition) > 0.0001f)
            transform.position = place with { Y = TargetYPosition };
    }
}
