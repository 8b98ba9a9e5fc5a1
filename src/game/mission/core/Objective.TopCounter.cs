using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The counter at the top of the screen, which one objective at a time can use.</summary>
public abstract partial class Objective
{
    private const float Seconds = 1;

    /// <summary>The width of the counter's plate beyond its texts, so that the count can swell; and the gap between them.</summary>
    private const float Room = 56, Gap = 12;

    private bool _usesTopCounter, _countsOnceStarted;

    /// <summary>The seconds that were last counted. A kill may write the clock in between.</summary>
    private int _clockSeconds = -1;

    /// <summary>Shows this objective's count while it is open and the player is alive. Call it from <see cref="objectiveAwake"/>.</summary>
    /// <param name="onceStarted">Shows it only once the player has begun with the objective.</param>
    protected void useTopCounter(bool onceStarted = false)
    {
        (_usesTopCounter, _countsOnceStarted) = (true, onceStarted);
        if (onceStarted)
            ObjectiveStartedEvent += showTopCounter;
        else
            ObjectiveActivatedEvent += showTopCounter;
        ObjectiveCompletedEvent += HideTopCounter;
        ObjectiveFailedEvent += HideTopCounter;
    }

    /// <summary>How many of the counted items were taken, and how many of those have also disappeared.</summary>
    protected int takenCount { get; private set; }
    protected int collectCount { get; private set; }

    /// <summary>Counts an item. The counter reacts as soon as it is taken; progress waits until it has disappeared.</summary>
    protected void CountOnceTaken(CollectHandler item)
    {
        item.taken += () =>
        {
            takenCount++;
            updateTopCounter();
            punchTopCounter();
        };
        item.AddOnCollectCallback(() => collectCount++);
    }

    /// <summary>Writes the current count.</summary>
    protected virtual void updateTopCounter() { }

    /// <summary>The note beside the count, such as what happens when the time is over. Empty for none.</summary>
    protected virtual (string text, Color color) counterNote => ("", Look.Bone);

    /// <summary>The note for objectives that fail when their time is over.</summary>
    protected static (string text, Color color) deadlineNote => (Localizer.text("COUNTER_DEADLINE"), Look.BrickTrail);

    /// <summary>The note for objectives that are complete when their time is over.</summary>
    protected static (string text, Color color) holdOutNote => (Localizer.text("COUNTER_HOLD_OUT"), Look.Bone);

    /// <summary>The note for objectives that count items.</summary>
    protected static (string text, Color color) pickedUpNote => (Localizer.text("COUNTER_PICKED_UP"), Look.Bone);

    /// <summary>Formats a count such as "3/10".</summary>
    protected static string Count(int done, int all) => $"{done}/{all}";

    protected static Text? topCounter => MissionController.Instance?.TopObjectiveCounter;

    protected void writeTopCounter(string text)
    {
        if (topCounter is not { } counter)
            return;
        bool hasOtherLength = text.Length != counter.text.Length;
        counter.text = text;
        if (hasOtherLength)
            writeCounterNote();
    }

    /// <summary>Updates the counter when its clock has moved on by a second, and counts the last seconds. Call it in each frame.</summary>
    protected void runTopClock(int secondsLeft)
    {
        if (_clockSeconds == secondsLeft)
            return;
        _clockSeconds = secondsLeft;
        updateTopCounter();
        FullScreenCountDownHandler.Count(secondsLeft);
    }

    /// <summary>
    /// Writes the time left, beside a count if there is one. The last seconds only show across the screen, so that there is one clock; the
    /// counter stays only for its count.
    /// </summary>
    protected void writeTopClock(int seconds, string count = "")
    {
        bool isShownLarge = seconds <= FullScreenCountDownHandler.CountedSeconds;
        if (isShownLarge && count == "")
        {
            ClearTopCounter();
            return;
        }
        string clock = string.Format(Localizer.text("UNIT_SECONDS"), seconds).Replace("\u00a0", "");
        writeTopCounter(isShownLarge ? count : count == "" ? clock : $"{count}  {clock}");
    }

    protected void showTopCounter()
    {
        if (!_countsOnceStarted || HasObjectiveStarted)
            StartRoutine(BringTopCounter());
    }

    /// <summary>Shows the counter, once it has disappeared for the previous objective.</summary>
    private IEnumerator<Wait?> BringTopCounter()
    {
        if (topCounter?.transform.parent is not { } panel)
            yield break;
        panel.sceneObject.SetActive(true);
        while (Tweens.IsTweening(panel))
            yield return null;
        panel.sceneObject.SetActive(true);
        updateTopCounter();
        if (topCounter.text == "")
            yield break; // the last seconds of a clock
        writeCounterNote();
        panel.TweenScale(1, Seconds).SetEase(Ease.InOutElastic);
    }

    /// <summary>Writes the note beside the count and makes room for it.</summary>
    protected void writeCounterNote()
    {
        if (topCounter is not { } counter)
            return;
        float count = counter.preferredWidth, width = count + Room;
        if (MissionController.Instance!.TopObjectiveCounterNote is { } note)
        {
            (note.text, note.color) = counterNote;
            float beside = note.text == "" ? 0 : note.preferredWidth + Gap;
            counter.rectTransform.anchoredPosition = counter.rectTransform.anchoredPosition with { X = -beside / 2 };
            note.rectTransform.anchoredPosition = note.rectTransform.anchoredPosition with { X = (count + Gap) / 2 };
            width += beside;
        }
        MissionController.Instance.TopObjectiveCounterBackground?.SetWidth(width);
    }

    protected static void HideTopCounter()
    {
        if (topCounter?.transform.parent is { sceneObject.activeSelf: true } panel)
            panel.TweenScale(0, Seconds).SetEase(Ease.InCirc).OnComplete(ClearTopCounter);
    }

    protected static void ClearTopCounter()
    {
        if (topCounter is not { } counter)
            return;
        counter.text = "";
        counter.transform.parent!.sceneObject.SetActive(false);
    }

    protected static void punchTopCounter()
    {
        if (topCounter is not { } counter)
            return;
        Tweens.Complete(counter.transform);
        counter.transform.PunchScale(new Vector3(0.5f), 0.25f, 1).SetEase(Ease.OutExpo);
    }
}
