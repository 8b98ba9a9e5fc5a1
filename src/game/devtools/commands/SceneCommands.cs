using Grimsquad.Screens;

namespace Grimsquad.Devtools;

/// <summary>Scenes and what stands in them.</summary>
internal sealed class SceneCommands : CommandSet
{
    private static readonly Argument Name = new("name", "the object's");

    private static readonly List<Canvas> Hidden = [];

    public override Command[] commands =>
    [
        new("loadScene", "Another scene, at once", [new("name", "the scene's")], static args =>
        {
            if (Scenes.names.FirstOrDefault(name => name.Equals(args.Trim(), StringComparison.OrdinalIgnoreCase)) is not { } scene)
                throw new CommandFault($"There is no scene \"{args}\". There are: {string.Join(", ", Scenes.names)}.");
            Scenes.Load(scene);
            return $"On the way to {scene}";
        }) { present = static () => Scenes.active.name },
        new("disableObjectsByName", "Switches the first object of a name off", [Name], static args => Switch(args, isOn: false)),
        new("enableObjectsByName", "Switches the first object of a name on", [Name], static args => Switch(args, isOn: true)),
        new("ToggleUI", "Hides the interface, or shows it again", [], static _ => ToggleInterface()) { manual = "F2 does the same while the console is closed, and F3 stops the time." },
        new("showMeshBounds", "Boxes around an object's mesh, and around what is drawn of it", [Name], static args =>
        {
            if (Scenes.Find(args.Trim())?.GetInChildren<MeshRenderer>() is not { } shown)
                throw new CommandFault($"Nothing is drawn of \"{args}\".");
            if (shown.Get<ShowMeshBounds>() is { } boxes)
            {
                SceneObject.Destroy(boxes);
                return "The boxes are gone";
            }
            shown.sceneObject.Add<ShowMeshBounds>();
            return "Red is the mesh, green what is drawn";
        }),
        new("nativePopup1", "A message with one button", [], static _ => ShowMessage("Ok")),
        new("nativePopup2", "A message with two buttons", [], static _ => ShowMessage("Yes", "No")),
        new("delayedNativePopup1", "A message with one button, after three seconds", [], static _ => ShowLater("Ok")) { isHidden = true },
        new("delayedNativePopup2", "A message with two buttons, after three seconds", [], static _ => ShowLater("Yes", "No")) { isHidden = true },
    ];

    /// <summary>Hides every canvas but the console's own, as for a picture.</summary>
    internal static string ToggleInterface()
    {
        if (Hidden.Exists(static canvas => canvas.IsAlive()))
        {
            foreach (var canvas in Hidden)
            {
                if (canvas.IsAlive())
                    canvas.enabled = true;
            }
            Hidden.Clear();
            return "The interface is back";
        }
        Hidden.Clear();
        Scenes.FindAll(Hidden);
        Hidden.RemoveAll(static canvas => !canvas.enabled || canvas.order >= KxConsole.Order);
        foreach (var canvas in Hidden)
            canvas.enabled = false;
        return "The interface is hidden";
    }

    private static string Switch(string args, bool isOn)
    {
        if (Scenes.Find(args.Trim()) is not { } found)
            throw new CommandFault($"There is no \"{args}\" that is on.");
        found.SetActive(isOn);
        return $"{found} is {(isOn ? "on" : "off")}";
    }

    private static string ShowMessage(params string[] choices)
    {
        MessagePopup.Show("Test Title", "Lorem ipsum test message", [.. choices.Select(static text => (text, (Action)(static () => { })))]);
        return "The message is shown";
    }

    private static string ShowLater(params string[] choices)
    {
        ConsoleManager.Instance!.CallLater(3, () => ShowMessage(choices));
        return "It comes in three seconds";
    }
}
