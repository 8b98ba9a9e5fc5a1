namespace Grimsquad.Missions;

/// <summary>The banner above the player: one message at a time.</summary>
public sealed class IngameTextHandler : Component
{
    /// <summary>For messages that don't say how long they stand.</summary>
    public float displayTime = 7;

    public SceneObject? textBase;
    public Text? text;

    private float _displayTime, _showTime;
    private string _lastText = "";

    public void showText(string message) => showText(message, displayTime);

    /// <summary>Shows a message for some seconds; 0 is until the next one. The same again changes nothing.</summary>
    public void showText(string message, float time)
    {
        if (message == _lastText && time == _displayTime)
            return;
        (_displayTime, _lastText, _showTime) = (time, message, Time.now);
        textBase?.SetActive(true);
        if (text != null)
            text.text = message;
    }

    public void hideText()
    {
        _lastText = "";
        textBase?.SetActive(false);
    }

    protected override void LateUpdate()
    {
        if (textBase is { activeSelf: true } && text != null)
            ((RectTransform)textBase.transform).SetWidth(text.preferredWidth + 40);
        if (_displayTime <= 0 || Time.now <= _showTime + _displayTime)
            return;
        _displayTime = 0;
        hideText();
    }
}
