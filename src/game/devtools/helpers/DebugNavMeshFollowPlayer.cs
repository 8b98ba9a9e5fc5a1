/*
 * Sends a figure after a target to test the walkable surface. Send builds it, and enabling it
 * starts two endless routines: navnav keeps renewing the destination, attack strikes when the
 * target is near. Both depend on the agent's isStopped, which StopFor sets and resumeRunning
 * clears after a delay. Update only matches the animation, the drawn path and the facing to the
 * agent's state.
 */
using Grimsquad.Content;

namespace Grimsquad.Devtools;

/// <summary>
/// A figure that only follows the player and strikes at the air, without AI, health or pool. A line shows its path: if it gets stuck,
/// the walkable surface is at fault.
/// </summary>
public sealed class DebugNavMeshFollowPlayer : Component
{
    private const float Near = 3, Slowest = 5, Fastest = 8, Rest = 1, Above = 0.15f;

    private static readonly int PlayerInRange = Animator.Hash("PlayerInRange"),
        Attack = Animator.Hash("Attack"), Forward = Animator.Hash("Forward");

    private SceneObject target = null!;
    private Animator animator = null!;
    private Agent _agent = null!;
    private LineRenderer _way = null!;

    private bool isNear => target.IsAlive() && Vector3.Distance(target.transform.position, transform.position) < Near;

    public static DebugNavMeshFollowPlayer Send(Vector3 from, SceneObject target) => new SceneObject("Follower", follower =>
    {
        follower.transform.position = from;
        Cast.Walker(follower);
        follower.Add<Agent>(static agent => agent.speed = Chance.Range(Slowest, Fastest));
        // Comes after the walker and the agent, because Awake fetches the Animator and the Agent
        // from the same object.
        follower.Add<DebugNavMeshFollowPlayer>(added => added.target = target);
    }).Get<DebugNavMeshFollowPlayer>()!;

    protected override void Awake()
    {
        (animator, _agent) = (Get<Animator>()!, Get<Agent>()!);
        _way = new SceneObject("Way").Add<LineRenderer>(static line => (line.color, line.width) = (Palette.Spark, 0.08f));
    }

    protected override void OnEnable() => restart();

    protected override void Update()
    {
        // The share of full speed, 0 when standing. Send draws a speed of at least 5, so this
        // doesn't divide by zero.
        animator.SetFloat(Forward, _agent.velocity.Length() / _agent.speed);
        ShowWay();
        // Dropping the height keeps the figure upright when the target stands higher or lower.
        if (isNear)
            transform.forward = (target.transform.position - transform.position) with { Y = 0 };
    }

    /// <summary>
    /// The line is a scene object of its own, not part of the figure, so it has to be destroyed
    /// separately.
    /// </summary>
    protected override void OnDestroy() => SceneObject.Destroy(_way.sceneObject);

    private void restart()
    {
        animator.SetBool(PlayerInRange, true);
        animator.ResetTrigger(Attack);
        _agent.Warp(transform.position);
        StartRoutine(navnav());
        StartRoutine(attack());
        StopFor(Rest);
    }

    private IEnumerator<Wait?> navnav()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(0.2f, 0.5f));
            if (target.IsAlive() && !_agent.isStopped)
                _agent.SetDestination(target.transform.position);
        }
    }

    private IEnumerator<Wait?> attack()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(1f, 1.5f));
            if (!isNear)
                continue;
            animator.SetTrigger(Attack);
            // The wait before a strike is at least 1 second, no shorter than Rest. With a Rest of
            // 2 and strikes 1.2 seconds apart, the first resumeRunning would end the second stop
            // after only 0.8 seconds.
            StopFor(Rest);
        }
    }

    private void StopFor(float delay)
    {
        _agent.isStopped = true;
        StartRoutine(resumeRunning(delay));
    }

    private IEnumerator<Wait?> resumeRunning(float delay)
    {
        yield return Wait.Seconds(delay);
        _agent.isStopped = false;
    }

    private void ShowWay()
    {
        var corners = _agent.corners;
        // One point more than the corners, as the line begins at the figure itself. All points are
        // raised by 0.15 to keep the line above the ground.
        _way.pointCount = corners.Length + 1;
        _way.points[0] = transform.position + Vector3.UnitY * Above;
        for (int i = 0; i < corners.Length; i++)
            _way.points[i + 1] = corners[i] + Vector3.UnitY * Above;
    }
}
