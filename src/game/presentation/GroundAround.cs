namespace Grimsquad.Presentation;

/// <summary>
/// The ground around the player on which people can walk, as places on a grid. Only that nearer to the camera counts: a house that hides
/// nothing but empty ground behind him can stand. All houses share it.
/// </summary>
internal static class GroundAround
{
    /// <summary>
    /// All places within this many metres of the player are there, and some that are a little further away. The lower corners of the
    /// picture are about as far from him.
    /// </summary>
    public const float Reach = 18;

    /// <summary>Metres between neighbouring places.</summary>
    private const float Grid = 2;

    /// <summary>In metres: the player's movement after which the places are looked up again, and by how much they may be off.</summary>
    private const float Step = 1, Clearance = 0.3f;

    private static readonly Vector3[] Ways = [.. FindWays().OrderBy(static way => way.Length())];
    private static readonly List<Vector3> Places = [];
    private static Vector3 _middle;
    private static Surface? _surface;

    /// <summary>Returns the places, the nearest ones first.</summary>
    public static List<Vector3> Of(Vector3 player)
    {
        if (_surface == Navigation.surface && Vector3.Distance(_middle, player) < Step)
            return Places;
        (_middle, _surface) = (player, Navigation.surface);
        Places.Clear();
        foreach (var way in Ways)
        {
            if (Navigation.TryNearest(player + way, Clearance, out _))
                Places.Add(player + way);
        }
        return Places;
    }

    private static IEnumerable<Vector3> FindWays()
    {
        const float Farthest = Reach + Step;
        for (float x = -Farthest; x <= Farthest; x += Grid)
        {
            for (float z = -Farthest; z <= Farthest; z += Grid)
            {
                bool isNearer = x + z <= 0; // the camera looks along the diagonal
                if (isNearer && x * x + z * z <= Farthest * Farthest)
                    yield return new Vector3(x, 0, z);
            }
        }
    }
}
