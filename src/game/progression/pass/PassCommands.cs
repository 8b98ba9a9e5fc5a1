/*
 * Lets commands read and change the player's progress in the battle pass. Those that change
 * something hand an action to Change, which checks that the pass is enabled, runs the action,
 * saves, and returns the new state from Describe. The progress itself belongs to
 * BattlePassManager, and levels are indices into its current series. Completing levels here claims
 * no rewards, so it doesn't start the next series.
 */
namespace Grimsquad.Progression;

/// <summary>Commands for the battle pass.</summary>
internal sealed class PassCommands : CommandSet
{
    private static readonly Argument Level = new("level", "counted from 0");

    private static GameData game => GameData.Instance;

    public override Command[] commands =>
    [
        new("CmdInfo", "Says how far the challenges of the pass are", [], static _ => Describe()),
        new("CmdProgress", "Counts for a challenge of the pass", [Argument.Count, Level], static args =>
        {
            string[] words = args.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length != 2 || !int.TryParse(words[0], out int value) || value < 1)
                throw new CommandFault("This takes how much to count and for which level, such as CmdProgress 50 0.");
            // Read runs inside the action, so a disabled pass is reported before a bad level. The
            // value is added to that level even if it isn't the current one; a single-mission
            // challenge ignores values below its target.
            return Change(() => BattlePassManager.AddLevelValueAtIndex(Read(words[1]), value));
        }) { savesProfile = true, present = Describe },
        new("CmdComplete", "Finishes a challenge of the pass", [Level], static args => Change(() => Complete(Read(args))))
        {
            savesProfile = true, present = Describe,
        },
        new("CmdCompleteAll", "Finishes all challenges of the pass", [], static _ => Change(() =>
        {
            for (int i = 0; i < BattlePassManager.GetChallengesData().Count; i++)
                Complete(i);
        })) { savesProfile = true, present = Describe },
        new("CmdReset", "Begins the challenges of the pass anew", [new("ladder", "counted from 0; nothing is the first")],
            static args => Change(() =>
                BattlePassManager.Begin(args == "" ? 0 : int.TryParse(args, out int ladder) ? ladder
                    : throw new CommandFault($"\"{args}\" is no number of a ladder."))))
            { savesProfile = true, present = Describe },
        new("CmdVip", "Gives you the pass, or takes it away", [Argument.Switch], static args => Change(() =>
            game.events.SetPassVip(args == "" ? !game.Player.BattlePassVip
                : args is "1" || args.Equals("true", StringComparison.OrdinalIgnoreCase))))
            { savesProfile = true, present = static () => game.Player.BattlePassVip ? "yours" : "not bought" },
    ];

    /// <summary>
    /// The check has to come first: SaveToProfile returns silently while the pass is disabled,
    /// which would leave the change unsaved. If the action throws, nothing is saved here.
    /// </summary>
    private static string Change(Action change)
    {
        if (!BattlePassManager.IsEnabled())
            throw new CommandFault("The pass is switched off: Features/BattlePassChallenges.");
        change();
        BattlePassManager.SaveToProfile();
        return Describe();
    }

    private static int Read(string level) =>
        int.TryParse(level, out int idx) && idx >= 0 && idx < BattlePassManager.GetChallengesData().Count ? idx
        : throw new CommandFault($"There is no level {level}: the last one is {BattlePassManager.GetChallengesData().Count - 1}.");

    /// <summary>
    /// Setting instead of adding makes a level at 30 of 50 end at 50, not 80. The full target also
    /// satisfies single-mission challenges.
    /// </summary>
    private static void Complete(int idx) =>
        BattlePassManager.AddLevelValueAtIndex(idx, BattlePassManager.GetChallengesData()[idx].TargetValue, setInsteadOfAdd: true);

    private static string Describe()
    {
        int current = BattlePassManager.GetCurrentSlotIndex();
        string pass = game.Player.BattlePassVip ? "with the pass" : "without the pass";
        // The index is -1 once all levels are complete, even with rewards unclaimed, so this must
        // return before the lookups below.
        if (current < 0)
            return $"All levels are done, {pass}";
        int reached = BattlePassManager.GetChallengeData(current).CurrentLevelValue;
        return $"Level {current} is at {reached} of {BattlePassManager.GetChallengesData()[current].TargetValue}, {pass}";
    }
}
