namespace Grimsquad.Combat;

/// <summary>Asks for a way without going it.</summary>
internal static class Paths
{
    /// <summary>Those of the last way, from its start to its end.</summary>
    public static List<Vector3> corners { get; } = [];

    public static float length
    {
        get
        {
            float sum = 0;
            for (int i = 1; i < corners.Count; i++)
                sum += Vector3.Distance(corners[i - 1], corners[i]);
            return sum;
        }
    }

    /// <summary>Whether one can walk all the way.</summary>
    public static bool Lead(Vector3 from, Vector3 to) => Navigation.FindPath(from, to, corners) == PathStatus.Complete;
}
