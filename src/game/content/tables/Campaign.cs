using Grimsquad.Missions;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content;

/// <summary>The campaign's chapters and how it grows harder. balance.md tells what the numbers aim at.</summary>
public static class Campaign
{
    public static readonly FinishMissionStarCondition FinishMission = new();
    public static readonly LifeMaintainStarCondition LifeMaintain = new();

    /// <summary>By missions completed.</summary>
    private static readonly MultipliersData Difficulty = new()
    {
        EnemyHealthMultiplier = new((0, 1), (10, 1.2f), (25, 1.55f), (60, 2.1f), (120, 2.7f), (250, 3.4f)),
        EnemyDamageMultiplier = new((0, 0.8f), (5, 1), (25, 1.4f), (60, 1.9f), (120, 2.4f), (250, 3)),
        EliteEnemyHealthMultiplier = new((0, 7), (25, 9), (60, 11), (250, 14)),
        EliteEnemyDamageMultiplier = new((0, 1.8f), (60, 2.2f), (250, 2.6f)),
        EnemyExpMultiplier = new((0, 1), (10, 1.15f), (25, 1.4f), (60, 2), (120, 3), (250, 5)),
        ObjectiveExpMultiplier = new((0, 1), (10, 1.5f), (25, 2.3f), (60, 4), (120, 6), (250, 10)),
        HunterPointsMultiplier = new((0, 1), (60, 2), (250, 4)),
    };

    public static readonly GalaxyCampaign Galaxy = new(
        new Chapter
        {
            Missions =
            [
                Mission("OldTown1", (ENEMY_ZOMBIE_PLAIN, 1)),
                Mission("OldTown2", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_RUNNER, 1)),
                Mission("OldTown3", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_RUNNER, 2)),
                Mission("OldTown4", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_HOUSEWIFE, 2)),
                Mission("OldTown5", (ENEMY_ZOMBIE_PLAIN, 4), (ENEMY_ZOMBIE_RUNNER, 3), (ENEMY_ZOMBIE_ANARCHIST, 2)),
            ],
        },
        new Chapter
        {
            RankNeededToUnlock = 3,
            Missions =
            [
                Mission("Harbour1", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_PUNK, 2)),
                Mission("Harbour2", (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_HOUSEWIFE, 3), (ENEMY_ZOMBIE_PLAIN, 2)),
                Mission("Harbour3", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_FIREFIGHTER, 2)),
                Mission("Harbour4", (ENEMY_ZOMBIE_ANARCHIST, 3), (ENEMY_ZOMBIE_PUNK, 3), (ENEMY_ZOMBIE_RUNNER, 2)),
                Mission("Harbour5", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_BOMBER, 1), (ENEMY_ZOMBIE_RUNNER, 2)),
            ],
        },
        new Chapter
        {
            RankNeededToUnlock = 6,
            Missions =
            [
                Mission("Hospital1", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_TOXIC, 1), (ENEMY_ZOMBIE_HOUSEWIFE, 2)),
                Mission("Hospital2", (ENEMY_ZOMBIE_PUNK, 4), (ENEMY_ZOMBIE_FIREFIGHTER, 2), (ENEMY_ZOMBIE_RUNNER, 3)),
                Mission("Hospital3", (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_FOOTBALLER, 1), (ENEMY_ZOMBIE_ANARCHIST, 3)),
                Mission("Hospital4", (ENEMY_ZOMBIE_TOXIC, 2), (ENEMY_ZOMBIE_RUNNER, 5), (ENEMY_ZOMBIE_BOMBER, 1)),
                Mission("Hospital5", (ENEMY_ZOMBIE_PLAIN_2, 4), (ENEMY_ZOMBIE_FOOTBALLER, 2), (ENEMY_ZOMBIE_TOXIC, 1), (ENEMY_ZOMBIE_RUNNER, 3)),
            ],
        })
    {
        EasyModeMultipliers = Difficulty,
        LiveEventLeagueExpMultiplier = new Curve((0, 1), (4, 3)),
    };

    /// <summary>Hand-made missions. There are none yet, so all are played on generated cities.</summary>
    public static readonly CampaignConfig HandMade = new();

    private static Mission Mission(string id, params (EnemyIds kind, float weight)[] mix) => new()
    {
        id = id,
        EasyModeWeights = Array.ConvertAll(mix, entry => new WeightedEnemy(entry.kind, entry.weight)),
        StarsConditionsList = [new(FinishMission, ""), new(FinishMission, "240"), new(LifeMaintain, "0.5")],
        hunterPoints = 10,
    };
}
