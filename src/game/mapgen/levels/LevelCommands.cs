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
}
