namespace Grimsquad.Combat;

/// <summary>
/// Explains a danger to a player who meets it for the first time: burning bottles, and the light in which enemies see him.
/// </summary>
public sealed class DangerLessons : Component
{
    private const float LookPause = 0.25f, TextSeconds = 6, ReadingSeconds = 3;

    /// <summary>Seconds at the beginning of a mission that belong to its objectives.</summary>
    private const float Briefing = 6;

    /// <summary>Metres from the player to fire and to enemies that count as near.</summary>
    private const float FireReach = 12, SightReach = 11;

    private readonly List<ObjectInfo> _near = [];
    private IngameTextHandler? _banner;
    private Lesson _lesson;
    private string _text = "";
    private float _nextLook, _readAt, _briefedAt;

    private static Lessons lessons => GameData.Instance.lessons;

    protected override void Awake() => _banner = Get<IngameTextHandler>();

    protected override void Update()
    {
        // While another lesson is shown, the player reads that one.
        if (Time.now < _nextLook || Time.scale < 1 || _banner is not { isHeld: false } || Fight.Instance is not { gameRunning: true })
            return;
        _nextLook = Time.now + LookPause;
        if (_briefedAt == 0)
            _briefedAt = Time.now + Briefing;
        if (_lesson != 0 && !_banner.isSaying(_text))
            _lesson = 0; // a more important text has replaced it, so it comes again
        else if (_lesson != 0 && Time.now >= _readAt)
            lessons.Learn(_lesson);
        else if (!lessons.HasLearnt(Lesson.Fire) && _lesson != Lesson.Fire && IsFireNear())
            Tell(Lesson.Fire, "DANGER_FIRE");
        else if (!lessons.HasLearnt(Lesson.Sight) && _lesson == 0 && Time.now > _briefedAt && _banner.takesAsides && IsLightNear())
            Tell(Lesson.Sight, "DANGER_SIGHT");
    }

    private void Tell(Lesson lesson, string textId)
    {
        (_lesson, _text, _readAt) = (lesson, Localizer.text(textId), Time.now + ReadingSeconds);
        _banner!.showText(_text, TextSeconds);
    }

    private bool IsFireNear()
    {
        foreach (var fire in AreaDamage.shown)
        {
            if (Vector3.Distance(fire.transform.position, transform.position) < FireReach)
                return true;
        }
        return false;
    }

    /// <summary>Whether an enemy near the player could still notice him. In a fight it is too late for advice.</summary>
    private bool IsLightNear()
    {
        if (LevelInfo.Instance is not { } around || around.isInCombat())
            return false;
        around.getAliveObjectsInArea(transform.position, SightReach, HealthType.TYPE_HOSTILE, _near);
        foreach (var info in _near)
        {
            if (info.obj.Get<WanderingAIAction>() is { fieldOfViewImage.activeSelf: true })
                return true;
        }
        return false;
    }
}
