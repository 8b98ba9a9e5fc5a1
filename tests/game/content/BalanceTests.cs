/*
 * Plays 200 missions on paper and checks rank, upgrades, money and fighting strength after each of
 * them. The state builds up in the fixture's game from one mission to the next, so a failure late
 * in the loop can come from numbers much earlier. Several limits hold just for the early missions,
 * where the conditions let later ones pass.
 */
using Grimsquad.Content;
using Grimsquad.Devtools;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Content;

/// <summary>Simulates the campaign without fights, to check the numbers in balance.md.</summary>
public sealed class BalanceTests : GameFixture
{
    /// <summary>
    /// Summed anew at each read, so the loop must read it before the win to have something to
    /// compare with.
    /// </summary>
    private int upgrades => VantorSkills.SkillsDictionary.Keys.Sum(game.cards.LevelOf);

    [Fact]
    public void TheCampaignHasTheBalanceThatItsDocumentDescribes()
    {
        game.lessons.SkipBasics();
        int idle = 0;
        for (int mission = 1; mission <= 200; mission++)
        {
            int before = upgrades;
            PaperCampaign.Win(mission - 1);
            int rank = player.level;
            Assert.True(mission switch { 1 => rank == 2, 15 => rank is >= 9 and <= 11, 60 => rank is >= 27 and <= 32, _ => true },
                $"After mission {mission} the rank is {rank}.");

            // Counts missions in a row without an upgrade. Up to mission 30 a fourth one in a row
            // fails.
            idle = upgrades > before ? 0 : idle + 1;
            Assert.True(mission > 30 || idle < 4, $"Nothing could be upgraded in {idle} missions up to mission {mission}.");
            int earned = game.purse.coins.total / mission;
            Assert.True(mission > 100 || game.purse.coins.amount < 12 * earned,
                $"After mission {mission} there are {player.coins} coins and nothing to spend them on; a mission brings {earned}.");

            var leader = VantorSkills.CharacterAssaultRifle;
            // Enemy health over the growth in weapon damage: three times the health against four
            // times the damage gives 0.75.
            float shots = game.getHealthDifficultyMultiplier() * leader.GetSkillValue(SkillUpgradeType.WeaponDamage, 0)
                / leader.GetSkillValue(SkillUpgradeType.WeaponDamage);
            // Growth in the leader's health over the growth in enemy damage: twice the health
            // against four times the damage gives 0.5, which already fails.
            float hits = leader.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade)
                / leader.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, 0)
                / game.getDamageDifficultyMultiplier();
            Assert.True(shots is > 0.55f and < 1.1f, $"In mission {mission} a walker takes {shots} times the shots of the first one.");
            // Gear makes up for the rest. The first five missions are easy. Up to the 15th mission blows are weaker, as most of the
            // danger comes from what is thrown.
            Assert.True(hits > 0.5f && hits < (mission <= 5 ? 7 : mission <= 15 ? 2 : 1.5f),
                $"In mission {mission} the leader alone stands {hits} times the hits of an even fight.");
        }
    }
}
