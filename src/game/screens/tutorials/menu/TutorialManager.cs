using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Dims the menu except for one button, points at it, and lets the robot explain it. Any other press postpones the lesson. A cross on the
/// text ends it for good.
/// </summary>
public sealed class TutorialManager : GameScreen
{
    private const int Order = 80, ShownOrder = 85, FrameOrder = 88, LitOrder = 90, HintOrder = 95;
    private const float DarkenSeconds = 2, HandGap = 10, HandSeconds = 0.3f, HandWidth = 236, HandHeight = 158, Margin = 32, Frame = 7;

    /// <summary>The width of the menu's sections at the left, which the text doesn't cover.</summary>
    private const float Sections = 190;

    /// <summary>The height of a page's headings and the player's name, which text beside the hand doesn't cover.</summary>
    private const float Headings = 280;

    /// <summary>Gap between the text and the hand or the button.</summary>
    private const float HintGap = 24;

    /// <summary>Buttons higher than this, such as islands or free-standing chests, get no frame.</summary>
    private const float MaxFramedHeight = 376;

    /// <summary>Called when the player skips the lesson.</summary>
    private Action _leave = null!;

    private readonly List<SceneObject> _lit = [];
    private Shortcut? _enter;
    private Image BackgroundFade = null!;
    private SceneObject _overlay = null!;
    private TutorialHint TutorialHint = null!;
    private RectTransform _frame = null!, _hand = null!;
    private Image _handPicture = null!;

    /// <summary>What the hand points at, and what the text is about.</summary>
    private RectTransform? _target, _subject;

    private Vector2 _handFrom;
    private float _pointsSince;
    private bool _isLightened;

    /// <summary>The highlighted button; null while the lesson waits for one.</summary>
    public RectTransform? lit => !_target.IsAlive() ? null : TutorialHint.isRemarkShown ? TutorialHint.goOn.rectTransform : _target;

    private static float dark => SWRVE.GetResourceAttribute("Lessons", "Darkness", 0.7f);

    private bool isLeftOfCentre => _target!.screenRect.center.X < Screen.width / 2f;

    public static TutorialManager Begin(Action leave) => Open<TutorialManager>(Order, manager => manager._leave = leave);

    public override void Back() => _leave();

    public override void Close() => SceneObject.Destroy(sceneObject);

    /// <summary>Raises an element above the dimming, so that it can be seen and pressed.</summary>
    public void HighlightUIElement(SceneObject element)
    {
        if (Raise(element, LitOrder))
            element.Add<PointerReceiver>();
    }

    public void RemoveAllUIElementsFromHightlight()
    {
        foreach (var element in _lit)
        {
            if (!element.IsAlive())
                continue;
            if (element.Get<PointerReceiver>() is { } receiver)
                SceneObject.Destroy(receiver);
            SceneObject.Destroy(element.Get<Canvas>());
        }
        _lit.Clear();
        if (_enter.IsAlive())
            SceneObject.Destroy(_enter);
        _target = null;
        _overlay.SetActive(TutorialHint.isRemarkShown); // the text stays after a remark
        _frame.sceneObject.SetActive(false);
    }

    /// <summary>Removes the dimming for a while.</summary>
    public void Lighten()
    {
        _isLightened = true;
        FadeTo(0);
    }

    public void SetPortraitSide(ETutorialHintPortraitSide side) => TutorialHint.SetSide(side);

    /// <summary>Shows the button that confirms a remark, and returns it.</summary>
    public Button ShowGoOn()
    {
        _overlay.SetActive(true);
        TutorialHint.ShowGoOn();
        return TutorialHint.goOn;
    }

    /// <summary>Highlights a button, points at it and shows a text, if there is one. Enter presses it, whatever its own key.</summary>
    /// <param name="subject">What the text is about. It stays bright, but can't be pressed.</param>
    /// <param name="clears">Whether the dimming lifts for a moment.</param>
    public void Point(SceneObject element, string text, SceneObject? subject = null, bool clears = false)
    {
        bool isRemark = element == TutorialHint.goOn.sceneObject;
        RemoveAllUIElementsFromHightlight();
        if (subject != null)
            Raise(subject, ShownOrder);
        if (!isRemark)
            HighlightUIElement(element);
        _enter = element.Add<Shortcut>(static enter => (enter.key, enter.padButton) = (Key.Enter, PadButton.South));
        if (clears)
            FadeTo(0).OnComplete(Darken);
        else if (_isLightened)
            Darken();
        (_target, _subject) =
            ((RectTransform)(isRemark && subject != null ? subject : element).transform, (RectTransform?)subject?.transform);
        _overlay.SetActive(true);
        _frame.sceneObject.SetActive(!isRemark && _target.rect.size.Y <= MaxFramedHeight);
        _hand.sceneObject.SetActive(!isRemark);
        _handPicture.sprite = Hand.Picture(pointsLeft: isLeftOfCentre);
        (_handFrom, _pointsSince) = (_hand.anchoredPosition, Time.realNow);
        TutorialHint.Say(text, isRemark);
        Arrange();
        if (element.GetInChildren<Selectable>() is { } control)
            Focus.Set(control);
    }

    protected override void Lay(SceneObject canvas)
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_PRE_POPUP);
        BackgroundFade = canvas.AddRect<Image>("Dark", Place.Fill(),
            static dark => (dark.color, dark.takesPointer) = (Color.Black.WithAlpha(0), false));
        Darken();
        _frame = canvas.AddBox(Place.Center(0, 0), Look.Bone, 14).rectTransform;
        _frame.sceneObject.Add<Canvas>(static raised => raised.order = FrameOrder);
        _frame.sceneObject.AddBox(Place.Fill(3, 3, 3, 3), Look.Face, 12);
        _frame.sceneObject.SetActive(false);
        _overlay = canvas.AddRect("Lesson", Place.Fill(), above =>
        {
            above.Add<Canvas>(static raised => raised.order = HintOrder); // visible, but ignores the pointer
            above.AddRect("Hint", Place.Center(0, 0, TutorialHint.Width, TutorialHint.Height),
                hint => TutorialHint = new TutorialHint(hint, Back));
            _hand = (RectTransform)above.AddRect("Hand", Place.Center(0, 0, HandWidth, HandHeight)).transform;
            _handPicture = _hand.sceneObject.Add<Image>();
            above.SetActive(false);
        });
    }

    protected override void Update()
    {
        if (_target.IsAlive())
            Arrange();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        RemoveAllUIElementsFromHightlight();
        Tweens.Kill(this);
    }

    private bool Raise(SceneObject element, int order)
    {
        if (element.Get<Canvas>() != null)
            return false;
        element.Add<Canvas>(canvas => canvas.order = order);
        _lit.Add(element);
        return true;
    }

    private void Darken()
    {
        _isLightened = false;
        FadeTo(dark);
    }

    private Tween FadeTo(float darkness)
    {
        Tweens.Kill(this);
        return Tween.Float(BackgroundFade.color.a, darkness, DarkenSeconds, alpha => BackgroundFade.color = Color.Black.WithAlpha(alpha))
            .SetEase(Ease.OutCubic).SetTarget(this).InRealTime();
    }

    /// <summary>Frames the button, points the hand at it from the side that has more room, and places the text clear of both.</summary>
    private void Arrange()
    {
        float scale = Get<Canvas>()!.scale;
        var window = new Vector2(Screen.width, Screen.height) / scale;
        var target = _target!.screenRect;
        var (middle, size) = (target.center / scale, target.size / scale);
        _frame.SetSize(size + new Vector2(2 * Frame));
        _frame.anchoredPosition = middle - window / 2;

        float side = isLeftOfCentre ? 1 : -1, tap = Motion.isReduced ? 0 : 10 * MathF.Abs(MathF.Sin(Time.realNow * 3.5f));
        var hand = new Vector2(middle.X + side * (Math.Min(size.X, 420) / 2 + HandGap + HandWidth / 2 + tap), middle.Y);
        float glide = Motion.isReduced ? 1 : Math.Min(1, (Time.realNow - _pointsSince) / HandSeconds);
        _hand.anchoredPosition = Vector2.Lerp(_handFrom, hand - window / 2, MathF.Sin(glide * MathF.PI / 2));

        bool isSubjectAbove = _subject.IsAlive() ? _subject.screenRect.center.Y > target.center.Y : middle.Y > window.Y / 2;
        TutorialHint.MoveTo(FindPlaceOfHint(window, middle, size, hand.X, side, isSubjectAbove) - window / 2);
    }

    /// <summary>Finds room for the text beside the hand, or else above or below the button, where it doesn't cover its subject.</summary>
    /// <param name="middle">Middle of the button.</param>
    /// <param name="side">1 if the hand is on the right of the button, -1 on the left.</param>
    private static Vector2 FindPlaceOfHint(Vector2 window, Vector2 middle, Vector2 size, float handX, float side, bool isSubjectAbove)
    {
        const float Width = TutorialHint.Width, Height = TutorialHint.Height;
        float x = Math.Clamp(handX + side * (HandWidth / 2 + Width / 2 + HintGap), Sections + Width / 2, window.X - Margin - Width / 2);
        bool hasRoomBeside = MathF.Abs(x - handX) >= (Width + HandWidth) / 2;
        float away = MathF.Max(size.Y, HandHeight) / 2 + Height / 2 + HintGap;
        float y = hasRoomBeside ? middle.Y : isSubjectAbove ? middle.Y - away : middle.Y + away;
        return new Vector2(x, Math.Clamp(y, Margin + Height / 2, window.Y - (hasRoomBeside ? Headings : Margin) - Height / 2));
    }
}
