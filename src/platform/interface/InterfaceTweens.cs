/*
 * Builds tweens that read and write a property through delegates, and sets the animated object as
 * the tween's target.
 */
namespace Grimsquad.Platform;

/// <summary>Common tweens for interface objects. Add <see cref="Tween.InRealTime"/> where they must run while the game is paused.</summary>
public static class InterfaceTweens
{
    public static Tween TweenAnchored(this RectTransform rect, Vector2 to, float seconds) =>
        Tween.From(() => rect.anchoredPosition, to, seconds, value => rect.anchoredPosition = value, Vector2.Lerp).SetTarget(rect);

    public static Tween TweenColor(this Graphic graphic, Color to, float seconds) =>
        Tween.From(() => graphic.color, to, seconds, value => graphic.color = value, Color.Mix).SetTarget(graphic);

    /// <summary>
    /// Each step replaces just the alpha of the current color, so changes made to the other
    /// channels meanwhile are kept.
    /// </summary>
    public static Tween TweenAlpha(this Graphic graphic, float to, float seconds) =>
        Tween.From(() => graphic.color.a, to, seconds, value => graphic.color = graphic.color.WithAlpha(value), float.Lerp)
            .SetTarget(graphic);

    /// <summary>
    /// DrawingOrder multiplies this alpha into everything below the group, so the graphics' own
    /// colors stay untouched.
    /// </summary>
    public static Tween TweenAlpha(this Group group, float to, float seconds) =>
        Tween.From(() => group.alpha, to, seconds, value => group.alpha = value, float.Lerp).SetTarget(group);
}
