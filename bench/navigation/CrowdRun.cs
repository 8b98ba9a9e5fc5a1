/*
 * Bakes the city's blocks into a fresh world, places a number of agents and sends them all after a
 * target that moves on at fixed steps. The time of a step is recorded as it runs, and the state of
 * the crowd is judged after the last one. The places and targets come ready from CityWork, so
 * crowds of different sizes share the same route and their first agents.
 */
using System.Diagnostics;

namespace Grimsquad.Bench;

/// <summary>Has a crowd hunt a target that walks through the city, for ten seconds.</summary>
internal static class CrowdRun
{
    private const int Steps = 600;
    /// <summary>
    /// A new target every quarter of a second gives 600 / 15 = 40 of them.
    /// </summary>
    private const int StepsPerTarget = 15;

    /// <summary>How many places the target walks to.</summary>
    public const int Targets = Steps / StepsPerTarget;

    public static object[] RunAll(CityGrid map, CityWork work)
    {
        // The result is thrown away: this run takes the cost of compiling the code on first use.
        Run(map, work, 100);
        return [Run(map, work, 300), Run(map, work, 1000)];
    }

    private static object Run(CityGrid map, CityWork work, int count)
    {
        World.Reset();
        Navigation.Bake(map.ToBlocks());
        var agents = work.agents.Take(count).Select(Place).ToArray();
        var before = new Vector3[agents.Length];
        var times = new double[Steps];
        for (int step = 0; step < Steps; step++)
        {
            // Remembers where the agents stood two seconds before the end, to tell later who has
            // stopped moving.
            if (step == Steps - 120)
                before = agents.Select(agent => agent.transform.position).ToArray();
            // The clock includes handing out new destinations. That happens in 40 of 600 steps,
            // more than one in a hundred, so it can show in the 99th percentile.
            long start = Stopwatch.GetTimestamp();
            if (step % StepsPerTarget == 0)
            {
                foreach (var agent in agents)
                    agent.SetDestination(work.targets[step / StepsPerTarget]);
            }
            World.Frame(1 / 60f);
            times[step] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        var target = work.targets[(Steps - 1) / StepsPerTarget];
        var ends = agents.Select(agent => agent.transform.position).ToArray();
        // An agent has stalled if it is over 15 m from the target and ended within 1 m of where it
        // was two seconds earlier. One that waits in the crowd near the target isn't counted.
        return new
        {
            agents = count,
            step_ms_median = Statistics.Median(times),
            step_ms_p99 = Statistics.Percentile(times, 99),
            step_ms_mean = times.Average(),
            end_distance_m = ends.Average(end => Vector3.Distance(end, target)),
            unrouted_share = Share(i => agents[i].pathStatus != PathStatus.Complete || agents[i].destination != target),
            stalled_share = Share(i => Vector3.Distance(ends[i], target) > 15 && Vector3.Distance(ends[i], before[i]) < 1),
            overlap_share = Share(i => ends.Where((end, j) => j != i && Vector3.Distance(end, ends[i]) < 0.64f).Any()),
            in_blocked = ends.Count(map.IsBlocked),
        };

        double Share(Func<int, bool> holds) => (double)Enumerable.Range(0, agents.Length).Count(holds) / agents.Length;
    }

    private static Agent Place(Vector3 position)
    {
        Agent agent = null!;
        // The position is set before the agent is added, so that it starts on its place.
        new SceneObject("Hunter", hunter =>
        {
            hunter.transform.position = position;
            agent = hunter.Add<Agent>();
        });
        return agent;
    }
}
