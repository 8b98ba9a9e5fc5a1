/*
 * Lists the characters who can lead, puts them into CharacterConfig and checks them there. Leader
 * takes the gun and the name from the character's skill card, while the body and the melee weapon
 * come from the call. Check reads the characters back from CharacterConfig, so it has to run after
 * AddTables and once the table of weapons is filled.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The characters who can lead the squad. Their cards hold their strengths.</summary>
public sealed class CharacterTable : ContentSubject
{
    public static CharacterSpecs[] Records() =>
    [
        Leader(CharacterIds.CHARACTER_ASSAULT_RIFLE, "AssaultRifle"),
        Leader(CharacterIds.CHARACTER_FLAMETHROWER, "Flamethrower", isWoman: true),
        Leader(CharacterIds.CHARACTER_SHOTGUN, "Shotgun", WeaponIds.BASEBALL_BAT),
        Leader(CharacterIds.CHARACTER_GRENADE_LAUNCHER, "GrenadeLauncher", isWoman: true),
        Leader(CharacterIds.CHARACTER_MACHINE_GUN, "MachineGun", WeaponIds.BASEBALL_BAT),
        Leader(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, "ShotgunSheriff", WeaponIds.BASEBALL_BAT),
        Leader(CharacterIds.CHARACTER_SANTA, "Santa", isWoman: true),
        Leader(CharacterIds.CHARACTER_CHINESE, "Fireworks"),
        Leader(CharacterIds.CHARACTER_BLACK_MALE, "Energy"),
    ];

    private static CharacterSpecs Leader(CharacterIds id, string body, WeaponIds melee = WeaponIds.SCRAP_SWORD, bool isWoman = false)
    {
        // The card is found by the name of the enum member, such as "CHARACTER_SANTA", so the two
        // names must stay the same.
        var card = VantorSkills.SkillsDictionary[id.ToString()];
        return new CharacterSpecs
        {
            id = id, Mesh = $"Models/Characters/{body}", CharacterSkill = card, CharacterName = $"SKILL_{card.Id}",
            WeaponIds = card.CharacterWeaponId, MeleeWeaponId = melee, CharacterAttachments = Attachments.Of(id),
            isWoman = isWoman,
        };
    }

    /// <summary>
    /// CHARACTER_NONE is the default although Records has no entry for it.
    /// </summary>
    internal override void AddTables(SceneObject tables) =>
        tables.Add<CharacterConfig>(static table => (table.specs, table.defaultId) = (Records(), CharacterIds.CHARACTER_NONE));

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<CharacterSpecs, CharacterIds>(CharacterIds.CHARACTER_NONE);
        foreach (var character in CharacterConfig.getSpecsList())
        {
            if (Resources.Load<FigureModel>(character.Mesh) == null)
                faults.Add($"{character.id} needs the body \"{character.Mesh}\", which isn't there.");
            foreach (var worn in character.CharacterAttachments)
                faults.CheckTemplate(character.id, worn.Prefab);
            // The pattern also fails for null, so a gun that is missing from the table is reported
            // just like a melee weapon in its place.
            if (WeaponConfig.getSpecs(character.WeaponIds) is not { isMeleeAttack: false })
                faults.Add($"{character.id} carries {character.WeaponIds}, which is no gun of the table of weapons.");
            if (WeaponConfig.getSpecs(character.MeleeWeaponId) is not { isMeleeAttack: true })
                faults.Add($"{character.id} strikes with {character.MeleeWeaponId}, which is no melee weapon of the table.");
            // A weapon without a record was reported above; here it gives an empty path instead of
            // a null reference.
            foreach (var weapon in (WeaponIds[])[character.WeaponIds, character.MeleeWeaponId])
                faults.CheckTemplate(weapon, WeaponConfig.getSpecs(weapon)?.aimIndicatorPrefabPath ?? "");
            foreach (var stat in (SkillUpgradeType[])[SkillUpgradeType.IncreasedHealthUpgrade, SkillUpgradeType.MovementSpeedUpgrade,
                SkillUpgradeType.WeaponDamage, SkillUpgradeType.WeaponRange])
            {
                // GetSkillValue counts levels from 0, so 0 asks for level 1. The value is read
                // only if the card has the upgrade at all.
                if (!character.CharacterSkill.HasUpgradeType(stat) || character.CharacterSkill.GetSkillValue(stat, 0) <= 0)
                    faults.Add($"The card {character.CharacterSkill} needs {stat.name} above 0 from level 1.");
            }
        }
    }
}
