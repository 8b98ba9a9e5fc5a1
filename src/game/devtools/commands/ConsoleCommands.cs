/*
 * Declares console commands as a table, in which each entry pairs a name and help text with a
 * function that gets the typed arguments and returns the answer as text. A command that can't do
 * its work throws CommandFault with the reason instead. The work itself is done by the store of
 * saved lines, the profile backup, the memory checker and the console window.
 */
namespace Grimsquad.Devtools;

/// <summary>Commands for the console itself: saved lines, windows and the profile's backup.</summary>
internal sealed class ConsoleCommands : CommandSet
{
    private static readonly Argument Line = new("line", "a command with its arguments");

    /// <summary>
    /// Joins the saved lines with semicolons. Both null and an empty array lead to the message, so
    /// callers always have something to show.
    /// </summary>
    private static string lines =>
        DebugRedisCommandsManager.GetAllRedisConsoleCommands() is { Length: > 0 } saved ? string.Join("; ", saved) : "No lines are saved";

    /// <summary>
    /// The array is built anew at each read, so commands must keep their state elsewhere, as these
    /// do.
    /// </summary>
    public override Command[] commands =>
    [
        new("toggleRedisCommandsVisibility", "Shows or hides the saved lines", [], static _ =>
            Console().ToggleSaved() ? lines : "The saved lines are hidden") { alias = "mem",
            manual = "A click or its key runs a saved line, a right click forgets it." },
        new("addRedisConsoleCommand", "Saves a line", [Line], static args =>
        {
            if (args == "")
                throw new CommandFault("This takes the line to save, such as memadd addGemsCmd 500.");
            // The argument is the whole rest of the line: "addGemsCmd 500" is handed on as one
            // text, its number included.
            DebugRedisCommandsManager.AddRedisConsoleCommand(args);
            return $"Saved: {args}";
        }) { alias = "memadd", present = static () => lines },
        new("removeRedisConsoleCommand", "Forgets a saved line", [Line], static args =>
            DebugRedisCommandsManager.RemoveRedisConsoleCommand(args) ? $"Forgotten: {args}"
                : throw new CommandFault($"\"{args}\" is not saved.")) { alias = "memrem", present = static () => lines },
        new("getAllRedisConsoleCommands", "Lists the saved lines", [], static _ => lines),
        new("restoreProfile", "Brings the profile back as it was before the console changed it", [], static _ => ProfileBackup.Restore())
            { manual = "Undoes at once whatever was changed for good, from a backup.",
                present = static () => ProfileBackup.exists ? "one is kept" : "nothing was changed" },
        new("DebugExplorerShow", "Looks for objects by their type", [], static _ => Show(ConsoleTab.Objects)),
        new("enableRuntimeInspector", "Walks through what the scene is made of", [], static _ => Show(ConsoleTab.Scene)),
        new("testDeeplink", "Follows a link in three seconds", [new("link", "such as menushop")], static args =>
        {
            Console().TestDeeplink(args);
            return "Close the console to see where it leads";
        }) { savesProfile = true },
        new("checkMemory", "Looks for leaks: collects all memory once a second", [], static _ =>
            MemoryChecker.Toggle() ? "Looking for leaks; that takes a moment in each second" : "No longer looking for leaks"),
        new("logMemory", "Writes the memory in use to memorystate.txt, once a second", [],
            static _ => $"Written to {MemoryChecker.Spawn().StartLogging()}"),
    ];

    /// <summary>
    /// Throws instead of returning null, so that commands can use the result at once. Only commands
    /// that need the window call this; listing or saving lines works without it.
    /// </summary>
    private static KxConsole Console() => KxConsole.Instance ?? throw new CommandFault("There is no console to see.");

    /// <summary>
    /// Answers with an empty text, because the opened tab is itself the result.
    /// </summary>
    private static string Show(ConsoleTab tab)
    {
        Console().Show(tab);
        return "";
    }
}
