namespace Grimsquad.Presentation;

/// <summary>Lets its object flutter or reel, about each axis at a pace of its own.</summary>
public sealed class AdvancedSinRotation : SwayingRotation
{
    /// <summary>In degrees.</summary>
    public Vector3 MaxRotationOffset;
    public float XSinePeroid, YSinePeroid, ZSinePeroid;

    protected override Vector3 offset => MaxRotationOffset * new Vector3(Sine.At(XSinePeroid), Sine.At(YSinePeroid), Sine.At(ZSinePeroid));
}
