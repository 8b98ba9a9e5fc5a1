using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class CardTests : GameTest
{
    private static readonly SkillUpgradeType Strength = new("Strength"), Reach = new("Reach");

    private readonly Skill card = new("PaperPlane", VantorSkills.ActiveSkill, new SkillUpgrade(Strength, 10, 20, 30, 40), new SkillUpgrade(Reach, 1, 2, 3, 4, 5));

    public CardTests()
    {
        var common = RarityConfig.getSpecs(RarityIds.COMMON)!;
        common.CardsRequiredForLevel = [2, 4, 6];
    }

    [Fact]
    public void ItsIdComesFromItsName() => Assert.Equal("PAPER_PLANE", card.Id);

    [Fact]
    public void ValuesStayWithinTheCardsLevels()
    {
        Assert.Equal([10, 30, 40, 40], new[] { -3, 2, 3, 9 }.Select(level => card.GetSkillValue(Strength, level)));
        Assert.Equal(4, card.GetSkillValue(Reach, 9)); // the fifth value belongs to no level
        Assert.Throws<KeyNotFoundException>(() => card.GetSkillValue(VantorSkills.WeaponRange));
    }

    [Theory]
    [InlineData(1, 3, 5, 7, 1, false)]
    [InlineData(0, 7, 7, 5, 5, true)]
    [InlineData(3, 50, 62, 0, 0, false)]
    public void CardsHeldCountTowardsAllLevels(int level, int held, int aggregated, int missing, int missingNow, bool canBeUpgraded)
    {
        game.increaseSkillLevel(card.Id, level);
        game.addTokens(card.Id, held);

        Assert.Equal(12, card.GetAmountOfTokensNeededToMax());
        Assert.Equal((aggregated, missing), (card.GetAggregatedAmountOfTokens(), card.GetAmountOfMissingTokens()));
        Assert.Equal(canBeUpgraded, card.CanSkillBeUpgraded());
        Assert.Equal(level == 3, card.IsMaxLevel());
        if (level < 3)
            Assert.Equal(missingNow, card.GetMissingTokensForCurrentLevel());
    }

    [Fact]
    public void ARarityWithoutCountsAsksForNoCards()
    {
        RarityConfig.getSpecs(RarityIds.COMMON)!.CardsRequiredForLevel = [];
        Assert.Equal(0, card.GetMissingTokensForCurrentLevel());
    }

    [Fact]
    public void ClaimingARankUnlocksItsCardAndReachingItDoesNot()
    {
        var minefield = VantorSkills.Minefield;
        Assert.Equal(3, minefield.GetRequiredRankNumber());
        game.setPlayerLevelDebug(3);
        Assert.True(minefield.IsLocked());
        Assert.Equal(0, game.getSkillValue(minefield.Id));
        game.setPlayerProgressionClaimedLevelNumber(3);
        Assert.False(minefield.IsLocked());
        Assert.Equal(38, game.getSkillValue(minefield.Id));

        Assert.Equal(30, VantorSkills.CharacterShotgunSheriff.GetRequiredRankNumber());
        Assert.False(VantorSkills.Grenade.IsLocked()); // no rank rewards it
    }

    [Fact]
    public void ABoughtCardIsNotLockedWhateverTheRank()
    {
        game.setSelectedCharacterId(CharacterIds.CHARACTER_MACHINE_GUN);
        Assert.Contains("CHARACTER_MACHINE_GUN", game.GetBoughtSkillsIds());
        Assert.False(VantorSkills.CharacterMachineGun.IsLocked());
        Assert.Equal(WeaponIds.MACHINE_GUN, game.getActiveWeapon().id);
        Assert.True(game.getActiveMeleeWeapon().isMeleeAttack);
        Assert.Equal(270, game.getSelectedCharacterSkillValue(VantorSkills.IncreasedHealthUpgrade));
        Assert.Equal(0, game.getSelectedCharacterSkillValue(VantorSkills.LifeLeechUpgrade));
    }

    [Fact]
    public void AGearSlotIsFoundByWhatItHolds()
    {
        game.setActiveSkill(1, EquipmentIds.DECOY);
        game.setActiveSkill(2, EquipmentIds.DECOY);
        Assert.Equal(1, game.isSkillActive(EquipmentIds.DECOY));
        Assert.Equal(-1, game.isSkillActive(EquipmentIds.GRENADE));
    }

    [Fact]
    public void CoinsGrowWithTheLevel()
    {
        game.setPlayerLevelDebug(9);
        Assert.Equal(8, game.getCoinsValueFrequencies().PlayerLevel);
        game.setPlayerLevelDebug(60);
        Assert.Equal(25, game.getCoinsValueFrequencies().PlayerLevel);
    }
}
