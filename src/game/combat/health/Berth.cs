namespace Grimsquad.Combat;

/// <summary>Keeps displays over the fight beside the people of the squad, so that they don't cover them.</summary>
internal static class Berth
{
    /// <summary>
    /// Half of a person's width and height on the screen, and the height above over which a display moves back to its place, in metres.
    /// </summary>
    private const float Width = 0.45f, Height = 1.1f, ReturnHeight = 0.5f;

    private const float Reach = 15;

    private static readonly List<ObjectInfo> Friends = [];
    private static int _listed = -1;

    /// <summary>Moves a display aside if it would cover somebody.</summary>
    /// <param name="side">The side on which it stays: 1 is right, -1 is left, 0 is none until it would cover somebody.</param>
    /// <param name="owner">The person to whom the display belongs, who may be covered.</param>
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
        // Two passes, because moving it away from one person may put it before another.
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
