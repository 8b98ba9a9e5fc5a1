namespace Grimsquad.Combat;

/// <summary>Lets a crowd be heard as a crowd: a loop that gets louder the more enemies are near the player.</summary>
public sealed class HordeMurmur : Component
{
    /// <summary>In metres.</summary>
    private const float Near = 25;

    /// <summary>Up to so many enemies there is no murmur, and from so many on it gets no louder.</summary>
    private const int Few = 3, Many = 30;

    private const float LookPause = 0.5f, FadeSeconds = 2;

    public AudioSource source = null!;

    private readonly List<ObjectInfo> _near = [];
    private float _nextLook, _wanted;

    protected override void Start() => source.Play();

    protected override void Update()
    {
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookPause;
            int count = Fight.Instance is { gameRunning: true, player: { } player }
                ? LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, Near, HealthType.TYPE_HOSTILE, _near).Count ?? 0
                : 0;
            _wanted = MathF.Sqrt(Math.Clamp((count - Few) / (float)(Many - Few), 0, 1));
        }
        float step = Time.delta / FadeSeconds;
        source.volume += Math.Clamp(_wanted - source.volume, -step, step);
    }
}
