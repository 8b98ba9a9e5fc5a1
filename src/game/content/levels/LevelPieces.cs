using Grimsquad.Content.City;
using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

/// <summary>The pieces that hand-made levels are built of. Each is registered as a resource when a level first names it.</summary>
internal static class LevelPieces
{
    /// <summary>Height of road paint, in metres. Any higher, it would flicker through the rings of objectives.</summary>
    private const float Paint = 0.028f;

    /// <summary>Things scaled below this have no collider, so people can walk over them.</summary>
    private const float LeastSolid = 0.6f;

    private static readonly Theme Theme = OldTown.Theme;

    public static string Ground(Action<Draft> draw, int variant = 0, string? name = null) =>
        Offer(name ?? NameOf(draw), variant, path => Theme.district.Flat(path, draw, variant));

    public static string Painted(Action<Draft> draw) =>
        Offer(NameOf(draw), 0, path => Theme.district.Flat(path, draft =>
        {
            using (draft.mesh.At(0, Paint, 0))
                draw(draft);
        }));

    /// <param name="paint">Colour of the piece's white parts, such as a car's body.</param>
    public static string Thing(Action<Draft> draw, int variant = 0, Color? paint = null, string? name = null) =>
        Offer((name ?? NameOf(draw)) + (paint is { } color ? $" {color.ToHex()}" : ""), variant, path =>
        {
            var model = new Model(Theme.district, variant, draw);
            return new Template(path, thing =>
            {
                model.AddTo(thing, tint: paint);
                if (draw == Trams.Tram)
                {
                    // It is as tall as a house, so it makes way like one where it hides the player.
                    thing.tag = Level.BuildingTag;
                    AlphaFadeTrigger.AddTo(thing, model.AddFoundation(thing, Color.White));
                }
                thing.Add<DecoPiece>(static piece => piece.minColliderScale = LeastSolid);
                thing.Add<ColliderRemover>(static remover => remover.scaleThreshold = LeastSolid);
            });
        });

    /// <summary>The water surface, 30 x 30 m, 4 m below the street.</summary>
    public static string Sheet => Offer("Water", 0, static path => Theme.district.Flat(path, static draft =>
    {
        using (draft.mesh.At(0, -4, 0))
            Waterside.Water(draft);
    }));

    /// <summary>A tile of water, with quay walls on the given sides.</summary>
    public static string Water(int[] quays, int variant) => Offer($"Water {string.Join(',', quays)}", variant, path =>
    {
        var model = new Model(Theme.district, variant, draft => Waterside.Quay(draft, quays));
        return new Template(path, tile =>
        {
            model.AddTo(tile);
            tile.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 0.5f, 0), new Vector3(5, 1, 5)));
            // Open water continues on the next tile; a quay ends it.
            tile.Add<LevelPiece>(
                piece => piece.connections = new() { top = Meets(0), right = Meets(1), bottom = Meets(2), left = Meets(3) });
        });

        PieceConnection Meets(int side) => quays.Contains(side) ? PieceConnection.CLOSED : PieceConnection.OPEN;
    });

    public static string House(House house) => Offer(house.name, 0, _ => house.ToTemplate(Theme.district, Level.BuildingTag));

    public static House HouseOf(string name) =>
        Array.Find([.. Theme.houses, .. OldTown.LowShops], house => house.name == name)
            ?? throw new LevelFault($"The old town has no house \"{name}\".");

    private static string NameOf(Action<Draft> draw) => $"{draw.Method.DeclaringType!.Name}.{draw.Method.Name}";

    private static string Offer(string name, int variant, Func<string, Template> make)
    {
        string path = variant == 0 ? $"Levels/{name}" : $"Levels/{name} {variant}";
        Resources.Add(path, () => make(path));
        return path;
    }
}
