using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A free chest: it gets ready with time, and opens for a film. Whoever can't wait pays a few gems.</summary>
public sealed class FreeChest : ChestTile
{
    public int SlotIndex;

    private bool _isAsking, _isWaiting;

    protected override bool isNews => IsFree(SlotIndex);

    /// <summary>None before it was first seen.</summary>
    public DisableableButton? button { get; private set; }

    /// <summary>A film opens it, unless the publisher is generous.</summary>
    public bool WatchAd => TakesFilm(SlotIndex);

    /// <summary>One only has to take it, or to watch a film for it.</summary>
    public static bool IsFree(int slot) => FreeChests.IsReady(slot) && !IsForGems(slot) && (TangleAdsPlayer.isOn || !TakesFilm(slot));

    private static bool TakesFilm(int slot) => SWRVE.GetResourceAttribute("FreeChests", $"WatchAd{slot + 1}", true);

    /// <summary>Ready, and there is a film if it takes one.</summary>
    public bool canBeClaimed => isLit && (!WatchAd || hasFilm);

    /// <summary>It waits for a film, and the player wants none.</summary>
    private bool isSwitchedOff => WatchAd && !TangleAdsPlayer.isOn;

    /// <summary>In seconds.</summary>
    public long GetFreeChestRemainingTime() => Math.Max(0, FreeChests.all[SlotIndex].GetRemainingTime());

    /// <summary>Whoever pays for things gets the second one for gems alone.</summary>
    private static bool IsForGems(int slot) => slot == 1 && GameData.Instance.IsRewardedVideoDisabledForGems(price);

    private bool ByGems => IsForGems(SlotIndex);

    protected override TokenCurrencyChest ChestConfig => config;
    protected override Color light => ShopPieces.Warm;
    protected override bool isLit => FreeChests.IsReady(SlotIndex) || ByGems;
    protected override string contents => $"{base.contents} {ByGems}";

    private static TokenCurrencyChest config => ShopOffersManager.GetChest(0);
    private static int price => config.GemsCost;

    private static bool hasFilm => AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.FreeChest);

    /// <summary>Opens it, if the publisher agrees that it is ready.</summary>
    public void OnClick()
    {
        if (_isAsking)
            return;
        if (isSwitchedOff)
        {
            SettingsScreenHandler.ShowPlayer();
            return;
        }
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
                openChest(0);
        }
    }

    protected override void LayButton(SceneObject house) => button =
        ByGems ? house.AddButton("", ButtonKind.Ordinary, ButtonPlace, openChestByGems, face => face.ShowPrice(Price.Gems(price)))
        : house.AddButton(Localizer.text("CHEST_OPEN"), ButtonKind.Main, ButtonPlace, OnClick, face => face.icon = WatchAd ? Icons.Video : null);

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
            note.text = string.Format(Localizer.text("AVAILABLE_IN"), Utils.timeInSecondsToHMS(left, skipZeroHour: false));
            button!.SetState(button.Get<ButtonFace>()!.price != "");
            return;
        }
        if (wasWaiting)
        {
            onChange(); // it has just become ready
            return;
        }
        note.text = Localizer.text(canBeClaimed ? "READY_!" : isSwitchedOff ? "FILMS_ARE_OFF" : "FREE_CHEST_NO_FILM");
        var face = button!.Get<ButtonFace>()!;
        face.label.text = Localizer.text(isSwitchedOff ? "SETTINGS" : "CHEST_OPEN");
        (face.kind, face.icon) = (isSwitchedOff ? ButtonKind.Ordinary : ButtonKind.Main, WatchAd && !isSwitchedOff ? Icons.Video : null);
        button.SetState(canBeClaimed || isSwitchedOff);
        button.sceneObject.GetOrAdd<KxQOVButton>().buttonSuffix = canBeClaimed ? "SHOP_AVAILABLE_NOW" : "";
    }

    protected override void OpenChestContentPopup() => ChestContentPopupHandler.Show(ChestConfig, ByGems ? null : this);

    /// <summary>It is bought where one sees what is in it.</summary>
    private void openChestByGems()
    {
        if (Price.Gems(price) is { canBePaid: false } gems)
            GameData.Instance.notEnoughGemsForPurchase(gems.missing);
        else
            OpenChestContentPopup();
    }

    private void OpenForFilm()
    {
        GameData.Instance.RecordPotencialRewardedVideo();
        GameData.Instance.RecordRewardedVideoWatch();
        openChest(0);
    }

    private void openChest(int gems)
    {
        FreeChests.Take(SlotIndex);
        ChestOpeningPanelHandler.Open([ChestConfig], gemsPaid: gems);
        onChange();
    }
}
