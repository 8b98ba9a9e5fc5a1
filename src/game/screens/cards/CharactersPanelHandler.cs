using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The squad's panel: its members, those still to come, and the choice of the leader.</summary>
public sealed class CharactersPanelHandler : SkillsPanelHandler
{
    private static GameData game => GameData.Instance;

    public override string nameId => "SQUAD_TITLE";
    public override Sign sign => Icons.Squad;
    public override Calling calling => Calling.CharacterUpgrade;
    protected override string titleId => "SQUAD_TITLE";
    protected override string countId => "SQUAD_COUNT";
    protected override float cardWidth => 204;
    protected override float cardStep => 232;
    protected override Skill defaultSkill => game.loadout.character;

    /// <summary>Ordered by the rank at which they join, followed by those that are only sold.</summary>
    protected override IEnumerable<Skill> getOrderedSkills() =>
        Skill.All.Values.Where(Holds).OrderBy(static card => !card.UnlockedByProfileLevel)
            .ThenBy(static card => card.GetRequiredRankNumber());

    protected override bool Holds(Skill card) => card.Category == SkillCategory.CharacterSkill;

    /// <summary>Adds the button that leads from the details of a mission to the squad. Escape leads back.</summary>
    /// <param name="reopen">Shows the details again.</param>
    public static void AddWayHere(SceneObject panel, Place corner, GameScreen details, Action reopen) =>
        panel.AddButton(Localizer.text("MISSION_SQUAD"), ButtonKind.Ordinary, corner with { size = new Vector2(260, 72) }, () =>
        {
            details.Close();
            MenuStateManager.Instance!.Show<CharactersPanelHandler>(reopen);
        }, static face => face.size = 24);

    private static bool isSkillEquipped(Skill card) => card == game.loadout.character;

    /// <summary>Marks the leader and the strongest member.</summary>
    protected override string UseOf(Skill card) =>
        isSkillEquipped(card) ? Localizer.text("SQUAD_LEADS")
            : card == strongest && !IsOutshone(card) ? Localizer.text("SQUAD_STRONGEST") : "";

    /// <summary>The most upgraded member. The leader wins a tie.</summary>
    private Skill? strongest => Skill.All.Values.Where(card => Holds(card) && !card.IsLocked())
        .MaxBy(static card => (card.GetGrowth(game.cards.LevelOf(card.Id)), card == game.loadout.character, card.UpgradePrices));

    /// <summary>
    /// Whether the leader's card shows more health and damage. Then the other isn't called the strongest, however upgraded.
    /// </summary>
    private static bool IsOutshone(Skill card)
    {
        var leader = game.loadout.character;
        int level = game.cards.LevelOf(card.Id), leaders = game.cards.LevelOf(leader.Id);
        return leader.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, leaders)
            > card.GetSkillValue(SkillUpgradeType.IncreasedHealthUpgrade, level)
            && leader.GetDamagePerSecond(leaders) > card.GetDamagePerSecond(level);
    }

    protected override void RefreshUse(DisableableButton button, ButtonFace face)
    {
        bool leads = isSkillEquipped(selectedSkill);
        button.SetState(!leads);
        face.label.text = Localizer.text(leads ? "SQUAD_LEADS" : "SQUAD_LEAD");
    }

    protected override void Use()
    {
        var who = Exhibits.CharacterOf(selectedSkill)!;
        game.loadout.Select(who.id);
        game.savePlayerData(isSync: true);
        AudioManager.Instance?.playSound(WeaponConfig.getSpecs(who.WeaponIds)!.equipSound);
        AudioManager.Instance?.playSound(SoundIds.SOUND_ITEM_COLLECT);
        if (game.Player.soundEnabled)
            preview.ActivateSkillChangedEffect(Look.Lamp, 60);
        refresh();
        preview.Salute();
    }
}
