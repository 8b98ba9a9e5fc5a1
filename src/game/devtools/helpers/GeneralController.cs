namespace Grimsquad.Devtools;

/// <summary>
/// Two keys for developers while the console is closed: F2 hides the interface, F3 stops time. A setting can limit the frame rate, which
/// leaves room for other programs.
/// </summary>
public sealed class GeneralController : Component
{
    private bool _paused;

    protected override void Start()
    {
        if (SWRVE.GetResourceAttribute("Console", "FrameRate", 30) is > 0 and var frames) // only outside code gets 30
            Screen.frameRate = frames;
    }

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
