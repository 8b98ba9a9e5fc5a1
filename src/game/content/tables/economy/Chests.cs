/*
 * Defines each chest as one shared static object and passes these objects on to the rest of the
 * game. Register makes them loadable by path, AddTables lists their names for ChestsConfig,
 * ReadRemoteValues lets them update themselves, and Check reports missing texts and badly formed
 * reward rows. All four loop over the list All, so a chest takes part only if it is in there.
 * Other tables, such as the ranks and the pass, refer to the same objects directly.
 */
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>
/// The kinds of chests. Rows start with the lowest rank, which counts in menus, and the lowest mission, which counts during missions.
/// </summary>
public sealed class Chests : ContentSubject
{
    /// <summary>
    /// The token frequencies that a chest sets add up to 100, for example 72 + 23 + 4.5 + 0.5 for
    /// MissionChest, so raising one means lowering another to keep them readable as percentages.
    /// Only MissionChest has rows with real mission numbers; the other chests have 0 there and are
    /// told apart by rank alone.
    /// </summary>
    public static readonly TokenCurrencyChest

        // For each completed mission
        MissionChest = new("MissionChest")
        {
            ChestName = "CHEST_MISSION", CommonTokenFrequency = 72, RareTokenFrequency = 23,
            EpicTokenFrequency = 4.5f, GalacticTokenFrequency = 0.5f,
            CoinsCost = 150, LocationLockitId = "CHEST_FOUND_IN_MISSIONS", GoToLocation = EGoToLocation.MISSIONS,
            ChestOpenSound = SoundIds.SOUND_GALAXY_MISSION_CHEST_OPEN,
            RewardsScalling = Rows(
                //rank mission cards coins tokens
                // The first ones take turns between many cards and many coins
                (1, 1, 2, 90, 6),
                (2, 2, 1, 130, 4),
                (3, 3, 3, 60, 9),
                (4, 4, 3, 100, 10),
                (5, 5, 4, 90, 12),
                (6, 6, 3, 150, 8),
                (7, 9, 3, 200, 12),
                (10, 16, 4, 300, 16),
                (14, 25, 4, 420, 20),
                (18, 36, 5, 560, 25),
                (22, 50, 5, 720, 31),
                (28, 75, 6, 900, 38),
                (36, 110, 6, 1100, 46)),
        },

        // In the shop, again and again; the publisher can set its weights
        FreeChest = new("FreeChest")
        {
            ChestName = "FREE_CHEST", CommonTokenFrequency = 80, RareTokenFrequency = 18, EpicTokenFrequency = 2,
            GemsCost = 10, CoinsCost = 100, LocationLockitId = "CHEST_FOUND_IN_SHOP", GoToLocation = EGoToLocation.SHOP,
            RewardsScalling = Rows((1, 0, 2, 50, 4), (6, 0, 2, 90, 6), (12, 0, 3, 150, 8), (20, 0, 3, 220, 11), (30, 0, 3, 300, 14)),
        },
        SmallChest = new("SmallChest")
        {
            ChestName = "SMALL_CHEST", CommonTokenFrequency = 75, RareTokenFrequency = 22, EpicTokenFrequency = 3,
            GemsCost = 25, CoinsCost = 300, LocationLockitId = "CHEST_FOUND_IN_SHOP", GoToLocation = EGoToLocation.SHOP,
            ChestOpenSound = SoundIds.SOUND_KEY_CHEST_OPEN,
            RewardsScalling = Rows((1, 0, 3, 120, 10), (6, 0, 3, 250, 16), (12, 0, 4, 420, 24), (20, 0, 4, 650, 34), (30, 0, 4, 900, 46)),
        },
        MediumChest = new("MediumChest")
        {
            ChestName = "MEDIUM_CHEST", CommonTokenFrequency = 40, RareTokenFrequency = 45,
            EpicTokenFrequency = 13, GalacticTokenFrequency = 2,
            GemsCost = 80, MoreCardsBadge = 150, CoinsCost = 900, LocationLockitId = "CHEST_FOUND_IN_SHOP",
            GoToLocation = EGoToLocation.SHOP,
            ChestOpenSound = SoundIds.SOUND_BOSS_CHEST_OPEN,
            RewardsScalling = Rows((1, 0, 4, 350, 26), (6, 0, 4, 700, 42),
                (12, 0, 5, 1200, 62), (20, 0, 5, 1900, 88), (30, 0, 6, 2700, 120)),
        },
        LargeChest = new("LargeChest")
        {
            ChestName = "LARGE_CHEST", CommonTokenFrequency = 30, RareTokenFrequency = 45,
            EpicTokenFrequency = 20, GalacticTokenFrequency = 5,
            GemsCost = 220, MoreCardsBadge = 190, CoinsCost = 2600, LocationLockitId = "CHEST_FOUND_IN_SHOP",
            GoToLocation = EGoToLocation.SHOP,
            ChestOpenSound = SoundIds.SOUND_EPIC_CHEST_OPEN,
            RewardsScalling = Rows((1, 0, 6, 1000, 80), (6, 0, 6, 2000, 125),
                (12, 0, 7, 3400, 185), (20, 0, 7, 5400, 260), (30, 0, 8, 7600, 350)),
        },

        // Opened with keys from live events; holds as much as a medium chest
        KeyChest = new("KeyChest")
        {
            ChestName = "LE_CHEST_POPUP_NAME", CommonTokenFrequency = 40, RareTokenFrequency = 45, EpicTokenFrequency = 13,
            GalacticTokenFrequency = 2,
            CoinsCost = 1500, LocationLockitId = "CHEST_FOUND_IN_EVENTS", GoToLocation = EGoToLocation.LIVE_EVENTS,
            ChestOpenSound = SoundIds.SOUND_KEY_CHEST_OPEN,
            RewardsScalling = Rows((1, 0, 4, 350, 26), (6, 0, 4, 700, 42),
                (12, 0, 5, 1200, 62), (20, 0, 5, 1900, 88), (30, 0, 6, 2700, 120)),
        },

        // The calendar's own, because doubled rewards change it
        DailyChest = new("DailyChest")
        {
            ChestName = "CHEST_DAILY", CommonTokenFrequency = 75, RareTokenFrequency = 22, EpicTokenFrequency = 3,
            CoinsCost = 300, LocationLockitId = "CHEST_FOUND_IN_CALENDAR",
            RewardsScalling = Rows((1, 0, 3, 120, 10), (6, 0, 3, 250, 16), (12, 0, 4, 420, 24), (20, 0, 4, 650, 34), (30, 0, 4, 900, 46)),
        };

    /// <summary>
    /// Has to stay below the chests: static fields are initialized from top to bottom, so a list
    /// placed above them would be filled with nulls. A new chest must be added here as well.
    /// </summary>
    public static readonly IReadOnlyList<TokenCurrencyChest> All =
        [MissionChest, FreeChest, SmallChest, MediumChest, LargeChest, KeyChest, DailyChest];

    /// <summary>In the order of the publisher's list. The first is free after a waiting time, or can be bought at once.</summary>
    public static readonly IReadOnlyList<TokenCurrencyChest> InShop = [FreeChest, SmallChest, MediumChest, LargeChest];

    /// <summary>
    /// Turns tuples into reward rows by position, so the order of the numbers matters: (7, 9, 3,
    /// 200, 12) becomes rank 7, mission 9, 3 cards, 200 coins and 12 tokens. Each call builds a new
    /// list, so KeyChest and MediumChest have equal rows but don't share them, and a change to one
    /// must be repeated in the other to keep them equal.
    /// </summary>
    private static List<ChestRewardScalling> Rows(params (int rank, int mission, int cards, int coins, int tokens)[] rows) =>
        [.. rows.Select(row => new ChestRewardScalling
        {
            VantorLevel = row.rank, PlanetNumber = row.mission,
            DisplayedCardsAmount = row.cards, CoinsAmount = row.coins, TotalTokenAmount = row.tokens,
        })];

    internal override void Register()
    {
        // The loop variable is new in each round, so each function returns its own chest, and the
        // same object every time.
        foreach (var chest in All)
            Resources.Add(ChestsConfig.Folder + chest.name, () => chest);
    }

    /// <summary>
    /// Only names go into the table. They come from chest.name, as the paths in Register do, so the
    /// two always agree.
    /// </summary>
    internal override void AddTables(SceneObject tables) =>
        tables.Add<ChestsConfig>(static config => config.chests = [.. All.Select(static chest => chest.name)]);

    internal override void ReadRemoteValues()
    {
        // Works on the objects that Register hands out, not on copies, so any changed values are
        // also seen by the rewards that refer to these chests.
        foreach (var chest in All)
            chest.updateVariables();
    }

    internal override void Check(ContentFaults faults)
    {
        foreach (var chest in All)
        {
            faults.CheckText(chest.ChestName);
            faults.CheckText(chest.LocationLockitId);
            var rows = chest.RewardsScalling;
            // The empty list needs its own test, because the other two find nothing wrong without
            // rows. Zip pairs each row with the next one, for FreeChest the ranks (1, 6), (6, 12),
            // (12, 20) and (20, 30), and the second must be greater, so equal ranks fail too. A
            // single row forms no pair and passes. A chest gets one message at most, however many
            // of its rows are wrong.
            if (rows.Count == 0 || rows.Exists(static row => row.DisplayedCardsAmount is < 1 or > 8)
                || rows.Zip(rows.Skip(1)).Any(static pair => pair.Second.VantorLevel <= pair.First.VantorLevel))
                faults.Add($"The chest {chest.name} needs rows of one to eight cards, ordered by rank.");
        }
    }
}
