using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// Gets him out of a throng: whoever pushes on and gets nowhere soon shoulders those aside who are in his way, and squeezes past
/// those who can't give way. They close the gap again, so it is a way out and no place to stay. The setting <c>Hunters.GiveWay</c> allows it.
/// </summary>
public sealed class Elbows : Component
{
    /// <summary>Getting on at less than this share of his pace counts as held up; he bears it for so many seconds.</summary>
    private const float Headway = 0.5f, Patience = 0.3f;

    /// <summary>Whose own blows hold his feet has to mean it: he bears that so many times as long, and only pushes if he is surrounded.</summary>
    private const float StrikingPatience = 2;

    /// <summary>Whoever is jostled to and fro doesn't get on: what counts is his way over about so many seconds.</summary>
    private const float Jostle = 0.12f;

    private const float ShoveSeconds = 0.7f, AdviceSeconds = 6, ReadingSeconds = 3;

    /// <summary>Whoever slides along a wall is held by those beside him, too.</summary>
    private const float Abreast = 0.3f;

    private const float Bulk = 0.4f, Touch = 0.65f, Reach = 2.6f, Width = 1.3f;

    /// <summary>With so many at arm's length for so long he is surrounded, whether he pushes or not.</summary>
    private const int Many = 5;
    private const float ArmsLength = 1.8f, LookPause = 0.5f, AdviceAfter = 1;

    /// <summary>How fast they are pushed aside, and the share of that by which they are pushed along.</summary>
    private const float Pace = 3, Along = 0.6f;

    /// <summary>One shoulder, then the other: how long each takes, and how far he leans and turns into it, in degrees.</summary>
    private const float ThrustSeconds = 0.35f, Lean = 18, Twist = 35;

    /// <summary>So long those around him are put off their blows.</summary>
    private const float ReelSeconds = 0.9f;

    private static readonly int GotHit = Animator.Hash("GotHit");

    public AudioSourceAndClips? thrustSound;

    private readonly List<ObjectInfo> _near = [];
    private ThirdPersonCharacter _feet = null!;
    private TapToMove? _walk;
    private Body _body = null!;
    private Figure? _figure;
    private IngameTextHandler? _banner;
    private Vector3 _from, _pace;
    private string _advice = "";
    private float _held, _ends, _nextThrust, _nextLook, _surrounded, _readAt;
    private int _thrusts, _lastSound = -1;

    /// <summary>Nothing holds his feet now, not even his own blows.</summary>
    public bool isPushing => Time.now < _ends;

    protected override void Awake()
    {
        enabled = true;
        (_feet, _walk, _body, _figure, _banner) = (Get<ThirdPersonCharacter>()!, Get<TapToMove>(), Get<Body>()!, Get<Figure>(), Get<IngameTextHandler>());
    }

    protected override void FixedUpdate()
    {
        bool isStriking = _walk is { isHeld: true };
        var way = isStriking ? _walk!.wish : Ways.Of(_feet.GetCurrentMovement());
        _pace += ((transform.position - _from) / Time.delta - _pace) * (Time.delta / Jostle);
        _from = transform.position;
        if (isPushing)
        {
            if (way != Vector3.Zero)
                PartThem(way, Time.now >= _nextThrust);
            return;
        }
        // Whoever still stands in one of them would be thrown out of him.
        if (_body.passes != 0 && !IsAmongThem())
            _body.passes = 0;
        // A change of mind, or a step ahead, takes a moment; it doesn't begin the wait anew.
        bool isSlow = way != Vector3.Zero && _pace.Length() < Headway * _feet.MovementSpeed * _feet.m_MoveSpeedMultiplier;
        _held = Math.Clamp(_held + (!isSlow ? -Time.delta : isStriking ? Time.delta / StrikingPatience : Time.delta), 0, Patience);
        if (_held < Patience || !(isStriking ? CountNear() >= Many : IsHeld(way)))
            return;
        (_held, _ends, _nextThrust) = (0, Time.now + ShoveSeconds, Time.now);
        _body.passes = 1 << Layers.Enemy;
        Advise();
    }

    /// <summary>Throws his weight into it.</summary>
    protected override void Update()
    {
        WatchAdvice();
        LookAround();
        if (_nextThrust == 0)
            return;
        float share = 1 - (_nextThrust - Time.now) / ThrustSeconds;
        if (share >= 1 && Time.now >= _ends)
        {
            _nextThrust = 0;
            _figure?.Bend(Bones.Pelvis, Quaternion.Identity);
            return;
        }
        var way = Vector3.Transform(Ways.Of(_feet.GetCurrentMovement()), Quaternion.Inverse(transform.rotation));
        float force = MathF.Sin(MathF.PI * Math.Clamp(share, 0, 1));
        _figure?.Bend(Bones.Pelvis, Headings.ToRotation(Lean * force * way.Z, Twist * force * (_thrusts % 2 * 2 - 1), -Lean * force * way.X));
    }

    private void LookAround()
    {
        if (Time.now < _nextLook || GameData.Instance.HasLearnt(Lesson.Throng))
            return;
        _nextLook = Time.now + LookPause;
        _surrounded = CountNear() < Many ? 0 : _surrounded + LookPause;
        if (_surrounded > AdviceAfter)
            Advise();
    }

    private int CountNear() => LevelInfo.Instance?.getAliveObjectsInArea(transform.position, ArmsLength, HealthType.TYPE_HOSTILE, _near).Count ?? 0;

    /// <summary>Says what else helps, until that has once stood long enough to be read, or he does it.</summary>
    private void Advise()
    {
        if (_advice != "" || WeaponSwitchHandler.IsMeleeWeaponEquiped() || GameData.Instance.HasLearnt(Lesson.Throng) || _banner is not { isSilent: false } || Scenes.Find<WeaponSwitchHandler>() is not { } change)
            return;
        _advice = string.Format(Localizer.text("PLAYER_SURROUNDED"), KeyCap.NameOf(change.key, change.padButton));
        _readAt = Time.now + ReadingSeconds;
        _banner.showText(_advice, AdviceSeconds);
    }

    private void WatchAdvice()
    {
        if (_advice == "")
            return;
        bool isTaken = WeaponSwitchHandler.IsMeleeWeaponEquiped(), isRead = Time.now >= _readAt;
        if (!isTaken && !isRead && _banner!.isSaying(_advice))
            return;
        if (isTaken && _banner!.isSaying(_advice))
            _banner.hideText();
        if (isTaken || isRead)
            GameData.Instance.Learn(Lesson.Throng);
        _advice = "";
    }

    private bool IsAmongThem() => LevelInfo.Instance?.getAliveObjectsInArea(transform.position, Bulk, HealthType.TYPE_HOSTILE, _near).Count > 0;

    /// <summary>Whether one of them, and not a wall alone, stands in his way.</summary>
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

    /// <summary>Opens a lane, and those in it reel. Even those give way who are about to do something special, but giants hardly budge.</summary>
    private void PartThem(Vector3 way, bool thrusts)
    {
        if (thrusts)
        {
            (_nextThrust, _thrusts) = (Time.now + ThrustSeconds, _thrusts + 1);
            thrustSound?.PlaySound(ref _lastSound);
        }
        LevelInfo.Instance?.getAliveObjectsInArea(transform.position, Reach, HealthType.TYPE_HOSTILE, _near);
        foreach (var info in _near)
        {
            var offset = (info.obj.transform.position - transform.position) with { Y = 0 };
            float ahead = Vector3.Dot(offset, way);
            var aside = offset - way * ahead;
            if (thrusts && !info.healthHandler!.isGiant && offset.Length() < ArmsLength)
                info.obj.Get<AIAttackHandler>()?.Reel(ReelSeconds);
            if (ahead < -Abreast || aside.LengthSquared() > Width * Width)
                continue;
            var side = aside == Vector3.Zero ? new Vector3(way.Z, 0, -way.X) : Vector3.Normalize(aside);
            if (thrusts)
                info.obj.Get<Animator>()?.SetTrigger(GotHit);
            info.obj.Get<Agent>()?.Shift((side + way * Along) * (Pace * Time.delta / info.obj.transform.localScale.X));
        }
    }
}
