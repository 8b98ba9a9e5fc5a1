using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class CardTests : GameTest
{
    private static readonly SkillUpgradeType Strength = new("Strength"), Reach = new("Reach");

    private readonly Skill card = new("PaperPlane", SkillCategory.ActiveSkill,
        new SkillUpgrade(Strength, 10, 20, 30, 40), new SkillUpgrade(Reach, 1, 2, 3, 4, 5));

    public CardTests()
    {
        var common = RarityConfig.getSpecs(RarityIds.COMMON)!;
        common.CardsRequiredForLevel = [2, 4, 6];
    }

    [Fact]
    public void OnlyTheLeaderWearsTheSeasonalHatInMenus()
    {
        Set("Player", "Decoration", 2);
        foreach (var id in new[] { game.getSelectedCharacterId(), CharacterIds.CHARACTER_SHOTGUN })
        {
            var shown = new SceneObject("Shown", soldier => Cast.Portray(soldier, id, Palette.Leader));
            Assert.Equal(id == game.getSelectedCharacterId(), shown.transform.FindDeepChild("Red cap(Clone)") != null);
        }
    }

    [Fact]
    public void ACardsIdIsDerivedFromItsName() => Assert.Equal("PAPER_PLANE", card.Id);

    [Fact]
    public void ValuesStayWithinTheCardsLevels()
    {
        Assert.Equal([10, 30, 40, 40], new[] { -3, 2, 3, 9 }.Select(level => card.GetSkillValue(Strength, level)));
        Assert.Equal(4, card.GetSkillValue(Reach, 9)); // the fifth value belongs to no level
        Assert.Throws<KeyNotFoundException>(() => card.GetSkillValue(SkillUpgradeType.WeaponRange));
    }

    [Theory]
    [InlineData(1, 3, 5, 7, 1, false)]
    [InlineData(0, 7, 7, 5, 5, true)]
    [InlineData(3, 50, 62, 0, 0, false)]
    public void CardsInHandCountTowardsAllLevels(int level, int held, int aggregated, int missing, int missingNow, bool canBeUpgraded)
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
    public void ARarityWithoutCardCountsNeedsNoCards()
    {
        RarityConfig.getSpecs(RarityIds.COMMON)!.CardsRequiredForLevel = [];
        Assert.Equal(0, card.GetMissingTokensForCurrentLevel());
    }

    [Fact]
    public void ANewSquadMemberStartsJustBelowTheBest()
    {
        var (rifle, rockets, flame) =
            (VantorSkills.CharacterAssaultRifle, VantorSkills.CharacterChinese, VantorSkills.CharacterFlamethrower);
        game.AddBoughtSkillId(rifle.Id);
        flame.Join();
        Assert.Equal(0, game.getSkillLevel(flame.Id)); // nobody is better yet

        game.increaseSkillLevel(rifle.Id, 8);
        rockets.Join();
        int level = game.getSkillLevel(rockets.Id);
        Assert.InRange(rockets.GetGrowth(level), rifle.GetGrowth(8) * 0.85f, rifle.GetGrowth(8));
        game.increaseSkillLevel(rifle.Id, 3);
        rockets.Join(); // the character already belongs to the squad
        Assert.Equal(level, game.getSkillLevel(rockets.Id));

        VantorSkills.CharacterSanta.Join();
        Assert.Equal(VantorSkills.CharacterSanta.masteryFrom - 1, game.getSkillLevel(VantorSkills.CharacterSanta.Id));
        VantorSkills.Minefield.Join();
        Assert.Equal(0, game.getSkillLevel(VantorSkills.Minefield.Id));
    }

    [Fact]
    public void GunsAreComparedByDamagePerSecond()
    {
        var rifle = VantorSkills.CharacterAssaultRifle;
        Assert.True(rifle.hitsPerSecond > 1);
        Assert.Equal($"Damage/s {10 * MathF.Round(rifle.GetDamagePerSecond(0))}",
            Grimsquad.Screens.SkillUpgradeStatsHandler.Describe(rifle, SkillUpgradeType.WeaponDamage, 0));
    }

    [Fact]
    public void ACardIsWorthNothingUntilItsRankIsClaimed()
    {
        var minefield = VantorSkills.Minefield;
        int rank = minefield.GetRequiredRankNumber();
        game.setPlayerLevelDebug(rank);
        Assert.Equal((true, 0), (minefield.IsLocked(), game.getSkillValue(minefield.Id)));
        game.setPlayerProgressionClaimedLevelNumber(rank);
        Assert.Equal((false, 38), (minefield.IsLocked(), game.getSkillValue(minefield.Id)));

        Assert.Equal(35, VantorSkills.CharacterShotgunSheriff.GetRequiredRankNumber());
        Assert.False(VantorSkills.Grenade.IsLocked()); // no rank rewards it
    }

    [Fact]
    public void ABoughtCardIsUnlockedAtAnyRank()
    {
        game.setSelectedCharacterId(CharacterIds.CHARACTER_MACHINE_GUN);
        Assert.Contains("CHARACTER_MACHINE_GUN", game.GetBoughtSkillsIds());
        Assert.False(VantorSkills.CharacterMachineGun.IsLocked());
        Assert.Equal(WeaponIds.MACHINE_GUN, game.getActiveWeapon().id);
        Assert.True(game.getActiveMeleeWeapon().isMeleeAttack);
        Assert.Equal(310, game.getSelectedCharacterSkillValue(SkillUpgradeType.IncreasedHealthUpgrade));
        Assert.Equal(0, game.getSelectedCharacterSkillValue(SkillUpgradeType.LifeLeechUpgrade));
    }

    [Fact]
    public void AGearSlotIsFoundByItsGear()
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

    [Theory]
    // coins, cards: level, coins and experience after, coins that were missing
    [InlineData(200, 3, 1, 140, 100, 0)]
    [InlineData(40, 3, 0, 40, 0, 20)]
    [InlineData(200, 1, 0, 200, 0, 0)]
    public void AnUpgradeCostsCardsAndCoinsAndGivesExperience(int coins, int cards, int level, int coinsAfter, int experience, int missing)
    {
        int heard = 0;
        game.NotEnoughCoins += lack => heard = lack;
        game.addCoins(coins, "");
        game.addTokens(VantorSkills.Grenade.Id, cards);

        Assert.Equal(experience, VantorSkills.Grenade.Upgrade());
        Assert.Equal((level, coinsAfter, experience, missing),
            (game.getSkillLevel(VantorSkills.Grenade.Id), game.getCoins(), game.getPlayerXp(), heard));
        Assert.Equal(cards - 2 * level, game.getTokenCount(VantorSkills.Grenade.Id));
    }

    [Fact]
    public void ALockedCardIsBoughtForGemsOrNotAtAll()
    {
        var card = VantorSkills.CharacterSanta;
        int missing = 0;
        game.NotEnoughGems += lack => missing = lack;
        game.addGems(350, "");
        Assert.False(card.Buy());
        Assert.Equal((50, true), (missing, card.IsLocked()));

        game.addGems(50, "");
        Assert.True(card.Buy());
        Assert.False(card.Buy());
        Assert.Equal((0, false), (game.getGems(), card.IsLocked()));
    }
}
