namespace Grimsquad.Presentation;

/// <summary>Turns its object to and fro with another period for each axis.</summary>
public sealed class AdvancedSinRotation : SwayingRotation
{
    /// <summary>In degrees.</summary>
    public Vector3 MaxRotationOffset;
    public float XSinePeroid, YSinePeroid, ZSinePeroid;

    protected override Vector3 offset => MaxRotationOffset * new Vector3(Sine.At(XSinePeroid), Sine.At(YSinePeroid), Sine.At(ZSinePeroid));
}
