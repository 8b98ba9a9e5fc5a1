/*
 * Limits the frame rate and switches shadows, flat light, animation and cameras from the console.
 * The functions in the command table act on the running scene and return the sentence that
 * CommandBook.Run logs; a CommandFault thrown here ends up there as an error line. Animations and
 * cameras are handled in pairs of commands: the one that turns off leaves what it touched in a
 * static field, and the one that turns on looks there first before it searches the scene.
 */
namespace Grimsquad.Devtools;

/// <summary>Commands for what is drawn, and how often.</summary>
internal sealed class PictureCommands : CommandSet
{
    private const string NoCamera = "Console Command ERROR - no camera on scene: ";

    /// <summary>Even light from all sides, which shows colours as they are painted.</summary>
    private static readonly Atmosphere Flat = new()
    {
        sunLight = default, skyLight = Vector3.One, equatorLight = Vector3.One,
        groundLight = Vector3.One, rimLight = default, lampStrength = 0,
        hazeMost = 0, vignette = 0, saturation = 1, brightness = 1,
    };

    private static readonly Argument Which = new("camera", "1 to 4; the main one without a number");

    /// <summary>Kept here because an object that is off can't be found by its name.</summary>
    private static SceneObject? _cameraToTurnOn;
    /// <summary>
    /// Holds just the animators that were enabled when they were stilled, so figures that stood
    /// still before don't start to move afterwards.
    /// </summary>
    private static Animator[] _stilled = [];

    public override Command[] commands =>
    [
        new("setFPS", "The most frames in a second", [new("count", "0 for as many as the screen shows")], static args =>
        {
            Screen.frameRate = Math.Clamp(ConsoleManager.getIntFromArgs(args), 0, 1000);
            return Screen.frameRate == 0 ? "As many frames as the screen shows" : $"{Screen.frameRate} frames a second at most";
        }) { present = static () => Screen.frameRate == 0 ? "as many as the screen shows" : $"{Screen.frameRate}" },
        new("setShadows", "Whether things throw shadows", [new("on", "1, or anything else for none")], static args =>
        {
            // Anything that isn't recognised as on, an empty argument included, turns shadows off.
            Screen.hasShadows = args == "1" || ConsoleManager.isOnWord(args);
            return $"Shadows are {(Screen.hasShadows ? "on" : "off")}";
        }) { present = static () => Screen.hasShadows ? "on" : "off" },
        new("setUnlitMaterialCmd", "Paint without light and shade; once more brings them back", [], static _ =>
        {
            var camera = Camera.main ?? throw new CommandFault($"{NoCamera}nothing is filmed here.");
            // A null atmosphere leaves the scene's own light in force, so the same command can go
            // back by clearing it.
            camera.atmosphere = camera.atmosphere == Flat ? null : Flat;
            return camera.atmosphere == null ? "The scene's own light is back" : "Everything is in its own colour";
        }),
        new("turnOffAnimationsCmd", "Stills every figure", [], static _ =>
        {
            _stilled = [.. FindAnimators().Where(static animator => animator.enabled)];
            return Animate(isOn: false);
        }),
        new("turnOnAnimationsCmd", "Lets the stilled figures move again", [], static _ =>
        {
            // Without a remembered list, every animator that can be found is switched on instead.
            if (_stilled.Length == 0)
                _stilled = [.. FindAnimators()];
            return Animate(isOn: true);
        }),
        new("turnOffCameraCmd", "Switches a camera off", [Which], static args =>
        {
            _cameraToTurnOn = FindCamera(args) ?? throw new CommandFault($"{NoCamera}there is no {NameOf(args)}.");
            _cameraToTurnOn.SetActive(false);
            return $"{_cameraToTurnOn} is off";
        }),
        new("turnOnCameraCmd", "Switches it on again", [Which], static args =>
        {
            // A camera that is off can't be searched for, so the kept one goes first while it is
            // alive. Without a number that holds only if Camera.main is null, as it may be once
            // the main camera is off; otherwise FindCamera decides.
            _cameraToTurnOn = _cameraToTurnOn.IsAlive() && (NameOf(args) != "" || Camera.main == null) ? _cameraToTurnOn
                : FindCamera(args) ?? throw new CommandFault($"{NoCamera}there is no {NameOf(args)}.");
            _cameraToTurnOn.SetActive(true);
            return $"{_cameraToTurnOn} is on";
        }),
    ];

    private static SceneObject? FindCamera(string args) =>
        NameOf(args) is var name && name == "" ? Camera.main?.sceneObject : Scenes.Find(name)?.Get<Camera>()?.sceneObject;

    /// <summary>
    /// Other text, such as "5" or nothing, gives "", which FindCamera takes as the main camera.
    /// </summary>
    private static string NameOf(string args) => args switch
    {
        "1" => "Main Camera",
        "2" => "UICamera",
        "3" => "IngameUICamera",
        "4" => "ShadowPass",
        _ => "",
    };

    private static List<Animator> FindAnimators()
    {
        List<Animator> all = [];
        Scenes.FindAll(all);
        return all;
    }

    private static string Animate(bool isOn)
    {
        int count = 0;
        foreach (var animator in _stilled)
        {
            // Figures may have been destroyed since the list was made. They are left out of the
            // count too: of 10 stilled figures with 3 gone, the answer names 7.
            if (!animator.IsAlive())
                continue;
            animator.enabled = isOn;
            count++;
        }
        return $"{count} figures {(isOn ? "move" : "stand still")}";
    }
}
