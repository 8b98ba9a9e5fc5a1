using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Devtools;

/// <summary>
/// Plays the campaign on paper: wins missions as an average player would, and spends the rewards. Trials use
/// it to prepare a suitable player.
/// </summary>
public static class PaperCampaign
{
    private static readonly WeightedEnemy[] BeyondTheChapters =
        [new(ENEMY_ZOMBIE_RUNNER, 10), new(ENEMY_ZOMBIE_ANARCHIST_2, 2), new(ENEMY_ZOMBIE_FIREFIGHTER, 2), new(ENEMY_ZOMBIE_PUNK_2, 2)];

    private static GameData game => GameData.Instance;

    /// <summary>Advances a new player until the given mission is the next one.</summary>
    /// <param name="number">Number of the mission, from 1.</param>
    public static void ComeTo(int number)
    {
        game.cards.Buy(VantorSkills.CharacterAssaultRifle.Id);
        if (number > 3)
            game.completeTutorialWithoutUltraBossAnimation();
        else
            game.HandOutFirstGear();
        for (int index = game.missionsWon; index < number - 1; index++)
            Win(index);
        var player = game.EditPlayer();
        (player.highestCompletedLevelIndex, player.tutorialFirstGameplayCompleted) = (number - 2, number > 1);
    }

    /// <summary>Wins a mission.</summary>
    /// <param name="index">Index of the mission, from 0.</param>
    public static void Win(int index)
    {
        var missions = Campaign.Galaxy.Chapters.SelectMany(static chapter => chapter.Missions).ToArray();
        var mix = index < missions.Length ? missions[index].EasyModeWeights : BeyondTheChapters;
        game.ChooseMission(index, new Mission { EasyModeWeights = mix });

        var enemy = new SceneObject("Enemy");
        int kills = 70 + Math.Min(index, 50);
        for (int i = 0; i < kills; i++)
        {
            var kind = mix[Utils.PickRandomIndex([.. mix.Select(static entry => entry.Weight)])].EnemyId;
            game.recordKill(kind, enemy, WeaponIds.ASSAULT_RIFLE);
        }
        SceneObject.Destroy(enemy);
        float lesson = Campaign.Galaxy.EasyModeMultipliers.ObjectiveExpMultiplier.Evaluate(index);
        for (int i = 0; i < 3; i++)
            game.run.CompleteObjective((int)(400 * lesson), -1);
        game.experience.Add(game.run.tally.experience + game.run.mandatoryObjectivesXpAmount);

        var drops = game.getCoinsValueFrequencies();
        float worth = (drops.SmallCoinFrequency + 5 * drops.MediumCoinFrequency + 10 * drops.LargeCoinFrequency) / 100;
        game.purse.coins.Add((int)((kills * 0.6f + 30) * worth), "");
        ChestHaul.Grant(Chests.MissionChest);
        ChestHaul.Grant(Chests.FreeChest);
        if (index % 4 != 0)
            ChestHaul.Grant(Chests.SmallChest); // earned with stars
        game.missions.Win(index);
        PaperShopping.Spend();
    }
}
