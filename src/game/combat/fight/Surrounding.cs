namespace Grimsquad.Combat;

/// <summary>
/// The places around a person for the enemies who attack him, so that he and those beside him stay visible. A few strike from the inner
/// ring, at his sides. The others wait in the outer one, and step in when a place there is free. An enemy keeps its place as long as it
/// asks for it, and during a blow.
/// </summary>
public sealed class Surrounding
{
    // In seconds:
    private const float Kept = 0.6f; // for which a place is kept for an enemy that no longer asks
    private const float Blow = 1.2f; // for which it is kept for one that strikes
    private const float Blocked = 1; // for which a waiting place behind a wall isn't offered

    /// <summary>An enemy that is nearer than a place's holder by this gets the place.</summary>
    private const float MetresNearer = 1.2f;

    /// <summary>
    /// The inner ring's first and last place on each side, in degrees from the direction to the camera. Between them and the camera,
    /// enemies would cover the person, and behind him they would be hidden.
    /// </summary>
    private const float First = 55, Last = 130;

    /// <summary>Enemies only go to another place if it is nearer by this.</summary>
    private const float DegreesNearer = 30;

    /// <summary>
    /// Two people in the picture cover each other if they stand within Width metres sideways and Depth metres along the view. With
    /// <see cref="Bearable"/> of that, an enemy keeps the place that it has. Those who wait keep <see cref="Aloof"/> times as far away.
    /// </summary>
    private const float Width = 0.8f, Depth = 1.7f, Bearable = 0.7f, Aloof = 1.6f;

    /// <summary>Seated people are up to this many metres away from walkable ground.</summary>
    private const float Seat = 1;

    /// <summary>The largest angle in degrees that an enemy walks round the person in one go, so that it doesn't walk through him.</summary>
    private const float Turn = 55;

    /// <summary>Degrees and metres by which those who wait step to and fro, and how fast.</summary>
    private const float Sway = 9, Step = 0.35f, Haste = 1.3f;

    /// <summary>Metres behind the outer ring at which the rest of a crowd stands.</summary>
    private const float Behind = 1.2f;

    /// <summary>How many places the outer ring has for each place in the inner one.</summary>
    private const int Waiting = 2;

    /// <summary>How many ordinary enemies stand close enough to strike, and how many metres away the others wait.</summary>
    private const int Strikers = 4;
    private const float WaitingDistance = 3;

    private static readonly List<ObjectInfo> Friends = [];

    private readonly Place[] _inner = new Place[Strikers], _outer = new Place[Strikers * Waiting];

    public Surrounding()
    {
        int lastRow = (_inner.Length - 1) / 2;
        for (int i = 0; i < _inner.Length; i++)
            _inner[i].side = (i % 2 == 0 ? 1 : -1) * float.Lerp(First, Last, lastRow == 0 ? 0.5f : i / 2 / (float)lastRow);
        for (int i = 0; i < _outer.Length; i++)
            _outer[i].side = 360f / _outer.Length * (i + 0.5f);
    }

    /// <summary>Returns where an enemy stands or goes next.</summary>
    /// <param name="strikingDistance">Metres from the person's middle to the enemy's, from which it can strike.</param>
    public Vector3 Find(SceneObject enemy, SceneObject target, float strikingDistance)
    {
        var person = target.transform.position;
        var offset = (enemy.transform.position - person) with { Y = 0 };
        float distance = offset.Length(), heading = distance < 0.01f ? enemy.transform.heading : Headings.Of(offset);
        float front = Camera.main is { } eye ? Headings.Of(-eye.transform.forward) : 0;
        LevelInfo.Instance?.getAliveObjectsInArea(person, WaitingDistance + Depth * Aloof, HealthType.TYPE_FRIENDLY, Friends);

        int place = Take(_inner, strikingDistance, 1);
        if (place < 0 && !IsAttacked())
            place = Take(_inner, strikingDistance, 0); // his friends stand all around him, which mustn't protect him
        if (place >= 0)
        {
            Leave(_outer, enemy);
            float goal = front + _inner[place].side;
            // Between walls, it gets as near as it can.
            return IsFree(person, goal, strikingDistance) ? At(person, heading, goal, strikingDistance) : person;
        }
        place = Take(_outer, WaitingDistance, Aloof);
        if (place >= 0)
        {
            float goal = front + _outer[place].side, unrest = Time.now * Haste + goal;
            if (IsFree(person, goal, WaitingDistance))
                return At(person, heading, goal + Sway * MathF.Sin(unrest), WaitingDistance + Step * MathF.Sin(unrest * 1.7f));
            (_outer[place].holder, _outer[place].until) = (null, Time.now + Blocked);
        }
        return distance > WaitingDistance + Behind ? enemy.transform.position : At(person, heading, heading, WaitingDistance + Behind);

        // Takes the nearest place that is free or whose holder is farther away, and returns its number, or -1. The room is the share of
        // Width and Depth by which it keeps from the person's friends.
        int Take(Place[] ring, float reach, float room)
        {
            int best = -1;
            float least = float.MaxValue;
            for (int i = 0; i < ring.Length; i++)
            {
                ref var place = ref ring[i];
                bool isOwn = place.holder == enemy;
                if (!isOwn && Time.now < place.until && (place.holder == null || distance > place.distance - MetresNearer))
                    continue;
                float way = MathF.Abs(Headings.Between(heading, front + place.side)) - (isOwn ? DegreesNearer : 0);
                var spot = person + Headings.ToDirection(front + place.side) * reach;
                if (way < least && (room == 0 || !Covers(spot, target, front, isOwn ? room * Bearable : room)))
                    (best, least) = (i, way);
            }
            Leave(ring, enemy);
            if (best >= 0)
                (ring[best].holder, ring[best].distance, ring[best].until) = (enemy, distance, Time.now + Kept);
            return best;
        }
    }

    /// <summary>Keeps an enemy's place while it strikes and doesn't ask.</summary>
    public void KeepFor(SceneObject enemy)
    {
        foreach (ref var place in _inner.AsSpan())
        {
            if (place.holder == enemy)
                place.until = Time.now + Blow;
        }
    }

    /// <summary>Whether an enemy has a place in the inner ring.</summary>
    private bool IsAttacked()
    {
        foreach (ref var place in _inner.AsSpan())
        {
            if (place.holder != null && Time.now < place.until)
                return true;
        }
        return false;
    }

    /// <summary>Whether somebody at a place would cover one of the target's friends in the picture, or be covered by him.</summary>
    private static bool Covers(Vector3 place, SceneObject target, float front, float share)
    {
        var view = Headings.ToDirection(front);
        foreach (var friend in Friends)
        {
            var way = (place - friend.obj.transform.position) with { Y = 0 };
            float depth = Vector3.Dot(way, view) / (Depth * share), aside = (way.X * view.Z - way.Z * view.X) / (Width * share);
            if (friend.obj != target && depth * depth + aside * aside < 1)
                return true;
        }
        return false;
    }

    private static bool IsFree(Vector3 person, float heading, float distance)
    {
        var place = person + Headings.ToDirection(heading) * distance;
        return !Navigation.Raycast(place, person, out var end) || Vector3.DistanceSquared(end, person) < Seat * Seat;
    }

    private static Vector3 At(Vector3 person, float from, float heading, float distance) =>
        person + Headings.ToDirection(Headings.Towards(from, heading, Turn)) * distance;

    private static void Leave(Place[] ring, SceneObject enemy)
    {
        foreach (ref var place in ring.AsSpan())
        {
            if (place.holder == enemy)
                (place.holder, place.until) = (null, 0);
        }
    }

    private struct Place
    {
        /// <summary>Degrees from the direction to the camera.</summary>
        public float side;
        public SceneObject? holder;

        /// <summary>Metres from the holder to the person, when it last asked.</summary>
        public float distance;
        public float until;
    }
}
