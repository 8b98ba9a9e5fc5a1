using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A live event's tasks in the corner of the screen, with their progress and the next reward. Players can fold them up.</summary>
internal sealed class TaskList
{
    public static readonly Lettering Row = new(23, FontWeight.SemiBold);

    private const float Gap = 32, Width = 440, FoldedHeight = 72;

    /// <summary>Seconds after which the tasks of modes with carriers fold up, because carriers would be hidden behind them.</summary>
    private const float ReadingSeconds = 10;

    private readonly LiveEventMode _mode;
    private readonly RectTransform _plate;
    private readonly float _height;
    private SceneObject _rows = null!;
    private bool _foldsItself;

    /// <summary>Updates the progress of all rows.</summary>
    private Action? _followRows;

    public TaskList(SceneObject canvas, LiveEventMode mode)
    {
        _mode = mode;
        _plate = (RectTransform)canvas.AddPlate("To do", Place.TopLeft(Gap, Gap, Width, FoldedHeight), plate =>
        {
            plate.Add<SeenThrough>();
            plate.AddText(EventTexts.NameOf(mode.tournament.gameMode), new Lettering(26, FontWeight.Bold), Place.TopLeft(24, 36));
            plate.AddKeyCap(Key.Tab, Place.TopRight(24, 21), PadButton.Select);
            plate.AddRect("Fold", Place.AlongTop(0, FoldedHeight), fold =>
            {
                fold.Add<TouchArea>();
                fold.Add<Button>(static button => button.takesFocus = false).onClick.Bind(Fold);
                fold.Add<Shortcut>(static shortcut => (shortcut.key, shortcut.padButton) = (Key.Tab, PadButton.Select));
            });
            _rows = plate.AddRect("Rows", Place.Fill());
        }).transform;
        _height = mode switch
        {
            HordeLiveEvent horde => AddWaves(horde),
            ChallengeRushLiveEvent rush => AddChallenges(rush),
            _ => AddGoal(),
        };
        _height += AddReward(_height);
        _plate.SetHeight(_height);
        _foldsItself = mode.kind.hasCarriers;
    }

    private bool isStage => _mode.tournament.isSpecialTournament;

    /// <summary>Updates the list. Runs once a frame.</summary>
    public void Follow()
    {
        _followRows?.Invoke();
        if (_foldsItself && _mode.secondsPlayed >= ReadingSeconds)
            Fold();
    }

    /// <summary>Adds the progress bar of a row.</summary>
    public static Bar AddBar(SceneObject row, float y) => row.AddBar(0, Look.Lamp, Place.AlongTop(y, 8, 24, 24), Look.Unlit);

    private void Fold()
    {
        _foldsItself = false;
        _rows.SetActive(!_rows.activeSelf);
        _plate.SetHeight(_rows.activeSelf ? _height : FoldedHeight);
    }

    /// <summary>Adds a row of windows, one per wave, which fill up as enemies fall. Returns the height up to its end.</summary>
    private float AddWaves(HordeLiveEvent horde)
    {
        var text = _rows.AddText("", Row, Place.TopLeft(24, 84));
        var windows = AddWindows(horde.GetWavesCount());
        int wave = -1, most = 1;
        _followRows += () =>
        {
            if (horde.waveNumber != wave)
            {
                wave = horde.waveNumber;
                most = 1;
                text.text = string.Format(Localizer.text("WAVE_X_SLASH_Y"), horde.waveNumber, horde.GetWavesCount());
                InGameMaskTimer.Spring(text);
            }
            most = Math.Max(most, horde.enemiesLeft);
            windows.value = horde.GetCurrentWave()
                + (horde.IsObjectiveActive && horde.enemiesLeft > 0 ? 1 - (float)horde.enemiesLeft / most : 0);
        };
        return 132;
    }

    /// <summary>Adds the stage's goal or the mode's task. Returns the height up to its end.</summary>
    private float AddGoal()
    {
        int goal = _mode.currentSpecialEventGoal;
        string task = isStage ? _mode.kind.taskGoalId : _mode.kind.taskId;
        _rows.AddText(string.Format(Localizer.text(task), goal), Row, Place.TopLeft(24, 84));
        float height = 112;
        if (goal > 0)
        {
            height = 132;
            var left = _rows.AddText("", Row, Place.TopRight(24, 84));
            var windows = isStage && goal <= 20 ? AddWindows(goal) : null;
            var bar = windows == null ? AddBar(_rows, 104) : null;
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
            _rows.AddSigned(sign, Localizer.text(text), Lettering.Small, Place.TopLeft(18, height + 10), Look.Soft, color);
            height += 44;
        }
    }

    private float AddChallenges(ChallengeRushLiveEvent rush)
    {
        const float First = 84, Apart = 58;
        List<ChallengeRow> rows = [];
        for (int i = 0; i < rush.slots.Count; i++)
            rows.Add(new ChallengeRow(_rows.AddRect("Challenge", Place.AlongTop(First - 20 + i * Apart, Apart))));
        _followRows += () =>
        {
            for (int i = 0; i < rows.Count; i++)
                rows[i].Show(rush.slots[i]);
        };
        return First + Apart * rush.slots.Count - 6;
    }

    /// <summary>Adds the reward that the player is working towards, if there is one. Returns its height.</summary>
    private float AddReward(float y)
    {
        if (isStage)
            return AddStageReward(y);
        if (_mode.kind.league == null)
            return 0;
        var reward = new RewardAhead(_rows, y - 8, _mode);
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
        var bar = RewardProgressBar.Create(_rows, Place.TopLeft(24, y, Width - 78, Height));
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

    private WindowRow AddWindows(int count) => _rows.AddWindows(count, 0, Place.AlongTop(104, 12, 24, 24), Look.Unlit, count > 12 ? 3 : 5);
}
