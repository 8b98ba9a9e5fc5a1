using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Points at a button of the menu, and lets the robot explain it. The first lessons also dim everything else. Any other press postpones the
/// lesson. A cross on the text ends it for good.
/// </summary>
public sealed class TutorialManager : GameScreen
{
    private const int Order = 80, ShownOrder = 85, FrameOrder = 88, LitOrder = 90, HintOrder = 95;

    /// <summary>The longest way that the hand glides from one button to the next. Farther away, it appears at once.</summary>
    private const float LongestGlide = 400;

    private const float DarkenSeconds = 2, HandGap = 5, HandSeconds = 0.3f, HandWidth = 118, HandHeight = 79, Frame = 7;

    /// <summary>The height of the hand itself within its picture.</summary>
    private const float FistHeight = 46;

    /// <summary>Gap between the text and what it mustn't cover.</summary>
    private const float HintGap = 12;

    /// <summary>Seconds after which the lesson looks again at what is on the screen.</summary>
    private const float LookSeconds = 0.25f;

    /// <summary>Buttons higher than this, such as islands or free-standing chests, get no frame.</summary>
    private const float MaxFramedHeight = 376;

    /// <summary>The part of an island's picture that the island itself fills.</summary>
    private const float IslandShare = 0.8f;

    /// <summary>Called when the player skips the lesson.</summary>
    private Action _leave = null!;

    private readonly List<SceneObject> _lit = [];

    /// <summary>The shortcut for Enter that the lesson has added to the highlighted button, if it had none.</summary>
    private Shortcut? _enter;
    private Image BackgroundFade = null!;
    private SceneObject _overlay = null!;
    private TutorialHint TutorialHint = null!;
    private RectTransform _frame = null!, _hand = null!;
    private Image _handPicture = null!;

    /// <summary>What the hand points at, and what the text is about.</summary>
    private RectTransform? _target, _subject;
    private readonly List<PlanetUIHandler> _islands = [];
    private readonly List<LiveEventTile> _events = [];
    private readonly List<FreeChest> _freeChests = [];

    private readonly FreeRoom _room = new();

    /// <summary>The places of hand and text in canvas units, and for which place of the target they were found.</summary>
    private Rect _handPlace, _hintPlace, _placedFor;

    private Vector2 _handFrom;
    private float _pointsSince, _lookedAt;

    /// <summary>How bad the text's place was when it was chosen.</summary>
    private float _hintCost;
    private bool _isLightened;

    /// <summary>The highlighted button; null while the lesson waits for one.</summary>
    public RectTransform? lit => !_target.IsAlive() ? null : TutorialHint.isRemarkShown ? TutorialHint.goOn.rectTransform : _target;

    /// <inheritdoc cref="TutorialHint.wasRead"/>
    public bool wasRead => TutorialHint.wasRead;

    /// <inheritdoc cref="TutorialHint.wasNoticed"/>
    public bool wasNoticed => TutorialHint.wasNoticed;

    private static float dark => GameData.Instance.lessons.areBasicsDone ? 0 : 0.7f;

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
        Interface.enter = null;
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
    /// <param name="subject">
    /// What the text is about. While all else is dark, it stays bright. It can only be pressed if the button is part of it, as in a window.
    /// </param>
    /// <param name="clears">Whether the dimming lifts for a moment.</param>
    public void Point(SceneObject element, string text, SceneObject? subject = null, bool clears = false)
    {
        bool isRemark = element == TutorialHint.goOn.sceneObject;
        RemoveAllUIElementsFromHightlight();
        if (subject != null && dark > 0 && Raise(subject, ShownOrder) && element.transform.IsWithin(subject.transform))
            subject.Add<PointerReceiver>();
        if (!isRemark)
            HighlightUIElement(element);
        if (element.Get<Shortcut>() is not { key: Key.Enter }) // a second shortcut would rest at first, and keep the press from the other
            _enter = element.Add<Shortcut>(static enter =>
                (enter.key, enter.padButton, enter.comesFirst) = (Key.Enter, PadButton.South, true));
        Interface.enter = pressed => pressed == element && TutorialHint.FinishSentence(); // the first press only completes the text
        if (clears)
            FadeTo(0).OnComplete(Darken);
        else if (_isLightened)
            Darken();
        (_target, _subject) =
            ((RectTransform)(isRemark && subject != null ? subject : element).transform, (RectTransform?)subject?.transform);
        _overlay.SetActive(true);
        _frame.sceneObject.SetActive(!isRemark && _target.rect.size.Y <= MaxFramedHeight);
        _hand.sceneObject.SetActive(!isRemark);
        (_handFrom, _pointsSince) = (_hand.anchoredPosition, Time.realNow);
        TutorialHint.Say(text, isRemark);
        (_placedFor, _hintPlace) = (default, default);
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
            above.AddRect("Hint", Place.Center(0, 0),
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

    /// <summary>Frames the button, and moves the hand and the text to their places.</summary>
    private void Arrange()
    {
        float scale = Get<Canvas>()!.scale;
        var window = new Vector2(Screen.width, Screen.height) / scale;
        var target = FreeRoom.ToUnits(_target!.screenRect, scale);
        _frame.SetSize(target.size + new Vector2(2 * Frame));
        _frame.anchoredPosition = target.center - window / 2;
        if (target != _placedFor || Time.realNow - _lookedAt > LookSeconds)
            FindPlaces(target, scale);

        float side = MathF.Sign(_handPlace.center.X - target.center.X);
        float tap = Motion.isReduced ? 0 : MathF.Abs(MathF.Sin(Time.realNow * 3.5f));
        var hand = _handPlace.center + new Vector2(side * HandGap * tap, 0) - window / 2;
        bool glides = !Motion.isReduced && Vector2.Distance(_handFrom, hand) < LongestGlide;
        float glide = glides ? Math.Min(1, (Time.realNow - _pointsSince) / HandSeconds) : 1;
        _hand.anchoredPosition = Vector2.Lerp(_handFrom, hand, MathF.Sin(glide * MathF.PI / 2));
        _handPicture.sprite = Hand.Picture(pointsLeft: side > 0);
        TutorialHint.MoveTo(_hintPlace.center - window / 2, _hintPlace.size);
    }

    /// <summary>
    /// Finds places for the hand and the text, where they cover nothing that the player wants to read. While he reads, the text stays unless
    /// something new appears below it.
    /// </summary>
    private void FindPlaces(Rect target, float scale)
    {
        bool isRead = target == _placedFor && TutorialHint.wasNoticed;
        (_placedFor, _lookedAt) = (target, Time.realNow);
        _room.Measure(_target!.sceneObject.GetInParents<GameScreen>()!.sceneObject, scale);
        Scenes.FindAll(_freeChests);
        foreach (var chest in _freeChests) // the shop's lesson speaks of them, and their buttons look the same
            _room.Reserve(FreeRoom.ToUnits(((RectTransform)chest.transform).screenRect, scale));
        if (_hand.sceneObject.activeSelf)
        {
            _handPlace = FindPlaceOfHand(target);
            _room.Reserve(_handPlace);
        }
        _room.Reserve(target.Grow(Frame));
        if (_subject.IsAlive())
            ReserveSubject(_subject, scale);
        AvoidIslands(_islands, scale);
        AvoidIslands(_events, scale);
        if (Scenes.Find<GalaxyMapPanel>()?.FindNextMission() is { } next) // the lesson never hides the way on
            _room.Reserve(FreeRoom.ToUnits(next.rectTransform.screenRect, scale));
        if (Scenes.Find<CityPlate>() is { } city)
            _room.Reserve(FreeRoom.ToUnits(((RectTransform)city.transform).screenRect, scale));
        if (Scenes.Find<Skills3DPreview>() is { } model)
            _room.Reserve(FreeRoom.ToUnits(model.bodyRect, scale));
        if (isRead && _room.CostOf(_hintPlace, HintGap) <= _hintCost)
            return;
        _hintPlace = _room.Find(TutorialHint.sizes, target, HintGap, _hintPlace);
        _hintCost = _room.CostOf(_hintPlace, HintGap);
    }

    private void AvoidIslands<T>(List<T> islands, float scale) where T : Component
    {
        Scenes.FindAll(islands);
        foreach (var island in islands)
        {
            var area = FreeRoom.ToUnits(((RectTransform)island.transform).screenRect, scale);
            _room.Avoid(Rect.Around(area.center, IslandShare * area.size));
        }
    }

    /// <summary>Keeps the subject free or, if it is only a frame around several things, each of them.</summary>
    private void ReserveSubject(RectTransform subject, float scale)
    {
        if (subject.sceneObject.Get<Graphic>() != null)
        {
            _room.Reserve(FreeRoom.ToUnits(subject.screenRect, scale));
            return;
        }
        foreach (var thing in subject)
            _room.Reserve(FreeRoom.ToUnits(((RectTransform)thing).screenRect, scale));
    }

    /// <summary>
    /// The hand points at the button from the left or the right, at the height where it covers least. It may touch a large picture.
    /// </summary>
    private Rect FindPlaceOfHand(Rect target)
    {
        const int Heights = 8;
        Rect best = default;
        float least = float.MaxValue, window = Screen.width / Get<Canvas>()!.scale, preferred = target.center.X < window / 2 ? 1 : -1;
        float away = (_frame.sceneObject.activeSelf ? target.width : Math.Min(target.width, 420)) / 2 + HandGap + HandWidth / 2 + Frame;
        for (int i = -Heights; i <= Heights; i++)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                var place = Rect.Around(target.center + new Vector2(side * away, target.height / 2 * i / Heights),
                    new Vector2(HandWidth, FistHeight));
                bool isOutside = place.left < 0 || place.right > window;
                float cost = _room.CostOf(place, HandGap) + Math.Abs(i) + (side == preferred ? 0 : Heights) + (isOutside ? 1e6f : 0);
                if (cost < least)
                    (least, best) = (cost, place);
            }
        }
        return best;
    }
}
