namespace Grimsquad.Combat;

/// <summary>Tells displays over the fight whether they cover the leader.</summary>
internal static class DisplayClearance
{
    /// <summary>Half of a person's width and height on the screen, in metres.</summary>
    private const float Width = 0.45f, Height = 1.1f;

    /// <summary>Whether a display is before the leader and covers him.</summary>
    public static bool CoversLeader(Vector3 place, float halfSize)
    {
        if (Fight.Instance?.player is not { } leader || Camera.main is not { } eye)
            return false;
        var way = place - leader.transform.position - Vector3.UnitY;
        return Vector3.Dot(way, eye.transform.forward) < 0 && MathF.Abs(Vector3.Dot(way, eye.transform.right)) < Width + halfSize
            && MathF.Abs(Vector3.Dot(way, eye.transform.up)) < Height + halfSize;
    }
}
