using Grimsquad.Content;
using Grimsquad.Devtools;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Trials;

/// <summary>
/// Puts the player before a giant, as somebody who has come as far as the mission that --count names, and at that mission's time of day.
/// --enemy says who it is.
/// </summary>
public sealed class GiantTrial : Component
{
    private const float Distance = 8;

    /// <summary>Who can be met, in the order of the campaign's templates.</summary>
    public static readonly EnemyIds[] Kinds =
    [
        EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyIds.ENEMY_ZOMBIE_PUNK, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER,
        EnemyIds.ENEMY_ZOMBIE_FOOTBALLER,
    ];

    private bool _hasStarted;

    public static void Build()
    {
        _ = new SceneObject("Giant trial", static trial => trial.Add<GiantTrial>());
        Scenes.Load(SceneNames.First);
    }

    /// <summary>Makes a mission of one giant, and of nothing else, the one to be played.</summary>
    public static void Prepare(int number, EnemyIds kind)
    {
        PaperCampaign.ComeTo(number);
        var game = GameData.Instance;
        var usual = game.GetNumberedMission(number);
        game.setSessionDataForLevel(number - 1, new Mission
        {
            id = "Giant", DayTimeConfig = usual.DayTimeConfig, EasyModeWeights = usual.EasyModeWeights, StarsConditionsList = usual.StarsConditionsList,
            ObjectivesData = [new ObjectiveData(Campaign.Galaxy.eliminateEliteObjectives[Math.Max(0, Array.IndexOf(Kinds, kind))])],
        }, null);
    }

    /// <summary>Once play goes on and the giant is there, leads the player to it.</summary>
    public static SceneObject? Meet()
    {
        if (LevelController.Instance is not { gameRunning: true, player: { } player } || Fury.all.IsEmpty)
            return null;
        var giant = Fury.all[0];
        var place = giant.transform.position;
        player.transform.position = Navigation.TryNearest(place - new Vector3(Distance, 0, 0), Distance, out var near) ? near : place;
        return giant.sceneObject;
    }

    protected override void Awake() => sceneObject.SurviveScenes();

    protected override void Update()
    {
        if (_hasStarted && Meet() != null)
            SceneObject.Destroy(sceneObject);
        if (_hasStarted || GameData.Instance is not { Player: not null } || Screens.TransitionManager.Instance is null || SceneChange.isTransitioning || Scenes.active.name is not (SceneNames.Menu or SceneNames.Game))
            return;
        _hasStarted = true;
        Prepare(Launch.count ?? 6, Launch.enemy ?? EnemyIds.ENEMY_ZOMBIE_PLAIN);
        Scenes.Load(SceneNames.Game);
    }
}
