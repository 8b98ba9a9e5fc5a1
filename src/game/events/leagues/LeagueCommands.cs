/*
 * Sets the player's league in all tournament modes from the console; it lasts until the publisher
 * reports a different one, which League.Enter then stores.
 */
using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>Commands for the leagues of live events.</summary>
internal sealed class LeagueCommands : CommandSet
{
    private static int highest => Leagues.Divisions.Length - 1;

    private static GameData game => GameData.Instance;

    public override Command[] commands =>
    [
        new("setLeagueCmd", "Your league in all live events", [new("league", $"0 to {highest}")], static args =>
        {
            // Leagues count from 0, so -3 becomes 0 and too large a number becomes the last
            // division.
            int league = Math.Clamp(ConsoleManager.getIntFromArgs(args), 0, highest);
            // The modes must agree, because League.division reads just the first one.
            foreach (var mode in EventCalendar.Modes)
                game.events.SetLeague(mode, league);
            return $"You are in league {league}";
        }) { savesProfile = true, present = static () => $"{game.events.highestLeague}" },
    ];
}
