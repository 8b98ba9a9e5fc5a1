using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;
using static Grimsquad.Progression.GalaxyCampaign.MissionType;

namespace Grimsquad.Content;

/// <summary>What the missions beyond the defined chapters take turns with. balance.md tells what it aims at.</summary>
internal static class Encores
{
    /// <summary>A form that is missing is the one that the campaign generates.</summary>
    public static readonly Dictionary<GalaxyCampaign.MissionType, Mission?[]> Forms = new()
    {
        [SURVIVE_1] =
        [
            InTime(120, Objectives.Bomb, Objectives.Medicine, Objectives.LastStand),
            InTime(115, Objectives.Mast, Objectives.LastStand),
            InTime(110, Objectives.Row, Objectives.Survivors, Objectives.Engineer),
            InTime(120, Objectives.Bandages, Objectives.Gas, Objectives.LandingZone),
        ],
        [SURVIVE_2] =
        [
            Named("ENCORE_HOLLOW", WithKills(200, Objectives.HollowBarricade, Objectives.QuickLandingZone)),
            Named("ENCORE_AWAY_GAME", InTime(130, Objectives.Stockade, Objectives.HuntingFootballer, Objectives.QuickLandingZone)),
            Named("ENCORE_FREIGHT", InTime(150, Objectives.Generator, Objectives.Fuel, Objectives.LastStand)),
            ByNight(Named("ENCORE_BLACKOUT", WithKills(150, Objectives.DarkCamp, Objectives.QuickLandingZone))),
            Named("ENCORE_BAD_AIR", InTime(135, Objectives.Survivors, Objectives.HuntingFirefighter, Objectives.Gas)),
        ],
        [ELIMINATE_ENEMIES] =
        [
            null,
            InTime(100, Objectives.HordeInTime, Objectives.Cellar, Objectives.LandingZone),
            InTime(95, Objectives.Row, Objectives.HordeInTime, Objectives.Bomb, Objectives.LandingZone),
            InTime(100, Objectives.Cellar, Objectives.Horde, Objectives.LandingZone),
        ],
        [ELIMINATE_ELITES] = [null, InTime(110, Objectives.HuntingPunk, Objectives.Ammunition, Objectives.HuntingFirefighter, Objectives.QuickLandingZone), null],
        [DESTROY_SWARM] =
        [
            null,
            InTime(110, Objectives.RunnerSwarm, Objectives.Cellar, Objectives.LandingZone),
            InTime(110, Objectives.Swarm, Objectives.Bomb, Objectives.LandingZone),
            InTime(140, Objectives.PunkSwarm, Objectives.BurgerStand, Objectives.Ammunition, Objectives.QuickLandingZone),
        ],
        [PICK_UP] =
        [
            InTime(120, Objectives.Medicine, Objectives.Fuel, Objectives.QuickLandingZone),
            InTime(140, Objectives.Fuel, Objectives.Delivery, Objectives.QuickLandingZone),
            InTime(140, Objectives.Truck, Objectives.Fuel, Objectives.QuickLandingZone),
            InTime(105, Objectives.Pumps, Objectives.LandingZone),
            InTime(125, Objectives.Mast, Objectives.Bandages, Objectives.QuickLandingZone),
        ],
        [PICK_UP_ITEMS_FROM_ENEMIES] =
        [
            null,
            InTime(120, Objectives.Cases, Objectives.Engineer),
            InTime(150, Objectives.Truck, Objectives.BurgerStand, Objectives.Bandages, Objectives.QuickLandingZone),
        ],
    };

    /// <summary>Each has somebody of its own to look out for. Their number shares nothing with that of a chapter's missions, so every place in it gets all.</summary>
    public static readonly WeightedEnemy[][] Casts =
    [
        Cast((ENEMY_ZOMBIE_RUNNER, 10), (ENEMY_ZOMBIE_ANARCHIST_2, 2), (ENEMY_ZOMBIE_FOOTBALLER, 1), (ENEMY_ZOMBIE_TOXIC_2, 1)),
        Cast((ENEMY_ZOMBIE_PLAIN_2, 9), (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_HOUSEWIFE_2, 3)),
        Cast((ENEMY_ZOMBIE_PUNK, 6), (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_BOMBER_2, 1)),
        Cast((ENEMY_ZOMBIE_RUNNER, 9), (ENEMY_ZOMBIE_FIREFIGHTER, 2), (ENEMY_ZOMBIE_HOUSEWIFE_2, 2), (ENEMY_ZOMBIE_PUNK_2, 1)),
        Cast((ENEMY_ZOMBIE_PLAIN, 8), (ENEMY_ZOMBIE_TOXIC_2, 2), (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_BOMBER_2, 1), (ENEMY_ZOMBIE_FOOTBALLER, 1)),
        Cast((ENEMY_ZOMBIE_RUNNER_2, 7), (ENEMY_ZOMBIE_PLAIN, 6), (ENEMY_ZOMBIE_ANARCHIST_2, 1), (ENEMY_ZOMBIE_PUNK, 2)),
        Cast((ENEMY_ZOMBIE_PLAIN, 10), (ENEMY_ZOMBIE_FOOTBALLER, 2), (ENEMY_ZOMBIE_PUNK_2, 1), (ENEMY_ZOMBIE_RUNNER, 4)),
    ];

    /// <param name="seconds">In which it has to be won for the second star.</param>
    private static Mission InTime(int seconds, params ObjectiveDataAsset[] tasks) => Form(new(Campaign.FinishMission, $"{seconds}"), tasks);

    /// <param name="kills">What the second star asks for.</param>
    private static Mission WithKills(int kills, params ObjectiveDataAsset[] tasks) => Form(new(Campaign.KillMany, $"{kills}"), tasks);

    private static Mission Form(StarCondition star, ObjectiveDataAsset[] tasks)
    {
        var form = Campaign.Mission("Encore", DayTimes.Day, tasks);
        form.StarsConditionsList = [new(Campaign.FinishMission, ""), star, new(Campaign.LifeMaintain, "0.75")];
        return form;
    }

    /// <summary>The last mission of a chapter has a name and a reason of its own.</summary>
    private static Mission Named(string id, Mission form)
    {
        (form.TitleId, form.HintId) = (id, $"{id}_WHY");
        return form;
    }

    private static Mission ByNight(Mission form)
    {
        form.DayTimeConfig = DayTimes.Night;
        return form;
    }

    private static WeightedEnemy[] Cast(params (EnemyIds kind, float weight)[] mix) => Array.ConvertAll(mix, static entry => new WeightedEnemy(entry.kind, entry.weight));
}
