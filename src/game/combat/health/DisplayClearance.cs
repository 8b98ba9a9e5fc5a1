namespace Grimsquad.Combat;

/// <summary>Keeps displays over the fight beside the people of the squad and giants, so that they don't cover them.</summary>
internal static class DisplayClearance
{
    /// <summary>
    /// Half of a person's width and height on the screen, and the height above over which a display moves back to its place, in metres.
    /// </summary>
    private const float Width = 0.45f, Height = 1.1f, ReturnHeight = 0.5f;

    private const float Reach = 15;

    /// <summary>How much wider a giant is than its height suggests, because of its shoulders.</summary>
    private const float GiantBreadth = 1.5f;

    private static readonly List<ObjectInfo> Friends = [], Giants = [];
    private static int _listed = -1;

    /// <summary>Moves a display aside if it would cover somebody.</summary>
    /// <param name="side">The side on which it stays: 1 is right, -1 is left, 0 is none until it would cover somebody.</param>
    /// <param name="owner">The person to whom the display belongs, who may be covered.</param>
    /// <param name="passesGiants">Whether it may not cover giants either.</param>
    public static Vector3 MoveAside(Vector3 place, float halfWidth, ref int side, SceneObject? owner = null, bool passesGiants = false)
    {
        if (Fight.Instance?.player is not { } player || Camera.main is not { } eye)
            return place;
        List(player);
        // Two passes, because moving it away from one person may put it before another.
        for (int i = 0; i < 2; i++)
        {
            if (passesGiants)
            {
                foreach (var giant in Giants)
                {
                    if (giant.obj.IsAlive())
                        PassBy(giant.obj, eye, ref place, halfWidth, ref side, giant.healthHandler!.giantScale, GiantBreadth);
                }
            }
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

    /// <summary>Finds those who aren't to be covered, once in each frame.</summary>
    private static void List(SceneObject player)
    {
        if (_listed == Time.frame)
            return;
        _listed = Time.frame;
        var place = player.transform.position;
        Friends.Clear();
        LevelInfo.Instance?.getAliveObjectsInArea(place, Reach, HealthType.TYPE_FRIENDLY, Friends);
        Giants.Clear();
        LevelInfo.Instance?.getAliveObjectsInArea(place, Reach, HealthType.TYPE_HOSTILE, Giants);
        Giants.RemoveAll(static info => info.healthHandler is not { isGiant: true });
    }

    /// <summary>Whether a display is before the leader and covers him.</summary>
    public static bool CoversLeader(Vector3 place, float halfSize)
    {
        if (Fight.Instance?.player is not { } leader || Camera.main is not { } eye)
            return false;
        var way = place - leader.transform.position - Vector3.UnitY;
        return Vector3.Dot(way, eye.transform.forward) < 0 && MathF.Abs(Vector3.Dot(way, eye.transform.right)) < Width + halfSize
            && MathF.Abs(Vector3.Dot(way, eye.transform.up)) < Height + halfSize;
    }

    private static void PassBy(SceneObject person, Camera eye, ref Vector3 place, float halfWidth, ref int side, float size = 1,
        float breadth = 1)
    {
        var way = place - person.transform.position - new Vector3(0, size, 0);
        float right = Vector3.Dot(way, eye.transform.right), up = MathF.Abs(Vector3.Dot(way, eye.transform.up));
        float room = Width * size * breadth + halfWidth, share = Math.Clamp(1 + (Height * size - up) / ReturnHeight, 0, 1);
        if (share == 0 || MathF.Abs(right) >= room)
            return;
        if (side == 0)
            side = right < 0 ? -1 : 1;
        place += eye.transform.right * ((side * room - right) * share);
    }
}
