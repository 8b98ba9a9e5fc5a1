/*
 * Slides a panel in and out and fills it with the numbers handed to it. It keeps no count or clock
 * of its own, so the caller has to pass progress and time whenever they change. Showing and hiding
 * share one slide, in which the newer call replaces the older.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>The panel that slides in while a helicopter waits for goods. It shows how much is on board and how long it stays.</summary>
public sealed class HeliObjectivePanelHandler : Component
{
    private const float Seconds = 1, PunchSeconds = 0.35f;

    /// <summary>The part that slides.</summary>
    public RectTransform ElementsWrapperRef = null!;
    public Bar ProgressImageRef = null!;
    public Text ProgressTextRef = null!, TimeLeftTextRef = null!;
    public float ShownPosition = -80;
    [SetOutside] public float HiddenPosition = 120;
    [SetOutside] public SoundIds TickSound = SoundIds.SOUND_HORDE_COUNTER;

    public Image goodsPicture = null!;

    /// <summary>The part with the time left.</summary>
    public SceneObject clock = null!;

    /// <summary>Hides the clock for a helicopter without a time limit.</summary>
    public void ShowClock(bool isShown) => clock.SetActive(isShown);

    public void ShowGoods(IconSet goods) => goodsPicture.sprite = goods.solid;

    public void ShowPanel()
    {
        // A panel that is switched off starts from the hidden place. One that is still sliding out
        // turns round where it is, without a jump.
        if (!ElementsWrapperRef.sceneObject.activeSelf)
            ElementsWrapperRef.anchoredPosition = new Vector2(0, HiddenPosition);
        ElementsWrapperRef.sceneObject.SetActive(true);
        Slide(ShownPosition);
    }

    public void HidePanel() => Slide(HiddenPosition).OnComplete(() => ElementsWrapperRef.sceneObject.SetActive(false));

    public void SetTimeLeft(int seconds, bool animate, bool withSound)
    {
        TimeLeftTextRef.text = Utils.timeInSecondsToMS(seconds);
        if (!animate)
            return;
        Punch(TimeLeftTextRef);
        if (withSound)
            AudioManager.Instance?.playSound(TickSound);
    }

    public void SetProgress(int counter, int total)
    {
        if (counter > 0)
            Punch(ProgressTextRef);
        // 3 of 8 fill the bar to 0.375. A total of 0 is divided as 1, so that the share stays a
        // number.
        ProgressImageRef.value = (float)counter / Math.Max(1, total);
        ProgressTextRef.text = counter < total ? $"{counter}/{total}" : Localizer.text("CARRIES_ALL");
    }

    private Tween Slide(float height)
    {
        // Drops a slide still under way, so that a hide can't switch the panel off after a later
        // show.
        Tweens.Kill(ElementsWrapperRef);
        return ElementsWrapperRef.TweenAnchored(new Vector2(0, height), Seconds).SetEase(Ease.InOutSine);
    }

    private static void Punch(Text text)
    {
        // Brings the last punch to its end first; one begun halfway would take the swollen size as
        // the one to return to.
        Tweens.Complete(text.transform);
        text.transform.PunchScale(new Vector3(0.5f), PunchSeconds, 1).SetEase(Ease.OutExpo);
    }
}
