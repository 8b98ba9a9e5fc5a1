/*
 * Builds the profile popup, with the leader, name and figures on the left and a sideways view of
 * pages on the right. Lay adds the pages first, because the content's width, the tabs and the
 * turning all go by the list of pages. Tabs and dragging drive each other through ConnectTabs, and
 * ShowPages leaves one page active once a turn has ended. The name follows an event while the
 * screen is enabled; the other figures are worked out once during layout.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The player's profile: figures, achievements, invited friends, and the best players.</summary>
public sealed class ProfileScreen : GameScreen
{
    private const float Width = 1440, Height = 856, Left = 424;

    /// <summary>Extra room at the pages' edges for the frame of a focused control, and the width of a page.</summary>
    private const float Inset = 12, PageWidth = Width - Left - 32 + 2 * Inset;

    /// <summary>
    /// The index here is also the number of the tab and of the scroll segment, so all three must
    /// keep the same order.
    /// </summary>
    private readonly List<(string nameId, ProfilePage page)> _pages = [];
    private Text _name = null!, _note = null!;

    private static GameData game => GameData.Instance;

    public static void Show() => Open<ProfileScreen>(order: 30);

    public override void Close()
    {
        // The achievements page may have changed what counts as seen, and the mark on the menu
        // button doesn't learn of that by itself.
        ProfileNews.Instance?.Refresh();
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("PROFILE"), Width, Height, panel =>
    {
        LayPlayer(panel);
        _note = panel.AddText("", Lettering.StrongBody, Place.TopRight(32, 136, 1), Look.Soft);
        var view = LayView(panel);
        AddPages(view.content.sceneObject);
        view.content.SetWidth(_pages.Count * PageWidth);
        var tabs = panel.AddTabs(Place.TopLeft(Left, 108, 700, 56), [.. _pages.Select(static page => Localizer.text(page.nameId))])
            .WithPageKeys();
        // The note gets what the tabs leave free: of 984, tabs 400 long leave 560 after a gap of
        // 24.
        _note.rectTransform.SetWidth(Width - Left - 32 - tabs.length - 24);
        ConnectTabs(tabs, view);
        // Pages are added inactive, so the first one has to be turned on here.
        ShowPages(0);
        _note.text = _pages[0].page.note;
    }, Close);

    private static ScrollView LayView(SceneObject panel)
    {
        // The view starts 12 further left and higher than the pages seem to, so that its mask
        // doesn't cut off a focus frame at their edges.
        var view = panel.AddRect<ScrollView>("Pages", Place.TopLeft(Left - Inset, 180 - Inset, PageWidth, Height - 212 + 2 * Inset),
            static pages =>
            {
                pages.isHorizontal = true;
                pages.isVertical = false;
                pages.hasMomentum = false;
            });
        view.sceneObject.Add<TouchArea>();
        view.sceneObject.Add<Mask>();
        view.content = (RectTransform)view.sceneObject.AddRect("Content", Place.AlongLeft(0, PageWidth)).transform;
        return view;
    }

    private void AddPages(SceneObject content)
    {
        AddPage<AchievementsPage>(content, "ACHIEVEMENTS");
        // Decided once during layout; a board that arrives later adds no page to an open profile.
        if (BestPlayersPage.isThere)
            AddPage<BestPlayersPage>(content, "BEST_PLAYERS");
    }

    /// <summary>
    /// Pages stand 1008 apart and are 984 wide, with 12 free on either side: page 1 starts at 1020.
    /// </summary>
    private void AddPage<T>(SceneObject content, string nameId, Action<T>? configure = null) where T : ProfilePage, new() =>
        content.AddRect(typeof(T).Name, Place.AlongLeft(_pages.Count * PageWidth + Inset, PageWidth - 2 * Inset, Inset, Inset), place =>
        {
            // Inactive before the page is added, so that it stays at rest until ShowPages turns it
            // on.
            place.SetActive(false);
            _pages.Add((nameId, place.Add(configure)));
        });

    /// <summary>Pages turn by their tabs or by dragging, and each way follows the other.</summary>
    private void ConnectTabs(Tabs tabs, ScrollView view)
    {
        var turning = view.sceneObject.Add<ScrollRectAutoSnap>(snap =>
        {
            snap.scrollRect = view;
            snap.scrollContent = view.content;
            snap.scrollViewport = view.rectTransform;
        });
        // A drag can uncover a neighbour on either side, so all pages have to be visible before it
        // moves them.
        turning.dragStartDelegate = ShowAllPages;
        turning.scrollEndDelegate = (_, page) =>
        {
            ShowPages(page);
            tabs.selected = page;
        };
        tabs.onSelected.Bind(page =>
        {
            _note.text = _pages[page].page.note;
            // After a drag the chosen page is already in place, so only the note changes. Without
            // this check the tab would start another turn.
            if (page == turning.GetCurrentSegment())
                return;
            // The target page is inactive at rest and would slide in empty.
            ShowAllPages();
            turning.ScrollToSegment(page);
        });
    }

    /// <summary>Shows all pages while they turn. At rest only one is active, so that the others can't receive the focus.</summary>
    private void ShowAllPages() => ShowPages(-1);

    /// <param name="only">Index of the page; negative for all.</param>
    private void ShowPages(int only)
    {
        for (int i = 0; i < _pages.Count; i++)
            _pages[i].page.sceneObject.SetActive(only < 0 || i == only);
    }

    /// <summary>
    /// Needs the name text that LayPlayer creates. The name is also read once here, because it may
    /// have changed while nothing was listening.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        game.PlayerNameChanged += ShowName;
        ShowName(game.shownName);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // When there is no game data left, there is nothing to unsubscribe from.
        GameData.Find()?.PlayerNameChanged -= ShowName;
    }

    private void LayPlayer(SceneObject panel)
    {
        // Takes the running time as seconds: 8100 give 135 minutes, shown as 2 hours and 15
        // minutes. The rank figure is left out until ranks are unlocked.
        long minutes = game.GetApplicationRunningTime() / 60;
        (string nameId, string value)[] figures =
        [
            .. game.unlocks.Has(Unlock.Ranks) ? [("RANK", Utils.FormatCount(game.Player.level))] : Array.Empty<(string, string)>(),
            ("PROFILE_MISSIONS", Utils.FormatCount(game.missionsWon)),
            ("MISSION_STARS", Utils.FormatCount(game.Player.starsCount)),
            ("PROFILE_KILLS", Utils.FormatCount(game.Player.totalKills)),
            ("PROFILE_TIME", string.Format(Localizer.text("HOURS_AND_MINUTES"), minutes / 60, minutes % 60)),
            ("PROFILE_REVIVES", Utils.FormatCount(game.purse.revives)),
        ];
        var column = panel.AddColumn(Place.TopLeft(32, 108, 360), 7).sceneObject;
        var room = column.AddBox(Place.AlongTop(0, 430), Color.Hex("35506B"), 12);
        room.endColor = Look.Tile;
        LayLeader(room.sceneObject);
        var line = column.AddLine(Place.AlongTop(0, 48), 8);
        // Stays empty until OnEnable fills it through ShowName.
        _name = line.AddText("", Lettering.Title).Grow();
        (_name.hasMarks, _name.minSize) = (false, 18);
        line.AddButton(Localizer.text("RENAME"), ButtonKind.Quiet, Place.Left(0, 0, 130, 48), NamePopup.Show,
            static face => face.size = 20);
        foreach (var (nameId, value) in figures)
            column.AddField(Localizer.text(nameId), value);
    }

    /// <summary>Shows the leader, and below the members who can take over. Dragging the picture shows the next one.</summary>
    private static void LayLeader(SceneObject room)
    {
        var leader = game.loadout.character;
        Skill[] others =
            [.. Skill.All.Values.Where(card => card.Category == SkillCategory.CharacterSkill && card != leader && !card.IsLocked())];
        // With five others the middle is 2: two stand before the leader and three after him. The
        // leader's index in squad is therefore also middle, and his picture lies at place 0.
        // Without others the squad is just the leader.
        int middle = others.Length / 2; // the leader has others on both sides
        Skill[] squad = [.. others[..middle], leader, .. others[middle..]];
        var portrait = room.AddIcon(null!, Place.Fill(20, 0, 20, 152));
        var row = room.AddRect("Squad", Place.AlongBottom(0, 96), static row =>
        {
            row.Add<TouchArea>();
            row.Add<Mask>();
        });
        var content = (RectTransform)row.AddRect("Content", Place.Center(0, 0, 10, 80)).transform;
        // Has the same order as squad, so one index from the browser finds both the picture and
        // the card.
        List<LeaderPicture> people = [.. squad.Select((card, i) => LeaderPicture.Add(content.sceneObject, i - middle, card))];
        // The card now in the large portrait, which need not be the leader. The browser changes
        // it, and the button and ShowChoice read it.
        var shown = leader;
        // Declared ahead of its button, because the click handler reaches it through ShowChoice.
        DisableableButton choice = null!;
        choice = room.AddButton(" ", ButtonKind.Ordinary, Place.Bottom(0, 100, 260, 48), () =>
        {
            // Changes the leader in the loadout but not the order of the pictures, which stays as
            // laid out.
            game.loadout.Select(Enum.Parse<CharacterIds>(shown.Id));
            ShowChoice();
        }, static face => face.size = 22);
        var browser = row.Add<HorizontalBrowser>(added => (added.ContentPanel, added.first) = (content, middle));
        // Set before the elements are handed over, so that an activation during that call already
        // fills the portrait, which starts without a picture.
        browser.OnActivateElement = (index, _) =>
        {
            portrait.sceneObject.Add<CopyImageFrom>(copy => (copy.OriginalImage, copy.CopiedImage) = (people[index].picture, portrait));
            shown = squad[index];
            ShowChoice();
        };
        browser.SetBrowsableElements(people);
        portrait.takesPointer = true;
        // Drags on the large portrait go to the row, where the browser handles them.
        portrait.sceneObject.Add<DragSender>(sender => sender.targetGameObject = row);

        void ShowChoice()
        {
            bool leads = shown == game.loadout.character;
            choice.Get<ButtonFace>()!.label.text = Localizer.text(leads ? "SQUAD_LEADS" : "SQUAD_LEAD");
            // The button is off while the shown member already leads.
            choice.SetState(!leads);
        }
    }

    private void ShowName(string name) => _name.text = name;
}
