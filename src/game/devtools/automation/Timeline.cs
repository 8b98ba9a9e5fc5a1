/*
 * Samples a fight into a comma-separated file, one row a second. Follow drives it: it hooks the
 * death event of a new level and the hit event of a new player, watches the gear, and calls Write
 * when a second is over. The handlers gather hits and deaths between rows; Write adds what it
 * measures at that moment, then empties what was gathered.
 */
using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Devtools;

/// <summary>Writes a line for each second of a fight to a table, which shows where the fight drags and where it is too much.</summary>
public sealed class Timeline
{
    /// <summary>
    /// The columns stand in the same order as the values in Write; change both together.
    /// </summary>
    private const string Header = "mission,second,objective,near,close,kills,mates,up,hurt,health,spent,x,z,gear,giant,weapons,by";
    private const float Near = 15, Close = 3, GiantSight = 40;

    private readonly string _file;
    private readonly List<ObjectInfo> _enemies = [];
    private readonly List<string> _gear = [], _weapons = [], _attackers = [];
    private LevelController? _level;
    private SceneObject? _player;
    private bool[] _wasResting = [];
    private float _hurt, _next;
    private int _second, _byMates;

    public Timeline(string file)
    {
        _file = file;
        File.WriteAllText(file, Header + "\n");
    }

    /// <summary>Must be called in each frame of a fight.</summary>
    public void Follow(LevelController level)
    {
        if (_level != level)
            Begin(level);
        // The hit handler is added once for each player object, since a second one would count all
        // damage twice.
        if (_player != level.player)
            Watch(_player = level.player!);
        var slots = level.gear.all;
        for (int i = 0; i < slots.Length; i++)
        {
            bool isResting = slots[i].id != EquipmentIds.NONE && slots[i].isInCooldown();
            // Gear counts as used in the frame in which its cooldown begins. This compares with
            // the frame before, so it has to run before the early return below.
            if (isResting && !_wasResting[i])
                _gear.Add($"{slots[i].id}");
            _wasResting[i] = isResting;
        }
        if (Time.now < _next)
            return;
        // Adding to the due time instead of the present keeps late frames from shifting the rows.
        // If 10 was due and it is 12.5, this frame and the next two write a row each, until 13 is
        // due.
        _next += 1;
        Write();
    }

    private void Begin(LevelController level)
    {
        (_level, _second, _next) = (level, 0, Time.now + 1);
        _wasResting = new bool[level.gear.all.Length];
        level.onEnemyDeath += (_, hit) =>
        {
            _weapons.Add(hit.credit);
            _byMates += level.squad.IsMate(hit.from) ? 1 : 0;
        };
    }

    private void Watch(SceneObject player)
    {
        player.Get<HealthHandler>()!.onHitAction += (attacker, ref damage) =>
        {
            if (damage <= 0)
                return;
            _hurt += damage;
            _attackers.Add(attacker?.template?.name ?? "");
        };
    }

    private void Write()
    {
        var place = _player!.transform.position;
        var around = LevelInfo.Instance!;
        // All three searches are handed the same list, so each result is used before the next
        // search starts.
        int near = around.getAliveObjectsInArea(place, Near, HealthType.TYPE_HOSTILE, _enemies).Count;
        int close = around.getAliveObjectsInArea(place, Close, HealthType.TYPE_HOSTILE, _enemies).Count;
        float giant = 0;
        // Keeps the highest health share among elite enemies in sight; 0 means that there is none.
        foreach (var enemy in around.getAliveObjectsInArea(place, GiantSight, HealthType.TYPE_HOSTILE, _enemies))
            giant = MathF.Max(giant, enemy.obj.Get<EliteEnemyHandler>() == null ? 0 : enemy.healthHandler!.getHealthPercentage());
        string? objective = MissionController.Instance?.GetCurrentObjective()?.ObjectiveName;
        int mates = _level!.squad.all.Count(static one => one.Get<HealthHandler>()?.isDead() == false) - 1;
        float health = _player.Get<HealthHandler>()!.getHealthPercentage();
        int? shots = _player.Get<AmmoHandler>()?.GetConsequentShotNumber();
        // The kills are the length of _weapons, which has one entry for each death. They must be
        // read before Join empties that list further along the row. The invariant culture keeps
        // decimal commas from splitting columns.
        File.AppendAllText(_file, string.Create(CultureInfo.InvariantCulture,
            $"{GameData.Instance.run.number},{++_second},{objective},{near},{close},{_weapons.Count},{_byMates},{mates},"
            + $"{_hurt:0},{health:0.00},{shots},{place.X:0.0},{place.Z:0.0},{Join(_gear)},{giant:0.00},{Join(_weapons)},{Join(_attackers)}\n"));
        (_hurt, _byMates) = (0, 0);
    }

    /// <summary>Lists each name once with its count, and clears the list.</summary>
    private static string Join(List<string> names)
    {
        // For example, "big gun", "axe", "big gun" becomes "big_gun:2 axe:1". The underscore keeps
        // a name whole, as spaces separate the entries.
        string joined = string.Join(' ',
            names.GroupBy(static name => name).Select(static group => $"{group.Key.Replace(' ', '_')}:{group.Count()}"));
        names.Clear();
        return joined;
    }
}
