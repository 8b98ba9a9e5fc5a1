namespace Grimsquad.Combat;

/// <summary>Calculates paths without walking them.</summary>
internal static class Paths
{
    /// <summary>Corners of the last path, including its start and end.</summary>
    public static List<Vector3> corners { get; } = [];

    public static float length => LengthOf(corners);

    public static float LengthOf(List<Vector3> path)
    {
        float sum = 0;
        for (int i = 1; i < path.Count; i++)
            sum += Vector3.Distance(path[i - 1], path[i]);
        return sum;
    }

    /// <summary>Calculates a path. Returns whether it leads all the way.</summary>
    public static bool Lead(Vector3 from, Vector3 to) => Navigation.FindPath(from, to, corners) == PathStatus.Complete;
}
