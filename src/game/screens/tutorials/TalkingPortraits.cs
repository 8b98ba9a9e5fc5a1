namespace Grimsquad.Screens;

/// <summary>Two dark stripes that frame the picture while the game explains something, with the text on the lower one.</summary>
public sealed class TalkingPortraits : Component
{
    private const float animTime = 0.5f, TopHeight = 34, BottomHeight = 300;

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
                added.TopStripe = canvas.AddBox(Place.AlongTop(0, TopHeight), shade, 0).sceneObject.Add<Group>();
                added.BottomStripe = canvas.AddBox(Place.AlongBottom(0, BottomHeight), shade, 0).sceneObject.Add<Group>();
                added.BottomFadeText = added.BottomStripe.sceneObject.AddText("", Lettering.Title, Place.Top(0, 44));
                added.BottomStripe.sceneObject.AddButton(Localizer.text("TUTORIAL_SKIP"), ButtonKind.Quiet, Place.TopRight(32, 14, 400, 60), skip)
                    .WithKey(Key.Backspace, PadButton.Up);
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
