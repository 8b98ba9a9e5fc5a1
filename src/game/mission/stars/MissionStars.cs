using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>A star of the current mission.</summary>
/// <param name="wasObtained">True if it was won in an earlier play.</param>
public sealed record MissionStar(int index, StarConditionScript condition, bool wasObtained)
{
    public bool isWonNow => !wasObtained && condition.getIsSuccess();

    /// <summary>Why the player has lost the star.</summary>
    public string loss => string.Format(Localizer.text("STAR_LOST"), condition.getLoss());
}

/// <summary>Follows the conditions of the stars that the player hasn't won yet.</summary>
public sealed class MissionStars : Component
{
    /// <summary>What was said about a star last.</summary>
    private enum Notice { None, Half, AtRisk, Lost }

    /// <summary>Seconds for which a notice is shown, and until the next one about a star that isn't lost yet.</summary>
    private const float NoticeSeconds = 4, Pause = 12;

    private readonly Notice[] _told = new Notice[3];
    private MissionRun _run = null!;
    private MissionStar[] _stars = [];
    private float _nextNotice;

    /// <summary>The last notice about a star that isn't lost yet. Its figure is kept up to date while it is shown.</summary>
    private (StarConditionScript condition, string textId, int watched, string text)? _notice;

    private static GameData game => GameData.Instance;

    internal static bool isMissionWon => MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true;

    /// <summary>Up to three; none for missions of the city map.</summary>
    public IReadOnlyList<MissionStar> stars => _stars;

    /// <summary>Checks all conditions once more, and enters the stars that were won into the profile.</summary>
    public int Settle()
    {
        Update();
        int won = 0;
        foreach (var star in _stars)
        {
            if (!star.isWonNow)
                continue;
            game.stars.Win(_run.activeLevel, star.index);
            won++;
        }
        if (_stars.Length == 0)
            return 0;
        if (won == 3)
            game.EditPlayer().consequentThreeStarsMissionsCount++;
        else
            game.EditPlayer().consequentThreeStarsMissionsCount = 0;
        return game.LastMissionStarsObtained = won;
    }

    protected override void Start()
    {
        if (Get<LevelController>() is not { run: { kind.hasStars: true } run })
            return;
        _run = run;
        _stars = [.. run.mission.StarsConditionsList.Take(3)
            .Select((star, index) => new MissionStar(index, star.Create(), game.stars.Has(run.activeLevel, index)))];
        foreach (var star in _stars)
        {
            if (star.wasObtained)
                continue;
            star.condition.onSuccess += () => run.earnedStars++;
            star.condition.init();
            if (star.condition.getIsFailure())
                _told[star.index] = Notice.Lost; // the list of stars says what he lacks
        }
    }

    protected override void Update()
    {
        foreach (var star in _stars)
        {
            if (star.wasObtained)
                continue;
            star.condition.update();
            if (_told[star.index] != Notice.Lost)
                Warn(star);
        }
        KeepTrue();
    }

    /// <summary>
    /// Tells the player how much is left when half of what a star allows is used up, again when little is left, and when it is lost. In the
    /// first mission nothing is said, because only its results show what stars are.
    /// </summary>
    private void Warn(MissionStar star)
    {
        var condition = star.condition;
        var due = condition.getIsFailure() ? Notice.Lost : condition.isAtRisk ? Notice.AtRisk
            : condition.room <= 0.5f ? Notice.Half : Notice.None;
        bool isLost = due == Notice.Lost;
        if (due <= _told[star.index] || !isLost && (Time.now < _nextNotice || !condition.isWarningDue) || game.missionsWon == 0
            || LevelController.Instance is not { gameRunning: true, isWon: false, player: { activeSelf: true } player }
            || player.Get<HealthHandler>() is { } health && health.isDead() // a revived player reads it once he stands again
            || player.Get<IngameTextHandler>() is not { } messages || !isLost && !messages.takesNews)
            return;
        if (!isLost)
            TellRoom(messages, condition, due == Notice.AtRisk ? "STAR_AT_RISK" : "STAR_HALF");
        else if (!messages.isHeld) // it would wait for a giant's fall, and spoil that; the list of stars has it, too
            messages.showNews(star.loss, NoticeSeconds);
        (_told[star.index], _nextNotice) = (due, Time.now + Pause);
    }

    // Its closure would be allocated in each frame if it stood in Warn.
    private void TellRoom(IngameTextHandler messages, StarConditionScript condition, string textId) =>
        messages.showNews(Write(condition, textId), NoticeSeconds, () => !condition.getIsSuccess() && !condition.getIsFailure());

    private string Write(StarConditionScript condition, string textId)
    {
        string text = string.Format(Localizer.text(textId), condition.getDescription(), condition.getFullState());
        _notice = (condition, textId, condition.watched, text);
        return text;
    }

    private void KeepTrue()
    {
        if (_notice is not { } notice || notice.watched == notice.condition.watched)
            return;
        if (Fight.leader?.Get<IngameTextHandler>() is { } messages && messages.isSaying(notice.text))
            messages.correctText(Write(notice.condition, notice.textId));
        else
            _notice = null;
    }
}
