using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

internal static class Backpack
{
    public static readonly GearKind[] All = [.. Kinds.CreateAll<GearKind>().OrderBy(static gear => gear.id)];

    public static GearKind Get(EquipmentIds id) => Array.Find(All, gear => gear.id == id)!;

    /// <summary>Returns the gear that a card is about; null for characters.</summary>
    public static GearKind? Find(Skill card) => Array.Find(All, gear => gear.card == card);
}
