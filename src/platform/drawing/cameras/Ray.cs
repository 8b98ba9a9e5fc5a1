namespace Grimsquad.Platform;

/// <summary>A half-line from a point. The direction has length 1.</summary>
public readonly record struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 At(float distance) => origin + direction * distance;

    /// <summary>Finds the intersection with the horizontal plane at a height.</summary>
    public bool TryMeetHeight(float height, out Vector3 point)
    {
        float distance = (height - origin.Y) / direction.Y;
        bool meets = float.IsFinite(distance) && distance >= 0;
        point = meets ? At(distance) : origin;
        return meets;
    }
}
