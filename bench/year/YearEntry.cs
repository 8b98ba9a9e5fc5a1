using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Bench;

/// <summary>A player's progress at the end of a day.</summary>
/// <param name="upgrades">Share of all upgrades that are done.</param>
/// <param name="allCoins">Coins received in all.</param>
/// <param name="pass">Completed levels of the pass.</param>
public sealed record YearEntry(int day, int mission, int rank, int people,
    int gear, float upgrades, int coins, int gems, int allCoins, int allGems,
    int tickets, int stars, int division, int pass, int ladders, double memoryMB = 0)
{
    internal static YearEntry Take(PlayerData player, int ladders)
    {
        var game = GameData.Instance;
        var cards = VantorSkills.SkillsDictionary.Values;
        int Owned(SkillCategory category) => cards.Count(card => card.Category == category && !card.IsLocked());
        return new(0, game.missionsWon, game.Player.level, Owned(SkillCategory.CharacterSkill), Owned(SkillCategory.ActiveSkill),
            (float)cards.Sum(card => game.cards.LevelOf(card.Id)) / cards.Sum(static card => card.Levels - 1),
            player.coins, player.gems, player.totalCoins, player.totalGems,
            player.specialEventTickets, game.stars.count, League.division,
            Math.Max(0, BattlePassManager.GetCurrentSlotIndex()), ladders);
    }
}
