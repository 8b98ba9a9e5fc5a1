/*
 * Shows two houses side by side, league chests on the left and the key chest on the right, with
 * one button that opens whatever is due. Refresh destroys and rebuilds both houses whenever the
 * league changes, an event starts or another chest is selected, and then ShowButton sets the
 * button. League chests go first: the button turns to the key chest only when none are waiting.
 * Opening a league chest goes through a callback, and _isAsking blocks the button until it
 * arrives. Every opened chest passes through the private Show.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The live events' chests: those earned by places in the league, and the one that three kinds of keys open.</summary>
public sealed class EventChestsScreen : GameScreen
{
    private const float Width = 832, Height = 676, Top = 176;

    private SceneObject? _houses;
    private Text? _timeLeft;
    private DisableableButton _open = null!;
    /// <summary>
    /// _isLargeChosen tells which league chest the button opens, and matters only while chests are
    /// waiting. _isAsking is true from a request for a chest until its answer.
    /// </summary>
    private bool _isLargeChosen, _isAsking;
    private float _nextCount;

    private static int waiting => League.largeChests + League.mediumChests;

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddRect<Facade>("Facade", Place.Fill(), static wall => (wall.middle, wall.light) = (520, 0.75f));
        canvas.AddText(Localizer.text("EVENT_CHESTS"), Lettering.Screen, Place.Top(0, 92));
        canvas.AddButton(Localizer.text("BACK"), ButtonKind.Quiet, Place.BottomLeft(84, 48, 240, 108),
            Close, static face => face.icon = Icons.Back)
            .WithKey(Key.Escape, PadButton.East);
        _open = canvas.AddButton(" ", ButtonKind.Main, Place.BottomRight(100, 48, 520, 108), OpenChosen, static face => face.size = 34)
            .WithKey(Key.Enter, PadButton.South);
        // The large chest is preselected if there is one. This and _open have to be set before
        // Refresh, which uses both.
        _isLargeChosen = League.largeChests > 0;
        Refresh();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Both subscriptions are undone in OnDisable. Otherwise the events would go on calling
        // Refresh on a screen that is no longer in use.
        League.changed += Refresh;
        LiveEventsController.Instance?.onEventStartedAction += Refresh;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        League.changed -= Refresh;
        LiveEventsController.Instance?.onEventStartedAction -= Refresh;
    }

    protected override void Update()
    {
        if (Time.realNow < _nextCount)
            return;
        // The count is rewritten at random intervals of 0.5 to 3.5 seconds in real time, so it
        // changes irregularly instead of at a fixed beat.
        _nextCount = Time.realNow + Chance.Sparkle.Range(0.5f, 3.5f);
        // The text is part of the houses, so a rebuild destroys it, and a new one is made only if
        // chestsLeft has a value. Until then the field can point to a destroyed text, which the
        // check catches.
        if (_timeLeft.IsAlive() && KeyChest.chestsLeft is { } left)
            _timeLeft.text = Write(left);
    }

    private static string Write(int chestsLeft) =>
        string.Format(Localizer.text("KEY_CHESTS_LEFT"), $"<color=#FF0000>{Utils.FormatCount(chestsLeft)}</color>",
            Utils.FormatCount(KeyChest.InAWeek));

    private void Refresh()
    {
        // Moves the selection when the chosen kind has run out. With large chosen, none left and
        // two medium ones waiting, it becomes medium. With none of either it becomes false, which
        // has no effect while nothing waits.
        if (_isLargeChosen ? League.largeChests == 0 : League.mediumChests == 0)
            _isLargeChosen = League.largeChests > 0;
        SceneObject.Destroy(_houses);
        // Each house is half its width plus 20 from the middle, 436 to either side, which leaves a
        // gap of 40. The click handlers inside hold the counts of this build, so a change needs
        // new houses.
        _houses = sceneObject.AddRect("Houses", Place.Fill(), all =>
        {
            all.AddHouse(Localizer.text("LEAGUE_CHESTS"), Place.Top(-Width / 2 - 20, Top, Width, Height), AddLeague,
                note: waiting > 0 ? string.Format(Localizer.text("CHESTS_TO_OPEN"), waiting) : "");
            all.AddHouse($"{Localizer.text("LE_CHEST_POPUP_NAME")} - {Localizer.text("LEVEL_PREFIX")} {KeyChest.level + 1}",
                Place.Top(Width / 2 + 20, Top, Width, Height), AddKeyChest,
                note: KeyChest.level == 0 ? "" : string.Format(Localizer.text("KEYS_ANEW"),
                    EventTexts.Write(LiveEventsController.Instance!.GetRemainingTimeOfCurrentEvent())));
        });
        ShowButton();
    }

    private void ShowButton()
    {
        // Hidden if there is neither a league chest nor a complete set of keys.
        _open.sceneObject.SetActive(waiting > 0 || KeyChest.isReady);
        _open.Get<ButtonFace>()!.label.text = Localizer.text(waiting == 0 ? "OPEN_KEY_CHEST" : _isLargeChosen ? "OPEN_LARGE_CHEST"
            : "OPEN_MEDIUM_CHEST");
        // Also runs from Refresh, so a rebuild during a request doesn't enable the button again.
        _open.SetState(!_isAsking);
    }

    private void AddLeague(SceneObject house)
    {
        var column = house.AddColumn(Place.Fill(32, PanelFace.LowRoof + 32, 32, 0), 14).sceneObject;
        var chests = column.AddLine(Place.AlongTop(0, 0), 24);
        AddChest(chests, 0, Chests.LargeChest, League.largeChests, "CHEST_FOR_THREE", isLarge: true);
        AddChest(chests, 1, Chests.MediumChest, League.mediumChests, "CHEST_FOR_FIFTEEN", isLarge: false);
        string goal = EventTexts.TellNextGoal();
        // Chests may have waited since an earlier week.
        column.AddText(waiting > 0 && League.last.place is > 0 and var place && place <= League.lastChestPlace ? EventTexts.LastWeek()
            : goal != "" ? goal : EventTexts.Standing(), Lettering.StrongBody);
        // Last week's result is told only if its place was good enough for a chest. Otherwise the
        // next goal is shown, or the current standing if there is no goal.
        column.AddText(Localizer.text(waiting > 0 ? "CHESTS_WAIT" : "CHESTS_COME"), Lettering.Body, color: Look.Soft);
    }

    /// <summary>Adds a league chest. A click selects it if it can be opened, and otherwise shows its contents.</summary>
    private void AddChest(SceneObject line, int index, TokenCurrencyChest chest, int count, string fromId, bool isLarge)
    {
        // With no chests waiting neither tile is chosen, whatever _isLargeChosen holds.
        bool isChosen = waiting > 0 && _isLargeChosen == isLarge;
        var tile = line.AddReward(Place.Left(0, 0, 0, 448), Pictures.Of(chest), Localizer.text(chest.ChestName),
            Localizer.text(fromId), isChosen ? Look.Face : null, tint: Color.White.WithAlpha(count > 0 ? 1 : 0.45f)).Grow();
        tile.AddSelectionCircle(Place.Fill(-10, -10, -10, -10)).Show(isChosen);
        if (count > 1)
            tile.AddTag($"{count}", Place.TopRight(16, 16), Look.Bone, 30);
        // The first child of the tile is the one that rattles, so this depends on what AddReward
        // puts first. The league chests pass 0 and 1 as ahead, and the key chest passes 2.
        if (count > 0)
            tile.transform[0].sceneObject.Add<Rattle>(rattle => rattle.ahead = index);
        tile.Get<Image>()!.takesPointer = true;
        tile.MakeButton(() =>
        {
            // A click on the chosen chest also shows its contents, so a second click on an
            // openable chest doesn't open it. That is left to the button.
            if (count == 0 || isChosen)
            {
                ChestContentPopupHandler.Show(League.ToChest(LeagueRules.ChestOf(isLarge)));
                return;
            }
            _isLargeChosen = isLarge;
            Refresh();
        });
    }

    private void AddKeyChest(SceneObject house)
    {
        var column = house.AddColumn(Place.Fill(32, PanelFace.LowRoof + 20, 32, 0), 16).sceneObject;
        var line = column.AddLine(Place.AlongTop(0, 0), 16);
        var window = line.AddRect("Chest", Place.Left(0, 0, 272, 244));
        var picture = window.AddIcon(Pictures.KeyChest, Place.Center(-4, 0, 280, 280));
        ShopPieces.MakeDoor(window, static () => ChestContentPopupHandler.Show(KeyChest.contents));
        if (KeyChest.isReady)
            picture.sceneObject.Add<Rattle>(static rattle => rattle.ahead = 2);
        var texts = line.AddColumn(Place.Left(0, 0), 4).Grow().sceneObject;
        texts.AddText(KeyChest.isReady ? EventTexts.TellKeyChests() : string.Format(Localizer.text("KEYS_MISSING"), KeyChest.keysToGo),
            Lettering.Title);
        AddAbout(string.Format(Localizer.text("CHEST_HOLDS"), Localizer.count("XX_TOKENS", KeyChest.contents.TotalTokenAmount),
            Localizer.count("REWARD_COINS", KeyChest.contents.CoinsAmount)));
        // Kinds can need different numbers of keys, so the highest requirement of the next level
        // is named.
        AddAbout(string.Format(Localizer.text("KEYS_NEXT"),
            KeyChest.Kinds.Max(static kind => KeyChest.Required(kind, KeyChest.level + 1))));
        AddAbout(Localizer.text("KEYS_WHY"));
        // Kept in the field so that Update can rewrite the number without a rebuild.
        if (KeyChest.chestsLeft is { } left)
            _timeLeft = AddAbout(Write(left));
        var keys = column.AddLine(Place.AlongTop(0, 0), 15);
        for (int i = 0; i < KeyChest.Kinds.Count; i++)
            AddKeys(keys, i);

        Text AddAbout(string text) => texts.AddText(text, Lettering.Body, color: Look.Soft);
    }

    /// <summary>Adds the number of keys of a kind. A click shows the tournament that gives them.</summary>
    private static void AddKeys(SceneObject line, int index)
    {
        int held = GameData.Instance.purse.KeysOf(KeyChest.Kinds[index]).amount, required = KeyChest.Required(KeyChest.Kinds[index]);
        // One index serves for the kind of key, its picture and its tournament, so all three have
        // to be in the same order.
        var tournament = LiveEventsController.Instance!.GetTournaments()[index];
        var tile = line.AddBox(Place.Left(0, 0, 0, 306), Look.Tile, 12).Grow().sceneObject;
        var column = tile.AddColumn(Place.Fill(24, 0, 24, 8), 8).sceneObject;
        column.AddIcon(Pictures.Key(index), Place.Top(0, 0, 160, 160));
        if (required > 0)
        {
            // Windows stop at the requirement while the text doesn't: with 5 keys of 3, three
            // windows are lit and the text says 5/3. More than 8 windows stand closer together. A
            // requirement of 0 adds neither.
            column.AddWindows(required, Math.Min(held, required), Place.AlongTop(0, 26), Look.Well, required > 8 ? 3 : 7);
            column.AddText($"{held}/{required}", Lettering.StrongBody, Place.AlongTop(0, 0), held >= required ? Look.Lamp : Look.Bone);
        }
        column.AddText(EventTexts.NameOf(tournament.gameMode), Lettering.Body.At(22), Place.AlongTop(0, 0), Look.Soft);
        ShopPieces.MakeDoor(tile, () => Open<LiveEventPopup>(order: 40, popup => popup.tournament = tournament));
    }

    private void OpenChosen()
    {
        if (waiting == 0)
        {
            // Unlock can return null, and then nothing happens.
            if (KeyChest.Unlock() is { } filled)
                Show(filled);
            return;
        }
        // Set before the request, so the button is already disabled if the answer comes at once.
        _isAsking = true;
        ShowButton();
        League.TakeChest(_isLargeChosen, contents =>
        {
            if (!this.IsAlive())
            {
                // The player has left the screen, but still gets the chest.
                if (contents != null)
                    Show(League.ToChest(contents));
                return;
            }
            _isAsking = false;
            // No contents means that the request failed. The button is enabled again below, so the
            // player can retry.
            if (contents == null)
                Toast.Refuse(Localizer.text("CHEST_UNREACHABLE"));
            else
                Show(League.ToChest(contents));
            ShowButton();
        });
    }

    /// <summary>Opens a league chest that was requested before the game was closed.</summary>
    public static void OpenDue(Action whenDone) => League.TakeChest(isLarge: false, contents =>
    {
        // whenDone runs on both ways: at once if there is no chest, and otherwise after the chest
        // was opened.
        if (contents == null)
            whenDone();
        else
            Show(League.ToChest(contents), whenDone);
    });

    private static void Show(TokenCurrencyChest chest, Action? whenDone = null)
    {
        // The two actions are joined, so League.Ask runs first and whenDone after it. A null
        // whenDone leaves just League.Ask.
        ChestOpeningPanelHandler.OpenLate([chest], League.Ask + whenDone);
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }
}
