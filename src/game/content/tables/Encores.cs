using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>What the missions after the chapters are made from, apart from single objectives. balance.md explains the numbers.</summary>
internal static class Encores
{
    /// <summary>
    /// Missions about things to fetch and people to help. Those with an even index get the star for kills, so they are the longer ones. The
    /// others get the one for speed.
    /// </summary>
    public static readonly Mission[] Errands =
    [
        Errand("ENCORE_ON_THE_ROAD", Objectives.Ammunition, Objectives.Truck, Objectives.QuickLandingZone),
        Errand("ENCORE_SUPPLY_RUN", Objectives.Fuel, Objectives.Medicine, Objectives.QuickLandingZone),
        Errand("ENCORE_LUNCH_BREAK", Objectives.PunkSwarm, Objectives.BurgerStand, Objectives.Ammunition, Objectives.QuickLandingZone),
        Errand("ENCORE_FUSE", Objectives.Ammunition, Objectives.Bomb, Objectives.LandingZone),
        Errand("ENCORE_CLEAN_WORK", Objectives.Row, Objectives.SmallHordeInTime, Objectives.Fuel, Objectives.QuickLandingZone),
        Errand("ENCORE_FIRST_AID", Objectives.Bandages, Objectives.Gas, Objectives.LandingZone),
        Errand("ENCORE_GOOD_RECEPTION", Objectives.Mast, Objectives.Bandages, Objectives.QuickLandingZone),
        Errand("ENCORE_LOST_LUGGAGE", Objectives.Cases, Objectives.Engineer),
        Errand("ENCORE_BAD_AIR", Objectives.Survivors, Objectives.HuntingFirefighter, Objectives.Gas),
        Errand("ENCORE_HOUSE_CALL", Objectives.Medicine, Objectives.Bomb, Objectives.LandingZone),
        Errand("ENCORE_TINNED_FOOD", Objectives.Fuel, Objectives.Delivery, Objectives.QuickLandingZone),
        Errand("ENCORE_MARATHON", Objectives.RunnerSwarm, Objectives.Bandages, Objectives.QuickLandingZone),
        Errand("ENCORE_ENGINEER", Objectives.Row, Objectives.Survivors, Objectives.Engineer),
        Errand("ENCORE_VISITORS", Objectives.HuntingPunk, Objectives.HuntingFirefighter, Objectives.QuickLandingZone),
        Errand("ENCORE_TAKEAWAY", Objectives.Truck, Objectives.BurgerStand, Objectives.Bandages, Objectives.QuickLandingZone),
        Errand("ENCORE_ON_AIR", Objectives.Mast, Objectives.LastStand),
        Errand("ENCORE_FREIGHT", Objectives.Generator, Objectives.Fuel, Objectives.LastStand),
        Errand("ENCORE_WET_FEET", Objectives.Pumps, Objectives.LandingZone),
    ];

    /// <summary>Errands have titles of their own. The last mission of a chapter is named after what changes in it.</summary>
    public static string TitleOf(Mission mission, int chapter) =>
        mission.ObjectivesData is [var only] && only.ObjectiveDataAsset == Objectives.LongHold
            ? Twists.Of(mission, chapter).title
            : Errands.FirstOrDefault(errand => errand.ObjectivesData[0] == mission.ObjectivesData[0])?.TitleId ?? "";

    private static Mission Errand(string title, params ObjectiveDataAsset[] tasks)
    {
        var errand = Campaign.Mission(title, DayTimes.Day, tasks);
        errand.TitleId = title;
        return errand;
    }
}
