using Grimsquad.Content;
using Grimsquad.Devtools;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Trials;

/// <summary>
/// Puts the player in front of a giant. --mission names the mission whose usual player and time of day are used,
/// and --enemy the kind of giant.
/// </summary>
public sealed class GiantTrial : Component
{
    /// <summary>Metres between the two at the start, if there is room.</summary>
    private const int Distance = 11;

    /// <summary>The heading from the giant to the bottom of the picture, where the player sees it best.</summary>
    private const int Below = 225;

    /// <summary>All kinds of giants.</summary>
    public static readonly EnemyIds[] Kinds =
    [
        EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyIds.ENEMY_ZOMBIE_PUNK, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE,
        EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, EnemyIds.ENEMY_ZOMBIE_FOOTBALLER,
    ];

    public static void Build()
    {
        Launch.begin = static () =>
        {
            Prepare(Launch.mission ?? 6, Launch.enemy ?? EnemyIds.ENEMY_ZOMBIE_PLAIN);
            SceneChange.Ask(SceneNames.Game);
        };
        _ = new SceneObject("Giant trial", static trial => trial.Add<GiantTrial>());
        Scenes.Load(SceneNames.First);
    }

    /// <summary>Prepares a mission that consists of one giant. Its stars are about the fight, which ends with the giant.</summary>
    public static void Prepare(int number, EnemyIds kind)
    {
        PaperCampaign.ComeTo(number);
        var game = GameData.Instance;
        var usual = game.getCampaign().GetMission(number);
        game.ChooseMission(number - 1, new Mission
        {
            id = "Giant", DayTimeConfig = usual.DayTimeConfig, EasyModeWeights = usual.EasyModeWeights,
            StarsConditionsList = [Stars.Win(), Stars.WinWithin(seconds: 60), Stars.KeepHealth(0.5f)],
            ObjectivesData =
                [new ObjectiveData(Array.Find(Campaign.Galaxy.eliminateEliteObjectives, task => task.Giant == kind) ?? Objectives.Giant)],
        });
    }

    /// <summary>Moves the player to the giant. Returns null until play has started and the giant is there.</summary>
    public static SceneObject? Meet()
    {
        if (LevelController.Instance is not { gameRunning: true, player: { } player } || Fury.all.IsEmpty)
            return null;
        var giant = Fury.all[0];
        player.transform.position = FindPlace(giant.transform.position);
        return giant.sceneObject;
    }

    /// <summary>Returns the end of the longest free way that leads away from a giant.</summary>
    private static Vector3 FindPlace(Vector3 giant)
    {
        var best = giant;
        for (int turn = 0; turn < 360; turn += 15)
        {
            Navigation.Raycast(giant, giant + Headings.ToDirection(Below + turn) * Distance, out var end);
            if (Vector3.Distance(giant, end) > Vector3.Distance(giant, best) + 1)
                best = end;
        }
        return best;
    }

    protected override void Awake() => sceneObject.SurviveScenes();

    protected override void Update()
    {
        if (Meet() != null)
            SceneObject.Destroy(sceneObject);
    }
}
