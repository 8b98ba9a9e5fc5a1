namespace Grimsquad.Widgets;

/// <summary>Whoever needs help clicks here.</summary>
public sealed class HelpBoxActivator : Component
{
    public HelpBoxHandler helpBoxHandler = null!;

    public void Activate()
    {
        helpBoxHandler.sceneObject.SetActive(true);
        helpBoxHandler.Show();
    }
}
