namespace Grimsquad.Devtools;

/// <summary>What a program that plays the game can ask for.</summary>
internal sealed class AutomationCommands : CommandSet
{
    public override Command[] commands =>
    [
        new("screenInfo", "Names what can be pressed", [], static _ =>
        {
            var screen = PEMRIKManager.OnGetScreenInfo();
            return $"{screen.Name}: {string.Join(", ", screen.Buttons.Select(static button => button.Name))}";
        }),
    ];
}
