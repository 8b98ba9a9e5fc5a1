namespace Grimsquad.Widgets;

/// <summary>Makes a text drift away and fade out, then switches it off.</summary>
public sealed class TextFloatFade : Component
{
    private const float Seconds = 2, StaysFor = 0.7f;

    /// <summary>The distance that the text drifts.</summary>
    [SetOutside] public Vector3 maxPositionOffset = new(0, 5, 0);

    private Text text = null!;
    private Vector3 initialPosition;

    public void Animate()
    {
        initialPosition = transform.localPosition;
        Tweens.Kill(sceneObject);
        Tween.Float(0, 1, Seconds, updateTween).SetEase(Ease.InOutSine)
            .SetTarget(sceneObject).OnComplete(() => sceneObject.SetActive(false));
    }

    protected override void Awake() => text = Get<Text>()!;

    private void updateTween(float share)
    {
        transform.localPosition = initialPosition + maxPositionOffset * share;
        text.color = text.color.WithAlpha(MathF.Min(1, (1 - share) / (1 - StaysFor)));
    }
}
