/*
 * Turns a set of houses into a map brush whose pieces join up into blocks. ToBrush asks for four
 * patterns, and each gets one template per house, with fronts only on the sides that the pattern
 * leaves open. A template builds its model through Draw, which adds walls, fronts and roof and
 * then the floor plan. In the local frame, "ahead" is the side at +z and "right" the one at +x.
 */
using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Blocks of flats, made of pieces one tile wide, whose fronts face the open street.</summary>
internal sealed record Flats(int floors)
{
    /// <summary>Metres between the fronts and the edge of their tiles.</summary>
    private const float Margin = 0.7f;

    /// <summary>Several of each kind, so that neighbours differ.</summary>
    public required House[] houses { get; init; }

    /// <summary>The colours of all blocks. Null uses those of the district.</summary>
    public Color[]? paints { get; init; }
    /// <summary>
    /// The colour of sloping roof tiles. Null gives a flat roof with a parapet instead.
    /// </summary>
    public Color? slope { get; init; }

    /// <summary>
    /// An outer corner has two fronts, an edge one, and the others none. No pattern asks for right
    /// without ahead.
    /// </summary>
    public MapGeneratorBrush ToBrush(District district) => new(
        Pattern(district, TilePatterns.OuterCorner, ahead: true, right: true),
        Pattern(district, TilePatterns.Edge, ahead: true, right: false),
        Pattern(district, TilePatterns.InnerCorner, ahead: false, right: false),
        Pattern(district, TilePatterns.Any, ahead: false, right: false));

    private BrushPrefabsPattern Pattern(District district, MapGeneratorBrushPattern pattern, bool ahead, bool right) =>
        new(pattern, new(Array.ConvertAll(houses, house => ToTemplate(district, house, ahead, right))));

    private Template ToTemplate(District district, House house, bool ahead, bool right)
    {
        // The sum of the letters, 131 for "AB", stays the same in every run, which .NET's string
        // hash codes don't.
        var model = new Model(district, house.name.Sum(letter => letter), draft => Draw(draft, house, ahead, right));
        return new Template(house.name, flat =>
        {
            // Picked inside the callback, while the model is made outside it, so one model can
            // serve flats in different paints. The foundation gets the same paint to match.
            var paint = Chance.Pick(paints ?? district.walls);
            model.AddTo(flat, tint: paint);
            AlphaFadeTrigger.AddTo(flat, model.AddFoundation(flat, paint));
        });
    }

    private void Draw(Draft draft, House house, bool ahead, bool right)
    {
        const float Half = Streets.Half;
        // Only open sides step back by the margin. Closed ones reach the tile's edge, where the
        // next piece goes on.
        float x1 = right ? Half - Margin : Half, z1 = ahead ? Half - Margin : Half;
        var wing = new Wing(-Half, -Half, x1, z1, floors);
        // Takes the whole tile, margin included, not the smaller wing.
        draft.Solid(2 * Half, wing.height, 2 * Half);
        var mesh = draft.mesh;
        mesh.isTinted = true;
        mesh.Box(-Half, 0, -Half, x1, House.GroundFloor, z1, Color.White, foot: 0.62f);
        mesh.Box(-Half, House.GroundFloor, -Half, x1, wing.height, z1, Color.White);
        mesh.isTinted = false;
        if (ahead)
        {
            // A front faces -z and is centred on x, hence the turn by 180 and the middle of the
            // wing, which lies at -0.35 if the right side is open too.
            using (mesh.At((x1 - Half) / 2, 0, z1, 180))
                new Front(draft, house, x1 + Half, floors, 0).Draw(hidden: 0);
        }
        if (right)
        {
            // The heading of 90 makes this front start with the house's second bay, if it has
            // several, and leaves the hanging sign to the front ahead.
            using (mesh.At(x1, 0, (z1 - Half) / 2, 270))
                new Front(draft, house, z1 + Half, floors, 90).Draw(hidden: 0);
        }
        DrawRoof(draft, wing, ahead, right);
        // Comes after the fronts, as it copies their low parts from the mesh. Closed sides count
        // as no wall, so the hall runs on into the next piece.
        new FloorPlan(draft, house, isLarge: true).Draw([wing], (_, heading) => heading == 180 && ahead || heading == 270 && right);
    }

    private void DrawRoof(Draft draft, Wing wing, bool ahead, bool right)
    {
        var (mesh, trim) = (draft.mesh, draft.district.trim);
        var (x0, z0, x1, z1, _) = wing;
        float y = wing.height;
        if (slope is { } tiles)
        {
            // The roof slopes up from open sides, and is flat behind that.
            const float Rise = 1.9f, In = 1.5f, Eave = 0.35f;
            // The slope's upper edge lies 1.5 m behind the wall and its lower edge 0.35 m in
            // front, so it climbs 2 m over 1.85 m. If both sides are open, the two slopes share
            // the edge at the corner.
            float right1 = right ? x1 - In : x1, ahead1 = ahead ? z1 - In : z1;
            var inside = new Vector3(0, y - 1, 0);
            mesh.Ground(x0, z0, right1, ahead1, y + Rise, Palette.Roof);
            if (ahead)
                mesh.Face([new(x0, y - 0.1f, z1 + Eave), new(right ? x1 + Eave : x1, y - 0.1f, z1 + Eave), new(right1, y + Rise, ahead1),
                    new(x0, y + Rise, ahead1)], [tiles.Times(0.9f), tiles.Times(0.9f), tiles, tiles], inside);
            if (right)
                mesh.Face([new(x1 + Eave, y - 0.1f, z0), new(x1 + Eave, y - 0.1f, ahead ? z1 + Eave : z1), new(right1, y + Rise, ahead1),
                    new(right1, y + Rise, z0)], [tiles.Times(0.9f), tiles.Times(0.9f), tiles, tiles], inside);
            // The chimney stands at the corner away from the slopes and rises 1 m above the flat
            // part.
            if (draft.chance.value < 0.5f)
            {
                mesh.bone = Vertex.Canopy;
                mesh.Box(x0 + 0.4f, y, z0 + 1, x0 + 1.2f, y + Rise + 1, z0 + 1.8f, Palette.Brick.Times(0.85f));
                mesh.Box(x0 + 0.3f, y + Rise + 1, z0 + 0.9f, x0 + 1.3f, y + Rise + 1.15f, z0 + 1.9f, trim);
                mesh.bone = 0;
            }
            return;
        }
        // One centimetre above the top of the wall's box, so that the two surfaces don't coincide.
        mesh.Ground(x0, z0, x1, z1, y + 0.01f, Palette.Roof.Times(draft.chance.Range(0.92f, 1.05f)));
        if (ahead)
            mesh.Box(x0 + 0.01f, y - 0.15f, z1 - 0.3f, x1 + 0.1f, y + 0.55f, z1 + 0.15f, trim, bevel: 0.05f);
        // Where two parapets meet, each ends 0.05 m inside the other's outer face, which hides the
        // ends.
        if (right)
            mesh.Box(x1 - 0.3f, y - 0.15f, z0 + 0.01f, x1 + 0.15f, y + 0.55f, z1 + 0.1f, trim, bevel: 0.05f);
        // The last entry adds nothing and leaves some roofs bare.
        Action<Draft>[] things = [RoofThings.Vent, RoofThings.Cooler, RoofThings.Skylight, RoofThings.Aerial, static _ => { }];
        mesh.bone = Vertex.Canopy;
        using (mesh.At(-0.4f, y, -0.4f, draft.chance.Range(0, 4) * 90))
            things[draft.chance.Range(0, things.Length)](draft);
        mesh.bone = 0;
    }
}
