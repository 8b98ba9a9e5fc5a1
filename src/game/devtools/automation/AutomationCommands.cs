/*
 * Answers a playing program with text: the current screen's name, then its buttons' names.
 */
namespace Grimsquad.Devtools;

/// <summary>Commands for programs that play the game.</summary>
internal sealed class AutomationCommands : CommandSet
{
    public override Command[] commands =>
    [
        new("screenInfo", "Names what can be pressed", [], static _ =>
        {
            // Read on each call; without buttons, the answer ends after the colon and space.
            var screen = PEMRIKManager.OnGetScreenInfo();
            return $"{screen.Name}: {string.Join(", ", screen.Buttons.Select(static button => button.Name))}";
        }),
    ];
}
