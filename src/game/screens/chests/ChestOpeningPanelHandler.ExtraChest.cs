using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Offers the same chest once more after a mission, for a film or for gems.</summary>
public sealed partial class ChestOpeningPanelHandler
{
    private const float CheckSeconds = 0.25f;

    private NewsOffer DoubleChestButton = null!;
    private Button DoubleChestButtonByGems = null!;
    private bool doubleRewardClicked, _isOffered, _doubleChestPotencialStatusUpdated;
    private SceneObject _gems = null!;
    private Price _gemsPrice;
    private float _nextCheck;

    /// <summary>Opens the extra chest after a film, and grants the refunds once more.</summary>
    public void AnotherChestClicked()
    {
        if (!hasFilm)
        {
            DoubleChestButton.sceneObject.SetActive(false);
            return;
        }
        CityNews.Play(AdsPos.ExtraChest, () =>
        {
            TakeOffer();
            OpenAgain(_haul);
            game.purchases.NoteWatchedFilm();
        });
    }

    public void AnotherChestClickedByGems()
    {
        Debug.LogInfo($"AnotherChestClickedByGems {game.purse.gems.amount} {_gemsPrice.amount}");
        if (!_gemsPrice.TryPay())
            return;
        Debug.LogInfo("AnotherChestClickedByGems");
        TakeOffer();
        OpenAgain(_haul);
        _gems.Get<CurrencyDisplayHandler>()!.Leave();
    }

    private static bool hasFilm => CityNews.HasFilm(AdsPos.ExtraChest);

    private void LayExtraChest(SceneObject canvas)
    {
        _gemsPrice = Price.Gems(SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "anotherChestGemsCost", 1));
        var buttons = canvas.AddLine(Place.BottomLeft(32, 32, 0, 96), 16);
        DoubleChestButton = NewsOffer.Add(buttons, 96, PadButton.North, AnotherChestClicked);
        _gems = CurrencyDisplayHandler.AddGems(canvas);
        DoubleChestButtonByGems = buttons.AddButton(Localizer.text("CHEST_ANOTHER"), ButtonKind.Ordinary, Place.Left(0, 0, 400, 96),
            AnotherChestClickedByGems, face =>
            {
                face.size = 24;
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
        _isOffered = game.lessons.areBasicsDone && Scenes.active.name == SceneNames.Game && !doubleRewardClicked
            && !SkipDoubleChestButtonOnce;
        _nextCheck = 0;
        DoubleChestButton.ShowGain(_haul.usualCards, Icons.Cards);
        UpdateExtraChest();
    }

    /// <summary>
    /// Updates the buttons, since a film may become available. Gems are for players whom the publisher wants to pay instead of watching.
    /// </summary>
    private void UpdateExtraChest()
    {
        if (!_isOffered || Time.realNow < _nextCheck)
            return;
        _nextCheck = Time.realNow + CheckSeconds;
        bool isForGems = game.IsRewardedVideoDisabledForGems(_gemsPrice.amount);
        bool hasFilm = ChestOpeningPanelHandler.hasFilm;
        Debug.LogInfo($"updateAnotherChestButton {!isForGems} {hasFilm}");
        if (DoubleChestButton.sceneObject.activeSelf == hasFilm && DoubleChestButtonByGems.sceneObject.activeSelf == isForGems)
            return;
        DoubleChestButton.sceneObject.SetActive(hasFilm);
        DoubleChestButtonByGems.sceneObject.SetActive(isForGems);
        _gems.SetActive(isForGems);
        if (isForGems || !hasFilm || _doubleChestPotencialStatusUpdated)
            return;
        _doubleChestPotencialStatusUpdated = true;
        game.purchases.NoteOfferedFilm();
    }

    /// <summary>Uses up the offer and grants the refunds once more.</summary>
    private void TakeOffer()
    {
        doubleRewardClicked = true;
        HideExtraChest();
        _haul.GrantRefunds();
    }

    /// <summary>Opens the same chest again with new cards.</summary>
    private void OpenAgain(ChestHaul last)
    {
        Close();
        Open(ChestHaul.Fill([last.chest], last.gemsPaid, last.mostTokens));
        TapToOpenClicked(); // others may have waited before it
    }
}
