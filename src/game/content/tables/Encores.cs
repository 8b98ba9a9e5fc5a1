using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;
using static Grimsquad.Progression.GalaxyCampaign.MissionType;

namespace Grimsquad.Content;

/// <summary>The hand-written missions that alternate after the chapters. balance.md explains the numbers.</summary>
internal static class Encores
{
    /// <summary>The missions of each type, in turn. Null stands for a generated mission.</summary>
    public static readonly Dictionary<GalaxyCampaign.MissionType, Mission?[]> Forms = new()
    {
        [SURVIVE_1] =
        [
            InTime("ENCORE_HOUSE_CALL", 120, Objectives.Medicine, Objectives.Bomb, Objectives.LandingZone),
            InTime("ENCORE_ON_AIR", 115, Objectives.Mast, Objectives.LastStand),
            InTime("ENCORE_ENGINEER", 135, Objectives.Row, Objectives.Survivors, Objectives.Engineer),
            InTime("ENCORE_FIRST_AID", 120, Objectives.Bandages, Objectives.Gas, Objectives.LandingZone),
        ],
        [SURVIVE_2] =
        [
            WithReason(WithKills("ENCORE_HOLLOW", 200, Objectives.HollowBarricade, Objectives.QuickLandingZone)),
            WithReason(InTime("ENCORE_AWAY_GAME", 165, Objectives.Stockade, Objectives.HuntingFootballer, Objectives.QuickLandingZone)),
            WithReason(InTime("ENCORE_FREIGHT", 170, Objectives.Generator, Objectives.Fuel, Objectives.LastStand)),
            WithReason(ByNight(WithKills("ENCORE_BLACKOUT", 150, Objectives.DarkCamp, Objectives.QuickLandingZone))),
            WithReason(InTime("ENCORE_BAD_AIR", 135, Objectives.Survivors, Objectives.HuntingFirefighter, Objectives.Gas)),
        ],
        [ELIMINATE_ENEMIES] =
        [
            null,
            InTime("ENCORE_RUSH_HOUR", 100, Objectives.SmallHordeInTime, Objectives.Cellar, Objectives.LandingZone),
            InTime("ENCORE_CLEAN_WORK", 125, Objectives.Row, Objectives.SmallHordeInTime, Objectives.Fuel, Objectives.QuickLandingZone),
            InTime("ENCORE_DOWN_BELOW", 95, Objectives.Cellar, Objectives.Horde, Objectives.QuickLandingZone),
        ],
        [ELIMINATE_ELITES] = [null, InTime("ENCORE_VISITORS", 110, Objectives.HuntingPunk,
            Objectives.Ammunition, Objectives.HuntingFirefighter, Objectives.QuickLandingZone), null],
        [DESTROY_SWARM] =
        [
            null,
            InTime("ENCORE_MARATHON", 110, Objectives.RunnerSwarm, Objectives.Bandages, Objectives.QuickLandingZone),
            InTime("ENCORE_FUSE", 110, Objectives.Swarm, Objectives.Bomb, Objectives.LandingZone),
            InTime("ENCORE_LUNCH_BREAK", 140, Objectives.PunkSwarm, Objectives.BurgerStand,
                Objectives.Ammunition, Objectives.QuickLandingZone),
        ],
        [PICK_UP] =
        [
            InTime("ENCORE_SUPPLY_RUN", 120, Objectives.Fuel, Objectives.Medicine, Objectives.QuickLandingZone),
            InTime("ENCORE_TINNED_FOOD", 140, Objectives.Fuel, Objectives.Delivery, Objectives.QuickLandingZone),
            InTime("ENCORE_ON_THE_ROAD", 140, Objectives.Ammunition, Objectives.Truck, Objectives.QuickLandingZone),
            InTime("ENCORE_WET_FEET", 105, Objectives.Pumps, Objectives.LandingZone),
            InTime("ENCORE_GOOD_RECEPTION", 145, Objectives.Mast, Objectives.Bandages, Objectives.QuickLandingZone),
        ],
        [PICK_UP_ITEMS_FROM_ENEMIES] =
        [
            null,
            InTime("ENCORE_LOST_LUGGAGE", 120, Objectives.Cases, Objectives.Engineer),
            InTime("ENCORE_TAKEAWAY", 150, Objectives.Truck, Objectives.BurgerStand, Objectives.Bandages, Objectives.QuickLandingZone),
        ],
    };

    /// <summary>
    /// Mixes of enemies, each with a special kind to look out for. The number of mixes shares no factor with the missions per chapter, so
    /// that every mission meets all of them.
    /// </summary>
    public static readonly WeightedEnemy[][] Casts =
    [
        Cast((ENEMY_ZOMBIE_RUNNER, 7), (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_ANARCHIST, 1), (ENEMY_ZOMBIE_FOOTBALLER, 0.7f),
            (ENEMY_ZOMBIE_TOXIC_2, 0.5f)),
        Cast((ENEMY_ZOMBIE_PLAIN_2, 8), (ENEMY_ZOMBIE_PLAIN, 3), (ENEMY_ZOMBIE_RUNNER, 3), (ENEMY_ZOMBIE_HOUSEWIFE_2, 1.5f)),
        Cast((ENEMY_ZOMBIE_PUNK, 6), (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_BOMBER_2, 1)),
        Cast((ENEMY_ZOMBIE_RUNNER, 9), (ENEMY_ZOMBIE_FIREFIGHTER, 2), (ENEMY_ZOMBIE_HOUSEWIFE_2, 2), (ENEMY_ZOMBIE_PUNK_2, 1)),
        Cast((ENEMY_ZOMBIE_PLAIN, 8), (ENEMY_ZOMBIE_TOXIC_2, 2), (ENEMY_ZOMBIE_RUNNER, 4),
            (ENEMY_ZOMBIE_BOMBER_2, 1), (ENEMY_ZOMBIE_FOOTBALLER, 1)),
        Cast((ENEMY_ZOMBIE_RUNNER_2, 7), (ENEMY_ZOMBIE_PLAIN, 6), (ENEMY_ZOMBIE_ANARCHIST_2, 0.5f), (ENEMY_ZOMBIE_PUNK, 2)),
        Cast((ENEMY_ZOMBIE_PLAIN, 10), (ENEMY_ZOMBIE_FOOTBALLER_2, 0.7f), (ENEMY_ZOMBIE_PUNK_2, 1), (ENEMY_ZOMBIE_RUNNER, 4)),
    ];

    /// <param name="seconds">Time limit of the second star.</param>
    private static Mission InTime(string name, int seconds, params ObjectiveDataAsset[] tasks) =>
        Form(name, Stars.WinWithin(seconds), tasks);

    /// <param name="kills">Kills that the second star asks for.</param>
    private static Mission WithKills(string name, int kills, params ObjectiveDataAsset[] tasks) =>
        Form(name, Stars.Kill(kills), tasks);

    private static Mission Form(string name, StarCondition star, ObjectiveDataAsset[] tasks)
    {
        var form = Campaign.Mission(name, DayTimes.Day, tasks);
        form.TitleId = name;
        form.StarsConditionsList = [Stars.Win(), star, Stars.KeepHealth(0.75f)];
        return form;
    }

    /// <summary>Adds a hint that tells the reason for the mission; for the last mission of a chapter.</summary>
    private static Mission WithReason(Mission form)
    {
        form.HintId = $"{form.TitleId}_WHY";
        return form;
    }

    private static Mission ByNight(Mission form)
    {
        form.DayTimeConfig = DayTimes.Night;
        return form;
    }

    private static WeightedEnemy[] Cast(params (EnemyIds kind, float weight)[] mix) =>
        Array.ConvertAll(mix, static entry => new WeightedEnemy(entry.kind, entry.weight));
}
