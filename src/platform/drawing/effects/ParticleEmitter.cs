namespace Grimsquad.Platform;

public enum ParticleShape
{
    /// <summary>A rough eight-sided cloud with a light and a dark side.</summary>
    Puff,

    /// <summary>A streak along its flight.</summary>
    Spark,

    /// <summary>A tumbling chip.</summary>
    Shard,

    /// <summary>A soft round shine.</summary>
    Glow,

    /// <summary>The star at a gun's muzzle, pointing along the emitter's z.</summary>
    Flash,

    /// <summary>A tongue of fire, pointing where it flies.</summary>
    Flame,

    /// <summary>A soft round shine on the ground.</summary>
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

    /// <summary>Gives each its own outline.</summary>
    public byte seed;
}

/// <summary>
/// Throws out small shapes along its z. They only please the eye. It plays when it is enabled, and its bursts wait for the end of the frame, so that it may be placed after that.
/// </summary>
public sealed class ParticleEmitter : Visible<ParticleEmitter>, IFadeable
{
    public ParticleShape shape;
    public Gradient color = Color.White;

    /// <summary>Of all its particles, times that of their colour.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Adds its light to what is behind, rather than covering it.</summary>
    public bool isAdditive;

    /// <summary>Among those in one place, a higher order is drawn on top.</summary>
    public int order;

    /// <summary>How many leave at once when it plays, and how many in each second after.</summary>
    public int burst;
    public float rate;

    /// <summary>How long it emits, in seconds, unless it loops; and how long it waits before.</summary>
    public float duration = 1;
    public float delay;
    public bool isLooping;
    public bool playsOnEnable = true;
    public int most = 64;

    public Between lifetime = 1;
    public Between size = 0.2f;

    /// <summary>Times the size, at the end of a particle's life.</summary>
    public float growth = 1;
    public Between speed = 1;

    /// <summary>How far they stray from the emitter's z, in degrees; 180 is all around.</summary>
    public float spread;

    /// <summary>They leave level with the ground.</summary>
    public bool isLevel;

    /// <summary>They start within this distance.</summary>
    public float radius;

    /// <summary>They start on a disc across the emitter's z, not in a ball.</summary>
    public bool isFlat;

    /// <summary>Times the fall of a stone; below 0 they rise.</summary>
    public float gravity;

    /// <summary>The share of its speed that a particle loses in a second, and more: 3 stops it in about one.</summary>
    public float drag;

    /// <summary>Degrees in a second, either way.</summary>
    public float spin;

    /// <summary>They move along with the emitter.</summary>
    public bool isLocal;

    /// <summary>Goes on while the game is paused.</summary>
    public bool isReal;

    private const float Fall = 9.81f;

    /// <summary>Rooms that nobody needs now, each kind twice as large as the last: far more emitters wait than play.</summary>
    private static readonly Stack<Particle[]>[] Spare = [.. Enumerable.Range(0, 31).Select(static kind => AddRooms(new(), kind, kind <= Small ? 4 * Batch : 0))];

    /// <summary>So many are made at once, since one seldom stays alone; and more beforehand of each kind up to 64 particles.</summary>
    private const int Batch = 16, Small = 6;

    private Particle[] _particles = [];
    private int _count;
    private float _time;
    private float _owed;
    private bool _awaitsBurst;

    /// <summary>Emitting, or waiting to.</summary>
    public bool isPlaying { get; private set; }

    /// <summary>Off, it goes on playing but lets nothing new out.</summary>
    public bool isEmitting { get; set; } = true;

    /// <summary>Playing, or with particles still about.</summary>
    public bool isAlive => isPlaying || _count > 0;

    /// <summary>Those alive now; what is changed in them counts.</summary>
    public Span<Particle> particles => _particles.AsSpan(0, _count);

    /// <summary>Starts from the beginning. What is already out lives on.</summary>
    public void Play()
    {
        isPlaying = true;
        _awaitsBurst = burst > 0;
        _time = _owed = 0;
    }

    /// <summary>Lets nothing new out. What is already out lives on.</summary>
    public void Stop() => isPlaying = false;

    public void Clear() => _count = 0;

    public void Emit(int count)
    {
        if (count > 0 && _particles.Length < most)
            MakeRoom();
        for (; count > 0 && _count < most; count--)
            _particles[_count++] = Make();
    }

    /// <summary>Moves it on by itself, as when it is to start in full swing.</summary>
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
        GiveRoomBack();
    }

    protected internal override void LateUpdate()
    {
        if (isAlive)
            Simulate(isReal ? Time.realDelta : Time.delta);
        else if (_particles.Length > 0)
            GiveRoomBack();
    }

    private void MakeRoom()
    {
        int kind = BitOperations.Log2((uint)most * 2 - 1);
        var spare = Spare[kind];
        if (spare.Count == 0)
            AddRooms(spare, kind, Batch);
        var room = spare.Pop();
        particles.CopyTo(room);
        GiveRoomBack();
        _particles = room;
    }

    private static Stack<Particle[]> AddRooms(Stack<Particle[]> spare, int kind, int count)
    {
        for (; count > 0; count--)
            spare.Push(new Particle[1 << kind]);
        return spare;
    }

    private void GiveRoomBack()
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
        // What is owed stays so: a short round may not be long enough for a single one.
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

        // The order is kept: later ones are drawn on top.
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
        var start = radius > 0 ? Vector3.Normalize(new Vector3(chance.Range(-1f, 1), chance.Range(-1f, 1), chance.Range(-1f, 1.01f))) * radius * chance.value : default;
        if (isFlat)
            start = Vector3.Transform(start with { Z = 0 }, transform.localRotation);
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
