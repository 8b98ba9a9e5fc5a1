using Grimsquad.Combat;
using Grimsquad.Content.Weapons;

namespace Grimsquad.Content;

/// <summary>The table of all weapons. Each weapon has its own file in <c>content/weapons</c>.</summary>
public sealed class WeaponTable : ContentSubject
{
    internal override void AddTables(SceneObject tables) => tables.Add<WeaponConfig>(static table =>
    {
        table.specs = Array.ConvertAll(Arsenal.All, static weapon => weapon.MakeSpecs());
        table.defaultId = WeaponIds.NOT_SET;
    });

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<WeaponSpecs, WeaponIds>(WeaponIds.NOT_SET);
        foreach (var weapon in Arsenal.All)
        {
            if (weapon is Blade != weapon.id >= WeaponIds.SCRAP_SWORD) // kills are told apart by these numbers
                faults.Add($"{weapon.id} has a number of the other sort of weapons.");
            if (weapon is Gun and not BuiltInGun && weapon.hold.muzzle == default)
                faults.Add($"{weapon.id} has no muzzle, so nothing can come out of it.");
        }
    }
}
