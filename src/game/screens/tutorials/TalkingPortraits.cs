using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>
/// Shows the texts of lessons in a mission where all messages stand, on the strip below the fight. In the first mission, a button
/// next to the pause button skips all lessons.
/// </summary>
public sealed class TalkingPortraits : Component
{
    private const float animTime = 0.5f, SkipSize = 22;

    /// <summary>
    /// Seconds that the skip button stays after a lesson, so that it doesn't blink when the next one follows soon.
    /// </summary>
    private const float SkipStays = 4;

    public Group BottomStripe = null!, TopStripe = null!;
    public Text BottomFadeText = null!;

    /// <summary>Whether the skip button comes with each lesson. In a fight it would cover who comes from the top.</summary>
    public bool offersSkip = true;

    private Routine? delayedHideCoroutine;

    /// <summary>Creates the text, which covers the middle of the player's strip, and the button.</summary>
    public static TalkingPortraits Create(Action skip)
    {
        TalkingPortraits lesson = null!;
        Canvas.Create("Lesson", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            lesson = canvas.Add<TalkingPortraits>(added =>
            {
                canvas.AddRect("Text", MessageRow.Place, plate =>
                {
                    plate.AddBox(Place.Fill(0, 8), Look.Night, 0); // a giant's bar may be there
                    added.BottomStripe = plate.Add<Group>();
                    added.BottomFadeText = MessageRow.AddText(plate, Lettering.Label);
                    plate.Add<MessageRow>(row => row.text = added.BottomFadeText);
                });
                var skipText = Localizer.text("TUTORIAL_SKIP");
                float width = TextLayout.Measure(skipText, SkipSize, Lettering.Label.weight)
                    + KeyCap.Width(KeyCap.NameOf(Key.Backspace, null)) + 64;
                canvas.AddPlate("Skip", Place.TopRight(14, FreePart.LineHeight + 10, width, 52), plate =>
                {
                    added.TopStripe = plate.Add<Group>();
                    plate.AddButton(skipText, ButtonKind.Quiet, Place.Fill(), skip, static face => face.size = SkipSize)
                        .WithKey(Key.Backspace, PadButton.Up);
                });
            });
        }, order: 2);
        return lesson;
    }

    /// <summary>Whether a lesson's text is shown.</summary>
    public bool isShown => BottomStripe.sceneObject.activeSelf;

    public void SetText(string text) => BottomFadeText.text = text;

    public void ShowTalkingHead()
    {
        delayedHideCoroutine?.Stop();
        Show(BottomStripe);
        if (offersSkip && !Fight.throng.isNear)
            Show(TopStripe);
        else
            Hide(TopStripe); // it may still be there from the last lesson
    }

    /// <param name="delay">In seconds of game time, so that a pause doesn't count.</param>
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
        yield return Wait.Seconds(delay);
        Hide(BottomStripe);
        yield return Wait.Seconds(SkipStays);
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
