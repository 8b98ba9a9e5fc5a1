using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A button above the map's main button that claims all reached ranks. It is lit while nothing more valuable calls.</summary>
public sealed class RankClaimButton : Component
{
    /// <summary>Called when all ranks are claimed.</summary>
    public Action done = null!;

    private DisableableButton _button = null!;
    private ButtonFace _face = null!;

    /// <summary>How many ranks the button offers.</summary>
    private int _shown;

    protected override void Awake()
    {
        _button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), () => RankUpPanelHandler.Show(done),
            static face => (face.icon, face.size) = (Icons.Star, 24)).WithKey(Key.R, PadButton.West);
        _face = _button.Get<ButtonFace>()!;
        _button.sceneObject.SetActive(false);
    }

    /// <summary>Hides the button if a rank unlocks the next mission, since the main button claims it then.</summary>
    protected override void Update()
    {
        int waiting = RanksProgressionPanelHandler.unclaimedRanks is > 0 and var unclaimed && GalaxyMapPanel.rankToClaim == null
            ? unclaimed : 0;
        _face.ink = Attention.IsFirst(this) ? Look.Lamp : null;
        if (waiting == _shown)
            return;
        _shown = waiting;
        _button.sceneObject.SetActive(waiting > 0);
        _face.label.text = waiting > 0 ? RankLadder.TellUnclaimed() : " ";
        Attention.Ask(this, waiting > 0 ? Calling.Ranks : Calling.Nothing);
    }

    protected override void OnDisable()
    {
        Attention.Drop(this);
        _shown = -1; // it asks again when the map is back
    }
}
