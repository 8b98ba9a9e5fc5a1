using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

/// <summary>
/// Walks a player's road by keys and mouse alone: missions, and every screen between them. Films are declined. After the last mission
/// it leaves; a screen that can't be left ends the run with an exception.
/// </summary>
/// <param name="missions">How many to play in a row, won or lost.</param>
/// <param name="timeline">Takes down what each second was like.</param>
/// <param name="spends">It buys something for play money each time it comes home.</param>
public sealed class Autoplayer(int missions = 1, Talent talent = Talent.Able, Timeline? timeline = null, bool spends = false)
{
    private const float LookingSeconds = 3, Pause = 0.7f, Patience = 180;
    private const int FutilePresses = 3;

    private readonly Fingers _fingers = new();
    private readonly List<PopupHandler> _questions = [];
    private readonly List<string> _screens = [];
    private Homecoming? _homecoming;
    private float _nextPress, _arrivedAt;
    private int _futile;
    private bool _isFighting;
    private object? _lastResults;
    private SceneObject? _watched;
    private Dictionary<string, float> _hurtBy = [];

    /// <summary>Who fights for it.</summary>
    public IFighter fighter { get; init; } = new AutomaticFighter(talent);

    /// <summary>Without one it plays the next mission, or an event while the pass asks for that, and takes every film that gives something.</summary>
    public DayPlan? plan { get; init; }

    /// <summary>How each went.</summary>
    public List<MissionReport> reports { get; } = [];

    /// <summary>The same missions as a player remembers them.</summary>
    public List<RoadEntry> road { get; } = [];

    /// <summary>Feeds <see cref="Input"/> for the next frame.</summary>
    public void Act()
    {
        var level = LevelController.Instance;
        if (level is { gameRunning: true, player: not null })
        {
            if (_fingers.Move())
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
            (_isFighting, _homecoming, _arrivedAt, _nextPress) = (false, null, Time.realNow, Time.realNow + Pause);
        }
        NoteScreen();
        if ((level?.summary ?? (object?)LiveEventModeController.Instance?.summary) is { } results && results != _lastResults)
        {
            _lastResults = results;
            Record();
            _nextPress = Time.realNow + LookingSeconds;
        }
        if (_fingers.Move() || Time.realNow < _nextPress || TransitionManager.Instance is not { fadeImage.sceneObject.activeSelf: false })
            return;
        _nextPress = Time.realNow + Pause;
        if (reports.Count >= missions)
            World.Quit();
        else
            GoOn();
    }

    private void GoOn()
    {
        if (Scenes.Find<FailureScreenHandler>() is { isOpen: true } failure)
            Leave(failure);
        else if (Scenes.Find<LiveEventFailScreenController>() is { isOpen: true })
            _fingers.Press(Key.Escape);
        else if (Scenes.Find<TutorialManager>() is { isOpen: true } lesson && Scenes.Find<FilmScreen>() == null)
            FollowLesson(lesson);
        else if (Scenes.Find<TrialPopup>() != null || Scenes.Find<DoubledOfferPopup>() != null)
            _fingers.Press(Key.Escape); // no, thanks
        else if (_fingers.Find(Localizer.text("PASS_NEXT")) is { } next)
            Press(next);
        else if (FindWayBack() is { } back)
            _fingers.Press(back);
        else if (MenuNavigationBar.inst is { } bar && Fingers.Sees(bar.NavigationButtons[0]))
            ActAtHome();
        else if ((_fingers.FindMain() ?? _fingers.Find(Localizer.text("GEAR_EMPTY"))) is { } main)
            Press(main);
        else
            _fingers.Press(_futile++ < FutilePresses ? Key.Enter : Key.Escape);
    }

    private void ActAtHome()
    {
        if (_homecoming == null)
            _homecoming = new Homecoming(_fingers, spends, plan);
        _futile = 0;
        _homecoming.Act();
    }

    private void Press(Component shown)
    {
        _futile = 0;
        _fingers.Press(shown);
    }

    /// <summary>It wants to know whether it wins by itself, and goes home to upgrade as soon as there is one.</summary>
    private void Leave(FailureScreenHandler failure) => _fingers.Press(failure.isOffer || PauseScreenHandler.hasMenu ? Key.Escape : Key.Enter);

    private void FollowLesson(TutorialManager lesson)
    {
        if (lesson.lit?.sceneObject.GetInChildren<Button>() is { } button && Fingers.Sees(button))
            Press(button);
    }

    /// <summary>The way out of a question, such as whether one wants to see a film. What it is about to buy, it buys.</summary>
    private Button? FindWayBack()
    {
        _questions.Clear();
        Scenes.FindAll(_questions);
        var question = _questions.Find(static question => Fingers.Sees(question.BackButton));
        return question?.OkButton.Get<ButtonFace>()?.label.text == Localizer.text("BUY_BUTTON") ? question.OkButton : question?.BackButton;
    }

    private void NoteScreen()
    {
        string? name = GameData.Instance?.getCurrentScreenName();
        if (name == null || _screens.Count > 0 && _screens[^1] == name)
        {
            if (Time.realNow > _arrivedAt + Patience)
                throw new InvalidOperationException($"There is no way on from {name ?? Scenes.active.name}.");
            return;
        }
        _screens.Add(name);
        _arrivedAt = Time.realNow;
    }

    /// <summary>Adds up who hurts the player, and how much.</summary>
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
        road.Add(new RoadEntry(report.mission, report.result, report.seconds, game.getCoins(), game.getStarsCount(), game.getPlayerLevel(), cards, [.. _screens], _hurtBy));
        _screens.Clear();
        _arrivedAt = Time.realNow;
    }
}
