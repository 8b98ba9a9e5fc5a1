namespace Grimsquad.Combat;

/// <summary>
/// Opens the scenery for people whom it hides from the camera. Houses get a round window for the squad, enemies near the player, and those
/// that he aims at. Lower things such as cars and stalls turn to glass where they hide the player; others show through them in their own
/// shape. Canopies also make way for enemies further away, who may be throwing. It tests one person at a time. Houses that hide the player
/// himself open up as a whole, which their <c>AlphaFadeTrigger</c> decides.
/// </summary>
public sealed class HiddenPeople : Component
{
    // In seconds: opening and closing of windows, and both for canopies, which attract no attention if they take longer.
    private const float OpenSeconds = 0.2f, CloseSeconds = 0.35f, CanopySeconds = 0.45f;

    /// <summary>
    /// Seconds for which a window stays open after its person was last hidden, and for which a canopy stays away. Otherwise, canopies would
    /// come and go all the time in a fight below them.
    /// </summary>
    private const float WindowStay = 1.5f, CanopyStay = 10;

    /// <summary>Canopies only come back once the ground that they would hide is this many metres from the player.</summary>
    private const float CanopyDistance = 7;

    // In seconds: the times between two searches for people who matter, and between two tests.
    private const float SearchSeconds = 0.25f, TestSeconds = 0.03f;

    /// <summary>Seconds since the last need after which a gap closes early if another one is needed.</summary>
    private const float SpareSeconds = 0.6f;

    /// <summary>
    /// Seconds for which a window follows somebody who is no longer hidden. Then it stays where it is, so that it cuts nothing else.
    /// </summary>
    private const float FollowSeconds = 0.25f;

    /// <summary>The share of the way to the person that a window moves in a second.</summary>
    private const float Pace = 15;

    /// <summary>The largest number of people who matter, and how many of them, the most important ones, can get a window.</summary>
    private const int MostPeople = 10, MostAtWindows = 7;

    // In metres: enemies within the first distance matter, and those within the second if they are near the line of fire. Canopies make
    // way within the third, which is further than any enemy throws.
    private const float NearReach = 11, AimReach = 16, AimWidth = 2, CanopyReach = 12;

    /// <summary>The radius of a window in metres.</summary>
    private const float Radius = 1.5f;

    // For cars and the like that hide the player: the radius in metres within which they turn to glass, the seconds that this takes, the
    // seconds for which they stay so, and those between two tests.
    private const float GlassRadius = 1.8f, GlassSeconds = 0.25f, GlassStay = 0.6f, GlassTestSeconds = 0.08f;

    /// <summary>The player counts as hidden as soon as his shins are: without them, he seems to stand on the car.</summary>
    private static readonly Vector3 Shins = new(0, 0.3f, 0);

    /// <summary>The middle of a person.</summary>
    private static readonly Vector3 Middle = new(0, 1.1f, 0);

    private readonly List<(float rank, SceneObject person, bool isNear)> _people = [];
    private readonly List<ObjectInfo> _near = [];
    private readonly List<Vector3> _canopies = [];
    private readonly Gap[] _windows = new Gap[Openings.Most], _bare = new Gap[Openings.MostCanopies];
    private readonly Sightlines _sightlines = new();
    private Openings _openings = null!;
    private float _nextSearch, _nextTest;
    private int _tested;
    private float _glass, _glassUntil, _nextGlassTest;

    /// <summary>A window for a person, or a canopy that is gone.</summary>
    private struct Gap
    {
        public SceneObject? person;
        public Vector3 place;
        public float neededAt, share;

        /// <summary>Moves on by a frame. Returns how far it is open, from 0 to 1.</summary>
        public float Step()
        {
            bool isNeeded = person is null ? Time.now <= neededAt + CanopyStay
                : Time.now <= neededAt + WindowStay && person.IsAlive() && person.activeSelf;
            float seconds = person is null ? CanopySeconds : isNeeded ? OpenSeconds : CloseSeconds;
            share = Math.Clamp(share + Time.delta / (isNeeded ? seconds : -seconds), 0, 1);
            return Ease.InOutSine.At(share);
        }
    }

    protected override void Awake() => _openings = sceneObject.Add<Openings>();

    protected override void LateUpdate()
    {
        if (Fight.Instance is { player: { } player } level && Camera.main is { } eye)
        {
            if (Time.now >= _nextSearch)
            {
                FindPeople(player, level.getPlayers());
                KeepAway(player.transform.position, eye.transform.position);
            }
            if (Time.now >= _nextTest && _people.Count > 0)
                TestNext(player, eye.transform.position);
            TurnToGlass(player.transform.position, eye.transform.position);
        }
        Show();
    }

    private void TurnToGlass(Vector3 player, Vector3 eye)
    {
        if (Time.now >= _nextGlassTest)
        {
            _nextGlassTest = Time.now + GlassTestSeconds;
            if (_sightlines.AreObstructed(player + Shins, eye))
                _glassUntil = Time.now + GlassStay;
        }
        _glass = Motion.ApproachInGame(_glass, Time.now < _glassUntil ? 1 : 0, GlassSeconds);
        _openings.glass = new Vector4(player + Middle, GlassRadius * Ease.InOutSine.At(_glass));
    }

    private void FindPeople(SceneObject player, IReadOnlyList<SceneObject> squad)
    {
        _nextSearch = Time.now + SearchSeconds;
        _people.Clear();
        for (int i = 0; i < squad.Count; i++)
            _people.Add((-1, squad[i], true));
        var (place, aim) = (player.transform.position, player.transform.forward);
        bool isAiming = player.Get<ThirdPersonCharacter>() is { isAiming: true };
        if (LevelInfo.Instance is not { } around)
            return;
        foreach (var info in around.getAliveObjectsInArea(place, AimReach, HealthType.TYPE_HOSTILE, _near))
        {
            var way = info.obj.transform.position - place;
            float distance = way.Length(), ahead = Vector3.Dot(way, aim);
            bool isAimed = isAiming && ahead > 0 && Vector3.Distance(way, aim * ahead) < AimWidth;
            if (isAimed || distance < CanopyReach)
                _people.Add((isAimed ? distance / 2 : distance, info.obj, isAimed || distance < NearReach));
        }
        _people.Sort(static (one, other) => one.rank.CompareTo(other.rank));
        if (_people.Count > MostPeople)
            _people.RemoveRange(MostPeople, _people.Count - MostPeople);
    }

    /// <summary>Lets no canopy come back that would soon have to make way for the player again.</summary>
    private void KeepAway(Vector3 player, Vector3 eye)
    {
        foreach (ref var canopy in _bare.AsSpan())
        {
            // The line of sight past the canopy's lowest edge meets the ground here.
            var hidden = canopy.place + (canopy.place - eye) * (canopy.place.Y / (eye.Y - canopy.place.Y));
            if (Time.now <= canopy.neededAt + CanopyStay && Vector3.Distance(hidden with { Y = 0 }, player with { Y = 0 }) < CanopyDistance)
                canopy.neededAt = MathF.Max(canopy.neededAt, Time.now - CanopyStay + 2 * SearchSeconds);
        }
    }

    private void TestNext(SceneObject player, Vector3 eye)
    {
        _nextTest = Time.now + TestSeconds;
        _canopies.Clear();
        TestPerson(_tested++ % _people.Count, player, eye);
        foreach (var canopy in _canopies)
            Need(_bare, null, canopy);
    }

    private void TestPerson(int index, SceneObject player, Vector3 eye)
    {
        var (_, person, isNear) = _people[index];
        if (!person.IsAlive() || !person.activeSelf)
            return;
        if (_sightlines.AreBlocked(person.transform.position + Middle, eye, _canopies)
            && person != player && isNear && index < MostAtWindows)
            Need(_windows, person, person.transform.position);
    }

    /// <summary>Keeps a gap open, or opens one. If the most are open, the one that was needed least recently closes first.</summary>
    private static void Need(Gap[] gaps, SceneObject? person, Vector3 place)
    {
        int free = -1, oldest = 0;
        for (int i = 0; i < gaps.Length; i++)
        {
            ref var gap = ref gaps[i];
            if (gap.neededAt < gaps[oldest].neededAt)
                oldest = i;
            if (gap.share <= 0)
                free = i;
            else if (person == null ? Vector3.Distance(gap.place, place) < Openings.CanopySize : gap.person == person)
            {
                gap.neededAt = Time.now;
                return;
            }
        }
        if (free >= 0)
            gaps[free] = new Gap { person = person, place = place, neededAt = Time.now, share = float.Epsilon };
        else if (Time.now > gaps[oldest].neededAt + SpareSeconds)
            gaps[oldest].neededAt = float.NegativeInfinity;
    }

    private void Show()
    {
        _openings.windows.Clear();
        _openings.canopies.Clear();
        foreach (ref var window in _windows.AsSpan())
        {
            if (window.share <= 0)
                continue;
            if (window.person.IsAlive() && window.person.activeSelf && Time.now < window.neededAt + FollowSeconds)
                window.place = Vector3.Lerp(window.place, window.person.transform.position, MathF.Min(1, Pace * Time.delta));
            _openings.windows.Add(new Vector4(window.place + Middle, Radius * window.Step()));
        }
        foreach (ref var canopy in _bare.AsSpan())
        {
            if (canopy.share > 0)
                _openings.canopies.Add(new Vector4(canopy.place, canopy.Step()));
        }
    }
}
