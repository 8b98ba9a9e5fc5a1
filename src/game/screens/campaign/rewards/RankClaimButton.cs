using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A button above the map's main button that claims all reached ranks.</summary>
public sealed class RankClaimButton : Component
{
    /// <summary>Called when all ranks are claimed.</summary>
    public Action done = null!;

    private DisableableButton _button = null!;
    private int _shown;

    protected override void Awake()
    {
        _button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), () => RankUpPanelHandler.Show(done),
            static face => (face.icon, face.size, face.ink) = (Icons.Star, 24, Look.Lamp)).WithKey(Key.R, PadButton.West);
        _button.sceneObject.SetActive(false);
    }

    /// <summary>Hides the button if a rank unlocks the next mission, since the main button claims it then.</summary>
    protected override void Update()
    {
        int waiting = RankLadder.hasUnclaimed && GalaxyMapPanel.rankToClaim == null
            ? GameData.Instance.getPlayerProgressionClaimedLevelNumber() + 1 : 0;
        if (waiting == _shown)
            return;
        _shown = waiting;
        _button.sceneObject.SetActive(waiting > 0);
        _button.Get<ButtonFace>()!.label.text = string.Format(Localizer.text("RANK_CLAIM"), waiting);
    }
}
