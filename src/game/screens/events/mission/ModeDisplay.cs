/*
 * Builds and updates the strip that shows a live event's clock and count during the run, to the
 * right of the folded task list. Create makes the canvas and hands the controller its center info
 * and the callback that opens the results. Start then reads the controller's mode and lays out the
 * cells. From there Update polls the mode and redraws the count and the goal when they differ from
 * what was last drawn, while won seconds and the clock's punch arrive through events.
 */
using Grimsquad.Combat;
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>The live event's display in the mission: the tasks on the line along the upper edge, beside time and score.</summary>
internal sealed class ModeDisplay : Component
{
    private const float CellWidth = 226, TextX = 50, NoteX = 126, Lower = FreePart.Overhang / 2;

    private static readonly Lettering Number = new(27, FontWeight.Bold);

    private LiveEventMode _mode = null!;
    private InGameMaskTimer _clock = null!;
    private Text _count = null!, _prize = null!;

    /// <summary>The stage's goal or the player's best. While there is a next reward, what that needs stands in its place.</summary>
    private Text _goalNote = null!;
    /// <summary>
    /// The goal last drawn. Null matches the state in which AddGoal leaves the cell, with the note
    /// visible and the prize hidden, so ShowPrize first runs once there is a goal.
    /// </summary>
    private int? _goal;
    private RectTransform _counters = null!;

    /// <summary>The seconds that the player has just won, and their place below the clock.</summary>
    private SceneObject? _gain;
    private Place _gainPlace;
    private TaskList _tasks = null!;
    /// <summary>
    /// At -1 nothing has been drawn yet, so even a first count of 0 is drawn, and without an
    /// animation.
    /// </summary>
    private int _shown = -1, _best;

    public static void Create(LiveEventModeController controller) => Canvas.Create("Mode display", canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Get<Canvas>()!.hasTextEdges = true;
        controller.centerInfo = CenterInfo.Create(canvas);
        controller.showResults = run =>
        {
            // The success screen isn't handed the run. It reads the controller's summary while it
            // is constructed, so the summary must be set before this is called.
            if (run.isWon)
                GameScreen.Open<LiveEventSuccessScreenController>(GameScreen.FirstOrder);
            else
                LiveEventFailScreenController.Show(controller, run);
        };
        canvas.Add<ModeDisplay>();
    });

    private bool isHorde => _mode is HordeLiveEvent;

    protected override void Start()
    {
        _mode = LiveEventModeController.Instance!.mode!;
        var tournament = _mode.tournament;
        // At 0 there is no best to show or beat: a special tournament shows its goal instead, and
        // a negative stored score counts as none. AddGoal reads this, so it is set before the
        // cells are built.
        _best = tournament.isSpecialTournament ? 0 : Math.Max(0, GameData.Instance.getTournamentHighScore(tournament.tournamentId));
        _tasks = new TaskList(sceneObject, _mode);
        LiveEventModeController.Instance.centerInfo!.tasks = _tasks.plate;
        float left = MissionDisplay.Gap + _tasks.foldedWidth + MissionDisplay.Space;
        _gainPlace = Place.TopLeft(left + TextX, FreePart.LineHeight + 20);
        var plate = sceneObject.AddPlate("Counters", FreePart.OnLine(left, 2 * CellWidth));
        plate.Add<GlassyPlate>();
        _counters = (RectTransform)plate.transform;
        AddClock(plate);
        AddCount(plate);
        // RunHighlights casts the mode to CountdownMode, so it may only be added in this branch.
        if (_mode is CountdownMode countdown)
        {
            countdown.TimeAdded += ShowGain;
            sceneObject.Add<RunHighlights>();
        }
        // This binds the clock that exists now, so AddClock must have run before.
        _mode.ObjectiveActivatedEvent += _clock.Punch;
    }

    protected override void Update()
    {
        _clock.SetTime(_mode.getActualTime());
        int count = _mode is HordeLiveEvent horde ? horde.enemiesLeft : _mode.GetScore();
        if (count != _shown)
            ShowCount(count);
        _tasks.Follow();
        // Read after Follow, so that a goal that changes there is drawn in the same frame.
        if (_tasks.goal != _goal)
            ShowPrize(_tasks.goal);
    }

    private void ShowPrize(int? goal)
    {
        _goal = goal;
        // The parent holds the trophy as well as the number, so both are shown or hidden together,
        // in turn with the note.
        var line = _prize.transform.parent!;
        line.sceneObject.SetActive(goal != null);
        _goalNote.sceneObject.SetActive(goal == null);
        if (goal is not { } score)
            return;
        _prize.text = EventTexts.Write(_mode.tournament.gameMode, score);
        line.PunchScale(new Vector3(0.35f), 0.2f, 1);
    }

    private void ShowCount(int count)
    {
        // In the horde any change after the first count springs, also a falling one. Elsewhere
        // only a gain is punched, and not while the number is still being tweened, so quick gains
        // don't stack.
        if (_shown >= 0 && isHorde)
            InGameMaskTimer.Spring(_count);
        else if (count > _shown && _shown >= 0 && !Tweens.IsTweening(_count.transform))
            _count.transform.PunchScale(new Vector3(0.35f), 0.2f, 1);
        _shown = count;
        _count.text = NumberToStringPool.Get[count];
        bool isCounted = !isHorde || count > 0; // between two waves nobody is left
        _count.transform.parent!.sceneObject.SetActive(isCounted);
        // Without the wave's count the plate shrinks from 452 to 226, which leaves the clock's
        // cell alone.
        _counters.SetWidth(isCounted ? 2 * CellWidth : CellWidth);
        // The horde is left out because its count is enemies, while its best is a time.
        if (_best > 0 && count > _best && !isHorde)
            _count.color = Look.Mint;
    }

    private void AddClock(SceneObject plate)
    {
        var (cell, icon) = AddCell(plate, 0, Icons.Clock.line, Look.Bone);
        _clock = InGameMaskTimer.Create(cell, Number, Place.Left(TextX, Lower));
        (_clock.countsUp, _clock.clockImage) = (isHorde, icon);
        // The horde is measured by time, so its goal belongs to the clock. AddCount chooses the
        // other way round, so that AddGoal runs once in either case and sets the two texts that
        // ShowPrize needs.
        if (isHorde)
            AddGoal(cell);
        else
            AddNote(cell, Localizer.text("MODE_LEFT"));
    }

    /// <summary>Adds the score or, in the horde, the enemies that are left in the wave.</summary>
    private void AddCount(SceneObject plate)
    {
        bool isRush = _mode is ChallengeRushLiveEvent;
        var icon = _mode.kind.icon;
        var (cell, _) = AddCell(plate, CellWidth, isRush ? icon.line : icon.solid, isRush ? Look.Mint : null);
        cell.AddBox(Place.Left(0, Lower, 2, 32), Look.Unlit, 0);
        _count = cell.AddText("0", Number, Place.Left(TextX, Lower));
        _count.hasEvenDigits = true;
        if (isHorde)
            AddNote(cell, Localizer.text("MODE_IN_WAVE"));
        else
            AddGoal(cell);
    }

    private static (SceneObject cell, Image icon) AddCell(SceneObject plate, float x, Sprite icon, Color? color)
    {
        var cell = plate.AddRect("Counter", Place.AlongLeft(x, CellWidth));
        return (cell, cell.AddIcon(icon, Place.Left(12, Lower, 32, 32), color));
    }

    /// <summary>
    /// The note gets a width of 226 - 126 - 10 = 90, which keeps it 10 short of the cell's right
    /// edge.
    /// </summary>
    private static Text AddNote(SceneObject cell, string text) =>
        cell.AddText(text, Lettering.Tag, Place.Left(NoteX, Lower, CellWidth - NoteX - 10), Look.Soft);

    /// <summary>Adds the goal beside the number that it is about.</summary>
    private void AddGoal(SceneObject cell)
    {
        _goalNote = AddNote(cell, BestOrGoal());
        _prize = cell.AddTextWithIcon(Icons.Trophy.solid, "", Number.At(17), Place.Left(NoteX, Lower), Look.Soft);
        _prize.transform.parent!.sceneObject.SetActive(false);
        // The arrow follows the measured text: a note 50 wide puts it at 126 + 4 + 50 = 180.
        if (_mode.tournament.isSpecialTournament)
            EventTexts.AddBetterArrow(cell, _mode.kind, Place.Left(NoteX + 4 + _goalNote.preferredWidth, Lower, 20, 20));
    }

    private string BestOrGoal()
    {
        var mode = _mode.tournament.gameMode;
        if (_mode.tournament.isSpecialTournament)
            return string.Format(Localizer.text("MODE_GOAL"), EventTexts.Write(mode, _mode.currentSpecialEventGoal));
        return _best > 0 ? string.Format(Localizer.text("MODE_BEST"), EventTexts.Write(mode, _best))
            : Localizer.text(isHorde ? "MODE_TIME" : "MODE_SCORE");
    }

    private void ShowGain(float seconds)
    {
        _clock.Punch();
        // A new gain takes the same place, so the one before is removed first. Gains aren't
        // summed: 5 and then 10 seconds show as +5 and then +10.
        SceneObject.Destroy(_gain);
        _gain = sceneObject.AddText("+" + string.Format(Localizer.text("UNIT_SECONDS"), MathF.Round(seconds)),
            Number.At(24), _gainPlace, Look.Mint).sceneObject;
        _gain.Add<TextFloatFade>().Animate();
    }
}
