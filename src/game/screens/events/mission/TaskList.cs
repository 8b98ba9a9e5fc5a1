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

    /// <summary>The height of a task, the places of its text and its bar, and the bar's height.</summary>
    public const float Apart = 50, TextY = 23, BarY = 42, BarHeight = 6;

    /// <summary>The distance of texts from the sides. On the right there is the key.</summary>
    public const float Side = 20, KeySide = 76;

    private const float Width = MissionDisplay.ListWidth, LeastHeight = FreePart.LineHeight, HeaderHeight = 54;

    /// <summary>The list folds up after these seconds, or when a fight begins.</summary>
    private const float ReadingSeconds = 10;

    /// <summary>The width of a task beside others, and of the key at their end.</summary>
    public const float TaskWidth = 370;
    private const float KeyWidth = 56;

    private readonly LiveEventMode _mode;

    private readonly RectTransform _plate;
    private readonly SceneObject _header, _tasks, _rest;
    private bool _foldsItself = true, _wasFight;

    private RewardAhead? _reward;

    /// <summary>The challenges. They stand side by side in the folded list.</summary>
    private GridLayout? _challenges;

    /// <summary>Updates the progress of all rows.</summary>
    private Action? _followRows;

    public TaskList(SceneObject canvas, LiveEventMode mode)
    {
        _mode = mode;
        var plate = canvas.AddPlate("To do", FreePart.OnLine(MissionDisplay.Gap, Width) with { size = new Vector2(Width, 0) });
        _plate = (RectTransform)plate.transform;
        plate.Add<GlassyPlate>();
        plate.StackUp(0, new Padding(0, FreePart.Overhang, 0, 0));
        _header = plate.AddRect("Header", Place.AlongTop(0, HeaderHeight), header =>
            header.AddText(EventTexts.NameOf(mode.tournament.gameMode), new Lettering(26, FontWeight.Bold), Place.TopLeft(Side, 30)));
        _tasks = plate.AddRect("Tasks", Place.AlongTop(0, LeastHeight));
        _rest = plate.AddRect("Rest", Place.AlongTop(0, 0), static rest => rest.StackUp(8, new Padding(Side, 8, Side, 14)));
        plate.AddRect("Fold", Place.AlongTop(FreePart.Overhang, LeastHeight), fold =>
        {
            fold.AddKeyCap(Key.Tab, Place.TopRight(Side, 12), PadButton.Select);
            MissionDisplay.AddFold(fold, Fold);
        }).StandAside();
        if (mode is HordeLiveEvent horde)
            AddWaves(horde);
        else if (mode is ChallengeRushLiveEvent rush)
            AddChallenges(rush);
        else
            AddGoal();
        AddHints();
        AddReward();
    }

    public RectTransform plate => _plate;

    /// <summary>The width of the folded list.</summary>
    public float foldedWidth => _challenges != null ? _challenges.transform.childCount * TaskWidth + KeyWidth : Width;

    /// <summary>The score that the run's next reward needs, if there is one.</summary>
    public int? goal => _reward?.goal;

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
    public static Bar AddBar(SceneObject row, float y) => row.AddBar(0, Look.Lamp, Place.AlongTop(y, BarHeight, Side, Side), Look.Unlit);

    private void Fold()
    {
        _foldsItself = false;
        bool isOpen = !_rest.activeSelf;
        _header.SetActive(isOpen);
        _rest.SetActive(isOpen);
        _plate.SetWidth(isOpen ? Width : foldedWidth);
        _challenges?.cellSize = new Vector2(isOpen ? Width : TaskWidth, Apart);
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

    /// <summary>Adds what helps the player in this mode.</summary>
    private void AddHints()
    {
        if (_mode.kind.hasCarriers)
        {
            // The colours of the arrows around the player
            AddHint(Icons.Pointer.line, "MODE_HINT_CARRIERS", Palette.Hostile);
            AddHint(Icons.Pointer.line, "MODE_HINT_DROPS", Palette.Lamp);
        }
        else if (_mode is KillingFeastLiveEvent && !isStage)
            AddHint(Icons.Hourglass.solid, "MODE_HINT_HOURGLASS");

        void AddHint(Sprite icon, string text, Color? color = null) =>
            _rest.AddTextWithIcon(icon, Localizer.text(text), Lettering.Small, color: Look.Soft, iconColor: color);
    }

    private void AddChallenges(ChallengeRushLiveEvent rush)
    {
        _challenges = _tasks.Add<GridLayout>(static grid =>
            (grid.cellSize, grid.padding) = (new Vector2(Width, Apart), new Padding(0, 0, 0, LeastHeight - Apart)));
        List<ChallengeRow> rows = [.. rush.slots.Select(_ => new ChallengeRow(_tasks.AddRect("Challenge", default)))];
        _followRows += () =>
        {
            for (int i = 0; i < rows.Count; i++)
                rows[i].Show(rush.slots[i]);
        };
    }

    /// <summary>Adds the reward that the player is working towards, if there is one.</summary>
    private void AddReward()
    {
        if (isStage)
            AddStageReward();
        else if (_mode.kind.league != null)
            _followRows += (_reward = new RewardAhead(_rest, _mode)).Follow;
    }

    /// <summary>Adds a progress bar towards the stage's goal, with its reward at the end.</summary>
    private void AddStageReward()
    {
        if (_mode.stageReward is not { rewardType: not RewardType.REWARD_NONE } reward)
            return;
        // The reward extends beyond the bar.
        var bar = RewardProgressBar.Create(_rest.AddRect("Reward", Place.AlongTop(0, 48)), Place.TopLeft(0, 0, Width - 78, 48));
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
