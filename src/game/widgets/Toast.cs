using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>A short message that disappears by itself, such as why something can't be done.</summary>
public sealed class Toast : Component
{
    private const int Order = 900;

    /// <summary>Distance from the lower edge. While a window is open, the message stands below it, where it covers no buttons.</summary>
    private const float Y = 168, YBelowWindows = 12;

    private Text _text = null!;
    private Group _group = null!;
    private float _y = Y;

    private static Toast? _current;

    /// <summary>Shows a message over everything else, in place of the last one.</summary>
    /// <param name="seconds">Seconds until it fades out.</param>
    public static void Show(string text, float seconds = 2.5f)
    {
        if (!_current.IsAlive())
        {
            Canvas.Create("Toast", static canvas =>
            {
                canvas.Get<Canvas>()!.takesFocus = false;
                _current = canvas.AddRect<Toast>("Plate", Place.Bottom(0, Y, 600, 60));
            }, Order);
        }
        _current!.Tell(text, seconds);
    }

    /// <summary>Shows a message with a sound of refusal.</summary>
    /// <inheritdoc cref="Show"/>
    public static void Refuse(string text, float seconds = 2.5f)
    {
        Show(text, seconds);
        AudioManager.Instance?.playSound(SoundIds.SOUND_NOT_ENOUGH_CURRENCY);
    }

    /// <summary>Hides a message if it is still shown.</summary>
    public static void TakeBack(string text)
    {
        if (!_current.IsAlive() || _current!._text.text != text)
            return;
        Tweens.Kill(_current);
        _current._group.alpha = 0;
    }

    protected override void Awake()
    {
        _group = sceneObject.Add<Group>(static group => group.blocksPointer = false);
        sceneObject.AddBox(Place.Fill(), Look.Bone, 10);
        _text = sceneObject.AddText("", Lettering.StrongBody, Place.Center(0, 0), Look.Ink);
    }

    protected override void LateUpdate()
    {
        if (_group.alpha > 0)
            MakeRoom();
    }

    private void MakeRoom()
    {
        var rect = (RectTransform)transform;
        float y = Scenes.Find<Popup>() == null ? Y : YBelowWindows;
        if (y == _y)
            return;
        _y = y;
        Tweens.Complete(rect);
        rect.anchoredPosition = rect.anchoredPosition with { Y = y };
    }

    private void Tell(string text, float seconds)
    {
        Tweens.Kill(this);
        MakeRoom();
        _text.text = text;
        var rect = (RectTransform)transform;
        rect.SetWidth(_text.preferredWidth + 64);
        if (_group.alpha > 0 && !Motion.isReduced)
        {
            Tweens.Complete(rect);
            rect.PunchPosition(new Vector3(0, -10, 0), 0.5f)
                .SetDelay(0.1f).SetEase(Ease.OutExpo)
                .SetTarget(rect).InRealTime();
        }
        _group.alpha = 1;
        Tween.Float(1, 0, 0.5f, alpha => _group.alpha = alpha).SetDelay(seconds).SetEase(Ease.InOutSine).SetTarget(this).InRealTime();
    }
}
