/*
 * Provides the console command netCmd, which sets the connection manager's cut-off flag and
 * answers with the state read afterwards.
 */
namespace Grimsquad.Services;

/// <summary>Commands for the connection to the publisher.</summary>
internal sealed class ConnectionCommands : CommandSet
{
    private static string state => InternetConnectionManager.isConnected ? "connected" : "not connected";

    public override Command[] commands =>
    [
        new("netCmd", "Cuts the network off, or brings it back", [Argument.Switch], static args =>
        {
            // Starts from the present state, so nothing changes if getBoolFromArgs leaves the
            // value as it is.
            bool isOn = !InternetConnectionManager.isCutOff;
            ConsoleManager.getBoolFromArgs(args, ref isOn);
            InternetConnectionManager.isCutOff = !isOn;
            return $"The game is {state}";
        }) { present = static () => state, manual = "Offline, nothing reaches the publisher." },
    ];
}
