using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the texts of lessons in a mission where all messages stand, clear of the fight around the player. In the first mission, a button
/// next to the pause button skips all lessons.
/// </summary>
public sealed class TalkingPortraits : Component
{
    private const float animTime = 0.5f, SkipSize = 22;

    /// <summary>
    /// Seconds of real time that the skip button stays after a lesson, so that it doesn't blink when the next one follows soon.
    /// </summary>
    private const float SkipStays = 4;

    public Group BottomStripe = null!, TopStripe = null!;
    public Text BottomFadeText = null!;

    /// <summary>Whether the skip button comes with each lesson.</summary>
    public bool offersSkip = true;

    private Routine? delayedHideCoroutine;

    /// <summary>Creates both plates below the rest of the mission's display.</summary>
    public static TalkingPortraits Create(Action skip)
    {
        TalkingPortraits lesson = null!;
        Canvas.Create("Lesson", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            lesson = canvas.Add<TalkingPortraits>(added =>
            {
                canvas.AddPlate("Text", MessageRow.Low, plate =>
                {
                    plate.Add<MessageRow>();
                    plate.Add<SeenThrough>();
                    added.BottomStripe = plate.Add<Group>();
                    plate.Add<RowLayout>(static row => (row.padding, row.setsLength, row.stretches) =
                        (new Padding(24, 0, 24, 0), true, true));
                    plate.Add<FitToContent>(static fit => fit.fitsHeight = false);
                    added.BottomFadeText = plate.AddText("", Lettering.Title.At(30), Place.Center(0, 0));
                    added.BottomFadeText.level = TextLevel.Middle;
                });
                var skipText = Localizer.text("TUTORIAL_SKIP");
                float width = TextLayout.Measure(skipText, SkipSize, Lettering.Label.weight)
                    + KeyCap.Width(KeyCap.NameOf(Key.Backspace, null)) + 64;
                canvas.AddPlate("Skip", Place.TopRight(32, 150, width, 52), plate =>
                {
                    added.TopStripe = plate.Add<Group>();
                    plate.AddButton(skipText, ButtonKind.Quiet, Place.Fill(), skip, static face => face.size = SkipSize)
                        .WithKey(Key.Backspace, PadButton.Up);
                });
            });
        }, order: -1);
        return lesson;
    }

    /// <summary>Whether a lesson's text is shown.</summary>
    public bool isShown => BottomStripe.sceneObject.activeSelf;

    public void SetText(string text) => BottomFadeText.text = text;

    public void ShowTalkingHead()
    {
        delayedHideCoroutine?.Stop();
        Show(BottomStripe);
        if (offersSkip)
            Show(TopStripe);
    }

    /// <param name="delay">In seconds of real time.</param>
    public void HideTalkingHead(float delay)
    {
        delayedHideCoroutine?.Stop();
        delayedHideCoroutine = StartRoutine(Hide(delay));
    }

    /// <summary>Hides both plates at once, when no lesson follows.</summary>
    public void Leave()
    {
        delayedHideCoroutine?.Stop();
        Hide(BottomStripe);
        Hide(TopStripe);
    }

    protected override void Awake()
    {
        foreach (var group in (Group[])[BottomStripe, TopStripe])
        {
            group.alpha = 0;
            group.sceneObject.SetActive(false);
        }
    }

    private IEnumerator<Wait?> Hide(float delay)
    {
        yield return Wait.RealSeconds(delay);
        Hide(BottomStripe);
        yield return Wait.RealSeconds(SkipStays);
        Hide(TopStripe);
    }

    private static void Show(Group group)
    {
        group.sceneObject.SetActive(true);
        Fade(group, 1, Ease.OutCubic);
    }

    private static void Hide(Group group) => Fade(group, 0, Ease.InCubic).OnComplete(() => group.sceneObject.SetActive(false));

    private static Tween Fade(Group group, float to, Ease ease)
    {
        Tweens.Kill(group);
        return Tween.Float(group.alpha, to, animTime, alpha => group.alpha = alpha).SetEase(ease).InRealTime().SetTarget(group);
    }
}
