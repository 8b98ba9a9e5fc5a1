using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Stands over the map's main button while a rank that was reached waits to be claimed, and unpacks all of them on the spot.</summary>
public sealed class RankClaimButton : Component
{
    /// <summary>Runs when all are unpacked.</summary>
    public Action done = null!;

    private DisableableButton _button = null!;
    private int _shown;

    protected override void Awake()
    {
        _button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), () => RankUpPanelHandler.Show(done), static face => (face.icon, face.size, face.ink) = (Icons.Star, 24, Look.Lamp)).WithKey(Key.R, PadButton.West);
        _button.sceneObject.SetActive(false);
    }

    /// <summary>Where a rank opens the way to the next mission, the main button says so itself.</summary>
    protected override void Update()
    {
        int waiting = RankLadder.hasUnclaimed && GalaxyMapPanel.rankToClaim == null ? GameData.Instance.getPlayerProgressionClaimedLevelNumber() + 1 : 0;
        if (waiting == _shown)
            return;
        _shown = waiting;
        _button.sceneObject.SetActive(waiting > 0);
        _button.Get<ButtonFace>()!.label.text = string.Format(Localizer.text("RANK_CLAIM"), waiting);
    }
}
