using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>A view of the campaign with one page per chapter.</summary>
public interface IChapterMap
{
    /// <summary>Number of the shown chapter, from 1; 0 until a chapter is shown.</summary>
    int chapter { get; }

    event Action? ChapterChanged;

    bool CanScroll(int direction);
    void StartScroll(int direction);
}

/// <summary>
/// The campaign's menu page: the player's progress and next mission, either as a path of missions or as the city that is won back.
/// </summary>
public sealed class CampaignPanel : MenuPanel
{
    private GalaxyMapPanel _missions = null!;
    private CityMapPanel _city = null!;
    private IChapterMap _map = null!;
    private Text _heading = null!, _zone = null!;
    private ChaptersNavigationDots _dots = null!;
    private Button _wayBack = null!;
    private CityPlate _cityPlate = null!;
    private SceneObject _corner = null!, _events = null!;

    private static GameData game => GameData.Instance;

    public override string nameId => "MENU_CAMPAIGN";
    public override IconSet icon => Icons.Map;
    public override Calling calling => Calling.StarChest;
    public override bool hasTown => true;
    public override bool hasMainButton => true;

    /// <summary>Counts the rewards that can be claimed here.</summary>
    public override int CountNews() => (ChapterChestRewardUIHandler.canChestBeClaimed ? 1 : 0) + HunterPointsPopup.CountReady();

    /// <summary>Closes the hint after a lost mission, or goes back from the city to the missions.</summary>
    public override bool Back()
    {
        if (_map == _missions)
            return _missions.CloseAdvice();
        Show(_missions);
        return true;
    }

    protected override void Lay(SceneObject panel)
    {
        _missions = AddMap<GalaxyMapPanel>(panel);
        _city = AddMap<CityMapPanel>(panel);
        _missions.ChapterGoingToChange += ShowPage;
        panel.AddRect<PreparationButton>("Preparation", Place.BottomRight(Right, Bottom + 136, GalaxyMapPanel.PlayWidth, 56));
        var plates = panel.AddLine(Place.TopRight(Right, Top, 0, CityPlate.Height), 16);
        _corner = plates.AddRect("Corner", Place.Left(0, 0, CityPlate.Width, CityPlate.Height));
        _cityPlate = _corner.AddRect<CityPlate>("MAP_CITY", Place.Fill(), plate => plate.open = ShowCity);
        _events = plates.AddRect("Events", Place.Left(0, 0, LiveEventsTimerHandler.Width, LiveEventsTimerHandler.Height),
            static events => events.Add<LiveEventsTimerHandler>());
        _heading = panel.AddText("", Lettering.Screen, Heading);
        var line = panel.AddLine(BelowHeading, 28);
        _zone = line.AddText("", Lettering.StrongBody, color: Look.Soft);
        _dots = line.AddRect<ChaptersNavigationDots>("Pages", Place.Left(0, 0, ChaptersNavigationDots.width, 44),
            dots => dots.scroll = Scroll);
        _wayBack = line.AddButton(Localizer.text("MAP_MISSIONS"), ButtonKind.Ordinary, Place.Left(0, 0, 210, 44), () => Show(_missions),
            static face => face.size = 22).WithKey(Key.C, PadButton.North);
        // A player who returns from a city mission sees the city again.
        Show(game.run.startedByCityMap ? _city : _missions);
    }

    protected override void OnEnable()
    {
        ShowEvents();
        game.experience.LevelChanged += ShowEvents;
    }

    protected override void OnDisable() => GameData.Find()?.experience.LevelChanged -= ShowEvents;

    /// <summary>A new rank may unlock the events.</summary>
    private void ShowEvents() => _events.SetActive(game.AreEventsUnlocked());

    /// <summary>Shows a hint after a lost mission, as soon as the missions are shown.</summary>
    public void ShowAdvice() => _missions.ShowAdvice();

    private void Scroll(int direction)
    {
        if (game.lessons.areBasicsDone || !MenuTutorial.isRunning) // the first lessons point at an island
            _map.StartScroll(direction);
    }

    private T AddMap<T>(SceneObject panel) where T : Component, IChapterMap, new()
    {
        T map = null!;
        panel.AddRect(typeof(T).Name, Place.Fill(), added =>
        {
            added.SetActive(false);
            map = added.Add<T>();
        });
        map.ChapterChanged += ShowHeading;
        return map;
    }

    private void ShowCity()
    {
        game.unlocks.Introduce(Unlock.CityMap);
        _city.StartAt(CityMapPanel.FindCity(_map.chapter));
        Show(_city);
    }

    private void Show(IChapterMap map)
    {
        _map = map;
        _missions.sceneObject.SetActive(map == _missions);
        _city.sceneObject.SetActive(map == _city);
        _corner.SetActive(map == _missions && game.unlocks.Has(Unlock.CityMap)); // the city fills the whole height
        _wayBack.sceneObject.SetActive(map == _city);
        ShowHeading();
    }

    /// <summary>Draws the map again, since a claimed rank may have unlocked a chapter.</summary>
    public void RefreshMap()
    {
        var map = ((Component)_map).sceneObject;
        map.SetActive(false);
        map.SetActive(true);
    }

    /// <summary>Shows the names of the district and the zone.</summary>
    private void ShowHeading()
    {
        if (_map.chapter < 1)
            return;
        _heading.text = Districts.NameOfZone(_map.chapter);
        _zone.text = string.Format(Localizer.text("ZONE"), _map.chapter); // without a total, since endless chapters follow the last city
        _cityPlate.Show(CityMapPanel.FindCity(_map.chapter));
        ShowPage();
        if (Motion.isReduced || _map == _city && !_city.isPaging)
            return;
        Tweens.Kill(_heading);
        _heading.transform.localScale = Vector3.One;
        _heading.transform.PunchScale(new Vector3(0.2f), 0.25f, vibrato: 1)
            .SetEase(Ease.OutExpo).SetTarget(_heading).InRealTime();
    }

    private void ShowPage() => _dots.SetChapter(_map.chapter, _map.CanScroll(-1), _map.CanScroll(1));
}
