using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The campaign as a path of missions. A helicopter hovers over the next one.</summary>
public sealed class GalaxyMapPanel : Component, IChapterMap
{
    private const float HeadHeight = 350, CardWidth = 480, FlightSeconds = 1.2f;

    /// <summary>Width of the main button.</summary>
    public const float PlayWidth = 440;

    private ChaptersScrollView ChaptersScrollView = null!;
    private RectTransform Helicopter = null!;
    private ChapterChestRewardUIHandler _starChest = null!;
    private SceneObject _hunterPoints = null!;
    private TextBoxHandler? _advice;
    private int playerRankNumber;

    /// <summary>The next mission's chapter when the map was last opened.</summary>
    private int _nextChapter;
    private string _refusal = "";
    private Action _takeNextStep = null!;
    private float _hoversFor;

    /// <summary>The island that was just won, until the helicopter has left it, and the flown share of the way to the next one.</summary>
    private PlanetUIHandler? _left;
    private float _flown;

    private static GameData game => GameData.Instance;
    private static GalaxyCampaign campaign => game.getCampaign();
    private static int nextChapter => campaign.GetMissionChapterNumber(campaign.GetPlayerCurrentMissionNumber());

    public Button nextMissionButton { get; private set; } = null!;

    /// <summary>
    /// Whether the player has reached ranks that he should claim first: they bring a character or unlock the next mission.
    /// </summary>
    public static bool ranksComeFirst
    {
        get
        {
            if (!RankLadder.hasUnclaimed)
                return false;
            if (RankLadder.FindNewMember() != null && game.lessons.HasLearnt(Lesson.Ranks))
                return true;
            int done = game.missionsWon, next = campaign.GetPlayerCurrentMissionNumber();
            if (done == 0 || next > done)
                return false;
            int needed = campaign.GetChapter(campaign.GetMissionChapterNumber(done + 1)).RankNeededToUnlock;
            return needed <= game.Player.level && needed > game.Player.progressionClaimedRankNumber;
        }
    }

    /// <summary>What leads on in the campaign: the next mission, or the ranks that come first. A button keeps what its text says.</summary>
    public static (string text, IconSet icon, Action take) nextStep => ranksComeFirst
        ? (RankLadder.TellUnclaimed(), Icons.Star, static () => RankUpPanelHandler.Show())
        : (string.Format(Localizer.text("MENU_PLAY"), campaign.GetPlayerCurrentMissionNumber()), Icons.Play, ShowNextMission);

    public event Action? ChapterChanged;

    /// <summary>Raised when the next page begins to slide in. <see cref="ChapterChanged"/> follows when it has arrived.</summary>
    public event Action? ChapterGoingToChange;

    public int chapter { get; private set; }

    private static void ShowNextMission()
    {
        int next = campaign.GetPlayerCurrentMissionNumber();
        showPlanetDetailsPopup(campaign.GetMission(next), next);
    }

    public bool CanScroll(int direction) => chapter + direction >= 1 && chapter + direction <= campaign.GetChaptersAmount();

    public void StartScroll(int direction) => ChaptersScrollView.StartScroll(direction);

    /// <summary>The button of the next mission's island; null if its chapter is far from the shown one.</summary>
    public Button? FindNextMission() =>
        ChaptersScrollView.FindMission(campaign.GetPlayerCurrentMissionNumber())?.PlanetSelectButton;

    public void forceSetChapter(int chapterNumber) => ChaptersScrollView.ForceSetCurrentChapter(chapterNumber);

    /// <summary>Shows a hint between the islands and the cards, until the player closes it or turns to another page.</summary>
    public void ShowAdvice() => _advice = Advice.Show(sceneObject,
        Place.BottomLeft(MenuPanel.Left, MenuPanel.Bottom + 134, 2 * CardWidth + 16, Advice.Height));

    /// <summary>Returns false if no hint was shown.</summary>
    public bool CloseAdvice()
    {
        if (!_advice.IsAlive())
            return false;
        bool wasShown = _advice.textBoxObj.activeSelf;
        SceneObject.Destroy(_advice.textBoxObj);
        SceneObject.Destroy(_advice.sceneObject);
        return wasShown;
    }

    protected override void Awake()
    {
        ChaptersScrollView = sceneObject.AddRect<ChaptersScrollView>("Chapters", Place.Fill(ChaptersScrollView.Left, 24, 0, 0));
        ChaptersScrollView.PlanetSelected += showPlanetDetailsPopup;
        ChaptersScrollView.UnavailablePlanetSelected += why => Toast.Refuse(_refusal = why, seconds: 2);
        ChaptersScrollView.ChapterGoingToChange += to => SetChapter(to, ChapterGoingToChange);
        ChaptersScrollView.ChapterGoingToChange += _ => CloseAdvice();
        ChaptersScrollView.ChapterChanged += to => SetChapter(to, ChapterChanged);
        Helicopter = sceneObject.AddIcon(Studio.Photograph(400, 300, new CameraShot(232, 14, 11.5f, new Vector3(0, 2, -1)),
            static model => Cast.Helicopter(model, isWaiting: true)), Place.Center(0, 0, 230, 172)).rectTransform;
        sceneObject.AddRect("Star chest", Place.BottomLeft(MenuPanel.Left, MenuPanel.Bottom, CardWidth, 128),
            chest => _starChest = chest.Add<ChapterChestRewardUIHandler>());
        _hunterPoints = sceneObject.AddRect("Hunter points",
            Place.BottomLeft(MenuPanel.Left + CardWidth + 16, MenuPanel.Bottom, CardWidth, 128)).Add<HunterPopupButton>().sceneObject;
        nextMissionButton = sceneObject.AddButton(" ", ButtonKind.Main,
            Place.BottomRight(MenuPanel.Right, MenuPanel.Bottom, PlayWidth, 128),
            () => _takeNextStep(), static face => (face.icon, face.size) = (Icons.Play, 34))
            .WithKey(Key.Enter, PadButton.South).OnPurpose();
        nextMissionButton.Get<ButtonFace>()!.note = nextMissionButton.sceneObject.AddText("", Lettering.StrongSmall, Place.Fill());
    }

    protected override void OnEnable()
    {
        int rank = game.Player.progressionClaimedRankNumber;
        if (playerRankNumber != rank && chapter > 0)
        {
            ChaptersScrollView.RefreshChapters(); // the new rank may have unlocked a chapter
            if (_nextChapter != nextChapter)
                FollowNextMission();
        }
        (playerRankNumber, _nextChapter) = (rank, nextChapter);
        ShowNextStep();
        game.experience.LevelChanged += ShowNextStep; // a link may bring experience
        ShopManager.Instance?.OffersChanged += ShowNextStep; // the character of the next rank can be bought on the map
        game.events.HunterGoalChanged += HunterGoalChanged;
        _starChest.sceneObject.SetActive(game.unlocks.Has(Unlock.StarChest));
        ShowHunterPoints();
    }

    /// <summary>Removes the notice about a locked island, and the hint.</summary>
    protected override void OnDisable()
    {
        Toast.TakeBack(_refusal);
        CloseAdvice();
        ShopManager.Instance?.OffersChanged -= ShowNextStep;
        if (GameData.Find() is not { } game)
            return;
        game.experience.LevelChanged -= ShowNextStep;
        game.events.HunterGoalChanged -= HunterGoalChanged;
    }

    /// <summary>Opens the chapter of the mission that was just played or, after a first win or another fight, of the next one.</summary>
    protected override void Start()
    {
        int mission = game.LastMissionNumberPlayedThisSession;
        if (mission < 1 || game.run.isFirstVictory || game.run.kind != RunKind.Campaign)
            mission = campaign.GetPlayerCurrentMissionNumber();
        forceSetChapter(campaign.GetMissionChapterNumber(mission));
        if (game.run.isFirstVictory && game.run.kind == RunKind.Campaign && !game.run.isShownOnMap
            && campaign.GetMissionChapterNumber(game.missionsWon) == chapter)
        {
            game.run.isShownOnMap = true;
            _left = ChaptersScrollView.FindMission(game.missionsWon);
            _left?.LightUp();
        }
    }

    protected override void LateUpdate()
    {
        var planet = ChaptersScrollView.FindMission(campaign.GetPlayerCurrentMissionNumber());
        Helicopter.sceneObject.SetActive(planet != null);
        if (planet == null)
            return;
        var at = FindPlaceAbove(planet);
        if (_left.IsAlive() && !Motion.isReduced)
        {
            at = Vector2.Lerp(FindPlaceAbove(_left), at, Ease.InOutSine.At(_flown));
            if (_left.isSettled && (_flown += Time.delta / FlightSeconds) >= 1)
                _left = null;
        }
        if (!MenuTutorial.isRunning) // it hangs still while a lesson points at something
            _hoversFor = Motion.idleClock;
        float sway = Motion.isReduced ? 0 : MathF.Sin(_hoversFor * 1.6f) * 7;
        Helicopter.localPosition = new Vector3(at.X + sway * 0.6f, at.Y + sway, 0);
    }

    /// <summary>Returns where the helicopter hovers: above an island, or beside it if the heading is in the way.</summary>
    private Vector2 FindPlaceAbove(PlanetUIHandler planet)
    {
        var at = ((RectTransform)transform).FromScreen(planet.rectTransform.ToScreen(Vector2.Zero));
        float over = at.Y + planet.rectTransform.size.Y * 0.58f, highest = ((RectTransform)transform).size.Y / 2 - HeadHeight;
        return over <= highest ? new Vector2(at.X - 30, over) : new Vector2(at.X + planet.rectTransform.size.X * 0.56f, highest);
    }

    private void ShowNextStep()
    {
        var face = nextMissionButton.Get<ButtonFace>()!;
        (face.label.text, face.icon, _takeNextStep) = nextStep;
        face.note!.text = ranksComeFirst ? "" : WithinReach.Tell(campaign.GetPlayerCurrentMissionNumber());
    }

    /// <summary>Slides the next mission's chapter in from the right, unless the player has come that far.</summary>
    private void FollowNextMission()
    {
        if (chapter >= nextChapter)
            return;
        if (chapter < nextChapter - 1)
            forceSetChapter(nextChapter - 1);
        StartScroll(1);
    }

    private void SetChapter(int to, Action? changed)
    {
        chapter = to;
        ShowHunterPoints();
        changed?.Invoke();
    }

    /// <summary>Missions of the endless chapters give no hunter points, but earned rewards can be claimed anywhere.</summary>
    private void ShowHunterPoints() => _hunterPoints.SetActive(game.unlocks.Has(Unlock.HunterPoints)
        && (chapter <= campaign.GetDefinedChaptersAmount() || HunterPointsPopup.canBeClaimed));

    private void HunterGoalChanged(int goal) => ShowHunterPoints();

    private static void showPlanetDetailsPopup(Mission mission, int missionNumber) => PlanetDetailsPopup.Show(mission, missionNumber);
}
