using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>
/// Steps of a sequence that shows one thing after the other. Each names its start in seconds. <see cref="Tween.Complete"/> skips to the
/// end of them all, so a press can save the player the wait.
/// </summary>
public static class Reveals
{
    /// <summary>Begins a sequence that also runs while the game is paused. It ends with its owner.</summary>
    public static Sequence Begin(Component owner)
    {
        var show = new Sequence();
        show.SetTarget(owner).InRealTime();
        return show;
    }

    /// <summary>Hides an element until its time, and brings it in from another size.</summary>
    public static Sequence Reveal(this Sequence show, float at, SceneObject thing, float seconds, float from = 0, Ease ease = Ease.Spring)
    {
        var transform = thing.transform;
        transform.localScale = Vector3.Zero;
        return show.Insert(at, Tween.Float(Motion.isReduced ? 1 : from, 1, seconds, scale => transform.localScale = new Vector3(scale))
            .SetEase(ease).SetTarget(thing));
    }

    /// <summary>Fades a group in. Its controls work from the beginning of the fade.</summary>
    public static Sequence FadeIn(this Sequence show, float at, Group group, float seconds, Ease ease = Ease.Linear)
    {
        (group.alpha, group.isInteractable) = (0, false);
        return show.Insert(at, Tween.Float(0, 1, seconds, alpha => (group.alpha, group.isInteractable) = (alpha, true))
            .SetEase(ease).SetTarget(group));
    }

    /// <summary>Swells an element for a moment.</summary>
    public static Sequence Swell(this Sequence show, float at, SceneObject thing, float by) =>
        Motion.isReduced ? show : show.Insert(at, thing.transform.PunchScale(new Vector3(by), 0.5f, 3));

    /// <summary>Counts an amount up.</summary>
    public static Sequence Count(this Sequence show, float at, Text text, int from, int to, float seconds = 1) =>
        show.Insert(at, text.CountUp(from, to, seconds));

    /// <inheritdoc cref="Count"/>
    public static Tween CountUp(this Text text, int from, int to, float seconds = 1) => Tween.Float(0, 1, seconds, share =>
    {
        int amount = from + (int)((to - from) * share);
        text.text = amount > 0 ? $"+{Utils.FormatCount(amount)}" : "0";
    }).SetEase(Ease.InOutSine).SetTarget(text);

    /// <summary>Plays a sound, unless the sequence is skipped.</summary>
    public static Sequence PlaySound(this Sequence show, float at, SoundIds sound) => show.InsertCallback(at, () =>
    {
        if (!show.wasSkipped)
            AudioManager.Instance?.playSound(sound);
    });
}
