using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Tells what a chest holds, how rare its cards are and where it is found, and sells it where that is offered.</summary>
public sealed class ChestContentPopupHandler : GameScreen
{
    private const float Width = 1040, Height = 640, Middle = 456;

    private TokenCurrencyChest _tokenCurrencyChest = null!;
    private FreeChest? _freechest;
    private bool IsBuyButtonVisible, _showLocationInfo;
    private Text? _countdown;
    private (long, bool)? _shown;
    private Button? ClaimButton;
    private SceneObject? WatchAdIcon;

    /// <summary>Shows it, unless the player is still in his first lessons.</summary>
    /// <param name="showLocationInfo">Tells where such chests are found, and leads there.</param>
    public static void Show(TokenCurrencyChest chest, bool showBuyButton = false, bool showLocationInfo = false)
    {
        if (GameData.Instance.isTutorialCompleted())
            Open<ChestContentPopupHandler>(order: 40, popup => (popup._tokenCurrencyChest, popup.IsBuyButtonVisible, popup._showLocationInfo) = (chest, showBuyButton, showLocationInfo));
    }

    /// <summary>Shows what a free chest holds, and gives it from there. None is given for one that is only sold.</summary>
    public static void Show(TokenCurrencyChest chest, FreeChest? freeChest)
    {
        if (GameData.Instance.isTutorialCompleted())
            Open<ChestContentPopupHandler>(order: 40, popup => (popup._tokenCurrencyChest, popup._freechest, popup.IsBuyButtonVisible) = (chest, freeChest, freeChest == null));
    }

    /// <summary>In whole per cent; the best cards are a surprise and count for nothing.</summary>
    public static (int common, int rare, int epic) DropRatesOf(TokenCurrencyChest chest)
    {
        float sum = chest.CommonTokenFrequency + chest.RareTokenFrequency + chest.EpicTokenFrequency;
        if (sum <= 0)
            return default;
        int common = (int)MathF.Round(chest.CommonTokenFrequency * 100 / sum), rare = (int)MathF.Round(chest.RareTokenFrequency * 100 / sum);
        return (common, rare, 100 - common - rare);
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(_freechest != null ? Localizer.text("FREE_CHEST") : Localizer.textOrOwn(_tokenCurrencyChest.ChestName), Width, Height, panel =>
    {
        var chest = _tokenCurrencyChest;
        var preview = Skills3DPreview.Add(panel, "Chest", Place.TopLeft(20, 60, 430, 514));
        preview.Show(chest, model => model.Add<Figure>(figure => figure.model = Treasure.Chest(chest.name)), 0.02f, 1.1f);

        AddCards(panel);
        AddContent(panel, 104, null, Localizer.count("XX_TOKENS", chest.TotalTokenAmount));
        if (chest.CoinsAmount > 0)
            AddContent(panel, 168, Icons.Coin, Localizer.count("REWARD_COINS", chest.CoinsAmount));
        var rates = DropRatesOf(chest);
        AddRate(panel, 0, rates.common);
        AddRate(panel, 1, rates.rare);
        AddRate(panel, 2, rates.epic);
        bool leadsOn = _showLocationInfo;
        if (leadsOn && chest.LocationLockitId != "")
            panel.AddText(string.Format(Localizer.text(chest.LocationLockitId), Look.Lamp.ToHex()), Lettering.Small, Place.TopLeft(Middle, 440), Look.Soft);
        ShopPieces.AddMoreCards(panel, chest, Place.TopLeft(36, 108));
        if (_freechest != null)
            LayClaim(panel, _freechest);
        else if (IsBuyButtonVisible)
            panel.AddPriceButton(Localizer.text("BUY_BUTTON"), Price.Gems(chest.GemsCost), Place.BottomRight(32, 32, 420, 96), OpenBought, ButtonKind.Main, size: 30).WithKey(Key.Enter, PadButton.South);
        else if (leadsOn && chest.GoToLocation != EGoToLocation.NONE && (chest.GoToLocation != EGoToLocation.LIVE_EVENTS || GameData.Instance.AreEventsUnlocked()))
            panel.AddButton(Localizer.text("CHEST_GO_THERE"), ButtonKind.Ordinary, Place.BottomRight(32, 32, 320, 88), GotoClicked).WithKey(Key.Enter, PadButton.South);
    }, Close);

    /// <summary>Time goes on, and films come and go.</summary>
    protected override void Update()
    {
        if (_freechest == null || _countdown == null)
            return;
        var (left, canBeClaimed) = (_freechest.GetFreeChestRemainingTime(), _freechest.canBeClaimed);
        if (_shown == (left, canBeClaimed))
            return;
        _shown = (left, canBeClaimed);
        _countdown.text = left > 0 ? string.Format(Localizer.text("AVAILABLE_IN"), Utils.timeInSecondsToHMS(left, skipZeroHour: false)) : canBeClaimed ? "" : Localizer.text("FREE_CHEST_NO_FILM");
        ClaimButton!.sceneObject.SetActive(canBeClaimed);
        WatchAdIcon?.SetActive(!canBeClaimed);
    }

    private void LayClaim(SceneObject panel, FreeChest freeChest)
    {
        if (freeChest.WatchAd)
            WatchAdIcon = panel.AddIcon(Icons.Video.line, Place.BottomRight(32, 56, 40, 40), Look.Soft).sceneObject;
        _countdown = panel.AddText("", Lettering.Label, Place.BottomRight(freeChest.WatchAd ? 84 : 32, 76), Look.Soft);
        _countdown.hasEvenDigits = true;
        ClaimButton = panel.AddButton(Localizer.text("SHOP_CLAIM"), ButtonKind.Main, Place.BottomRight(32, 32, 420, 96), ClaimButtonClicked, face => (face.icon, face.size) = (freeChest.WatchAd ? Icons.Video : null, 30))
            .WithKey(Key.Enter, PadButton.South);
        Update();
    }

    private void ClaimButtonClicked()
    {
        Close();
        _freechest!.OnClick();
    }

    /// <summary>One after the other, some of those that may be in it. Whoever plays has at least one.</summary>
    private static void AddCards(SceneObject panel)
    {
        Sprite[] cards = [.. Skill.All.Values.Where(static card => !card.IsLocked()).Take(5).Select(Pictures.Of)];
        panel.AddIcon(cards[0], Place.TopLeft(Middle, 104, 48, 48)).sceneObject
            .Add<RandomSpritePicker>(picker => (picker.sprites, picker.minWaitTime, picker.maxWaitTime) = (cards, 0.9f, 1.6f));
    }

    private static void AddContent(SceneObject panel, float y, Sign? sign, string text)
    {
        if (sign != null)
            panel.AddIcon(sign.solid, Place.TopLeft(Middle, y, 48, 48));
        panel.AddText(text, Lettering.Label, Place.TopLeft(Middle + 68, y + 24));
    }

    private static void AddRate(SceneObject panel, int rarity, int rate)
    {
        float y = 256 + rarity * 56;
        panel.AddText(RarityConfig.getSpecs((RarityIds)rarity)!.getRarityString(), Lettering.StrongBody, Place.TopLeft(Middle, y + 20), Look.Rarities[rarity]);
        panel.AddBar(rate / 100f, Look.Rarities[rarity], Place.TopLeft(Middle + 150, y + 10, 290, 20));
        panel.AddText(string.Format(Localizer.text("PERCENT"), rate), Lettering.StrongBody, Place.TopRight(32, y + 20));
    }

    private void OpenBought()
    {
        Close();
        ChestOpeningPanelHandler.Open([_tokenCurrencyChest], gemsPaid: _tokenCurrencyChest.GemsCost);
    }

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
