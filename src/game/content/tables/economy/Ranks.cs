/*
 * Builds three lists of rank rewards: the defined ranks from the start, those that repeat
 * afterwards, and single later ranks that replace a repeated one. Small helpers wrap coins, gems,
 * chests and cards into ranks, and a card takes a second rank whose reward serves as its
 * alternative. Register publishes each list under its own path, and Check makes sure that the
 * lists fit together.
 */
using Grimsquad.Progression;
using static Grimsquad.Content.VantorSkills;

namespace Grimsquad.Content;

/// <summary>
/// The reward for each rank. At first there is a new card every two or three ranks, at the end every six. The coins between them pay for
/// upgrades.
/// </summary>
public sealed class Ranks : ContentSubject
{
    /// <summary>
    /// The position in the list is the rank, so inserting or removing an entry moves all later
    /// rewards by one rank.
    /// </summary>
    public static readonly VantorLevels Defined = new(
        new Rank(),                                  // 1: the start
        Coins(300),
        Coins(500),
        Card(CharacterFlamethrower, Coins(1500)),
        Chest(Chests.SmallChest),                    // 5
        Card(Minefield, Coins(500)),
        new Rank(new PlayerRewardUnlockEvents()),    // the setting minimumPlayerLevelForEvents opens them
        Card(CharacterShotgun, Coins(2500)),
        Card(Decoy, Coins(1500)),
        Chest(Chests.MediumChest),                   // 10
        Card(Stimpack, Coins(2000)),
        Card(CharacterMachineGun, Coins(5000)),
        Gems(25),
        Chest(Chests.MediumChest),
        Card(OrbitalStrike, Coins(3000)),            // 15
        Chest(Chests.MediumChest),
        Gems(40),
        Card(CharacterGrenadeLauncher, Coins(6000)),
        Chest(Chests.LargeChest),
        Coins(5000),                                 // 20
        Gems(50),
        Card(FreezingGrenade, Coins(4000)),
        Chest(Chests.MediumChest),
        Coins(6000),
        Chest(Chests.LargeChest),                    // 25
        Card(CharacterSanta, Coins(8000)),
        Gems(60),
        Chest(Chests.LargeChest),
        Coins(7000),
        Card(CharacterChinese, Coins(9000)));        // 30

    /// <summary>Repeated after the defined ranks.</summary>
    public static readonly VantorLevels Endless = new(Coins(6000),
        Chest(Chests.MediumChest), Gems(40), Coins(8000), Chest(Chests.LargeChest));

    /// <summary>The last characters come very late, for players who haven't bought them before.</summary>
    public static readonly VantorLevels Overrides = new(At(35, CharacterShotgunSheriff, Coins(10000)),
        At(41, CharacterBlackMale, Coins(12000)));

    private static Rank Coins(int amount) => new(new PlayerRewardSC(amount));

    private static Rank Gems(int amount) => new(new PlayerRewardHC(amount));

    private static Rank Chest(TokenCurrencyChest chest) => new(new PlayerRewardChest(chest));

    /// <summary>A card, or another reward for players who own it already.</summary>
    private static Rank Card(Skill card, Rank otherwise) => new(new PlayerRewardSkill(card, otherwise.Reward));

    /// <summary>
    /// Here the rank is given explicitly instead of following from the position in the list. It
    /// must lie beyond the defined ranks.
    /// </summary>
    private static Rank At(int rank, Skill card, Rank otherwise) =>
        new(new PlayerRewardSkill(card, otherwise.Reward)) { OverridesInfiniteLevel = true, LevelToOverride = rank };

    internal override void Register()
    {
        // All three lists have the same type, so the compiler wouldn't notice if two of them were
        // swapped between the paths.
        Resources.Add(RankTables.DefinedPath("B"), static () => Defined);
        Resources.Add(RankTables.RepeatedPath, static () => Endless);
        Resources.Add(RankTables.ReplacingPath, static () => Overrides);
    }

    internal override void Check(ContentFaults faults)
    {
        // Ranks with other rewards, or with none, become null in the cast, and OfType drops them.
        // Alternative rewards aren't looked at.
        var cards = Defined.Levels.Concat(Overrides.Levels)
            .Select(static rank => (rank.Reward as PlayerRewardSkill)?.Skill).OfType<Skill>();
        // Gives one message for each repeated card, no matter how many ranks reward it.
        foreach (var twice in cards.GroupBy(static card => card).Where(static ranks => ranks.Count() > 1))
            faults.Add($"More than one rank rewards the card {twice.Key}.");
        // Defined isn't tested for this, because its first rank is meant to have no reward.
        if (Endless.Levels.Exists(static rank => rank.Reward == null))
            faults.Add("Each of the endless ranks needs a reward.");
        // With 30 defined ranks, 31 is the lowest that can be overridden, so 35 and 41 pass.
        foreach (var rank in Overrides.Levels.Where(static rank => rank.LevelToOverride <= Defined.Levels.Count))
            faults.Add($"Rank {rank.LevelToOverride} can't be overridden: it is a defined one.");
    }
}
