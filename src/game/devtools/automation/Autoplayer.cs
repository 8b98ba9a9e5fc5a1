using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

/// <summary>
/// Plays the game with keys and mouse alone: missions, and every screen between them. Films offered in questions are declined. After the
/// last mission it quits; a screen that can't be left ends the run with an exception.
/// </summary>
/// <param name="missions">Number of missions to play, won or lost.</param>
/// <param name="timeline">Records each second of the fights.</param>
/// <param name="spends">Whether to buy something for play money on each return to the menu.</param>
public sealed class Autoplayer(int missions = 1, Talent talent = Talent.Able, Timeline? timeline = null, bool spends = false)
{
    private const float ResultsSeconds = 3, PressSeconds = 0.7f, StuckSeconds = 180;
    private const int MostFailedPresses = 3;

    private readonly ControlPresser _presser = new();
    private readonly List<PopupHandler> _popups = [];
    private readonly List<string> _screens = [];
    private MenuVisit? _menuVisit;
    private float _nextPress, _arrivedAt;
    private int _failedPresses;
    private bool _isFighting;
    private RunSummary? _lastResults;
    private SceneObject? _watched;
    private Dictionary<string, float> _hurtBy = [];

    /// <summary>Controls the player during missions.</summary>
    public IFighter fighter { get; init; } = new AutomaticFighter(talent);

    /// <summary>
    /// Chooses where to play, and how many films to watch. Without a plan, it plays the next mission, or an event while the pass asks for
    /// one, and watches every film that gives something.
    /// </summary>
    public DayPlan? plan { get; init; }

    /// <summary>A report of each mission played.</summary>
    public List<MissionReport> reports { get; } = [];

    /// <summary>The same missions as a player remembers them, with screens and possessions.</summary>
    public List<RoadEntry> road { get; } = [];

    /// <summary>Feeds <see cref="Input"/> for the next frame.</summary>
    public void Act()
    {
        var level = LevelController.Instance;
        if (level is { gameRunning: true, player: not null })
        {
            if (_presser.Move())
                return;
            if (_watched != level.player)
                WatchHits(_watched = level.player);
            fighter.Act(level.player);
            timeline?.Follow(level);
            _isFighting = true;
            return;
        }
        if (_isFighting)
        {
            fighter.Rest();
            (_isFighting, _menuVisit, _arrivedAt, _nextPress) = (false, null, Time.realNow, Time.realNow + PressSeconds);
        }
        RecordScreen();
        if (level?.results is { } results && results != _lastResults)
        {
            _lastResults = results;
            Record();
            _nextPress = Time.realNow + ResultsSeconds;
        }
        if (_presser.Move() || Time.realNow < _nextPress || TransitionManager.Instance is not { fadeImage.sceneObject.activeSelf: false })
            return;
        _nextPress = Time.realNow + PressSeconds;
        if (reports.Count >= missions)
            World.Quit();
        else
            PressNext();
    }

    private void PressNext()
    {
        if (Scenes.Find<FilmScreen>() != null)
            return; // it ends by itself
        if (Scenes.Find<FailureScreenHandler>() is { isOpen: true } failure)
            Leave(failure);
        else if (Scenes.Find<LiveEventFailScreenController>() is { isOpen: true })
            _presser.Press(Key.Escape);
        else if (Scenes.Find<TutorialManager>() is { isOpen: true } lesson)
            FollowLesson(lesson);
        else if (Scenes.Find<TrialPopup>() != null || Scenes.Find<DoubledOfferPopup>() != null)
            _presser.Press(Key.Escape); // declines the offer
        else if (_presser.Find(Localizer.text("PASS_NEXT")) is { } next)
            Press(next);
        else if (FindClosingButton() is { } back)
            _presser.Press(back);
        else if (MenuNavigationBar.inst is { } bar && ControlPresser.Sees(bar.NavigationButtons[0]))
            ActAtHome();
        else if ((_presser.FindMain() ?? _presser.Find(Localizer.text("GEAR_EMPTY"))) is { } main)
            Press(main);
        else
            _presser.Press(_failedPresses++ < MostFailedPresses ? Key.Enter : Key.Escape);
    }

    private void ActAtHome()
    {
        if (MenuTutorial.isRunning)
            return; // it is about to begin
        if (_menuVisit == null)
            _menuVisit = new MenuVisit(_presser, spends, plan);
        _failedPresses = 0;
        _menuVisit.Act();
    }

    private void Press(Component shown)
    {
        _failedPresses = 0;
        _presser.Press(shown);
    }

    /// <summary>Declines help to continue, and returns to the menu for upgrades as soon as there is a menu.</summary>
    private void Leave(FailureScreenHandler failure) =>
        _presser.Press(failure.isOffer || PauseScreenHandler.hasMenu ? Key.Escape : Key.Enter);

    private void FollowLesson(TutorialManager lesson)
    {
        if (lesson.lit?.sceneObject.GetInChildren<Button>() is { } button && ControlPresser.Sees(button))
            Press(button);
    }

    /// <summary>
    /// The button that closes a question, such as the offer of a film. Purchases that are under way are confirmed instead.
    /// </summary>
    private Button? FindClosingButton()
    {
        Scenes.FindAll(_popups);
        var question = _popups.Find(static question => ControlPresser.Sees(question.BackButton));
        return question?.OkButton.Get<ButtonFace>()?.label.text == Localizer.text("BUY_BUTTON") ? question.OkButton : question?.BackButton;
    }

    private void RecordScreen()
    {
        string? name = GameData.Find()?.getCurrentScreenName();
        if (name == null || _screens.Count > 0 && _screens[^1] == name)
        {
            if (Time.realNow > _arrivedAt + StuckSeconds)
                throw new InvalidOperationException($"There is no way on from {name ?? Scenes.active.name}.");
            return;
        }
        _screens.Add(name);
        _arrivedAt = Time.realNow;
    }

    /// <summary>Adds up the damage that each kind of enemy does to the player.</summary>
    private void WatchHits(SceneObject player)
    {
        var hurtBy = _hurtBy = [];
        player.Get<Combat.HealthHandler>()!.onHitAction += (attacker, ref damage) =>
        {
            string name = attacker?.template?.name ?? "";
            if (damage > 0)
                hurtBy[name] = hurtBy.GetValueOrDefault(name) + damage;
        };
    }

    private void Record()
    {
        var report = MissionReport.Take()!;
        reports.Add(report);
        var game = GameData.Instance;
        int cards = Skill.All.Values.Count(static card => !card.IsLocked());
        road.Add(new RoadEntry(report.mission, report.result, report.seconds,
            game.purse.coins.amount, game.stars.count, game.Player.level, cards, [.. _screens], _hurtBy));
        _screens.Clear();
        _arrivedAt = Time.realNow;
    }
}
