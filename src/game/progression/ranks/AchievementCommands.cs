/*
 * Adds a command that raises the player to the rank of a named achievement; a name's position in
 * the list is the index that Achievements turns into a rank and a title.
 */
namespace Grimsquad.Progression;

internal sealed class AchievementCommands : CommandSet
{
    private static readonly string[] Names = ["rookie", "learner", "soldier", "veteran", "champion"];

    public override Command[] commands =>
    [
        new("unlockAchievementCmd", "Earns an achievement, and the rank that it takes",
            [new("name", string.Join(", ", Names))], static args =>
            {
                int index = Array.IndexOf(Names, args.Trim());
                if (index < 0)
                    throw new CommandFault("There is no this type of achievement");
                var game = GameData.Instance;
                // Max keeps a higher level: "soldier" has index 2 and so rank 15, but a player at
                // 20 stays at 20.
                game.experience.SetLevel(Math.Max(game.Player.level, Achievements.RankOf(index)));
                game.savePlayerData(isSync: true);
                return $"You are {Achievements.NameOf(index)}";
            }) { savesProfile = true, present = static () => $"{Achievements.earned} of {Achievements.Count}" },
    ];
}
