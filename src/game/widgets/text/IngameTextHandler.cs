using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>A banner that shows one message at a time, such as above the player.</summary>
public sealed class IngameTextHandler : Typewriter
{
    /// <summary>The extra width of the banner beyond its text.</summary>
    private readonly float _margin = SWRVE.GetResourceAttribute("Messages", "Margin", 10f);

    /// <summary>How often an unimportant message is shown in a mission.</summary>
    private const int MaxAsides = 3;

    /// <summary>Seconds that messages without a time of their own are shown.</summary>
    public float displayTime = 7;

    /// <summary>The banner behind the text; as wide as the text.</summary>
    public SceneObject? textBase;

    private readonly Dictionary<string, int> _asides = [];
    private float _displayTime, _showTime;
    private string _lastText = "";
    private bool _isAside;

    public IngameTextHandler() => charsPerSecond = int.MaxValue; // it is read during fights

    /// <summary>Whether a message is still shown.</summary>
    public bool isSaying(string message) => message == _lastText;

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
        textBase?.SetActive(true);
        if (targetText != null)
            targetText.text = message;
        reset();
    }

    public void showText(string message, float time, SoundIds sound)
    {
        AudioManager.Instance?.playSound(sound);
        showText(message, time);
    }

    /// <summary>Whether an unimportant message can be shown.</summary>
    public bool takesAsides => _lastText == "" || _isAside;

    /// <summary>Shows an unimportant message, a few times in a mission at most. It only replaces other unimportant ones.</summary>
    /// <returns>Whether the message is shown.</returns>
    public bool showAside(string message, float time, int most = MaxAsides)
    {
        int said = _asides.GetValueOrDefault(message);
        if (said >= most || !takesAsides)
            return false;
        _asides[message] = said + 1;
        showText(message, time);
        return _isAside = true;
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
        if (textBase is { activeSelf: true } && targetText != null)
            ((RectTransform)textBase.transform).SetWidth(targetText.text == "" ? 0 : targetText.preferredWidth + _margin);
        if (_displayTime <= 0 || Time.now <= _showTime + _displayTime)
            return;
        _displayTime = 0;
        hideText();
    }
}
