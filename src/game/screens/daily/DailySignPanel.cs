/*
 * Lets the player take today's supplies, optionally doubled by a film, and open the chest once
 * enough visits are counted. Lay builds all controls once, and Refresh then copies the state of
 * DailySupplies and the player into them. Refresh ends in RefreshSign, which fills only the bottom
 * line for the selected card and also runs alone when a card is pressed. Taking something changes
 * DailySupplies first and refreshes afterwards. Up to three buttons share the Enter key, so the
 * two refresh methods keep just one of them visible with it at a time.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The calendar of daily supplies. It shows two weeks, today's reward, and a chest that fills with each visit.</summary>
public sealed class DailySignPanel : GameScreen
{
    private const int Week = 7, Shown = 2 * Week;
    private const float Width = 1440, Margin = 32;

    private readonly List<DailySignCard> _cards = [];
    /// <summary>
    /// The card that the bottom line describes. Refresh sets it without showing its frame, so a
    /// frame appears only after a press.
    /// </summary>
    private DailySignCard _selected = null!;
    private int _first;
    /// <summary>
    /// The answer of DailySupplies.CanTake() at the last Refresh. Update compares it with the
    /// current answer.
    /// </summary>
    private bool _canTake;

    /// <summary>How often today's reward was taken: 2 after a film.</summary>
    private int _timesTaken = 1;

    private Text _chestTitle = null!, _chestHint = null!, _chestCount = null!, rewardTitle = null!, rewardDesc = null!;
    private WindowRow _chestProgress = null!;
    private Image rewardIcon = null!;
    private NewsOffer watchAdBtn = null!;
    private Button signBtn = null!, getChestBtn = null!, _done = null!;

    /// <summary>The day that can be taken now, or the last one taken.</summary>
    private int today => DailySupplies.CanTake()
        ? DailySupplies.nextDay : (DailySupplies.nextDay + Calendar.Days.Length - 1) % Calendar.Days.Length;

    public static void Show() => Open<DailySignPanel>(order: 30);

    public override void Close()
    {
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddPopup(Localizer.text("DAILY"), Width, 898, panel =>
        {
            panel.AddRect("Days", Place.AlongTop(PanelFace.RoofHeight + 32, 432, Margin, Margin), days =>
            {
                days.Add<GridLayout>(static grid => (grid.columns, grid.spacing) = (Week, new Vector2(10, 16)));
                // The cards are added with a plain Fill, as the grid gives them their size: 7
                // columns and 14 / 7 = 2 rows in the space of "Days".
                days.Add<GridLayoutSizeAdjustor>(static cells =>
                {
                    cells.adjustableX = true;
                    cells.adjustableY = true;
                    cells.columns = Week;
                    cells.rows = Shown / Week;
                });
                for (int i = 0; i < Shown; i++)
                    _cards.Add(DailySignCard.Add(days, Place.Fill(), OnCardBtn));
            });
            LayChest(panel.AddBox(Place.AlongTop(572, 132, Margin, Margin), Look.Tile).sceneObject);
            panel.AddLine(Place.AlongBottom(40, 112, Margin + 8, Margin), 16, LayReward);
            panel.AddButton("", ButtonKind.Quiet, Place.TopRight(146, 4, 64, 64), OnInfoBtn,
                static face => (face.icon, face.size) = (Icons.Info, 28));
        }, Close);
        // Comes last, since it writes to the cards and to the controls made by LayChest and
        // LayReward.
        Refresh();
    }

    /// <summary>Refreshes when a new day begins while the calendar is open.</summary>
    protected override void Update()
    {
        if (_canTake != DailySupplies.CanTake())
            Refresh();
    }

    private void LayChest(SceneObject plate)
    {
        plate.LineUp(24, left: 20, right: 24);
        plate.AddIcon(Pictures.Of(Chests.DailyChest), 116);
        (_chestTitle, _chestHint) = plate.AddNamed();
        _chestCount = plate.AddText("", Lettering.Label);
        _chestProgress = plate.AddWindows(DailySupplies.ChestDays, 0, Place.Left(0, 0, 336, 40), gap: 9);
        getChestBtn = plate.AddButton(Localizer.text("OPEN"), ButtonKind.Ordinary, Place.Left(0, 0, 300, 88), OnGetChestBtn)
            .WithKey(Key.O, PadButton.North);
    }

    private void LayReward(SceneObject line)
    {
        rewardIcon = line.AddIcon(Pictures.Coins, 112);
        (rewardTitle, rewardDesc) = line.AddNamed();
        rewardDesc.wraps = true;
        watchAdBtn = NewsOffer.Add(line, 108, PadButton.West, OnWatchAdBtn, isAfterFight: false);
        signBtn = line.AddButton(Localizer.text("DAILY_TAKE"), ButtonKind.Main, Place.Left(0, 0, 348, 108), OnGetBtn,
            static face => face.size = 32)
            .WithKey(Key.Enter, PadButton.South);
        // Shares Enter with signBtn. That works because RefreshSign never shows both.
        _done = line.AddButton(" ", ButtonKind.Ordinary, Place.Left(0, 0, 348, 108), GoOn,
            static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
    }

    private void OnCardBtn(DailySignCard card)
    {
        // Every frame is set, not just the pressed one, so the earlier selection goes out.
        foreach (var other in _cards)
            other.frame.Show(other == card);
        _selected = card;
        RefreshSign();
    }

    /// <summary>Returns to today's reward if it can be taken, and otherwise to the menu.</summary>
    private void GoOn()
    {
        // Refresh selects the next day again and clears the frames, which brings signBtn back.
        if (_canTake)
            Refresh();
        else
            Close();
    }

    private static void OnInfoBtn() =>
        MessagePopup.Offer(Localizer.text("DAILY"), Localizer.text("DAILY_INFO"), (Localizer.text("GOT_IT"), static () => { }));

    private void OnGetBtn() => Take(1);

    /// <summary>
    /// The reward is taken only in the callback of the film. Without a film RefreshSign runs, which
    /// asks HasFilm again and can hide the offer.
    /// </summary>
    private void OnWatchAdBtn() => AdsManager.inst.PlayAds(AdsPos.DoubleReward, () => Take(2), onNoAds: RefreshSign);

    private void Take(int multiplier)
    {
        // Stored before the refresh, so that RefreshSign can show the amount really received.
        _timesTaken = multiplier;
        ChestOpeningPanelHandler.Open(DailySupplies.Take(multiplier));
        // The panel may be gone once the opening screen has been asked for, and its controls can't
        // be written to then.
        if (this.IsAlive())
            Refresh();
    }

    private void OnGetChestBtn()
    {
        ChestOpeningPanelHandler.Open(DailySupplies.TakeChest());
        Refresh();
    }

    private void Refresh()
    {
        // Once today's reward is taken, nextDay has moved on and today is the day before it.
        // Adding the length before the modulo lets day 0 step back to the last day instead of to
        // -1.
        int now = today, next = DailySupplies.nextDay;
        _canTake = DailySupplies.CanTake();
        // Integer division finds the start of the two-week page: day 13 gives 0, and day 16 gives
        // 16 / 14 * 14 = 14. Each page reads 14 entries of Calendar.Days, so the calendar has to
        // consist of full pages.
        _first = now / Shown * Shown;
        for (int i = 0; i < Shown; i++)
        {
            int day = _first + i;
            _cards[i].Show(day, isSigned: day < now || day == now && !_canTake, isNext: day == next, isDue: day == next && _canTake);
            _cards[i].frame.Deselect();
        }
        // The next day is preferred, but it can lie on another page. After day 13 is taken, next
        // is 14 while the page still starts at 0, so card 13 - 0 = 13 is selected instead.
        _selected = _cards[next >= _first && next < _first + Shown ? next - _first : now - _first];

        int visits = GameData.Instance.Player.dailyChestProgress;
        bool isFull = visits == DailySupplies.ChestDays;
        _chestProgress.value = visits;
        _chestProgress.sceneObject.SetActive(!isFull);
        _chestCount.text = isFull ? "" : $"{visits} / {DailySupplies.ChestDays}";
        _chestTitle.text = Localizer.text(isFull ? "DAILY_CHEST_FULL" : "DAILY_CHEST");
        _chestHint.text = Localizer.text(isFull ? "DAILY_CHEST_FULL_HINT" : visits == DailySupplies.ChestDays - 1 ? "DAILY_CHEST_NEXT"
            : "DAILY_CHEST_HINT");
        getChestBtn.sceneObject.SetActive(isFull);
        // The chest's button is the main one only when no daily reward competes with it. Its
        // shortcut moves in the same way, from O to Enter.
        getChestBtn.Get<ButtonFace>()!.kind = _canTake ? ButtonKind.Ordinary : ButtonKind.Main;
        var open = getChestBtn.Get<Shortcut>()!;
        // Enter takes today's supplies first.
        (open.key, open.padButton) = _canTake ? (Key.O, PadButton.North) : (Key.Enter, PadButton.South);
        // Has to follow the switching of getChestBtn above, because RefreshSign reads whether that
        // button is active.
        RefreshSign();
    }

    private void RefreshSign()
    {
        var reward = Calendar.Days[_selected.day];
        bool canSign = _canTake && _selected.day == today;
        signBtn.sceneObject.SetActive(canSign);
        // While a reward can be taken, this button leads back to it from another card. Afterwards
        // it closes the panel, unless the full chest's button is there and holds Enter.
        _done.sceneObject.SetActive(_canTake ? !canSign : !getChestBtn.sceneObject.activeSelf);
        _done.Get<ButtonFace>()!.label.text = Localizer.text(_canTake ? "DAILY_TODAY" : "DONE");
        // A reward without a card gives null here, which also counts as not locked. Only a locked
        // card rules out doubling.
        watchAdBtn.sceneObject.SetActive(canSign && reward.card?.IsLocked() != true && AdsManager.HasFilm(AdsPos.DoubleReward));
        watchAdBtn.ShowGain(reward.count, reward.type switch
        {
            DailyRewardType.Coin => Icons.Coin,
            DailyRewardType.Gem => Icons.Gem,
            DailyRewardType.Chest => Icons.Box,
            _ => Icons.Cards,
        });
        // The multiplier applies only to today's reward after it was taken: a doubled one is then
        // shown twice as large. Other days and an untaken reward show the plain amount.
        var tile = RewardTile.Of(reward.ToReward(canSign || _selected.day != today ? 1 : _timesTaken));
        (rewardIcon.sprite, rewardIcon.color) = (tile.picture, tile.color ?? Color.White);
        string when = _selected.day == today && canSign ? Localizer.text("DAILY_TODAY")
            : string.Format(Localizer.text("DAILY_DAY"), _selected.day + 1);
        rewardTitle.text = string.Format(Localizer.text("NAME_AND_VALUE"), when, tile.name);
        // The remarks repeat every four days, so day 6 uses DAILY_REMARK_2. Today's taken reward
        // and future days both tell when the next day begins. The backslash keeps the colon
        // literal, where a bare one would become the culture's time separator.
        rewardDesc.text = canSign ? Localizer.text($"DAILY_REMARK_{_selected.day % 4}")
            : _selected.isSigned && _selected.day != today ? Localizer.text("DAILY_WAS_TAKEN")
            : string.Format(Localizer.text("DAILY_NEXT"), $@"{DailySupplies.nextDayBegins:HH\:mm}");
    }
}
