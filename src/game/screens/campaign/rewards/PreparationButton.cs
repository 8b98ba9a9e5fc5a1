using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A button above the map's main button that claims all reached ranks, or else leads to the rewards of challenges. It is lit while nothing
/// more valuable calls.
/// </summary>
public sealed class PreparationButton : Component
{
    private DisableableButton _claim = null!;
    private ButtonFace _claimFace = null!;

    /// <summary>The progress for which the button was last updated.</summary>
    private (int reached, int claimed, int cards) _shownFor;

    private bool _offersRanks;

    private static GameData game => GameData.Instance;

    protected override void Awake()
    {
        _claim = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), Claim,
            static face => (face.icon, face.size) = (Icons.Star, 24)).WithKey(Key.R, PadButton.West);
        _claimFace = _claim.Get<ButtonFace>()!;
    }

    protected override void OnEnable()
    {
        _shownFor = default;
        game.events.PassChanged += ShowRewardsAgain;
    }

    protected override void OnDisable()
    {
        Attention.Drop(this);
        GameData.Find()?.events.PassChanged -= ShowRewardsAgain;
    }

    /// <summary>Offers no ranks that come before the next mission, since the main button claims them.</summary>
    protected override void Update()
    {
        _claimFace.ink = Attention.IsFirst(this) ? Look.Lamp : null;
        if (RankLadder.progress == _shownFor)
            return;
        _shownFor = RankLadder.progress;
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

    private void ShowRewardsAgain() => _shownFor = default;
}
