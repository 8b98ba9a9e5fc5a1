/*
 * Loads scenes, switches objects and the interface, draws debugging boxes, sends followers and
 * shows test messages, all from the console. Short commands do their work inside the table, longer
 * ones in the static methods below it, and both return the answer to be logged or throw a
 * CommandFault with the reason. Several commands are toggles that keep no flag of their own: they
 * look for what an earlier call left behind, such as a component, a child object or a list of
 * hidden canvases, and undo it if it is there.
 */
using System.Globalization;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

/// <summary>Commands for scenes and the objects in them.</summary>
internal sealed class SceneCommands : CommandSet
{
    private static readonly Argument Name = new("name", "the object's");

    /// <summary>
    /// The canvases that ToggleInterface has switched off. As long as one of them is alive, the
    /// interface counts as hidden.
    /// </summary>
    private static readonly List<Canvas> Hidden = [];

    public override Command[] commands =>
    [
        new("loadScene", "Another scene, at once", [new("name", "the scene's")], static args =>
        {
            // The whole name has to match, but not its case. The spelling from the list is what
            // gets loaded, not the typed one.
            if (Scenes.names.FirstOrDefault(name => name.Equals(args.Trim(), StringComparison.OrdinalIgnoreCase)) is not { } scene)
                throw new CommandFault($"There is no scene \"{args}\". There are: {string.Join(", ", Scenes.names)}.");
            Scenes.Load(scene);
            return $"On the way to {scene}";
        }) { present = static () => Scenes.active.name },
        new("disableObjectsByName", "Switches the first object of a name off", [Name], static args => Switch(args, isOn: false)),
        new("enableObjectsByName", "Switches the first object of a name on", [Name], static args => Switch(args, isOn: true)),
        new("ToggleUI", "Hides the interface, or shows it again", [], static _ => ToggleInterface())
            { manual = "F2 does the same while the console is closed, and F3 stops the time." },
        new("showMeshBounds", "Boxes around an object's mesh, and around what is drawn of it", [Name], static args =>
        {
            // The renderer may sit on a child of the named object. The boxes go onto the
            // renderer's own object, and that is where the next call looks for them.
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
        new("gizmoBox", "Lines around an object, a box as large as you say; once more takes them away",
            [Name, new("size", "width, height and depth, as in 2 3 2")], Frame),
        new("subemitters", "Notes effects that are made of several emitters; once more tells which there were", [], static _ =>
        {
            // Fetched before the toggle, because the answer after switching off lists what was
            // found until then.
            var noted = SubemitterParticleDetector.Instance?.found;
            if (SubemitterParticleDetector.Toggle())
                return "Looking for them";
            if (noted is not { Count: > 0 })
                return "There were none";
            return string.Join("; ", noted.Select(static effect =>
                $"{effect.Key}: {effect.Value.emitters} emitters, up to {effect.Value.particles} particles"));
        }) { present = static () => SubemitterParticleDetector.Instance.IsAlive() ? "looking" : "off" },
        new("followPlayer", "Sends somebody after you who only knows the way; none at all sends them away", [Argument.Count], SendFollowers)
        {
            manual = "A line shows the way of each. They can't hurt you, and you can't hurt them: where one gets stuck, it is the ground's fault.",
        },
        new("adsDebug", "Puts an empty object into the scene", [],
            static _ => $"{new SceneObject("AdsDebug")} is there") { isHidden = true },
        new("nativePopup1", "The system's own message with one button", [], static _ => ShowMessage("Ok")),
        new("nativePopup2", "The system's own message with two buttons", [], static _ => ShowMessage("Yes", "No")),
        new("delayedNativePopup1", "A message with one button, after three seconds", [], static _ => ShowLater("Ok")) { isHidden = true },
        new("delayedNativePopup2", "A message with two buttons, after three seconds",
            [], static _ => ShowLater("Yes", "No")) { isHidden = true },
    ];

    /// <summary>Hides or shows every canvas except the console's, for taking pictures.</summary>
    internal static string ToggleInterface()
    {
        // Canvases can be destroyed while they are hidden, for instance with their scene. If none
        // is left, there is nothing to bring back, and this call hides the present interface
        // instead.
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
        Scenes.FindAll(Hidden);
        // Canvases that were already off are dropped from the list, or showing the interface again
        // would turn them on as well. Those at the console's order or above stay visible.
        Hidden.RemoveAll(static canvas => !canvas.enabled || canvas.order >= KxConsole.Order);
        foreach (var canvas in Hidden)
            canvas.enabled = false;
        return "The interface is hidden";
    }

    private static string Frame(string args)
    {
        string[] words = args.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Reads up to three numbers from the end of the line, so that names may contain spaces and
        // numbers. "Crate 7 2 3 2" is walked backwards as 2, 3, 2, stops at three, and leaves the
        // name "Crate 7".
        float[] size = [.. words.Reverse()
            .TakeWhile(static word => float.TryParse(word, CultureInfo.InvariantCulture, out _)).Take(3).Reverse()
            .Select(static word => float.Parse(word, CultureInfo.InvariantCulture))];
        // One or two numbers are refused, as they make no complete box. That also means "Crate 7"
        // alone isn't accepted: its 7 is taken for a size.
        if (size.Length is not (0 or 3) || Scenes.Find(string.Join(' ', words.SkipLast(size.Length))) is not { } around)
            throw new CommandFault("This takes the name of an object, and the size of its box, such as gizmoBox Player 2 3 2.");
        // The child's name is the only mark that a box is there. A size given along with the
        // second call has no effect, since the box is just removed.
        if (around.transform.Find("Gizmo") is { } box)
        {
            SceneObject.Destroy(box.sceneObject);
            return "The box is gone";
        }
        // Without numbers the box measures 1 in each direction.
        around.AddChild("Gizmo",
            made => made.Add<DebugGizmoBox>(lines => lines.Size = size.Length == 0 ? Vector3.One : new Vector3(size[0], size[1], size[2])));
        return $"The box stands around {around}";
    }

    private static string SendFollowers(string args)
    {
        // Followers need a player to walk to, so this also refuses when the level is there but its
        // game isn't running.
        if (LevelController.Instance is not { gameRunning: true, player: { } player })
            throw new CommandFault("You are in no mission.");
        // Values outside 0 to 50 are pulled to the nearest end, so a negative count sends the
        // followers away just as 0 does.
        int count = Math.Clamp(ConsoleManager.getIntFromArgs(args), 0, 50);
        List<DebugNavMeshFollowPlayer> there = [];
        Scenes.FindAll(there);
        if (count == 0)
            there.ForEach(static follower => SceneObject.Destroy(follower.sceneObject));
        var places = SpawnerUtils.GetAvailableSpawns(player.transform.position, 12, 1, checkPathToPlayer: false).ToArray();
        // A place is drawn anew for each follower and may come up twice, so 50 followers can start
        // from only 3 places. With no places the loop doesn't run, which also avoids drawing from
        // an empty array.
        for (int i = 0; i < count && places.Length > 0; i++)
            DebugNavMeshFollowPlayer.Send(places[Chance.Range(0, places.Length)], player);
        return count == 0 ? $"{there.Count} are gone" : places.Length == 0 ? "There is no room around you" : $"{count} are on their way";
    }

    private static string Switch(string args, bool isOn)
    {
        if (Scenes.Find(args.Trim()) is not { } found)
            throw new CommandFault($"There is no \"{args}\" that is on.");
        found.SetActive(isOn);
        return $"{found} is {(isOn ? "on" : "off")}";
    }

    /// <summary>
    /// Needs at least one choice. A missing second one is passed on as an empty text, while the
    /// MessagePopup version gets exactly as many buttons as there are choices.
    /// </summary>
    private static string ShowMessage(params string[] choices)
    {
        Utils.showNativePopup("Test Title", "Lorem ipsum test message", choices[0], choices.ElementAtOrDefault(1) ?? "",
            static () => { }, static () => { },
            () => MessagePopup.Show("Test Title", "Lorem ipsum test message",
                [.. choices.Select(static text => (text, (Action)(static () => { })))]));
        return "The message is shown";
    }

    private static string ShowLater(params string[] choices)
    {
        // The answer of ShowMessage is dropped here, as this command has already given its own by
        // then.
        ConsoleManager.Instance!.CallLater(3, () => ShowMessage(choices));
        return "It comes in three seconds";
    }
}
