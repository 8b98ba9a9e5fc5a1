using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Tests.Content;

/// <summary>Plays the campaign on paper, to see whether the numbers of balance.md still hold.</summary>
public sealed class BalanceTests : GameTest
{
    private static readonly WeightedEnemy[] BeyondTheChapters =
        [new(ENEMY_ZOMBIE_RUNNER, 10), new(ENEMY_ZOMBIE_ANARCHIST_2, 2), new(ENEMY_ZOMBIE_FIREFIGHTER, 2), new(ENEMY_ZOMBIE_PUNK_2, 2)];

    private static readonly Skill[] Favourites =
        [VantorSkills.CharacterAssaultRifle, VantorSkills.Grenade, VantorSkills.HealthPack, VantorSkills.Turret];

    private readonly SceneObject enemy;
    private int _coins, _earned, _upgrades;

    public BalanceTests() => enemy = new SceneObject("Enemy");

    [Fact]
    public void TheCampaignKeepsItsPromises()
    {
        int idle = 0;
        for (int mission = 1; mission <= 200; mission++)
        {
            int upgrades = _upgrades;
            Play(mission - 1);
            int rank = game.getPlayerLevel();
            Assert.True(mission switch { 1 => rank == 2, 15 => rank is >= 9 and <= 11, 60 => rank is >= 27 and <= 32, _ => true },
                $"After mission {mission} the rank is {rank}.");

            idle = _upgrades > upgrades ? 0 : idle + 1;
            Assert.True(mission > 30 || idle < 4, $"Nothing could be upgraded in {idle} missions up to mission {mission}.");
            Assert.True(_coins < 40 * _earned / mission, $"After mission {mission} there are {_coins} coins and nothing to spend them on.");

            var leader = VantorSkills.CharacterAssaultRifle;
            float shots = game.getHealthDifficultyMultiplier() * leader.GetSkillValue(VantorSkills.WeaponDamage, 0) / leader.GetSkillValue(VantorSkills.WeaponDamage);
            float hits = leader.GetSkillValue(VantorSkills.IncreasedHealthUpgrade) / leader.GetSkillValue(VantorSkills.IncreasedHealthUpgrade, 0)
                / game.getDamageDifficultyMultiplier();
            Assert.True(shots is > 0.5f and < 1.1f, $"In mission {mission} a walker takes {shots} times the shots of the first one.");
            Assert.True(hits is > 0.95f and < 1.8f, $"In mission {mission} the leader stands {hits} times the hits of an even fight.");
        }
    }

    private void Play(int index)
    {
        var missions = Campaign.Galaxy.Chapters.SelectMany(chapter => chapter.Missions).ToArray();
        var mix = index < missions.Length ? missions[index].EasyModeWeights : BeyondTheChapters;
        game.setSessionDataForLevel(index, new Mission { EasyModeWeights = mix }, null);

        int kills = 70 + Math.Min(index, 50);
        for (int i = 0; i < kills; i++)
            game.recordKill(mix[Utils.PickRandomIndex([.. mix.Select(entry => entry.Weight)])].EnemyId, enemy, WeaponIds.ASSAULT_RIFLE, "");
        float lesson = Campaign.Galaxy.EasyModeMultipliers.ObjectiveExpMultiplier.Evaluate(index);
        for (int i = 0; i < 3; i++)
            game.recordObjectiveComplete((int)(400 * lesson), -1);
        game.addXp(game.getSessionEnemyXp() + game.getSessionMandatoryObjectivesXp());

        var drops = game.getCoinsValueFrequencies();
        float worth = (drops.SmallCoinFrequency + 5 * drops.MediumCoinFrequency + 10 * drops.LargeCoinFrequency) / 100;
        Earn((int)((kills / 2 + 30) * worth));
        var row = Chests.MissionChest.RewardsScalling.Last(row => row.PlanetNumber <= index + 1);
        Open(Chests.MissionChest, row);
        game.setLevelAsCompleted(index);

        while (game.getPlayerProgressionClaimedLevelNumber() < game.getPlayerLevel())
            ClaimNextRank();
        Upgrade();
    }

    private void Earn(int coins)
    {
        _coins += coins;
        _earned += coins;
    }

    private void ClaimNextRank()
    {
        game.increasePlayerProgressionClaimedLevelNumber();
        int rank = game.getPlayerProgressionClaimedLevelNumber();
        var defined = Ranks.Defined.Levels;
        var reward = rank <= defined.Count ? defined[rank - 1].Reward : Ranks.Endless.Levels[(rank - defined.Count - 1) % Ranks.Endless.Levels.Count].Reward;
        if (reward is PlayerRewardSC coins)
            Earn(coins.SCAmount);
        else if (reward is PlayerRewardChest { Chest: var chest })
            Open(chest, chest.RewardsScalling.Last(row => row.VantorLevel <= rank));
    }

    private void Open(TokenCurrencyChest chest, ChestRewardScalling row)
    {
        Earn(row.CoinsAmount);
        float[] weights = [chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency];
        var open = VantorSkills.SkillsDictionary.Values.Where(card => !card.IsLocked() && !card.AreAllTokensFound()).ToList();
        List<Skill> drawn = [];
        while (drawn.Count < row.DisplayedCardsAmount && open.Count > 0)
        {
            var rarity = (RarityIds)Utils.PickRandomIndex(weights);
            if (open.Where(card => card.UpgradePrices == rarity).ToList() is not { Count: > 0 } pool)
            {
                if (!open.Exists(card => weights[(int)card.UpgradePrices] > 0))
                    break;
                continue;
            }
            drawn.Add(Chance.Pick(pool));
            open.Remove(drawn[^1]);
        }
        if (drawn.Count == 0)
            return;
        float[] shares = [.. drawn.Select(card => weights[(int)card.UpgradePrices])];
        for (int i = 0; i < row.TotalTokenAmount; i++)
            game.addTokens(drawn[i < drawn.Count ? i : Utils.PickRandomIndex(shares)].Id, 1);
    }

    private void Upgrade()
    {
        while (Favourites.Concat(VantorSkills.SkillsDictionary.Values).FirstOrDefault(CanPay) is { } card)
        {
            int level = game.getSkillLevel(card.Id);
            var rarity = RarityConfig.getSpecs(card.UpgradePrices)!;
            _coins -= rarity.getPriceAtLevel(level);
            game.addTokens(card.Id, -rarity.getRequiredTokensAtLevel(level));
            game.increaseSkillLevel(card.Id, 1);
            game.addXp(rarity.getXpGain(level));
            _upgrades++;
        }
    }

    private bool CanPay(Skill card) =>
        !card.IsLocked() && card.CanSkillBeUpgraded() && RarityConfig.getSpecs(card.UpgradePrices)!.getPriceAtLevel(game.getSkillLevel(card.Id)) <= _coins;
}
