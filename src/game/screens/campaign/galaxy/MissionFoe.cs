using Grimsquad.Content;
using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The enemy for whom a mission is remembered: a kind that no earlier mission has, else its giant, else the rarest of its enemies.
/// </summary>
public readonly record struct MissionFoe(EnemyIds id, bool isGiant, bool isNew)
{
    internal const string GiantsHint = "HINT_GIANTS";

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
        return new(mission.EasyModeWeights.MinBy(static entry => entry.Weight).EnemyId, isGiant: false, isNew: false);
    }

    /// <summary>
    /// Returns the id of a hint for a mission that has none of its own: how to beat this enemy if the map announces him, else one about any
    /// of the mission's enemies or about all fights.
    /// </summary>
    public string FindHint(Mission mission, int number)
    {
        string? own = isGiant ? GiantsHint : Bestiary.Get(id).kind.hint;
        if (isSpecial && own != null)
            return own;
        string[] fitting =
            [.. mission.EasyModeWeights.Select(static entry => Bestiary.Get(entry.EnemyId).kind.hint).OfType<string>().Distinct(),
                "HINT_CORNERS", "HINT_RELOAD"];
        return fitting[number % fitting.Length];
    }
}
