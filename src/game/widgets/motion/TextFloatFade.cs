namespace Grimsquad.Widgets;

/// <summary>Makes a text drift away and fade out, then switches it off.</summary>
public sealed class TextFloatFade : Component
{
    private const float Seconds = 2, StaysFor = 0.7f;

    /// <summary>The distance that the text drifts.</summary>
    public Vector3 maxPositionOffset = new(0, 5, 0);

    private Text _text = null!;
    private Vector3 _initialPosition;

    public void Animate()
    {
        _initialPosition = transform.localPosition;
        Tweens.Kill(sceneObject);
        Tween.Float(0, 1, Seconds, updateTween).SetEase(Ease.InOutSine)
            .SetTarget(sceneObject).OnComplete(() => sceneObject.SetActive(false));
    }

    protected override void Awake() => _text = Get<Text>()!;

    private void updateTween(float share)
    {
        transform.localPosition = _initialPosition + maxPositionOffset * share;
        _text.color = _text.color.WithAlpha(MathF.Min(1, (1 - share) / (1 - StaysFor)));
    }
}
