/*
 * Lets the console change balances, experience, levels and the claimed rank. Each command reads
 * its arguments, limits them to a range that the profile can hold, applies the change, and answers
 * with the value read back afterwards. Balances change through Purse, whose Balance type doesn't
 * stop them from falling below 0, so the limits here do that when an amount is taken away. Gems
 * and coins are saved by Balance.Add itself, while keys, trophies, experience and rank are
 * followed by a save here.
 */
namespace Grimsquad.State;

/// <summary>Commands for money, experience and other counts.</summary>
internal sealed class PurseCommands : CommandSet
{
    /// <summary>
    /// Goes along with added gems, coins and keys as the source of the income.
    /// </summary>
    private const string Source = "Debug";

    /// <summary>An upper bound that no player reaches.</summary>
    private const int MostLevels = 10_000;

    private static readonly Argument KeyLetter = new("letter", "A, B or C");

    private static GameData game => GameData.Instance;
    private static Purse purse => game.purse;
    /// <summary>
    /// Worked out at each read, so a command that returns it after a change shows the new level.
    /// </summary>
    private static string level => $"You are at level {game.Player.level}";
    private static string tickets => $"You have {Utils.FormatCount(purse.tickets.amount)} tickets";

    public override Command[] commands =>
    [
        new("addGemsCmd", "Gives you gems", [Argument.Count], static args =>
        {
            // With 30 gems, -50 becomes -30 and leaves 0. An addition that would pass the largest
            // int is dropped by Add, and the answer then shows the old balance.
            purse.gems.Add(OwnedOrMore(args, purse.gems.amount), Source, uploads: true);
            return $"You have {Utils.FormatCount(purse.gems.amount)} gems";
        }) { savesProfile = true, present = static () => Utils.FormatCount(purse.gems.amount) },
        new("addCoinsCmd", "Gives you coins", [Argument.Count], static args =>
        {
            purse.coins.Add(OwnedOrMore(args, purse.coins.amount), Source, uploads: true);
            return $"You have {Utils.FormatCount(purse.coins.amount)} coins";
        })
        {
            savesProfile = true, present = static () => Utils.FormatCount(purse.coins.amount),
            manual = "Money for cards and upgrades. A number below 0 takes some away.",
        },
        new("addKeysCmd", "Gives you keys for chests", [KeyLetter, Argument.Count], AddKeys)
        {
            savesProfile = true,
            present = static () =>
                $"{purse.keysA.amount} A, {purse.keysB.amount} B, {purse.keysC.amount} C",
        },
        new("addTickets", "Tickets for the special event", [Argument.Count], static args =>
        {
            int count = ConsoleManager.getStrictIntFromArgs(args);
            // Leaves the tickets out of the income reports, though added ones still count toward
            // the total ever received. With 3 tickets, -10 takes only 3.
            purse.tickets.Add(Math.Max(count, -purse.tickets.amount), "Command", isReported: false);
            return tickets;
        }) { savesProfile = true, present = static () => Utils.FormatCount(purse.tickets.amount) },
        new("spendTickets", "Takes tickets for the special event", [Argument.Count], static args =>
        {
            int count = ConsoleManager.getStrictIntFromArgs(args);
            // Spend doesn't compare with the balance, so the limit is set here: asking for 8 with
            // 5 tickets takes 5.
            purse.tickets.Spend(Math.Min(count, purse.tickets.amount));
            return tickets;
        }) { savesProfile = true, present = static () => Utils.FormatCount(purse.tickets.amount) },
        new("addTrophiesCmd", "Trophies of the events", [Argument.Count],
            static args => SetTrophies((long)purse.trophies.amount + ConsoleManager.getIntFromArgs(args)))
            { savesProfile = true, present = static () => Utils.FormatCount(purse.trophies.amount) },
        new("setEventTrophies", "So many trophies of the events", [Argument.Count],
            static args => SetTrophies(ConsoleManager.getIntFromArgs(args)))
            { savesProfile = true, present = static () => Utils.FormatCount(purse.trophies.amount) },
        new("addXpCmd", "Experience, and the levels it brings", [Argument.Count], static args =>
        {
            // A negative number counts as 0, so this command can't take experience away.
            game.experience.Add(Math.Max(0, ConsoleManager.getIntFromArgs(args)));
            game.savePlayerData(isSync: true);
            return level;
        }) { savesProfile = true, present = static () => $"{Utils.FormatCount(game.experience.missing)} to the next level" },
        new("levelUp", "Just enough experience for the next level", [], static _ =>
        {
            game.experience.Add(game.experience.missing);
            game.savePlayerData(isSync: true);
            return level;
        }) { savesProfile = true },
        new("setLevelCmd", "Puts you at a player level", [Argument.Count], static args =>
        {
            game.experience.SetLevel(Math.Clamp(ConsoleManager.getIntFromArgs(args), 1, MostLevels));
            game.savePlayerData(isSync: true);
            return level;
        }) { savesProfile = true, present = static () => $"{game.Player.level}" },
        new("setPlayerProgressionRank", "The last rank whose reward you have claimed", [Argument.Count], static args =>
        {
            // Written straight to the profile, so the range has to be enforced before the value is
            // stored.
            game.EditPlayer().progressionClaimedRankNumber = Math.Clamp(ConsoleManager.getStrictIntFromArgs(args), 1, MostLevels);
            game.savePlayerData(isSync: true);
            return $"Rank {game.Player.progressionClaimedRankNumber} is claimed";
        }) { savesProfile = true, present = static () => $"{game.Player.progressionClaimedRankNumber}" },
    ];

    /// <summary>Limits a negative amount to what the player owns.</summary>
    private static int OwnedOrMore(string args, int owned) => Math.Max(ConsoleManager.getIntFromArgs(args), -owned);

    private static string AddKeys(string args)
    {
        string[] words = args.Split(' ');
        // Needs exactly one space between the words, since a second one makes Split return three
        // parts. A number too large for an int is refused here too.
        if (words.Length != 2 || !int.TryParse(words[1], out int count))
            throw new CommandFault("This takes a letter and a number, such as B 5.");
        // Accepts small letters as well. An unknown letter ends the command before anything has
        // changed.
        var key = words[0].ToUpperInvariant() switch
        {
            "A" => GameCurrency.KEYS_A,
            "B" => GameCurrency.KEYS_B,
            "C" => GameCurrency.KEYS_C,
            _ => throw new CommandFault($"There are keys A, B and C, but no {words[0]}."),
        };
        // KeysOf throws for other currencies, but the switch above yields only the three kinds of
        // keys.
        game.addKeys(key, Math.Max(count, -purse.KeysOf(key).amount), Source);
        game.savePlayerData(isSync: true);
        return $"You have {Utils.FormatCount(purse.KeysOf(key).amount)} keys {words[0].ToUpperInvariant()}";
    }

    /// <summary>
    /// Takes a long because addTrophiesCmd adds the given number to the balance, and the sum may
    /// not fit an int. A sum of 4,000,000,000 is cut to 2,147,483,647, and one below 0 becomes 0.
    /// </summary>
    private static string SetTrophies(long count)
    {
        // Balance has no way to set an amount, so the difference is added: going from 120 to 50
        // adds -70, and listeners are told that change.
        purse.trophies.Add((int)Math.Clamp(count, 0, int.MaxValue) - purse.trophies.amount);
        game.savePlayerData(isSync: true);
        return $"You have {Utils.FormatCount(purse.trophies.amount)} trophies";
    }
}
