using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A free chest: it gets ready with time, and opens for a film. Whoever can't wait pays a few gems.</summary>
public sealed class FreeChest : ChestTile
{
    public int SlotIndex;

    protected override bool isNews => isLit;

    /// <summary>None before it was first seen.</summary>
    public DisableableButton? button { get; private set; }

    protected override TokenCurrencyChest ChestConfig => Chests.FreeChest;
    protected override string title => SlotIndex == 0 ? base.title : Localizer.text("FREE_CHEST_SECOND");
    protected override Color light => ShopPieces.Warm;
    protected override bool isLit => FreeChests.IsReady(SlotIndex);

    private static bool hasFilm => AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.FreeChest);

    protected override void LayButton(SceneObject house) => button =
        isLit ? house.AddButton(Localizer.text("CHEST_OPEN"), ButtonKind.Main, ButtonPlace, Watch, static face => face.icon = Icons.Video)
        : house.AddPriceButton(Localizer.text("SHOP_NOW"), Price.Gems(ChestConfig.GemsCost), ButtonPlace, () => openChest(ChestConfig.GemsCost));

    protected override void Tick()
    {
        long left = Math.Max(0, FreeChests.all[SlotIndex].GetRemainingTime());
        if (left > 0)
        {
            note.text = $"{Localizer.text("AVAILABLE_IN")} {Utils.timeInSecondsToHMS(left, skipZeroHour: false)}";
            return;
        }
        if (button!.Get<ButtonFace>()!.price != "")
        {
            onChange(); // it has just become ready
            return;
        }
        note.text = Localizer.text(hasFilm ? "READY_!" : "FREE_CHEST_NO_FILM");
        button.SetState(hasFilm);
        button.sceneObject.GetOrAdd<KxQOVButton>().buttonSuffix = hasFilm ? "SHOP_AVAILABLE_NOW" : "";
    }

    protected override void OpenChestContentPopup() => ChestContentPopupHandler.Show(ChestConfig);

    private void Watch() => AdsManager.inst.PlayAds(AdsPos.FreeChest, () =>
    {
        GameData.Instance.RecordPotencialRewardedVideo();
        GameData.Instance.RecordRewardedVideoWatch();
        openChest(0);
    });

    private void openChest(int gems)
    {
        FreeChests.Take(SlotIndex);
        ChestOpeningPanelHandler.Open([ChestConfig], gemsPaid: gems);
        onChange();
    }
}
