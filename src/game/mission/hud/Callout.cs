using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// A plate over a place in the fight. It stays in the picture, rises above the leader where it would cover him, and stands beside the last
/// seconds of a countdown.
/// </summary>
public abstract class Callout : Element
{
    /// <summary>In canvas units: from the plate to the edges of the picture.</summary>
    private const float Edge = 16;

    /// <summary>Seconds in which it makes way for the leader.</summary>
    private const float WaySeconds = 0.12f;

    private float _rise;

    /// <summary>Takes its place without a rise, because it is about something else now.</summary>
    protected void StartAnew() => _rise = 0;

    /// <summary>Places it above something that stands on the ground.</summary>
    /// <param name="above">In canvas units, from the ground up to the plate's middle.</param>
    protected void StandOver(Vector3 ground, float above, SignRank rank)
    {
        if (Camera.main is not { } eye)
            return;
        float scale = Canvas.windowScale;
        var feet = eye.WorldToScreen(ground);
        var (size, free) = (rectTransform.size * scale, FreePart.onScreen.Grow(-Edge * scale));
        var middle = new Vector2(feet.X, feet.Y + above * scale);
        var leader = SignOrder.FindLeader();
        bool isInTheWay = Rect.Around(middle, size).Intersects(leader);
        _rise = Motion.Follow(_rise, isInTheWay ? leader.top + size.Y / 2 - middle.Y : 0, WaySeconds);
        middle.Y += _rise;
        middle = Vector2.Clamp(middle, free.min + size / 2, free.max - size / 2);
        var countdown = FullScreenCountDownHandler.place;
        if (Rect.Around(middle, size).Intersects(countdown))
            middle.X = countdown.center.X + MathF.CopySign((countdown.width + size.X) / 2, feet.X - countdown.center.X);
        rectTransform.anchoredPosition = (middle - new Vector2(Screen.width, Screen.height) / 2) / scale;
        SignOrder.HasRoom(this, rank, Rect.Around(middle, size)); // less important signs make way
    }
}
