using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>
/// A banner that shows one message at a time, such as for the player. Urgent ones come at once, news after the current message has been
/// read, and asides only while the banner is free and the player has time to read. A message leaves at once when it is no longer true, and
/// an aside when the player gets busy.
/// </summary>
public sealed class IngameTextHandler : Typewriter
{
    /// <summary>The extra width of the banner beyond its text.</summary>
    private const float Margin = 40;

    /// <summary>How often an unimportant message is shown in a mission.</summary>
    private const int MaxAsides = 3;

    /// <summary>How fast players read beside a fight: a first look, and then this many letters in a second.</summary>
    private const float LookSeconds = 1, LettersPerSecond = 20;

    /// <summary>
    /// Seconds for which a message is news. The banner drops one that had to wait for longer, unless its condition says that it is still
    /// true.
    /// </summary>
    private const float NewsSeconds = 5;

    /// <summary>Seconds that messages without a time of their own are shown.</summary>
    [SetOutside] public float displayTime = 7;

    /// <summary>The banner behind the text; as wide as the text.</summary>
    public SceneObject? textBase;

    /// <summary>Returns whether the player is too busy for asides.</summary>
    public Func<bool>? isReaderBusy;

    /// <summary>Returns whether something more important stands in the banner's place.</summary>
    public Func<bool>? isPlaceTaken;

    private readonly Dictionary<string, int> _asides = [];
    private readonly Queue<(string message, float time, Func<bool>? isTrue, float since)> _news = [];
    private Func<bool>? _isTrue;
    private float _displayTime, _showTime, _saidAt;
    private string _lastText = "";
    private bool _isAside, _helpsNow;

    public IngameTextHandler() => charsPerSecond = int.MaxValue; // it is read during fights

    /// <summary>Hides the banner while something more important is said. Its message goes on afterwards.</summary>
    public bool isHeld
    {
        get => field || isPlaceTaken?.Invoke() == true;
        set;
    }

    /// <summary>Whether a message is still shown.</summary>
    public bool isSaying(string message) => message == _lastText;

    /// <summary>Whether there was time to read the current message.</summary>
    public bool isRead => _lastText == "" || Time.now >= _showTime + LookSeconds + _lastText.Length / LettersPerSecond;

    public void showText(string message) => showText(message, displayTime);

    /// <summary>Shows a message for some seconds; 0 keeps it until the next one. Repeating the current message changes nothing.</summary>
    /// <param name="isTrue">Returns whether the message is still true. The banner drops it when it isn't.</param>
    public void showText(string message, float time, Func<bool>? isTrue = null)
    {
        _isTrue = isTrue;
        if (message == _lastText && time == _displayTime)
            return;
        _displayTime = time;
        _lastText = message;
        _showTime = _saidAt = Time.now;
        _isAside = false;
        textBase?.SetActive(!isHeld);
        if (targetText != null)
            targetText.text = message;
        reset();
    }

    /// <inheritdoc cref="showText(string, float, Func{bool}?)"/>
    public void showText(string message, float time, SoundIds sound, Func<bool>? isTrue = null)
    {
        AudioManager.Instance?.playSound(sound);
        showText(message, time, isTrue);
    }

    /// <summary>Shows a message as soon as the current one has been read. It doesn't wait for asides.</summary>
    /// <inheritdoc cref="showText(string, float, Func{bool}?)"/>
    public void showNews(string message, float time, Func<bool>? isTrue = null)
    {
        if (takesNews)
            showText(message, time, isTrue);
        else
            _news.Enqueue((message, time, isTrue, Time.now));
    }

    /// <summary>Whether news would be shown at once.</summary>
    public bool takesNews => (isRead || _isAside) && !isHeld && _news.Count == 0;

    /// <summary>Whether an unimportant message can be shown.</summary>
    public bool takesAsides => isFree && isReaderBusy?.Invoke() != true;

    /// <summary>Whether advice for the fight can be shown: it comes before all other asides.</summary>
    public bool takesHelp => isFree || !isHeld && _news.Count == 0 && _isAside && !_helpsNow;

    /// <summary>Whether nothing is said, or only an aside that was read or a standing direction.</summary>
    public bool isFree => !isHeld && _news.Count == 0 && isRead && (_lastText == "" || _isAside || _displayTime == 0);

    /// <summary>Shows an unimportant message, a few times in a mission at most. It replaces no important one.</summary>
    /// <param name="helpsNow">Whether it is about the fight, so that it is shown in the middle of one, too.</param>
    /// <param name="isTrue">Returns whether the message is still true. The banner drops it when it isn't.</param>
    /// <returns>Whether the message is shown.</returns>
    public bool showAside(string message, float time, int most = MaxAsides, bool helpsNow = false, Func<bool>? isTrue = null)
    {
        int said = _asides.GetValueOrDefault(message);
        if (said >= most || !(helpsNow ? takesHelp : takesAsides) || isTrue?.Invoke() == false)
            return false;
        _asides[message] = said + 1;
        showText(message, time, isTrue);
        _helpsNow = helpsNow;
        return _isAside = true;
    }

    /// <summary>Changes the text without changing its remaining time.</summary>
    /// <param name="isTypewriter">Whether the text is typed out; otherwise it appears at once.</param>
    public void setText(string message, bool isTypewriter)
    {
        if (isTypewriter && message == _lastText)
            return;
        _lastText = message;
        _isTrue = null;
        setText(message);
        if (!isTypewriter && targetText != null)
            targetText.text = message;
    }

    /// <summary>Corrects a figure in the current message. It stays no longer for that.</summary>
    public void correctText(string message)
    {
        var isTrue = _isTrue;
        setText(message, isTypewriter: false);
        _isTrue = isTrue;
    }

    public void hideText()
    {
        setText("", isTypewriter: true);
        textBase?.SetActive(false);
    }

    protected override void Awake()
    {
        base.Awake();
        if (targetText is { text: { Length: > 0 } written })
            showText(written);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        textBase?.SetActive(!isHeld && _lastText != "");
        if (textBase is { activeSelf: true } && targetText != null)
            ((RectTransform)textBase.transform).SetWidth(targetText.text == "" ? 0 : targetText.preferredWidth + Margin);
        if (_isTrue?.Invoke() == false || _lastText != "" && _isAside && !_helpsNow && isReaderBusy?.Invoke() == true)
            hideText();
        if (isHeld)
        {
            _showTime += Time.delta;
            if (_displayTime > 0 && !IsNews(_isTrue, _saidAt))
                hideText();
        }
        else if (isRead && _news.TryDequeue(out var next))
        {
            if (IsNews(next.isTrue, next.since))
                showText(next.message, next.time, next.isTrue);
        }
        else if (_displayTime > 0 && isRead && Time.now > _showTime + _displayTime)
        {
            _displayTime = 0;
            hideText();
        }
    }

    private static bool IsNews(Func<bool>? isTrue, float since) => isTrue?.Invoke() ?? Time.now < since + NewsSeconds;
}
