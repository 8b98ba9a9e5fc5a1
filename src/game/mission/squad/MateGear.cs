using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The gear of a squad-mate, and when he uses it.</summary>
internal sealed class MateGear
{
    private const int Most = 3;

    /// <summary>After an orbital strike he keeps his grenades until this many seconds before the next one.</summary>
    private const float KeptGrenade = 25;

    /// <summary>The order in which he considers his gear.</summary>
    private static readonly EquipmentIds[] Order = [EquipmentIds.TURRET, EquipmentIds.HEALTH_PACK, EquipmentIds.GRENADE,
        EquipmentIds.ORBITAL_STRIKE, EquipmentIds.MINEFIELD];

    private sealed class Item(EquipmentIds id, SkillSlot slot)
    {
        public readonly EquipmentIds id = id;
        public readonly SkillSlot slot = slot;

        /// <summary>Time from which he may use it again; 0 until he has first seen a use for it.</summary>
        public float nextTime;
    }

    private readonly GhostMovementHandler _mate;
    private readonly HealthHandler _health;
    private readonly PlayerShootingHandler _gun;
    private readonly List<Item> _items = [];

    /// <summary>Draws gear for a squad-mate's level, and gives it to him.</summary>
    public MateGear(GhostMovementHandler mate, int level)
    {
        (_mate, _health, _gun) = (mate, mate.Get<HealthHandler>()!, mate.Get<PlayerShootingHandler>()!);
        var picked = GhostController.Instance!.pickRandomSkills(level, Most);
        foreach (var id in Order)
        {
            if (!picked.Contains(id))
                continue;
            var specs = EquipmentConfig.getSpecs(id)!;
            EquipmentConfig.PreparePool(specs);
            var slot = mate.sceneObject.Add<SkillSlot>();
            slot.init(specs, mate.sceneObject);
            _items.Add(new Item(id, slot));
        }
    }

    /// <summary>Uses what helps now. Except for the medkit, that is only in a fight.</summary>
    public void Use(bool isFighting)
    {
        foreach (var item in _items)
        {
            if (Time.now <= item.nextTime || !(item.id == EquipmentIds.HEALTH_PACK || isFighting) || !IsWorth(item.id))
                continue;
            // The first sight of a crowd only starts a delay.
            bool isFirst = item is { nextTime: 0, id: EquipmentIds.TURRET or EquipmentIds.ORBITAL_STRIKE or EquipmentIds.MINEFIELD };
            item.nextTime = Time.now + (isFirst ? Chance.Range(0.5f, 3f) : PauseAfter(item.id));
            if (isFirst)
                continue;
            item.slot.activated(Vector3.Zero);
            if (item.id == EquipmentIds.ORBITAL_STRIKE && item.slot.isInCooldown())
                TellWhose(item.id);
        }
    }

    /// <summary>
    /// Names him and what he uses, so that the player knows where the blast comes from. Grenades have no name: they are seen to leave his
    /// hand, and a name beside the ring of an enemy's grenade would seem to be its.
    /// </summary>
    private void TellWhose(EquipmentIds id)
    {
        string text = string.Format(Localizer.text("NAME_AND_VALUE"), _mate.ghostTag, EquipmentConfig.getSpecs(id)!.Skill.GetName());
        Fight.Instance?.displays.ShowName(_mate.transform.position + SpawnItems.NamePlace, text, Palette.Squad, SpawnItems.NameSeconds);
    }

    private bool IsWorth(EquipmentIds id) => id switch
    {
        EquipmentIds.HEALTH_PACK => _health.getHealthPercentage() < 0.5f,
        EquipmentIds.GRENADE =>
            _gun.getTarget() is { } target && _mate.getEnemyCountInArea(target.transform.position, 5) > 2 && !HasJustStruck(),
        EquipmentIds.TURRET => _mate.getEnemyCountInArea(15) > 3,
        EquipmentIds.ORBITAL_STRIKE => _mate.getEnemyCountInArea(15) > 4,
        EquipmentIds.MINEFIELD => _mate.getEnemyCountInArea(9) > 4,
        _ => false,
    };

    private bool HasJustStruck()
    {
        var strike = _items.Find(static item => item.id == EquipmentIds.ORBITAL_STRIKE);
        return strike != null && Time.now < strike.nextTime - KeptGrenade;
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
