namespace Grimsquad.Presentation;

/// <summary>Moves its object to and fro with another period for each axis, as on water.</summary>
public sealed class AdvancedSinMovement : SwayingPosition
{
    public Vector3 MaxPositionOffset;
    public float XSinePeroid, YSinePeroid, ZSinePeroid;
    [ExternalOnly] public float XTimeOffset, YTimeOffset, ZTimeOffset;

    protected override Vector3 offset =>
        MaxPositionOffset * new Vector3(Sine.At(XSinePeroid, XTimeOffset),
            Sine.At(YSinePeroid, YTimeOffset), Sine.At(ZSinePeroid, ZTimeOffset));
}
