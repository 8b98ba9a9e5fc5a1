namespace Grimsquad.Presentation;

/// <summary>Lets its object bob along a line.</summary>
public sealed class SineMovement : SwayingPosition
{
    public Vector3 MaxPositionOffset;
    public float SinePeroid, TimeOffset;

    protected override Vector3 offset => MaxPositionOffset * Sine.At(SinePeroid, TimeOffset);
}
