using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Leads from any page of the menu to the next mission, or back to the fight for which the player changes something. It is hidden where the
/// page has a main button of its own.
/// </summary>
public sealed class MissionButton : Component
{
    public const float Width = 400;

    /// <summary>The money at its right, whose width changes.</summary>
    public MoneyBar moneyBar = null!;

    private DisableableButton _button = null!;
    private ButtonFace _face = null!;
    private Action _go = null!;

    /// <summary>The panel, the progress in ranks, and the prepared fight for which the button was last updated.</summary>
    private (MenuPanel? panel, (int reached, int claimed, int cards) progress, string fight) _shownFor;

    private static MenuStateManager menu => MenuStateManager.Instance!;

    protected override void Awake()
    {
        _button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.Fill(), () => _go(),
            static face => face.size = 24).WithKey(Key.Enter, PadButton.South).OnPurpose();
        _button.isNoStart = true; // the arrow keys begin on the page
        _face = _button.Get<ButtonFace>()!;
        _button.sceneObject.SetActive(false);
    }

    protected override void LateUpdate()
    {
        var panel = MenuPanelsManager.inst?.currentActivePanel is { hasMainButton: false } shown ? shown : null;
        moneyBar.PutBeside(sceneObject);
        string fight = menu.preparedFight;
        var wanted = (panel, RankLadder.progress, fight);
        if (wanted == _shownFor)
            return;
        _shownFor = wanted;
        _button.sceneObject.SetActive(panel != null);
        if (panel != null)
            (_face.label.text, _face.icon, _go) = fight != "" ? (fight, Icons.Back, menu.ReturnToFight) : GalaxyMapPanel.nextStep;
    }
}
