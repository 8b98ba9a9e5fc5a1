/*
 * Drives agents over a baked surface by advancing the world's frames, then checks where they end
 * up. Each test bakes the surface first, from blocks or from colliders in the scene, then adds
 * agents, gives them destinations and lets time run. The crowd tests share one scenario, sixty
 * agents sent through a door, and read its positions, its repeatability or its allocations.
 */
namespace Grimsquad.Tests.NavigationTests;

public class AgentTests : WorldFixture
{
    private static readonly Block Ground = new(new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60));

    [Fact]
    public void AnAgentWalksAroundAWallAndStopsShortOfItsDestination()
    {
        Navigation.Bake([Ground, Wall(0, 0, 10, 1)]);
        var agent = AddAgent(new Vector3(0, 0, -5));
        agent.stoppingDistance = 1;
        agent.SetDestination(new Vector3(0, 0, 5));
        RunFrames(2);

        Assert.Equal(PathStatus.Complete, agent.pathStatus);
        // The straight line is 10 long but the wall blocks it. Round a corner at (5.4, 0.9) the
        // way is about 6.8 + 1.8 + 6.8 = 15.4, less what two frames have covered.
        Assert.InRange(agent.remainingDistance, 13, 16);
        RunSeconds(6);
        Assert.Equal(1, Vector3.Distance(agent.transform.position, new Vector3(0, 0, 5)), 0.1f);
        Assert.Equal(0, agent.velocity.Length(), 0.1f);
    }

    [Fact]
    public void AnAgentObeysItsOwner()
    {
        Navigation.Bake([Ground]);
        var agent = AddAgent(Vector3.Zero);
        agent.SetDestination(new Vector3(20, 0, 0));
        // Set after the destination, so it must count for a walk already begun. Two seconds at 2
        // give at most 4, and the lower limit of 3 leaves room for gathering speed.
        agent.speed = 2;
        RunSeconds(2);
        Assert.InRange(agent.transform.position.X, 3, 4);
        Assert.Equal(90, agent.transform.heading, 3f); // turns ease out

        agent.isStopped = true;
        RunSeconds(1);
        // Taken a second after the stop, so that slowing down is over before the position is
        // compared.
        var rest = agent.transform.position;
        RunSeconds(1);
        Assert.Equal(rest, agent.transform.position);

        agent.isStopped = false;
        agent.Warp(new Vector3(0, 0, 10));
        RunSeconds(1);
        Assert.Equal(new Vector3(0, 0, 10), agent.transform.position);
        // A warp also replaces the destination; otherwise the agent would walk on to (20, 0, 0).
        Assert.Equal(agent.transform.position, agent.destination);

        agent.SetDestination(new Vector3(20, 0, 10));
        agent.enabled = false;
        agent.transform.position = new Vector3(0, 0, -10);
        RunSeconds(1);
        Assert.Equal(new Vector3(0, 0, -10), agent.transform.position);
        agent.enabled = true;
        // The destination survives being disabled, and the way is planned from the new place:
        // about 28.3 long, so 15 seconds at speed 2 just suffice.
        RunSeconds(15);
        Assert.Equal(new Vector3(20, 0, 10), agent.transform.position, Near);
    }

    [Fact]
    public void ACrowdGetsThroughADoorWithoutTreadingOnEachOther()
    {
        var crowd = HuntThroughDoor(seconds: 40);

        // The wall's far face is at z = 0.5, so this demands that the whole crowd has passed.
        Assert.All(crowd, agent => Assert.InRange(agent.transform.position.Z, 0.5f, 20));
        foreach (var agent in crowd)
        {
            float nearest = crowd.Where(other => other != agent)
                .Min(other => Vector3.Distance(other.transform.position, agent.transform.position));
            Assert.InRange(nearest, 0.6f, 5);
        }
        Assert.InRange(crowd.Average(agent => agent.velocity.Length()), 0, 0.3f);
    }

    [Fact]
    public void TheSameStartGivesTheSameWalks()
    {
        var first = HuntThroughDoor(seconds: 5).Select(agent => agent.transform.position).ToArray();
        World.Reset();
        Assert.Equal(first, HuntThroughDoor(seconds: 5).Select(agent => agent.transform.position));
    }

    [Fact]
    public void AQuietFrameAllocatesNothing()
    {
        var crowd = HuntThroughDoor(seconds: 10);
        // The crowd is made outside the measured call. The goal shifts by 0.05 each frame, so new
        // destinations are covered too.
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 60; i++)
            {
                foreach (var agent in crowd)
                    agent.SetDestination(new Vector3(i * 0.05f, 0, 8));
                World.Frame(1 / 60f);
            }
        }));
    }

    [Fact]
    public void TheSurfaceIsBakedFromColliders()
    {
        AddBox("Ground", new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40));
        AddBox("House", new Vector3(10, 1, 0), new Vector3(4, 2, 4));
        AddBox("Ghost", new Vector3(0, 1, 10), new Vector3(4, 2, 4)).sceneObject.layer = 5;
        // The mark sits on the parent, while the collider is on the child.
        var lake = new SceneObject("Lake", o => o.Add<NotWalkable>());
        AddBox("Water", new Vector3(-10, -0.5f, 0), new Vector3(4, 1, 4)).transform.SetParent(lake.transform);
        AddAgent(new Vector3(0, 0, -10)).sceneObject.Add<CapsuleCollider>();
        Navigation.Bake(~(1 << 5));

        Assert.False(Navigation.TryNearest(new Vector3(10, 0, 0), 1, out _));
        Assert.False(Navigation.TryNearest(new Vector3(-10, 0, 0), 1, out _));
        Assert.True(Navigation.TryNearest(new Vector3(0, 0, 10), 0, out _));
        Assert.True(Navigation.TryNearest(new Vector3(0, 0, -10), 0, out _));
        Assert.True(Navigation.Raycast(Vector3.Zero, new Vector3(15, 0, 0), out var hit));
        // The house begins at x = 8, and the surface keeps 0.4 away from it: 7.6.
        Assert.Equal(new Vector3(7.6f, 0, 0), hit, Near);
    }

    private static Agent[] HuntThroughDoor(float seconds)
    {
        // The walls end at x = -1 and x = 1, leaving a door 2 wide, and reach past the ground's
        // edges so that there is no other way.
        Navigation.Bake([Ground, Wall(-16, 0, 30, 1), Wall(16, 0, 30, 1)]);
        // Six rows of ten: x runs from -5 to 4, and the whole-number division puts the rows at z =
        // -4 to -9.
        var crowd = Enumerable.Range(0, 60).Select(i => AddAgent(new Vector3(i % 10 - 5, 0, -4 - i / 10))).ToArray();
        crowd[7].radius = 0.68f;
        foreach (var agent in crowd)
            agent.SetDestination(new Vector3(0, 0, 8));
        RunSeconds(seconds);
        return crowd;
    }

    private static Agent AddAgent(Vector3 position) => new SceneObject("Agent", o =>
    {
        o.transform.position = position;
        o.Add<Agent>();
    }).Get<Agent>()!;

    private static BoxCollider AddBox(string name, Vector3 center, Vector3 size) => new SceneObject(name, o =>
    {
        o.transform.position = center;
        o.Add<BoxCollider>(box => box.size = size);
    }).Get<BoxCollider>()!;

    private static Block Wall(float x, float z, float width, float depth) => new(new Vector3(x, 2, z), new Vector3(width, 4, depth));

    private static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.1f;
}
