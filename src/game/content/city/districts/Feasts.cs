/*
 * Derives festive versions of the districts from their ordinary themes. The old town gets two
 * versions written out in full, WinterFair and LanternFeast, while Freeze and Light turn the other
 * districts into theirs by putting festive entries in front of the existing ones. Winter and
 * Lanterns collect the results, and Strung hangs the lights at street corners. The static fields
 * depend on their order: colours come first, then the two full themes, then the arrays, whose
 * helpers read from those themes.
 */
namespace Grimsquad.Content.City;

/// <summary>The districts, decorated for special events.</summary>
internal static class Feasts
{
    /// <summary>
    /// Keep these above the themes, which read them while the static fields are being set, from top
    /// to bottom. Further down they would still be unset at that moment, and the roofs and walls
    /// would get an empty colour. Snow also serves for the pavement, at 92% and, for its shade,
    /// 84%.
    /// </summary>
    private static readonly Color Snow = Color.Hex("C4D3E2"), Jade = Color.Hex("3E7F72"), Vermilion = Color.Hex("B5372E");

    /// <summary>
    /// Pairs of a darker and a lighter pink. LanternFeast and Light use them in place of a
    /// district's own leaves, whereas Freeze keeps those and only adds a pair.
    /// </summary>
    private static readonly (Color low, Color high)[] Blossoms =
        [(Color.Hex("B0567A"), Color.Hex("F0A9BD")), (Color.Hex("9C4A68"), Color.Hex("E58FA8"))];

    /// <summary>The old town in deep snow, with fir trees, stalls and strings of lights.</summary>
    private static readonly Theme WinterFair = OldTown.Theme with
    {
        district = OldTown.Theme.district with
        {
            name = "WINTER FAIR", roofs = Snow, road = Color.Hex("7D8CA3"), roadShade = Color.Hex("6F7E97"),
            pavement = Snow.Times(0.92f), pavementShade = Snow.Times(0.84f), kerb = Color.Hex("D3DEE8"),
            walls = [Palette.Brick, Color.Hex("7A4A44"), Color.Hex("4F6F66"), Color.Hex("A98A6E"), Palette.Slate, Color.Hex("93655A")],
            accents = [Color.Hex("B23A3A"), Color.Hex("2F6B52"), Palette.Mustard, Color.Hex("8E3440"), Palette.Teal],
            leaves = [(Color.Hex("6F8FA3"), Color.Hex("D5E2EC")), (Palette.DarkLeaf, Color.Hex("C3D6E0"))],
            besideWalls = [BesideWalls.Bench, BesideWalls.Boxes, Festivities.Presents, Festivities.SnowMan, BesideWalls.Bins],
        },
        roads = [Streets.Plain, Streets.Setts, Streets.Skids],
        corners =
        [
            (static corner => Strung(corner, Festivities.Bulbs), 6),
            (static corner => Strung(corner, Festivities.Bulbs, Festivities.SnowMan), 3),
            (static corner => Strung(corner, Festivities.Bulbs, Festivities.Presents), 3),
            (Corners.LampAndBench, 2), (Corners.LampAndTree, 2),
        ],
        nooks = [Festivities.SmallFir, Festivities.Presents, Festivities.SnowMan, Nooks.Benches, Nooks.Barricade],
        rows = [Festivities.SmallFir, Furniture.Bollards],
        emblem = Festivities.SmallFir,
        squares = [Squares.Paved],
        landmarks = [Festivities.FeastFir, Landmarks.MarketStall, Festivities.FeastFir, Landmarks.MarketStall, Landmarks.Fountain],
    };

    /// <summary>Red and gold under green roofs, with rows of lanterns above the streets.</summary>
    private static readonly Theme LanternFeast = OldTown.Theme with
    {
        district = OldTown.Theme.district with
        {
            name = "LANTERN FEAST", roofs = Jade, iron = Color.Hex("7E2A2C"), trim = Color.Hex("D9A441"),
            walls = [Vermilion, Color.Hex("9E3B3B"), Color.Hex("D7B27A"), Color.Hex("C4574A"), Color.Hex("A8643F"), Color.Hex("E0BE86")],
            accents = [Vermilion, Color.Hex("D9A441"), Jade, Color.Hex("8E2F3A"), Color.Hex("C9772E")],
            leaves = Blossoms,
            besideWalls = [BesideWalls.TwoTubs, BesideWalls.Menu, Festivities.Drum, BesideWalls.Boxes],
        },
        corners =
        [
            (static corner => Strung(corner, Festivities.PaperLanterns), 6),
            (static corner => Strung(corner, Festivities.PaperLanterns, Festivities.Drum), 3),
            (static corner => Strung(corner, Festivities.PaperLanterns, Greenery.Tub), 3), (Corners.LampAndTree, 3), (Corners.Cafe, 1),
        ],
        nooks = [Nooks.Tree, Festivities.Drum, Nooks.Flowers, Nooks.Cafe, Nooks.Barricade],
        emblem = Festivities.Drum,
        landmarks = [Festivities.FeastGate, Landmarks.MarketStall, Festivities.FeastGate, Landmarks.TreeCircle, Landmarks.MarketStall],
    };

    /// <summary>Each district in winter. Snow lies at different depths, so that each keeps a ground of its own.</summary>
    public static readonly Theme[] Winter =
    [
        WinterFair, Freeze(Business.Theme, "FROST PLAZA", 0.15f), Freeze(Harbour.Theme, "ICE HARBOUR", 0.2f),
        Freeze(Suburb.Theme, "SNOWY RISE", 0.25f),
    ];

    /// <summary>Each district with lanterns above its streets.</summary>
    public static readonly Theme[] Lanterns =
    [
        LanternFeast, Light(Business.Theme, "JADE PLAZA"), Light(Harbour.Theme, "RED HARBOUR"), Light(Suburb.Theme, "BLOSSOM RISE"),
    ];

    /// <param name="snow">How deep it lies, from 0 to 1.</param>
    private static Theme Freeze(Theme place, string name, float snow) => place with
    {
        district = place.district with
        {
            name = name, snow = snow, leaves = [WinterFair.district.leaves[0], .. place.district.leaves],
            besideWalls = [Festivities.Presents, .. place.district.besideWalls],
        },
        corners = [(static corner => Strung(corner, Festivities.Bulbs), 6), .. place.corners],
        nooks = [Festivities.SmallFir, Festivities.SnowMan, .. place.nooks],
        landmarks = [Festivities.FeastFir, .. place.landmarks],
    };

    /// <summary>
    /// Both uses of with make copies, so the ordinary theme and its district keep their values.
    /// Copying only the theme would not be enough, as the name and colours belong to the district.
    /// What is not named here, such as walls, houses and roads, stays as it was. The lantern corner
    /// gets 8 against the numbers already there: in the business district those add up to 20, so it
    /// has 8 of 28. The iron comes from LanternFeast, which must therefore be set before Lanterns
    /// is.
    /// </summary>
    private static Theme Light(Theme place, string name) => place with
    {
        district = place.district with
        {
            name = name, iron = LanternFeast.district.iron, leaves = Blossoms,
            besideWalls = [Festivities.Drum, .. place.district.besideWalls],
        },
        corners = [(static corner => Strung(corner, Festivities.PaperLanterns), 8), .. place.corners],
        nooks = [Festivities.Drum, .. place.nooks],
        landmarks = [Festivities.FeastGate, .. place.landmarks],
    };

    /// <summary>A pole with lights that reaches out over the road, and perhaps something beside it.</summary>
    private static void Strung(Draft corner, Action<Draft> lights, Action<Draft>? beside = null)
    {
        // The lights stand at -1 with no turn. The optional piece goes to the other side, at 1.2,
        // turned by 180 degrees, and without one the corner gets only the lights.
        corner.Put(-1, 1.75f, 0, lights);
        if (beside != null)
            corner.Put(1.2f, 1.5f, 180, beside);
    }
}
