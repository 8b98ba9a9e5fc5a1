namespace Grimsquad.Devtools;

/// <summary>Two keys for developers while the console is closed: F2 hides the interface, F3 stops time.</summary>
public sealed class GeneralController : Component
{
    private bool _paused;

    protected override void Update()
    {
        if (!Input.anyPressed || KxConsole.Instance is { isOpen: true })
            return;
        if (Input.WasPressed(Key.F2) && Scenes.active.name.Contains(SceneNames.Game))
            SceneCommands.ToggleInterface();
        if (Input.WasPressed(Key.F3))
        {
            _paused = !_paused;
            Time.scale = _paused ? 0 : 1;
        }
    }
}
