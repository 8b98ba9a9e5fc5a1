using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>A banner that types out one message at a time, such as the one above the player.</summary>
public sealed class IngameTextHandler : Typewriter
{
    /// <summary>So much wider than its text is the banner.</summary>
    private readonly float _margin = SWRVE.GetResourceAttribute("Messages", "Margin", 10f);

    /// <summary>Whoever has read what matters little so often knows it.</summary>
    private const int MostAsides = 3;

    /// <summary>For messages that don't say how long they stand.</summary>
    public float displayTime = 7;

    /// <summary>As wide as the text.</summary>
    public SceneObject? textBase;

    private readonly Dictionary<string, int> _asides = [];
    private float _displayTime, _showTime;
    private string _lastText = "";
    private bool _isSilent, _isAside;

    /// <summary>Something more important is being said in the same place; what comes meanwhile is never shown.</summary>
    public bool isSilent
    {
        get => _isSilent;
        set
        {
            if (value && !_isSilent)
                hideText();
            _isSilent = value;
        }
    }

    /// <summary>Whether a message is still there, and no other has taken its place.</summary>
    public bool isSaying(string message) => message == _lastText;

    public void showText(string message) => showText(message, displayTime);

    /// <summary>Shows a message for some seconds; 0 is until the next one. The same again changes nothing.</summary>
    public void showText(string message, float time)
    {
        if (_isSilent || message == _lastText && time == _displayTime)
            return;
        (_displayTime, _lastText, _showTime, _isAside) = (time, message, Time.now, false);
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

    /// <summary>Shows what matters less than all else that is said here, a few times in a mission: only another one such gives way to it.</summary>
    /// <returns>Whether it is shown.</returns>
    public bool showAside(string message, float time, int most = MostAsides)
    {
        int said = _asides.GetValueOrDefault(message);
        if (_isSilent || said >= most || _lastText != "" && !_isAside)
            return false;
        _asides[message] = said + 1;
        showText(message, time);
        return _isAside = true;
    }

    /// <summary>Changes the message, but not how long it stands.</summary>
    /// <param name="isTypewriter">Types it; otherwise it is there at once.</param>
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
