using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>A panel over a darkened screen. It fades in with a short rise. A click outside does the same as the cross.</summary>
public sealed class Popup : Component, IPressHandler, IClickHandler
{
    /// <summary>Seconds before clicks outside count, so that a double click doesn't close a popup that it has just opened.</summary>
    private const float SettleTime = 0.4f;

    private const float Rise = 24;

    private static readonly ScriptableObjectEnableDisableSoundConfig Sounds = new(SoundIds.SOUND_POPUP_ENABLE,
        SoundIds.SOUND_POPUP_DISABLE);

    public Image dimmer = null!;
    public SceneObject panel = null!;
    public Group panelGroup = null!;
    public Text title = null!;
    public Button close = null!;

    /// <summary>Whether clicks outside are ignored.</summary>
    public bool ignoresClicksBeside;

    private float _shownAt;
    private bool _isPressedBeside;

    public void OnPointerDown(PointerEvent pointer) =>
        _isPressedBeside = pointer.target == sceneObject && Time.realNow > _shownAt + SettleTime;

    public void OnPointerUp(PointerEvent pointer) { }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (_isPressedBeside && pointer.target == sceneObject)
            CloseFromBeside();
    }

    /// <summary>Presses the cross, unless the popup wants an answer. Returns whether it did.</summary>
    public bool CloseFromBeside()
    {
        if (ignoresClicksBeside || !close.sceneObject.activeInHierarchy)
            return false;
        close.Click();
        return true;
    }

    protected override void Awake() => sceneObject.Add<EnableDisableSoundPlayer>(static player => player.EnableDisableSoundConfig = Sounds);

    protected override void OnEnable()
    {
        (_shownAt, _isPressedBeside) = (Time.realNow, false);
        var rect = (RectTransform)panel.transform;
        Tweens.Kill(this);
        (dimmer.color, panelGroup.alpha) = (Look.Dimmer.WithAlpha(0), 0);
        Tween.Float(0, Look.Dimmer.a, 0.3f, alpha => dimmer.color = Look.Dimmer.WithAlpha(alpha))
            .SetEase(Ease.OutSine).SetTarget(this).InRealTime();
        Tween.Float(0, 1, 0.2f, share =>
        {
            panelGroup.alpha = share;
            rect.anchoredPosition = new Vector2(0, Motion.isReduced ? 0 : -Rise * (1 - share));
        }).SetEase(Ease.OutCubic).SetTarget(this).InRealTime();
    }

    /// <summary>Scales the panel down from a larger size as it appears.</summary>
    public void SpringIn()
    {
        if (!Motion.isReduced)
            Tween.Float(2.5f, 1, 0.25f, scale => panel.transform.localScale = new Vector3(scale))
                .SetEase(Ease.Spring).SetTarget(this).InRealTime();
    }

    /// <summary>Fades the popup out before it is closed.</summary>
    public void FadeOut(float seconds)
    {
        Tweens.Kill(this);
        Tween.Float(1, 0, seconds, share => (dimmer.color, panelGroup.alpha) = (Look.Dimmer.WithAlpha(Look.Dimmer.a * share), share))
            .SetEase(Ease.OutSine).SetTarget(this).InRealTime();
    }

    protected override void OnDisable() => Tweens.Kill(this);
}
