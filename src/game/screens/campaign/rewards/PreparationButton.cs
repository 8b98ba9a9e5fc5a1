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

    /// <summary>How many ranks the button offers.</summary>
    private int _ranks;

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
        _ranks = _coins = -1;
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

    protected override void LateUpdate() => _upgrade.sceneObject.SetActive(_card != null && _ranks == 0);

    protected override void OnDisable()
    {
        Attention.Drop(this);
        GameData.Find()?.cards.Added -= ChooseCardAgain;
    }

    /// <summary>Offers no ranks if one unlocks the next mission, since the main button claims them then.</summary>
    private void ShowRanks()
    {
        int waiting = GalaxyMapPanel.rankToClaim == null ? RanksProgressionPanelHandler.unclaimedRanks : 0;
        _claimFace.ink = Attention.IsFirst(this) ? Look.Lamp : null;
        if (waiting == _ranks)
            return;
        _ranks = waiting;
        _claim.sceneObject.SetActive(waiting > 0);
        _claimFace.label.text = waiting > 0 ? RankLadder.TellUnclaimed() : " ";
        Attention.Ask(this, waiting > 0 ? Calling.Ranks : Calling.Nothing);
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
