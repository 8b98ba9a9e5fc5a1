using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// Gets the player out of a throng. When he pushes on and gets nowhere, he shoulders aside the enemies in his way, and squeezes past those
/// who can't give way. They close the gap behind him, so he can't stay in it.
/// </summary>
public sealed class CrowdPusher : Component
{
    private const float HeldSpeedShare = 0.5f; // the share of the player's speed below which he counts as held up
    private const float HeldSeconds = 0.2f; // after which he pushes
    private const float HeldSecondsWhileStriking = 0.8f; // the same while he strikes at a few enemies

    /// <summary>For his speed, because the enemies push him to and fro.</summary>
    private const float AveragingSeconds = 0.12f;

    private const float ShoveSeconds = 0.7f;

    /// <summary>Metres behind his side at which enemies still hold him up, such as when he slides along a wall.</summary>
    private const float Abreast = 0.3f;

    private const float Bulk = 0.4f, Touch = 0.65f, Reach = 2.6f, Width = 1.3f;

    /// <summary>Metres a second by which enemies are pushed aside, and the share of it by which they are pushed ahead.</summary>
    private const float Pace = 3, Along = 0.6f;

    /// <summary>Seconds of a push with one shoulder, and the angles in degrees by which he leans and twists.</summary>
    private const float ThrustSeconds = 0.35f, Lean = 18, Twist = 35;

    /// <summary>Seconds for which pushed enemies can't attack.</summary>
    private const float ReelSeconds = 0.9f;

    private static readonly int GotHit = Animator.Hash("GotHit");

    public AudioSourceAndClips? thrustSound;

    private readonly List<ObjectInfo> _near = [];
    private ThirdPersonCharacter _character = null!;
    private TapToMove? _walk;
    private Body _body = null!;
    private Figure? _figure;
    private Vector3 _from, _pace;
    private float _held, _ends, _nextThrust;
    private int _thrusts, _lastSound = -1;

    /// <summary>Whether he is pushing now. Meanwhile not even his own blows hold him in place.</summary>
    public bool isPushing => Time.now < _ends;

    protected override void Awake()
    {
        _character = Get<ThirdPersonCharacter>()!;
        _walk = Get<TapToMove>();
        _body = Get<Body>()!;
        _figure = Get<Figure>();
    }

    protected override void FixedUpdate()
    {
        bool isStriking = _walk is { isHeld: true };
        var way = isStriking ? _walk!.wish : UnitVector.Of(_character.GetCurrentMovement());
        _pace += ((transform.position - _from) / Time.delta - _pace) * (Time.delta / AveragingSeconds);
        _from = transform.position;
        if (isPushing)
        {
            if (way != Vector3.Zero)
                PartThem(way, Time.now >= _nextThrust);
            return;
        }
        // Enemies block him again only when he stands in none of them, or the physics would throw him out.
        if (_body.passes != 0 && !IsAmongThem())
            _body.passes = 0;
        // A change of direction slows him down for a moment, which doesn't restart the wait.
        bool isSlow = way != Vector3.Zero && _pace.Length() < HeldSpeedShare * _character.MovementSpeed * _character.m_MoveSpeedMultiplier;
        _held = Math.Clamp(_held + (isSlow ? Time.delta : -Time.delta), 0, isStriking ? HeldSecondsWhileStriking : HeldSeconds);
        if (_held < HeldSeconds)
            return;
        // Own blows hold him in place, too. Then he only pushes at once if he is surrounded.
        bool isStuck = isStriking && _held < HeldSecondsWhileStriking ? Fight.throng.isSurrounding : IsHeld(way);
        if (!isStuck)
            return;
        _held = 0;
        _ends = Time.now + ShoveSeconds;
        _nextThrust = Time.now;
        _body.passes = 1 << Layers.Enemy;
    }

    /// <summary>Animates the shoulders.</summary>
    protected override void Update()
    {
        if (_nextThrust == 0)
            return;
        float share = 1 - (_nextThrust - Time.now) / ThrustSeconds;
        if (share >= 1 && Time.now >= _ends)
        {
            _nextThrust = 0;
            _figure?.Bend(Bones.Pelvis, Quaternion.Identity);
            return;
        }
        var way = Vector3.Transform(UnitVector.Of(_character.GetCurrentMovement()), Quaternion.Inverse(transform.rotation));
        float force = MathF.Sin(MathF.PI * Math.Clamp(share, 0, 1));
        _figure?.Bend(Bones.Pelvis,
            Headings.ToRotation(Lean * force * way.Z, Twist * force * (_thrusts % 2 * 2 - 1), -Lean * force * way.X));
    }

    private bool IsAmongThem() =>
        LevelInfo.Instance?.getAliveObjectsInArea(transform.position, Bulk, HealthType.TYPE_HOSTILE, _near).Count > 0;

    /// <summary>Whether an enemy, and not only a wall, is in his way.</summary>
    private bool IsHeld(Vector3 way)
    {
        LevelInfo.Instance?.getAliveObjectsInArea(transform.position, Reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var info in _near)
        {
            var offset = (info.obj.transform.position - transform.position) with { Y = 0 };
            if (offset.Length() < info.colliderRadius + Touch && Vector3.Dot(offset, way) > -Abreast)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Pushes the enemies in his way aside and interrupts their attacks. Even special attacks are interrupted, but giants hardly move.
    /// </summary>
    private void PartThem(Vector3 way, bool thrusts)
    {
        if (thrusts)
        {
            _nextThrust = Time.now + ThrustSeconds;
            _thrusts++;
            thrustSound?.PlaySound(ref _lastSound);
        }
        LevelInfo.Instance?.getAliveObjectsInArea(transform.position, Reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var info in _near)
        {
            var offset = (info.obj.transform.position - transform.position) with { Y = 0 };
            float ahead = Vector3.Dot(offset, way);
            var aside = offset - way * ahead;
            if (thrusts && !info.healthHandler!.isGiant && info.attackHandler?.Reel(ReelSeconds) == true)
                info.obj.Get<Animator>()?.SetTrigger(GotHit);
            if (ahead < -Abreast || aside.LengthSquared() > Width * Width)
                continue;
            var side = aside == Vector3.Zero ? new Vector3(way.Z, 0, -way.X) : Vector3.Normalize(aside);
            info.feet?.Shift((side + way * Along) * (Pace * Time.delta / info.obj.transform.localScale.X));
        }
    }
}
