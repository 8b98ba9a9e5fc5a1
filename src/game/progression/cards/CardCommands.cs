/*
 * Gives the player tokens, cards and currency by command, and chooses the character to play. Each
 * command pairs its texts with a lambda that works on GameData.Instance and returns the answer.
 * The two token commands share AddTokens and differ in the function that sets the number for a
 * card. UnlockMost has its own loop, as it must reach locked cards, which AddTokens skips.
 */
namespace Grimsquad.Progression;

/// <summary>Commands for the cards of characters and gear.</summary>
internal sealed class CardCommands : CommandSet
{
    private const int MostRandom = 4, PlentyOfTokens = 787;

    /// <summary>
    /// The position is the number that setSelectedCharacter takes, so a new order changes what a
    /// typed number means. Each name must begin with CHARACTER_, because the manual cuts off that
    /// many characters.
    /// </summary>
    private static readonly CharacterIds[] Characters =
    [
        CharacterIds.CHARACTER_ASSAULT_RIFLE, CharacterIds.CHARACTER_FLAMETHROWER, CharacterIds.CHARACTER_SHOTGUN,
        CharacterIds.CHARACTER_SHOTGUN_SHERIFF, CharacterIds.CHARACTER_GRENADE_LAUNCHER, CharacterIds.CHARACTER_MACHINE_GUN,
        CharacterIds.CHARACTER_SANTA, CharacterIds.CHARACTER_CHINESE, CharacterIds.CHARACTER_BLACK_MALE,
    ];

    private static GameData game => GameData.Instance;
    private static IEnumerable<Skill> all => Skill.All.Values;
    private static string owned => $"{all.Count(static card => !card.IsLocked())} of {all.Count()} are yours";

    public override Command[] commands =>
    [
        new("addTokensCmd", "Tokens for every card you have", [Argument.Count], static args =>
        {
            int count = ConsoleManager.getIntFromArgs(args);
            return count < 1 ? "Nothing was added" : AddTokens(card => Math.Min(count, card.GetAmountOfTokensNeededToMax()));
        }) { savesProfile = true, present = static () => owned, manual =
            "Each gets so many tokens, but no more than it needs to its last level." },
        new("addRandTokensCmd", $"0 to {MostRandom} tokens for every card you have", [], static _ => AddTokens(static card =>
        {
            // The last upgrade starts from level Levels - 2, so room is what that upgrade takes,
            // less the tokens held. If it takes 50 and 48 are held, a draw of 3 becomes 2.
            int room = RarityConfig.getSpecs(card.UpgradePrices)!.getRequiredTokensAtLevel(card.Levels - 2) - game.cards.CountOf(card.Id);
            // With more tokens held than that, room is negative. Math.Clamp throws if its upper
            // bound is below the lower one, hence Math.Max.
            return Math.Clamp(Chance.Sparkle.Range(0, MostRandom + 1), 0, Math.Max(0, room));
        })) { savesProfile = true },
        new("unlockActiveSkillsCmd", "Every piece of gear is yours", [], static _ =>
        {
            foreach (var card in all)
            {
                // Characters stay locked, as their ids don't parse as EquipmentIds.
                if (card.IsLocked() && Enum.TryParse<EquipmentIds>(card.Id, out var _))
                    game.cards.Buy(card.Id);
            }
            game.savePlayerData(isSync: true);
            return owned;
        }) { savesProfile = true, present = static () => owned },
        new("UnlockMost", "Riches, ten more missions, and every card", [], static _ => UnlockMost()) { savesProfile = true },
        new("setSelectedCharacter", "Whom you play in the next mission", [new("number", $"0 to {Characters.Length - 1}")], static args =>
        {
            // Numbers out of range take the nearest end: with nine characters, 12 selects index 8
            // and -3 index 0.
            var chosen = Characters[Math.Clamp(ConsoleManager.getIntFromArgs(args), 0, Characters.Length - 1)];
            game.loadout.Select(chosen);
            return $"{game.loadout.character.GetName()} leads the squad";
        })
        {
            savesProfile = true,
            present = static () => game.loadout.character.GetName(),
            manual = string.Join(", ", Characters.Select(static (id, index) =>
                $"{index} {id.ToString()["CHARACTER_".Length..].Replace('_', ' ').ToLowerInvariant()}")),
        },
        new("getSelectedCharacter", "Who leads the squad", [],
            static _ => $"{game.Player.selectedCharacterId}: {game.loadout.character.GetName()}"),
    ];

    private static string AddTokens(Func<Skill, int> count)
    {
        int sum = 0;
        foreach (var card in all)
        {
            // The result is kept in added because a random count could differ on a second call.
            // Zero or less skips the card.
            if (card.IsLocked() || count(card) is not (> 0 and var added))
                continue;
            game.cards.Add(card.Id, added);
            sum += added;
        }
        game.cards.Report();
        game.savePlayerData(isSync: true);
        return $"{Utils.FormatCount(sum)} tokens were added";
    }

    private static string UnlockMost()
    {
        const int Riches = 999_999_999;
        game.purse.coins.Add(Riches, "Debug");
        game.purse.gems.Add(Riches, "Debug");
        CampaignCommands.UnlockLevels(10);
        CampaignCommands.AddStars(14);
        foreach (var card in all)
        {
            game.cards.Add(card.Id, PlentyOfTokens);
            if (!card.IsLocked())
                continue;
            game.cards.Buy(card.Id);
            // Skill.Buy records a purchase ahead of the rank in the same way, so that the rank
            // then gives another reward.
            game.cards.BuyBeforeUnlock(card.Id);
        }
        game.savePlayerData(isSync: true);
        string coins = Utils.FormatCount(game.purse.coins.amount), gems = Utils.FormatCount(game.purse.gems.amount);
        return $"You have {coins} coins, {gems} gems, {game.stars.count} stars and every card";
    }
}
