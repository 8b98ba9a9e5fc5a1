using System.Runtime.InteropServices;

namespace Grimsquad.Combat;

/// <summary>A circle around the player. Enemies in one of them are also in those after it.</summary>
public enum Zone
{
    /// <summary>They press against him and cover him.</summary>
    Touch,

    /// <summary>They are upon him in a moment.</summary>
    Brawl,

    /// <summary>The fight has begun, and he needs to see the whole street.</summary>
    Street,

    /// <summary>They are on their way to him.</summary>
    Around,
}

/// <summary>
/// The living enemies around the player, counted once a frame. Everything that is shown over the fight asks this, and makes way for what he
/// needs, in this order: where he is, who is about to hit him and where he mustn't stand, whom he hits, and how much health he has.
/// </summary>
public sealed class Throng
{
    /// <summary>The number of enemies from which on a fight is a brawl.</summary>
    private const int Several = 3;

    /// <summary>The number that surrounds him: those who strike, and the first who wait behind them.</summary>
    private const int Many = 6;

    /// <summary>The number that can touch him before the crowd around him gets darker.</summary>
    private const int Few = 2;

    /// <summary>Seconds for which a brawl goes on when there are fewer, so that displays don't flicker.</summary>
    private const float BrawlSeconds = 0.7f;

    /// <summary>Seconds for which the street has to be empty before lists unfold over it again.</summary>
    private const float CalmSeconds = 4;

    private const float FadeSeconds = 0.4f;

    /// <summary>The distance in metres from the player to an enemy's edge, for each zone.</summary>
    private static readonly float[] Reach = [2.5f, 5, 13, 17.5f];

    /// <summary>The distance in metres within which it knows the enemies. Some of them are beyond all zones.</summary>
    public const float Sight = 20;

    /// <summary>Stands in where there is no fight.</summary>
    internal static readonly Throng None = new();

    private readonly List<ObjectInfo> _all = [];
    private readonly int[] _counts = new int[Reach.Length], _giants = new int[Reach.Length];
    private float _brawlEnds, _calmAt;

    /// <summary>The giant that he fights, whose health has its own place on the screen. <c>GiantDuel</c> chooses it.</summary>
    public HealthHandler? giant;

    /// <summary>Whether that giant is about to hit him, so that he only has to get away.</summary>
    public bool isWarnedOfGiant;

    /// <summary>When the next enemy may warn him with a cry. Of a pack, only one does.</summary>
    public float nextCry;

    /// <summary>The enemies within <see cref="Sight"/>.</summary>
    public ReadOnlySpan<ObjectInfo> all => CollectionsMarshal.AsSpan(_all);

    /// <summary>Whether several enemies or a giant are close to him, so that he only has a moment to read the picture.</summary>
    public bool isBrawl => Time.now < _brawlEnds;

    /// <summary>Whether an enemy is in his street, or was a moment ago.</summary>
    public bool isNear => Time.now < _calmAt;

    public bool isSurrounding => Count(Zone.Brawl) >= Many;

    public int Count(Zone zone) => _counts[(int)zone];

    internal void Measure(SceneObject player)
    {
        var place = player.transform.position;
        Array.Clear(_counts);
        Array.Clear(_giants);
        LevelInfo.Instance?.getAliveObjectsInArea(place, Sight, HealthType.TYPE_HOSTILE, _all);
        foreach (var enemy in _all)
        {
            float distance = ((enemy.obj.transform.position - place) with { Y = 0 }).Length() - enemy.colliderRadius;
            for (int zone = Reach.Length - 1; zone >= 0 && distance < Reach[zone]; zone--)
            {
                _counts[zone]++;
                _giants[zone] += enemy.healthHandler!.isGiant ? 1 : 0;
            }
        }
        if (Weigh(Zone.Brawl) >= Several)
            _brawlEnds = Time.now + BrawlSeconds;
        if (Count(Zone.Street) > 0)
            _calmAt = Time.now + CalmSeconds;
        if (player.Get<Figure>() is not { } figure)
            return;
        figure.press = Motion.ApproachInGame(figure.press, Math.Min(1, Weigh(Zone.Brawl) / (float)Several), FadeSeconds);
        float crush = (Weigh(Zone.Touch) - Few) / (float)(Many - Few);
        figure.crush = Motion.ApproachInGame(figure.crush, Math.Clamp(crush, 0, 1), FadeSeconds);
    }

    /// <summary>Counts the enemies in a zone. To the eye, a giant is as much as many others.</summary>
    private int Weigh(Zone zone) => Count(zone) + (Many - 1) * _giants[(int)zone];
}
