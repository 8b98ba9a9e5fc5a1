/*
 * Makes and keeps one square picture for each piece of gear. Of looks in the cache and calls Take
 * on a miss; Take picks a camera position and lets Show fill the stage. Show also serves callers
 * who want the object itself instead of a picture.
 */
using Grimsquad.Screens;

namespace Grimsquad.Content;

/// <summary>Pictures of gear for the interface, each taken when it is first asked for.</summary>
public static class GearPictures
{
    private const int Size = 192;

    /// <summary>
    /// Nothing removes entries, so a picture keeps the look the gear had when it was first
    /// requested. If taking one throws, no entry is stored and the next request tries again.
    /// </summary>
    private static readonly Dictionary<EquipmentIds, Sprite> Taken = [];

    public static Sprite Of(EquipmentIds id)
    {
        if (!Taken.TryGetValue(id, out var picture))
            Taken[id] = picture = Take(id);
        return picture;
    }

    /// <summary>Puts a piece of gear on an object, for display.</summary>
    public static void Show(SceneObject stage, EquipmentIds id)
    {
        // The turret has no mesh in GearModels and is assembled by Cast, so it must be caught
        // before MeshOf, which would return a grenade for it.
        if (id == EquipmentIds.TURRET)
            Cast.Turret(stage);
        else
            stage.Add<MeshRenderer>(renderer => renderer.mesh = MeshOf(id));
    }

    private static Sprite Take(EquipmentIds id) => Studio.Photograph(Size, Size, id switch
    {
        EquipmentIds.TURRET => new Shot(215, 24, 1.7f, new Vector3(0, 0.6f, 0)),
        EquipmentIds.DECOY => new Shot(205, 14, 2.1f, new Vector3(0, 0.92f, 0)),
        EquipmentIds.MINEFIELD => new Shot(205, 38, 0.75f, new Vector3(0, 0.06f, 0)),
        EquipmentIds.ORBITAL_STRIKE => new Shot(205, 22, 0.95f, new Vector3(0, 0.36f, 0)),
        EquipmentIds.STIMPACK => new Shot(180, 8, 0.92f, new Vector3(0, 0.32f, 0)),
        EquipmentIds.HEALTH_PACK => new Shot(205, 22, 0.8f, new Vector3(0, 0.23f, 0)),
        _ => new Shot(195, 14, 0.62f, new Vector3(0.02f, 0.23f, 0)),
    }, stage => Show(stage, id));

    /// <summary>
    /// An id without a case gets the grenade's mesh rather than an error, and Take likewise falls
    /// back to the grenade's framing. Gear with a new model therefore needs a case in both
    /// switches. Reading Value at the end builds only the chosen mesh.
    /// </summary>
    private static Mesh MeshOf(EquipmentIds id) => (id switch
    {
        EquipmentIds.HEALTH_PACK => GearModels.HealthPack,
        EquipmentIds.MINEFIELD => GearModels.Mine,
        EquipmentIds.ORBITAL_STRIKE => GearModels.OrbitalStrike,
        EquipmentIds.STIMPACK => GearModels.Stimpack,
        EquipmentIds.DECOY => GearModels.Decoy,
        EquipmentIds.FREEZING_GRENADE => GearModels.FreezingGrenade,
        _ => GearModels.Grenade,
    }).Value;
}
