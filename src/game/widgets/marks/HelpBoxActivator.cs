namespace Grimsquad.Widgets;

/// <summary>Opens a help box on request.</summary>
public sealed class HelpBoxActivator : Component
{
    public HelpBoxHandler helpBoxHandler = null!;

    public void Activate()
    {
        helpBoxHandler.sceneObject.SetActive(true);
        helpBoxHandler.Show();
    }
}
