using Grimsquad.Content.City;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A chapter as a part of the city that is won back block by block, outwards from the starting block. A click on a block, or the main
/// button, shows the block's details.
/// </summary>
public sealed class CityMapPanel : Component, IChapterMap
{
    private const float TileWidth = 300, TileHeight = TileWidth / 2, TileOffset = 3;

    /// <summary>The seconds in which a page fades out, and in which the next one fades in.</summary>
    private const float FadeSeconds = 0.75f;

    private static readonly Vector2Int[] NEIGHBOURS = [Vector2Int.Left, Vector2Int.Right, Vector2Int.Up, Vector2Int.Down];

    private readonly List<CityTileView> _views = [];
    private SceneObject mapContainer = null!, _stars = null!, _pay = null!;
    private CityLabels _labels = null!;
    private Image fade = null!;
    private Text _name = null!, _about = null!, _number = null!, _blocks = null!;
    private Image _icon = null!;
    private WindowRow _windows = null!;
    private DisableableButton _details = null!;
    private Chapter displayedChapter = null!;
    private CityTileView? _chosen;

    private static GameData game => GameData.Instance;

    public event Action? ChapterChanged;

    public int chapter { get; private set; }

    /// <summary>Whether the chapter changes because the player turned the page.</summary>
    public bool isPaging { get; private set; }

    private static GalaxyCampaign campaign => game.getCampaign();
    private static MissionRecord missions => game.missions;
    private static MissionRun run => game.run;

    /// <summary>The last chapter with a city that the player has reached.</summary>
    private static int reachedChapter =>
        Math.Min(campaign.GetMissionChapterNumber(campaign.GetPlayerCurrentMissionNumber()), campaign.GetDefinedChaptersAmount());

    public bool CanScroll(int direction) => chapter + direction >= 1 && chapter + direction <= campaign.GetDefinedChaptersAmount();

    public void StartScroll(int direction)
    {
        if (Tweens.IsTweening(this) || !CanScroll(direction))
            return;
        Tween.Float(0, 1, FadeSeconds, Fade).SetTarget(this).InRealTime().OnComplete(() =>
        {
            isPaging = true;
            ShowChapter(chapter + direction);
            isPaging = false;
            Tween.Float(1, 0, FadeSeconds, Fade).SetTarget(this).InRealTime();
        });
    }

    /// <summary>Sets the chapter that the city shows when it opens.</summary>
    public void StartAt(int number) => chapter = number;

    /// <summary>
    /// The chapter whose city belongs to a chapter's district: its own or, in the endless chapters, the one in which the player first came
    /// there. The last city if the district has none.
    /// </summary>
    public static int FindCity(int number)
    {
        int count = campaign.GetDefinedChaptersAmount();
        return number <= count ? number
            : Enumerable.Range(1, count).FirstOrDefault(own => Districts.OfChapter(own) == Districts.OfChapter(number), count);
    }

    /// <summary>Counts a city's blocks, and those with light: the won ones and the one that never fell.</summary>
    public static (int lit, int all) CountBlocks(Chapter city)
    {
        List<CityTile> blocks = [.. city.tileArray.Cast<CityTile?>().OfType<CityTile>()];
        return (blocks.Count(IsLit), blocks.Count);
    }

    private static bool IsLit(CityTile block) => block.mission == null || missions.IsWon(block.mission);

    /// <summary>
    /// Whether a block's mission can be played. It must not be won yet, and its block must be the starting block, or lie next to a won
    /// block or to a starting block without a mission. A numbered mission must also be unlocked.
    /// </summary>
    public static bool IsMissionPlayable(Chapter chapter, CityTile? tile)
    {
        if (tile?.mission == null || missions.IsWon(tile.mission))
            return false;
        if (missions.IndexOf(tile.mission) is >= 0 and var index && !game.isLevelAvailable(index))
            return false;
        var start = chapter.GetStartingTile();
        if (tile == start)
            return true;
        foreach (var offset in NEIGHBOURS)
        {
            var at = tile.position + offset;
            if (!chapter.IsPositionValid(at) || chapter.tileArray[at.x, at.y] is not { } neighbour)
                continue;
            if (neighbour.mission == null ? neighbour == start : missions.IsWon(neighbour.mission))
                return true;
        }
        return false;
    }

    protected override void Awake()
    {
        var map = sceneObject.AddRect("Map", Place.Center(172, 34, 100, 100));
        mapContainer = map.AddRect("Blocks", Place.Fill());
        _labels = map.AddRect<CityLabels>("Labels", Place.Fill());

        _blocks = sceneObject.AddText("", Lettering.StrongBody, Place.TopLeft(MenuPanel.Left + 2, 312));
        _windows = sceneObject.AddWindows(9, 0, Place.TopLeft(MenuPanel.Left + 2, 336, 250, 26), Look.Unlit, 6);
        var foot = sceneObject.AddBox(Place.BottomLeft(MenuPanel.Left, MenuPanel.Bottom, 980, 128), Look.Wall, 12).sceneObject;
        foot.LineUp(24, left: 24, right: 24);
        var box = foot.AddBox(Place.Left(0, 0, 80, 80), Look.Bone).sceneObject;
        _number = box.AddText("", Lettering.Title, Place.Center(0, 0), Look.Ink);
        _icon = box.AddIcon(Icons.Skull.line, Place.Center(0, 0, 52, 52), Look.Ink);
        var words = foot.AddColumn(Place.Left(0, 0), 8).Grow().sceneObject;
        var heading = words.AddLine(Place.AlongTop(0, 0), 24);
        _name = heading.AddText("", Lettering.Label).Grow();
        _stars = heading.AddLine(Place.Left(0, 0), 2);
        _about = words.AddText("", Lettering.Body, color: Look.Soft);
        _pay = foot.AddLine(Place.Left(0, 0), 14);
        _details = sceneObject.AddButton(" ", ButtonKind.Main, Place.BottomRight(MenuPanel.Right, MenuPanel.Bottom, 440, 128), ShowDetails,
            static face => (face.icon, face.size) = (Icons.Play, 34))
            .WithKey(Key.Enter, PadButton.South).OnPurpose();
        fade = sceneObject.AddRect<Image>("Fade", Place.Fill(), static dark => dark.color = Color.Black);
        Fade(0);
    }

    protected override void OnEnable() =>
        ShowChapter(chapter > 0 ? chapter : run.startedByCityMap ? run.chapter
            : reachedChapter);

    protected override void OnDisable()
    {
        Tweens.Kill(this);
        Fade(0);
    }

    /// <summary>Covers the city with black, from 0 to 1.</summary>
    private void Fade(float share)
    {
        fade.color = Color.Black.WithAlpha(share);
        fade.sceneObject.SetActive(share > 0);
    }

    private void ShowChapter(int number)
    {
        (chapter, displayedChapter) = (number, campaign.GetChapter(number));
        ClearMap();
        var size = displayedChapter.GetMapSize();
        float zoom = CityMapZoom.ScaleFor((float)Screen.width / Screen.height, minZoom: 1.42f, maxZoom: 1.5f);
        // Adds the nearer blocks last, so that they cover those behind them.
        for (int diagonal = 0; diagonal < size.x + size.y - 1; diagonal++)
        {
            for (int x = Math.Max(0, diagonal - size.y + 1); x <= Math.Min(diagonal, size.x - 1); x++)
                CreateTile(x, diagonal - x, size, zoom);
        }
        var (lit, all) = CountBlocks(displayedChapter);
        _blocks.text = string.Format(Localizer.text("CITY_BLOCKS"), lit, all);
        (_windows.count, _windows.value) = (all, lit);
        var next = _views.Find(view => view.status == CityTileView.TileStatus.Destroyed && missions.IndexOf(view.tile.mission!) >= 0);
        Choose(next ?? _views.Find(static view => view.status == CityTileView.TileStatus.Destroyed) ?? _views[0]);
        ChapterChanged?.Invoke();
    }

    private void ClearMap()
    {
        foreach (var view in _views)
            SceneObject.Destroy(view.sceneObject);
        _views.Clear();
        _labels.Clear();
        _chosen = null;
    }

    private void CreateTile(int x, int y, Vector2Int size, float zoom)
    {
        if (displayedChapter.tileArray[x, y] is not { } tile)
            return;
        float shift = (size.y - size.x) / 2f, width = TileWidth * CityTileView.PictureScale * zoom;
        var at = new Vector2((TileWidth / 2 + TileOffset) * (x - y + shift), (TileHeight + TileOffset) * (size.y - 1 - x - y - shift) / 2)
            * zoom;
        // The position is that of the ground, which lies below the picture's centre.
        at.Y += width * (CityTileView.GroundLine - 0.5f);
        bool isLit = IsLit(tile);
        bool isPlayable = chapter <= reachedChapter && IsMissionPlayable(displayedChapter, tile);
        mapContainer.AddRect($"Tile_{x}_{y}", Place.Center(at.X, -at.Y, width, width), block =>
        {
            CityTileView view = null!;
            var button = block.MakeButton(() => OnCityTileClicked(view));
            button.focusShare = 0.4f;
            view = block.Add<CityTileView>(added => (added.tile, added.control) = (tile, button));
            view.Init(Districts.OfChapter(chapter),
                isLit ? CityTileView.TileStatus.Rebuild
                    : isPlayable ? CityTileView.TileStatus.Destroyed : CityTileView.TileStatus.GreyedOut,
                isFresh: isLit && WasJustWon(tile));
            _views.Add(view);
            if (!isPlayable)
                return;
            view.label = LabelOf(tile);
            _labels.Add(view);
        });
    }

    /// <summary>Whether the player has just won this block for the first time.</summary>
    private static bool WasJustWon(CityTile tile)
    {
        return tile.mission is { } mission && game.run.isFirstVictory
            && (run.startedByCityMap ? mission.id == run.mission?.id
                : missions.IndexOf(mission) == run.activeLevel);
    }

    private static string LabelOf(CityTile tile) => missions.IndexOf(tile.mission!) is >= 0 and var index
        ? $"{index + 1}  {Localizer.name(tile.tileType!.nameId)}"
        : string.Format(Localizer.text("CITY_EXTRA"), Localizer.name(tile.tileType!.nameId));

    private void OnCityTileClicked(CityTileView view)
    {
        if (Tweens.IsTweening(this))
            return; // the page is fading out
        Choose(view);
        ShowDetails();
    }

    private void Choose(CityTileView view)
    {
        if (_chosen != null)
            _chosen.isChosen = false;
        (_chosen, view.isChosen) = (view, true);
        var mission = view.tile.mission;
        int index = mission == null ? -1 : missions.IndexOf(mission);
        _number.text = index >= 0 ? $"{index + 1}" : "";
        _icon.sprite = index >= 0 ? null : mission == null ? Icons.Squad.line : Icons.Skull.line;
        _icon.color = index >= 0 ? Color.Clear : Look.Ink;
        _name.text = Localizer.name(view.tile.tileType!.nameId);
        _about.text = view.status switch
        {
            CityTileView.TileStatus.Rebuild => Localizer.text(mission == null ? "CITY_HOME" : "CITY_WON"),
            CityTileView.TileStatus.GreyedOut => Localizer.text("CITY_FAR"),
            _ => mission!.GetTitle(),
        };
        foreach (var old in _stars.transform)
            SceneObject.Destroy(old.sceneObject);
        for (int star = 0; star < 3 && index >= 0; star++)
            _stars.AddIcon(Icons.Star.full, 34, game.stars.Has(index, star) ? Look.Lamp : Look.Line);
        foreach (var old in _pay.transform)
            SceneObject.Destroy(old.sceneObject);
        if (mission != null && view.status != CityTileView.TileStatus.Rebuild)
            MissionPopup.AddPay(_pay, mission, index >= 0 ? index + 1 : missions.wonOnCityMaps + 1, wasWon: false);
        _details.SetState(mission != null);
        _details.Get<ButtonFace>()!.label.text =
            Localizer.text(view.status == CityTileView.TileStatus.Destroyed ? "CITY_DETAILS" : "CITY_AGAIN");
    }

    private void ShowDetails()
    {
        if (_chosen is not { tile.mission: { } mission } view || Tweens.IsTweening(this))
            return;
        bool isPlayable = view.status == CityTileView.TileStatus.Destroyed;
        if (missions.IndexOf(mission) is >= 0 and var index)
            PlanetDetailsPopup.Show(mission, index + 1, isPlayable);
        else
            MissionDetailsPopup.Show(view.tile, chapter, isPlayable);
    }
}
