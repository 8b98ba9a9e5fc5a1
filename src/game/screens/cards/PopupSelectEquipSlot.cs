/*
 * Builds a popup with three pocket buttons around the gear and the callback that Show hands over.
 * A click or a shortcut on a pocket ends in equipSkill, which changes the loadout, asks for a
 * save, closes the popup and then calls back. Close alone leaves the loadout as it is and calls
 * nobody.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Asks which pocket a piece of gear goes into. It replaces the gear in that pocket.</summary>
public sealed class PopupSelectEquipSlot : GameScreen
{
    private const float Width = 864, Height = 560;

    /// <summary>
    /// Show has to set this before the layout is built, as Lay and equipSkill read it without a
    /// null check.
    /// </summary>
    private Skill _gear = null!;
    private Action? SkillEquipped;

    private static GameData game => GameData.Instance;

    public static void Show(Skill gear, Action onEquipped) =>
        Open<PopupSelectEquipSlot>(order: 40, popup => (popup._gear, popup.SkillEquipped) = (gear, onEquipped));

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) =>
        canvas.AddPopup(string.Format(Localizer.text("GEAR_CARRY_TITLE"), _gear.GetName()), Width, Height, panel =>
    {
        panel.AddIcon(Pictures.Of(_gear), Place.TopLeft(24, 88, 112, 112)).sceneObject.Add<Swing>(static swing => swing.ahead = 3);
        panel.AddText(Localizer.text("GEAR_WHICH_POCKET"), Lettering.Label, Place.TopLeft(152, 124));
        panel.AddText(Localizer.text("EQUIP_GEAR_DESCRIPTION"), Lettering.Body, Place.TopLeft(152, 164), Look.Soft);
        var pockets = new Button[3];
        var line = panel.AddLine(Place.AlongBottom(32, 312, 32, 32), 16);
        for (int i = 0; i < pockets.Length; i++)
            pockets[i] = AddPocket(line, i).Grow();
        // Enter chooses an empty pocket, or else the one with the weakest card.
        var usual = pockets.Index().MinBy(static pocket =>
            InPocket(pocket.Index) is { } carried ? game.cards.LevelOf(carried.Id) : -1).Item.sceneObject;
        // An empty pocket counts as -1, and MinBy keeps the first of equals: level 3, empty, empty
        // give 3, -1, -1, so Enter goes to the second pocket.
        usual.Add<Shortcut>(static enter => (enter.key, enter.padButton) = (Key.Enter, PadButton.South));
        usual.AddKeyCap(Key.Enter, Place.TopRight(16, 16), PadButton.South, color: Look.Bone);
    }, Close);

    /// <summary>
    /// Null means an empty pocket to the callers, so an id without specs counts as empty too.
    /// </summary>
    private static Skill? InPocket(int slot) => EquipmentConfig.getSpecs(game.Player.equippedActiveSkills[slot])?.Skill;

    private Button AddPocket(SceneObject line, int slot)
    {
        var inside = InPocket(slot);
        var button = line.AddButton("", ButtonKind.Ordinary, Place.Left(0, 0, 0, 312), () => equipSkill(slot));
        // Relies on consecutive digit keys: slot 0 gives Digit1 and slot 2 gives Digit3.
        var key = (Key)((int)Key.Digit1 + slot);
        button.sceneObject.Add<Shortcut>(shortcut => shortcut.key = key);
        button.sceneObject.AddKeyCap(key, Place.TopLeft(16, 16), color: Look.Bone);
        if (inside != null)
            button.sceneObject.AddIcon(Pictures.Of(inside),
                Place.Top(0, 40, 192, 192)).sceneObject.Add<Swing>(static swing =>
                {
                    swing.degrees = 9;
                    swing.seconds = 0.8f;
                });
        button.sceneObject.AddText(inside?.GetName() ?? Localizer.text("GEAR_EMPTY"),
            new Lettering(26, FontWeight.Bold), Place.Bottom(0, 46));
        return button;
    }

    private void equipSkill(int slot)
    {
        game.loadout.Equip(slot, EquipmentPanelHandler.IdOf(_gear));
        // Has to follow Equip, or the save would lack the new gear.
        game.savePlayerData(isSync: true);
        AudioManager.Instance?.playSound(SoundIds.SOUND_ITEM_COLLECT);
        Close();
        // Comes last, so the callback finds the loadout already changed.
        SkillEquipped?.Invoke();
    }
}
