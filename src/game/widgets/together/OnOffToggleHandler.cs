namespace Grimsquad.Widgets;

/// <summary>Shows one of two objects, such as a reward's progress or the button to claim it.</summary>
public sealed class OnOffToggleHandler : Component
{
    public SceneObject ToggleOn = null!, ToggleOff = null!;

    private bool currentState;

    public bool GetState() => currentState;

    public void SetToggle(bool value)
    {
        currentState = value;
        ToggleOn.SetActive(value);
        ToggleOff.SetActive(!value);
    }

    public void Toggle() => SetToggle(!currentState);
}
