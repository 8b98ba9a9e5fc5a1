using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Who can come along as a squad-mate, and how many do.</summary>
public static class Roster
{
    /// <summary>Weapons that mates can carry. None of them harms people next to the target.</summary>
    internal static readonly List<GhostController.Choice<WeaponIds>> Weapons =
    [
        new(WeaponIds.ASSAULT_RIFLE, 1, 3),
        new(WeaponIds.SHOTGUN, 1, 3),
        new(WeaponIds.FLAMETHROWER, 4, 2),
        new(WeaponIds.SANTA_GUN, 6, 2),
        new(WeaponIds.MACHINE_GUN, 10, 2),
        new(WeaponIds.SHOTGUN_SHERIFF, 15, 2),
    ];

    private static GameData game => GameData.Instance;

    /// <summary>Returns how many mates join a mission: none in the first, which is a tutorial, then one, later two.</summary>
    public static int CountIn(int mission) => mission >= 12 ? 2 : mission >= 2 ? 1 : 0;

    /// <summary>Whether a character only fights as the leader, because the gun would harm mates next to its target.</summary>
    public static bool OnlyLeads(Skill card) =>
        card.Category == SkillCategory.CharacterSkill && !Weapons.Exists(choice => choice.id == card.CharacterWeaponId);

    /// <summary>
    /// Draws the gun of the next mate; null if there is none left. The leader and each mate have another one. Characters who have joined
    /// the player's squad come first. Only if none of them is free, a guest comes, whom the level allows.
    /// </summary>
    internal static WeaponIds? Draw(int level)
    {
        var leader = game.getActiveWeapon().id;
        var free = Weapons.FindAll(choice =>
            choice.id != leader && GhostController.Instance!.FindMate(CardOf(choice.id).GetName()) == null);
        var own = free.FindAll(static choice => !CardOf(choice.id).IsLocked());
        return own.Count > 0 ? GhostController.Pick(own, int.MaxValue) : GhostController.Pick(free, level);
    }

    internal static CharacterSpecs BearerOf(WeaponIds weapon) =>
        Array.Find(CharacterConfig.getSpecsList(), person => person.WeaponIds == weapon)!;
    internal static Skill CardOf(WeaponIds weapon) => BearerOf(weapon).CharacterSkill;
}
