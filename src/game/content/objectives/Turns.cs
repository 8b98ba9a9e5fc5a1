using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>What changes in the middle of a long hold.</summary>
internal static class Turns
{
    /// <summary>The ground opens within the ring, and from then on they come from there as well.</summary>
    public static void Cellar(SceneObject target, Objective objective)
    {
        var hole = target.AddChild("Hole", static hole =>
        {
            hole.SetActive(false);
            (hole.transform.localPosition, hole.transform.localScale) = (new Vector3(0, 0, 6), new Vector3(1.4f, 1, 1.4f));
            hole.Add<PointLight>(static glow => (glow.color, glow.radius, glow.intensity) = (Palette.Goo, 5, 1.6f)); // one is to see it in a melee
        });
        Props.Cellar(hole);
        var mist = Props.Mist(hole);
        // It sleeps beside the hole, so that there is room for those whom it brings.
        var stairs = target.AddChild("Stairs", static stairs => stairs.transform.localPosition = new Vector3(0, 0, 6)).Add<CustomMapSpawner>(static door => door.CustomMapSpawnerData = new()
        {
            ActivationMode = SpawnerActivation.CustomArea, Radius = 2.2f, MaxEnemiesCount = 24,
            EnemyChooseMode = EnemyChooseMode.GlobalWeights, WavesSettings = new(5, 0, 9),
        });
        Add(target, objective, "TURN_CELLAR", () =>
        {
            hole.SetActive(true);
            stairs.CustomMapSpawnerData = stairs.CustomMapSpawnerData with { ActivationMode = SpawnerActivation.Instant };
            LevelController.Instance?.SetCameraShake(3, 6, 0.5f, true);
        });
        objective.ObjectiveCompletedEvent += () =>
        {
            stairs.SetSpawnerActive(false);
            mist.TurnOffPortal();
        };
    }

    /// <summary>The lamps go out, and a searchlight is all that is left.</summary>
    public static void Darkness(SceneObject target, Objective objective) => Add(target, objective, "TURN_DARKNESS", static () =>
    {
        List<PointLight> lamps = [];
        Scenes.FindAll(lamps);
        foreach (var lamp in lamps)
            lamp.enabled &= !lamp.isStatic;
        LevelController.Instance?.LightBy(DayTimes.Searchlight);
    });

    private static void Add(SceneObject target, Objective objective, string message, Action come) => target.Add<Turn>(turn =>
    {
        (turn.objective, turn.messageId) = (objective, message);
        turn.Came += come;
    });
}
