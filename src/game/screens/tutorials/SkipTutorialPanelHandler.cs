namespace Grimsquad.Screens;

/// <summary>
/// Asks whether to start the lessons or to skip them, if remote configuration wants it. Players without coins get some for starting.
/// </summary>
public sealed class SkipTutorialPanelHandler : GameScreen
{
    private const float Width = 760, Height = 320;

    private TutorialBasicGameplay _tutorialBasicGameplay = null!;
    private int _scAmount;

    private static GameData game => GameData.Instance;

    public void SetTutorialBasicGameplayReference(TutorialBasicGameplay tutorial) => _tutorialBasicGameplay = tutorial;

    /// <summary>The back key does nothing: the player has to choose.</summary>
    public override void Back() { }

    public void ContinueClicked()
    {
        if (_scAmount > 0 && game.purse.coins.amount == 0)
            game.recordCollectible(GameCurrency.COINS, _scAmount, CoinsSources.TUTORIAL_CONTINUE);
        _tutorialBasicGameplay.ContinueTutorial();
        Close();
    }

    public void SkipClicked()
    {
        _tutorialBasicGameplay.SkipTutorial();
        Close();
    }

    protected override void Lay(SceneObject canvas)
    {
        _scAmount = SWRVE.GetResourceAttribute("SkipTutorial", "SkipTutorialSCAmount", 100);
        var popup = canvas.AddPopup(Localizer.text("TUTORIAL_OFFER"), Width, Height, panel =>
        {
            if (_scAmount > 0)
                panel.AddAmount(Icons.Coin, $"+{_scAmount}", Place.TopRight(32, 110));
            panel.AddButton(Localizer.text("CONTINUE"), ButtonKind.Main, Place.BottomRight(32, 32, 340, 80), ContinueClicked)
                .WithKey(Key.Enter, PadButton.South);
            panel.AddButton(Localizer.text("TUTORIAL_SKIP"), ButtonKind.Ordinary, Place.BottomLeft(32, 32, 340, 80), SkipClicked);
        });
        popup.close.sceneObject.SetActive(false);
    }
}
