/*
 * Extends the shared card panel with three pockets that mirror the player's equipped gear. Lay
 * builds the pockets and one help box that they share; RefreshUse updates the pockets along with
 * the use button. Use doesn't equip anything itself but opens a popup to choose the pocket, which
 * gets refresh as its callback. Pocket i stands for entry i of equippedActiveSkills throughout.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The gear's panel, with the three pockets.</summary>
public sealed class EquipmentPanelHandler : SkillsPanelHandler
{
    private readonly List<EquipSlotButton> _pockets = [];
    private HelpBoxActivator _help = null!;

    /// <summary>The column of pockets, for lessons.</summary>
    internal SceneObject pockets { get; private set; } = null!;

    private Text _helpText = null!;

    private static GameData game => GameData.Instance;

    public override string nameId => "CATEGORY_GEAR";
    public override IconSet icon => Icons.Pack;
    public override Unlock? unlock => Unlock.Gear;
    public override Calling calling => Calling.GearUpgrade;
    protected override string titleId => "CATEGORY_GEAR";
    protected override string countId => "GEAR_COUNT";
    protected override float cardWidth => 186;
    protected override float cardStep => 213;
    protected override float stageLeft => 470;

    protected override IEnumerable<Skill> getOrderedSkills() =>
        Skill.All.Values.Where(Holds).OrderBy(static card => card.GetRequiredRankNumber());

    protected override bool Holds(Skill card) => card.Category == SkillCategory.ActiveSkill;

    private static bool isSkillEquipped(Skill card) => game.loadout.SlotOf(IdOf(card)) >= 0;

    /// <summary>
    /// Slots count from 0 but pockets from 1, so gear in slot 0 shows "1". A negative slot means
    /// that the card isn't carried, and gives an empty text.
    /// </summary>
    protected override string UseOf(Skill card) =>
        game.loadout.SlotOf(IdOf(card)) is >= 0 and var pocket ? NumberToStringPool.Get[pocket + 1] : "";

    protected override void RefreshUse(DisableableButton button, ButtonFace face)
    {
        bool isCarried = isSkillEquipped(selectedSkill);
        button.SetState(!isCarried);
        face.label.text = Localizer.text(isCarried ? "GEAR_CARRIED" : "GEAR_CARRY");
        // Needs an equipped entry for each pocket, even an empty one.
        for (int i = 0; i < _pockets.Count; i++)
            _pockets[i].Show(game.Player.equippedActiveSkills[i]);
    }

    protected override void Use()
    {
        TutorialMinefieldEquip.NoteUse();
        PopupSelectEquipSlot.Show(selectedSkill, refresh);
    }

    protected override void startContextualTutorial()
    {
        if (!TutorialMinefieldEquip.isDueForBuyer || MenuTutorial.isRunning)
            return;
        // Set before the start, so that the tutorial finds it already true. If the tutorial isn't
        // running afterwards, the flag is cleared again.
        TutorialMinefieldEquip.IsInsideGearsPanel = true;
        MenuTutorial.Start<TutorialMinefieldEquip>();
        TutorialMinefieldEquip.IsInsideGearsPanel &= MenuTutorial.isRunning;
    }

    protected override void Lay(SceneObject panel)
    {
        base.Lay(panel);
        details.useButton.WithKey(Key.C, PadButton.North);
        details.useButton.Get<ButtonFace>()!.icon = Icons.Pack;
        pockets = panel.AddColumn(Sinking(Place.TopLeft(Left, 288, 128)), 16).sceneObject;
        for (int i = 0; i < 3; i++)
        {
            // The click handler needs a copy of its own, since all handlers would otherwise share
            // i, which is 3 after the loop.
            int slot = i;
            _pockets.Add(pockets.AddRect<EquipSlotButton>("Pocket", Place.TopLeft(0, 0, 128, 128),
                pocket =>
                {
                    pocket.number = slot + 1;
                    pocket.control = pocket.sceneObject.MakeButton(() => ShowHelp(slot));
                }));
        }
        _helpText = panel.AddHelpBox(Sinking(Place.TopLeft(0, 0, 400, 128)), out _help);
    }

    /// <summary>Explains the gear in a pocket.</summary>
    private void ShowHelp(int slot)
    {
        var card = EquipmentConfig.getSpecs(game.Player.equippedActiveSkills[slot])?.Skill;
        // An empty pocket has no card, and gets a text of its own instead of name and description.
        _helpText.text = card == null ? Localizer.text("GEAR_EMPTY") : $"{card.GetName()}\n{card.GetDescription()}";
        ((RectTransform)_help.helpBoxHandler.transform).anchoredPosition =
            ((RectTransform)pockets.transform).anchoredPosition + _pockets[slot].rectTransform.anchoredPosition + new Vector2(144, -64);
        _help.Activate();
    }

    internal static EquipmentIds IdOf(Skill card) => EquipmentConfig.getIdByStringId(card.Id);
}
