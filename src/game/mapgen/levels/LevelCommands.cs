using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Mapgen;

/// <summary>The way into hand-made levels, and their ground.</summary>
internal sealed class LevelCommands : CommandSet
{
    private const string GroundPiece = "Obj_Generic_Ground_Flat_01";

    private static GameData game => GameData.Instance;

    public override Command[] commands =>
    [
        new("loadLevelCmd", "Starts a hand-made level", [new("name", "its file")], static args =>
        {
            Read(args);
            game.setCampaignSession(new CampaignMissionConfig { levelFilename = args }, Math.Max(game.getHighestCompletedLevel(), 0));
            SceneChange.Ask(SceneNames.Game);
            return $"On the way to {args}";
        }) { savesProfile = true },
        new("editLevel", "Plays the level that is being made", [new("name", "a level to begin with; none goes on with the last")], static args =>
        {
            if (args != "")
                Read(args).Write().SaveBuffer(Level.workingLevel);
            Read(Level.workingLevel);
            Level.Edit();
            SceneChange.Ask(SceneNames.Game);
            return $"On the way to {Level.workingLevel}";
        }) { manual = "The level is the file working_level in the data folder. Whoever changes it there plays it by this command.", savesProfile = true },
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

    private static LevelData Read(string name)
    {
        try
        {
            return Level.LoadLevelData(name);
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new CommandFault($"There is no level \"{name}\" that can be played.");
        }
    }
}
