using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>A picture of the campaign, a page a chapter.</summary>
public interface IChapterMap
{
    /// <summary>The chapter shown, from 1; 0 before there is one.</summary>
    int chapter { get; }

    event Action? ChapterChanged;

    bool CanScroll(int direction);
    void StartScroll(int direction);
}

/// <summary>Where one is in the campaign, and what comes next: as a way from mission to mission, or as the city that is won back.</summary>
public sealed class CampaignPanel : MenuPanel
{
    private const float HeadTop = 222;

    private GalaxyMapPanel _way = null!;
    private CityMapPanel _city = null!;
    private IChapterMap _shown = null!;
    private Text ChapterHeaderText = null!, _place = null!;
    private ChaptersNavigationDots _dots = null!;
    private Button _other = null!, _best = null!;
    private SceneObject _adverts = null!;

    public override string nameId => "MENU_CAMPAIGN";
    public override Sign sign => Icons.Map;
    public override bool hasTown => true;

    /// <summary>What can be claimed here.</summary>
    public override int CountNews() => (ChapterChestRewardUIHandler.canChestBeClaimed ? 1 : 0) + (HunterPointsPopup.canBeClaimed ? 1 : 0);

    protected override void Lay(SceneObject panel)
    {
        _way = AddMap<GalaxyMapPanel>(panel);
        _city = AddMap<CityMapPanel>(panel);
        _way.ChapterGoingToChange += ShowPage;
        panel.AddRect("Roof", Place.AlongBottom(0, LeaderAtHome.Height, GalaxyMapPanel.LeftOfLeader, GalaxyMapPanel.RightOfLeader), static roof =>
            roof.AddRect<LeaderAtHome>("Leader", Place.Bottom(0, 0, LeaderAtHome.Width, LeaderAtHome.Height)));
        panel.AddRect<RankClaimButton>("Rank", Place.BottomRight(Right, Bottom + 136, GalaxyMapPanel.PlayWidth, 56), button => button.done = LookAnew);
        panel.AddRect<LiveEventsTimerHandler>("Events", Place.TopRight(Right, Top, LiveEventsTimerHandler.Width, LiveEventsTimerHandler.Height));
        _adverts = panel.AddRect("Adverts", Place.TopRight(Right + LiveEventsTimerHandler.Width + 16, Top, LinkAds.Width, LinkAds.Height), static board => board.Add<LinkAds>());
        ChapterHeaderText = panel.AddText("", Lettering.Screen, Place.TopLeft(Left, 178));
        _place = panel.AddText("", Lettering.StrongBody, Place.TopLeft(Left + 2, 244), Look.Soft);
        _dots = panel.AddRect<ChaptersNavigationDots>("Pages", Place.TopLeft(Left, HeadTop, ChaptersNavigationDots.width, 44), dots => dots.scroll = direction =>
        {
            if (!MenuTutorial.isRunning) // it may point at an island
                _shown.StartScroll(direction);
        });
        _other = panel.AddButton(" ", ButtonKind.Ordinary, Place.TopLeft(Left, HeadTop, 210, 44), ShowOther, static face => face.size = 22).WithKey(Key.C, PadButton.North);
        _best = panel.AddButton(Localizer.text("BOARD_BEST"), ButtonKind.Ordinary, Place.TopLeft(Left, HeadTop, 210, 44), static () => GameScreen.Open<BestPlayersLeaderboard>(order: 30), static face => (face.icon, face.size) = (Icons.Trophy, 22)).WithKey(Key.B);
        // Who comes back from the city's own missions goes on there.
        Show(GameData.Instance.IsSessionStartedByCityMap() ? _city : _way);
    }

    private T AddMap<T>(SceneObject panel) where T : Component, IChapterMap, new()
    {
        T map = null!;
        panel.AddRect(typeof(T).Name, Place.Fill(), added =>
        {
            added.SetActive(false);
            map = added.Add<T>();
        });
        map.ChapterChanged += Head;
        return map;
    }

    private void ShowOther()
    {
        int zone = _shown.chapter;
        Show(_shown == _way ? _city : _way);
        if (_shown == _city && zone > GameData.Instance.getCampaign().GetDefinedChaptersAmount())
            Toast.Show(string.Format(Localizer.text("CITY_ENDS"), zone, _city.chapter));
    }

    private void Show(IChapterMap map)
    {
        _shown = map;
        _way.sceneObject.SetActive(map == _way);
        _city.sceneObject.SetActive(map == _city);
        // The city is as high as the screen
        _best.sceneObject.SetActive(map == _way && SWRVE.GetResourceAttribute("Campaign", "ShowsBest", false));
        if (_adverts.IsAlive())
            _adverts.SetActive(map == _way);
        _other.Get<ButtonFace>()!.label.text = Localizer.text(map == _way ? "MAP_CITY" : "MAP_MISSIONS");
        Head();
    }

    /// <summary>A claimed rank may have opened a chapter.</summary>
    private void LookAnew()
    {
        var map = ((Component)_shown).sceneObject;
        map.SetActive(false);
        map.SetActive(true);
    }

    /// <summary>A chapter of its own has its district's name; the endless ones behind them only have a number.</summary>
    private void Head()
    {
        if (_shown.chapter < 1)
            return;
        ChapterHeaderText.text = Localizer.text(Districts.NameIdOf(Districts.OfChapter(_shown.chapter)));
        _place.text = string.Format(Localizer.text("ZONE"), _shown.chapter); // not of how many: behind the last with a city it goes on
        float x = Left + 2 + _place.preferredWidth + 28;
        ((RectTransform)_dots.transform).anchoredPosition = new Vector2(x, -HeadTop);
        ((RectTransform)_other.transform).anchoredPosition = new Vector2(x + ChaptersNavigationDots.width + 24, -HeadTop);
        ((RectTransform)_best.transform).anchoredPosition = new Vector2(x + ChaptersNavigationDots.width + 24 + 226, -HeadTop);
        ShowPage();
        if (Motion.isReduced || _shown == _city && !_city.isPaging)
            return;
        Tweens.Kill(ChapterHeaderText);
        ChapterHeaderText.transform.localScale = Vector3.One;
        ChapterHeaderText.transform.PunchScale(new Vector3(0.2f), 0.25f, vibrato: 1).SetEase(Ease.OutExpo).SetTarget(ChapterHeaderText).InRealTime();
    }

    private void ShowPage()
    {
        _dots.SetChapter(_shown.chapter, _shown.CanScroll(-1), _shown.CanScroll(1));
    }
}
