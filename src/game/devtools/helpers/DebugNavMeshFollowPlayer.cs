using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Devtools;

/// <summary>
/// Somebody who only knows how to come after the player and strike at the air, without a mind, health or a pool. A line shows his way: where he gets
/// stuck, it is the ground's fault.
/// </summary>
public sealed class DebugNavMeshFollowPlayer : Component
{
    private const float Near = 3, Slowest = 5, Fastest = 8, Rest = 1, Above = 0.15f;

    private static readonly int PlayerInRange = Animator.Hash("PlayerInRange"), Attack = Animator.Hash("Attack"), Forward = Animator.Hash("Forward");

    private SceneObject _target = null!;
    private Animator _animator = null!;
    private Agent _agent = null!;
    private LineRenderer _way = null!;
    private float _nextLook, _nextAttack, _goesOnAt;

    private static float BetweenAttacks => Chance.Range(1f, 1.5f);

    public static DebugNavMeshFollowPlayer Send(Vector3 from, SceneObject target) => new SceneObject("Follower", follower =>
    {
        follower.transform.position = from;
        Cast.Walker(follower);
        follower.Add<Agent>(static agent => agent.speed = Chance.Range(Slowest, Fastest));
        follower.Add<DebugNavMeshFollowPlayer>(added => added._target = target);
    }).Get<DebugNavMeshFollowPlayer>()!;

    protected override void Awake()
    {
        (_animator, _agent) = (Get<Animator>()!, Get<Agent>()!);
        _way = new SceneObject("Way").Add<LineRenderer>(static line => (line.color, line.width) = (Palette.Spark, 0.08f));
    }

    protected override void OnEnable()
    {
        _animator.SetBool(PlayerInRange, true);
        (_agent.isStopped, _goesOnAt, _nextAttack) = (true, Time.now + Rest, Time.now + BetweenAttacks);
    }

    protected override void Update()
    {
        if (!_target.IsAlive())
            return;
        if (_agent.isStopped && Time.now > _goesOnAt)
            _agent.isStopped = false;
        if (!_agent.isStopped && Time.now > _nextLook)
        {
            _nextLook = Time.now + Chance.Range(0.2f, 0.5f);
            _agent.SetDestination(_target.transform.position);
        }
        _animator.SetFloat(Forward, _agent.velocity.Length() / _agent.speed);
        ShowWay();
        var way = _target.transform.position - transform.position;
        if (way.Length() > Near)
            return;
        transform.forward = way with { Y = 0 };
        if (Time.now < _nextAttack)
            return;
        _nextAttack = Time.now + BetweenAttacks;
        _animator.SetTrigger(Attack);
        (_agent.isStopped, _goesOnAt) = (true, Time.now + Rest);
    }

    protected override void OnDestroy() => SceneObject.Destroy(_way.sceneObject);

    private void ShowWay()
    {
        var corners = _agent.corners;
        _way.pointCount = corners.Length + 1;
        _way.points[0] = transform.position + Vector3.UnitY * Above;
        for (int i = 0; i < corners.Length; i++)
            _way.points[i + 1] = corners[i] + Vector3.UnitY * Above;
    }
}
