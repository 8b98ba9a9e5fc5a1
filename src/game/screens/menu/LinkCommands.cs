/*
 * Registers one command that hands its arguments to the current Deeplink, which the menu's canvas
 * adds, and raises a CommandFault while there is no instance.
 */
namespace Grimsquad.Screens;

internal sealed class LinkCommands : CommandSet
{
    public override Command[] commands =>
    [
        new("deeplinkCmd", "Follows a link of the game's own", [new("link", "such as menushop, or addcoins 100; addgems 5")], static args =>
        {
            if (Deeplink.Instance is not { } links)
                throw new CommandFault("Links only lead anywhere in the menu.");
            links.execute(args);
            return "The link was followed";
        }) { savesProfile = true },
    ];
}
