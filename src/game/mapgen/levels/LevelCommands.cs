/*
 * Console commands that start a hand-made level, play the one being edited, or move the ground of
 * the running one. The first two load and check the level before they change anything, then ask
 * for the game scene, which loads it again. Their faults reach the player as a CommandFault.
 */
using Grimsquad.Progression;

namespace Grimsquad.Mapgen;

/// <summary>Commands for hand-made levels.</summary>
internal sealed class LevelCommands : CommandSet
{
    private static GameData game => GameData.Instance;

    public override Command[] commands =>
    [
        new("loadLevelCmd", "Starts a hand-made level", [new("name", "its file")], static args =>
        {
            // The result is dropped. This call only makes a faulty level stop the command before a
            // mission is chosen.
            Read(args);
            game.ChooseLevel(new CampaignMissionConfig { levelFilename = args }, Math.Max(game.missions.highest, 0));
            SceneChange.Ask(SceneNames.Game);
            return $"On the way to {args}";
        }) { savesProfile = true },
        new("editLevel", "Plays the level that is being made",
            [new("name", "a level to begin with; none goes on with the last")], static args =>
            {
                // Overwrites the working file with a copy of the named level. Without a name, the
                // working file stays as it is.
                if (args != "")
                    Read(args).Write().SaveBuffer(Level.workingLevel);
                // The path contains a "/", so it is read as a file and not as one of the game's
                // own levels.
                Read(Level.workingLevel);
                // Leaves a marker object that outlives the change of scene, so it must exist
                // before the scene is asked for.
                Level.Edit();
                SceneChange.Ask(SceneNames.Game);
                return $"On the way to {Level.workingLevel}";
            }) { manual = "The level is the file working_level in the data folder. This command plays it with your changes.",
            savesProfile = true },
        new("cmdLvlObjOffset", "The height of a level's ground pieces", [Argument.Number], static args =>
        {
            if (Scenes.Find<Level>() is not { } level)
                throw new CommandFault("This mission has no hand-made level.");
            return level.MoveGround(ConsoleManager.getFloatFromArgs(args)) is > 0 and var moved ? $"{moved} pieces were moved"
                : "Its ground is merged. After setMeshMerging 0, that of the next level can be moved";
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
            // A file that ends too early also lands here, because EndOfStreamException is an
            // IOException.
            throw new CommandFault($"There is no level \"{name}\" that can be played.");
        }
    }
}
