namespace Grimsquad.Presentation;

/// <summary>Puts its object a bit aside, turned and sized a bit otherwise, so that no two are alike.</summary>
[Order(-10)]
public sealed class RandomPositionRotationOffset : Component
{
    /// <summary>How far it may stray to each side; the turn is in degrees.</summary>
    public Vector3 PositionMaxOffset, RotationMaxOffset, ScaleMaxOffset;

    protected override void Awake()
    {
        var turn = Draw(RotationMaxOffset);
        transform.localPosition += Draw(PositionMaxOffset);
        transform.localRotation *= Headings.ToRotation(turn.X, turn.Y, turn.Z);
        transform.localScale += Draw(ScaleMaxOffset);
    }

    private static Vector3 Draw(Vector3 most) => most * new Vector3(Chance.Sparkle.Range(-1f, 1), Chance.Sparkle.Range(-1f, 1), Chance.Sparkle.Range(-1f, 1));
}
