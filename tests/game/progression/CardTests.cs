/*
 * Checks the cards of the squad and its gear: their values by level, what an upgrade or a purchase
 * costs, and when a card is unlocked. The tests with round numbers use a made-up card and card
 * counts that the constructor sets for common cards, while the others use the real cards in
 * VantorSkills. Changes go through game.cards, game.purse and game.loadout, or through methods of
 * Skill, and the results are read back from the same places.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Progression;

public sealed class CardTests : GameFixture
{
    private static readonly SkillUpgradeType Strength = new("Strength"), Reach = new("Reach");

    /// <summary>
    /// Strength has four values for the levels 0 to 3, and Reach has one more than there are
    /// levels.
    /// </summary>
    private readonly Skill card = new("PaperPlane", SkillCategory.ActiveSkill,
        new SkillUpgrade(Strength, 10, 20, 30, 40), new SkillUpgrade(Reach, 1, 2, 3, 4, 5));

    public CardTests()
    {
        var common = RarityConfig.getSpecs(RarityIds.COMMON)!;
        // The three steps cost 2 + 4 + 6 = 12 cards in total.
        common.CardsRequiredForLevel = [2, 4, 6];
    }

    [Fact]
    public void OnlyTheLeaderWearsTheSeasonalHatInMenus()
    {
        Set("Player", "Decoration", 2);
        foreach (var id in new[] { player.selectedCharacterId, CharacterIds.CHARACTER_SHOTGUN })
        {
            // Both are portrayed as leaders, so the flag alone does not bring the hat. It also has
            // to be the selected character.
            var shown = new SceneObject("Shown", soldier => Cast.Portray(soldier, id, isLeader: true));
            Assert.Equal(id == player.selectedCharacterId, shown.transform.FindDeepChild("Cap(Clone)") != null);
        }
    }

    [Fact]
    public void ACardsIdIsDerivedFromItsName() => Assert.Equal("PAPER_PLANE", card.Id);

    [Fact]
    public void ValuesStayWithinTheCardsLevels()
    {
        // Levels below 0 give the first value and levels above 3 the last one.
        Assert.Equal([10, 30, 40, 40], new[] { -3, 2, 3, 9 }.Select(level => card.GetSkillValue(Strength, level)));
        Assert.Equal(4, card.GetSkillValue(Reach, 9)); // the fifth value belongs to no level
        // A kind of upgrade that the card does not have is an error and not a 0.
        Assert.Throws<KeyNotFoundException>(() => card.GetSkillValue(SkillUpgradeType.WeaponRange));
    }

    [Theory]
    [InlineData(1, 3, 5, 7, 1, false)]
    [InlineData(0, 7, 7, 5, 5, true)]
    [InlineData(3, 50, 62, 0, 0, false)]
    public void CardsInHandCountTowardsAllLevels(int level, int held, int aggregated, int missing, int missingNow, bool canBeUpgraded)
    {
        game.cards.Upgrade(card.Id, level);
        game.cards.Add(card.Id, held);

        Assert.Equal(12, card.GetAmountOfTokensNeededToMax());
        // Cards spent on earlier levels are added to those in hand. At level 1 with 3 held that is
        // 2 + 3 = 5, so 12 - 5 = 7 are missing. At level 3 it is 12 + 50 = 62, and the missing
        // number stops at 0.
        Assert.Equal((aggregated, missing), (card.GetAggregatedAmountOfTokens(), card.GetAmountOfMissingTokens()));
        Assert.Equal(canBeUpgraded, card.CanSkillBeUpgraded());
        Assert.Equal(level == 3, card.IsMaxLevel());
        // The highest level has no next step whose cost could be asked for.
        if (level < 3)
            Assert.Equal(missingNow, card.GetMissingTokensForCurrentLevel());
    }

    [Fact]
    public void ARarityWithoutCardCountsNeedsNoCards()
    {
        RarityConfig.getSpecs(RarityIds.COMMON)!.CardsRequiredForLevel = [];
        Assert.Equal(0, card.GetMissingTokensForCurrentLevel());
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF)]
    [InlineData(CharacterIds.CHARACTER_SANTA)]
    [InlineData(CharacterIds.CHARACTER_CHINESE)]
    [InlineData(CharacterIds.CHARACTER_BLACK_MALE)]
    public void WhoCostsGemsIsAtLeastAsStrongAsWhoCameForFree(CharacterIds dear)
    {
        var (free, card) = (VantorSkills.CharacterMachineGun, Skill.All[dear.ToString()]);
        game.cards.Buy(free.Id);
        game.loadout.Select(CharacterIds.CHARACTER_MACHINE_GUN);
        game.cards.Upgrade(free.Id, 4);
        // The level that the card shows before it is bought has to be the one it gets by joining.
        int shown = card.levelInUse;
        card.Join();
        int level = game.cards.LevelOf(card.Id);
        Assert.Equal(shown, level);
        // The newcomer may be up to half as strong again as the free character, but not weaker.
        Assert.InRange(card.GetStrength(level), free.GetStrength(4), free.GetStrength(4) * 1.5f);

        // The free character is upgraded once more, yet the second Join must leave the newcomer's
        // level alone.
        game.cards.Upgrade(free.Id, 4);
        card.Join(); // already belongs to the squad
        Assert.Equal(level, game.cards.LevelOf(card.Id));
    }

    [Fact]
    public void ANewSquadMemberHasAnUpgradeLeft()
    {
        VantorSkills.CharacterFlamethrower.Join();
        Assert.Equal(0, game.cards.LevelOf(VantorSkills.CharacterFlamethrower.Id)); // nobody is better yet
        game.cards.Upgrade(VantorSkills.CharacterAssaultRifle.Id, 11);
        VantorSkills.CharacterSanta.Join();
        // However strong the best member is, a newcomer starts at most one level below its
        // mastery.
        Assert.Equal(VantorSkills.CharacterSanta.masteryFrom - 1, game.cards.LevelOf(VantorSkills.CharacterSanta.Id));
        VantorSkills.Minefield.Join();
        // Gear does not take its level from the squad, so it starts at 0.
        Assert.Equal(0, game.cards.LevelOf(VantorSkills.Minefield.Id));
    }

    [Fact]
    public void GunsAreComparedByDamagePerSecond()
    {
        var rifle = VantorSkills.CharacterAssaultRifle;
        // With more than one hit per second, damage per second differs from damage per hit, so the
        // text below cannot pass by showing the latter.
        Assert.True(rifle.hitsPerSecond > 1);
        // The value is rounded before it is multiplied, so the text moves in steps of ten: 12.4
        // would be shown as 120.
        Assert.Equal($"Damage/s {10 * MathF.Round(rifle.GetDamagePerSecond(0))}",
            Grimsquad.Screens.SkillUpgradeStatsHandler.Describe(rifle, SkillUpgradeType.WeaponDamage, 0));
    }

    [Fact]
    public void ACardIsWorthNothingUntilItsRankIsClaimed()
    {
        var minefield = VantorSkills.Minefield;
        int rank = minefield.GetRequiredRankNumber();
        game.experience.SetLevel(rank);
        // Reaching the rank is not enough. The card stays locked and has no value until the rank
        // is claimed as well.
        Assert.Equal((true, 0), (minefield.IsLocked(), game.cards.ValueOf(minefield.Id, 0, null)));
        game.EditPlayer().progressionClaimedRankNumber = rank;
        Assert.Equal((false, 38), (minefield.IsLocked(), game.cards.ValueOf(minefield.Id, 0, null)));

        Assert.Equal(35, VantorSkills.CharacterShotgunSheriff.GetRequiredRankNumber());
        Assert.False(VantorSkills.Grenade.IsLocked()); // no rank rewards it
    }

    [Fact]
    public void ABoughtCardIsUnlockedAtAnyRank()
    {
        // Selecting a character also enters its card among the bought ones, with no rank reached
        // for it.
        game.loadout.Select(CharacterIds.CHARACTER_MACHINE_GUN);
        Assert.Contains("CHARACTER_MACHINE_GUN", player.boughtSkillsIds);
        Assert.False(VantorSkills.CharacterMachineGun.IsLocked());
        Assert.Equal(WeaponIds.MACHINE_GUN, game.getActiveWeapon().id);
        Assert.True(game.getActiveMeleeWeapon().isMeleeAttack);
        Assert.Equal(310, game.loadout.ValueOf(SkillUpgradeType.IncreasedHealthUpgrade));
        Assert.Equal(0, game.loadout.ValueOf(SkillUpgradeType.LifeLeechUpgrade));
    }

    [Fact]
    public void AGearSlotIsFoundByItsGear()
    {
        game.loadout.Equip(1, EquipmentIds.DECOY);
        game.loadout.Equip(2, EquipmentIds.DECOY);
        // The decoy is in two slots, and the lower one is found.
        Assert.Equal(1, game.loadout.SlotOf(EquipmentIds.DECOY));
        Assert.Equal(-1, game.loadout.SlotOf(EquipmentIds.GRENADE));
    }

    [Fact]
    public void CoinsGrowWithTheLevel()
    {
        game.experience.SetLevel(9);
        // An entry holds until the next one begins, so level 9 still uses the one for 8, and level
        // 60 uses the last, for 25.
        Assert.Equal(8, game.getCoinsValueFrequencies().PlayerLevel);
        game.experience.SetLevel(60);
        Assert.Equal(25, game.getCoinsValueFrequencies().PlayerLevel);
        game.coinsValueAtPlayerLevels = [];
        // Without entries the result is the default value and no error.
        Assert.Equal(default, game.getCoinsValueFrequencies());
    }

    [Theory]
    // coins, cards: level, coins and experience after, coins that were missing
    [InlineData(200, 3, 1, 140, 100, 0)]
    [InlineData(40, 3, 0, 40, 0, 20)]
    [InlineData(200, 1, 0, 200, 0, 0)]
    public void AnUpgradeCostsCardsAndCoinsAndGivesExperience(int coins, int cards, int level, int coinsAfter, int experience, int missing)
    {
        // Stays 0 unless the event is raised, which happens for a lack of coins but not for a lack
        // of cards.
        int heard = 0;
        game.NotEnoughCoins += lack => heard = lack;
        game.purse.coins.Add(coins, "");
        game.cards.Add(VantorSkills.Grenade.Id, cards);

        Assert.Equal(experience, VantorSkills.Grenade.Upgrade());
        // The upgrade costs 60 coins and 2 cards: 200 - 60 = 140, and with 40 coins 20 are
        // missing. A refused upgrade takes nothing.
        Assert.Equal((level, coinsAfter, experience, missing),
            (game.cards.LevelOf(VantorSkills.Grenade.Id), game.purse.coins.amount, player.xpRest, heard));
        Assert.Equal(cards - 2 * level, game.cards.CountOf(VantorSkills.Grenade.Id));
    }

    [Fact]
    public void ALockedCardIsBoughtForGemsOrNotAtAll()
    {
        var card = VantorSkills.CharacterSanta;
        int missing = 0;
        game.NotEnoughGems += lack => missing = lack;
        game.purse.gems.Add(350, "");
        Assert.False(card.Buy());
        // The card costs 400 gems, so 350 leave 50 missing.
        Assert.Equal((50, true), (missing, card.IsLocked()));

        game.purse.gems.Add(50, "");
        Assert.True(card.Buy());
        Assert.False(card.Buy());
        // 350 + 50 pays exactly, so the refusal took none of the gems, and the second purchase
        // failed because the card was already owned.
        Assert.Equal((0, false), (game.purse.gems.amount, card.IsLocked()));
    }
}
