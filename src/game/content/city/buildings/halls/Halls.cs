namespace Grimsquad.Content.City;

/// <summary>
/// The insides of large buildings, as they show beside a fight. Each says at a glance what the building is, with large things in even rows,
/// so that any part of it is enough. The walls at +z and +x are behind it, as the camera sees it, and things face -z.
/// </summary>
internal static partial class Halls
{
    private static readonly Color Ice = Color.Hex("9AD0E6"), Velvet = Color.Hex("8E3B44");

    /// <summary>The height in metres of things at the wall at +z, such as a screen. They hide nobody behind the building.</summary>
    private const float Tall = 1.45f;

    /// <summary>In metres: the size of slabs and the width of boards. They are so large that the floor stays calm.</summary>
    private const float Slab = 1.8f, Wide = 0.9f;

    private static void Pave(this Room room, Color color) => room.Tiles(color, color.Times(0.94f), Slab);

    /// <summary>Fills the hall with long shelves.</summary>
    private static void Shelves(this Room room, float wide, Color wood, params Color[] goods) =>
        room.Rows(3, () => room.Shelf(-room.reach, room.reach, 0.9f, wide, wood, goods));
}
