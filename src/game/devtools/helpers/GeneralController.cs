namespace Grimsquad.Devtools;

/// <summary>
/// Two keys for developers while the console is closed: F2 hides the interface, F3 stops the time. Frames are few, so that much else can run beside the
/// game, unless a setting says otherwise.
/// </summary>
public sealed class GeneralController : Component
{
    private bool _paused;

    protected override void Start()
    {
        if (SWRVE.GetResourceAttribute("Console", "FrameRate", 30) is > 0 and var frames)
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
