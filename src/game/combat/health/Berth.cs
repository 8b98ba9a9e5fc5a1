namespace Grimsquad.Combat;

/// <summary>Keeps what is shown over a fight beside the squad's people in the picture, not over them.</summary>
internal static class Berth
{
    /// <summary>Half of what somebody takes up in the picture, and over what height a thing comes back to its place.</summary>
    private const float Width = 0.45f, Height = 1.1f, ReturnHeight = 0.5f;

    private const float Reach = 15;

    private static readonly List<ObjectInfo> Friends = [];
    private static int _listed = -1;

    /// <summary>Where a thing goes that would be at a place.</summary>
    /// <param name="side">On which side of them it keeps: 1 to the right, -1 to the left, 0 until it would cover somebody.</param>
    /// <param name="owner">Whose mark it is; that one doesn't count.</param>
    public static Vector3 Give(Vector3 place, float halfWidth, ref int side, SceneObject? owner = null)
    {
        if (Fight.Instance?.player is not { } player || Camera.main is not { } eye)
            return place;
        if (_listed != Time.frame)
        {
            _listed = Time.frame;
            Friends.Clear();
            LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, Reach, HealthType.TYPE_FRIENDLY, Friends);
        }
        // Twice, as beside one of them it may come before another.
        for (int i = 0; i < 2; i++)
        {
            if (player != owner)
                PassBy(player, eye, ref place, halfWidth, ref side);
            foreach (var friend in Friends)
            {
                if (friend.obj != player && friend.obj != owner && friend.obj.IsAlive() && friend.obj.Get<Figure>() is { standsOut: true })
                    PassBy(friend.obj, eye, ref place, halfWidth, ref side);
            }
        }
        return place;
    }

    private static void PassBy(SceneObject person, Camera eye, ref Vector3 place, float halfWidth, ref int side)
    {
        var way = place - person.transform.position - Vector3.UnitY;
        float right = Vector3.Dot(way, eye.transform.right), up = MathF.Abs(Vector3.Dot(way, eye.transform.up));
        float room = Width + halfWidth, share = Math.Clamp(1 + (Height - up) / ReturnHeight, 0, 1);
        if (share == 0 || MathF.Abs(right) >= room)
            return;
        if (side == 0)
            side = right < 0 ? -1 : 1;
        place += eye.transform.right * ((side * room - right) * share);
    }
}
