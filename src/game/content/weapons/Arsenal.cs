/*
 * Lists the weapons that Kinds creates, sorted by id, and finds them by id.
 */
namespace Grimsquad.Content.Weapons;

internal static class Arsenal
{
    public static readonly Weapon[] All = [.. Kinds.CreateAll<Weapon>().OrderBy(static weapon => weapon.id)];

    public static Weapon Get(WeaponIds id) => Array.Find(All, weapon => weapon.id == id)!;
}
