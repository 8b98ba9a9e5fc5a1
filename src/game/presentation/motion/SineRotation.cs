namespace Grimsquad.Presentation;

/// <summary>Swings its object to and fro.</summary>
public sealed class SineRotation : SwayingRotation
{
    /// <summary>In degrees.</summary>
    public Vector3 MaxRotationOffset;
    public float SinePeroid;

    protected override Vector3 offset => MaxRotationOffset * Sine.At(SinePeroid);
}
