using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The player's gear slots. They belong to the fight.</summary>
[Order(-20)] // runs before the trigger and the player's feet, which ignore the clicks for gear
public sealed class GearSlots : Component
{
    /// <summary>Whether an item is acting that blocks all others.</summary>
    public bool isAnyItemActive;

    private Fight _fight = null!;

    /// <summary>Seconds by which each kill with his weapons shortens the wait for gear.</summary>
    private float _secondsByKill;

    public SkillSlot[] all { get; private set; } = [];

    /// <summary>Fills the slots of the player's display with the gear that he has chosen, and hides the empty ones.</summary>
    public void Fill(SkillSlot[] slots)
    {
        all = slots;
        Refill();
        ShareLock();
    }

    /// <summary>Replaces the gear, because the player has chosen other gear or its rules have changed.</summary>
    public void Refill()
    {
        var game = GameData.Instance;
        var gear = game.Player.equippedActiveSkills;
        _secondsByKill = game.loadout.ValueOf(SkillUpgradeType.CooldownReductionForKillingUpgrade);
        foreach (var slot in all)
        {
            var specs = slot.skillIndex < gear.Length && gear[slot.skillIndex] != EquipmentIds.NONE
                ? EquipmentConfig.getSpecs(gear[slot.skillIndex]) : null;
            slot.init(specs, _fight.player!);
            slot.sceneObject.SetActive(specs != null);
        }
    }

    /// <summary>Puts gear that the player has found into the last slot, until it is used up.</summary>
    public SkillSlot Lend(EquipmentIds gear)
    {
        var slot = all[^1];
        slot.init(EquipmentConfig.getSpecs(gear), _fight.player!);
        slot.sceneObject.SetActive(true);
        return slot;
    }

    protected override void Awake()
    {
        _fight = Get<Fight>()!;
        _fight.gearLock.Changed += ShareLock;
        _fight.onEnemyDeath += HastenByKill;
    }

    protected override void Update()
    {
        if (Input.WasPressed(PointerButton.Left))
            _fight.isClickTaken = !Interface.isPointerOver
                && Array.Exists(all, static slot => slot.Get<SkillSlotAimedButton>() is { awaitsClick: true });
        else if (!Input.IsDown(PointerButton.Left))
            _fight.isClickTaken = false;
    }

    private void HastenByKill(SceneObject enemy, Hit hit)
    {
        if (_secondsByKill <= 0 || !hit.IsByWeaponOf(_fight.player))
            return;
        foreach (var slot in all)
            slot.ChangeRegenerationValue(_secondsByKill);
    }

    private void ShareLock()
    {
        foreach (var slot in all)
            slot.setButtonInteractable(!_fight.gearLock.isHeld, nameof(GearSlots));
    }
}

public static class GearOfFight
{
    extension(Fight fight)
    {
        public GearSlots gear => fight.sceneObject.GetOrAdd<GearSlots>();
    }
}
