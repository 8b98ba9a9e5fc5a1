/*
 * Finds both weapons through the selected character's record, anew at each call, so a changed
 * selection counts from the next call on.
 */
namespace Grimsquad.Combat;

/// <summary>The weapons of the selected character.</summary>
public static class ActiveWeapons
{
    extension(GameData game)
    {
        public WeaponSpecs getActiveWeapon() => WeaponConfig.getSpecs(game.character.WeaponIds)!;
        public WeaponSpecs getActiveMeleeWeapon() => WeaponConfig.getSpecs(game.character.MeleeWeaponIds)!;

        private CharacterSpecs character => CharacterConfig.getSpecs(game.getSelectedCharacterId())!;
    }
}
