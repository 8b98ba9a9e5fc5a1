/*
 * Lays out the page of the pass and keeps it in step with BattlePassManager. Awake builds the
 * fixed parts; changes then go through DataChangeRefresh, which updates the levels, the head and
 * the choice, in this order because Choose needs the levels to exist. A choice by press, keys or
 * refresh ends in Choose, which fills the foot and decides whether the claim button shows. TakeAll
 * claims rewards one by one and pauses for a card or chest, whose panel calls it again. While the
 * popup that sells the pass is open, _isSelling holds refreshes back.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// The ladder of challenges, the second page of the ranks. Each level has a free reward below the line, and one of the pass above it.
/// </summary>
public sealed class ChallengesPanelHandler : Component
{
    public const float ClaimWidth = 440;
    private const float Top = 296, Side = 232, Edge = 6, FootWidth = 1228;

    /// <summary>The widths of the plate with the current challenge, and of the line beside it.</summary>
    private const float NowWidth = 850, WhereWidth = 1920 - MenuPanel.Left - MenuPanel.Right - NowWidth - 24;

    /// <summary>
    /// Levels are reused: a shorter ladder hides the surplus ones and a longer one adds to them, so
    /// the list can hold more than the ladder has.
    /// </summary>
    private readonly List<ChallengeContainerHandler> _containerHandlers = [];
    private ScrollView _ladder = null!;
    private ScrollToObjectHandler _scroller = null!;
    private SceneObject _strip = null!, _progress = null!, BuyButton = null!;
    private RectTransform _foot = null!;
    private Text _where = null!, _then = null!, CurrentChallengeTextRef = null!, CurrentChallengeValueRef = null!, _earned = null!,
        ActivatedText = null!, _name = null!, _about = null!;
    private WindowRow CurrentChallengeProgressImageRef = null!;
    private Image _icon = null!, _picture = null!;
    private Button _claim = null!;
    /// <summary>
    /// The reward that the foot describes and the ladder marks.
    /// </summary>
    private (int idx, bool isVip) _chosen;
    /// <summary>
    /// The number of completed levels at the last refresh, or int.MaxValue if the page was just
    /// opened.
    /// </summary>
    private int _done;
    /// <summary>
    /// True from the opening of the popup until its closed callback.
    /// </summary>
    private bool _isSelling;

    /// <summary>
    /// A field and not a local, because coins and gems gathered before a celebration have to wait
    /// until TakeAll goes on after it.
    /// </summary>
    private readonly SmallRewards _money = new();

    /// <summary>Whether a reward can be claimed.</summary>
    public bool canClaim => _claim.sceneObject.activeSelf;

    private static GameData game => GameData.Instance;

    /// <summary>Finds the rewards that the player can take from here.</summary>
    public static IEnumerable<PlayerReward> FindRewards() =>
        BattlePassManager.FindClaimable().Select(static at => BattlePassManager.GetReward(at.idx, at.isVip));

    /// <summary>Finds the best of these rewards: a card or a chest before coins and gems.</summary>
    public static PlayerReward? FindBest() => FindRewards().OrderBy(SmallRewards.Includes).FirstOrDefault();

    protected override void Awake()
    {
        LayHead(sceneObject);
        LaySides(sceneObject);
        // The view begins 20 above the levels and 6 to their left, and ends 20 below them. The
        // levels are set in by as much, which leaves room for the tiles' frames before the mask
        // cuts.
        _ladder = sceneObject.AddRect<ScrollView>("Ladder",
            MenuPanel.Sinking(Place.AlongTop(Top - 20, ChallengeContainerHandler.Height + 40, MenuPanel.Left + Side - Edge, 0)),
            static view =>
            {
                view.isHorizontal = true;
                view.isVertical = false;
                view.snap = new Vector2(ChallengeContainerHandler.Step, 0);
            });
        _ladder.sceneObject.Add<TouchArea>();
        _ladder.sceneObject.Add<Mask>();
        _scroller = _ladder.sceneObject.Add<ScrollToObjectHandler>();
        _strip = _ladder.sceneObject.AddRect("Strip", Place.AlongLeft(0, 0));
        _ladder.content = (RectTransform)_strip.transform;
        LayFoot(sceneObject);
    }

    protected override void OnEnable()
    {
        game.events.PassChanged += DataChangeRefresh;
        // Makes any count look like a drop, so the refresh below treats the page as new.
        _done = int.MaxValue;
        DataChangeRefresh();
    }

    /// <summary>
    /// Goes through Find, which can give null, so that leaving the page works without game data
    /// too.
    /// </summary>
    protected override void OnDisable() => GameData.Find()?.events.PassChanged -= DataChangeRefresh;

    private void LayHead(SceneObject panel)
    {
        _where = panel.AddText("", Lettering.StrongBody, MenuPanel.BelowHeading with { size = new Vector2(WhereWidth, 0) }, Look.Soft);
        _where.minSize = 18;
        var plate = panel.AddBox(Place.TopRight(MenuPanel.Right, 130, NowWidth, 130), Look.Wall, 12).sceneObject;
        plate.LineUp(22, left: 20, right: 24);
        _icon = plate.AddBox(Place.Left(0, 0, 90, 90), Look.Tile).sceneObject
            .AddIcon(Icons.Star.line, Place.Center(0, 0, 56, 56), Look.Bone);
        var column = plate.AddColumn(Place.Left(0, 0), 2).Grow().sceneObject;
        column.AddText(Localizer.text("PASS_NOW"), Lettering.StrongSmall, color: Look.Soft);
        CurrentChallengeTextRef = column.AddText("", Lettering.Label);
        _then = column.AddText(Localizer.text("PASS_THEN"), Lettering.Body, color: Look.Soft);
        _progress = column.AddLine(Place.AlongTop(0, 0), 24);
        // Has ten windows, so its value runs from 0 to 10 and not to 1.
        CurrentChallengeProgressImageRef = _progress.AddWindows(10, 0, Place.AlongTop(0, 18), gap: 6).Grow();
        CurrentChallengeValueRef = _progress.AddText("", Lettering.Label);
    }

    /// <summary>Adds the names of the two rows, and the button that sells the pass.</summary>
    private void LaySides(SceneObject panel)
    {
        var pass = AddSide(panel, Top, Look.Rarities[2]);
        pass.AddIcon(Pictures.Lantern, Place.Top(0, 20, 98, 98));
        AddName(pass, "OFFER_BATTLE_PASS", 122);
        BuyButton = pass.AddButton(Localizer.text("PASS_LOOK"), ButtonKind.Ordinary,
            Place.AlongBottom(12, 56, 12, 12), ShowBattlePassPopup, static face => face.size = 24).sceneObject;
        ActivatedText = pass.AddTextWithIcon(Icons.Check.line, Localizer.text("RANK_YOURS"), Lettering.StrongBody, Place.Bottom(0, 40),
            Look.Mint, Look.Mint);

        // The free tile of a level begins one tile height above the level's lower end, so this
        // offset lines the plate up with the lower row.
        var free = AddSide(panel, Top + ChallengeContainerHandler.Height - PassTile.Height, Look.Roof);
        free.AddIcon(Icons.Squad.line, Place.Top(0, 44, 68, 68), Look.Soft);
        AddName(free, "PASS_EVERYONE", 124);
        _earned = free.AddText("", Lettering.Small, Place.Top(0, 180), Look.Soft);

        static void AddName(SceneObject side, string textId, float y)
        {
            var name = side.AddText(Localizer.text(textId), Lettering.StrongBody, Place.AlongTop(y, 32, 8, 8));
            (name.align, name.minSize) = (TextAlign.Center, 16);
        }
    }

    /// <summary>Adds the plate at the left of a row, in the style of the rewards.</summary>
    private static SceneObject AddSide(SceneObject panel, float y, Color color)
    {
        var side = panel.AddRect("Side", MenuPanel.Sinking(Place.TopLeft(MenuPanel.Left, y, Side - 16, PassTile.Height)));
        side.AddBox(Place.Fill(0, 12), Look.Wall, 12);
        side.AddBox(Place.AlongTop(0, 18, -6, -6), Look.SillOf(color), 6);
        side.AddBox(Place.AlongTop(0, 14, -6, -6), color, 6);
        return side;
    }

    private void LayFoot(SceneObject panel)
    {
        var plate = panel.AddBox(Place.BottomLeft(MenuPanel.Left, MenuPanel.Bottom, FootWidth, 128), Look.Wall, 12).sceneObject;
        _foot = (RectTransform)plate.transform;
        plate.LineUp(16, left: 8, right: 24);
        _picture = plate.AddIcon(Pictures.Coins, 120);
        (_name, _about) = plate.AddNamed();
        // The button sits at the right of the foot. Choose shows or hides it, and canClaim reads
        // that state.
        _claim = panel.AddButton(Localizer.text("CLAIM"), ButtonKind.Main,
            Place.BottomRight(MenuPanel.Right, MenuPanel.Bottom, ClaimWidth, 128),
            () => TakeAll(), static face => face.size = 34)
            .WithKey(Key.Enter, PadButton.South);
    }

    /// <summary>Updates the page. A new ladder, or a reopened page, starts at the rewards that can be claimed.</summary>
    private void DataChangeRefresh()
    {
        // Nothing is lost by leaving here, because the popup's closed callback refreshes the page.
        if (_isSelling)
            return;
        int done = Enumerable.Range(0, BattlePassManager.GetChallengesData().Count)
            .Count(static i => BattlePassManager.GetChallengeData(i).Completed);
        // A drop in the count is taken as the start of another ladder. Falling from 30 to 0 sets
        // both flags, while a page just opened sets only isNew. This has to come before _done is
        // overwritten.
        bool isNew = done < _done, isNext = isNew && _done < int.MaxValue;
        _done = done;
        RedrawContainersIfNeeded(isNew);
        UpdateCurrentChallenge();
        bool hasPass = game.Player.BattlePassVip;
        BuyButton.SetActive(!hasPass && ShopManager.sellsPacks);
        // The text shares a line with its icon, so the parent is switched to hide both.
        ActivatedText.transform.parent!.sceneObject.SetActive(hasPass);
        // A choice that can still be claimed is kept, and Choose only renews its texts and the
        // button. Otherwise another one is looked for.
        if (isNew || !BattlePassManager.CanClaim(_chosen.idx, _chosen.isVip))
            ChooseNext(isNew);
        else
            Choose(_chosen.idx, _chosen.isVip);
        if (isNext && !Motion.isReduced)
            _ladder.content.anchoredPosition += new Vector2(_ladder.rectTransform.size.X, 0); // the next ladder slides in
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    private void RedrawContainersIfNeeded(bool isNew)
    {
        int count = BattlePassManager.GetChallengesData().Count;
        // Level i stands at 6 + 208 * i, so the third is at 422. Levels that exist already keep
        // their places.
        while (_containerHandlers.Count < count)
        {
            _containerHandlers.Add(_strip.AddRect<ChallengeContainerHandler>("Level",
                Place.TopLeft(Edge + _containerHandlers.Count * ChallengeContainerHandler.Step, 20, ChallengeContainerHandler.Step,
                ChallengeContainerHandler.Height),
                level => level.choose = Press));
        }
        for (int i = 0; i < _containerHandlers.Count; i++)
        {
            _containerHandlers[i].sceneObject.SetActive(i < count);
            if (i < count)
                _containerHandlers[i].SetContainerData(i, isNew);
        }
        // The margin after the last level lets it scroll clear of the screen's edge.
        _ladder.content.SetWidth(Edge + count * ChallengeContainerHandler.Step + MenuPanel.Right);
    }

    private void UpdateCurrentChallenge()
    {
        var levels = BattlePassManager.GetChallengesData();
        int current = BattlePassManager.GetCurrentSlotIndex();
        // A negative index means that all levels are done, and the head then asks to take the
        // rewards.
        bool isAtWork = current >= 0;
        string where = string.Format(Localizer.text(isAtWork ? "PASS_LEVEL" : "PASS_LEVELS_DONE"), isAtWork ? current + 1 : levels.Count,
            levels.Count);
        // Players without the pass also read which card its last level brings. A last reward of
        // another kind is not named.
        _where.text = !game.Player.BattlePassVip
            && BattlePassManager.GetReward(levels.Count - 1, isVip: true) is PlayerRewardSkill { Skill: var last }
            ? Localizer.Join(where, string.Format(Localizer.text("PASS_BRINGS"), last.GetName())) : where;
        // The index of the current level is also the number of levels before it: index 4 counts as
        // 4 done.
        _earned.text = string.Format(Localizer.text("PASS_COUNT"), isAtWork ? current : levels.Count, levels.Count);
        _progress.SetActive(isAtWork);
        _then.sceneObject.SetActive(!isAtWork);
        CurrentChallengeTextRef.text = isAtWork ? levels[current].GetDescription() : Localizer.text("PASS_TAKE");
        _icon.sprite = (isAtWork ? ChallengeContainerHandler.IconOf(levels[current].Challenge) : Icons.Box).line;
        // The lines below use current as an index, which would be out of range here.
        if (!isAtWork)
            return;
        int value = BattlePassManager.GetChallengeData(current).CurrentLevelValue, target = levels[current].TargetValue;
        // For 3 of 4 this lights 7.5 windows. The 10f keeps the fraction, which whole numbers
        // would cut to 7.
        CurrentChallengeProgressImageRef.value = 10f * value / target;
        CurrentChallengeValueRef.text = $"{value}/{target}";
    }

    /// <summary>Chooses the first reward that can be taken, else that of the current level.</summary>
    private void ChooseNext(bool isNew)
    {
        int count = BattlePassManager.GetChallengesData().Count, current = BattlePassManager.GetCurrentSlotIndex();
        // With all levels done, the last one is used, so that the choice has a valid index.
        if (current < 0)
            current = count - 1;
        // The fallback is given because a plain FirstOrDefault would jump to the free reward of
        // the first level. With nothing to claim, a new page chooses the free reward of the
        // current level, and an open one keeps its choice.
        var next = BattlePassManager.FindClaimable().FirstOrDefault((idx: isNew ? current : _chosen.idx, isVip: !isNew && _chosen.isVip));
        Choose(next.idx, next.isVip);
        // With current at 10 and nothing to claim, a new page starts at 7, so three earlier levels
        // stay in view; a reward waiting at 4 moves the start to 4. An open page only brings the
        // choice into view.
        if (isNew)
            ShowFrom(Math.Min(next.idx, Math.Max(0, current - 3)));
        else
            _ladder.Reveal(_containerHandlers[next.idx].rectTransform);
    }

    /// <summary>Scrolls a level to the left edge, as far as the ladder's end allows.</summary>
    private void ShowFrom(int idx)
    {
        // Worked out at each call, because it depends on the ladder's width at that time: for 1400
        // it is 1400 - 208 - 12 = 1180.
        _scroller.Offset.X = _ladder.rectTransform.size.X - ChallengeContainerHandler.Step - 2 * Edge;
        _scroller.ScrollHorizontally(_containerHandlers[idx].rectTransform, 0);
    }

    /// <summary>Chooses the reward whose control the player has reached by keys.</summary>
    internal void ChooseRewardOf(Selectable control)
    {
        // Compares the control with both tiles of each level. One that belongs to no tile leaves
        // the choice as it is.
        for (int i = 0; i < _containerHandlers.Count; i++)
        {
            foreach (bool isVip in (ReadOnlySpan<bool>)[false, true])
            {
                if (_containerHandlers[i].TileOf(isVip).control == control)
                    Choose(i, isVip);
            }
        }
    }

    /// <summary>Chooses the reward that was pressed. With keys it is chosen already, so they take it.</summary>
    private void Press(int idx, bool isVip)
    {
        Choose(idx, isVip);
        // A pointer press on a reward that is ready only chooses it and leaves the claim to the
        // button. A press by keys claims all that is ready, not just this reward.
        if (!BattlePassManager.CanClaim(idx, isVip))
            _containerHandlers[idx].TileOf(isVip).PlayLockedAnimation();
        else if (Focus.isShown)
            TakeAll();
    }

    private void Choose(int idx, bool isVip)
    {
        _chosen = (idx, isVip);
        // Goes through all levels and not just the new one, so that the mark also leaves the tile
        // chosen before.
        for (int i = 0; i < _containerHandlers.Count; i++)
        {
            _containerHandlers[i].TileOf(isVip: true).Mark(isVip && i == idx);
            _containerHandlers[i].TileOf(isVip: false).Mark(!isVip && i == idx);
        }
        var reward = BattlePassManager.GetReward(idx, isVip);
        var level = BattlePassManager.GetChallengesData()[idx];
        _picture.sprite = RewardTile.Of(reward).picture;
        _name.text = string.Format(Localizer.text("PASS_REWARD"), reward.GetName(), idx + 1);
        // An open level tells what to do. A finished one says that the reward waits for the pass,
        // if that is what is missing, and otherwise gives praise.
        _about.text = !BattlePassManager.GetChallengeData(idx).Completed ? level.GetDescription()
            : isVip && !game.Player.BattlePassVip ? Localizer.text("PASS_WAITS")
            : level.GetPraise();
        int waiting = BattlePassManager.CountClaimable();
        // A single reward waiting elsewhere does not bring up the button, whose label would then
        // seem to mean the chosen one. From two on, the label names the number, and the button
        // shows whatever is chosen.
        bool isReady = waiting > 1 || BattlePassManager.CanClaim(idx, isVip);
        _claim.sceneObject.SetActive(isReady);
        _claim.Get<ButtonFace>()!.label.text = TellClaim(waiting);
        // Without the button the foot takes over its room and the gap of 16: 1228 + 440 + 16 =
        // 1684.
        _foot.SetWidth(isReady ? FootWidth : FootWidth + ClaimWidth + 16);
    }

    /// <summary>Sells the pass, and then gives all that is ready. The page is refreshed when the popup closes.</summary>
    private void ShowBattlePassPopup()
    {
        // Set before the popup opens, so that the purchase itself does not refresh the page behind
        // it.
        _isSelling = true;
        BuyBattlePassPopupHandler.Show(closed: () =>
        {
            // Cleared first, or the refresh would return at once.
            _isSelling = false;
            DataChangeRefresh();
        }, bought: () => TakeAll());
    }

    /// <summary>Names the button that claims so many rewards.</summary>
    internal static string TellClaim(int waiting) =>
        waiting > 1 ? string.Format(Localizer.text("CLAIM_ALL"), waiting) : Localizer.text("CLAIM");

    /// <summary>
    /// Claims all rewards that are ready. Coins and gems fly to the top bar, cards and chests are celebrated one after the other. Warns
    /// before a claim that loses rewards which the pass could still unlock.
    /// </summary>
    /// <param name="isWarned">Whether the player has agreed to lose them.</param>
    public void TakeAll(bool isWarned = false)
    {
        // The count and the first reward are looked up anew each time round, because a claim
        // changes both.
        while (BattlePassManager.CountClaimable() > 0)
        {
            var (idx, isVip) = BattlePassManager.FindClaimable().First();
            if (!isWarned && BattlePassManager.CountLostBy(idx, isVip) is > 0 and var lost)
            {
                // If the player agrees, a new run starts with isWarned set and goes past this
                // check.
                MessagePopup.AskToLeave(Localizer.text("PASS_TITLE"), string.Format(Localizer.text("PASS_LAST"), lost),
                    Localizer.text("PASS_NEXT"), () => TakeAll(isWarned: true));
                // Leaves the loop and not the method, so that coins and gems claimed so far still
                // fly while the question is open.
                break;
            }
            // Read before the claim, so that it is the reward now in the slot, even if the claim
            // changes the ladder.
            var reward = BattlePassManager.GetReward(idx, isVip);
            if (!SmallRewards.Includes(reward))
            {
                // The panel claims this reward itself and then starts a new run. With coins, a
                // chest and gems in a row, the first run keeps the coins in _money, the second
                // adds the gems, and both fly together at its end. The new run starts without
                // isWarned, so a later claim that loses rewards asks again.
                ChallengeRewardClaimPanelHandler.Show(idx, isVip, () => TakeAll());
                return;
            }
            BattlePassManager.ClaimReward(idx, isVip);
            _money.Add(reward);
        }
        _money.Fly(_picture.rectTransform);
    }
}
