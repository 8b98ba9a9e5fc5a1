using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>
/// Types out a text letter by letter. With a confirm button it pauses after each sentence, until the button is pressed or ten seconds
/// have passed.
/// </summary>
public class Typewriter : Component
{
    private const float MaxPauseSeconds = 10;

    public Text? targetText;
    public int charsPerSecond = 50;
    [ExternalOnly] public Button? confirmButton;
    public bool SoundEnabled;
    public SoundIds keySound = SoundIds.SOUND_TYPEWRITER;

    /// <summary>Whether it continues while the game is paused.</summary>
    public bool unscaledTimeUpdate;

    /// <summary>Called when the whole text is shown.</summary>
    [ExternalOnly] public Action? onCompletionEnded;

    private string _oldText = "";

    /// <summary>The number of letters due by now, and when the text was set.</summary>
    private float _charsNow, _sanityCheck;

    /// <summary>Whether it waits at the end of each sentence, and whether the whole text is shown.</summary>
    private bool _waiting, _isReady;

    private string shown
    {
        get => targetText?.text ?? "";
        set
        {
            if (targetText != null)
                targetText.text = value;
        }
    }

    public bool isReady() => _isReady;
    [ExternalOnly] public string getText() => _oldText;

    /// <summary>Forgets the last text, so that the same text is typed again.</summary>
    public void reset() => _oldText = "";

    public virtual void setText(string text)
    {
        _oldText = text;
        targetText?.whole = text;
        shown = "";
        _sanityCheck = Time.realNow;
        _isReady = false;
        _charsNow = 0;
    }

    /// <summary>Shows the whole text at once.</summary>
    public void Complete() => shown = _oldText;

    /// <summary>Continues after a sentence, or completes the current one.</summary>
    public void confirmed()
    {
        _waiting = false;
        if (shown == "" || EndsSentence(shown[^1]))
            return;
        int end = _oldText.IndexOfAny(['.', '!'], Math.Min(shown.Length, _oldText.Length));
        shown = end < 0 ? _oldText : _oldText[..(end + 1)];
    }

    protected override void Awake()
    {
        _waiting = true;
        if (confirmButton == null)
            return;
        confirmButton.onClick.Bind(confirmed);
        confirmButton.sceneObject.SetActive(false);
    }

    protected override void LateUpdate()
    {
        if (shown != "" && !_oldText.StartsWith(shown, StringComparison.Ordinal))
            setText(shown); // the text was changed from outside
        if (!_isReady)
        {
            if (_oldText.Length == shown.Length)
                Finish();
            else
                Type();
        }
        if (Time.realNow - _sanityCheck > MaxPauseSeconds)
            _waiting = false;
    }

    private void Finish()
    {
        _isReady = true;
        onCompletionEnded?.Invoke();
        confirmButton?.sceneObject.SetActive(false);
    }

    private void Type()
    {
        confirmButton?.sceneObject.SetActive(true);
        if (confirmButton != null && _waiting && shown != "" && EndsSentence(shown[^1]))
            return;
        _charsNow += (unscaledTimeUpdate ? Time.realDelta : Time.delta) * charsPerSecond;
        int count = Math.Min((int)MathF.Round(_charsNow), _oldText.Length);
        if (count != shown.Length)
        {
            shown = _oldText[..count];
            _waiting = true;
            if (SoundEnabled)
                AudioManager.Instance?.playSound(keySound);
        }
    }

    private static bool EndsSentence(char letter) => letter is '.' or '!';
}
