namespace Grimsquad.Presentation;

/// <summary>What explosions leave on the ground, and where there is ground for a fire.</summary>
public static class BurntGround
{
    /// <summary>Metres from the nearest place where people can walk. Water and the insides of houses are farther away.</summary>
    private const float Reach = 0.5f;

    /// <summary>Blackens the ground around a place, unless that is on water; the size is the radius in metres.</summary>
    public static void Add(Vector3 place, float size)
    {
        if (IsAt(place))
            Decals.Add(DecalShape.Scorch, place with { Y = 0 }, size, Palette.Ink);
    }

    /// <summary>Whether there is ground at a place, and not water.</summary>
    public static bool IsAt(Vector3 place) => Navigation.TryNearest(place with { Y = 0 }, Reach, out _);
}
