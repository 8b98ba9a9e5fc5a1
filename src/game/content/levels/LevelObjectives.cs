using Grimsquad.Missions;

namespace Grimsquad.Content.Levels;

using static ObjectiveKit;

/// <summary>The objectives of hand-made levels. Their enemies come from the level's own doors.</summary>
internal static class LevelObjectives
{
    private const int Lesson = 400;

    public static readonly Template
        Medicine = Capture("OBJECTIVE_MEDICINE", 5, 25),
        Ammunition = Capture("OBJECTIVE_AMMUNITION", 5, 27),
        Giant = Make<KillEliteEnemy>("OBJECTIVE_GIANT", Lesson, static hunt => hunt.EliteId = EnemyIds.ENEMY_ZOMBIE_PLAIN).MainPrefab,
        LandingZone = Capture("OBJECTIVE_LANDING_ZONE", 7, 25);

    public static readonly IReadOnlyList<Template> All = [Medicine, Ammunition, Giant, LandingZone];

    private static Template Capture(string name, float radius, float seconds) => Make<CaptureArea>(name, Lesson,
        area => (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (radius, seconds), MarkArea).MainPrefab;
}
