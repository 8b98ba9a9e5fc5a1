namespace Grimsquad.Platform;

public class Button : Selectable, IClickHandler
{
    /// <summary>Raised immediately on a valid click, for sounds and animations. The button's action may follow a moment later.</summary>
    public readonly Signal onTap = new();
    public readonly Signal onClick = new();

    /// <summary>Seconds for which each press extends a rest.</summary>
    private const float Pause = 1;

    private float _restsUntil;

    /// <summary>Whether it ignores presses for a moment. It looks as if it were off, but keeps the focus.</summary>
    public bool isResting => Time.realNow < _restsUntil;

    /// <summary>
    /// Ignores presses for some seconds, and until the player has paused, because the button has just begun to do something else: players
    /// who keep clicking would pay for what they don't want.
    /// </summary>
    public void Rest(float seconds) => _restsUntil = Math.Max(_restsUntil, Time.realNow + seconds);

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Does the same as a click, if the button is usable.</summary>
    public void Click()
    {
        if (!isUsable)
            return;
        if (isResting)
        {
            Rest(Pause);
            return;
        }
        onTap.Invoke();
        onClick.Invoke();
    }
}
