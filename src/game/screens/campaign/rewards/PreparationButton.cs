using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A button above the map's main button, with what the player can do before the next mission: claim all reached ranks, else the rewards of
/// challenges, else the next upgrade. For rewards it is lit while nothing more valuable calls.
/// </summary>
public sealed class PreparationButton : Component
{
    private DisableableButton _claim = null!, _upgrade = null!;
    private ButtonFace _claimFace = null!, _upgradeFace = null!;

    /// <summary>The player's ranks for which the button was last updated.</summary>
    private (int reached, int claimed) _shownFor;

    private bool _offersRanks;

    /// <summary>The card that the button upgrades or, if it is new, shows.</summary>
    private Skill? _card;

    /// <summary>The coins for which the card was chosen; -1 if it must be chosen again.</summary>
    private int _coins;

    private static GameData game => GameData.Instance;

    protected override void Awake()
    {
        _claim = Add(Key.R, PadButton.West, Claim);
        _upgrade = Add(Key.U, PadButton.West, TakeUpgrade);
        (_claimFace, _upgradeFace) = (_claim.Get<ButtonFace>()!, _upgrade.Get<ButtonFace>()!);
    }

    protected override void OnEnable()
    {
        (_coins, _shownFor) = (-1, default);
        game.events.PassChanged += ShowRewardsAgain;
        game.cards.Added += ChooseCardAgain;
        game.cards.Bought += ChooseCardAgain;
    }

    protected override void Update()
    {
        ShowRewards();
        if (_coins == game.purse.coins.amount)
            return;
        _coins = game.purse.coins.amount;
        _card = NextUpgrade.Find();
        if (_card != null)
            NextUpgrade.Name(_upgradeFace, _card);
    }

    protected override void LateUpdate() =>
        _upgrade.sceneObject.SetActive(_card != null && !RankLadder.hasUnclaimed && !_claim.sceneObject.activeSelf);

    protected override void OnDisable()
    {
        Attention.Drop(this);
        if (GameData.Find() is not { } game)
            return;
        game.events.PassChanged -= ShowRewardsAgain;
        game.cards.Added -= ChooseCardAgain;
        game.cards.Bought -= ChooseCardAgain;
    }

    /// <summary>Offers no ranks that come before the next mission, since the main button claims them.</summary>
    private void ShowRewards()
    {
        _claimFace.ink = Attention.IsFirst(this) ? Look.Lamp : null;
        var ranks = (game.Player.level, game.Player.progressionClaimedRankNumber);
        if (ranks == _shownFor)
            return;
        _shownFor = ranks;
        _offersRanks = RankLadder.hasUnclaimed && !GalaxyMapPanel.ranksComeFirst;
        string offer = _offersRanks ? RankLadder.TellUnclaimed() : ChallengesPanelHandler.FindBest() is { } reward
            ? string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("PASS_DONE"), reward.GetName()) : "";
        _claim.sceneObject.SetActive(offer != "");
        _claimFace.label.text = offer == "" ? " " : offer;
        Attention.Ask(this, offer != "" ? Calling.Ranks : Calling.Nothing);
    }

    private void Claim()
    {
        if (_offersRanks)
            RankUpPanelHandler.Show();
        else
            MenuStateManager.Instance!.ShowChallenges();
    }

    private void TakeUpgrade()
    {
        if (NextUpgrade.IsNews(_card!))
            NextUpgrade.Show(_card!);
        else if (NextUpgrade.Buy(_card!, _upgrade) is > 0 and var experience)
            XpToTopbarTransportHandler.AnimateXp((RectTransform)_upgrade.transform, experience);
    }

    private void ShowRewardsAgain() => _shownFor = default;
    private void ChooseCardAgain() => _coins = -1;

    private DisableableButton Add(Key key, PadButton padButton, Action press)
    {
        var button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), press,
            static face => (face.icon, face.size) = (Icons.Star, 24)).WithKey(key, padButton);
        button.sceneObject.SetActive(false);
        return button;
    }
}
