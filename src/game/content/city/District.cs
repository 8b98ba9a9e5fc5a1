using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>The colours and manners that everything in a part of the city shares. It makes its pieces, too.</summary>
internal sealed record District(string name)
{
    public Color road { get; init; } = Palette.Asphalt;
    public Color roadShade { get; init; } = Palette.DarkAsphalt;
    public Color pavement { get; init; } = Palette.Paving.Times(0.9f);
    public Color pavementShade { get; init; } = Palette.DarkPaving.Times(0.88f);
    public Color kerb { get; init; } = Palette.Kerb;

    /// <summary>How many paving stones lie side by side on a tile.</summary>
    public int pavingStones { get; init; } = 4;

    /// <summary>Of lamp posts, railings and the like.</summary>
    public Color iron { get; init; } = Palette.Teal.Times(0.75f);

    /// <summary>What all roofs have in common, such as snow. Otherwise each has its own colour.</summary>
    public Color? roofs { get; init; }

    /// <summary>What houses are painted in.</summary>
    public required Color[] walls { get; init; }
    public Color trim { get; init; } = Palette.Cream;

    /// <summary>What walls are made of where a house has nothing else.</summary>
    public Cladding cladding { get; init; } = Claddings.Brick;

    /// <summary>Of awnings, signs and doors.</summary>
    public required Color[] accents { get; init; }

    /// <summary>Shade and light of its trees.</summary>
    public required (Color low, Color high)[] leaves { get; init; }

    public required Action<Draft> lamp { get; init; }

    /// <summary>What stands along the walls of houses, up to 2 m wide and 1 m deep.</summary>
    public required Action<Draft>[] besideWalls { get; init; }

    /// <summary>What people tied to the roofs of their cars.</summary>
    public WeightedFrequencyPrefabsContainer luggage => field ??= Luggage.Of(this);

    /// <summary>Ground and paint, which cast no shadow.</summary>
    public Template Flat(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece => model.AddTo(piece, castsShadow: false));
    }

    /// <summary>What stands on the ground, with colliders and lamps as drawn.</summary>
    public Template Standing(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece => model.AddTo(piece));
    }

    /// <summary>The same for what is as high as a house: it sinks while it hides the player, and leaves its foundation.</summary>
    public Template Towering(string name, Action<Draft> draw, int seed = 0)
    {
        var model = new Model(this, seed, draw);
        return new Template(name, piece =>
        {
            model.AddTo(piece);
            AlphaFadeTrigger.AddTo(piece, model.AddFoundation(piece, Color.White));
        });
    }

    /// <summary>A piece that is only put where there is room for it. If it has paints, each copy gets one of them.</summary>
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
