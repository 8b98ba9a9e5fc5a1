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
        _isLargeChosen = League.largeChests > 0;
        Refresh();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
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
        _nextCount = Time.realNow + Chance.Sparkle.Range(0.5f, 3.5f);
        if (_timeLeft.IsAlive() && KeyChest.chestsLeft is { } left)
            _timeLeft.text = Write(left);
    }

    private static string Write(int chestsLeft) =>
        string.Format(Localizer.text("KEY_CHESTS_LEFT"), $"<color=#FF0000>{Utils.FormatCount(chestsLeft)}</color>",
            Utils.FormatCount(KeyChest.InAWeek));

    private void Refresh()
    {
        if (_isLargeChosen ? League.largeChests == 0 : League.mediumChests == 0)
            _isLargeChosen = League.largeChests > 0;
        SceneObject.Destroy(_houses);
        _houses = sceneObject.AddRect("Houses", Place.Fill(), all =>
        {
            all.AddHouse(Localizer.text("LEAGUE_CHESTS"), Place.Top(-Width / 2 - 20, Top, Width, Height), AddLeague,
                note: waiting > 0 ? string.Format(Localizer.text("CHESTS_TO_OPEN"), waiting) : "");
            all.AddHouse($"{Localizer.text("LE_CHEST_POPUP_NAME")} - {Localizer.text("LEVEL_PREFIX")} {KeyChest.level + 1}",
                Place.Top(Width / 2 + 20, Top, Width, Height), AddKeyChest,
                note: string.Format(Localizer.text("KEYS_ANEW"),
                    EventTexts.Write(LiveEventsController.Instance!.GetRemainingTimeOfCurrentEvent())));
        });
        ShowButton();
    }

    private void ShowButton()
    {
        _open.sceneObject.SetActive(waiting > 0 || KeyChest.isReady);
        _open.Get<ButtonFace>()!.label.text = Localizer.text(waiting == 0 ? "OPEN_KEY_CHEST" : _isLargeChosen ? "OPEN_LARGE_CHEST"
            : "OPEN_MEDIUM_CHEST");
        _open.SetState(!_isAsking);
    }

    private void AddLeague(SceneObject house)
    {
        AddChest(house, 0, Chests.LargeChest, League.largeChests, "CHEST_FOR_THREE", isLarge: true);
        AddChest(house, 1, Chests.MediumChest, League.mediumChests, "CHEST_FOR_FIFTEEN", isLarge: false);
        house.AddText(EventTexts.LastWeek() is { Length: > 0 } last ? last : Localizer.text("LEAGUE_NO_LAST_WEEK"), Lettering.StrongBody,
            Place.TopLeft(36, 584, Width - 72));
        house.AddText(Localizer.text(waiting > 0 ? "CHESTS_WAIT" : "CHESTS_COME"),
            Lettering.Body, Place.TopLeft(36, 626, Width - 72), Look.Soft);
    }

    /// <summary>Adds a league chest. A click selects it if it can be opened, and otherwise shows its contents.</summary>
    private void AddChest(SceneObject house, int index, TokenCurrencyChest chest, int count, string fromId, bool isLarge)
    {
        bool isChosen = waiting > 0 && _isLargeChosen == isLarge;
        var tile = house.AddReward(Place.TopLeft(32 + index * 396, 88, 372, 448), Pictures.Of(chest), Localizer.text(chest.ChestName),
            Localizer.text(fromId), isChosen ? Look.Face : null, tint: Color.White.WithAlpha(count > 0 ? 1 : 0.45f));
        tile.AddSelectionCircle(Place.Fill(-10, -10, -10, -10)).Show(isChosen);
        if (count > 1)
            tile.AddTag($"×{count}", Place.TopRight(16, 16), Look.Bone, 30);
        if (count > 0)
            tile.transform[0].sceneObject.Add<Rattle>(rattle => rattle.ahead = index);
        tile.Get<Image>()!.takesPointer = true;
        tile.MakeButton(() =>
        {
            if (count == 0 || isChosen)
            {
                ChestContentPopupHandler.Show(League.ToChest(LeagueRules.ChestOf(isLarge, League.division)));
                return;
            }
            _isLargeChosen = isLarge;
            Refresh();
        });
    }

    private void AddKeyChest(SceneObject house)
    {
        var chest = KeyChest.contents;
        var window = house.AddRect("Chest", Place.TopLeft(32, 76, 272, 244));
        var picture = window.AddIcon(Pictures.KeyChest, Place.Center(-4, 0, 280, 280));
        ShopPieces.MakeDoor(window, static () => ChestContentPopupHandler.Show(KeyChest.contents));
        if (KeyChest.isReady)
            picture.sceneObject.Add<Rattle>(static rattle => rattle.ahead = 2);
        house.AddText(KeyChest.isReady ? Localizer.text("KEYS_ALL") : string.Format(Localizer.text("KEYS_MISSING"), KeyChest.keysToGo),
            Lettering.Title, Place.TopLeft(320, 168, Width - 352));
        string contents = string.Format(Localizer.text("CHEST_HOLDS"), Localizer.count("XX_TOKENS", chest.TotalTokenAmount),
            Localizer.count("REWARD_COINS", chest.CoinsAmount));
        house.AddText(contents, Lettering.Body, Place.TopLeft(320, 216, Width - 352), Look.Soft);
        house.AddText(string.Format(Localizer.text("KEYS_NEXT"),
            KeyChest.Kinds.Max(static kind => KeyChest.Required(kind, KeyChest.level + 1))),
            Lettering.Body, Place.TopLeft(320, 250, Width - 352), Look.Soft);
        house.AddText(Localizer.text("KEYS_WHY"), Lettering.Body, Place.TopLeft(320, 284, Width - 352), Look.Soft);
        if (KeyChest.chestsLeft is { } left)
            _timeLeft = house.AddText(Write(left), Lettering.Body, Place.TopLeft(320, 316, Width - 352), Look.Soft);
        var tournaments = LiveEventsController.Instance!.GetTournaments();
        for (int i = 0; i < KeyChest.Kinds.Count; i++)
        {
            int held = GameData.Instance.purse.KeysOf(KeyChest.Kinds[i]).amount, required = KeyChest.Required(KeyChest.Kinds[i]);
            var tournament = tournaments[i];
            var tile = house.AddBox(Place.TopLeft(32 + i * 261, 338, 246, 306), Look.Tile, 12).sceneObject;
            tile.AddIcon(Pictures.Key(i), Place.Top(0, 8, 160, 160));
            if (required > 0)
            {
                tile.AddWindows(required, Math.Min(held, required), Place.Top(0, 176, 188, 26), Look.Well, required > 8 ? 3 : 7);
                tile.AddText($"{held} / {required}", Lettering.StrongBody, Place.Top(0, 228), held >= required ? Look.Lamp : Look.Bone);
            }
            tile.AddText(EventTexts.NameOf(tournament.gameMode), Lettering.Body.At(22), Place.Top(0, 266), Look.Soft);
            ShopPieces.MakeDoor(tile, () => Open<LiveEventPopup>(order: 40, popup => popup.tournament = tournament));
        }
    }

    private void OpenChosen()
    {
        if (waiting == 0)
        {
            if (KeyChest.Unlock() is { } filled)
                Show(filled);
            return;
        }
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
        if (contents == null)
            whenDone();
        else
            Show(League.ToChest(contents), whenDone);
    });

    private static void Show(TokenCurrencyChest chest, Action? whenDone = null)
    {
        ChestOpeningPanelHandler.OpenLate([chest], League.Ask + whenDone);
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }
}
