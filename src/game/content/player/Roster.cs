using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Who can come along as a squad-mate, how many do, and in which order the player's own characters wait for it.</summary>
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
    /// <param name="relief">Brings another one for whom there is room.</param>
    public static int CountIn(int mission, Relief relief) => Math.Min(MateSigns.MostPlates, relief.mates
        + (mission >= SWRVE.GetResourceAttribute("Squad", "SecondMateFromMission", 12) ? 2
            : mission >= SWRVE.GetResourceAttribute("Squad", "FirstMateFromMission", 2) ? 1 : 0));

    /// <summary>
    /// Returns the player's characters who can come along with the leader: those whom he has chosen first, then those with the best guns.
    /// Mates are as strong as the leader's card makes them, so their own levels don't count.
    /// </summary>
    public static IEnumerable<Skill> FindOwn()
    {
        var leader = game.getActiveWeapon().id;
        return Weapons.Where(choice => choice.id != leader).Select(static choice => CardOf(choice.id))
            .Where(static card => !card.IsLocked())
            .OrderBy(static card => game.Player.mates.IndexOf(card.Id) is >= 0 and var place ? place : int.MaxValue)
            .ThenByDescending(static card => card.GetDamagePerSecond(level: 0));
    }

    /// <summary>Returns the damage in a second and the range of a character's gun in the hands of a mate.</summary>
    public static (float damage, float range) MeasureGun(Skill mate)
    {
        var leader = game.loadout.character;
        return (Squad.matesShare * mate.GetDamagePerSecond(level: 0) * leader.GetGrowth(SkillUpgradeType.WeaponDamage),
            mate.GetSkillValue(SkillUpgradeType.WeaponRange, 0) * leader.GetGrowth(SkillUpgradeType.WeaponRange));
    }

    /// <summary>Lets somebody come along instead of a mate, who goes to the end of the queue.</summary>
    public static void Replace(Skill mate, Skill next)
    {
        List<string> queue = [.. FindOwn().Where(card => card != next).Select(static card => card.Id)];
        queue[queue.IndexOf(mate.Id)] = next.Id;
        queue.Add(mate.Id);
        game.EditPlayer().mates = queue;
        game.savePlayerData(isSync: true);
    }

    /// <summary>Whether a character only fights as the leader, because the gun would harm mates next to its target.</summary>
    public static bool OnlyLeads(Skill card) =>
        card.Category == SkillCategory.CharacterSkill && !Weapons.Exists(choice => choice.id == card.CharacterWeaponId);

    /// <summary>
    /// Returns the gun of the next mate who isn't in the mission yet. The player's own characters come first, then guests.
    /// </summary>
    internal static WeaponIds? FindNext(int level)
    {
        var own = FindOwn().FirstOrDefault(IsFree);
        var leader = game.getActiveWeapon().id;
        return own?.CharacterWeaponId
            ?? GhostController.Pick(Weapons.FindAll(choice => choice.id != leader && IsFree(CardOf(choice.id))), level);
    }

    internal static CharacterSpecs BearerOf(WeaponIds weapon) =>
        Array.Find(CharacterConfig.getSpecsList(), person => person.WeaponIds == weapon)!;
    internal static Skill CardOf(WeaponIds weapon) => BearerOf(weapon).CharacterSkill;

    private static bool IsFree(Skill card) => GhostController.Instance!.FindMate(card.GetName()) == null;
}
