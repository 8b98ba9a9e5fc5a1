using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>The position of a tile of pavement relative to the road.</summary>
internal enum Pavement
{
    /// <summary>There is no road beside it.</summary>
    Open,

    /// <summary>The road is ahead.</summary>
    Kerb,

    /// <summary>Roads are ahead and to the right.</summary>
    Corner,
}

/// <summary>Furnishes a tile of pavement once it is laid.</summary>
internal sealed class Furnishing : Component
{
    public Furnisher furnisher = null!;

    public Pavement kind;

    protected override void Awake()
    {
        if (sceneObject.GetInParents<MapGenerator>() is { } city)
            furnisher.Furnish(sceneObject, city, kind);
    }
}
