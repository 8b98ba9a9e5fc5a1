using Grimsquad.Combat;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A live event's tasks at the left end of the line along the upper edge, with their progress. The event's name, its hints and the next
/// reward fold up when enemies come, so that the list covers none of them. Then several tasks stand side by side. Players can unfold it.
/// </summary>
internal sealed class TaskList
{
    public static readonly Lettering Row = new(23, FontWeight.SemiBold);

    /// <summary>The distance between two tasks, and the places of a task's text and bar.</summary>
    public const float Apart = 50, TextY = 23, BarY = 42;

    /// <summary>The distance of texts from the sides. On the right there is the key.</summary>
    public const float Side = 20, KeySide = 76;

    private const float Width = MissionDisplay.ListWidth, LeastHeight = FreePart.LineHeight, HeaderHeight = 54;

    /// <summary>The list folds up after these seconds, or when a fight begins.</summary>
    private const float ReadingSeconds = 10;

    /// <summary>The width of a task beside others, and of the key at their end.</summary>
    public const float TaskWidth = 370;
    private const float KeyWidth = 56;

    private readonly LiveEventMode _mode;

    /// <summary>The tasks that stand side by side in the folded list.</summary>
    private readonly List<RectTransform> _sideBySide = [];
    private readonly RectTransform _plate;
    private readonly float _tasksHeight = LeastHeight, _height;
    private SceneObject _header = null!, _tasks = null!, _rest = null!;
    private bool _foldsItself = true, _wasFight;

    /// <summary>Updates the progress of all rows.</summary>
    private Action? _followRows;

    public TaskList(SceneObject canvas, LiveEventMode mode)
    {
        _mode = mode;
        _plate = (RectTransform)canvas.AddPlate("To do", FreePart.OnLine(MissionDisplay.Gap, Width), ground =>
        {
            ground.Add<SeenThrough>();
            var plate = ground.AddRect("Contents", Place.Fill(0, FreePart.Overhang));
            _header = plate.AddRect("Header", Place.AlongTop(0, HeaderHeight));
            _header.AddText(EventTexts.NameOf(mode.tournament.gameMode), new Lettering(26, FontWeight.Bold), Place.TopLeft(Side, 30));
            plate.AddKeyCap(Key.Tab, Place.TopRight(Side, 12), PadButton.Select);
            plate.AddRect("Fold", Place.AlongTop(0, LeastHeight), fold => MissionDisplay.AddFold(fold, Fold));
            _tasks = plate.AddRect("Tasks", Place.AlongTop(HeaderHeight, 0));
            _rest = plate.AddRect("Rest", Place.AlongTop(0, 0));
        }).transform;
        if (mode is HordeLiveEvent horde)
            AddWaves(horde);
        else if (mode is ChallengeRushLiveEvent rush)
            _tasksHeight += AddChallenges(rush);
        else
            AddGoal();
        float hints = AddHints();
        _height = HeaderHeight + _tasksHeight + hints + AddReward(hints);
        ((RectTransform)_rest.transform).anchoredPosition = new Vector2(0, -HeaderHeight - _tasksHeight);
        _plate.SetHeight(_height + FreePart.Overhang);
    }

    /// <summary>The width of the folded list.</summary>
    public float foldedWidth => _sideBySide.Count > 0 ? _sideBySide.Count * TaskWidth + KeyWidth : Width;

    private bool isStage => _mode.tournament.isSpecialTournament;

    /// <summary>Updates the list. Runs once a frame.</summary>
    public void Follow()
    {
        _followRows?.Invoke();
        bool isFight = Fight.throng.isNear;
        if (_rest.activeSelf && (isFight && !_wasFight || _foldsItself && _mode.secondsPlayed >= ReadingSeconds))
            Fold();
        _wasFight = isFight;
    }

    /// <summary>Adds the progress bar of a row.</summary>
    public static Bar AddBar(SceneObject row, float y) => row.AddBar(0, Look.Lamp, Place.AlongTop(y, 6, Side, Side), Look.Unlit);

    private void Fold()
    {
        _foldsItself = false;
        bool isOpen = !_rest.activeSelf;
        _header.SetActive(isOpen);
        _rest.SetActive(isOpen);
        ((RectTransform)_tasks.transform).anchoredPosition = new Vector2(0, isOpen ? -HeaderHeight : 0);
        _plate.SetSize(new(isOpen ? Width : foldedWidth, (isOpen ? _height : LeastHeight) + FreePart.Overhang));
        for (int i = 0; i < _sideBySide.Count; i++)
            _sideBySide[i].Set(isOpen ? Place.AlongTop(i * Apart, Apart) : Place.TopLeft(i * TaskWidth, 0, TaskWidth, Apart));
    }

    /// <summary>Adds a row of windows, one per wave, which fill up as enemies fall.</summary>
    private void AddWaves(HordeLiveEvent horde)
    {
        var text = _tasks.AddText("", Row, Place.TopLeft(Side, TextY));
        var windows = AddWindows(horde.GetWavesCount());
        int wave = -1;
        _followRows += () =>
        {
            if (horde.waveNumber != wave)
            {
                wave = horde.waveNumber;
                text.text = string.Format(Localizer.text("WAVE_X_SLASH_Y"), horde.waveNumber, horde.GetWavesCount());
                InGameMaskTimer.Spring(text);
            }
            windows.value = horde.wavesDone;
        };
    }

    /// <summary>Adds the stage's goal or the mode's task.</summary>
    private void AddGoal()
    {
        int goal = _mode.currentSpecialEventGoal;
        string task = isStage ? _mode.kind.taskGoalId : _mode.kind.taskId;
        _tasks.AddText(string.Format(Localizer.text(task), goal), Row, Place.TopLeft(Side, goal > 0 ? TextY : LeastHeight / 2));
        if (goal <= 0)
            return;
        var left = _tasks.AddText("", Row, Place.TopRight(KeySide, TextY));
        var windows = isStage && goal <= 20 ? AddWindows(goal) : null;
        var bar = windows == null ? AddBar(_tasks, BarY) : null;
        int shown = -1;
        _followRows += () =>
        {
            int score = _mode.GetScore();
            if (score == shown)
                return;
            shown = score;
            left.text = score < goal ? string.Format(Localizer.text("MODE_TO_GO"), goal - score)
                : score == goal ? "" : $"+{score - goal}";
            windows?.value = score;
            if (bar == null)
                return;
            bar.value = Math.Min(1, (float)score / goal);
            bar.color = left.color = score > goal ? Look.Mint : Look.Lamp;
        };
    }

    /// <summary>Adds what helps the player in this mode. Returns its height.</summary>
    private float AddHints()
    {
        float height = 0;
        if (_mode.kind.hasCarriers)
        {
            // The colours of the arrows around the player
            AddHint(Icons.Pointer.line, "MODE_HINT_CARRIERS", Palette.Hostile);
            height -= 10;
            AddHint(Icons.Pointer.line, "MODE_HINT_DROPS", Palette.Lamp);
        }
        else if (_mode is KillingFeastLiveEvent && !isStage)
            AddHint(Icons.Hourglass.solid, "MODE_HINT_HOURGLASS");
        return height;

        void AddHint(Sprite sign, string text, Color? color = null)
        {
            _rest.AddSigned(sign, Localizer.text(text), Lettering.Small, Place.TopLeft(18, height + 10), Look.Soft, color);
            height += 44;
        }
    }

    /// <summary>Adds the challenges. Returns the height of all but the first.</summary>
    private float AddChallenges(ChallengeRushLiveEvent rush)
    {
        List<ChallengeRow> rows = [];
        for (int i = 0; i < rush.slots.Count; i++)
        {
            var row = _tasks.AddRect("Challenge", Place.AlongTop(i * Apart, Apart));
            rows.Add(new ChallengeRow(row));
            _sideBySide.Add((RectTransform)row.transform);
        }
        _followRows += () =>
        {
            for (int i = 0; i < rows.Count; i++)
                rows[i].Show(rush.slots[i]);
        };
        return Apart * (rush.slots.Count - 1);
    }

    /// <summary>Adds the reward that the player is working towards, if there is one. Returns its height.</summary>
    private float AddReward(float y)
    {
        if (isStage)
            return AddStageReward(y);
        if (_mode.kind.league == null)
            return 0;
        var reward = new RewardAhead(_rest, y, _mode);
        _followRows += reward.Follow;
        return reward.height;
    }

    /// <summary>Adds a progress bar towards the stage's goal, with its reward at the end. Returns its height.</summary>
    private float AddStageReward(float y)
    {
        if (SpecialEvent.rewards.ElementAtOrDefault(SpecialEvent.stage - 1) is not { rewardType: not RewardType.REWARD_NONE } reward)
            return 0;
        const float Height = 48;
        // The reward extends beyond the bar.
        var bar = RewardProgressBar.Create(_rest, Place.TopLeft(Side, y, Width - 78, Height));
        bar.addReward(reward.rewardType, reward.amount);
        float shown = 0;
        _followRows += () =>
        {
            float progress = StageProgress();
            if (progress == shown)
                return;
            shown = progress;
            bar.setProgress(progress);
        };
        return Height + 20;
    }

    /// <summary>Progress towards the stage's goal from 0 to 1; 0 once it is too late for the goal.</summary>
    private float StageProgress()
    {
        int score = _mode.GetScore(), goal = _mode.currentSpecialEventGoal;
        if (_mode.kind.isTimed)
            return score <= goal ? _mode.ObjectiveProgress : 0;
        return goal > 0 ? Math.Min(1, (float)score / goal) : _mode.ObjectiveProgress;
    }

    private WindowRow AddWindows(int count) =>
        _tasks.AddWindows(count, 0, Place.AlongTop(BarY, 7, Side, Side), Look.Unlit, count > 12 ? 3 : 5);
}
