namespace Grimsquad.Platform;

public class Button : Selectable, IClickHandler
{
    /// <summary>Tells of a click that counts at once, for what is heard and seen of it. What it does may follow a moment later.</summary>
    public readonly Signal onTap = new();
    public readonly Signal onClick = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Does what a click does, if the button works.</summary>
    public void Click()
    {
        if (!isUsable)
            return;
        onTap.Invoke();
        onClick.Invoke();
    }
}
