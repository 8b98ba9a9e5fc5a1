/*
 * Defines four small worn items and decides which characters wear them. The same static attachment
 * objects serve both halves: Of hands them out by character, and Register puts a template under
 * each one's Prefab path. Register therefore has to run before anything looks up those paths.
 * Shapes are built from code, with coordinates relative to the item's own origin.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>Small items that squad members wear over their clothes.</summary>
internal sealed class Attachments : ContentSubject
{
    private const string Chest = "Spine_03";

    private static readonly CharacterAttachment
        Torch = new("Attachments/Torch", Chest), Canteen = new("Attachments/Canteen", Chest), Bell = new("Attachments/Bell", Chest),
        Lantern = new("Attachments/Lantern", Chest);

    /// <summary>
    /// A character without an entry gets an empty array, not null, so the result can be looped over
    /// unchecked.
    /// </summary>
    public static CharacterAttachment[] Of(CharacterIds id) => id switch
    {
        CharacterIds.CHARACTER_ASSAULT_RIFLE or CharacterIds.CHARACTER_SHOTGUN => [Torch],
        CharacterIds.CHARACTER_GRENADE_LAUNCHER or CharacterIds.CHARACTER_MACHINE_GUN or CharacterIds.CHARACTER_SHOTGUN_SHERIFF =>
            [Canteen],
        CharacterIds.CHARACTER_SANTA => [Bell],
        CharacterIds.CHARACTER_CHINESE => [Lantern],
        _ => [],
    };

    internal override void Register()
    {
        Add(Torch, new(0.15f, 0.36f, 0.21f), static torch =>
        {
            torch.Bar(new Vector3(0, -0.11f, 0), new Vector3(0, 0.05f, 0), 0.055f, Palette.Ink);
            torch.Bar(new Vector3(0, 0.03f, -0.01f), new Vector3(0, 0.03f, 0.08f), 0.08f, Palette.DarkMetal);
            // The glowing lens spans z 0.075 to 0.095 while the head ends at 0.08, so it overlaps
            // by 0.005 and sticks out by 0.015.
            torch.Box(-0.035f, -0.005f, 0.075f, 0.035f, 0.065f, 0.095f, Palette.Lamp.Glowing(1));
        });
        Add(Canteen, new(-0.2f, 0.02f, -0.2f), static canteen =>
        {
            canteen.Blob(Vector3.Zero, new Vector3(0.11f, 0.13f, 0.06f), Palette.Sage, Palette.Sage);
            canteen.Bar(new Vector3(0, 0.11f, 0), new Vector3(0, 0.18f, 0), 0.05f, Palette.Metal);
        });
        Add(Bell, new(0, 0.4f, 0.23f), static bell =>
        {
            bell.Cylinder(0, 0, -0.07f, 0.075f, 0.05f, 0.04f, 8, Palette.Mustard, hasBottom: true);
            bell.Blob(new Vector3(0, -0.08f, 0), new Vector3(0.025f), Palette.Ink, Palette.Ink);
        });
        Add(Lantern, new(-0.24f, 0.1f, -0.16f), static lantern =>
        {
            lantern.Blob(Vector3.Zero, new Vector3(0.1f, 0.12f, 0.1f), Palette.Brick.Glowing(0.5f),
                Palette.Orange.Glowing(0.8f), roughness: 0);
            lantern.Bar(new Vector3(0, 0.11f, 0), new Vector3(0, 0.2f, 0.04f), 0.03f, Palette.Mustard);
            lantern.Bar(new Vector3(0, -0.11f, 0), new Vector3(0, -0.24f, 0), 0.03f, Palette.Mustard);
        });
    }

    /// <summary>
    /// Place is the offset from the item's parent, apart from the mesh, so moving an item leaves
    /// its shape alone.
    /// </summary>
    private static void Add(CharacterAttachment worn, Vector3 place, Action<MeshBuilder> build)
    {
        // Built at the first read of Value, then shared by later copies.
        var mesh = new Lazy<Mesh>(() => MeshBuilder.Make(build));
        var template = new Template(worn.Prefab, thing =>
        {
            thing.transform.localPosition = place;
            thing.Add<MeshRenderer>(renderer => renderer.mesh = mesh.Value);
        });
        Resources.Add(worn.Prefab, () => template);
    }
}
