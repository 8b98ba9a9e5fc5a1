using Grimsquad.Mapgen;

namespace Grimsquad.Content.City;

/// <summary>How a tile of pavement lies to the road.</summary>
internal enum Pavement
{
    /// <summary>Away from it.</summary>
    Open,

    /// <summary>The road is ahead.</summary>
    Kerb,

    /// <summary>Roads are ahead and to the right.</summary>
    Corner,
}

/// <summary>Has a tile of pavement furnished once it is laid.</summary>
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
