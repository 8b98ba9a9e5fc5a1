using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The side of the text on which the robot stands.</summary>
public enum ETutorialHintPortraitSide { HINT_PORTRAIT_SIDE_LEFT, HINT_PORTRAIT_SIDE_RIGHT }

/// <summary>The robot that explains a lesson in the menu, with its speech bubble. A remark also has a button to go on.</summary>
internal sealed class TutorialHint
{
    /// <summary>Order of the canvas for the buttons. The text below them ignores the pointer.</summary>
    private const int ButtonOrder = 96;

    private const float PictureWidth = 128, PictureHeight = 140, TailWidth = 36, TailSkew = 40, Edge = 28;

    /// <summary>The room for the robot and the tail beside the bubble.</summary>
    private const float Aside = PictureWidth + 8 + TailWidth;

    private const float WordsTop = 62, WordsBottom = 20, GoOnWidth = 240, GoOnHeight = 60;
    private const float AppearSeconds = 0.5f, MoveSeconds = 0.35f;

    /// <summary>Seconds after which a player has noticed that the robot speaks.</summary>
    private const float NoticeSeconds = 1;

    /// <summary>Seconds in which a player reads a letter. Writing takes half of it.</summary>
    private const float SecondsALetter = 0.04f;

    /// <summary>The widths that the bubble can have. The preferred one comes first.</summary>
    private static readonly float[] BubbleWidths = [560, 720, 440];

    /// <summary>The size of the robot with its bubble for each of the widths, so that the current text fits.</summary>
    private readonly Vector2[] _sizes = new Vector2[BubbleWidths.Length];

    private readonly RectTransform _rect, _portrait, _robot, _bubble;
    private readonly SkewedImage _tail;
    private readonly Group _group;
    private readonly Text _words;
    private readonly Typewriter typewriter;

    /// <summary>The position from which the text moves; null when it has just appeared.</summary>
    private Vector2? _from;
    private float _saidAt;
    private bool _isRemark;
    private string _lastWords = "";

    /// <param name="leave">Called when the player skips the lesson.</param>
    public TutorialHint(SceneObject hint, Action leave)
    {
        _rect = (RectTransform)hint.transform;
        _group = hint.Add<Group>();
        var portrait = hint.AddRect("Portrait", Place.TopLeft(8, 0, PictureWidth, PictureHeight));
        portrait.AddBox(Place.Fill(0, 8, 0, 0), Look.Face, 8);
        _portrait = (RectTransform)portrait.transform;
        _robot = portrait.AddRect<Image>("Robot", Place.Fill(4, 22, 4, 4), static image => image.sprite = Hand.Robot).rectTransform;
        portrait.AddBox(Place.AlongTop(0, 16, -8, -8), Look.Sky, 5);
        _tail = hint.AddRect<SkewedImage>("Tail", Place.Fill(), static tail => (tail.color, tail.takesPointer) = (Look.Bone, false));
        _bubble = hint.AddBox(Place.Fill(), Look.Bone, 12).rectTransform;
        SetSide(ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_LEFT);

        var bubble = _bubble.sceneObject;
        bubble.AddText(Localizer.text("LESSON_TEACHER"), new Lettering(26, FontWeight.Bold), Place.TopLeft(Edge, 38), Look.Ink);
        _words = bubble.AddParagraph("", new Lettering(26, FontWeight.Medium),
            Place.Fill(Edge, WordsTop, Edge, 0), Look.Ink);
        var cross = bubble.AddButton("", ButtonKind.Quiet, Place.TopRight(6, 6, 120, 52), leave,
            static face => (face.icon, face.endsWithIcon, face.size, face.ink) = (Icons.Close, true, 22, Look.Ink))
            .WithKey(Key.Escape, PadButton.East);
        cross.takesFocus = false;
        Raise(cross);
        goOn = bubble.AddButton(Localizer.text("GO_ON"), ButtonKind.Main,
            Place.BottomRight(16, 16, GoOnWidth, GoOnHeight), null, static face => face.size = 24)
            .WithKey(Key.Enter, PadButton.South);
        goOn.Get<Shortcut>()!.comesFirst = true;
        Raise(goOn);
        goOn.sceneObject.SetActive(false);
        typewriter = hint.Add<Typewriter>(typing => (typing.targetText, typing.unscaledTimeUpdate) = (_words, true));
    }

    /// <summary>The button that confirms a remark.</summary>
    public Button goOn { get; }

    /// <summary>Whether the player has had the time to read the text.</summary>
    public bool wasRead => Time.realNow - _saidAt > SecondsALetter * _lastWords.Length;

    /// <summary>Whether the player can have noticed the text.</summary>
    public bool wasNoticed => Time.realNow - _saidAt > NoticeSeconds;

    /// <summary>Completes the text. Returns false if it is written already.</summary>
    public bool FinishSentence()
    {
        if (typewriter.isReady() || !typewriter.isActiveAndEnabled)
            return false;
        typewriter.Complete();
        return true;
    }

    public bool isRemarkShown => goOn.sceneObject.activeSelf;

    public void ShowGoOn()
    {
        _rect.sceneObject.SetActive(true);
        goOn.sceneObject.SetActive(true);
    }

    /// <summary>The sizes that the robot with its bubble can have.</summary>
    public ReadOnlySpan<Vector2> sizes => _sizes;

    public void SetSide(ETutorialHintPortraitSide side)
    {
        bool isRight = side == ETutorialHintPortraitSide.HINT_PORTRAIT_SIDE_RIGHT;
        _portrait.Set(isRight ? Place.TopRight(8, 0, PictureWidth, PictureHeight) : Place.TopLeft(8, 0, PictureWidth, PictureHeight));
        _robot.localScale = new Vector3(isRight ? -1 : 1, 1, 1);
        _tail.rectTransform.Set(isRight ? Place.TopRight(Aside - TailWidth + 8, 56, TailWidth, 30)
            : Place.TopLeft(Aside - TailWidth + 8, 56, TailWidth, 30));
        _tail.skewX = isRight ? -TailSkew : TailSkew;
        _bubble.Set(isRight ? Place.Fill(right: Aside) : Place.Fill(left: Aside));
    }

    /// <summary>Writes a new text; an empty one hides the robot. After a remark it moves to its new place, else it appears there.</summary>
    public void Say(string text, bool isRemark)
    {
        _from = _isRemark && text != "" ? _rect.anchoredPosition : null;
        _isRemark = isRemark;
        _saidAt = Time.realNow;
        goOn.sceneObject.SetActive(isRemark);
        _words.text = text;
        for (int i = 0; i < _sizes.Length; i++)
        {
            float height = WordsTop + _words.PreferredHeight(BubbleWidths[i] - 2 * Edge) + WordsBottom + (isRemark ? GoOnHeight + 8 : 0);
            _sizes[i] = new Vector2(Aside + BubbleWidths[i], MathF.Ceiling(Math.Max(PictureHeight, height)));
        }
        _rect.sceneObject.SetActive(text != "");
        typewriter.reset();
        typewriter.setText(text);
        if (text == "")
            return;
        if (text == _lastWords)
            _words.text = text; // the player has read it, so it isn't typed again
        else
            AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
        _lastWords = text;
    }

    /// <summary>Called in each frame with the place where the text belongs, and its size.</summary>
    public void MoveTo(Vector2 place, Vector2 size)
    {
        _rect.SetSize(size);
        float seconds = Time.realNow - _saidAt;
        _group.alpha = _from != null ? 1 : Math.Min(1, seconds / AppearSeconds);
        _rect.anchoredPosition = _from is { } from && !Motion.isReduced
            ? Vector2.Lerp(from, place, Ease.OutQuad.At(Math.Min(1, seconds / MoveSeconds))) : place;
    }

    private static void Raise(Button button)
    {
        button.sceneObject.Add<Canvas>(static raised => raised.order = ButtonOrder);
        button.sceneObject.Add<PointerReceiver>();
    }
}
