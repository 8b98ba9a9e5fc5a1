namespace Grimsquad.Combat;

/// <summary>Advice for certain moments of a mission. The <see cref="Hints"/> show it only while it is true.</summary>
/// <param name="textId">The text. It can name a control as {0}.</param>
/// <param name="isDue">Returns whether its moment has come.</param>
public sealed class Hint(string textId, Func<bool> isDue)
{
    public string textId { get; } = textId;
    public Func<bool> isDue { get; } = isDue;

    /// <summary>Returns whether the hint is still true, once it is shown.</summary>
    public Func<bool> isTrue { get; init; } = isDue;

    /// <summary>Returns whether the player does what the hint says. Then he never gets it again.</summary>
    public Func<bool>? isFollowed { get; init; }

    /// <summary>Returns the name of the control in the text.</summary>
    public Func<string>? control { get; init; }

    /// <summary>Whether the player needs the hint in the middle of a fight. Others wait until he has time to read.</summary>
    public bool helpsNow { get; init; }

    /// <summary>Whether the player needs the hint each time, for as long as it is true.</summary>
    public bool isStanding { get; init; }

    /// <summary>The won missions of the campaign after which the hint no longer comes: the player knows it from the fight.</summary>
    public int missions { get; init; } = 5;
}

/// <summary>
/// Shows hints on the banner of its object, one at a time: each while it is true, once in a mission and in two missions at most. A followed
/// hint leaves at once and never returns. One that became wrong before it was noticed may come again in the same mission.
/// </summary>
public sealed class Hints : Component
{
    private const float LookPause = 0.25f, ShownSeconds = 7;

    /// <summary>The beginning of a mission belongs to its objectives.</summary>
    private const float BriefingSeconds = 6;

    /// <summary>Seconds without hints after one that left before it was noticed.</summary>
    private const float RestSeconds = 6;

    /// <summary>Seconds after which a hint counts as shown, even if there was no time to read all of it.</summary>
    private const float NoticedSeconds = 1;

    /// <summary>
    /// Who has last given advice for the fight. Others wait until it has left, since two pieces of advice at once could contradict each
    /// other.
    /// </summary>
    private static readonly SceneValue<Hints?> Adviser = new();

    private readonly List<Hint> _all = [];
    private readonly HashSet<string> _told = [];
    private IngameTextHandler _banner = null!;
    private HealthHandler? _health;
    private Hint? _shown;
    private string _text = "";
    private float _nextLook, _briefedAt, _shownAt;

    private static Lessons lessons => GameData.Instance.lessons;

    public void Add(Hint hint) => _all.Add(hint);

    protected override void Start() => (_banner, _health) = (Get<IngameTextHandler>()!, Get<HealthHandler>());

    protected override void Update()
    {
        if (_shown != null)
            Watch(_shown);
        // While a lesson is shown, the player reads that one.
        if (_shown is { helpsNow: true } || Time.now < _nextLook || Time.scale < 1 || !isPlaying)
            return;
        _nextLook = Time.now + LookPause;
        if (_briefedAt == 0)
            _briefedAt = Time.now + BriefingSeconds;
        bool hasTime = Time.now >= _briefedAt && _banner.takesAsides && Fight.throng.Count(Zone.Brawl) == 0;
        foreach (var hint in _all)
        {
            bool fits = hint.helpsNow ? _banner.takesHelp && (hint.isStanding || !isAdvisedElsewhere) : _shown == null && hasTime;
            if (!fits || _told.Contains(hint.textId) || !hint.isStanding && !IsNews(hint) || !hint.isDue())
                continue;
            Show(hint);
            return;
        }
    }

    /// <summary>Whether the player may not know the hint yet, or has asked for all lessons again.</summary>
    private static bool IsNews(Hint hint) => lessons.IsNews(hint.textId)
        && (GameData.Instance.missionsWon < hint.missions || lessons.HasLearnt(Lesson.Again));

    private bool isAdvisedElsewhere =>
        Adviser.value is { _shown: { helpsNow: true, isStanding: false } } other && other != this && other.IsAlive();

    private bool isPlaying => Fight.Instance is { gameRunning: true, isWon: false } && _health?.isDead() != true;

    private void Show(Hint hint)
    {
        if (_shown != null)
            Close(_shown, isFollowed: false);
        if (hint is { helpsNow: true, isStanding: false })
            Adviser.value = this;
        string text = Localizer.text(hint.textId);
        (_shown, _shownAt, _text) = (hint, Time.now, hint.control == null ? text : string.Format(text, hint.control()));
        _banner.showAside(_text, hint.isStanding ? 0 : ShownSeconds, most: int.MaxValue, hint.helpsNow, () => isPlaying && hint.isTrue());
    }

    /// <summary>Notes when the shown hint is followed, and when it has left.</summary>
    private void Watch(Hint hint)
    {
        bool isFollowed = hint.isFollowed?.Invoke() == true, isThere = _banner.isSaying(_text);
        if (isThere && !isFollowed)
            return;
        if (isThere)
            _banner.hideText();
        Close(hint, isFollowed);
    }

    private void Close(Hint hint, bool isFollowed)
    {
        _shown = null;
        if (hint.isStanding)
            return;
        if (!isFollowed && Time.now < _shownAt + NoticedSeconds)
        {
            _nextLook = Time.now + RestSeconds;
            return;
        }
        _told.Add(hint.textId);
        if (isFollowed)
            lessons.Learn(hint.textId);
        else
            lessons.CountAdvice(hint.textId);
    }
}
