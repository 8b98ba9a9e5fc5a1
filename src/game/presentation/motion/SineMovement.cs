namespace Grimsquad.Presentation;

/// <summary>Moves its object to and fro along a line.</summary>
public sealed class SineMovement : SwayingPosition
{
    public Vector3 MaxPositionOffset;
    public float SinePeroid, TimeOffset;

    protected override Vector3 offset => MaxPositionOffset * Sine.At(SinePeroid, TimeOffset);
}
