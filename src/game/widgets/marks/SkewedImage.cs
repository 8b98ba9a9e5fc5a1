namespace Grimsquad.Widgets;

/// <summary>An image that is skewed horizontally and vertically, by angles in degrees.</summary>
public sealed class SkewedImage : Image
{
    public float skewX;
    [ExternalOnly] public float skewY;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float along = MathF.Tan(skewX * MathF.PI / 180), up = MathF.Tan(skewY * MathF.PI / 180);
        using var _ = painter.At(new Matrix3x2(1, up, along, 1, -along * rect.bottom, -up * rect.left));
        base.Draw(painter);
    }
}
