using Grimsquad.Content;
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>What a live event shows of itself: at the top its time and what counts, in the corner what is to be done. The middle stays free.</summary>
internal sealed class ModeDisplay : Component
{
    private const float Gap = 32, ListWidth = 440, CellWidth = 226, FoldedHeight = 72;

    private static readonly Lettering Number = new(42, FontWeight.Bold), Note = new(20, FontWeight.Medium), Row = new(23, FontWeight.SemiBold);

    private LiveEventMode _mode = null!;
    private InGameMaskTimer _clock = null!;
    private Text _count = null!, _countNote = null!;
    private int _shown = -1, _best;
    private Action _follow = static () => { };
    private SceneObject _list = null!, _rows = null!;
    private float _listHeight;

    public static void Create(LiveEventModeController controller) => Canvas.Create("Mode display", canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        controller.centerInfo = CenterInfo.Create(canvas);
        controller.ended = static run =>
        {
            if (run.isWon)
                GameScreen.Open<LiveEventSuccessScreenController>(GameScreen.FirstOrder);
            else
                GameScreen.Open<LiveEventFailScreenController>(GameScreen.FirstOrder);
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
        var time = AddCell(plate, 0, Icons.Clock.line, Look.Bone);
        _clock = InGameMaskTimer.Create(time, Number, Place.TopLeft(84, 34));
        _clock.countsUp = isHorde;
        time.AddText(isHorde ? BestOrGoal() : Localizer.text("MODE_LEFT"), Note.At(19), Place.TopLeft(84, 72, CellWidth - 96), Look.Soft);
        var sign = _mode is GatherItemsLiveEvent ? SignOf(tournament.gameMode) : _mode is ChallengeRushLiveEvent ? Icons.Check : Icons.Skull;
        var count = AddCell(plate, CellWidth, _mode is ChallengeRushLiveEvent ? sign.line : sign.solid, _mode is ChallengeRushLiveEvent ? Look.Mint : null);
        count.AddBox(Place.Left(0, 0, 2, 56), Look.Unlit, 0);
        _count = count.AddText("0", Number, Place.TopLeft(84, 34));
        _count.hasEvenDigits = true;
        _countNote = count.AddText(isHorde ? Localizer.text("MODE_IN_WAVE") : BestOrGoal(), Note.At(19), Place.TopLeft(84, 72, CellWidth - 96), Look.Soft);
        AddList();
        if (_mode is CountdownMode countdown)
        {
            countdown.TimeAdded += ShowGain;
            sceneObject.Add<RunHighlights>();
        }
        _mode.ObjectiveActivatedEvent += () => _clock.PunchScaleTimer(new Vector3(0.5f), 0.25f, 1, 0);
    }

    protected override void Update()
    {
        _clock.SetTime(_mode.getActualTime());
        int count = _mode is HordeLiveEvent horde ? horde.enemiesLeft : _mode.GetScore();
        if (count != _shown)
        {
            if (count > _shown && _shown >= 0 && _mode is not HordeLiveEvent && !Tweens.IsTweening(_count.transform))
                _count.transform.PunchScale(new Vector3(0.35f), 0.2f, 1);
            _shown = count;
            _count.text = NumberToStringPool.Get[count];
            if (_best > 0 && count > _best && _mode is not HordeLiveEvent)
                _countNote.color = Look.Mint;
        }
        _follow();
    }

    private static SceneObject AddCell(SceneObject plate, float x, Sprite sign, Color? color)
    {
        var cell = plate.AddRect("Counter", Place.AlongLeft(x, CellWidth));
        cell.AddIcon(sign, Place.Left(20, 0, 52, 52), color);
        return cell;
    }

    private static Sign SignOf(TournamentGameMode mode) => mode == TournamentGameMode.GATHER_PRESENTS ? Icons.Present : Icons.Lantern;

    private string BestOrGoal()
    {
        var mode = _mode.tournament.gameMode;
        if (_mode.tournament.isSpecialTournament)
            return string.Format(Localizer.text("MODE_GOAL"), EventTexts.Write(mode, _mode.currentSpecialEventGoal));
        return _best > 0 ? string.Format(Localizer.text("MODE_BEST"), EventTexts.Write(mode, _best)) : Localizer.text(_mode is HordeLiveEvent ? "MODE_TIME" : "MODE_SCORE");
    }

    private void ShowGain(float seconds)
    {
        _clock.PunchScaleTimer(new Vector3(0.5f), 0.25f, 1, 0);
        var gain = _clock.sceneObject.transform.parent!.sceneObject.AddText("+" + string.Format(Localizer.text("UNIT_SECONDS"), MathF.Round(seconds)), Number.At(30), Place.TopRight(16, 34), Look.Mint);
        Tween.Float(1, 0, 0.8f, alpha => gain.color = Look.Mint.WithAlpha(alpha)).SetDelay(0.8f).SetTarget(gain).OnComplete(() => SceneObject.Destroy(gain.sceneObject));
    }

    // What is to be done

    private void AddList()
    {
        _list = sceneObject.AddPlate("To do", Place.TopLeft(Gap, Gap, ListWidth, FoldedHeight), plate =>
        {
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
        if (!_mode.tournament.isSpecialTournament && _mode is not GatherItemsLiveEvent)
            AddReward();
        ((RectTransform)_list.transform).SetHeight(_listHeight);
    }

    /// <summary>What the run brings next and how far that is; of a horde, what there is still time for.</summary>
    private void AddReward()
    {
        // A horde's row says above the prize by when it must be won.
        float top = _mode is HordeLiveEvent ? 35 : 0, height = 62 + top;
        var tournament = _mode.tournament;
        var mode = tournament.gameMode;
        int most = Leagues.Runs.Length, keyTimes = EventCalendar.GivesDoubleKeys(mode) ? 2 : 1;
        var row = _rows.AddRect("Reward", Place.AlongTop(_listHeight - 8, height));
        _listHeight += height;
        Text coins = null!, keys = null!, cups = null!;
        var prize = row.AddLine(Place.TopLeft(18, 20 + top), 14, line =>
        {
            coins = line.AddSigned(Icons.Coin.solid, "", Row, Place.Left(0, 0));
            keys = line.AddSigned(PriceButtons.SignOf(tournament.keyKind).solid, "", Row, Place.Left(0, 0));
            cups = line.AddSigned(Icons.Trophy.solid, "", Row, Place.Left(0, 0));
        });
        var left = row.AddText("", Row, _mode is HordeLiveEvent ? Place.TopLeft(24, 20) : Place.TopRight(24, 20), Look.Soft);
        var bar = AddBar(row, 40 + top);
        int shown = -1, level = -1;
        _follow += () =>
        {
            int score = _mode.GetScore(), step = _mode is HordeLiveEvent ? score / LiveEventMode.TIMER_UPDATE_RATE : score;
            if (step == shown)
                return;
            shown = step;
            int next = _mode is HordeLiveEvent ? Leagues.LevelOf(mode, Math.Max(1, score)) : Math.Min(Leagues.LevelOf(mode, score) + 1, most);
            if (next != level)
                Promise(next);
            if (_mode is HordeLiveEvent)
            {
                int until = Leagues.Runs[next - 1].horde, from = next < most ? Leagues.Runs[next].horde : 0;
                bar.value = next == 1 ? 1 : (float)(until - score) / (until - from);
                return;
            }
            int goal = Leagues.Runs[next - 1].ScoreOf(mode), last = next > 1 ? Leagues.Runs[next - 2].ScoreOf(mode) : 0;
            bar.value = Math.Min(1, (float)(score - last) / (goal - last));
            left.text = score < goal ? string.Format(Localizer.text("MODE_TO_GO"), goal - score) : "";
            if (score >= goal)
                bar.color = Look.Mint;
        };

        void Promise(int next)
        {
            if (level >= 0)
                prize.transform.PunchScale(new Vector3(0.2f), 0.3f, 1);
            level = next;
            var reward = Leagues.Runs[next - 1];
            (coins.text, keys.text, cups.text) = (EventTexts.CoinsOf(next), $"{reward.keys * keyTimes}", $"{reward.cups}");
            if (_mode is HordeLiveEvent)
                left.text = next > 1 ? string.Format(Localizer.text("MODE_WIN_BY"), EventTexts.Write(mode, reward.horde)) : Localizer.text("MODE_WIN");
        }
    }

    private void Fold()
    {
        _rows.SetActive(!_rows.activeSelf);
        ((RectTransform)_list.transform).SetHeight(_rows.activeSelf ? _listHeight : FoldedHeight);
    }

    /// <summary>A window is a wave, and fills as it falls.</summary>
    private float AddWaves(HordeLiveEvent horde)
    {
        var text = _rows.AddText("", Row, Place.TopLeft(24, 84));
        var windows = AddWindows(horde.GetWavesCount());
        int wave = -1, most = 1;
        _follow = () =>
        {
            if (horde.GetCurrentWave() != wave)
                (wave, most, text.text) = (horde.GetCurrentWave(), 1, string.Format(Localizer.text("WAVE_X_SLASH_Y"), Math.Min(horde.GetCurrentWave() + 1, horde.GetWavesCount()), horde.GetWavesCount()));
            most = Math.Max(most, horde.enemiesLeft);
            windows.value = wave + (horde.IsObjectiveActive && horde.enemiesLeft > 0 ? 1 - (float)horde.enemiesLeft / most : 0);
        };
        return 132;
    }

    /// <summary>The stage's goal, or what there is to do.</summary>
    private float AddGoal()
    {
        bool isGathering = _mode is GatherItemsLiveEvent, isStage = _mode.tournament.isSpecialTournament;
        int goal = _mode.currentSpecialEventGoal;
        string task = isStage ? $"MODE_GOAL_{_mode.tournament.gameMode}" : $"MODE_TASK_{_mode.tournament.gameMode}";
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
                left.text = score < goal ? string.Format(Localizer.text("MODE_TO_GO"), goal - score) : score == goal ? "" : $"+{score - goal}";
                windows?.value = score;
                if (bar == null)
                    return;
                bar.value = Math.Min(1, (float)score / goal);
                bar.color = left.color = score > goal ? Look.Mint : Look.Lamp;
            };
        }
        string? hint = isGathering ? "MODE_HINT_CARRIERS" : _mode is KillingFeastLiveEvent && !isStage ? "MODE_HINT_HOURGLASS" : null;
        if (hint == null)
            return height;
        _rows.AddSigned((isGathering ? SignOf(_mode.tournament.gameMode) : Icons.Hourglass).solid, Localizer.text(hint), Note, Place.TopLeft(18, height + 10), Look.Soft);
        return height + 44;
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

    private static Bar AddBar(SceneObject row, float y) => row.AddBar(0, Look.Lamp, Place.AlongTop(y, 8, 24, 24), Look.Unlit);

    /// <summary>A challenge on the list. One that is done stays for a moment, and the next grows into its place.</summary>
    private sealed class ChallengeRow
    {
        private readonly SceneObject _row, _seal;
        private readonly Text _text, _points;
        private readonly Bar _bar;
        private ChallengeSpawnerConnection? _shown;
        private bool _isDone;

        public ChallengeRow(SceneObject row)
        {
            _row = row;
            _text = row.AddText("", Row, Place.TopLeft(24, 20));
            _points = row.AddText("", Row, Place.TopRight(24, 20), Look.Soft);
            _bar = AddBar(row, 40);
            row.AddSeal(Icons.Check, Place.TopLeft(22, 7, 26, 26), Look.Mint);
            _seal = row.transform[row.transform.childCount - 1].sceneObject;
        }

        public void Show(ChallengeSpawnerConnection? entry)
        {
            if (entry != _shown || entry is { Active: true } == _isDone)
                Change(entry);
            if (entry is { Active: true })
                _bar.value = entry.Challenge.Progress;
        }

        private void Change(ChallengeSpawnerConnection? entry)
        {
            bool isNew = entry != _shown && _shown != null;
            (_shown, _isDone) = (entry, entry is not { Active: true });
            _row.SetActive(entry != null);
            if (entry == null)
                return;
            _text.text = entry.Challenge.ChallengeTranslatedText;
            ((RectTransform)_text.transform).anchoredPosition = ((RectTransform)_text.transform).anchoredPosition with { X = _isDone ? 56 : 24 };
            _points.text = entry.Challenge.paysByPiece ? Localizer.text("MODE_PER_KILL") : $"+{entry.Challenge.ChallengePoints}";
            _text.color = _isDone ? Look.Mint : Look.Bone;
            _points.color = _isDone ? Look.Mint : Look.Soft;
            _bar.color = _isDone ? Look.Mint : Look.Lamp;
            if (_isDone)
                _bar.value = 1;
            _seal.SetActive(_isDone);
            if (!isNew)
                return;
            _row.transform.localScale = new Vector3(1, 0, 1);
            _row.transform.TweenScale(1, 0.5f).SetEase(Ease.OutExpo);
        }
    }
}
