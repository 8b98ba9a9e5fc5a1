/*
 * Builds the star conditions of missions, each a pair of a condition object and a text with its
 * parameters.
 */
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>All kinds of stars that missions have.</summary>
public static class Stars
{
    /// <summary>
    /// Win and WinWithin share this object and differ in the text alone: empty for a plain win,
    /// "90" for a win within 90 seconds.
    /// </summary>
    public static readonly FinishMissionStarCondition FinishMission = new();
    public static readonly LifeMaintainStarCondition LifeMaintain = new();
    public static readonly KillXEnemiesStarCondition KillMany = new();

    public static StarCondition Win() => new(FinishMission, "");

    public static StarCondition WinUnhurt() => new(new AvoidGettingHitStarCondition(), "");

    public static StarCondition WinWithin(int seconds) => new(FinishMission, $"{seconds}");

    /// <summary>
    /// The text holds the character's id and the level, in this order, with a space between them.
    /// </summary>
    public static StarCondition WinAs(Skill character, int level) =>
        new(new FinishMissionWithWeaponStarCondition(), $"{character.Id} {level}");

    public static StarCondition WinWithGear(Skill gear, int level) => new(new FinishMissionWithGearStarCondition(), $"{gear.Id} {level}");

    /// <param name="share">Of the full health, from 0 to 1.</param>
    public static StarCondition KeepHealth(float share) => new(LifeMaintain, $"{share}");

    public static StarCondition Kill(int enemies) => new(KillMany, $"{enemies}");

    /// <summary>
    /// Adds the number of kills as a third part, after id and level.
    /// </summary>
    public static StarCondition KillAs(Skill character, int level, int enemies) =>
        new(new KillsWithWeaponStarCondition(), $"{character.Id} {level} {enemies}");
}
