using Grimsquad.Missions;

namespace Grimsquad.Content.Levels;

using static ObjectiveKit;

/// <summary>The objectives of hand-made levels. Their enemies come from the level's own doors.</summary>
internal static class LevelObjectives
{
    private const float EscapeRadius = 5;

    public static readonly Template
        Medicine = Pack("OBJECTIVE_MEDICINE", 5, 25, Props.MedicineCase).MainPrefab,
        Ammunition = Pack("OBJECTIVE_AMMUNITION", 5, 27, Props.AmmunitionBox).MainPrefab,
        WestGenerator = Capture("OBJECTIVE_WEST_GENERATOR", 5, 25),
        EastGenerator = Capture("OBJECTIVE_EAST_GENERATOR", 5, 25),
        BellRope = Capture("OBJECTIVE_BELL", 3.5f, 10),
        LandingZone = Land(25).MainPrefab,
        ShortLanding = Land(12, name: "OBJECTIVE_LAST_FLIGHT").MainPrefab,
        LastShow = Make<DefendArea>("OBJECTIVE_PREMIERE", Lesson, static area => (area.areaSpecificData.AreaRadius, area.DefendTime) = (8, 45), MarkArea).MainPrefab,
        WholeTown = Make<GatherHorde>("OBJECTIVE_BOMB", Lesson, static bomb => (bomb.areaSpecificData.AreaRadius, bomb.EnemiesToGather, bomb.objectiveGeneralData.IsWave) = (8, 12, true),
            static (target, bomb) =>
            {
                MarkArea(target, bomb);
                bomb.Bomb = Props.Bomb(target);
            }).MainPrefab,
        FullHelicopter = Make<BringItemsToHeliArea>("OBJECTIVE_WAITING_HELICOPTER", Lesson, static delivery =>
        {
            delivery.areaSpecificData.AreaRadius = 7;
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 24, ItemsPrefab = [Props.Medicine], ItemDropChance = 0.6f, CarriedItemHandlerPrefab = Props.MedicineSign };
            (delivery.ItemsToCollectToCompleteObjective, delivery.TimeToCollectSingleItem, delivery.ObjectiveTimeInSeconds, delivery.MinimumDistanceOfItemsSpawning) = (6, 2, 300, 22);
        }, static (target, delivery) =>
        {
            MarkArea(target, delivery);
            AddHelicopter(target, delivery);
        }).MainPrefab,
        Giant = Make<KillEliteEnemy>("OBJECTIVE_GIANT", Lesson, static hunt => hunt.EliteId = EnemyIds.ENEMY_ZOMBIE_PLAIN).MainPrefab,
        RunningGiant = Make<KillEliteEnemy>("OBJECTIVE_RUNNING_GIANT", Lesson, static hunt => hunt.EliteId = EnemyIds.ENEMY_ZOMBIE_RUNNER).MainPrefab,

        Escape = new("OBJECTIVE_ESCAPE", static target =>
        {
            var way = target.Add<EscapeFromMapObjective>(static way =>
            {
                (way.objectiveGeneralData.ObjectiveName, way.objectiveGeneralData.BaseObjectiveExp) = ("OBJECTIVE_ESCAPE", Lesson);
                (way.captureAreaSpecificData.CaptureTime, way.isEvacuateObjective) = (12, true);
                way.objectiveCompletedCallback.Bind(way.EscapeFromMapEndCallback);
            });
            way.escapeCamera = new SceneObject("Escape camera", static film =>
            {
                film.AddChild("View", static view => view.Add<CameraRig>());
                film.SetActive(false);
            });
            MarkArea(target, way);
        });

    public static readonly IReadOnlyList<Template> All =
        [Medicine, Ammunition, WestGenerator, EastGenerator, FullHelicopter, BellRope, LandingZone, ShortLanding, LastShow, WholeTown, Giant, RunningGiant, Escape];

    /// <summary>The settings of a way out at a place of a plan, filmed from behind.</summary>
    public static byte[] EscapeTo(float x, float z, float heading)
    {
        var place = LevelCompiler.ToWorld(x, z) + SquadLeader.CameraOffset * 0.8f;
        return new EscapeFromMapData(heading, EscapeRadius, place, new Vector3(40, 45, 0), 42, 2, 80).Write();
    }

    private static Template Capture(string name, float radius, float seconds) => Make<CaptureArea>(name, Lesson,
        area => (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (radius, seconds), MarkArea).MainPrefab;
}
