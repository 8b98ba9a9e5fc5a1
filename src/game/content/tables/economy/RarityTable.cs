/*
 * Holds the upgrade costs, experience, colours and sounds of each rarity, and sets how many levels
 * its cards have. AddTables stores the records in RarityConfig, and the later steps read them back
 * from there. LevelsOf is also used by CardGrowth to create one stat value for each level, so the
 * number of levels and the lengths of the lists here must change together.
 */
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>
/// Cards, coins and experience for card upgrades. The first number is for the step from level 1 to 2. Except for common cards, the last
/// three steps take months and improve a card least. Each of them needs about five times the cards of the one before.
/// </summary>
public sealed class RarityTable : ContentSubject
{
    /// <summary>
    /// Each call builds new records, so changing the result of a second call wouldn't affect those
    /// in the table.
    /// </summary>
    public static RaritySpecs[] Records() =>
    [
        new()
        {
            // The three lists share their index: the last entries mean that the step from level 11
            // to 12 takes 330 cards and 15000 coins and gives 4500 experience.
            id = RarityIds.COMMON,
            CardsRequiredForLevel = [2, 4, 8, 15, 27, 46, 75, 115, 170, 240, 330],
            UpgradePrices = [60, 150, 300, 550, 950, 1600, 2700, 4500, 7000, 10500, 15000],
            XpGain = [100, 150, 250, 400, 600, 900, 1300, 1800, 2500, 3400, 4500],
            DarkColour = Color.Hex("5B6472"), MediumColour = Color.Hex("98A2B3"), LightColour = Color.Hex("C9D0DB"),
            ShowSoundId = SoundIds.SOUND_SHOW_TOKEN_COMMON,
        },
        new()
        {
            id = RarityIds.RARE,
            CardsRequiredForLevel = [2, 4, 7, 12, 19, 28, 40, 200, 1000, 5000],
            UpgradePrices = [120, 280, 520, 900, 1500, 2300, 3500, 12000, 36000, 100000],
            XpGain = [200, 300, 500, 800, 1200, 1800, 2600, 3600, 5000, 6800],
            DarkColour = Color.Hex("285A85"), MediumColour = Color.Hex("4C9FE0"), LightColour = Color.Hex("9CCBF0"),
            ShowSoundId = SoundIds.SOUND_SHOW_TOKEN_GOLD,
        },
        new()
        {
            id = RarityIds.EPIC,
            CardsRequiredForLevel = [1, 3, 5, 8, 12, 17, 85, 430, 2200],
            UpgradePrices = [250, 550, 1000, 1700, 2700, 4200, 18000, 55000, 150000],
            XpGain = [400, 650, 1000, 1600, 2400, 3500, 5000, 7000, 9500],
            DarkColour = Color.Hex("6A4694"), MediumColour = Color.Hex("B07CE8"), LightColour = Color.Hex("D6BAF5"),
            ShowSoundId = SoundIds.SOUND_SHOW_TOKEN_EPIC,
        },
        new()
        {
            id = RarityIds.GALACTIC,
            CardsRequiredForLevel = [1, 2, 3, 5, 7, 35, 165, 700],
            UpgradePrices = [500, 1100, 2000, 3400, 5400, 24000, 70000, 190000],
            XpGain = [800, 1300, 2100, 3200, 4800, 7000, 9800, 13500],
            DarkColour = Color.Hex("99412C"), MediumColour = Color.Hex("FF7D5C"), LightColour = Color.Hex("FFBFAE"),
            ShowSoundId = SoundIds.SOUND_SHOW_TOKEN_EPIC, AdditionalDelayedSoundId = SoundIds.SOUND_GALACTIC_CHEST_OPEN,
            DelayOfTheSound = 0.3f,
        },
    ];

    /// <summary>Number of levels: the rarer a card, the fewer it has.</summary>
    public static int LevelsOf(RarityIds rarity) => 12 - (int)rarity;

    internal override void AddTables(SceneObject tables) => tables.Add<RarityConfig>(static table => table.specs = Records());

    internal override void ReadRemoteValues()
    {
        // Goes through RarityConfig instead of Records, because new records would lose their
        // updates right after the loop.
        foreach (var rarity in RarityConfig.getSpecsList())
            rarity.updateVariables();
    }

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<RaritySpecs, RarityIds>();
        foreach (var rarity in RarityConfig.getSpecsList())
        {
            // The text's id contains the name of the enum value, such as RARITY_EPIC, so renaming
            // a value also requires a new text id.
            faults.CheckText($"RARITY_{rarity.id}");
            // One less than the levels, as the first level needs no upgrade. COMMON has 12 levels
            // and so 11 numbers in each list, GALACTIC 9 levels and 8 numbers.
            int upgrades = LevelsOf(rarity.id) - 1;
            if (rarity.CardsRequiredForLevel.Length != upgrades
                || rarity.UpgradePrices.Length != upgrades || rarity.XpGain.Length != upgrades)
                faults.Add($"{rarity.id} needs {upgrades} numbers in each of its lists, one for each upgrade.");
            // Runs even if the lengths are wrong, so one rarity can get both messages. EPIC and
            // GALACTIC start at 1, the lowest count allowed.
            if (rarity.CardsRequiredForLevel.Any(static count => count < 1))
                faults.Add($"Each upgrade of {rarity.id} must need at least one card.");
        }
    }
}
