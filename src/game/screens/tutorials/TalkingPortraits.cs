namespace Grimsquad.Screens;

/// <summary>Two narrow stripes that frame the picture while the game explains something. The text stands on a plate over the gear, so that nobody is hidden who comes.</summary>
public sealed class TalkingPortraits : Component
{
    private const float animTime = 0.5f, StripeHeight = 20, SkipSize = 22;

    public Group BottomStripe = null!, TopStripe = null!;
    public Text BottomFadeText = null!;

    private Routine? delayedHideCoroutine;

    public bool isShown => BottomStripe.sceneObject.activeSelf;

    /// <summary>The stripes lie below the rest of the mission's display.</summary>
    public static TalkingPortraits Create(Action skip)
    {
        TalkingPortraits bars = null!;
        Canvas.Create("Cinematic bars", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            var shade = Look.Night.WithAlpha(0.82f);
            bars = canvas.Add<TalkingPortraits>(added =>
            {
                added.TopStripe = canvas.AddBox(Place.AlongTop(0, StripeHeight), shade, 0).sceneObject.Add<Group>();
                added.BottomStripe = canvas.AddBox(Place.AlongBottom(0, StripeHeight), shade, 0).sceneObject.Add<Group>();
                added.BottomStripe.sceneObject.AddPlate("Lesson", Place.Bottom(0, 232, 0, 72), plate =>
                {
                    plate.Add<RowLayout>(static row => (row.padding, row.setsLength, row.stretches) = (new Padding(32, 0, 32, 0), true, true));
                    plate.Add<FitToContent>(static fit => fit.fitsHeight = false);
                    added.BottomFadeText = plate.AddText("", Lettering.Title, Place.Center(0, 0));
                    added.BottomFadeText.level = TextLevel.Middle;
                });
                var skipText = Localizer.text("TUTORIAL_SKIP");
                float width = TextLayout.Measure(skipText, SkipSize, Lettering.Label.weight) + KeyCap.Width(KeyCap.NameOf(Key.Backspace, null)) + 64;
                added.TopStripe.sceneObject.AddPlate("Skip", Place.TopRight(32, 104, width, 52), plate =>
                    plate.AddButton(skipText, ButtonKind.Quiet, Place.Fill(), skip, static face => face.size = SkipSize).WithKey(Key.Backspace, PadButton.Up));
            });
        }, order: -1);
        return bars;
    }

    public void SetText(string text) => BottomFadeText.text = text;

    public void ShowTalkingHead()
    {
        Stop();
        SetActive(true);
        Fade(1, Ease.OutCubic);
    }

    /// <param name="delay">In seconds of real time.</param>
    public void HideTalkingHead(float delay)
    {
        delayedHideCoroutine?.Stop();
        delayedHideCoroutine = StartRoutine(Hide(delay));
    }

    protected override void Awake()
    {
        SetAlpha(0);
        SetActive(false);
    }

    private IEnumerator<Wait?> Hide(float delay)
    {
        yield return Wait.RealSeconds(delay);
        Tweens.Kill(this);
        Fade(0, Ease.InCubic).OnComplete(() => SetActive(false));
    }

    private void Stop()
    {
        delayedHideCoroutine?.Stop();
        Tweens.Kill(this);
    }

    private Tween Fade(float to, Ease ease) => Tween.Float(BottomStripe.alpha, to, animTime, SetAlpha).SetEase(ease).InRealTime().SetTarget(this);
    private void SetAlpha(float alpha) => BottomStripe.alpha = TopStripe.alpha = alpha;

    private void SetActive(bool areShown)
    {
        BottomStripe.sceneObject.SetActive(areShown);
        TopStripe.sceneObject.SetActive(areShown);
    }
}
