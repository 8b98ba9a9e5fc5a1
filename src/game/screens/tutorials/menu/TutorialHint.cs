using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The side of the text on which the robot stands.</summary>
public enum ETutorialHintPortraitSide { HINT_PORTRAIT_SIDE_LEFT, HINT_PORTRAIT_SIDE_RIGHT }

/// <summary>The robot that explains a lesson in the menu, with its speech bubble. A remark also has a button to go on.</summary>
internal sealed class TutorialHint
{
    public const float Width = 960, Height = 192;

    /// <summary>Order of the canvas for the buttons. The text below them ignores the pointer.</summary>
    private const int ButtonOrder = 96;

    private const float PictureWidth = 192, BubbleWidth = Width - PictureWidth - 48, TailSkew = 48, GoOnWidth = 200;
    private const float AppearSeconds = 0.5f, MoveSeconds = 0.35f;

    private readonly RectTransform _rect, _portrait, _robot, _bubble;
    private readonly SkewedImage _tail;
    private readonly Group _group;
    private readonly Text _words;
    private readonly Typewriter typewriter;

    /// <summary>The position from which the text moves; null when it has just appeared.</summary>
    private Vector2? _from;
    private float _saidAt;
    private bool _isRemark;

    /// <param name="leave">Called when the player skips the lesson.</param>
    public TutorialHint(SceneObject hint, Action leave)
    {
        _rect = (RectTransform)hint.transform;
        _group = hint.Add<Group>();
        var portrait = hint.AddRect("Portrait", Place.TopLeft(8, 0, PictureWidth, Height));
        portrait.AddBox(Place.Fill(0, 12, 0, 0), Look.Face, 8);
        _portrait = (RectTransform)portrait.transform;
        _robot = portrait.AddRect<Image>("Robot", Place.Fill(4, 24, 4, 4), static image => image.sprite = Hand.Robot).rectTransform;
        portrait.AddBox(Place.AlongTop(0, 24, -8, -8), Look.Sky, 6);
        _tail = hint.AddRect<SkewedImage>("Tail", Place.Fill(), static tail => (tail.color, tail.takesPointer) = (Look.Bone, false));
        _bubble = hint.AddBox(Place.TopRight(0, 0, BubbleWidth, Height), Look.Bone, 12).rectTransform;
        SetSide(ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_LEFT);

        var bubble = _bubble.sceneObject;
        bubble.AddText(Localizer.text("LESSON_TEACHER"), new Lettering(26, FontWeight.Bold), Place.TopLeft(32, 44), Look.Ink);
        _words = bubble.AddParagraph("", new Lettering(27, FontWeight.Medium), PlaceOfWords(32), Look.Ink);
        var cross = bubble.AddButton("", ButtonKind.Quiet, Place.TopRight(10, 10, 120, 56), leave,
            static face => (face.icon, face.endsWithIcon, face.size, face.ink) = (Icons.Close, true, 22, Look.Ink))
            .WithKey(Key.Escape, PadButton.East);
        cross.takesFocus = false;
        Raise(cross);
        goOn = bubble.AddButton(Localizer.text("GO_ON"), ButtonKind.Main,
            Place.BottomRight(16, 14, GoOnWidth, 60), null, static face => face.size = 24);
        Raise(goOn);
        goOn.sceneObject.SetActive(false);
        typewriter = hint.Add<Typewriter>(typing => (typing.targetText, typing.unscaledTimeUpdate) = (_words, true));
    }

    /// <summary>The button that confirms a remark.</summary>
    public Button goOn { get; }

    public bool isRemarkShown => goOn.sceneObject.activeSelf;

    public void ShowGoOn()
    {
        _rect.sceneObject.SetActive(true);
        goOn.sceneObject.SetActive(true);
    }

    public void SetSide(ETutorialHintPortraitSide side)
    {
        bool isRight = side == ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_RIGHT;
        _portrait.Set(isRight ? Place.TopRight(8, 0, PictureWidth, Height) : Place.TopLeft(8, 0, PictureWidth, Height));
        _robot.localScale = new Vector3(isRight ? -1 : 1, 1, 1);
        _tail.rectTransform.Set(isRight ? Place.Right(PictureWidth + 20, 0, 44, 34) : Place.Left(PictureWidth + 20, 0, 44, 34));
        _tail.skewX = isRight ? -TailSkew : TailSkew;
        _bubble.Set(isRight ? Place.TopLeft(0, 0, BubbleWidth, Height) : Place.TopRight(0, 0, BubbleWidth, Height));
    }

    /// <summary>Writes a new text; an empty one hides the robot. After a remark it moves to its new place, else it appears there.</summary>
    public void Say(string text, bool isRemark)
    {
        _from = _isRemark && text != "" ? _rect.anchoredPosition : null;
        _isRemark = isRemark;
        _saidAt = Time.realNow;
        goOn.sceneObject.SetActive(isRemark);
        _words.rectTransform.Set(PlaceOfWords(isRemark ? GoOnWidth + 32 : 32));
        _rect.sceneObject.SetActive(text != "");
        typewriter.reset();
        typewriter.setText(text);
        if (text != "")
            AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
    }

    /// <summary>Called in each frame with the place where the text belongs.</summary>
    public void MoveTo(Vector2 place)
    {
        float seconds = Time.realNow - _saidAt;
        _group.alpha = _from != null ? 1 : Math.Min(1, seconds / AppearSeconds);
        _rect.anchoredPosition = _from is { } from && !Motion.isReduced
            ? Vector2.Lerp(from, place, Ease.OutQuad.At(Math.Min(1, seconds / MoveSeconds))) : place;
    }

    /// <param name="right">The room on the right, where remarks have a button.</param>
    private static Place PlaceOfWords(float right) => Place.Fill(32, 72, right, 8);

    private static void Raise(Button button)
    {
        button.sceneObject.Add<Canvas>(static raised => raised.order = ButtonOrder);
        button.sceneObject.Add<PointerReceiver>();
    }
}
