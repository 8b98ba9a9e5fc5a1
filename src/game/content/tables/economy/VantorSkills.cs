using Grimsquad.Combat;
using Grimsquad.Content.Gear;
using Grimsquad.Progression;

namespace Grimsquad.Content;

using static SkillCategory;
using static SkillUpgradeType;

/// <summary>
/// All cards that players can own, and those of characters with the stats that they raise: the values at the first card level and at the
/// last. The game displays health and damage multiplied by ten.
/// </summary>
public sealed class VantorSkills : ContentSubject
{
    private static readonly Dictionary<string, Skill> Owned = [];

    /// <summary>All cards that players can own, by id. Characters come first.</summary>
    public static IReadOnlyDictionary<string, Skill> SkillsDictionary => Owned;

    public static readonly Skill

        // Easy to play, good at everything; heals slowly.
        CharacterAssaultRifle = Character("CharacterAssaultRifle", RarityIds.COMMON, WeaponIds.ASSAULT_RIFLE,
            (IncreasedHealthUpgrade, 200, 560), (WeaponDamage, 4, 13.5f), (WeaponRange, 11, 13), (MovementSpeedUpgrade, 4.5f, 4.7f),
            (HealthRegenerationUpgrade, 0.5f, 1.5f)),

        // Strong at close range; heals by hitting enemies.
        CharacterShotgun = Character("CharacterShotgun", RarityIds.COMMON, WeaponIds.SHOTGUN,
            (IncreasedHealthUpgrade, 250, 700), (WeaponDamage, 5.5f, 18.5f), (WeaponRange, 7, 8.5f), (MovementSpeedUpgrade, 4.5f, 4.8f),
            (LifeLeechUpgrade, 1, 2.5f)),

        // Hits crowds from a distance, and kills shorten the cooldown of gear. Ammunition is scarce.
        CharacterGrenadeLauncher = Character("CharacterGrenadeLauncher", RarityIds.RARE, WeaponIds.GRENADE_LAUNCHER,
            (IncreasedHealthUpgrade, 190, 500), (WeaponDamage, 26, 84), (WeaponRange, 11, 13), (MovementSpeedUpgrade, 4.3f, 4.5f),
            (WeaponInitialAmmo, 36, 60), (CooldownReductionForKillingUpgrade, 0.2f, 0.6f)),

        // Burns all enemies in a short line; most dangerous at low health.
        CharacterFlamethrower = Character("CharacterFlamethrower", RarityIds.RARE, WeaponIds.FLAMETHROWER,
            (IncreasedHealthUpgrade, 240, 640), (WeaponDamage, 3, 9.6f), (WeaponRange, 5.5f, 6.5f), (MovementSpeedUpgrade, 4.4f, 4.6f),
            (LowHealthDamageIncreaseUpgrade, 20, 60)),

        // Slow to move and slow to start, then very strong.
        CharacterMachineGun = Character("CharacterMachineGun", RarityIds.EPIC, WeaponIds.MACHINE_GUN,
            (IncreasedHealthUpgrade, 310, 800), (WeaponDamage, 4.2f, 12.8f), (WeaponRange, 12, 14), (MovementSpeedUpgrade, 4.3f, 4.5f),
            (MachineGunUpgrade, 0.7f, 0.4f)),

        // Each shot of a magazine is stronger than the one before.
        CharacterShotgunSheriff = Character("CharacterShotgunSheriff", RarityIds.GALACTIC, WeaponIds.SHOTGUN_SHERIFF,
            (IncreasedHealthUpgrade, 260, 660), (WeaponDamage, 7, 20), (WeaponRange, 8.5f, 10), (MovementSpeedUpgrade, 4.6f, 4.9f),
            (PowerShotUpgrade, 6, 14)),

        // Attackers can freeze when they hit her.
        CharacterSanta = Character("CharacterSanta", RarityIds.EPIC, WeaponIds.SANTA_GUN,
            (IncreasedHealthUpgrade, 240, 620), (WeaponDamage, 10, 30), (WeaponRange, 10, 12), (MovementSpeedUpgrade, 4.5f, 4.7f),
            (FreezeAuraUpgrade, 15, 35), (StatusEffectDpsIncreaseUpgrade, 2, 7)),

        // Fires homing rockets. Ammunition is scarce.
        CharacterChinese = Character("CharacterChinese", RarityIds.EPIC, WeaponIds.FIREWORKS_GUN,
            (IncreasedHealthUpgrade, 220, 640), (WeaponDamage, 17, 52), (WeaponRange, 12, 14), (MovementSpeedUpgrade, 4.6f, 4.8f),
            (WeaponInitialAmmo, 40, 66), (BulletSpeedUpgrade, 100, 140)),

        // Lightning that jumps between enemies.
        CharacterBlackMale = Character("CharacterBlackMale", RarityIds.GALACTIC, WeaponIds.BLACK_MALE_GUN,
            (IncreasedHealthUpgrade, 300, 820), (WeaponDamage, 3.8f, 11.6f), (WeaponRange, 8, 10), (MovementSpeedUpgrade, 4.4f, 4.7f),
            (EnergyWeaponUpgrade, 0.8f, 0.4f)),

        // Each piece of gear has its card in its own file in content/gear/kinds.
        Grenade = Gear(EquipmentIds.GRENADE), HealthPack = Gear(EquipmentIds.HEALTH_PACK), Turret = Gear(EquipmentIds.TURRET),
        Minefield = Gear(EquipmentIds.MINEFIELD), FreezingGrenade = Gear(EquipmentIds.FREEZING_GRENADE),
        OrbitalStrike = Gear(EquipmentIds.ORBITAL_STRIKE), Stimpack = Gear(EquipmentIds.STIMPACK), Decoy = Gear(EquipmentIds.DECOY);

    static VantorSkills()
    {
        // Ranks unlock these cards, too; these are the prices for buying them earlier.
        Price(CharacterFlamethrower, 3000, "SC");
        Price(CharacterShotgun, 5000, "SC");
        Price(CharacterMachineGun, 12000, "SC");
        Price(CharacterGrenadeLauncher, 16000, "SC");
        Price(CharacterSanta, 400, "HC");
        Price(CharacterShotgunSheriff, 700, "HC");
        Price(CharacterChinese, 600, "HC");
        Price(CharacterBlackMale, 1200, "HC");
        CharacterBlackMale.UnlockedBySubscription = true;
    }

    private static void Price(Skill card, int cost, string currency) => (card.BuyCost, card.BuyCurrency) = (cost, currency);

    private static Skill Character(string name, RarityIds rarity, WeaponIds weapon, params (SkillUpgradeType, float, float)[] stats) =>
        Own(new(name, CharacterSkill, CardGrowth.Grow(rarity, stats)) { UpgradePrices = rarity, CharacterWeaponId = weapon });

    private static Skill Gear(EquipmentIds id) => Own(Backpack.Get(id).card);

    private static Skill Own(Skill card) => Owned[card.Id] = card;

    internal override void Register() =>
        (Skill.All, Skill.tellDamage) = (SkillsDictionary, static (card, level) => card.GetDamagePerSecond(level));

    internal override void ReadRemoteValues()
    {
        foreach (var card in SkillsDictionary.Values)
            card.updateVariables();
    }

    internal override void Check(ContentFaults faults)
    {
        foreach (var card in SkillsDictionary.Values)
        {
            faults.CheckText($"SKILL_{card.Id}");
            faults.CheckText($"SKILL_{card.Id}_DESC");
            bool isGear = card.Category == ActiveSkill;
            if (isGear ? !Enum.TryParse<EquipmentIds>(card.Id, out _) : !Enum.TryParse<CharacterIds>(card.Id, out _))
                faults.Add($"The card {card} belongs to no {(isGear ? "gear" : "character")}.");
            if (isGear && !card.HasUpgradeType(CooldownUpgrade))
                faults.Add($"The card {card} needs a cooldown.");
            foreach (var upgrade in card.GetSkillUpgrades())
                faults.CheckText(upgrade.UpgradeType.Id);
        }
        foreach (var category in (SkillCategory[])[CharacterSkill, ActiveSkill])
            faults.CheckText(category.CategoryNameId);
    }
}
