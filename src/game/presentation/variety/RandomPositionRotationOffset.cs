namespace Grimsquad.Presentation;

/// <summary>Varies the position, rotation and size of its object a little, so that no two look the same.</summary>
public sealed class RandomPositionRotationOffset : Component
{
    /// <summary>Largest variation to each side, in degrees.</summary>
    public Vector3 RotationMaxOffset;

    /// <summary>Largest variation to each side.</summary>
    [ExternalOnly] public Vector3 PositionMaxOffset, ScaleMaxOffset;

    protected override void Awake()
    {
        var turn = Draw(RotationMaxOffset);
        transform.localPosition += Draw(PositionMaxOffset);
        transform.localRotation *= Headings.ToRotation(turn.X, turn.Y, turn.Z);
        transform.localScale += Draw(ScaleMaxOffset);
    }

    private static Vector3 Draw(Vector3 most) =>
        most * new Vector3(Chance.Sparkle.Range(-1f, 1), Chance.Sparkle.Range(-1f, 1), Chance.Sparkle.Range(-1f, 1));
}
