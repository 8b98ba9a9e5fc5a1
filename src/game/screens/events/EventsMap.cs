/*
 * Lays out the page on which the player picks a live event, opens it and reaches the chests.
 * EventsPage calls Lay to build the tiles, buttons and plates, and ShowAll then calls Refresh to
 * fill them from the static state of League, SpecialEvent and KeyChest. Refresh gives the tiles
 * their tournaments, settles the choice and updates the chests, in that order. The choice is kept
 * in _chosen: a first click on an island changes it through Choose, while a second click, the
 * house or the play button goes through Open.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The overview of the live events: the month's special event, the week's three tournaments, and the chests that they fill.
/// </summary>
public sealed class EventsMap : EventsPage
{
    /// <summary>Distance by which the tournaments move towards the centre without a special event.</summary>
    private const float Aside = 257;

    /// <summary>
    /// Centre and size of each tournament's island, matched by index with _eventTiles and the
    /// running tournaments. The x values are for a page that also shows a special event.
    /// </summary>
    private static readonly (float x, float y, float size)[] Places = [(930, 474, 430), (1302, 600, 370), (1676, 480, 370)];

    private readonly List<LiveEventTile> _eventTiles = [];
    private SpecialEventTile _specialEventTile = null!;
    /// <summary>
    /// Null until the first Refresh, and again for a moment when a chosen special event ends.
    /// Refresh then picks a tile, so the play button can rely on it.
    /// </summary>
    private EventTile? _chosen;
    private Button _play = null!, _retry = null!, _open = null!;
    private Text _leagueChests = null!, _keysToGo = null!;
    /// <summary>
    /// Stays null unless the setting ActiveTournamentsOnly is off, because only LayNext creates it.
    /// </summary>
    private Text? _starts;
    /// <summary>
    /// Matched by index with KeyChest.Kinds, which therefore needs at least as many entries.
    /// </summary>
    private readonly Text[] _keys = new Text[3];

    /// <summary>Shows the collected keys, or a mark once the chest can be opened.</summary>
    private OnOffToggleHandler _keyChest = null!;

    private static GameData game => GameData.Instance;

    public IReadOnlyList<LiveEventTile> tiles => _eventTiles;

    protected override void Lay(SceneObject page)
    {
        title.text = Localizer.text("LIVE_EVENTS");
        page.AddButton(Localizer.text("LEAGUE"), ButtonKind.Ordinary, Place.TopRight(Right, 142, 272, 72),
            () => panel.Turn<BestPlayersLeaderboard>(), static face => (face.icon, face.size) = (Icons.Trophy, 26)).WithKey(Key.L, PadButton.North);
        // The offset of 288 is the league button's width of 272 and a gap of 16.
        page.AddButton(Localizer.text("EVENTS_HOW"), ButtonKind.Quiet, Place.TopRight(Right + 288, 142, 260, 72), ShowInfo,
            static face => (face.icon, face.size) = (Icons.Info, 24));
        _retry = aboutLine.AddButton(Localizer.text("SYS_NO_CONNECTION_RETRY"), ButtonKind.Main, Place.Left(0, 0, 200, 60),
            static () => League.Ask(), static face => face.size = 24);

        _specialEventTile = Add<SpecialEventTile>(page, 462, 528, 540);
        foreach (var (x, y, size) in Places)
            _eventTiles.Add(Add<LiveEventTile>(page, x, y, size));

        if (!SWRVE.GetResourceAttribute("Features", "ActiveTournamentsOnly", true))
            LayNext(page);
        LayLeagueChests(page);
        LayKeyChest(page);
        _play = page.AddButton(" ", ButtonKind.Main, Place.BottomRight(Right, Bottom, 440, 128), () => Open(_chosen!),
            static face => face.size = 36).WithKey(Key.Enter, PadButton.South).OnPurpose();
    }

    protected override void Refresh()
    {
        bool isUnreachable = League.state == League.State.Unreachable;
        // EventsPage.ShowAll has already switched the progress sign, so its active state decides
        // whether this line stays empty.
        about.text = waiting.sceneObject.activeSelf ? "" : isUnreachable ? Localizer.text("LEAGUE_UNREACHABLE")
            : string.Format(Localizer.text("TWO_FACTS"), EventTexts.Standing(), EventTexts.Settled());
        _starts?.text = string.Format(Localizer.text("STARTS_IN"), EventTexts.Write(League.timeLeft));
        _retry.sceneObject.SetActive(isUnreachable);

        // The tiles come first: FindLastPlayed compares the tournaments that ShowTiles sets, and
        // ShowTiles drops the choice of a special event that has ended. Choose also runs for an
        // unchanged choice, since the play button depends on the new data.
        ShowTiles();
        Choose(_chosen ?? FindLastPlayed() ?? _eventTiles[0]);
        ShowChests();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    /// <summary>Explains the live events, also the special one while it runs.</summary>
    private static void ShowInfo() => MessagePopup.Offer(Localizer.text("EVENTS_HOW"),
        game.IsSpecialEventInProgress() ? $"{Localizer.text("EVENTS_ABOUT")}\n{Localizer.text("EVENTS_ABOUT_SPECIAL")}"
            : Localizer.text("EVENTS_ABOUT"), (Localizer.text("GO_ON"), static () => { }));

    private T Add<T>(SceneObject page, float x, float y, float size) where T : EventTile, new()
    {
        const float Width = 540;
        // The centre is turned into a top left corner: (930, 474) with size 430 gives 660 and 259.
        // The extra 80 make room for the house, which begins at 83% of the island's height.
        // EventTile.Awake reads the size, so it is handed over in the callback and not set on the
        // returned tile.
        var tile = page.AddRect<T>(typeof(T).Name, Sinking(Place.TopLeft(x - Width / 2, y - size / 2, Width, size + 80)),
            added => added.size = size);
        tile.chosen += Choose;
        tile.opened += Open;
        return tile;
    }

    /// <summary>
    /// Returns null if the run belongs to no tournament or a special one, or if no tile has its
    /// mode; Refresh then takes the first tile. The tiles must have their tournaments by now.
    /// </summary>
    private EventTile? FindLastPlayed() => game.run.tournament is { isSpecialTournament: false } played
        ? _eventTiles.Find(tile => tile.tournament!.gameMode == played.gameMode) : null;

    private void ShowTiles()
    {
        var special = SpecialEvent.ToTournament();
        _specialEventTile.sceneObject.SetActive(special != null);
        if (special != null)
            _specialEventTile.SetTournament(special);
        else if (_chosen == _specialEventTile)
            _chosen = null;
        var running = LiveEventsController.Instance!.GetTournaments();
        for (int i = 0; i < _eventTiles.Count; i++)
        {
            // Needs at least as many running tournaments as there are tiles.
            _eventTiles[i].SetTournament(running[i]);
            var rect = (RectTransform)_eventTiles[i].transform;
            // Calculated from Places and not from the current position, so that repeated refreshes
            // don't push the tiles further. The first tile's x is 930 - 270 = 660 with a special
            // event and 660 - 257 = 403 without.
            rect.anchoredPosition = rect.anchoredPosition with { X = Places[i].x - rect.size.X / 2 - (special == null ? Aside : 0) };
        }
    }

    /// <summary>
    /// Marks one tile, unmarks the others and fits the play button to it. A tournament tile must
    /// already have its tournament, as the label names its mode.
    /// </summary>
    private void Choose(EventTile tile)
    {
        _chosen = tile;
        _specialEventTile.Choose(tile == _specialEventTile);
        foreach (var other in _eventTiles)
            other.Choose(tile == other);
        var face = _play.Get<ButtonFace>()!;
        bool isSpecial = tile == _specialEventTile; // its page shows what can be won, and takes the tickets
        // A tournament tile with a missing requirement hides the button; the special event's tile
        // keeps it.
        _play.sceneObject.SetActive(tile is not LiveEventTile { missing.Length: > 0 });
        face.label.text = isSpecial ? Localizer.text(SpecialEvent.month.nameId)
            : string.Format(Localizer.text("EVENT_PLAY_MODE"), EventTexts.NameOf(tile.tournament!.gameMode));
        face.icon = isSpecial ? Icons.Right : Icons.Play;
        face.endsWithIcon = isSpecial;
        // If the league doesn't answer, the button to try again is the main one.
        face.kind = League.state == League.State.Unreachable ? ButtonKind.Ordinary : ButtonKind.Main;
    }

    /// <summary>
    /// Chooses first, because the house opens a tile that may not be chosen yet, and the mark and
    /// play button would still belong to another one.
    /// </summary>
    private void Open(EventTile tile)
    {
        Choose(tile);
        if (tile is SpecialEventTile)
            panel.Turn<SpecialEventPage>();
        else
            GameScreen.Open<LiveEventPopup>(order: 30, popup => (popup.tournament, popup.tile) = (tile.tournament!, tile as LiveEventTile));
    }

    /// <summary>Adds next week's tournaments.</summary>
    private void LayNext(SceneObject page)
    {
        var plate = page.AddBox(Place.TopRight(Right, 228, 900, 76), Look.Wall).sceneObject;
        plate.LineUp(8, left: 20, right: 20);
        _starts = plate.AddText("", Lettering.StrongSmall, color: Look.Soft);
        foreach (var next in EventCalendar.TournamentsOf(EventCalendar.week + 1))
        {
            plate.AddIcon(Pictures.Of(next.gameMode), 68);
            plate.AddText(EventTexts.NameOf(next.gameMode), Lettering.StrongSmall).Grow();
        }
    }

    private void LayLeagueChests(SceneObject page)
    {
        var plate = page.AddBox(Place.BottomLeft(Left, Bottom, 590, 128), Look.Wall).sceneObject;
        plate.LineUp(20, left: 2, right: 20);
        plate.AddIcon(Pictures.Of(Chests.MediumChest), 124);
        _leagueChests = plate.AddNamed(Localizer.text("LEAGUE_CHESTS"), noteLettering: Lettering.Small).note;
        _open = plate.AddButton(Localizer.text("CHEST_OPEN"), ButtonKind.Ordinary, Place.Left(0, 0, 134, 72), OpenChests,
            static face => face.size = 24);
        MakeClickable(plate);
    }

    private void LayKeyChest(SceneObject page)
    {
        // The offset of 606 is the league plate's width of 590 and a gap of 16.
        var plate = page.AddEntry(Place.BottomLeft(Left + 606, Bottom, 622, 128),
            Pictures.KeyChest, 124, Localizer.text("LE_CHEST_POPUP_NAME"), "", Look.Wall);
        _keyChest = plate.AddProgress(Place.TopLeft(146, 66, 120, 44), Calling.EventChests, progress =>
        {
            _keysToGo = progress.AddText("", new Lettering(22, FontWeight.Medium), Place.TopRight(28, 44), Look.Soft);
            for (int i = 0; i < _keys.Length; i++)
                _keys[i] = progress.AddTextWithIcon(PriceButtons.IconOf(KeyChest.Kinds[i]).solid, "", Lettering.StrongBody,
                    Place.TopLeft(146 + i * 150, 88));
        });
        MakeClickable(plate);
    }

    /// <summary>Opens the chests with a click anywhere on the plate.</summary>
    private static void MakeClickable(SceneObject plate)
    {
        var button = plate.MakeButton(OpenChests);
        plate.Add<RowFace>(face => (face.control, face.plain) = (button, Look.Wall));
    }

    private static void OpenChests() => GameScreen.Open<EventChestsScreen>(order: 30);

    private void ShowChests()
    {
        int large = League.largeChests, medium = League.mediumChests;
        _open.sceneObject.SetActive(large + medium > 0);
        // Chests that can be opened come before any forecast. Without them, a place good enough
        // for a chest shows the time left, and otherwise the next goal is named if there is one.
        // League.hasPlayed is tested before League.own is read, since that may be null.
        _leagueChests.text = large > 0 && medium > 0 ? string.Format(Localizer.text("LEAGUE_CHESTS_BOTH"), large, medium)
            : large > 0 ? string.Format(Localizer.text("LEAGUE_CHESTS_LARGE"), large)
            : medium > 0 ? string.Format(Localizer.text("LEAGUE_CHESTS_MEDIUM"), medium)
            : League.hasPlayed && League.own!.order <= League.lastChestPlace
                ? string.Format(Localizer.text("LEAGUE_CHESTS_SOON"), EventTexts.Write(League.timeLeft))
            : League.FindNextGoal() != null ? EventTexts.TellNextGoal()
            : string.Format(Localizer.text("LEAGUE_CHESTS_NONE"), EventTexts.Write(League.timeLeft));
        _keyChest.SetToggle(KeyChest.isReady);
        _keyChest.ToggleOn.Get<ReadyMark>()!.SetCount(KeyChest.CountReady());
        _keysToGo.text = Localizer.count("KEYS_TO_GO", KeyChest.keysToGo);
        for (int i = 0; i < _keys.Length; i++)
        {
            int held = game.purse.KeysOf(KeyChest.Kinds[i]).amount, required = KeyChest.Required(KeyChest.Kinds[i]);
            // A kind that isn't required leaves its text empty. Otherwise 3 keys of 5 give "3/5"
            // in Look.Bone, and 5 of 5 switch to Look.Lamp.
            _keys[i].text = required > 0 ? $"{held}/{required}" : "";
            _keys[i].color = held >= required ? Look.Lamp : Look.Bone;
        }
    }
}
