/*
 * Builds a popup for one chest, with its model on the left, its contents and odds beside it, and
 * at most one button in the lower right corner. Both Show methods fill the fields in the callback
 * that they pass to Open, and Lay needs them set, since it picks the texts and the button from
 * them. For a free chest, Update then keeps the countdown and the claim button in step with the
 * chest. The click handlers close the popup before they lead elsewhere.
 */
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows a chest's contents, the odds of its cards and where it is found. It can also sell the chest.</summary>
public sealed class ChestContentPopupHandler : GameScreen
{
    private TokenCurrencyChest _tokenCurrencyChest = null!;
    private FreeChest? _freechest;
    private bool IsBuyButtonVisible, _showLocationInfo;
    private Text? _countdown;
    /// <summary>
    /// The time left and the claim state that were last written to the popup. It is null until the
    /// first full pass of Update, so that pass finds a difference and writes both.
    /// </summary>
    private (long, bool)? _shown;
    private Button? ClaimButton;
    /// <summary>
    /// Stays null unless the free chest asks for a film, hence the null check in Update.
    /// </summary>
    private SceneObject? WatchAdIcon;

    private static GameData game => GameData.Instance;

    /// <summary>Shows the popup, unless the tutorial isn't completed yet.</summary>
    /// <param name="showLocationInfo">Whether to say where such chests are found, with a button that leads there.</param>
    public static void Show(TokenCurrencyChest chest, bool showBuyButton = false, bool showLocationInfo = false)
    {
        // Until the basic lessons are done the call does nothing, and the caller isn't told.
        if (game.lessons.areBasicsDone)
            Open<ChestContentPopupHandler>(order: 40,
                popup =>
                {
                    popup._tokenCurrencyChest = chest;
                    popup.IsBuyButtonVisible = showBuyButton;
                    popup._showLocationInfo = showLocationInfo;
                });
    }

    /// <summary>Shows a free chest, which can be opened from the popup. If there is none, the chest is sold.</summary>
    public static void Show(TokenCurrencyChest chest, FreeChest? freeChest)
    {
        if (game.lessons.areBasicsDone)
            Open<ChestContentPopupHandler>(order: 40,
                popup =>
                {
                    popup._tokenCurrencyChest = chest;
                    popup._freechest = freeChest;
                    // Claiming and buying exclude each other, so only a missing free chest turns
                    // the buy button on.
                    popup.IsBuyButtonVisible = freeChest == null;
                });
    }

    /// <summary>
    /// Destroys the popup instead of hiding it, so the fields set for one chest don't carry over to
    /// the next.
    /// </summary>
    public override void Close() => SceneObject.Destroy(sceneObject);

    private string title => _freechest != null ? Localizer.text("FREE_CHEST") : Localizer.textOrOwn(_tokenCurrencyChest.ChestName);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(title, 1040, 640, panel =>
    {
        var chest = _tokenCurrencyChest;
        var preview = Skills3DPreview.Add(panel, "Chest", Place.TopLeft(20, 60, 430, 514));
        preview.Show(chest, model => model.Add<Figure>(figure => figure.model = Treasure.Chest(chest.name)), 0.02f, 1.1f);

        panel.AddColumn(Place.AlongTop(104, 0, 456, 32), 18, column =>
        {
            column.AddLine(Place.AlongTop(0, 48), 20, line =>
            {
                AddCards(line);
                line.AddText(Localizer.count("XX_TOKENS", chest.TotalTokenAmount), Lettering.Label);
                line.AddText(Localizer.count("CHEST_KINDS", ChestHaul.KindsIn(chest)), Lettering.Body, color: Look.Soft);
            });
            if (chest.CoinsAmount > 0)
                column.AddLine(Place.AlongTop(0, 48), 20, line =>
                {
                    line.AddIcon(Icons.Coin.solid, 48);
                    line.AddText(Localizer.count("REWARD_COINS", chest.CoinsAmount), Lettering.Label);
                });
            AddRates(column, ChestHaul.DropRatesOf(chest));
            // The pattern tests the chance and names it in one go, so a chest with no chance of
            // this rarity gets no line.
            if (ChestHaul.ChanceOf(chest, RarityIds.GALACTIC) is > 0 and var chance)
                column.AddText(ChestHaul.TellChance(RarityIds.GALACTIC, chance), Lettering.StrongBody,
                    color: Look.Rarities[(int)RarityIds.GALACTIC]);
            // Format passes the lamp colour as {0}, so literal braces in a location text would
            // have to be doubled.
            if (_showLocationInfo && chest.LocationLockitId != "")
                column.AddParagraph(string.Format(Localizer.text(chest.LocationLockitId), Look.Lamp.ToHex()), Lettering.Small);
        });
        ShopPieces.AddMoreCards(panel, chest, Place.TopLeft(36, 108));
        // The buttons share one corner and the same keys, so only the first that applies is added:
        // claim, then buy, then go there. With both showBuyButton and showLocationInfo set, the
        // player reads the location but gets only the buy button. The way to the live events is
        // left out while they are locked.
        if (_freechest != null)
            LayClaim(panel, _freechest);
        else if (IsBuyButtonVisible)
            panel.AddPriceButton(Localizer.text("BUY_BUTTON"), Price.Gems(chest.GemsCost), Place.BottomRight(32, 32, 420, 96), OpenBought,
                ButtonKind.Main, size: 30).WithKey(Key.Enter, PadButton.South).OnPurpose();
        else if (_showLocationInfo && chest.GoToLocation != EGoToLocation.NONE
            && (chest.GoToLocation != EGoToLocation.LIVE_EVENTS || game.AreEventsUnlocked()))
            panel.AddButton(Localizer.text("CHEST_GO_THERE"), ButtonKind.Ordinary, Place.BottomRight(32, 32, 320, 88), GotoClicked)
                .WithKey(Key.Enter, PadButton.South);
    }, Close);

    /// <summary>Updates the time left, and whether a film is available.</summary>
    protected override void Update()
    {
        if (_freechest == null || _countdown == null)
            return;
        var (left, canBeClaimed) = (_freechest.GetFreeChestRemainingTime(), _freechest.canBeClaimed);
        // Update runs again and again, so the texts are formatted only when the time or the claim
        // state has changed.
        if (_shown == (left, canBeClaimed))
            return;
        _shown = (left, canBeClaimed);
        // Time left comes first, then the claim state. With 0 left and no claim possible, the text
        // says that there is no film.
        _countdown.text = left > 0 ? string.Format(Localizer.text("AVAILABLE_IN"), FreeChest.FormatCountDown(left))
            : canBeClaimed ? "" : Localizer.text("FREE_CHEST_NO_FILM");
        // The button can't be null here: LayClaim creates it right after the countdown, before
        // Update can get past its first check.
        ClaimButton!.sceneObject.SetActive(canBeClaimed);
        WatchAdIcon?.SetActive(!canBeClaimed);
    }

    private void LayClaim(SceneObject panel, FreeChest freeChest)
    {
        if (freeChest.WatchAd)
            WatchAdIcon = panel.AddIcon(Icons.Television.line, Place.BottomRight(32, 56, 40, 40), Look.Soft).sceneObject;
        // With the film icon the text starts at 84, which is the margin of 32, the icon's 40 and a
        // gap of 12.
        _countdown = panel.AddText("", Lettering.Label, Place.BottomRight(freeChest.WatchAd ? 84 : 32, 76), Look.Soft);
        _countdown.hasEvenDigits = true;
        ClaimButton = panel.AddButton(Localizer.text("SHOP_CLAIM"), ButtonKind.Main,
            Place.BottomRight(32, 32, 420, 96), ClaimButtonClicked,
            face => (face.icon, face.size) = (freeChest.WatchAd ? Icons.Television : null, 30))
            .WithKey(Key.Enter, PadButton.South);
        // Sets the first state at once. Otherwise the claim button and the icon in the same corner
        // would both stay active until the next update.
        Update();
    }

    private void ClaimButtonClicked()
    {
        Close();
        _freechest!.OnClick();
    }

    /// <summary>Adds a picture that cycles through some of the player's cards. There is always at least one.</summary>
    private static void AddCards(SceneObject line)
    {
        // Takes the first five unlocked cards, or fewer if there aren't as many. The first one is
        // also the picture shown at the start, so the array must not be empty.
        Sprite[] cards = [.. Skill.All.Values.Where(static card => !card.IsLocked()).Take(5).Select(Pictures.Of)];
        line.AddIcon(cards[0], 48).sceneObject
            .Add<RandomSpritePicker>(picker =>
            {
                picker.sprites = cards;
                picker.minWaitTime = 0.9f;
                picker.maxWaitTime = 1.6f;
            });
    }

    /// <param name="rates">The odds of common, rare and epic cards in per cent.</param>
    private static void AddRates(SceneObject column, int[]? rates)
    {
        if (rates == null)
            return;
        column.AddText(Localizer.text("CHEST_CHANCES"), Lettering.StrongSmall, color: Look.Soft);
        // The index doubles as the rarity, so the rates must follow the order of RarityIds:
        // rates[1] belongs to (RarityIds)1.
        for (int rarity = 0; rarity < rates.Length; rarity++)
            AddRate(column, (RarityIds)rarity, rates[rarity]);
    }

    /// <summary>
    /// The rate is in per cent, but the bar takes a share: 25 fills it to 0.25 and is written as
    /// 25.
    /// </summary>
    private static void AddRate(SceneObject column, RarityIds rarity, int rate) => column.AddLine(Place.AlongTop(0, 32), 16, line =>
    {
        var color = Look.Rarities[(int)rarity];
        line.AddText(RarityConfig.getSpecs(rarity)!.getRarityString(), Lettering.StrongBody, color: color).WithWidth(134);
        line.AddBar(rate / 100f, color, Place.Left(0, 0, 0, 20)).Grow();
        line.AddText(string.Format(Localizer.text("PERCENT"), rate), Lettering.StrongBody).WithWidth(64).align = TextAlign.Right;
    });

    private void OpenBought()
    {
        Close();
        // Passes on the same GemsCost that the button showed, so the haul records what this chest
        // cost.
        ChestOpeningPanelHandler.Open([_tokenCurrencyChest], gemsPaid: _tokenCurrencyChest.GemsCost);
    }

    /// <summary>
    /// Any target but the shop and the live events leads to the main panel. NONE doesn't get here,
    /// since Lay adds no button for it. Without a menu the popup just closes.
    /// </summary>
    private void GotoClicked()
    {
        var menu = MenuStateManager.Instance;
        Close();
        if (_tokenCurrencyChest.GoToLocation == EGoToLocation.SHOP)
            menu?.Show<ShopPanelHandler>();
        else if (_tokenCurrencyChest.GoToLocation == EGoToLocation.LIVE_EVENTS)
            menu?.Show<LiveEventsPanel>();
        else
            menu?.Show(menu.mainPanel);
    }
}
