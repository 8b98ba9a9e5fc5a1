namespace Grimsquad.Platform;

public class Button : Selectable, IClickHandler
{
    public readonly Signal onClick = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>Does what a click does, if the button works.</summary>
    public void Click()
    {
        if (isUsable)
            onClick.Invoke();
    }
}
