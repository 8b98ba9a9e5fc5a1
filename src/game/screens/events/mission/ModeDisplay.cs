using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The live event's display during the mission: time and score at the top, the tasks in the corner.</summary>
internal sealed class ModeDisplay : Component
{
    private const float Gap = 32, ListWidth = 440, CellWidth = 226, FoldedHeight = 72;

    /// <summary>Seconds after which the tasks of modes with carriers fold up, because carriers would be hidden behind them.</summary>
    private const float ReadingSeconds = 10;

    internal static readonly Lettering Row = new(23, FontWeight.SemiBold);

    private static readonly Lettering Number = new(42, FontWeight.Bold), Note = new(20, FontWeight.Medium);

    private LiveEventMode _mode = null!;
    private InGameMaskTimer _clock = null!;
    private Text _count = null!, _countNote = null!;
    private int _shown = -1, _best;
    private Action _follow = static () => { };
    private SceneObject _list = null!, _rows = null!;
    private SceneObject? _gain;
    private float _listHeight;
    private bool _foldsItself;

    public static void Create(LiveEventModeController controller) => Canvas.Create("Mode display", canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Get<Canvas>()!.hasTextEdges = true;
        controller.centerInfo = CenterInfo.Create(canvas);
        controller.ended = run =>
        {
            if (run.isWon)
                GameScreen.Open<LiveEventSuccessScreenController>(GameScreen.FirstOrder);
            else
                LiveEventFailScreenController.Show(controller, run);
        };
        canvas.Add<ModeDisplay>();
    });

    protected override void Start()
    {
        _mode = LiveEventModeController.Instance!.mode!;
        var tournament = _mode.tournament;
        _best = tournament.isSpecialTournament ? 0 : Math.Max(0, GameData.Instance.getTournamentHighScore(tournament.tournamentId));
        bool isHorde = _mode is HordeLiveEvent;
        var plate = sceneObject.AddPlate("Counters", Place.Top(0, Gap, 2 * CellWidth, 96));
        plate.Add<SeenThrough>();
        var (time, clock) = AddCell(plate, 0, Icons.Clock.line, Look.Bone);
        _clock = InGameMaskTimer.Create(time, Number, Place.TopLeft(84, 34));
        (_clock.countsUp, _clock.clockImage) = (isHorde, clock);
        var timeNote = time.AddText(isHorde ? BestOrGoal() : Localizer.text("MODE_LEFT"),
            Note.At(19), Place.TopLeft(84, 72, CellWidth - 96), Look.Soft);
        var sign = _mode.kind.sign;
        var (count, _) = AddCell(plate, CellWidth, _mode is ChallengeRushLiveEvent ? sign.line : sign.solid,
            _mode is ChallengeRushLiveEvent ? Look.Mint : null);
        count.AddBox(Place.Left(0, 0, 2, 56), Look.Unlit, 0);
        _count = count.AddText("0", Number, Place.TopLeft(84, 34));
        _count.hasEvenDigits = true;
        _countNote = count.AddText(isHorde ? Localizer.text("MODE_IN_WAVE") : BestOrGoal(),
            Note.At(19), Place.TopLeft(84, 72, CellWidth - 96), Look.Soft);
        if (tournament.isSpecialTournament)
        {
            var goal = isHorde ? timeNote : _countNote;
            EventTexts.AddWayUp(isHorde ? time : count, _mode.kind, Place.TopLeft(88 + goal.preferredWidth, 60, 24, 24));
        }
        AddList();
        if (_mode is CountdownMode countdown)
        {
            countdown.TimeAdded += ShowGain;
            sceneObject.Add<RunHighlights>();
        }
        _mode.ObjectiveActivatedEvent += _clock.Punch;
    }

    protected override void Update()
    {
        _clock.SetTime(_mode.getActualTime());
        int count = _mode is HordeLiveEvent horde ? horde.enemiesLeft : _mode.GetScore();
        if (count != _shown)
        {
            if (_shown >= 0 && _mode is HordeLiveEvent)
                InGameMaskTimer.Spring(_count);
            else if (count > _shown && _shown >= 0 && !Tweens.IsTweening(_count.transform))
                _count.transform.PunchScale(new Vector3(0.35f), 0.2f, 1);
            _shown = count;
            _count.text = NumberToStringPool.Get[count];
            if (_best > 0 && count > _best && _mode is not HordeLiveEvent)
                _countNote.color = Look.Mint;
        }
        _follow();
        if (_foldsItself && _mode.secondsPlayed >= ReadingSeconds)
            Fold();
    }

    /// <summary>Adds a progress bar towards the stage's goal, with its reward at the end.</summary>
    private void AddStageReward()
    {
        if (SpecialEvent.rewards.ElementAtOrDefault(SpecialEvent.stage - 1) is not { rewardType: not RewardType.REWARD_NONE } reward)
            return;
        const float Height = 48;
        // The reward extends beyond the bar.
        var bar = RewardProgressBar.Create(_rows, Place.TopLeft(24, _listHeight, ListWidth - 78, Height));
        _listHeight += Height + 20;
        bar.addReward(reward.rewardType, reward.amount);
        float shown = 0;
        _follow += () =>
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

    private static (SceneObject cell, Image icon) AddCell(SceneObject plate, float x, Sprite sign, Color? color)
    {
        var cell = plate.AddRect("Counter", Place.AlongLeft(x, CellWidth));
        return (cell, cell.AddIcon(sign, Place.Left(20, 0, 52, 52), color));
    }

    private string BestOrGoal()
    {
        var mode = _mode.tournament.gameMode;
        if (_mode.tournament.isSpecialTournament)
            return string.Format(Localizer.text("MODE_GOAL"), EventTexts.Write(mode, _mode.currentSpecialEventGoal));
        return _best > 0 ? string.Format(Localizer.text("MODE_BEST"), EventTexts.Write(mode, _best))
            : Localizer.text(_mode is HordeLiveEvent ? "MODE_TIME" : "MODE_SCORE");
    }

    private void ShowGain(float seconds)
    {
        _clock.Punch();
        SceneObject.Destroy(_gain);
        _gain = _clock.sceneObject.transform.parent!.sceneObject.AddText(
            "+" + string.Format(Localizer.text("UNIT_SECONDS"), MathF.Round(seconds)),
            Number.At(30), Place.TopRight(16, 70), Look.Mint).sceneObject;
        _gain.Add<TextFloatFade>().Animate();
    }

    // Task list

    private void AddList()
    {
        _list = sceneObject.AddPlate("To do", Place.TopLeft(Gap, Gap, ListWidth, FoldedHeight), plate =>
        {
            plate.Add<SeenThrough>();
            plate.AddText(EventTexts.NameOf(_mode.tournament.gameMode), new Lettering(26, FontWeight.Bold), Place.TopLeft(24, 36));
            plate.AddKeyCap(Key.Tab, Place.TopRight(24, 21), PadButton.Select);
            plate.AddRect("Fold", Place.AlongTop(0, FoldedHeight), fold =>
            {
                fold.Add<TouchArea>();
                fold.Add<Button>(static button => button.takesFocus = false).onClick.Bind(Fold);
                fold.Add<Shortcut>(static shortcut => (shortcut.key, shortcut.padButton) = (Key.Tab, PadButton.Select));
            });
            _rows = plate.AddRect("Rows", Place.Fill());
        });
        _listHeight = _mode switch
        {
            HordeLiveEvent horde => AddWaves(horde),
            ChallengeRushLiveEvent rush => AddChallenges(rush),
            _ => AddGoal(),
        };
        if (_mode.tournament.isSpecialTournament)
            AddStageReward();
        else if (_mode.kind.league != null)
        {
            var reward = new RewardAhead(_rows, _listHeight - 8, _mode);
            _listHeight += reward.height;
            _follow += reward.Follow;
        }
        ((RectTransform)_list.transform).SetHeight(_listHeight);
        _foldsItself = _mode.kind.hasCarriers;
    }

    private void Fold()
    {
        _foldsItself = false;
        _rows.SetActive(!_rows.activeSelf);
        ((RectTransform)_list.transform).SetHeight(_rows.activeSelf ? _listHeight : FoldedHeight);
    }

    /// <summary>Adds a row of windows, one per wave, which fill up as enemies fall. Returns the list's height.</summary>
    private float AddWaves(HordeLiveEvent horde)
    {
        var text = _rows.AddText("", Row, Place.TopLeft(24, 84));
        var windows = AddWindows(horde.GetWavesCount());
        int wave = -1, most = 1;
        _follow = () =>
        {
            if (horde.announcedWave != wave)
            {
                wave = horde.announcedWave;
                most = 1;
                text.text = string.Format(Localizer.text("WAVE_X_SLASH_Y"), horde.announcedWave, horde.GetWavesCount());
                InGameMaskTimer.Spring(text);
            }
            most = Math.Max(most, horde.enemiesLeft);
            windows.value = horde.GetCurrentWave()
                + (horde.IsObjectiveActive && horde.enemiesLeft > 0 ? 1 - (float)horde.enemiesLeft / most : 0);
        };
        return 132;
    }

    /// <summary>Adds the stage's goal or the mode's task. Returns the list's height.</summary>
    private float AddGoal()
    {
        bool isGathering = _mode.kind.hasCarriers, isStage = _mode.tournament.isSpecialTournament;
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
            _follow = () =>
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
        if (isGathering)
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
            _rows.AddSigned(sign, Localizer.text(text), Note, Place.TopLeft(18, height + 10), Look.Soft, color);
            height += 44;
        }
    }

    private float AddChallenges(ChallengeRushLiveEvent rush)
    {
        const float First = 84, Apart = 58;
        List<ChallengeRow> rows = [];
        for (int i = 0; i < rush.slots.Count; i++)
            rows.Add(new ChallengeRow(_rows.AddRect("Challenge", Place.AlongTop(First - 20 + i * Apart, Apart))));
        _follow = () =>
        {
            for (int i = 0; i < rows.Count; i++)
                rows[i].Show(rush.slots[i]);
        };
        return First + Apart * rush.slots.Count - 6;
    }

    private WindowRow AddWindows(int count) => _rows.AddWindows(count, 0, Place.AlongTop(104, 12, 24, 24), Look.Unlit, count > 12 ? 3 : 5);

    internal static Bar AddBar(SceneObject row, float y) => row.AddBar(0, Look.Lamp, Place.AlongTop(y, 8, 24, 24), Look.Unlit);
}
