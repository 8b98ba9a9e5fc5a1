/*
 * Holds the rewards of the 28 days in order and hands them to DailySupplies when the content is
 * registered.
 */
using Grimsquad.Progression;
using static Grimsquad.Progression.CardLevel;

namespace Grimsquad.Content;

/// <summary>The daily rewards: four weeks, then from the start again.</summary>
public sealed class Calendar : ContentSubject
{
    /// <summary>
    /// The position is the day, so inserting an entry shifts all later ones. The skill card falls
    /// on day 7, the character on day 14 and the 80 gems on day 28.
    /// </summary>
    public static readonly DailyReward[] Days =
    [
        Coins(200), Cards(8, Normal), Gems(10), Coins(400), Cards(4, Rare), Gems(15),
        new(DailyRewardType.Skill, 10, card: VantorSkills.OrbitalStrike),
        Coins(600), Cards(15, Normal), Gems(15), Cards(6, Rare), Coins(900), Gems(20),
        new(DailyRewardType.Character, 10, card: VantorSkills.CharacterGrenadeLauncher),
        Coins(1200), Cards(25, Normal), Gems(20), Cards(10, Rare), Coins(1600), new(DailyRewardType.Chest, 1), Cards(5, Epic),
        Coins(2000), Cards(14, Rare), Gems(25), Cards(4, Epic), Coins(2500), new(DailyRewardType.Chest, 1), Gems(80),
    ];

    /// <summary>
    /// Tables.Create registers all subjects before it builds the tables, so the calendar is set by
    /// then.
    /// </summary>
    internal override void Register() => DailySupplies.calendar = Days;

    private static DailyReward Coins(int count) => new(DailyRewardType.Coin, count);
    private static DailyReward Gems(int count) => new(DailyRewardType.Gem, count);
    private static DailyReward Cards(int count, CardLevel level) => new(DailyRewardType.Card, count, level);
}
