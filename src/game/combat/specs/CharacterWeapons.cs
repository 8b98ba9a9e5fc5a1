using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>The weapons of the characters, asked of the player's state and of the cards.</summary>
public static class CharacterWeapons
{
    extension(GameData game)
    {
        public WeaponSpecs getActiveWeapon() => WeaponConfig.getSpecs(game.character.WeaponIds)!;
        public WeaponSpecs getActiveMeleeWeapon() => WeaponConfig.getSpecs(game.character.MeleeWeaponId)!;

        private CharacterSpecs character => CharacterConfig.getSpecs(game.Player.selectedCharacterId)!;

        /// <summary>
        /// The gun as strong as the leader's card makes it. A squad-mate's gun keeps its own values, which grow in proportion to the card.
        /// </summary>
        internal WeaponSpecs GetOwnGun(WeaponSpecs record, bool isMates)
        {
            var (gun, card) = (record.copy(), game.loadout.character);
            bool isPreferred = game.run.mission is { } mission && mission.preferedCharacter == game.Player.selectedCharacterId;
            gun.damage = ValueOf(SkillUpgradeType.WeaponDamage, gun.damage) * (isPreferred ? 2 : 1);
            gun.range = ValueOf(SkillUpgradeType.WeaponRange, gun.range);
            if (!gun.unlimitedAmmo)
                gun.initialAmmo = (int)card.GetSkillValue(SkillUpgradeType.WeaponInitialAmmo);
            return ApplyCheat(gun);

            float ValueOf(SkillUpgradeType stat, float ofGun) =>
                isMates ? ofGun * card.GetGrowth(stat) : card.GetSkillValue(stat);
        }

        /// <summary>A gun that was found in the mission. Its damage grows with the health of the enemies.</summary>
        internal WeaponSpecs GetFoundGun(WeaponSpecs record)
        {
            var gun = record.copy();
            gun.damage *= game.getHealthDifficultyMultiplier();
            return ApplyCheat(gun);
        }
    }

    extension(Skill card)
    {
        /// <summary>The damage of a character's gun in a second, to all whom it hits in a group.</summary>
        public float GetDamagePerSecond(int level) => card.GetSkillValue(SkillUpgradeType.WeaponDamage, level) * card.hitsPerSecond;

        /// <summary>How many times its value at the first level a stat has now.</summary>
        internal float GetGrowth(SkillUpgradeType stat) => card.GetSkillValue(stat) / card.GetSkillValue(stat, 0);

        /// <summary>The hits of a character's or a turret's gun in a second; 1 for other gear.</summary>
        public float hitsPerSecond => WeaponConfig.getSpecs(card.CharacterWeaponId) is { nrOfBullets: > 0 } gun ? gun.hitsPerSecond : 1;
    }

    private static WeaponSpecs ApplyCheat(WeaponSpecs gun)
    {
        if (Cheats.playerWeaponDamage >= 0)
            gun.damage = Cheats.playerWeaponDamage;
        return gun;
    }
}
