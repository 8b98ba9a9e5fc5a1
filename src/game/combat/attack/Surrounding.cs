namespace Grimsquad.Combat;

/// <summary>
/// The places around a person for the enemies who attack him, so that he stays visible among them. A few strike from the inner ring. The
/// others wait in the outer one, and step in when a place there is free. An enemy keeps its place as long as it asks for it.
/// </summary>
public sealed class Surrounding
{
    /// <summary>
    /// Seconds for which a place is kept for an enemy that no longer asks, and for which a waiting place behind a wall isn't offered.
    /// </summary>
    private const float Kept = 0.6f, Blocked = 1;

    /// <summary>An enemy that is this many metres nearer than a place's holder gets the place.</summary>
    private const float Nearer = 1.2f;

    /// <summary>
    /// The angle in degrees between the person and the camera without places in the inner ring, since enemies there would cover him.
    /// </summary>
    private const float View = 110;

    /// <summary>The largest angle in degrees that an enemy walks round the person in one go, so that it doesn't walk through him.</summary>
    private const float Turn = 55;

    /// <summary>Degrees and metres by which those who wait step to and fro, and how fast.</summary>
    private const float Sway = 9, Step = 0.35f, Haste = 1.3f;

    /// <summary>Metres behind the outer ring at which the rest of a crowd stands.</summary>
    private const float Behind = 1.2f;

    /// <summary>How many places the outer ring has for each place in the inner one.</summary>
    private const int Waiting = 2;

    private readonly float _waitingDistance = SWRVE.GetResourceAttribute("Surrounding", "WaitingDistance", 3f);
    private readonly Place[] _inner = new Place[SWRVE.GetResourceAttribute("Surrounding", "Strikers", 4)];
    private readonly Place[] _outer;

    public Surrounding() => _outer = new Place[_inner.Length * Waiting];

    /// <summary>Returns where an enemy stands or goes next.</summary>
    /// <param name="strikingDistance">Metres from the person's middle to the enemy's, from which it can strike.</param>
    public Vector3 Find(SceneObject enemy, Vector3 person, float strikingDistance)
    {
        var offset = (enemy.transform.position - person) with { Y = 0 };
        float distance = offset.Length(), heading = distance < 0.01f ? enemy.transform.heading : Headings.Of(offset);
        float front = Camera.main is { } eye ? Headings.Of(-eye.transform.forward) : 0;

        float first = front + View / 2, between = (360 - View) / Math.Max(1, _inner.Length - 1);
        int place = Take(_inner, enemy, distance, heading, first, between);
        if (place >= 0)
        {
            Leave(_outer, enemy);
            float goal = first + place * between;
            // Between walls, it gets as near as it can.
            return IsFree(person, goal, strikingDistance) ? At(person, heading, goal, strikingDistance) : person;
        }
        between = 360f / _outer.Length;
        first = front + between / 2;
        place = Take(_outer, enemy, distance, heading, first, between);
        if (place >= 0)
        {
            float goal = first + place * between, unrest = Time.now * Haste + goal;
            if (IsFree(person, goal, _waitingDistance))
                return At(person, heading, goal + Sway * MathF.Sin(unrest), _waitingDistance + Step * MathF.Sin(unrest * 1.7f));
            _outer[place] = new Place { until = Time.now + Blocked };
        }
        return distance > _waitingDistance + Behind ? enemy.transform.position : At(person, heading, heading, _waitingDistance + Behind);
    }

    private static bool IsFree(Vector3 person, float heading, float distance) =>
        !Navigation.Raycast(person, person + Headings.ToDirection(heading) * distance, out _);

    private static Vector3 At(Vector3 person, float from, float heading, float distance) =>
        person + Headings.ToDirection(Headings.Towards(from, heading, Turn)) * distance;

    /// <summary>Takes the nearest place that is free or whose holder is farther away.</summary>
    /// <returns>Its number, or -1.</returns>
    private static int Take(Place[] ring, SceneObject enemy, float distance, float heading, float first, float between)
    {
        int best = -1;
        float least = float.MaxValue;
        for (int i = 0; i < ring.Length; i++)
        {
            ref var place = ref ring[i];
            bool isOwn = place.holder == enemy;
            if (!isOwn && Time.now < place.until && (place.holder == null || distance > place.distance - Nearer))
                continue;
            float way = MathF.Abs(Headings.Between(heading, first + i * between)) - (isOwn ? between / 2 : 0);
            if (way < least)
                (best, least) = (i, way);
        }
        Leave(ring, enemy);
        if (best >= 0)
            ring[best] = new Place { holder = enemy, distance = distance, until = Time.now + Kept };
        return best;
    }

    private static void Leave(Place[] ring, SceneObject enemy)
    {
        foreach (ref var place in ring.AsSpan())
        {
            if (place.holder == enemy)
                place = default;
        }
    }

    private struct Place
    {
        public SceneObject? holder;

        /// <summary>Metres from the holder to the person, when it last asked.</summary>
        public float distance;
        public float until;
    }
}
