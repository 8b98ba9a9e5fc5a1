namespace Grimsquad.Presentation;

/// <summary>What explosions leave on the ground.</summary>
public static class BurntGround
{
    /// <summary>Metres from the nearest place where people can walk. Water and the insides of houses are farther away.</summary>
    private const float Reach = 0.5f;

    /// <summary>Blackens the ground around a place, unless that is on water; the size is the radius in metres.</summary>
    public static void Add(Vector3 place, float size)
    {
        place.Y = 0;
        if (Navigation.TryNearest(place, Reach, out _))
            Decals.Add(DecalShape.Scorch, place, size, Palette.Ink);
    }
}
