/*
 * Draws up to three pieces of gear for a squad-mate and decides when each is used. TakeGear fills
 * the slots, and useSkills then goes through them at intervals set by his habits, using what
 * IsWorth approves and PauseAfter no longer holds back. The list of gear and the array of next
 * times share their indices, so an entry's position must not change once it is in use.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The gear of a squad-mate, and when he uses it.</summary>
public sealed partial class GhostMovementHandler
{
    private const int Most = 3;

    /// <summary>After an orbital strike he keeps his grenades until this many seconds before the next one.</summary>
    private const float KeptGrenade = 25;

    /// <summary>The order in which he considers his gear.</summary>
    private static readonly EquipmentIds[] Order = [EquipmentIds.TURRET, EquipmentIds.HEALTH_PACK, EquipmentIds.GRENADE,
        EquipmentIds.ORBITAL_STRIKE, EquipmentIds.MINEFIELD];

    private readonly List<(SkillSlot slot, EquipmentIds id)> _gear = [];
    /// <summary>
    /// Time from which the gear at the same index in _gear may be used again. It stays 0 until that
    /// gear is first found worth using, which useSkills relies on to detect the first time.
    /// </summary>
    private readonly float[] _gearNextTimes = new float[Most];
    private float _gearCheckNextTime;
    private bool _disableSkills;

    /// <summary>Stops him from using gear.</summary>
    public void disableSkills() => _disableSkills = true;

    public int getEnemyCountInArea(float radius) => getEnemyCountInArea(transform.position, radius);

    public int getEnemyCountInArea(Vector3 point, float radius) =>
        LevelInfo.Instance is { } level ? _habits.CountEnemies(level, point, radius) : 0;

    private void TakeGear()
    {
        var picked = squad.pickRandomSkills(_ghostLevel, Most);
        // Going through Order instead of the drawn list fixes the priority in useSkills. A drawn
        // kind that is missing from Order gets no slot.
        foreach (var id in Order)
        {
            if (!picked.Contains(id))
                continue;
            EquipmentConfig.PreparePool(EquipmentConfig.getSpecs(id)!);
            var slot = sceneObject.Add<SkillSlot>();
            slot.init(EquipmentConfig.getSpecs(id), sceneObject);
            _gear.Add((slot, id));
        }
    }

    private void useSkills()
    {
        if (_disableSkills || Time.now < _gearCheckNextTime)
            return;
        _gearCheckNextTime = Time.now + _habits.gearPause;
        for (int i = 0; i < _gear.Count; i++)
        {
            var (slot, id) = _gear[i];
            if (Time.now < _gearNextTimes[i] || !IsWorth(id))
                continue;
            // The first sight of a crowd only starts a delay.
            bool isFirst = _gearNextTimes[i] == 0 && id is EquipmentIds.TURRET or EquipmentIds.ORBITAL_STRIKE or EquipmentIds.MINEFIELD;
            // A turret first found worthwhile at 60 seconds may get 62 here and isn't placed. The
            // first check from 62 on that still counts more than three enemies places it and
            // starts the pause of 30 to 35 seconds. Grenades and health packs have no such delay.
            _gearNextTimes[i] = Time.now + (isFirst ? Chance.Range(0.5f, 3f) : PauseAfter(id));
            if (!isFirst)
                slot.activated(Vector3.Zero);
        }
    }

    private bool IsWorth(EquipmentIds id)
    {
        // Healing depends on his health alone, so it also works outside a fight, unlike the rest
        // below.
        if (id == EquipmentIds.HEALTH_PACK)
            return _healthHandler!.getHealthPercentage() < 0.5f;
        return isLed && !isLuring && _currentAction == AIAction.AI_ACTION_ATTACK && id switch
        {
            EquipmentIds.GRENADE =>
                _gun.getTarget() is { } target && getEnemyCountInArea(target.transform.position, 5) > 2 && !HasJustStruck(),
            EquipmentIds.TURRET => getEnemyCountInArea(15) > 3,
            EquipmentIds.ORBITAL_STRIKE => getEnemyCountInArea(15) > 4,
            EquipmentIds.MINEFIELD => getEnemyCountInArea(9) > 4,
            _ => false,
        };
    }

    /// <summary>
    /// A strike at 100 with a pause of 45 sets its next time to 145, so this is true until 120. The
    /// short first delay is below KeptGrenade and never holds grenades back, nor does a strike that
    /// he doesn't own.
    /// </summary>
    private bool HasJustStruck()
    {
        int strike = _gear.FindIndex(static own => own.id == EquipmentIds.ORBITAL_STRIKE);
        return strike >= 0 && Time.now < _gearNextTimes[strike] - KeptGrenade;
    }

    private static float PauseAfter(EquipmentIds id) => id switch
    {
        EquipmentIds.HEALTH_PACK => Chance.Range(20f, 25f),
        EquipmentIds.GRENADE => Chance.Range(25f, 35f),
        EquipmentIds.TURRET => Chance.Range(30f, 35f),
        EquipmentIds.ORBITAL_STRIKE => Chance.Range(40f, 50f),
        _ => Chance.Range(40f, 55f),
    };
}
