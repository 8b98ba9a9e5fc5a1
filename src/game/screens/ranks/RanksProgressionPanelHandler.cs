/*
 * Lays out a ladder of rank tiles with a foot that describes one of them, and a second page with
 * challenges. Lay builds both once; OnEnable picks the page, then Refresh numbers the tiles for
 * the player's sector, places the flag and fills the foot. The foot has two states, told apart by
 * whether _take is active: Select describes a rank and hides the button, while ShowFirst shows it
 * if there are challenge rewards to offer. Update keeps dots and selection in step with scrolling
 * and focus. Tiles are found by subtracting _first from a rank, so both must be set before a rank
 * is selected.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The ladder of ranks with their rewards. The second page has the battle pass's challenges. While these have rewards for the player, the
/// first page begins with them and a button that takes them, until he looks at a rank.
/// </summary>
public sealed class RanksProgressionPanelHandler : MenuPanel
{
    private const float FootHeight = 184;
    /// <summary>
    /// Step is the distance between the left edges of neighbouring tiles; dividing a position by it
    /// gives a tile's index. Edge is the space in the strip before the first tile.
    /// </summary>
    private const float Gap = 30, Step = LevelProgressHandler.Width + Gap, Edge = 36, LineTop = 304, MoveSeconds = 0.8f, FlagWidth = 304;

    private const int Pages = 4;

    /// <summary>The rank to choose when the panel is next shown; null chooses the next one to claim.</summary>
    public int? rankToShow;

    /// <summary>Whether the panel is next shown with the challenges.</summary>
    public bool opensChallenges;

    /// <summary>
    /// Made once and kept in ladder order; Refresh gives the tiles new numbers instead of building
    /// new ones.
    /// </summary>
    private readonly List<LevelProgressHandler> _ranks = [];
    private ScrollView _ladder = null!;
    private ScrollToObjectHandler _scroller = null!;
    private Bar _line = null!;
    private ScrollViewNotification _flag = null!;
    private RectTransform _flagPlate = null!;
    private Text _next = null!, _flagTotal = null!, _flagLeft = null!, _name = null!, _about = null!;
    private RectTransform _foot = null!;
    private Button _take = null!;
    private Image _flagPicture = null!, _picture = null!;
    private SceneObject _progress = null!;
    private Text _progressText = null!;
    private Bar _progressBar = null!;
    private DotsNavigationHandler _pages = null!;
    private SceneObject _ranksPage = null!, _challengesPage = null!, _title = null!;
    private ChallengesPanelHandler _challenges = null!;
    private PageTitles _titles = null!;
    /// <summary>
    /// Rank of the first tile, set by Refresh. With 10 here, rank 12 is _ranks[2].
    /// </summary>
    private int _first;

    private static GameData game => GameData.Instance;

    /// <summary>How many whole ranks the ladder shows at once.</summary>
    private int ranksInSight => (int)((_ladder.rectTransform.size.X - Edge) / Step);

    /// <summary>Index of the dot for the ladder's position. The first and the last one are only lit at the ladder's ends.</summary>
    private int pageInSight => _ladder.normalizedPosition.X switch
    {
        < 0.01f => 0,
        > 0.99f => Pages - 1,
        var way => Math.Clamp((int)MathF.Round(way * (Pages - 1)), 1, Pages - 2),
    };

    public override Unlock? unlock => Unlock.Ranks;
    public override string nameId => "RANKS_TITLE";
    public override IconSet icon => Icons.Star;
    public override Calling calling => Calling.Ranks;
    /// <summary>
    /// The challenges page answers for itself, while the ladder has a main button only as long as
    /// the foot offers challenge rewards.
    /// </summary>
    public override bool hasMainButton => _challengesPage.activeSelf ? _challenges.canClaim : _take.sceneObject.activeSelf;

    public override int CountNews() => unclaimedRanks + unclaimedChallenges;

    /// <summary>How many ranks the player can claim.</summary>
    public static int unclaimedRanks =>
        RankLadder.hasUnclaimed ? game.Player.level - game.Player.progressionClaimedRankNumber : 0;

    private static int unclaimedChallenges => hasChallenges ? BattlePassManager.CountClaimable() : 0;

    private static bool hasChallenges => BattlePassManager.IsEnabled();

    protected override void Lay(SceneObject panel)
    {
        _ranksPage = panel.AddRect("Ranks", Place.Fill(), LayRanks);
        _challengesPage = panel.AddRect("Challenges", Place.Fill(), page =>
        {
            page.SetActive(false);
            _challenges = page.Add<ChallengesPanelHandler>();
        });
        // Both kinds of title are built, because whether the battle pass is on is asked at each
        // showing; OnEnable then shows one and hides the other.
        _title = panel.AddText(Localizer.text("RANKS_TITLE"), Lettering.Screen, Heading).sceneObject;
        _titles = PageTitles.Add(panel, Heading, "RANKS_TITLE", "PASS_TITLE", ShowPage);
    }

    private void LayRanks(SceneObject panel)
    {
        int count = game.getVantorLevels().Levels.Count;
        _next = panel.AddText("", Lettering.StrongBody, BelowHeading, Look.Soft);
        LayLadder(panel, count);
        _pages = DotsNavigationHandler.Add(panel, Place.TopRight(Right, 156), Pages);
        _pages.turn = Turn;
        LayFoot(panel);
    }

    protected override void OnEnable()
    {
        _title.SetActive(!hasChallenges);
        _titles.sceneObject.SetActive(hasChallenges);
        game.events.PassChanged += ShowNews;
        // If the button was left active by the last showing, ShowPage still fills the foot by the
        // old tile numbers. Refresh comes after it and sets numbers, foot and scroll position
        // anew.
        ShowPage(opensChallenges ? 1 : 0);
        Refresh();
        RankUpPanelHandler.Show(GoOn);
    }

    /// <summary>
    /// Both requests hold for one showing: they must be set before the panel is enabled, and hiding
    /// it clears them.
    /// </summary>
    protected override void OnDisable()
    {
        (rankToShow, opensChallenges) = (null, false);
        // Without this, a hidden panel would still be called when the pass changes. If Find gives
        // null, there is nothing to unsubscribe from.
        GameData.Find()?.events.PassChanged -= ShowNews;
    }

    private void ShowPage(int page)
    {
        if (page == 1)
            game.unlocks.Introduce(Unlock.Challenges);
        // The pages are switched before ShowNews, which reads from _challengesPage which one is in
        // sight.
        _ranksPage.SetActive(page == 0);
        _challengesPage.SetActive(page == 1);
        ShowNews();
    }

    /// <summary>Shows the ranks that follow those in sight or come before them, wherever the ladder stands.</summary>
    private void Turn(int by)
    {
        const float slack = 0.1f; // of a rank that counts as whole
        Tweens.Kill(_scroller);
        // X goes negative as the ladder scrolls, so first is the number of ranks scrolled past,
        // with fractions. With 3 ranks in sight and first at 4.5, a turn forward goes to 3 +
        // floor(4.6) = 7, and one back to -3 + ceil(4.4) = 2, which brings in tile 4 whole. Thanks
        // to the slack, 4.95 counts as 5, so forward gives 8 and not 7.
        float first = -_ladder.goal.X / Step;
        float to = by * ranksInSight + (by > 0 ? MathF.Floor(first + slack) : MathF.Ceiling(first - slack));
        _ladder.ScrollBy(new Vector2((first - to) * Step, 0));
    }

    private void ShowNews()
    {
        int challenges = unclaimedChallenges;
        // The number belongs to the page out of sight: unclaimed ranks while the challenges show,
        // and the other way round.
        _titles.Show(_challengesPage.activeSelf ? 1 : 0, _challengesPage.activeSelf ? unclaimedRanks : challenges);
        // Only a foot that offers challenge rewards is filled anew, since their number may have
        // changed. A rank that the player looks at stays, even when new rewards arrive.
        if (_take.sceneObject.activeSelf)
            ShowFirst(FindOnLadder(game.Player.level));
    }

    /// <summary>Frames a rank, and tells of the rewards of challenges or, if there are none, of that rank.</summary>
    private void ShowFirst(int rank)
    {
        PlayerReward[] rewards = [.. ChallengesPanelHandler.FindRewards()];
        if (rewards.Length == 0)
        {
            Select(rank);
            return;
        }
        Frame(rank, isStart: false);
        // A single reward goes by its own name; several go under the title of the pass with their
        // names below.
        bool isOne = rewards.Length == 1;
        Describe(ChallengesPanelHandler.FindBest(), isOne ? rewards[0].GetName() : Localizer.text("PASS_TITLE"),
            isOne ? Localizer.text("PASS_DONE") : NameAll(rewards));
        _progress.SetActive(false);
        _take.Get<ButtonFace>()!.label.text = ChallengesPanelHandler.TellClaim(rewards.Length);
        ShowTake(true);
    }

    /// <summary>Names all rewards. Coins and gems are added up, since there can be dozens.</summary>
    private static string NameAll(PlayerReward[] rewards)
    {
        int coins = rewards.OfType<PlayerRewardSC>().Sum(static reward => reward.SCAmount),
            gems = rewards.OfType<PlayerRewardHC>().Sum(static reward => reward.HCAmount);
        // The sums stand in for the rewards filtered out here. Gems are put at the front before
        // coins are, so coins end up first: 50 and 30 coins, 5 gems and a card become 80 coins, 5
        // gems, the card.
        List<PlayerReward> all = [.. rewards.Where(static reward => !SmallRewards.Includes(reward))];
        if (gems > 0)
            all.Insert(0, new PlayerRewardHC(gems));
        if (coins > 0)
            all.Insert(0, new PlayerRewardSC(coins));
        return PlayerReward.NameAll(all);
    }

    /// <summary>
    /// This also switches the foot's state, since other methods read whether the button is active.
    /// The foot gives up ClaimWidth + 16 at its right, which leaves a gap of 16 beside the button
    /// in that corner.
    /// </summary>
    private void ShowTake(bool isShown)
    {
        _take.sceneObject.SetActive(isShown);
        _foot.Set(Place.AlongBottom(Bottom, FootHeight, Left, isShown ? Right + ChallengesPanelHandler.ClaimWidth + 16 : Right));
    }

    /// <summary>Turns to the challenges, where the player sees what he gets, and takes their rewards.</summary>
    private void TakeFromChallenges()
    {
        ShowPage(1);
        _challenges.TakeAll();
    }

    /// <summary>Updates the dots when the player scrolls by hand, and selects the focused rank or reward while he moves by keys.</summary>
    protected override void Update()
    {
        if (FindNewFocus() is { } focused)
        {
            // SelectRankOf finds no tile for a control of the challenges page and then does
            // nothing, so the page needn't be checked.
            SelectRankOf(focused);
            _challenges.ChooseRewardOf(focused);
        }
        if (pageInSight != _pages.GetScrollIndex() && !Tweens.IsTweening(_scroller))
            _pages.ShowIndex(pageInSight);
        // With the focus shown, the selection follows the focus instead. During a scroll that a
        // click began, the chosen rank may still be outside the range in sight and would be
        // replaced.
        if (!Focus.isShown && !Tweens.IsTweening(_scroller))
            SelectRankInSight();
    }

    /// <summary>Selects the nearest rank in sight when the selected one was scrolled away.</summary>
    private void SelectRankInSight()
    {
        if (_take.sceneObject.activeSelf)
            return;
        // The content moves left, so the negated X is the distance scrolled. At 2.4 steps with
        // room for 3.5, first is 2 and last is (int)5.9 - 1 = 4; a selected tile 1 then gives way
        // to 2, and tile 6 to 4.
        float left = -_ladder.content.anchoredPosition.X;
        // FindIndex gives -1 if nothing is selected, which is below first and so selects the first
        // tile in sight. Keeping last at or above first matters because Math.Clamp throws when its
        // minimum exceeds its maximum.
        int selected = _ranks.FindIndex(static rank => rank.SelectedSplash.isSelected),
            first = Math.Clamp((int)MathF.Round(left / Step), 0, _ranks.Count - 1),
            last = Math.Clamp((int)((left + _ladder.rectTransform.size.X - Edge) / Step) - 1, first, _ranks.Count - 1);
        if (selected < first || selected > last)
            Select(_ranks[Math.Clamp(selected, first, last)].rank);
    }

    private void SelectRankOf(Selectable control)
    {
        // While rewards are offered, a rank is framed without being described, so even a framed
        // one must then be selected anew.
        if (_ranks.Find(shown => shown.control == control) is { } reached
            && (_take.sceneObject.activeSelf || !reached.SelectedSplash.isSelected))
            Select(reached.rank);
    }

    private void Refresh()
    {
        int level = game.Player.level;
        // The tiles are numbered before anything else, since FindOnLadder and Select read the
        // rewards that come with the numbers.
        _first = RankLadder.MatchSector(level).min;
        for (int i = 0; i < _ranks.Count; i++)
            _ranks[i].SetDisplayedRank(_first + i, isStart: i == 0);

        // Middle of the flag on the strip. With _first at 10, level 12 and progress 0.5, it is 2.5
        // steps past the middle of the first tile, halfway between ranks 12 and 13.
        float place = Edge + (level - _first + game.experience.progress) * Step + LevelProgressHandler.Width / 2;
        for (int i = 0; i < _ranks.Count; i++)
            _ranks[i].isBehindFlag = MathF.Abs(Edge + i * Step + LevelProgressHandler.Width / 2 - place) < 48;
        // The bar starts at the strip's left edge, from which place is measured too, so this ratio
        // ends it at the flag's middle.
        _line.value = place / _line.rectTransform.size.X;
        _flag.initialPosition = new Vector3(place, _flag.verticalPosition, 0);
        // At the start of the ladder, the flag's plate moves right to stay in sight.
        _flagPlate.anchoredPosition = new Vector2(Math.Max(0, FlagWidth / 2 + 8 - place), 0);
        _flagTotal.text = string.Format(Localizer.text("EXPERIENCE_TOTAL"), Utils.FormatCount(game.experience.total));
        _flagLeft.text = string.Format(Localizer.text("RANK_TO_GO"), Utils.FormatCount(game.experience.missing), level + 1);
        _flagPicture.sprite = Pictures.Of(game.loadout.character);
        _next.text = RankLadder.TellNext(level);

        ShowNews();
        // Without a request, this is the player's own level, moved onto the ladder if need be. A
        // requested rank goes straight to Select, so challenge rewards don't take over the foot.
        int selected = FindOnLadder(rankToShow ?? level);
        if (rankToShow == null)
            ShowFirst(selected);
        else
            Select(selected);
        _scroller.ScrollHorizontally((RectTransform)_ranks[selected - _first].transform, 0);
        // The dots come last because pageInSight reads where the scroll above leaves the ladder.
        _pages.ShowIndex(pageInSight);
    }

    /// <summary>The nearest rank on the ladder. There is nothing to tell about a claimed one at its start.</summary>
    private int FindOnLadder(int rank) => Math.Clamp(rank, _first + (_ranks[0].reward == null ? 1 : 0), _first + _ranks.Count - 1);

    /// <summary>Refreshes after all ranks are claimed, and moves the keyboard focus to what the foot shows.</summary>
    private void GoOn()
    {
        // rankToShow keeps its value until the panel is hidden, so a requested rank is selected
        // again here.
        Refresh();
        if (Focus.isShown)
            Focus.Set(_take.sceneObject.activeSelf ? _take : _ranks.Find(static rank => rank.SelectedSplash.isSelected)?.control);
    }

    /// <summary>
    /// The rank must be on the ladder, as the index isn't checked; callers take it from a tile or
    /// from FindOnLadder. A tile without a reward is described as the start, with no picture.
    /// </summary>
    private void Select(int rank)
    {
        Frame(rank, isStart: true);
        var reward = _ranks[rank - _first].reward;
        Describe(reward, reward?.GetName() ?? Localizer.text("RANK_START"), reward == null ? "" : RewardTile.Explain(reward, rank));
        ShowProgress(rank);
        ShowTake(false);
    }

    /// <param name="isStart">Whether the arrow keys begin at the framed rank.</param>
    private void Frame(int rank, bool isStart)
    {
        foreach (var shown in _ranks)
        {
            shown.SelectedSplash.Show(shown.rank == rank);
            shown.control.isStart = isStart && shown.rank == rank;
        }
    }

    private void Describe(PlayerReward? reward, string name, string about)
    {
        _picture.sprite = reward == null ? null : RewardTile.Of(reward).picture;
        _picture.enabled = reward != null;
        (_name.text, _about.text) = (name, about);
    }

    /// <summary>Shows the progress towards a rank that isn't reached yet.</summary>
    private void ShowProgress(int rank)
    {
        int toGo = game.experience.TotalAt(rank) - game.experience.total, gained = game.Player.xpRest;
        bool isAhead = rank > game.Player.level;
        _progress.SetActive(isAhead);
        if (!isAhead)
            return;
        _progressText.text = string.Format(Localizer.text("RANK_TO_GO"), Utils.FormatCount(toGo), rank);
        // With 300 gained and 700 to go, this is 0.3. The cast comes before the division, since
        // dividing whole numbers would give 0. A rank further up has a larger toGo and so a
        // shorter bar.
        _progressBar.value = (float)gained / (gained + toGo);
    }

    private void LayLadder(SceneObject panel, int count)
    {
        // The view begins Edge to the left of the panel's margin and the tiles begin Edge inside
        // the strip, so the first tile lines up with the margin.
        _ladder = panel.AddRect<ScrollView>("Ladder", Sinking(Place.AlongTop(LineTop - 20, 560, Left - Edge, 0)),
            static view =>
            {
                view.isHorizontal = true;
                view.isVertical = false;
                view.snap = new Vector2(Step, 0);
            });
        _ladder.sceneObject.Add<TouchArea>();
        _ladder.sceneObject.Add<Mask>();
        _ladder.content = (RectTransform)_ladder.sceneObject.AddRect("Strip", Place.AlongLeft(0, Edge + count * Step)).transform;
        // Aligns a whole rank with the left edge when scrolling ends.
        float middle = DisableWhenInvisibleOnScroll.Margin + (LevelProgressHandler.Width - _ladder.rectTransform.size.X) / 2;
        // The ladder's width goes into middle, so its place must be set by now. The remainder
        // keeps the sign of middle, so a negative middle gives an offset that is positive or zero.
        _scroller = _ladder.sceneObject.Add<ScrollToObjectHandler>(scroller => scroller.Offset.X = -2 * (middle % Step));
        var strip = _ladder.content.sceneObject;
        _line = strip.AddBar(0, Look.Sky, Place.AlongTop(LevelProgressHandler.Line + 12, 16), Look.Unlit);
        LayFlag(strip);
        strip.AddRect("Ranks", Place.Fill(Edge - DisableWhenInvisibleOnScroll.Margin, 0, 0, 0), ranks =>
        {
            for (int i = 0; i < count; i++)
                AddRank(ranks);
            // ConvertAll makes a new list, so a tile added to _ranks later would be missing from
            // the row. That is why all tiles are added first.
            ranks.Add<DisableWhenInvisibleOnScroll>(row =>
            {
                row.Viewport = _ladder.rectTransform;
                row.ScrollContent = _ladder.content;
                row.ElementsParent = ranks.transform;
                row.gap = Gap;
                row.ElementsToDisable = _ranks.ConvertAll(static rank => rank.rectTransform);
                row.refreshTiles();
            });
        });
    }

    private void AddRank(SceneObject ranks)
    {
        var place = ranks.AddRect("Rank", Place.TopLeft(0, 20, LevelProgressHandler.Width, 460) with { pivot = new Vector2(0.5f, 1) });
        place.Add<TouchArea>();
        var button = place.Add<Button>();
        var shown = place.Add<LevelProgressHandler>(rank => rank.control = button);
        // The rank is read at the click, because Refresh may have renumbered the tile since. The
        // running scroll then keeps SelectRankInSight from replacing the choice.
        button.onClick.Bind(() =>
        {
            Select(shown.rank);
            _scroller.ScrollHorizontally(shown.rectTransform, MoveSeconds, Ease.OutQuart);
        });
        _ranks.Add(shown);
    }

    /// <summary>Adds the flag with the player's experience. It stays at the edge when its place is out of sight.</summary>
    private void LayFlag(SceneObject strip)
    {
        var flag = strip.AddRect("Flag",
            Place.TopLeft(0, LevelProgressHandler.Line + 4, FlagWidth, 172) with { pivot = new Vector2(0.5f, 1) });
        var pole = flag.AddBox(Place.Top(0, 0, 6, 104), Look.Bone, 3).sceneObject;
        var plate = flag.AddBox(Place.Bottom(0, 0, FlagWidth, 72), Look.Bone, 10);
        // Kept apart from the pole, so that Refresh can shift the plate while the pole still marks
        // the exact place.
        _flagPlate = plate.rectTransform;
        _flagPicture = plate.sceneObject.AddPortrait(null, Place.BottomLeft(8, 8, 56, 56));
        _flagPicture.color = Color.White;
        _flagTotal = plate.sceneObject.AddText("", new Lettering(26, FontWeight.Bold), Place.BottomLeft(80, 47), Look.Ink);
        _flagLeft = plate.sceneObject.AddText("", new Lettering(19, FontWeight.SemiBold), Place.BottomLeft(80, 19), Color.Hex("4A4550"));
        _flag = flag.Add<ScrollViewNotification>(mark =>
        {
            mark.ScrollViewContent = (RectTransform)strip.transform;
            mark.offset = 200;
            mark.pointer = pole;
            // Remembers the height from the layout, since Refresh sets the whole position but
            // works out only its horizontal part.
            mark.verticalPosition = flag.transform.localPosition.Y;
            mark.LeftArrow = flag.AddIcon(Icons.Left.line, Place.BottomLeft(-44, 18, 36, 36), Look.Bone).sceneObject;
            mark.RightArrow = flag.AddIcon(Icons.Right.line, Place.BottomRight(-44, 18, 36, 36), Look.Bone).sceneObject;
        });
    }

    private void LayFoot(SceneObject panel)
    {
        var plate = panel.AddBox(Place.AlongBottom(Bottom, FootHeight, Left, Right), Look.Wall, 12).sceneObject;
        _foot = (RectTransform)plate.transform;
        plate.LineUp(32, left: 12, right: 40);
        _picture = plate.AddIcon(Icons.Star.line, FootHeight);
        var words = plate.AddColumn(Place.Left(0, 0, 0, 152), 0).Grow().sceneObject;
        _name = words.AddText("", Lettering.Title);
        _about = words.AddParagraph("", Lettering.Body).Grow();
        _progress = plate.AddColumn(Place.Left(0, 0, 360), 8).sceneObject;
        _progressText = _progress.AddText("", Lettering.StrongBody);
        _progressBar = _progress.AddBar(0, Look.Sky, Place.AlongTop(0, 20));
        // The label is blank because ShowFirst writes it, with the number of rewards, before the
        // button is shown.
        _take = panel.AddButton(" ", ButtonKind.Main, Place.BottomRight(Right, Bottom, ChallengesPanelHandler.ClaimWidth, FootHeight),
            TakeFromChallenges, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
        var from = _take.sceneObject.AddText(Localizer.text("PASS_TITLE"), Lettering.StrongSmall, Place.Fill());
        _take.Get<ButtonFace>()!.note = from;
        // Starting hidden also keeps the first ShowNews, which runs before Refresh, from choosing
        // a rank while the tiles have no numbers yet.
        _take.sceneObject.SetActive(false);
    }
}
