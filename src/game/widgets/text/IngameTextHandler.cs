using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>
/// A banner that shows one message at a time, such as for the player. Urgent ones come at once, news after the current message has been
/// read, and asides only while the banner is free and the player has time to read.
/// </summary>
public sealed class IngameTextHandler : Typewriter
{
    /// <summary>The extra width of the banner beyond its text.</summary>
    private readonly float _margin = SWRVE.GetResourceAttribute("Messages", "Margin", 10f);

    /// <summary>How often an unimportant message is shown in a mission.</summary>
    private const int MaxAsides = 3;

    /// <summary>How fast players read beside a fight: a first look, and then this many letters in a second.</summary>
    private const float LookSeconds = 1, LettersPerSecond = 20;

    /// <summary>Seconds that messages without a time of their own are shown.</summary>
    public float displayTime = 7;

    /// <summary>The banner behind the text; as wide as the text.</summary>
    public SceneObject? textBase;

    /// <summary>Returns whether the player is too busy for asides.</summary>
    public Func<bool>? isReaderBusy;

    private readonly Dictionary<string, int> _asides = [];
    private readonly HashSet<string> _advice = [];
    private readonly Queue<(string message, float time)> _news = [];
    private float _displayTime, _showTime;
    private string _lastText = "";
    private bool _isAside;

    public IngameTextHandler() => charsPerSecond = int.MaxValue; // it is read during fights

    /// <summary>Hides the banner while something more important is said elsewhere. Its message goes on afterwards.</summary>
    public bool isHeld { get; set; }

    /// <summary>Whether a message is still shown.</summary>
    public bool isSaying(string message) => message == _lastText;

    private bool isRead => _lastText == "" || Time.now >= _showTime + LookSeconds + _lastText.Length / LettersPerSecond;

    public void showText(string message) => showText(message, displayTime);

    /// <summary>Shows a message for some seconds; 0 keeps it until the next one. Repeating the current message changes nothing.</summary>
    public void showText(string message, float time)
    {
        if (message == _lastText && time == _displayTime)
            return;
        _displayTime = time;
        _lastText = message;
        _showTime = Time.now;
        _isAside = false;
        textBase?.SetActive(!isHeld);
        if (targetText != null)
            targetText.text = message;
        reset();
    }

    public void showText(string message, float time, SoundIds sound)
    {
        AudioManager.Instance?.playSound(sound);
        showText(message, time);
    }

    /// <summary>Shows a message as soon as the current one has been read. It doesn't wait for asides.</summary>
    public void showNews(string message, float time)
    {
        if ((isRead || _isAside) && !isHeld && _news.Count == 0)
            showText(message, time);
        else
            _news.Enqueue((message, time));
    }

    /// <summary>Whether an unimportant message can be shown.</summary>
    public bool takesAsides => isFree && isReaderBusy?.Invoke() != true;

    /// <summary>Whether nothing is said, or only an aside that was read or a standing direction.</summary>
    private bool isFree => !isHeld && _news.Count == 0 && isRead && (_lastText == "" || _isAside || _displayTime == 0);

    /// <summary>Shows an unimportant message, a few times in a mission at most. It replaces no important one.</summary>
    /// <param name="helpsNow">Whether it is about the fight, so that it is shown in the middle of one, too.</param>
    /// <returns>Whether the message is shown.</returns>
    public bool showAside(string message, float time, int most = MaxAsides, bool helpsNow = false)
    {
        int said = _asides.GetValueOrDefault(message);
        if (said >= most || !(helpsNow ? isFree : takesAsides))
            return false;
        _asides[message] = said + 1;
        showText(message, time);
        return _isAside = true;
    }

    /// <summary>Shows advice about the controls once in a mission, and in a few missions of a profile at most.</summary>
    /// <param name="key">The name of the key that the text mentions.</param>
    /// <returns>Whether the advice is shown.</returns>
    public bool showAdvice(string textId, float time, bool helpsNow = false, string key = "")
    {
        var lessons = GameData.Instance.lessons;
        if (_advice.Contains(textId) || !lessons.IsNews(textId))
            return false;
        string text = Localizer.text(textId);
        if (!showAside(key == "" ? text : string.Format(text, key), time, helpsNow: helpsNow))
            return false;
        lessons.CountAdvice(textId);
        return _advice.Add(textId);
    }

    /// <summary>Changes the text without changing its remaining time.</summary>
    /// <param name="isTypewriter">Whether the text is typed out; otherwise it appears at once.</param>
    public void setText(string message, bool isTypewriter)
    {
        if (isTypewriter && message == _lastText)
            return;
        _lastText = message;
        setText(message);
        if (!isTypewriter && targetText != null)
            targetText.text = message;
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
            ((RectTransform)textBase.transform).SetWidth(targetText.text == "" ? 0 : targetText.preferredWidth + _margin);
        if (isHeld)
            _showTime += Time.delta;
        else if (isRead && _news.TryDequeue(out var next))
            showText(next.message, next.time);
        else if (_displayTime > 0 && Time.now > _showTime + _displayTime)
        {
            _displayTime = 0;
            hideText();
        }
    }
}
