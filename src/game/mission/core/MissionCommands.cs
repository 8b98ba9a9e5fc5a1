using Grimsquad.Mapgen;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Missions;

/// <summary>The mission being played, and the way into others.</summary>
internal sealed class MissionCommands : CommandSet
{
    private const string GroundPiece = "Obj_Generic_Ground_Flat_01";

    private static GameData game => GameData.Instance;

    public override Command[] commands =>
    [
        new("completeMission", "Wins the mission at once", [], static _ =>
        {
            Running().completeMission();
            return "The mission is won";
        }) { savesProfile = true },
        new("debugEndGameCmd", "Ends the mission: won or lost", [new("won", "true, or anything else for lost")], static args =>
        {
            Running().debugEndGame(args == "true");
            return args == "true" ? "The mission is won" : "The mission is lost";
        }) { savesProfile = true },
        new("completeObjective", "Finishes what is to be done now", [], static _ =>
        {
            Running();
            if (MissionController.Instance?.getCurrentObjective() is not { } objective)
                throw new CommandFault("There is nothing left to do.");
            objective.ObjectiveProgress = 1;
            return "That is done";
        }),
        new("startMission", "Starts a mission of the campaign", [new("number", "from 1")], static args =>
        {
            int number = ConsoleManager.getStrictIntFromArgs(args);
            if (number < 1)
                throw new CommandFault("Missions are numbered from 1.");
            game.startMission(number);
            return $"On the way to mission {number}";
        }) { savesProfile = true },
        new("loadLevelCmd", "Starts a hand-made level", [new("name", "its file")], static args =>
        {
            try
            {
                Level.LoadLevelData(args);
            }
            catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException or ArgumentException)
            {
                throw new CommandFault($"There is no level \"{args}\" that can be played.");
            }
            game.setCampaignSession(new CampaignMissionConfig { levelFilename = args }, Math.Max(game.getHighestCompletedLevel(), 0));
            SceneChange.Ask(SceneNames.Game);
            return $"On the way to {args}";
        }) { savesProfile = true },
        new("cmdLvlObjOffset", "The height of a level's ground pieces", [Argument.Number], static args =>
        {
            float height = ConsoleManager.getFloatFromArgs(args);
            int moved = 0;
            if (LevelController.Instance?.transform.FindDeepChild("Objects") is not { } objects)
                throw new CommandFault("This mission has no hand-made level.");
            foreach (var piece in objects)
            {
                if (!piece.sceneObject.name.Contains(GroundPiece))
                    continue;
                piece.localPosition = piece.localPosition with { Y = height };
                moved++;
            }
            return $"{moved} pieces were moved";
        }),
    ];

    private static LevelController Running() =>
        LevelController.Instance is { gameRunning: true, player: not null } level ? level : throw new CommandFault("No mission is being played.");
}
