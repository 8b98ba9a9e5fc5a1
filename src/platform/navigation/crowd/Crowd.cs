namespace Grimsquad.Platform;

/// <summary>Moves all agents together, so that they can avoid each other.</summary>
internal sealed class Crowd
{
    /// <summary>How far off the surface an agent can be and still return to it, in metres.</summary>
    public const float Reach = 2;

    private const float LongestStep = 0.04f;

    /// <summary>Agents react to each other if the gap between them is smaller than this, in metres.</summary>
    private const float ReactionGap = 0.6f;

    /// <summary>The amount of path finding in one step; the rest is postponed to later steps.</summary>
    private const int WorkPerStep = 6000;

    /// <summary>The number of steps after which a route is recalculated, since a shorter one may have opened.</summary>
    private const int RouteLife = 60;

    /// <summary>
    /// How much an agent that waits at a corner adds to the corner's jam per second; below, the share of a jam that remains after a second.
    /// </summary>
    private const float JamPerSecond = 2;
    private const float JamLeft = 0.75f;

    private readonly List<Agent> _agents = [];
    private readonly NeighbourFinder _neighbours = new();
    private Walker[] _walkers = [];
    private int _step;
    private int _turn;

    public void Add(Agent agent)
    {
        // An empty crowd resets its counters, so that a mission doesn't depend on earlier ones.
        if (_agents.Count == 0)
            _step = _turn = 0;
        agent.cornerDistance = _agents.Count * 0.618f % 1 * 0.5f;
        _agents.Add(agent);
    }

    public void Remove(Agent agent) => _agents.Remove(agent);

    /// <summary>Moves all agents to a new surface.</summary>
    public void Resettle()
    {
        foreach (var agent in _agents)
        {
            agent.route.Clear();
            agent.FindSpot();
        }
    }

    public void Step(float seconds)
    {
        int steps = (int)MathF.Ceiling(seconds / LongestStep);
        for (int i = 0; i < steps; i++)
            Advance(seconds / steps);
    }

    private void Advance(float seconds)
    {
        if (_agents.Count == 0)
            return;
        _step++;
        FindRoutes();
        if (_walkers.Length < _agents.Count)
            _walkers = new Walker[_agents.Count * 2];
        var walkers = _walkers.AsSpan(0, _agents.Count);
        for (int i = 0; i < walkers.Length; i++)
        {
            FollowRoute(_agents[i], i);
            walkers[i] = _agents[i].SetOut();
        }
        NoteJams(walkers, seconds);

        var pairs = _neighbours.Find(walkers, ReactionGap);
        foreach (ref readonly var pair in pairs)
            Walker.Evade(ref walkers[pair.a], ref walkers[pair.b], pair.direction);
        for (int i = 0; i < walkers.Length; i++)
            walkers[i].Accelerate(_agents[i].acceleration * seconds);
        for (int round = 0; round < 2; round++)
        {
            foreach (ref readonly var pair in pairs)
                Walker.HoldBack(ref walkers[pair.a], ref walkers[pair.b], pair.direction, pair.gap);
        }
        foreach (ref var walker in walkers)
            walker.position += walker.velocity * seconds;
        for (int round = 0; round < 3; round++)
        {
            foreach (ref readonly var pair in pairs)
                Walker.Part(ref walkers[pair.a], ref walkers[pair.b]);
        }
        for (int i = 0; i < walkers.Length; i++)
            _agents[i].Arrive(walkers[i], seconds);
    }

    /// <summary>Finds routes for the agents that need one, in turn, until the step's work is used up.</summary>
    private void FindRoutes()
    {
        var surface = Navigation.surface;
        if (_step % (RouteLife / 2) == 0)
            surface.ForgetWays();
        long enough = surface.pathWork + WorkPerStep;
        for (int i = 0; i < _agents.Count && surface.pathWork < enough; i++)
        {
            _turn = (_turn + 1) % _agents.Count;
            var agent = _agents[_turn];
            if (!agent.hasDestination || agent.spot.slab < 0)
                continue;
            bool isOld = !agent.route.isOnLastLeg && _step - agent.routedAt >= RouteLife;
            bool isKept = !isOld && !agent.isLost
                && (!agent.needsRoute || surface.TryExtend(agent.spot, agent.destination, agent.route));
            agent.needsRoute = agent.isLost = false;
            if (isKept)
                continue;
            surface.FindRoute(agent.spot, agent.destination, agent.cornerDistance, agent.route);
            agent.routedAt = _step;
        }
    }

    /// <summary>
    /// Advances to the next part of the route once it is visible. Checks often near a turn and otherwise every eighth step.
    /// </summary>
    private void FollowRoute(Agent agent, int index)
    {
        var route = agent.route;
        if (route.isEmpty || agent.spot.slab < 0)
            return;
        var surface = Navigation.surface;
        bool looksUp = (_step + index) % 8 == 0;
        while (!route.isOnLastLeg
            && (looksUp || Vector3.DistanceSquared(agent.spot.point, route.next) < 0.25f)
            && !surface.Raycast(agent.spot, route.afterNext, out _))
            route.Advance();
        if (looksUp && surface.Raycast(agent.spot, route.next, out _))
            agent.isLost = true;
    }

    private void NoteJams(ReadOnlySpan<Walker> walkers, float seconds)
    {
        var jams = Navigation.surface.jams;
        float left = MathF.Pow(JamLeft, seconds);
        foreach (ref float jam in jams.AsSpan())
            jam *= left;
        for (int i = 0; i < walkers.Length; i++)
        {
            if (walkers[i].isHeldUp && _agents[i].route.nextCorner >= 0)
                jams[_agents[i].route.nextCorner] += JamPerSecond * seconds;
        }
    }
}
