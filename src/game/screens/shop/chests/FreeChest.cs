using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A free chest that gets ready with time and opens for a film. Paying players get the second one for gems instead.</summary>
public sealed class FreeChest : ChestTile
{
    public int SlotIndex;

    private bool _isAsking, _isWaiting;

    private static GameData game => GameData.Instance;

    protected override bool isNews => IsFree(SlotIndex);

    /// <summary>The button that opens the chest; null before the house is built.</summary>
    public DisableableButton? button { get; private set; }

    /// <summary>Whether the chest opens for a film. The first ones are free, and settings can make others so.</summary>
    public bool WatchAd => TakesFilm(SlotIndex);

    /// <summary>Whether the chest can be had now, at most for a film.</summary>
    public static bool IsFree(int slot) => FreeChests.IsReady(slot) && !IsForGems(slot) && (hasFilm || !TakesFilm(slot));

    /// <summary>Whether the chest can be had now without a film.</summary>
    public static bool IsGift(int slot) => IsFree(slot) && !TakesFilm(slot);

    private static bool TakesFilm(int slot) =>
        AdsManager.areOffered() && SWRVE.GetResourceAttribute("FreeChests", $"WatchAd{slot + 1}", true);

    /// <summary>Whether the chest is ready, and a film is available if it needs one.</summary>
    public bool canBeClaimed => isLit && (!WatchAd || hasFilm);

    public long GetFreeChestRemainingTime() => Math.Max(0, FreeChests.all[SlotIndex].GetRemainingTime());

    /// <summary>Formats seconds as "01:02:05".</summary>
    public static string FormatCountDown(long seconds) => $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";

    /// <summary>Whether the chest is sold for gems: the second one is, to paying players.</summary>
    private static bool IsForGems(int slot) => slot == 1 && game.IsRewardedVideoDisabledForGems(price);

    private bool ByGems => IsForGems(SlotIndex);

    protected override TokenCurrencyChest ChestConfig => config;
    protected override Color light => ShopPieces.Warm;
    protected override bool isLit => FreeChests.IsReady(SlotIndex) || ByGems;
    protected override string contents => $"{base.contents} {ByGems} {WatchAd}";

    private static TokenCurrencyChest config => ShopOffersManager.GetChest(0);
    private static int price => config.GemsCost;

    private static bool hasFilm => AdsManager.HasFilm(AdsPos.FreeChest);

    /// <summary>Opens the chest if the publisher confirms that it is ready.</summary>
    public void OnClick()
    {
        if (_isAsking)
            return;
        _isAsking = true;
        FreeChests.Ask(() => GoOn(isAllowed: true), onRefused: () => GoOn(isAllowed: false));

        void GoOn(bool isAllowed)
        {
            _isAsking = false;
            if (!this.IsAlive() || !sceneObject.activeInHierarchy)
                return;
            if (!isAllowed || !canBeClaimed)
                onChange();
            else if (WatchAd)
                AdsManager.inst.PlayAds(AdsPos.FreeChest, OpenForFilm);
            else
                openChest();
        }
    }

    protected override void LayButton(SceneObject house) => button =
        ByGems ? house.AddButton("", ButtonKind.Ordinary, ButtonPlace, openChestByGems, face => face.ShowPrice(Price.Gems(price)))
        : house.AddButton(Localizer.text("CHEST_OPEN"), WatchAd ? ButtonKind.Ordinary : ButtonKind.Main,
            ButtonPlace, OnClick, face => face.icon = WatchAd ? Icons.Television : null);

    protected override void Tick()
    {
        if (ByGems)
        {
            note.text = "";
            return;
        }
        bool wasWaiting = _isWaiting;
        long left = GetFreeChestRemainingTime();
        _isWaiting = left > 0;
        if (_isWaiting)
        {
            note.text = string.Format(Localizer.text("AVAILABLE_IN"), FormatCountDown(left));
            button!.SetState(false);
            return;
        }
        if (wasWaiting)
        {
            onChange(); // it has just become ready
            return;
        }
        note.text = Localizer.text(canBeClaimed ? "READY_!" : "FREE_CHEST_NO_FILM");
        button!.SetState(canBeClaimed);
        button.sceneObject.GetOrAdd<KxQOVButton>().buttonSuffix = canBeClaimed ? "SHOP_AVAILABLE_NOW" : "";
    }

    protected override void OpenChestContentPopup() => ChestContentPopupHandler.Show(ChestConfig, ByGems ? null : this);

    /// <summary>Opens the popup with the chest's contents, where it can be bought.</summary>
    private void openChestByGems()
    {
        if (Price.Gems(price) is { canBePaid: false } gems)
            game.notEnoughGemsForPurchase(gems.missing);
        else
            OpenChestContentPopup();
    }

    private void OpenForFilm()
    {
        game.purchases.NoteOfferedFilm();
        game.purchases.NoteWatchedFilm();
        openChest();
    }

    private void openChest()
    {
        FreeChests.Take(SlotIndex);
        ChestOpeningPanelHandler.Open([ChestConfig]);
        onChange();
    }
}
