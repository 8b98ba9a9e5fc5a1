using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A button above the map's main button, with what the player can do before the next mission: claim all reached ranks, or else the next
/// upgrade. For ranks it is lit while nothing more valuable calls.
/// </summary>
public sealed class PreparationButton : Component
{
    /// <summary>Called when all ranks are claimed.</summary>
    public Action done = null!;

    private DisableableButton _claim = null!, _upgrade = null!;
    private ButtonFace _claimFace = null!, _upgradeFace = null!;

    /// <summary>The player's ranks for which the button was last updated.</summary>
    private (int reached, int claimed) _shownFor;

    /// <summary>The card that the button offers to upgrade.</summary>
    private Skill? _card;

    /// <summary>The coins for which the card was chosen; -1 if it must be chosen again.</summary>
    private int _coins;

    private static GameData game => GameData.Instance;

    protected override void Awake()
    {
        _claim = Add(Key.R, PadButton.West, () => RankUpPanelHandler.Show(done));
        _upgrade = Add(Key.U, PadButton.West, () => NextUpgrade.Show(_card!));
        (_claimFace, _upgradeFace) = (_claim.Get<ButtonFace>()!, _upgrade.Get<ButtonFace>()!);
    }

    protected override void OnEnable()
    {
        (_coins, _shownFor) = (-1, default);
        game.cards.Added += ChooseCardAgain;
    }

    protected override void Update()
    {
        ShowRanks();
        if (_coins == game.purse.coins.amount)
            return;
        _coins = game.purse.coins.amount;
        _card = NextUpgrade.Find();
        if (_card != null)
            NextUpgrade.Name(_upgradeFace, _card);
    }

    protected override void LateUpdate() => _upgrade.sceneObject.SetActive(_card != null && !RankLadder.hasUnclaimed);

    protected override void OnDisable()
    {
        Attention.Drop(this);
        GameData.Find()?.cards.Added -= ChooseCardAgain;
    }

    /// <summary>Offers no ranks that come before the next mission, since the main button claims them.</summary>
    private void ShowRanks()
    {
        _claimFace.ink = Attention.IsFirst(this) ? Look.Lamp : null;
        var ranks = (game.Player.level, game.Player.progressionClaimedRankNumber);
        if (ranks == _shownFor)
            return;
        _shownFor = ranks;
        bool offersRanks = RankLadder.hasUnclaimed && !GalaxyMapPanel.ranksComeFirst;
        _claim.sceneObject.SetActive(offersRanks);
        _claimFace.label.text = offersRanks ? RankLadder.TellUnclaimed() : " ";
        Attention.Ask(this, offersRanks ? Calling.Ranks : Calling.Nothing);
    }

    private void ChooseCardAgain() => _coins = -1;

    private DisableableButton Add(Key key, PadButton padButton, Action press)
    {
        var button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), press,
            static face => (face.icon, face.size) = (Icons.Star, 24)).WithKey(key, padButton);
        button.sceneObject.SetActive(false);
        return button;
    }
}
