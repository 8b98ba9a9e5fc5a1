/*
 * Reduces a profile to plain numbers, which the record struct compares by value, so snapshots
 * taken before and after a restart show any loss or gain.
 */
using Grimsquad.Content;

namespace Grimsquad.Bench;

/// <summary>Possessions that must be the same after every way of ending the game.</summary>
internal readonly record struct Wealth(int coins, int gems, int tickets,
    int keys, int cards, int levels, int rank, int experience, int stars)
{
    /// <summary>
    /// Keys and cards are summed, so one keysA swapped for one keysB goes unnoticed.
    /// </summary>
    public static Wealth Of(PlayerData player)
    {
        var game = GameData.Instance;
        return new(player.coins, player.gems, player.specialEventTickets, player.keysA + player.keysB + player.keysC,
            VantorSkills.SkillsDictionary.Values.Sum(card => game.cards.CountOf(card.Id)),
            VantorSkills.SkillsDictionary.Values.Sum(card => game.cards.LevelOf(card.Id)),
            game.Player.level, game.Player.xpRest, game.stars.count);
    }
}
