namespace Grimsquad.Combat;

/// <summary>Lets a crowd be heard as a crowd: a loop that gets louder the more enemies are near the player.</summary>
public sealed class HordeMurmur : Component
{
    /// <summary>The most enemies who are still silent, and the number from which on the murmur gets no louder.</summary>
    private const int Few = 3, Many = 21;

    private const float FadeSeconds = 2;

    public AudioSource source = null!;

    protected override void Start() => source.Play();

    protected override void Update()
    {
        int count = Fight.Instance is { gameRunning: true } ? Fight.throng.Count(Zone.Around) : 0;
        float wanted = MathF.Sqrt(Math.Clamp((count - Few) / (float)(Many - Few), 0, 1));
        source.volume = Motion.ApproachInGame(source.volume, wanted, FadeSeconds);
    }
}
