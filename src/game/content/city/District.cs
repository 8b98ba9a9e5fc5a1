using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>The colours and materials that everything in a district shares. It also builds the district's pieces.</summary>
internal sealed record District(string name)
{
    public Color road { get; init; } = Palette.Asphalt;
    public Color roadShade { get; init; } = Palette.DarkAsphalt;
    public Color pavement { get; init; } = Palette.Paving.Times(0.9f);
    public Color pavementShade { get; init; } = Palette.DarkPaving.Times(0.88f);
    public Color kerb { get; init; } = Palette.Kerb;

    /// <summary>Number of paving stones side by side on a tile.</summary>
    public int pavingStones { get; init; } = 4;

    /// <summary>The colours of single stones, the remains of painted markings. Without any, all are plain.</summary>
    public Color[] paintedStones { get; init; } = [];

    public Color water { get; init; } = Color.Hex("2C5F6E");

    /// <summary>The colour of lamp posts, railings and the like.</summary>
    public Color iron { get; init; } = Palette.Teal.Times(0.75f);

    /// <summary>A colour for all roofs, such as snow. Null gives each its own colour.</summary>
    public Color? roofs { get; init; }

    /// <summary>How deep snow lies when it snows, from 0 to 1.</summary>
    public float snow { get; init; } = 1;

    /// <summary>The colours of houses.</summary>
    public required Color[] walls { get; init; }
    public Color trim { get; init; } = Palette.Cream;

    /// <summary>The material of walls that have no other.</summary>
    public Cladding cladding { get; init; } = Claddings.Brick;

    /// <summary>The colours of awnings, signs and doors.</summary>
    public required Color[] accents { get; init; }

    /// <summary>Dark and light colours of the trees.</summary>
    public required (Color low, Color high)[] leaves { get; init; }

    public required Action<Draft> lamp { get; init; }

    /// <summary>Things that stand along the walls of houses, up to 2 m wide and 1 m deep.</summary>
    public required Action<Draft>[] besideWalls { get; init; }

    /// <summary>Luggage for the roofs of cars.</summary>
    public WeightedFrequencyPrefabsContainer luggage => field ??= Luggage.Of(this);

    /// <summary>Makes a piece of ground or paint, which casts no shadow.</summary>
    public Template Flat(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece => model.AddTo(piece, castsShadow: false));
    }

    /// <summary>Makes a piece that stands on the ground, with its colliders and lamps.</summary>
    public Template Standing(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece => model.AddTo(piece));
    }

    /// <summary>Makes a piece as high as a house. It opens up while it hides the player, and leaves its foundation.</summary>
    public Template Towering(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece =>
        {
            model.AddTo(piece);
            AlphaFadeTrigger.AddTo(piece, model.AddFoundation(piece, Color.White));
        });
    }

    /// <summary>Makes a piece that is placed only where there is room for it. If there are paints, each copy gets one of them.</summary>
    public Template Loose(string name, Action<Draft> draw, int seed = 0, Color[]? paints = null)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece =>
        {
            model.AddTo(piece, tint: paints == null ? null : Chance.Pick(paints));
            piece.Add<PrefabBoundingBox>(box => box.Size = model.room);
        });
    }
}
