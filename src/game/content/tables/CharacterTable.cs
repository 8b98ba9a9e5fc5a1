using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>Who can lead the squad. Their names are texts, their strengths stand on their cards.</summary>
public static class CharacterTable
{
    public static CharacterSpecs[] Records() =>
    [
        Leader(CharacterIds.CHARACTER_ASSAULT_RIFLE, "AssaultRifle"),
        Leader(CharacterIds.CHARACTER_FLAMETHROWER, "Flamethrower"),
        Leader(CharacterIds.CHARACTER_SHOTGUN, "Shotgun", WeaponIds.BASEBALL_BAT),
        Leader(CharacterIds.CHARACTER_GRENADE_LAUNCHER, "GrenadeLauncher"),
        Leader(CharacterIds.CHARACTER_MACHINE_GUN, "MachineGun", WeaponIds.BASEBALL_BAT),
        Leader(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, "ShotgunSheriff", WeaponIds.BASEBALL_BAT),
        Leader(CharacterIds.CHARACTER_SANTA, "Santa"),
        Leader(CharacterIds.CHARACTER_CHINESE, "Fireworks"),
        Leader(CharacterIds.CHARACTER_BLACK_MALE, "Energy"),
    ];

    private static CharacterSpecs Leader(CharacterIds id, string body, WeaponIds melee = WeaponIds.SCRAP_SWORD)
    {
        var card = VantorSkills.SkillsDictionary[id.ToString()];
        return new CharacterSpecs
        {
            id = id, Mesh = $"Models/Characters/{body}", CharacterSkill = card, CharacterName = $"SKILL_{card.Id}",
            WeaponIds = card.CharacterWeaponId, MeleeWeaponIds = melee,
        };
    }
}
