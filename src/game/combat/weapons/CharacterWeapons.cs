using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The weapons of the characters, asked of the player's state and of the cards.</summary>
public static class CharacterWeapons
{
    extension(GameData game)
    {
        public WeaponSpecs getActiveWeapon() => WeaponConfig.getSpecs(game.character.WeaponIds)!;
        public WeaponSpecs getActiveMeleeWeapon() => WeaponConfig.getSpecs(game.character.MeleeWeaponIds)!;

        private CharacterSpecs character => CharacterConfig.getSpecs(game.Player.selectedCharacterId)!;
    }

    extension(Skill card)
    {
        /// <summary>The damage of a character's gun to one enemy, in a second.</summary>
        public float GetDamagePerSecond(int level) => card.GetSkillValue(SkillUpgradeType.WeaponDamage, level) * card.hitsPerSecond;

        /// <summary>The hits of a character's gun in a second; 1 for gear.</summary>
        public float hitsPerSecond => WeaponConfig.getSpecs(card.CharacterWeaponId) is { nrOfBullets: > 0 } gun ? gun.hitsPerSecond : 1;
    }
}
