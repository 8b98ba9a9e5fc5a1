using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>A dead body that looks like the person who died, and falls in the direction of the hit.</summary>
public sealed class Corpse : Visible<Corpse>
{
    /// <summary>Names of the clips in which bodies fall.</summary>
    public const string Back = "die back", Forward = "die forward", Spin = "die spinning", Crumple = "die crumpling",
        Topple = "die toppling";

    /// <summary>The part that gets the dead person's looks.</summary>
    public Figure figure = null!;

    /// <summary>Seconds until the body has gone limp and pale. A giant goes limp while it falls, and turns pale later.</summary>
    private const float PallorSeconds = 0.12f;

    /// <summary>The shares of a giant's fall after which its knees and its body hit the ground.</summary>
    public const float GiantKneels = 0.36f, GiantLands = 0.7f;

    /// <summary>Seconds for which a fallen giant keeps its colours and its shape, before it fades like other bodies.</summary>
    private const float AweSeconds = 1.6f;

    /// <summary>Metres from the feet to the head of a body that lies.</summary>
    private const float Length = 1.7f;

    /// <summary>Size of the puddle of blood, in metres.</summary>
    private const float Puddle = 0.45f;

    /// <summary>Size of the cracks in the ground under a giant's knees and under its body, in metres for each unit of its size.</summary>
    private const float KneeCracks = 0.6f, BodyCracks = 1.3f;

    /// <summary>How flat a body gets when it hits the ground, as a share of its height, and the seconds that it takes.</summary>
    private const float Flatness = 0.45f, FlattenSeconds = 0.25f;

    /// <summary>How much of the ground shows through a body that lies, so that the living stand out.</summary>
    private const float Clarity = 0.6f;

    /// <summary>Metres between two bodies' middles within which the older one sinks, so that no heaps form.</summary>
    private const float Overlap = 1.2f;

    /// <summary>
    /// Up to this many bodies lie for their whole time, and fewer in a brawl. The more there are, the sooner the oldest sink into the
    /// ground.
    /// </summary>
    private const int Few = 6, FewInBrawl = 2;

    // In seconds: the least time that a body lies, and how long it takes to sink. In metres: how deep it sinks.
    private const float LeastSeconds = 1.2f, SinkSeconds = 0.8f, Depth = 0.45f;

    /// <summary>In a brawl, bodies this near to the player sink at once.</summary>
    private const float BrawlSinkDistance = 5;

    /// <summary>
    /// Degrees between the way to the top of the picture and the way that the body's head points. Seen from above, somebody who lies with
    /// his head towards the top would look as if he stood, and towards the bottom as if he stood on it.
    /// </summary>
    private const float LeastAslant = 70, MostAslant = 115;

    /// <summary>The limbs in which each body lies differently, and the widest angles in radians: lifted, and to the side.</summary>
    private static readonly (int limb, float lift, float aside)[] Loose =
    [
        (Bones.Head, 0, 0.5f), (Bones.LeftUpperArm, 0.2f, 0.9f), (Bones.RightUpperArm, 0.2f, 0.9f), (Bones.LeftForearm, 0.3f, 1),
        (Bones.RightForearm, 0.3f, 1), (Bones.LeftThigh, 0.15f, 0.2f), (Bones.RightThigh, 0.15f, 0.2f), (Bones.LeftShin, 0, 0.6f),
        (Bones.RightShin, 0, 0.6f),
    ];

    private readonly Quaternion[] _bends = new Quaternion[Loose.Length];
    private AddExplosionForce _remains = null!;
    private float _lies, _landsAt, _settlesAt, _kneelsAt, _diedAt, _longest, _sinksAt, _turn;

    /// <summary>Whether the mission is won, so that all bodies stay where they lie.</summary>
    private static bool isOver => Fight.Instance is { isWon: true };

    /// <summary>From 0 to 1, how limp and how flat it is.</summary>
    private float _limp, _flat;
    private bool _isGiant;

    /// <summary>The size of the body, compared to an ordinary one.</summary>
    public float size { get; private set; }

    /// <summary>A giant that is falling or has just fallen, which players want to see before anything else is shown.</summary>
    public static Corpse? fallingGiant
    {
        get
        {
            foreach (var body in shown)
            {
                if (body._isGiant && Time.now < body._settlesAt)
                    return body;
            }
            return null;
        }
    }

    /// <summary>Copies looks and place of somebody who has just died. The fatal hit must be set before.</summary>
    public void CopyLooks(SceneObject dead)
    {
        figure.transform.rotation = dead.transform.rotation;
        var health = dead.Get<HealthHandler>()!;
        size = dead.transform.localScale.Y * health.giantScale;
        transform.localScale = new Vector3(size);
        var animator = figure.Get<Animator>()!;
        if (dead.Get<Figure>() is { } living)
        {
            figure.model = living.model;
            figure.tint = living.tint;
            animator.StartFrom(living.pose);
        }
        _isGiant = health.isGiant;
        if (_isGiant)
        {
            _remains.ResetFatalHitPower(); // a shot that kills a giant doesn't move it
            animator.Play(Topple, blend: 0.2f);
            float seconds = animator.GetSeconds(Topple);
            _kneelsAt = Time.now + GiantKneels * seconds;
            _lies = _landsAt = Time.now + GiantLands * seconds;
            _settlesAt = _landsAt + AweSeconds;
            _remains.ScaleToZeroDelayTime = _longest + seconds; // it lies as long as others
        }
        else
            Fall(animator, _remains.GetPush());
        float head = Headings.Of(figure.transform.forward) + HeadingOfHead(animator.currentState);
        _turn = TurnToRoom(dead.transform.position, head, TurnAslant(head));
    }

    /// <summary>Plays the fall that fits a push in world directions. The body lies until another clip is played.</summary>
    public static void Fall(Animator animator, Vector3 push)
    {
        float ahead = Vector3.Dot(push, animator.transform.forward), aside = MathF.Abs(Vector3.Dot(push, animator.transform.right));
        animator.Play(aside > MathF.Abs(ahead) ? Spin : ahead < -0.3f ? Back : ahead > 0.3f ? Forward : Crumple, blend: 0.1f);
    }

    /// <summary>Where the head lies at the end of a fall, in degrees from where the person looked.</summary>
    private static float HeadingOfHead(string fall) => fall switch { Back => 180, Spin => -14, Crumple => -107, _ => 0 };

    /// <summary>Returns the degrees by which a body turns while it falls, so that it doesn't lie upright in the picture.</summary>
    private static float TurnAslant(float head)
    {
        if (Camera.main is not { } camera)
            return 0;
        float aslant = Headings.Between(Headings.Of(camera.transform.forward), head);
        float wanted = Chance.Sparkle.Range(LeastAslant, MostAslant);
        return MathF.Abs(aslant) is >= LeastAslant and <= MostAslant ? 0 : MathF.CopySign(wanted, aslant) - aslant;
    }

    /// <summary>Turns a body further that would lie beyond a rail, over water or in a wall, if there is room on another side.</summary>
    /// <param name="head">Where the head would point without any turn, in degrees.</param>
    private float TurnToRoom(Vector3 feet, float head, float turn)
    {
        for (int more = 0; more < 360; more += 45)
        {
            if (!Navigation.Raycast(feet, feet + Headings.ToDirection(head + turn + more) * Length * size, out _))
                return turn + more;
        }
        return turn;
    }

    protected override void Awake()
    {
        _remains = Get<AddExplosionForce>()!;
        _longest = _remains.ScaleToZeroDelayTime;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (_diedAt, figure.pallor, figure.clarity, size, _limp, _flat) = (Time.now, 0, 0, 1, 0, 0);
        _lies = _landsAt = _settlesAt = Time.now + 0.6f;
        _kneelsAt = float.MaxValue;
        (_remains.ScaleToZeroDelayTime, _sinksAt) = (_longest, float.MaxValue);
        for (int i = 0; i < Loose.Length; i++)
        {
            var (_, lift, aside) = Loose[i];
            _bends[i] = Quaternion.CreateFromYawPitchRoll(0, Chance.Sparkle.Range(-lift, lift), Chance.Sparkle.Range(-aside, aside));
        }
    }

    protected override void Update()
    {
        if (_limp < 1)
            Slacken(MathF.Min(1, (Time.now - _diedAt) / (_isGiant ? _landsAt - _diedAt : PallorSeconds)));
        if (Time.now > _kneelsAt)
            Kneel();
        if (isOver && _sinksAt == float.MaxValue)
            _remains.ScaleToZeroDelayTime = float.MaxValue;
        else if (Time.now - _diedAt >= SecondsToLie())
            Sink();
        if (_flat < 1 && Time.now > _settlesAt)
        {
            _flat = MathF.Min(1, (Time.now - _settlesAt) / FlattenSeconds);
            transform.localScale = new Vector3(size, size * float.Lerp(1, Flatness, _flat), size);
            figure.clarity = _flat * Clarity;
        }
        figure.pallor = _isGiant ? _flat : _limp;
        if (Time.now < _lies)
            return;
        _lies = float.MaxValue;
        // Where many lie, each leaves less blood, or the street drowns in it.
        var place = figure.transform.position with { Y = 0 };
        SinkThoseBelow();
        if (_isGiant)
            ShakeGround(FindMiddle());
        Decals.Add(DecalShape.Splat, place, Puddle * Chance.Sparkle.Range(0.7f, 1.2f) / (1 + 10 * Decals.CoverAt(place)), Palette.Blood);
    }

    protected override void LateUpdate()
    {
        ref var pose = ref figure.pose;
        if (_turn != 0)
        {
            var turn = Headings.ToRotation(_turn * _limp);
            (pose.turns[Bones.Pelvis], pose.shift) = (turn * pose.turns[Bones.Pelvis], Vector3.Transform(pose.shift, turn));
        }
        if (Time.now > _sinksAt)
            pose.shift.Y -= Depth * MathF.Min(1, (Time.now - _sinksAt) / SinkSeconds);
    }

    private void Sink()
    {
        if (_sinksAt < float.MaxValue)
            return;
        _sinksAt = Time.now;
        _remains.ScaleToZeroDelayTime = Time.now - _diedAt + SinkSeconds;
    }

    /// <summary>Lets the bodies sink on which this one has fallen.</summary>
    private void SinkThoseBelow()
    {
        if (isOver)
            return;
        var middle = FindMiddle();
        foreach (var other in shown)
        {
            if (other != this && other._lies == float.MaxValue && !other._isGiant
                && Vector3.Distance(other.FindMiddle(), middle) < Overlap * size)
                other.Sink();
        }
    }

    /// <summary>The place on the ground under the hips.</summary>
    private Vector3 FindMiddle() =>
        (figure.transform.position + Vector3.Transform(figure.pose.shift, figure.transform.rotation) * size) with { Y = 0 };

    /// <summary>Throws up dust where a giant drops to its knees.</summary>
    private void Kneel()
    {
        _kneelsAt = float.MaxValue;
        VirtualCameraShake.Shake(2.5f, 7, 0.35f);
        PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, transform.position with { Y = 0 });
        Decals.Add(DecalShape.Crack, transform.position with { Y = 0 }, KneeCracks * size, Palette.Ink);
    }

    private void ShakeGround(Vector3 place)
    {
        Decals.Add(DecalShape.Crack, place, BodyCracks * size, Palette.Ink);
        VirtualCameraShake.Shake(7, 6, 0.9f);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_GIANT_FALL, place);
        PoolConfig.Show(PoolIds.POOLED_GIANT_FALL, place with { Y = 0.1f });
    }

    private float SecondsToLie() => (_isGiant ? _remains.ScaleToZeroDelayTime
        : IsUnderfoot() ? LeastSeconds
        : MathF.Min(_longest, MathF.Max(_longest * (Fight.throng.isBrawl ? FewInBrawl : Few) / shown.Length, LeastSeconds))) - SinkSeconds;

    /// <summary>Whether the body lies where the player fights, and would hide the signs on the ground.</summary>
    private bool IsUnderfoot() => Fight.throng.isBrawl && Fight.leader is { } player
        && Vector3.DistanceSquared(player.transform.position, transform.position) < BrawlSinkDistance * BrawlSinkDistance;

    /// <summary>Lets the limbs drop where they like.</summary>
    private void Slacken(float share)
    {
        _limp = share;
        for (int i = 0; i < Loose.Length; i++)
            figure.Bend(Loose[i].limb, Quaternion.Slerp(Quaternion.Identity, _bends[i], share));
    }
}
