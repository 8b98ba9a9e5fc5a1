namespace Grimsquad.State;

/// <summary>Commands for money, experience and other counts.</summary>
internal sealed class PurseCommands : CommandSet
{
    private const string Source = "Debug";

    /// <summary>An upper bound that no player reaches.</summary>
    private const int MostLevels = 10_000;

    private static readonly Argument KeyLetter = new("letter", "A, B or C");

    private static GameData game => GameData.Instance;
    private static string level => $"You are at level {game.getPlayerLevel()}";
    private static string tickets => $"You have {Utils.FormatCount(game.getSpecialEventTickets())} tickets";

    public override Command[] commands =>
    [
        new("addGemsCmd", "Gives you gems", [Argument.Count], static args =>
        {
            game.addGems(OwnedOrMore(args, game.getGems()), Source, saveProfileAutomatically: true);
            return $"You have {Utils.FormatCount(game.getGems())} gems";
        }) { savesProfile = true, present = static () => Utils.FormatCount(game.getGems()) },
        new("addCoinsCmd", "Gives you coins", [Argument.Count], static args =>
        {
            game.addCoins(OwnedOrMore(args, game.getCoins()), Source, saveProfileAutomatically: true);
            return $"You have {Utils.FormatCount(game.getCoins())} coins";
        })
        {
            savesProfile = true, present = static () => Utils.FormatCount(game.getCoins()),
            manual = "Money for cards and upgrades. A number below 0 takes some away.",
        },
        new("addKeysCmd", "Gives you keys for chests", [KeyLetter, Argument.Count], AddKeys)
        {
            savesProfile = true,
            present = static () =>
                $"{game.getKeys(GameCurrency.KEYS_A)} A, {game.getKeys(GameCurrency.KEYS_B)} B, {game.getKeys(GameCurrency.KEYS_C)} C",
        },
        new("addTickets", "Tickets for the special event", [Argument.Count], static args =>
        {
            int count = ConsoleManager.getStrictIntFromArgs(args);
            game.addSpecialEventTickets(Math.Max(count, -game.getSpecialEventTickets()), "Command", sendCurrencyGivenEvent: false);
            return tickets;
        }) { savesProfile = true, present = static () => Utils.FormatCount(game.getSpecialEventTickets()) },
        new("spendTickets", "Takes tickets for the special event", [Argument.Count], static args =>
        {
            int count = ConsoleManager.getStrictIntFromArgs(args);
            game.spendSpecialEventTickets(Math.Min(count, game.getSpecialEventTickets()));
            return tickets;
        }) { savesProfile = true, present = static () => Utils.FormatCount(game.getSpecialEventTickets()) },
        new("addTrophiesCmd", "Trophies of the events", [Argument.Count],
            static args => SetTrophies((long)game.GetEventTrophies() + ConsoleManager.getIntFromArgs(args)))
            { savesProfile = true, present = static () => Utils.FormatCount(game.GetEventTrophies()) },
        new("setEventTrophies", "So many trophies of the events", [Argument.Count],
            static args => SetTrophies(ConsoleManager.getIntFromArgs(args)))
            { savesProfile = true, present = static () => Utils.FormatCount(game.GetEventTrophies()) },
        new("addXpCmd", "Experience, and the levels it brings", [Argument.Count], static args =>
        {
            game.addXp(Math.Max(0, ConsoleManager.getIntFromArgs(args)));
            game.savePlayerData(isSync: true);
            return level;
        }) { savesProfile = true, present = static () => $"{Utils.FormatCount(game.getRemainingXpToLevelUp())} to the next level" },
        new("levelUp", "Just enough experience for the next level", [], static _ =>
        {
            game.addXp(game.getRemainingXpToLevelUp());
            game.savePlayerData(isSync: true);
            return level;
        }) { savesProfile = true },
        new("setLevelCmd", "Puts you at a player level", [Argument.Count], static args =>
        {
            game.setPlayerLevelDebug(Math.Clamp(ConsoleManager.getIntFromArgs(args), 1, MostLevels));
            game.savePlayerData(isSync: true);
            return level;
        }) { savesProfile = true, present = static () => $"{game.getPlayerLevel()}" },
        new("setPlayerProgressionRank", "The last rank whose reward you have claimed", [Argument.Count], static args =>
        {
            game.setPlayerProgressionClaimedLevelNumber(Math.Clamp(ConsoleManager.getStrictIntFromArgs(args), 1, MostLevels));
            game.savePlayerData(isSync: true);
            return $"Rank {game.getPlayerProgressionClaimedLevelNumber()} is claimed";
        }) { savesProfile = true, present = static () => $"{game.getPlayerProgressionClaimedLevelNumber()}" },
    ];

    /// <summary>Limits a negative amount to what the player owns.</summary>
    private static int OwnedOrMore(string args, int owned) => Math.Max(ConsoleManager.getIntFromArgs(args), -owned);

    private static string AddKeys(string args)
    {
        string[] words = args.Split(' ');
        if (words.Length != 2 || !int.TryParse(words[1], out int count))
            throw new CommandFault("This takes a letter and a number, such as B 5.");
        var key = words[0].ToUpperInvariant() switch
        {
            "A" => GameCurrency.KEYS_A,
            "B" => GameCurrency.KEYS_B,
            "C" => GameCurrency.KEYS_C,
            _ => throw new CommandFault($"There are keys A, B and C, but no {words[0]}."),
        };
        game.addKeys(key, Math.Max(count, -game.getKeys(key)), Source);
        game.savePlayerData(isSync: true);
        return $"You have {Utils.FormatCount(game.getKeys(key))} keys {words[0].ToUpperInvariant()}";
    }

    private static string SetTrophies(long count)
    {
        game.addEventTrophies((int)Math.Clamp(count, 0, int.MaxValue) - game.GetEventTrophies());
        game.savePlayerData(isSync: true);
        return $"You have {Utils.FormatCount(game.GetEventTrophies())} trophies";
    }
}
