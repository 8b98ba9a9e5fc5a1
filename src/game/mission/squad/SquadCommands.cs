/*
 * Lets commands make a squad-mate fall, go to the current objective or hunt an enemy. Each handler
 * first has Find turn its argument into the tag of a living mate, then acts on that tag and
 * returns a line of text. Find throws a CommandFault if nobody matches, which also covers a
 * missing controller, so squad is not null after it.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Commands for squad-mates. Without a name they are for the one who came first.</summary>
internal sealed class SquadCommands : CommandSet
{
    private static readonly Argument Mate = new("name", "as it stands over his head; the first who came without one");

    private static GhostController? squad => GhostController.Instance;

    public override Command[] commands =>
    [
        new("killGhost", "A squad-mate falls", [Mate], static args =>
        {
            string name = Find(args);
            squad!.killGhost(name);
            return $"{name} is down";
        }) { present = static () => string.Join(", ", Living()) is { Length: > 0 } names ? names : "nobody is with you" },
        new("setGoalObjective", "Sends a squad-mate to what is to be done now", [Mate], static args =>
        {
            string name = Find(args);
            if (MissionController.Instance?.GetCurrentObjective() is not { } objective)
                throw new CommandFault("There is nothing left to do.");
            squad!.setGoalObjective(name, objective.sceneObject);
            return $"{name} is on his way: {objective.LocalizedObjectiveName}";
        }),
        new("setGoalAttackTarget", "Sends a squad-mate after the strongest of the dead", [Mate], static args =>
        {
            string name = Find(args);
            List<ObjectInfo> around = [];
            // The greatest current health wins. MaxBy gives null for an empty list, as a missing
            // LevelInfo does, so one check covers both.
            var prey = LevelInfo.Instance?.getAliveObjectsInArea(default, float.MaxValue, HealthType.TYPE_HOSTILE, around)
                .MaxBy(static info => info.healthHandler!.getHealth());
            if (prey == null)
                throw new CommandFault("Nobody is there to be fought.");
            foreach (var mate in squad!.getSpawnedGhosts(name))
                mate.Get<GhostMovementHandler>()!.setGoalAttackTarget(prey.obj);
            return $"{name} goes for {prey.obj.name}";
        }),
    ];

    /// <summary>
    /// Empty without a controller, so callers need no null check.
    /// </summary>
    private static IEnumerable<string> Living() => squad?.getSpawnedGhosts().Where(static mate => !mate.Get<HealthHandler>()!.isDead())
        .Select(static mate => mate.Get<GhostMovementHandler>()!.ghostTag).Where(static name => name != "") ?? [];

    /// <summary>
    /// Ignores case but returns the mate's own spelling: with Ann and Bob alive, "bob" gives Bob
    /// and an empty name gives whoever is listed first.
    /// </summary>
    private static string Find(string name) =>
        Living().FirstOrDefault(mate => name == "" || mate.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new CommandFault(name == "" ? "Nobody is with you." : $"There is no {name} with you.");
}
