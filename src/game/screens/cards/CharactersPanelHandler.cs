using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The squad's panel: its members, those still to come, and the choice of the leader.</summary>
public sealed class CharactersPanelHandler : SkillsPanelHandler
{
    private static GameData game => GameData.Instance;

    public override string nameId => "SQUAD_TITLE";
    public override IconSet icon => Icons.Squad;
    public override Calling calling => Calling.CharacterUpgrade;
    protected override string titleId => "SQUAD_TITLE";
    protected override string countId => "SQUAD_COUNT";
    protected override float cardWidth => 204;
    protected override float cardStep => 232;
    protected override float stageLeft => 398;
    protected override Skill defaultSkill => game.loadout.character;

    /// <summary>Ordered by the rank at which they join, followed by those that are only sold.</summary>
    protected override IEnumerable<Skill> getOrderedSkills() =>
        Skill.All.Values.Where(Holds).OrderBy(static card => !card.UnlockedByProfileLevel)
            .ThenBy(static card => card.GetRequiredRankNumber());

    protected override bool Holds(Skill card) => card.Category == SkillCategory.CharacterSkill;

    /// <summary>
    /// Adds the button that leads from the details of a mission or event to the choice of the leader, if there is a choice. Escape and the
    /// button in the top bar lead back.
    /// </summary>
    /// <param name="fight">The name of the mission or event.</param>
    /// <param name="reopen">Shows the details again.</param>
    public static void AddLeaderButton(SceneObject panel, Place corner, string fight, Action reopen)
    {
        if (Skill.All.Values.Count(static card => card.Category == SkillCategory.CharacterSkill && !card.IsLocked()) < 2)
            return;
        panel.AddButton(Localizer.text("MISSION_SQUAD"), ButtonKind.Ordinary, corner with { size = new Vector2(260, 72) },
            () => MenuStateManager.Instance!.Show<CharactersPanelHandler>(reopen, fight), static face => face.size = 24).WithKey(Key.C);
    }

    private static bool isSkillEquipped(Skill card) => card == game.loadout.character;

    protected override string UseOf(Skill card) => isSkillEquipped(card) ? Localizer.text("SQUAD_LEADS") : "";

    /// <summary>Others are compared with the leader.</summary>
    protected override Skill? rival => isSkillEquipped(selectedSkill) ? null : game.loadout.character;

    /// <summary>Whether the leader needs cards for the next level, and the shop is open to sell them.</summary>
    private static bool needsCards => game.unlocks.Has(Unlock.Shop) && CardRow.sellsLeader
        && game.loadout.character.GetMissingTokensForCurrentLevel() > 0 && !game.loadout.character.CanSkillBeUpgraded();

    /// <summary>
    /// The button makes the chosen member the leader. On the leader's card, it leads to the shop if that sells his cards. The way there has
    /// a key of its own, so that nobody who chooses a leader ends up there.
    /// </summary>
    protected override void RefreshUse(DisableableButton button, ButtonFace face)
    {
        bool leads = isSkillEquipped(selectedSkill), isShop = leads && needsCards;
        button.SetState(!leads || isShop);
        face.label.text = Localizer.text(!leads ? "SQUAD_LEAD" : isShop ? "CARD_SHOP" : "SQUAD_LEADS");
        (face.shortcut!.key, face.shortcut.padButton) = isShop ? (Key.K, PadButton.RightTrigger) : (Key.L, PadButton.North);
    }

    protected override void Lay(SceneObject panel)
    {
        base.Lay(panel);
        details.AddComparison();
        details.useButton.WithKey(Key.L, PadButton.North);
    }

    protected override void Use()
    {
        if (isSkillEquipped(selectedSkill))
        {
            MenuStateManager.Instance!.OpenShopAtCards();
            return;
        }
        var who = Exhibits.CharacterOf(selectedSkill)!;
        game.loadout.Select(who.id);
        game.savePlayerData(isSync: true);
        AudioManager.Instance?.playSound(WeaponConfig.getSpecs(who.WeaponIds)!.equipSound);
        AudioManager.Instance?.playSound(SoundIds.SOUND_ITEM_COLLECT);
        if (game.Player.soundEnabled)
            preview.ActivateSkillChangedEffect(Look.Lamp, 60);
        refresh();
        preview.Play("draw");
    }
}
