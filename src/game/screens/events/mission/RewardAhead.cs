/*
 * Keeps a reward's amounts, its condition and a progress bar in step with the run's score. The
 * constructor adds the parts with empty texts, and Follow fills them, by one of two ways: in timed
 * modes the reward falls as time passes, in the others it rises with the score. Both pass a level
 * to ShowReward, which rewrites the amounts only when that level changes.
 */
using Grimsquad.Content;
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>Shows the run's next reward and the progress towards it; in timed modes, the best reward that is still possible.</summary>
internal sealed class RewardAhead
{
    private readonly LiveEventMode _mode;
    private readonly SceneObject _prize;
    private readonly Bar? _bar;
    private readonly Text _condition;
    private Text _coins = null!, _keys = null!, _cups = null!;
    private int _shown = -1, _level = -1;

    /// <param name="isOver">Whether the run is over, so that there is no progress to show.</param>
    public RewardAhead(SceneObject parts, LiveEventMode mode, bool isOver = false)
    {
        _mode = mode;
        _condition = parts.AddText("", TaskList.Row, color: Look.Soft);
        _prize = parts.AddLine(Place.Left(0, 0), 14, line =>
        {
            _coins = line.AddTextWithIcon(Icons.Coin.solid, "", TaskList.Row);
            _keys = line.AddTextWithIcon(PriceButtons.IconOf(mode.tournament.keyKind).solid, "", TaskList.Row);
            _cups = line.AddTextWithIcon(Icons.Trophy.solid, "", TaskList.Row);
        });
        _bar = isOver ? null : parts.AddBar(0, Look.Lamp, Place.AlongTop(0, TaskList.BarHeight), Look.Unlit);
    }

    /// <summary>The score that the reward needs; null if the player has the highest one, or only has to win.</summary>
    public int? goal { get; private set; }

    /// <summary>
    /// Goes by the kind's timing, not by the HordeLiveEvent type that ModeDisplay tests.
    /// </summary>
    private bool isHorde => _mode.kind.isTimed;
    private TournamentGameMode kind => _mode.tournament.gameMode;

    public void Follow()
    {
        // The coarser step only decides whether to redraw; FollowTime still gets the undivided
        // score.
        int score = _mode.GetScore(), step = isHorde ? score / LiveEventMode.TIMER_UPDATE_RATE : score;
        if (step == _shown)
            return;
        _shown = step;
        if (isHorde)
            FollowTime(score);
        else
            FollowScore(score);
    }

    private void FollowTime(int time)
    {
        // Less time is worth more here, so the level for the time so far is the best one still
        // possible, and its score is the latest time for it. The level must be at least 1, because
        // ShowReward reads the entry at level - 1.
        int next = EventMode.LevelOf(kind, Math.Max(1, time)), until = EventMode.ScoreOf(kind, next);
        if (ShowReward(next))
        {
            goal = next > 1 ? until : null;
            _condition.text =
                next > 1 ? string.Format(Localizer.text("MODE_WIN_BY"), EventTexts.Write(kind, until)) : Localizer.text("MODE_WIN");
        }
        // The bar empties from the next better level's limit to this one's: with limits of 180 and
        // 300, a time of 240 gives 60 / 120 = 0.5. The highest level counts from 0, and level 1
        // keeps a full bar.
        int from = next < Leagues.Runs.Length ? EventMode.ScoreOf(kind, next + 1) : 0;
        _bar?.value = next == 1 ? 1 : (float)(until - time) / (until - from);
    }

    private void FollowScore(int score)
    {
        // Once the highest level is reached it stays the one shown, as there is no entry beyond
        // it.
        int next = Math.Min(EventMode.LevelOf(kind, score) + 1, Leagues.Runs.Length);
        ShowReward(next);
        int needed = EventMode.ScoreOf(kind, next), last = next > 1 ? EventMode.ScoreOf(kind, next - 1) : 0;
        goal = score < needed ? needed : null;
        // With levels at 100 and 250, a score of 160 gives 60 / 150 = 0.4. Beyond the highest
        // level's score the quotient would pass 1, hence the cap.
        _bar?.value = Math.Min(1, (float)(score - last) / (needed - last));
        _condition.text =
            score < needed ? string.Format(Localizer.text("MODE_NEXT_PRIZE"), needed - score) : Localizer.text("MODE_TOP_PRIZE");
        if (score >= needed)
            _bar?.color = Look.Mint;
    }

    /// <summary>Shows a level's reward. Returns false if it is already shown.</summary>
    private bool ShowReward(int level)
    {
        if (level == _level)
            return false;
        // The first reward appears without a punch, as _level is still -1.
        if (_level >= 0)
            _prize.transform.PunchScale(new Vector3(0.2f), 0.3f, 1);
        _level = level;
        var reward = Leagues.Runs[level - 1];
        int keys = reward.keys * (EventCalendar.GivesDoubleKeys(kind) ? 2 : 1);
        _coins.text = EventTexts.CoinsOf(level);
        _keys.text = $"{keys}";
        _cups.text = $"{reward.cups}";
        return true;
    }
}
