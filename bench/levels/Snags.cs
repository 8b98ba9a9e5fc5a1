using Grimsquad.Combat;

namespace Grimsquad.Bench;

/// <summary>
/// Finds things on which the player gets caught. He starts at random places with something close before him, and holds one direction.
/// </summary>
internal static class Snags
{
    private const float Seconds = 1.5f, Ahead = 2, Reach = 45;

    /// <summary>He is caught if he covers less than this share of the way that he would run in the open.</summary>
    private const float Least = 0.5f;

    private static readonly List<Vector3> Path = [];

    /// <summary>Returns the number of runs, and how often each thing has stopped him: "nothing" if he only lost time.</summary>
    public static (int runs, Dictionary<string, int> caught) Find(int tries, int seed)
    {
        Cheats.godMode = true;
        var chance = new Generator(seed);
        var player = Fight.leader!;
        var start = player.transform.position;
        float angle = GameData.Instance.run.mission.JoystickMoveAngle;
        float whole = Seconds * player.Get<ThirdPersonCharacter>()!.MovementSpeed;
        Dictionary<string, int> caught = [];
        int runs = 0;
        for (int i = 0; i < tries; i++)
        {
            float key = chance.Range(0, 8) * MathF.PI / 4;
            var stick = new Vector2(MathF.Sin(key), MathF.Cos(key));
            var way = TapToMove.ToMap(stick, angle);
            var wanted = start + new Vector3(chance.Range(-Reach, Reach), 0, chance.Range(-Reach, Reach));
            if (!Navigation.TryNearest(wanted, 1, out var from) || Navigation.FindPath(start, from, Path) != PathStatus.Complete
                || !Navigation.Raycast(from, from + way * Ahead, out _))
                continue;
            runs++;
            RemoveEnemies();
            player.transform.position = from;
            Input.SetSticks(stick, default);
            for (float time = 0; time < Seconds; time += NewGame.Step)
                World.Frame(NewGame.Step);
            Input.SetSticks(default, default);
            var to = player.transform.position;
            if (Vector3.Dot(to - from, way) >= Least * whole)
                continue;
            string thing = Corners.FindAhead(to, way) ?? "nothing";
            caught[thing] = caught.GetValueOrDefault(thing) + 1;
        }
        Cheats.godMode = false;
        return (runs, caught);
    }

    private static void RemoveEnemies()
    {
        List<AIController> enemies = [];
        Scenes.FindAll(enemies);
        foreach (var enemy in enemies)
            enemy.sceneObject.SetActive(false);
    }
}
