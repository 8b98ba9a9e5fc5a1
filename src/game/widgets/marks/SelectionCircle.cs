/*
 * Tracks the selection in isSelected, so that repeated calls to Select or Deselect do nothing.
 * Animate moves the scale and the image's alpha together, with this component as the tweens'
 * target, so that a new animation replaces a running one. Deselecting switches the object off when
 * its alpha tween ends.
 */
namespace Grimsquad.Widgets;

/// <summary>The frame around a selected element. It closes in when selected, and opens more quickly when deselected.</summary>
public sealed class SelectionCircle : Component
{
    private const float Delay = 0.02f, AlphaSeconds = 1;

    public bool animateFirstTime = true;
    [SetOutside] public float showAnimLength = 0.6f, hideAnimLength = 0.4f;
    [SetOutside] public Vector3 startAnimScale = new(0.85f);

    public bool isSelected { get; private set; }

    private Image circleImage => Get<Image>()!;

    public void Select()
    {
        if (isSelected)
            return;
        isSelected = true;
        sceneObject.SetActive(true);
        if (animateFirstTime)
            Animate(startAnimScale, Vector3.One, showAnimLength, 1, AlphaSeconds);
        else
            updateAlpha(1);
        // A false value skips the animation for one selection only.
        animateFirstTime = true;
    }

    public void Deselect()
    {
        if (!isSelected)
            return;
        isSelected = false;
        // Starts from the current scale, so that deselecting halfway through the opening doesn't
        // jump.
        Animate(transform.localScale, startAnimScale, hideAnimLength, 0, hideAnimLength).OnComplete(disableObject);
    }

    private void updateAlpha(float a) => circleImage.color = circleImage.color.WithAlpha(a);

    private void disableObject() => sceneObject.SetActive(false);

    private Tween Animate(Vector3 from, Vector3 to, float seconds, float alpha, float alphaSeconds)
    {
        Tweens.Kill(this);
        transform.localScale = Motion.isReduced ? Vector3.One : from;
        if (!Motion.isReduced)
            transform.TweenScale(to, seconds).SetDelay(Delay).SetEase(Ease.OutCubic).SetTarget(this).InRealTime();
        // The alpha tween is the one returned because it also exists with reduced motion, so
        // Deselect can rely on its completion.
        return Tween.Float(circleImage.color.a, alpha, alphaSeconds, updateAlpha).SetEase(Ease.OutCubic).SetTarget(this).InRealTime();
    }
}
