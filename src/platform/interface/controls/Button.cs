namespace Grimsquad.Platform;

public class Button : Selectable, IClickHandler
{
    /// <summary>Raised immediately on a valid click, for sounds and animations. The button's action may follow a moment later.</summary>
    public readonly Signal onTap = new();
    public readonly Signal onClick = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Does the same as a click, if the button is usable.</summary>
    public void Click()
    {
        if (!isUsable)
            return;
        onTap.Invoke();
        onClick.Invoke();
    }
}
