using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// Opens the scenery for people whom it hides from the camera. Canopies make way for the squad, its turrets and the people in its care, for
/// enemies near the player, who may be throwing, and for those that he aims at. Cars, stalls and the like turn to glass where they hide the
/// player; others show through them in their own shape. It tests one person at a time. Houses sink as a whole, which their
/// <see cref="AlphaFadeTrigger"/> decides.
/// </summary>
public sealed class HiddenPeople : Component
{
    /// <summary>Seconds in which a canopy makes way. It would attract attention if it took less.</summary>
    private const float CanopySeconds = 0.45f;

    /// <summary>
    /// Seconds for which a canopy stays clear after it was last in the way. Otherwise, canopies would change all the time in a fight
    /// below them.
    /// </summary>
    private const float CanopyStay = 10;

    // In seconds: the times between two searches for people who matter, and between two tests.
    private const float SearchSeconds = 0.25f, TestSeconds = 0.03f;

    /// <summary>Seconds since the last need after which a canopy returns early if another one has to make way.</summary>
    private const float SpareSeconds = 0.6f;

    /// <summary>The largest number of people who matter, and of those who only matter to houses.</summary>
    private const int MostPeople = 10;

    // In metres, for enemies who matter. Others only show through, because a street where trees come and go all the time attracts more
    // attention than they do.
    private const float NearReach = 8; // from the player, within which all of them matter
    private const float AimReach = 13; // from the player, within which those in his line of fire matter
    private const float AimWidth = 1; // from the line of fire, within which they are in it

    /// <summary>Metres within which enemies matter to houses: a roof can hide a whole group that attacks from behind it.</summary>
    private const float HouseReach = 12;

    // For cars and the like that hide the player:
    private const float GlassRadius = 2.8f; // metres around him within which they turn to glass, which also shows who can strike him
    private const float GlassSeconds = 0.25f; // seconds that this takes
    private const float GlassStay = 0.6f; // seconds for which they stay so after they last hid him
    private const float GlassTestSeconds = 0.08f; // seconds between two tests

    /// <summary>People count as hidden as soon as their shins are: without them, they seem to stand on the car or in the tree.</summary>
    private static readonly Vector3 Shins = new(0, 0.3f, 0);

    /// <summary>The middle of a person.</summary>
    private static readonly Vector3 Middle = new(0, 1.1f, 0);

    private readonly List<(float rank, SceneObject person)> _people = [];
    private readonly List<ObjectInfo> _near = [];
    private readonly List<Vector3> _canopies = [];
    private readonly Gap[] _bare = new Gap[Openings.MostCanopies];
    private readonly Sightlines _sightlines = new();
    private Openings _openings = null!;
    private float _nextSearch, _nextTest;
    private int _tested;
    private float _glass, _glassUntil, _nextGlassTest;

    /// <summary>The place of a canopy that makes way.</summary>
    private struct Gap
    {
        public Vector3 place;
        public float neededAt, share;

        /// <summary>Moves on by a frame. Returns how far it is open, from 0 to 1.</summary>
        public float Step()
        {
            share = Motion.ApproachInGame(share, Time.now <= neededAt + CanopyStay ? 1 : 0, CanopySeconds);
            return Ease.InOutSine.At(share);
        }
    }

    protected override void Awake() => _openings = sceneObject.Add<Openings>();

    protected override void LateUpdate()
    {
        if (Fight.Instance is { player: { } player } && Camera.main is { } eye)
        {
            if (Time.now >= _nextSearch)
                FindPeople(player);
            if (Time.now >= _nextTest && _people.Count > 0)
                TestNext(eye.transform.position);
            ShowPlayer(player, eye.transform.position);
        }
        Show();
    }

    protected override void OnDisable() => AlphaFadeTrigger.watchedPeople.Clear();

    /// <summary>Turns to glass what hides the player. Canopies need longer, so they begin before he is behind them.</summary>
    private void ShowPlayer(SceneObject player, Vector3 eye)
    {
        var place = player.transform.position;
        if (Time.now >= _nextGlassTest)
        {
            _nextGlassTest = Time.now + GlassTestSeconds;
            if (_sightlines.AreObstructed(place + Shins, eye))
                _glassUntil = Time.now + GlassStay;
            ClearCanopies(place + (player.Get<Body>()?.velocity ?? Vector3.Zero) * CanopySeconds + Middle, eye);
        }
        _glass = Motion.ApproachInGame(_glass, Time.now < _glassUntil ? 1 : 0, GlassSeconds);
        _openings.glass = new Vector4(place + Middle, GlassRadius * Ease.InOutSine.At(_glass));
    }

    private void FindPeople(SceneObject player)
    {
        _nextSearch = Time.now + SearchSeconds;
        _people.Clear();
        AlphaFadeTrigger.watchedPeople.Clear();
        var (place, aim) = (player.transform.position, player.transform.forward);
        bool isAiming = player.Get<ThirdPersonCharacter>() is { isAiming: true };
        if (LevelInfo.Instance is not { } around)
            return;
        foreach (var info in around.getAliveObjectsInArea(place, AimReach, HealthType.TYPE_FRIENDLY, _near))
            _people.Add((-1, info.obj));
        foreach (var info in around.getAliveObjectsInArea(place, AimReach, HealthType.TYPE_HOSTILE, _near))
        {
            var way = info.obj.transform.position - place;
            float distance = way.Length(), ahead = Vector3.Dot(way, aim);
            bool isAimed = isAiming && ahead > 0 && Vector3.Distance(way, aim * ahead) < AimWidth;
            if (isAimed || distance < NearReach)
                _people.Add((isAimed ? distance / 2 : distance, info.obj));
            else if (distance < HouseReach && AlphaFadeTrigger.watchedPeople.Count < MostPeople)
                AlphaFadeTrigger.watchedPeople.Add(info.obj.transform.position);
        }
        _people.Sort(static (one, other) => one.rank.CompareTo(other.rank));
        if (_people.Count > MostPeople)
            _people.RemoveRange(MostPeople, _people.Count - MostPeople);
        foreach (var (_, person) in _people)
            AlphaFadeTrigger.watchedPeople.Add(person.transform.position);
    }

    /// <summary>Tests one person after the other, first the middle of all and then their shins.</summary>
    private void TestNext(Vector3 eye)
    {
        _nextTest = Time.now + TestSeconds;
        var (round, next) = Math.DivRem(_tested++, _people.Count);
        var person = _people[next].person;
        if (person.IsAlive() && person.activeSelf)
            ClearCanopies(person.transform.position + (round % 2 == 0 ? Middle : Shins), eye);
    }

    /// <summary>Lets canopies make way that hide somebody at a place.</summary>
    private void ClearCanopies(Vector3 place, Vector3 eye)
    {
        _canopies.Clear();
        _sightlines.FindCanopies(place, eye, _canopies);
        foreach (var canopy in _canopies)
            Need(canopy);
    }

    /// <summary>
    /// Keeps a canopy away, or lets it make way. If the most have done so, the one that was needed least recently returns first.
    /// </summary>
    private void Need(Vector3 canopy)
    {
        int free = -1, oldest = 0;
        for (int i = 0; i < _bare.Length; i++)
        {
            ref var gap = ref _bare[i];
            if (gap.neededAt < _bare[oldest].neededAt)
                oldest = i;
            if (gap.share <= 0)
                free = i;
            else if (Vector3.Distance(gap.place, canopy) < Openings.CanopySize)
            {
                gap.neededAt = Time.now;
                return;
            }
        }
        if (free >= 0)
            _bare[free] = new Gap { place = canopy, neededAt = Time.now, share = float.Epsilon };
        else if (Time.now > _bare[oldest].neededAt + SpareSeconds)
            _bare[oldest].neededAt = float.NegativeInfinity;
    }

    private void Show()
    {
        _openings.canopies.Clear();
        foreach (ref var canopy in _bare.AsSpan())
        {
            if (canopy.share > 0)
                _openings.canopies.Add(new Vector4(canopy.place, canopy.Step()));
        }
    }
}
