using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Missions;

/// <summary>The results of a mission of the campaign or the city map.</summary>
public sealed class MissionSummary : RunSummary
{
    private static readonly int[] ChaptersWithOffer = [2, 5, 8, 11];

    private readonly GameData _game;
    private readonly MissionRun _run;

    public float seconds { get; }

    public int coins { get; private set; }

    /// <summary>The factor of the coin doubler, and the coins before it. The factor is 1 while the doubler is off.</summary>
    public int coinsFactor { get; private set; } = 1;

    /// <inheritdoc cref="coinsFactor"/>
    public int coinsOnce { get; private set; }

    /// <summary>True if the night watch has added its share to coins and experience.</summary>
    public bool hasWatch { get; private set; }

    public int gems { get; private set; }
    public int tickets { get; private set; }
    public int hunterPoints { get; private set; }
    public IReadOnlyDictionary<Skill, int> cards { get; private set; } = new Dictionary<Skill, int>();

    public IReadOnlyList<MissionStar> stars { get; private set; } = [];

    /// <summary>For each box of the map: whether it was found before, and by now.</summary>
    public (bool before, bool now)[] boxes { get; private set; } = [];

    /// <summary>How many people the player had to defend, and how many of them have died.</summary>
    public int defended { get; private set; }

    /// <inheritdoc cref="defended"/>
    public int lost { get; private set; }

    /// <summary>True if the mission was won for the first time.</summary>
    public bool isFirstTime => _run.isFirstVictory;

    /// <summary>Whether the coin doubler was running before the victory, which may be the one that opens it.</summary>
    private readonly bool _isDoubling = CoinsDoublerController.IsDoubling();

    private MissionSummary(GameData game, MissionRun run, bool isWon, float? wonAfter)
        : base(game, isWon)
    {
        (_game, _run) = (game, run);
        seconds = wonAfter ?? run.seconds;
    }

    /// <summary>
    /// Settles the mission: enters its results into the profile, in one save. Call it once, unless the mission is reopened.
    /// </summary>
    public static MissionSummary Settle(LevelController level, bool isWon)
    {
        var game = GameData.Instance;
        var summary = new MissionSummary(game, level.run!, isWon, level.wonAfter);
        if (isWon)
            summary.Grant(level);
        BattlePassManager.MissionResultsScreenDataProcessing(isWon);
        game.savePlayerData(isSync: true);
        return summary;
    }

    /// <summary>The coins that <see cref="MultiplyCoins"/> would add.</summary>
    public int CountMore(float factor) => (int)(coins * factor);

    /// <summary>Grants a share of the mission's coins a second time.</summary>
    public void MultiplyCoins(float factor)
    {
        int more = CountMore(factor);
        coins += more;
        _game.purse.coins.Add(more, "GameplayAds", uploads: true);
    }

    private void Grant(LevelController level)
    {
        RecordVictory();
        foreach (var entry in _run.mission.ObjectivesData)
        {
            if (entry.Objective is DefendArea camp)
                (defended, lost) = (defended + camp.healthHandlers.Length, lost + camp.healthHandlers.Length - camp.left);
        }
        GrantStars(level);
        FindBoxes();

        var tally = _run.tally;
        (coins, gems, tickets, cards) = (tally.coins, tally.gems, tally.tickets, tally.cardsByKind);
        (experience, hunterPoints) = (_run.experience, _game.GetMissionHunterPointsReward(_run.mission, _run.difficultyLevel));
        _game.purse.coins.Add(coins, "Gameplay");
        AddExtras();
        _game.purse.gems.Add(gems, "GameplayDropBox");
        _game.purse.tickets.Add(tickets, "GameplayDropBox");
        foreach (var (card, count) in cards)
            _game.cards.Add(card.Id, count);
        _game.experience.Add(experience);
        _game.purse.hunterPoints.Add(hunterPoints);
    }

    /// <summary>Records the victory and the completed optional objectives.</summary>
    private void RecordVictory()
    {
        _run.Win();
        var optional = _run.mission.ObjectivesData.FindAll(static entry => entry.isOptional);
        for (int i = 0; i < optional.Count; i++)
        {
            if (optional[i].Objective.IsObjectiveCompleted)
                _run.Finish(i);
        }
    }

    /// <summary>Adds the shares of the night watch and the coin doubler.</summary>
    private void AddExtras()
    {
        int found = coins;
        if (ShopSubscription.isRunning)
        {
            (coins, experience) = (ShopSubscription.Boost(coins), ShopSubscription.Boost(experience));
            _game.purse.coins.Add(coins - found, "GameplaySubscriptionBoost");
            hasWatch = true;
        }
        if (!_isDoubling)
            return;
        (coinsFactor, coinsOnce) = (CoinsDoublerController.GetMultiplier(), coins);
        coins *= coinsFactor;
        _game.purse.coins.Add(coins - coinsOnce, "GameplayBoost");
    }

    private void GrantStars(LevelController level)
    {
        if (level.Get<MissionStars>() is not { } kept)
            return;
        kept.Settle();
        stars = kept.stars;

        // Finishing some of the chapters with a star gives the player an offer.
        int chapter = _run.chapter;
        if (isFirstTime && _game.getCampaign().GetChapterFirstPlanetNumber(chapter + 1) == _run.number + 1
            && ChaptersWithOffer.Contains(chapter) && stars.Any(static star => star.wasObtained || star.isWonNow))
            _game.offers.Queue($"AchievementOfferChapter{chapter + 1}");
    }

    private void FindBoxes()
    {
        int missionIndex = _run.activeLevel;
        bool areRemembered = _run.kind.remembersBoxes;
        boxes = new (bool, bool)[Math.Min(8, _run.mission.CampaignDropBoxes)];
        for (int i = 0; i < boxes.Length; i++)
        {
            boxes[i] = (areRemembered && _game.stars.HasBox(missionIndex, i, uploadsNew: false), _run.HasBox(i));
            if (areRemembered && boxes[i].now)
                _game.stars.OpenBox(missionIndex, i);
        }
    }
}
