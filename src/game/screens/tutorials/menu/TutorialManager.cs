using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The side of the text on which the robot stands.</summary>
public enum ETutorialHintPortraitSide { HINT_PORTRAIT_SIDE_LEFT, HINT_PORTRAIT_SIDE_RIGHT }

/// <summary>
/// Dims the menu except for one button, points at it, and lets the robot explain it. Any other press postpones the lesson. A cross on the
/// text ends it for good.
/// </summary>
public sealed class TutorialManager : GameScreen
{
    private const int Order = 80, ShownOrder = 85, FrameOrder = 88, LitOrder = 90, HintOrder = 95, CrossOrder = 96;
    private const float DarkenSeconds = 2, HintWidth = 1010, HintHeight = 192, PictureWidth = 192, HandGap = 10, HandSeconds = 0.3f,
        HintSeconds = 0.5f, HintMoveSeconds = 0.35f, HandWidth = 236, HandHeight = 158, Margin = 32, Frame = 7;

    /// <summary>The width of the menu's sections at the left, which the text doesn't cover.</summary>
    private const float Sections = 190;

    private const float BubbleWidth = HintWidth - PictureWidth - 48, TailSkew = 48, GoOnWidth = 200;

    /// <summary>Buttons higher than this, such as islands or free-standing chests, get no frame.</summary>
    private const float MaxFramedHeight = 376;

    /// <summary>Called when the player skips the lesson.</summary>
    private Action _leave = null!;

    private readonly List<SceneObject> _lit = [];
    private Shortcut? _enter;
    private Image BackgroundFade = null!;
    private RectTransform TutorialHint = null!, _hand = null!;
    private Image _handPicture = null!;
    private Typewriter typewriter = null!;
    private Group _hintGroup = null!;
    private Button _goOn = null!;
    private Text _words = null!;
    private SceneObject _overlay = null!, _frame = null!;
    private RectTransform _portrait = null!, _robot = null!, _bubble = null!;
    private SkewedImage _tail = null!;
    private RectTransform? _target, _subject;
    private Vector2 _handFrom;

    /// <summary>The position from which the text moves; null when it has just appeared.</summary>
    private Vector2? _hintFrom;

    private bool _isLightened, _hasRemarked;
    private float _pointsSince;

    /// <summary>The highlighted button; null while the lesson waits for one.</summary>
    public RectTransform? lit => !_target.IsAlive() ? null : _goOn.sceneObject.activeSelf ? _goOn.rectTransform : _target;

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
        _overlay.SetActive(_goOn.sceneObject.activeSelf); // the text stays after a remark
        _frame.SetActive(false);
    }

    /// <summary>Removes the dimming for a while.</summary>
    public void Lighten()
    {
        _isLightened = true;
        FadeTo(0);
    }

    public void SetPortraitSide(ETutorialHintPortraitSide side)
    {
        bool isRight = side == ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_RIGHT;
        _portrait.Set(isRight ? Place.TopRight(8, 0, PictureWidth, HintHeight) : Place.TopLeft(8, 0, PictureWidth, HintHeight));
        _robot.localScale = new Vector3(isRight ? -1 : 1, 1, 1);
        _tail.rectTransform.Set(isRight ? Place.Right(PictureWidth + 20, 0, 44, 34) : Place.Left(PictureWidth + 20, 0, 44, 34));
        _tail.skewX = isRight ? -TailSkew : TailSkew;
        _bubble.Set(isRight ? Place.TopLeft(0, 0, BubbleWidth, HintHeight) : Place.TopRight(0, 0, BubbleWidth, HintHeight));
    }

    /// <summary>Shows the button that confirms a remark, and returns it.</summary>
    public Button ShowGoOn()
    {
        _overlay.SetActive(true);
        TutorialHint.sceneObject.SetActive(true);
        _goOn.sceneObject.SetActive(true);
        return _goOn;
    }

    /// <summary>Highlights a button, points at it and shows a text, if there is one. Enter presses it, whatever its own key.</summary>
    /// <param name="subject">What the text is about. It stays bright, but can't be pressed.</param>
    /// <param name="clears">Whether the dimming lifts for a moment.</param>
    public void Point(SceneObject element, string text, SceneObject? subject = null, bool clears = false)
    {
        bool isRemark = element == _goOn.sceneObject;
        _hintFrom = _hasRemarked && text != "" ? TutorialHint.anchoredPosition : null;
        _hasRemarked = isRemark;
        RemoveAllUIElementsFromHightlight();
        _goOn.sceneObject.SetActive(isRemark);
        _words.rectTransform.Set(PlaceOfWords(isRemark ? GoOnWidth + 32 : 32));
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
        TutorialHint.sceneObject.SetActive(text != "");
        _frame.SetActive(!isRemark && _target.rect.size.Y <= MaxFramedHeight);
        _hand.sceneObject.SetActive(!isRemark);
        _handPicture.sprite = Hand.Picture(pointsLeft: isLeftOfCentre);
        (_handFrom, _pointsSince) = (_hand.anchoredPosition, Time.realNow);
        typewriter.reset();
        typewriter.setText(text);
        if (text != "")
            AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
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
        _frame = canvas.AddBox(Place.Center(0, 0), Look.Bone, 14).sceneObject;
        _frame.Add<Canvas>(static raised => raised.order = FrameOrder);
        _frame.AddBox(Place.Fill(3, 3, 3, 3), Look.Face, 12);
        _frame.SetActive(false);
        _overlay = canvas.AddRect("Lesson", Place.Fill(), above =>
        {
            above.Add<Canvas>(static raised => raised.order = HintOrder); // visible, but ignores the pointer
            TutorialHint = (RectTransform)above.AddRect("Hint", Place.Center(0, 0, HintWidth, HintHeight), LayHint).transform;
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

    /// <param name="right">The room on the right, where remarks have a button.</param>
    private static Place PlaceOfWords(float right) => Place.Fill(32, 72, right, 8);

    private void LayHint(SceneObject hint)
    {
        _hintGroup = hint.Add<Group>();
        hint.AddRect("Portrait", Place.TopLeft(8, 0, PictureWidth, HintHeight), portrait =>
        {
            portrait.AddBox(Place.Fill(0, 12, 0, 0), Look.Face, 8);
            _portrait = (RectTransform)portrait.transform;
            _robot = portrait.AddRect<Image>("Robot", Place.Fill(4, 24, 4, 4), static image => image.sprite = Hand.Robot).rectTransform;
            portrait.AddBox(Place.AlongTop(0, 24, -8, -8), Look.Sky, 6);
        });
        _tail = hint.AddRect<SkewedImage>("Tail", Place.Fill(), static tail => (tail.color, tail.takesPointer) = (Look.Bone, false));
        _bubble = hint.AddBox(Place.TopRight(0, 0, BubbleWidth, HintHeight), Look.Bone, 12).rectTransform;
        SetPortraitSide(ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_LEFT);
        var bubble = _bubble.sceneObject;
        bubble.AddText(Localizer.text("LESSON_TEACHER"), new Lettering(26, FontWeight.Bold), Place.TopLeft(32, 44), Look.Ink);
        _words = bubble.AddParagraph("", new Lettering(27, FontWeight.Medium), PlaceOfWords(32), Look.Ink);
        var cross = bubble.AddButton("", ButtonKind.Quiet, Place.TopRight(10, 10, 120, 56), Back,
            static face => (face.icon, face.endsWithIcon, face.size, face.ink) = (Icons.Close, true, 22, Look.Ink))
            .WithKey(Key.Escape, PadButton.East);
        cross.takesFocus = false;
        cross.sceneObject.Add<Canvas>(static raised => raised.order = CrossOrder);
        cross.sceneObject.Add<PointerReceiver>();
        _goOn = bubble.AddButton(Localizer.text("GO_ON"), ButtonKind.Main,
            Place.BottomRight(16, 14, GoOnWidth, 60), null, static face => face.size = 24);
        _goOn.sceneObject.Add<Canvas>(static raised => raised.order = CrossOrder);
        _goOn.sceneObject.Add<PointerReceiver>();
        _goOn.sceneObject.SetActive(false);
        typewriter = hint.Add<Typewriter>(typing => (typing.targetText, typing.unscaledTimeUpdate) = (_words, true));
    }

    /// <summary>Points the hand at the button from the side that has more room, and places the text clear of both.</summary>
    private void Arrange()
    {
        float scale = Get<Canvas>()!.scale, sincePointed = Time.realNow - _pointsSince;
        var window = new Vector2(Screen.width, Screen.height) / scale;
        _hintGroup.alpha = _hintFrom != null ? 1 : Math.Min(1, sincePointed / HintSeconds);
        var target = _target!.screenRect;
        var (middle, size) = (target.center / scale, target.size / scale);
        ((RectTransform)_frame.transform).SetSize(size + new Vector2(2 * Frame));
        ((RectTransform)_frame.transform).anchoredPosition = middle - window / 2;

        float side = isLeftOfCentre ? 1 : -1, tap = Motion.isReduced ? 0 : 10 * MathF.Abs(MathF.Sin(Time.realNow * 3.5f));
        var hand = new Vector2(middle.X + side * (Math.Min(size.X, 420) / 2 + HandGap + HandWidth / 2 + tap), middle.Y);
        float glide = Motion.isReduced ? 1 : Math.Min(1, sincePointed / HandSeconds);
        _hand.anchoredPosition = Vector2.Lerp(_handFrom, hand - window / 2, MathF.Sin(glide * MathF.PI / 2));

        float x = Math.Clamp(hand.X + side * (HandWidth / 2 + HintWidth / 2 + 24),
            Sections + HintWidth / 2, window.X - Margin - HintWidth / 2);
        // Without room beside the hand, the text stands above or below both, and never covers its subject.
        bool isOver = MathF.Abs(x - hand.X) < (HintWidth + HandWidth) / 2;
        float clear = MathF.Max(size.Y, HandHeight) / 2 + HintHeight / 2 + 24;
        bool isBelow = _subject.IsAlive() ? _subject.screenRect.center.Y > target.center.Y : middle.Y > window.Y / 2;
        float y = !isOver ? middle.Y : isBelow ? middle.Y - clear : middle.Y + clear;
        MoveHint(new Vector2(x, Math.Clamp(y, Margin + HintHeight / 2, window.Y - Margin - HintHeight / 2)) - window / 2, sincePointed);
    }

    private void MoveHint(Vector2 to, float sincePointed) => TutorialHint.anchoredPosition = _hintFrom is { } from && !Motion.isReduced
        ? Vector2.Lerp(from, to, Ease.OutQuad.At(Math.Min(1, sincePointed / HintMoveSeconds))) : to;
}
