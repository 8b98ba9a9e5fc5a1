/*
 * Moves the agents in short steps of time. In each step, Advance renews some paths, copies every
 * agent to the walker with the same index, bends and limits the velocities of walkers that are
 * near each other, moves them, and has Place put the result back on the surface. The order
 * matters: velocities are settled before positions change, and overlaps are pushed apart before
 * the surface has the last word. Agents and walkers are matched by index, so the list must not
 * change during a step.
 */
namespace Grimsquad.Platform;

/// <summary>Moves all agents together, so that they keep apart.</summary>
internal sealed class Crowd
{
    /// <summary>How far from the surface an agent may stand and still find back to it.</summary>
    public const float Reach = 2;

    private const float LongestStep = 0.04f;
    /// <summary>
    /// The gap between the edges of two walkers up to which they take notice of each other.
    /// </summary>
    private const float View = 0.6f;
    /// <summary>
    /// The gap divided by this is the speed at which two walkers may still approach: 0.3 m allows 2
    /// m/s.
    /// </summary>
    private const float Caution = 0.15f;
    /// <summary>
    /// Once the searches of a step have done this much work, no other is started; a running one is
    /// finished.
    /// </summary>
    private const int WorkAStep = 4000;
    private const int RethinkAfter = 60;

    private readonly List<Agent> _agents = [];
    private Walker[] _walkers = new Walker[64];
    private readonly NeighbourFinder _neighbours = new();
    /// <summary>
    /// The agent with which RefreshPaths goes on in the next step, so that the end of the list gets
    /// its turn too.
    /// </summary>
    private int _turn;
    private int _step;

    /// <summary>
    /// An agent as seen from above: the Y of these vectors is the world's z.
    /// </summary>
    internal struct Walker
    {
        public Vector2 position;
        public Vector2 velocity;
        public Vector2 wanted;
        public Vector2 direction;
        public Vector2 aside;
        public float radius;
    }

    public void Add(Agent agent) => _agents.Add(agent);
    public void Remove(Agent agent) => _agents.Remove(agent);

    public void Step(float seconds)
    {
        if (_agents.Count == 0 || seconds <= 0)
            return;
        // 0.1 s becomes three steps of 0.033 s.
        int steps = (int)MathF.Ceiling(seconds / LongestStep);
        for (int i = 0; i < steps; i++)
            Advance(seconds / steps);
    }

    private void Advance(float seconds)
    {
        _step++;
        if (_walkers.Length < _agents.Count)
            _walkers = new Walker[_agents.Count * 2];
        var walkers = _walkers.AsSpan(0, _agents.Count);
        RefreshPaths();
        for (int i = 0; i < walkers.Length; i++)
            Aim(_agents[i], ref walkers[i], i);
        var pairs = _neighbours.Find(walkers, View);
        foreach (var pair in pairs) Sidestep(ref walkers[pair.a], ref walkers[pair.b]);
        for (int i = 0; i < walkers.Length; i++)
        {
            ref var w = ref walkers[i];
            var wanted = w.wanted;
            if (w.aside != Vector2.Zero)
            {
                float l = w.wanted.Length();
                wanted += w.aside * l;
                float n = wanted.Length();
                // Stepping aside changes the direction but doesn't make a walker faster than it
                // wanted to be.
                if (n > l) wanted *= l / n;
            }
            var change = wanted - w.velocity;
            float most = _agents[i].acceleration * seconds, length = change.Length();
            // An acceleration of 8 changes the velocity by at most 0.32 m/s in a step of 0.04 s.
            w.velocity += length > most ? change * (most / length) : change;
        }
        // Correcting one pair can upset another that was already done, hence the second round.
        for (int k = 0; k < 2; k++)
            foreach (var pair in pairs) HoldBack(ref walkers[pair.a], ref walkers[pair.b]);
        for (int i = 0; i < walkers.Length; i++) walkers[i].position += walkers[i].velocity * seconds;
        for (int k = 0; k < 2; k++)
            foreach (var pair in pairs) PushApart(ref walkers[pair.a], ref walkers[pair.b]);
        for (int i = 0; i < walkers.Length; i++) Place(_agents[i], walkers[i], seconds);
    }

    void RefreshPaths()
    {
        var surface = Navigation.surface;
        int limit = surface.pathWork + WorkAStep;
        for (int n = 0; n < _agents.Count && surface.pathWork < limit; n++)
        {
            if (_turn >= _agents.Count) _turn = 0;
            var agent = _agents[_turn++];
            if (agent.spot.slab < 0 || !agent.hasDestination) continue;
            // A found path is searched again after some steps. An agent whose search found nothing
            // waits until its path is marked as stale.
            if (!agent.isPathStale && (!agent.hasPath || _step - agent.pathAge < RethinkAfter)) continue;
            agent.pathStatus = surface.FindPath(agent.transform.position, agent.destination, agent.path);
            // Corner 0 is the start itself. An empty path gives 0, which keeps the index valid for
            // Agent.corners.
            agent.nextCorner = Math.Min(1, agent.path.Count);
            agent.isPathStale = false;
            agent.pathAge = _step;
        }
    }

    void Aim(Agent agent, ref Walker w, int index)
    {
        var position = agent.transform.position;
        // Place records where it put the agent, so a difference means that other code has moved it
        // and its spot is outdated.
        if (position != agent.lastPosition) agent.Land();
        w.position = new(position.X, position.Z);
        w.velocity = new(agent.velocity.X, agent.velocity.Z);
        w.radius = agent.radius;
        // Walkers are reused, so old values must go. The returns below then leave a wanted
        // velocity of zero, which brakes the agent.
        w.wanted = w.direction = w.aside = default;
        if (agent.isStopped || !agent.hasPath || agent.spot.slab < 0) return;
        var path = agent.path;
        var surface = Navigation.surface;
        while (agent.nextCorner < path.Count - 1)
        {
            var c = path[agent.nextCorner]; 
            bool near = Vector2.DistanceSquared(new(c.X, c.Z), w.position) < 0.04f;
            // A corner also counts as passed when the one after it is in sight. The index spreads
            // these raycasts over eight steps.
            if (!near && ((_step + index) & 7) == 0) near = !surface.Raycast(agent.spot, path[agent.nextCorner + 1], out _);
            if (!near) break;
            agent.nextCorner++;
        }
        var next = path[agent.nextCorner];
        // The way to the next corner may be blocked after the agent was pushed aside; RefreshPaths
        // sees the mark in the next step.
        if (((_step + index) & 15) == 3 && surface.Raycast(agent.spot, next, out _)) agent.isPathStale = true;
        var way = new Vector2(next.X, next.Z) - w.position;
        float distance = way.Length();
        float speed = agent.speed;
        if (agent.nextCorner == path.Count - 1)
        {
            float left = distance - agent.stoppingDistance;
            if (left <= 0.01f) return;
            // The speed from which it can just brake in the distance left: with an acceleration of
            // 8 and 0.25 m to go, 2 m/s.
            speed = Math.Min(speed, MathF.Sqrt(2 * agent.acceleration * left));
        }
        if (distance < 1e-4f) return;
        w.direction = way / distance;
        w.wanted = w.direction * speed;
    }

    static void Sidestep(ref Walker a, ref Walker b)
    {
        var offset = b.position - a.position;
        float d = offset.Length();
        if (d < 1e-4f) return;
        var n = offset / d;
        Dodge(ref a, n, b.velocity, d); Dodge(ref b, -n, a.velocity, d);
    }
    static void Dodge(ref Walker w, Vector2 n, Vector2 other, float d)
    {
        float ahead = Vector2.Dot(w.direction, n);
        // Neighbours more than 60 degrees off the direction are ignored. A walker that wants to
        // stand has no direction, gets 0 here and doesn't dodge.
        if (ahead < 0.5f) return;
        // About 1 for a standing neighbour, 0 for one that keeps pace, and more than 1 for one
        // that comes closer.
        float slower = 1 - Vector2.Dot(other, w.direction) / (w.wanted.Length() + 1e-3f);
        if (slower <= 0.1f) return;
        var side = new Vector2(-w.direction.Y, w.direction.X);
        // It dodges away from the neighbour's side. One straight ahead counts as being on the same
        // hand for both, so two that meet head-on turn to opposite sides of their line.
        w.aside -= side * (Vector2.Dot(side, n) >= 0 ? 1 : -1) * Math.Min(slower, 1) * ahead * 0.6f;
    }
    static void HoldBack(ref Walker a, ref Walker b)
    {
        var offset = b.position - a.position;
        float d = offset.Length();
        if (d < 1e-4f) return;
        var n = offset / d;
        float va = Vector2.Dot(a.velocity, n), vb = -Vector2.Dot(b.velocity, n);
        float excess = va + vb - Math.Max(0, d - a.radius - b.radius) / Caution;
        if (excess <= 0) return;
        // Only those that approach are slowed, by their share. At 2 and 1 m/s with 2 allowed, the
        // excess of 1 is split into 2/3 and 1/3. A positive excess implies a positive sum.
        float wa = Math.Max(0, va), wb = Math.Max(0, vb), sum = wa + wb;
        a.velocity -= n * (excess * wa / sum); b.velocity += n * (excess * wb / sum);
    }
    static void PushApart(ref Walker a, ref Walker b)
    {
        var offset = b.position - a.position;
        float d2 = offset.LengthSquared(), r = a.radius + b.radius;
        if (d2 >= r * r) return;
        float d = MathF.Sqrt(d2);
        var n = d < 1e-4f ? Vector2.UnitX : offset / d;
        // Both together undo 80% of the overlap: of 0.1 m, 0.02 m remains for the next round.
        var push = n * ((r - d) * 0.4f);
        a.position -= push; b.position += push;
    }
    void Place(Agent agent, in Walker w, float seconds)
    {
        if (agent.spot.slab < 0) return;
        var before = new Vector2(agent.spot.point.X, agent.spot.point.Z);
        if (w.position == before) { agent.velocity = default; return; }
        agent.spot = Navigation.surface.Slide(agent.spot, w.position);
        var p = agent.spot.point;
        var moved = new Vector2(p.X, p.Z) - before;
        var v = w.velocity;
        float planned = v.LengthSquared() * seconds;
        // Keeps the share of the velocity that the surface let through: half the planned way
        // halves it. The clamp stops a neighbour's push from adding speed.
        if (planned > 0) v *= Math.Clamp(Vector2.Dot(moved, v) / planned, 0, 1);
        agent.velocity = new(v.X, 0, v.Y);
        agent.transform.position = agent.lastPosition = p;
        // Below 0.2 m/s the heading is kept, as small shoves would make it jitter.
        if (agent.turnSpeed > 0 && v.LengthSquared() > 0.04f)
            agent.transform.heading = Headings.Towards(agent.transform.heading, Headings.Of(agent.velocity), agent.turnSpeed * seconds);
    }
}
