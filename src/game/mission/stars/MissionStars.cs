using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>A star of the current mission.</summary>
/// <param name="wasObtained">True if it was won in an earlier play.</param>
public sealed record MissionStar(int index, StarConditionScript condition, bool wasObtained)
{
    public bool isWonNow => !wasObtained && condition.getIsSuccess();
}

/// <summary>Follows the conditions of the stars that the player hasn't won yet.</summary>
public sealed class MissionStars : Component
{
    private const string Lost = "STAR_LOST", AtRisk = "STAR_AT_RISK";
    private const float NoticeSeconds = 4;

    /// <summary>For each star, the id of the last notice about it.</summary>
    private readonly string[] _told = ["", "", ""];
    private MissionRun _run = null!;
    private MissionStar[] _stars = [];
    private float _nextNotice;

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
            game.stars.Win(_run.data.activeLevel, star.index);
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
            .Select((star, index) => new MissionStar(index, star.Create(), game.stars.Has(run.data.activeLevel, index)))];
        foreach (var star in _stars)
        {
            if (star.wasObtained)
                continue;
            star.condition.onSuccess += () => run.data.earnedStars++;
            star.condition.init();
            if (star.condition.getIsFailure())
                _told[star.index] = Lost; // the list of stars says what he lacks
        }
    }

    protected override void Update()
    {
        foreach (var star in _stars)
        {
            if (star.wasObtained)
                continue;
            star.condition.update();
            if (_told[star.index] != Lost)
                Warn(star);
        }
    }

    /// <summary>
    /// Tells the player once that a star is at risk, when he has time to read, and at once that it is lost. In the first mission nothing
    /// is said, because only its results show what stars are.
    /// </summary>
    private void Warn(MissionStar star)
    {
        var condition = star.condition;
        bool isLost = condition.getIsFailure();
        bool isNews = isLost || condition.isAtRisk && _told[star.index] != AtRisk && Time.now >= _nextNotice;
        if (!isNews || game.missionsWon == 0 || LevelController.Instance is not { gameRunning: true, player: { } player }
            || player.Get<IngameTextHandler>() is not { } messages)
            return;
        if (isLost)
            messages.showNews(string.Format(Localizer.text(Lost), condition.getLoss()), NoticeSeconds);
        else if (!messages.takesAsides || !TellRisk(messages, condition))
            return;
        (_told[star.index], _nextNotice) = (isLost ? Lost : AtRisk, Time.now + NoticeSeconds);
    }

    // Its closure would be allocated in each frame if it stood in Warn.
    private static bool TellRisk(IngameTextHandler messages, StarConditionScript condition) =>
        messages.showAside(string.Format(Localizer.text(AtRisk), condition.getDescription()), NoticeSeconds, most: 1,
            isTrue: () => condition.isAtRisk);
}
