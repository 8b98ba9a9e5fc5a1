/*
 * Builds the console commands that win, lose, start or automate a mission. Those that act on the
 * current mission go through Running first, which ends a pause and throws a CommandFault unless a
 * mission with a player is in progress. Starting a mission skips that check, so it also works
 * where nobody fights.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Commands for the current mission, and to start others.</summary>
internal sealed class MissionCommands : CommandSet
{
    private static GameData game => GameData.Instance;

    private const int MostMissions = 100_000;

    public override Command[] commands =>
    [
        new("completeMission", "Wins the mission at once", [], static _ =>
        {
            Running().completeMission();
            return "The mission is won";
        }) { savesProfile = true },
        new("debugEndGameCmd", "Ends the mission: won or lost", [new("won", "true, or anything else for lost")], static args =>
        {
            // Only the exact text "true" wins; "True" or an empty argument sets the player's
            // health to 0.
            Running().debugEndGame(args == "true");
            return args == "true" ? "The mission is won" : "The mission is lost";
        }) { savesProfile = true },
        new("completeObjective", "Finishes what is to be done now", [], static _ =>
        {
            // Called only for its check and to end a pause; the level itself isn't needed.
            Running();
            // Takes the first open objective in the mission's list, which can be an optional one.
            if (MissionController.Instance?.GetCurrentObjective() is not { } objective)
                throw new CommandFault("There is nothing left to do.");
            objective.Complete();
            return "That is done";
        }),
        new("aiToggle1", "You walk to what is to be done, and shoot, by yourself", [Argument.Switch], static args =>
        {
            // The present state is the starting value, so it stands if getBoolFromArgs leaves isOn
            // untouched.
            var player = Running().player!;
            bool isOn = player.Get<AutomaticWalk>() != null;
            ConsoleManager.getBoolFromArgs(args, ref isOn);
            if (!isOn)
                SceneObject.Destroy(player.Get<AutomaticWalk>());
            else
                player.GetOrAdd<AutomaticWalk>();
            return isOn ? "You walk by yourself" : "Your feet are your own";
        }) { present = static () => Fight.leader?.Get<AutomaticWalk>() != null ? "on" : "off" },
        new("startMission", "Starts a mission of the campaign", [new("number", "from 1")], static args =>
        {
            int number = ConsoleManager.getStrictIntFromArgs(args);
            if (number is < 1 or > MostMissions)
                throw new CommandFault($"Missions are numbered from 1 to {MostMissions}.");
            game.startMission(number);
            return $"On the way to mission {number}";
        }) { savesProfile = true },
    ];

    private static LevelController Running()
    {
        // Must come before the check below: a pause clears gameRunning, so a paused mission would
        // be refused.
        LevelController.Instance?.debugResumeGame?.Invoke();
        return LevelController.Instance is { gameRunning: true, player: not null } level
            ? level : throw new CommandFault("No mission is being played.");
    }
}
