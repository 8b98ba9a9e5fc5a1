using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>
/// Plays any mission at once: the one that --mission names, as a player who has come that far, or the live event that --event names. F5
/// completes the current objective, or kills all enemies in a live event. F6 wins, F7 kills the player, F8 gives gems and a revive, F9
/// moves the player to a supply box, and F10 to the objective.
/// </summary>
internal sealed class MissionTrial : Component
{
    public static void Build()
    {
        Launch.begin = Begin;
        _ = new SceneObject("Mission trial", static trial => trial.Add<MissionTrial>());
        Scenes.Load(Core.SceneNames.First);
    }

    private static void Begin()
    {
        int number = Launch.mission ?? 1;
        PaperCampaign.ComeTo(number);
        if (Launch.liveEvent is { } mode)
            Events.EventStart.Play(mode);
        else
            GameData.Instance.startMission(number);
    }

    protected override void Awake() => sceneObject.SurviveScenes();

    protected override void Update()
    {
        if (LevelController.Instance is not { gameRunning: true } level)
            return;
        var game = GameData.Instance;
        if (Input.WasPressed(Key.F5) && !game.run.kind.endsByObjectives)
            LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(level.player!.transform.position, 40);
        else if (Input.WasPressed(Key.F5))
            MissionController.Instance?.GetCurrentObjective()?.Complete();
        if (Input.WasPressed(Key.F6))
            level.completeMission();
        if (Input.WasPressed(Key.F7))
            level.player!.Get<HealthHandler>()!.getHit(new Hit(100000));
        if (Input.WasPressed(Key.F8))
        {
            game.purse.gems.Add(10, "Trial");
            game.purse.AddRevives(1);
        }
        if (Input.WasPressed(Key.F9))
        {
            List<CampaignDropBox> boxes = [];
            Scenes.FindAll(boxes);
            if (boxes.Find(static box => !box.isOpen) is { } next)
                level.player!.transform.position = next.transform.position + new Vector3(-1.3f, 0, -1.3f);
        }
        if (Input.WasPressed(Key.F10) && MissionController.Instance?.GetCurrentObjective() is { ShouldShowIndicator: true } goal)
            level.player!.transform.position = goal.GetIndicatorDestinationPosition();
    }
}
