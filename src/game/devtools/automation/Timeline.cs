using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Devtools;

/// <summary>Writes what each second of a fight was like, a line for each, so that one can see where it drags and where it is too much.</summary>
public sealed class Timeline
{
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

    /// <summary>Call it in each frame of a fight.</summary>
    public void Follow(LevelController level)
    {
        if (_level != level)
            Begin(level);
        if (_player != level.player)
            Watch(_player = level.player!);
        var slots = level.GetPlayerSkillSlots();
        for (int i = 0; i < slots.Length; i++)
        {
            bool isResting = slots[i].id != EquipmentIds.NONE && slots[i].isInCooldown();
            if (isResting && !_wasResting[i])
                _gear.Add($"{slots[i].id}");
            _wasResting[i] = isResting;
        }
        if (Time.now < _next)
            return;
        _next += 1;
        Write();
    }

    private void Begin(LevelController level)
    {
        (_level, _second, _next) = (level, 0, Time.now + 1);
        _wasResting = new bool[level.GetPlayerSkillSlots().Length];
        level.onEnemyDeath += (enemy, attacker, _, _) =>
        {
            _weapons.Add(enemy.Get<HealthHandler>()!.getFatalHitSourceStringId());
            _byMates += attacker != level.player && level.getPlayers().Contains(attacker) ? 1 : 0;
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
        int near = around.getAliveObjectsInArea(place, Near, HealthType.TYPE_HOSTILE, _enemies).Count;
        int close = around.getAliveObjectsInArea(place, Close, HealthType.TYPE_HOSTILE, _enemies).Count;
        float giant = 0;
        foreach (var enemy in around.getAliveObjectsInArea(place, GiantSight, HealthType.TYPE_HOSTILE, _enemies))
            giant = MathF.Max(giant, enemy.obj.Get<EliteEnemyHandler>() == null ? 0 : enemy.healthHandler!.getHealthPercentage());
        File.AppendAllText(_file, string.Create(CultureInfo.InvariantCulture, $"{GameData.Instance.getSessionLevel() + 1},{++_second},{MissionController.Instance?.getCurrentObjective()?.ObjectiveName},{near},{close},{_weapons.Count},{_byMates},{_level!.getPlayers().Count(static one => one.Get<HealthHandler>()?.isDead() == false) - 1},{_hurt:0},{_player.Get<HealthHandler>()!.getHealthPercentage():0.00},{_player.Get<AmmoHandler>()?.GetConsequentShotNumber()},{place.X:0.0},{place.Z:0.0},{Join(_gear)},{giant:0.00},{Join(_weapons)},{Join(_attackers)}\n"));
        (_hurt, _byMates) = (0, 0);
    }

    /// <summary>Says each once, with how often it came, and forgets them.</summary>
    private static string Join(List<string> names)
    {
        string joined = string.Join(' ', names.GroupBy(static name => name).Select(static group => $"{group.Key.Replace(' ', '_')}:{group.Count()}"));
        names.Clear();
        return joined;
    }
}
