namespace Grimsquad.Platform;

public enum ParticleShape
{
    /// <summary>A rough eight-sided cloud with a light and a dark side.</summary>
    Puff,

    /// <summary>A streak along its flight.</summary>
    Spark,

    /// <summary>A tumbling chip.</summary>
    Shard,

    /// <summary>A soft round glow.</summary>
    Glow,

    /// <summary>A star-shaped muzzle flash, pointing along the emitter's z axis.</summary>
    Flash,

    /// <summary>A flame that points in its direction of flight.</summary>
    Flame,

    /// <summary>A soft round glow on the ground.</summary>
    GroundGlow,

    /// <summary>A thin ring on the ground.</summary>
    GroundRing,
}

public struct Particle
{
    public Vector3 position;
    public Vector3 velocity;
    public float age;
    public float lifetime;
    public float size;
    public float angle;
    public float spin;

    /// <summary>Selects the particle's outline.</summary>
    public byte seed;
}

/// <summary>
/// Emits small shapes along its z axis, for visual effects only. It starts when it is enabled. Bursts are emitted at the end of the frame,
/// so that the emitter can still be positioned after that.
/// </summary>
public sealed class ParticleEmitter : Visible<ParticleEmitter>, IFadeable
{
    public ParticleShape shape;
    public Gradient color = Color.White;

    /// <summary>Multiplies the alpha of all particles.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Whether the colour is added to the background instead of covering it.</summary>
    public bool isAdditive;

    /// <summary>Among emitters at the same place, the one with the highest order is drawn on top.</summary>
    public int order;

    /// <summary>The number of particles emitted at the start, and per second afterwards.</summary>
    public int burst;
    public float rate;

    /// <summary>Seconds of emission, unless the emitter loops, and of the delay before it.</summary>
    public float duration = 1;
    public float delay;
    public bool isLooping;
    public bool playsOnEnable = true;
    public int most = 64;

    public Between lifetime = 1;
    public Between size = 0.2f;

    /// <summary>The particle's size at the end of its life, as a multiple of its initial size.</summary>
    public float growth = 1;
    public Between speed = 1;

    /// <summary>The largest angle from the emitter's z axis, in degrees; 180 emits in all directions.</summary>
    public float spread;

    /// <summary>Whether particles start horizontally.</summary>
    public bool isLevel;

    /// <summary>The distance from the emitter within which particles start, in metres.</summary>
    public float radius;

    /// <summary>Whether particles start on a disc across the emitter's z axis instead of in a ball.</summary>
    public bool isFlat;

    /// <summary>Returns whether particles can start at a place; null lets them start everywhere.</summary>
    public Func<Vector3, bool>? canStartAt;

    /// <summary>As a multiple of normal gravity; negative values make particles rise.</summary>
    public float gravity;

    /// <summary>The rate at which particles lose speed, per second; at 3, they stop after about a second.</summary>
    public float drag;

    /// <summary>The highest rotation in degrees a second, in either direction.</summary>
    public float spin;

    /// <summary>Whether particles move along with the emitter.</summary>
    public bool isLocal;

    /// <summary>Whether the emitter runs while the game is paused.</summary>
    public bool isReal;

    private const float Fall = 9.81f;

    /// <summary>Unused particle buffers, by size; each size is twice the previous one. Emitters share them, since most are idle.</summary>
    private static readonly Stack<Particle[]>[] Spare =
        [.. Enumerable.Range(0, 31).Select(static kind => AddBuffers(new(), kind, kind <= Small ? 4 * Batch : 0))];

    /// <summary>
    /// The number of buffers allocated at once, and the largest size (as a power of two) for which buffers are allocated in advance.
    /// </summary>
    private const int Batch = 16, Small = 6;

    private Particle[] _particles = [];
    private int _count;
    private float _time;
    private float _owed;
    private bool _awaitsBurst;

    /// <summary>Whether the emitter is emitting or waiting for its delay.</summary>
    public bool isPlaying { get; private set; }

    /// <summary>If false, the emitter keeps running but emits nothing.</summary>
    public bool isEmitting { get; set; } = true;

    /// <summary>Whether the emitter is running or still has particles.</summary>
    public bool isAlive => isPlaying || _count > 0;

    /// <summary>The current particles; they can be modified.</summary>
    public Span<Particle> particles => _particles.AsSpan(0, _count);

    /// <summary>Starts from the beginning. Existing particles remain.</summary>
    public void Play()
    {
        isPlaying = true;
        _awaitsBurst = burst > 0;
        _time = _owed = 0;
    }

    /// <summary>Stops emitting. Existing particles remain.</summary>
    public void Stop() => isPlaying = false;

    public void Clear() => _count = 0;

    public void Emit(int count)
    {
        if (count > 0 && _particles.Length < most)
            EnsureCapacity();
        for (; count > 0 && _count < most; count--)
        {
            _particles[_count] = Make();
            if (canStartAt?.Invoke(_particles[_count].position) != false)
                _count++;
        }
    }

    /// <summary>Advances the emitter, for example to start with particles already in the air.</summary>
    public void Simulate(float seconds)
    {
        Move(seconds);
        if (isPlaying)
            Release(seconds);
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (playsOnEnable)
            Play();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        isPlaying = false;
        _count = 0;
        ReturnBuffer();
    }

    protected internal override void LateUpdate()
    {
        if (isAlive)
            Simulate(isReal ? Time.realDelta : Time.delta);
        else if (_particles.Length > 0)
            ReturnBuffer();
    }

    private void EnsureCapacity()
    {
        int kind = BitOperations.Log2((uint)most * 2 - 1);
        var spare = Spare[kind];
        if (spare.Count == 0)
            AddBuffers(spare, kind, Batch);
        var room = spare.Pop();
        particles.CopyTo(room);
        ReturnBuffer();
        _particles = room;
    }

    private static Stack<Particle[]> AddBuffers(Stack<Particle[]> spare, int kind, int count)
    {
        for (; count > 0; count--)
            spare.Push(new Particle[1 << kind]);
        return spare;
    }

    private void ReturnBuffer()
    {
        if (_particles.Length == 0)
            return;
        Spare[BitOperations.Log2((uint)_particles.Length)].Push(_particles);
        _particles = [];
    }

    private void Release(float seconds)
    {
        _time += seconds;
        if (_time < delay)
            return;
        if (_awaitsBurst)
        {
            _awaitsBurst = false;
            if (isEmitting)
                Emit(burst);
        }
        if (isEmitting)
        {
            _owed += rate * seconds;
            Emit((int)_owed);
            _owed -= (int)_owed;
        }
        if (_time < delay + duration)
            return;
        // The fraction owed is kept, since one cycle may be too short for a single particle.
        if (isLooping)
            (_time, _awaitsBurst) = (0, burst > 0);
        else
            Stop();
    }

    private void Move(float seconds)
    {
        float kept = MathF.Exp(-drag * seconds);
        var pull = new Vector3(0, -Fall * gravity * seconds, 0);
        for (int i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            particle.age += seconds;
            if (particle.age >= particle.lifetime)
                continue;
            particle.velocity = particle.velocity * kept + pull;
            particle.position += particle.velocity * seconds;
            particle.angle += particle.spin * seconds;
        }

        // The order is kept, since later particles are drawn on top.
        int living = 0;
        for (int i = 0; i < _count; i++)
        {
            if (_particles[i].age < _particles[i].lifetime)
                _particles[living++] = _particles[i];
        }
        _count = living;
    }

    private Particle Make()
    {
        var chance = Chance.Sparkle;
        var direction = Stray(chance);
        var start = radius <= 0 ? default : isFlat ? Vector3.Transform(new Vector3(chance.insideDisc * radius, 0), transform.localRotation)
            : Vector3.Normalize(new Vector3(chance.Range(-1f, 1), chance.Range(-1f, 1), chance.Range(-1f, 1.01f))) * radius * chance.value;
        var scale = transform.scale.X;
        if (!isLocal)
        {
            direction = Vector3.Transform(direction, transform.rotation);
            if (isLevel && direction is not { X: 0, Z: 0 })
                direction = Vector3.Normalize(direction with { Y = 0 });
            start = transform.position + start * scale;
        }
        return new Particle
        {
            position = start,
            velocity = direction * speed.Draw() * scale,
            lifetime = Math.Max(0.01f, lifetime.Draw()),
            size = size.Draw() * scale,
            angle = chance.Range(0, MathF.Tau),
            spin = chance.Range(-spin, spin) * Headings.DegreesToRadians,
            seed = (byte)chance.Range(0, 256),
        };
    }

    private Vector3 Stray(Generator chance)
    {
        if (spread <= 0)
            return Vector3.UnitZ;
        float along = chance.Range(MathF.Cos(Math.Min(180, spread) * Headings.DegreesToRadians), 1);
        float aside = MathF.Sqrt(Math.Max(0, 1 - along * along));
        var (sin, cos) = MathF.SinCos(chance.Range(0, MathF.Tau));
        return new Vector3(cos * aside, sin * aside, along);
    }
}
