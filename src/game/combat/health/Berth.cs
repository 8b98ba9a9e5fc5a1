namespace Grimsquad.Combat;

/// <summary>Keeps what is shown over a fight beside the player in the picture, not over him.</summary>
internal static class Berth
{
    /// <summary>Half of what the player takes up in the picture, and over what height a thing comes back to its place.</summary>
    private const float PlayerWidth = 0.45f, PlayerHeight = 1.1f, ReturnHeight = 0.5f;

    /// <summary>Where a thing goes that would be at a place.</summary>
    /// <param name="side">On which side of the player it keeps: 1 to the right, -1 to the left, 0 until it would cover him.</param>
    public static Vector3 Give(Vector3 place, float halfWidth, ref int side)
    {
        if (Fight.Instance?.player is not { } player || Camera.main is not { } eye)
            return place;
        var way = place - player.transform.position - Vector3.UnitY;
        float right = Vector3.Dot(way, eye.transform.right), up = MathF.Abs(Vector3.Dot(way, eye.transform.up));
        float room = PlayerWidth + halfWidth, share = Math.Clamp(1 + (PlayerHeight - up) / ReturnHeight, 0, 1);
        if (share == 0 || MathF.Abs(right) >= room)
            return place;
        if (side == 0)
            side = right < 0 ? -1 : 1;
        return place + eye.transform.right * ((side * room - right) * share);
    }
}
