using Grimsquad.Content;
using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The enemy for whom a mission is remembered: a kind that no earlier mission has, else its giant, else the most dangerous of its enemies.
/// </summary>
public readonly record struct MissionFoe(EnemyIds id, bool isGiant, bool isNew)
{
    internal const string GiantsHint = "HINT_GIANTS";

    /// <summary>Hints for any fight. They take turns every four missions, so that the first sixteen repeat only one.</summary>
    private static readonly string[] GeneralHints = ["HINT_FIRE", "HINT_CORNERS", "HINT_RELOAD"];

    private static GameData game => GameData.Instance;

    public string name => Localizer.text(isGiant ? $"GIANT_{id}" : id.ToString());
    public Sprite picture => Pictures.Of(id, isGiant);

    /// <summary>Whether he is worth looking forward to.</summary>
    public bool isSpecial => isGiant || isNew;

    public static MissionFoe Find(Mission mission, int number)
    {
        // Hand-made levels have enemies of their own.
        var handMade = game.GetHandMadeMission(number);
        var fresh = mission.EasyModeWeights.LastOrDefault(entry =>
            handMade == null && game.getCampaign().GetFirstMissionWith(entry.EnemyId) == number);
        if (fresh != default)
            return new(fresh.EnemyId, isGiant: false, isNew: true);
        var tasks = handMade != null ? Level.FindObjectives(handMade.levelFilename)
            : mission.ObjectivesData.Select(static entry => entry.ObjectiveDataAsset);
        foreach (var task in tasks)
        {
            if (task.Giant != EnemyIds.ENEMY_NONE)
                return new(task.Giant, isGiant: true, isNew: false);
        }
        return new(mission.EasyModeWeights.MaxBy(static entry => Bestiary.Get(entry.EnemyId).strain.xp).EnemyId,
            isGiant: false, isNew: false);
    }

    /// <summary>
    /// Returns the id of a hint for a mission that has none of its own: how to beat this enemy or, if he needs no trick, one for any fight.
    /// After the chapters, the same kinds come again and again, so only new ones and giants have a say.
    /// </summary>
    public string FindHint(int number)
    {
        var campaign = game.getCampaign();
        if (!isSpecial && campaign.GetMissionChapterNumber(number) > campaign.GetDefinedChaptersAmount())
            return campaign.GetRandomMissionHint(number);
        return (isGiant ? GiantsHint : Bestiary.Get(id).kind.hint) ?? GeneralHints[number / 4 % GeneralHints.Length];
    }
}
