using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>After a mission there may be one chest more, for a film or for gems.</summary>
public sealed partial class ChestOpeningPanelHandler
{
    private const float SecondsBetweenLooks = 0.25f;

    private Button DoubleChestButton = null!, DoubleChestButtonByGems = null!;
    private bool doubleRewardClicked, _isOffered, _doubleChestPotencialStatusUpdated;
    private SceneObject _gems = null!;
    private Price _gemsPrice;
    private float _nextLook;

    /// <summary>What was refunded is the player's before the film, the chest after it.</summary>
    public void AnotherChestClicked()
    {
        if (!hasFilm)
        {
            DoubleChestButton.sceneObject.SetActive(false);
            return;
        }
        TakeOffer();
        AdsManager.inst.PlayAds(AdsPos.ExtraChest, () =>
        {
            OpenAgain();
            GameData.Instance.RecordRewardedVideoWatch();
        });
    }

    public void AnotherChestClickedByGems()
    {
        Debug.LogRoutine($"AnotherChestClickedByGems {GameData.Instance.getGems()} {_gemsPrice.amount}");
        if (!_gemsPrice.TryPay())
            return;
        Debug.LogRoutine("AnotherChestClickedByGems");
        TakeOffer();
        OpenAgain();
        _gems.Get<CurrencyDisplayHandler>()!.Leave();
    }

    private static bool hasFilm => AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.ExtraChest);

    private void LayExtraChest(SceneObject canvas)
    {
        _gemsPrice = Price.Gems(SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "anotherChestGemsCost", 1));
        DoubleChestButton = canvas.AddButton(Localizer.text("CHEST_ANOTHER"), ButtonKind.Ordinary, Place.BottomLeft(32, 32, 330, 112), AnotherChestClicked,
            static face => (face.icon, face.size) = (Icons.Video, 26));
        _gems = CurrencyDisplayHandler.AddGems(canvas);
        DoubleChestButtonByGems = canvas.AddButton(" ", ButtonKind.Ordinary, Place.BottomLeft(370, 32, 330, 112), AnotherChestClickedByGems, face =>
        {
            face.size = 26;
            face.ShowPrice(_gemsPrice);
        });
    }

    private void HideExtraChest()
    {
        _isOffered = false;
        DoubleChestButton.sceneObject.SetActive(false);
        DoubleChestButtonByGems.sceneObject.SetActive(false);
        _gems.SetActive(false);
    }

    private void OfferExtraChest()
    {
        _isOffered = GameData.Instance.isTutorialCompleted() && Scenes.active.name == SceneNames.Game && !doubleRewardClicked && !SkipDoubleChestButtonOnce;
        _nextLook = 0;
        UpdateExtraChest();
    }

    /// <summary>Films come and go. Gems do it for whoever pays for things, or for all.</summary>
    private void UpdateExtraChest()
    {
        if (!_isOffered || Time.realNow < _nextLook)
            return;
        _nextLook = Time.realNow + SecondsBetweenLooks;
        bool isForGems = GameData.Instance.IsRewardedVideoDisabledForGems(_gemsPrice.amount);
        bool hasFilm = ChestOpeningPanelHandler.hasFilm, canPay = isForGems || _gemsPrice.canBePaid;
        Debug.LogRoutine($"updateAnotherChestButton {!isForGems} {hasFilm}");
        if (DoubleChestButton.sceneObject.activeSelf == hasFilm && DoubleChestButtonByGems.sceneObject.activeSelf == canPay)
            return;
        DoubleChestButton.sceneObject.SetActive(hasFilm);
        DoubleChestButtonByGems.sceneObject.SetActive(canPay);
        _gems.SetActive(canPay);
        DoubleChestButtonByGems.Get<ButtonFace>()!.label.text = Localizer.text(hasFilm ? "OR" : "CHEST_ANOTHER");
        ((RectTransform)DoubleChestButtonByGems.transform).Set(hasFilm ? Place.BottomLeft(370, 32, 150, 112) : Place.BottomLeft(32, 32, 400, 112));
        if (isForGems || !hasFilm || _doubleChestPotencialStatusUpdated)
            return;
        _doubleChestPotencialStatusUpdated = true;
        GameData.Instance.RecordPotencialRewardedVideo();
    }

    /// <summary>There is one such chest. What was refunded is refunded once more.</summary>
    private void TakeOffer()
    {
        doubleRewardClicked = true;
        HideExtraChest();
        haul.GrantRefunds();
    }

    /// <summary>The same chest with new cards.</summary>
    private void OpenAgain()
    {
        Close();
        Open();
    }
}
