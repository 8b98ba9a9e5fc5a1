using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Leads to a card, has it upgraded, and leads on to the next mission. Until that mission is won, each visit to the menu leads there again.
/// </summary>
public abstract class UpgradeTutorial : MenuTutorial
{
    /// <summary>Seconds in which the upgraded card is shown.</summary>
    private const float Celebration = 2;

    protected abstract Skill UpgradedSkill { get; }

    protected override bool isRepeated => true;

    /// <summary>The steps that lead to the upgrade, and the upgrade itself.</summary>
    protected abstract IEnumerable<TutorialStep> Upgrade();

    /// <summary>
    /// Hands out the card's tokens and coins first, so that players who skip the lesson get them, too. Those who have skipped all lessons
    /// get nothing else.
    /// </summary>
    protected override void Awake()
    {
        if (game.cards.LevelOf(UpgradedSkill.Id) == 0)
        {
            Provide();
            game.cards.Report();
        }
        if (!game.lessons.areBasicsDone)
        {
            base.Awake();
            return;
        }
        Learn();
        SceneObject.Destroy(sceneObject);
    }

    protected sealed override IEnumerable<TutorialStep> Steps()
    {
        bool isNew = game.cards.LevelOf(UpgradedSkill.Id) == 0;
        if (isNew)
        {
            foreach (var step in Upgrade())
                yield return step;
        }
        yield return GoTo<CampaignPanel>("LESSON_CAMPAIGN", pause: isNew ? Celebration : 0, clears: true);
        yield return new(static () => menu.sceneObject.GetInChildren<GalaxyMapPanel>()?.FindNextMission(),
            game.GameSession.ReturnedToMenuAfterFailure ? Tips.TakeNext() : "LESSON_MISSION", clears: true);
        Tell(PlayEvent);
        yield return new(static () => Scenes.Find<PlanetDetailsPopup>()?.PlayButton, "LESSON_PLAY", clears: true);
        Tell(StartEvent);

        static void Tell(string? what)
        {
            if (what != null)
                SWRVE.SendEvent(what);
        }
    }

    /// <summary>The analytics events for opening and starting the mission.</summary>
    protected virtual string? PlayEvent => null;

    /// <inheritdoc cref="PlayEvent"/>
    protected virtual string? StartEvent => null;

    /// <summary>Provides the tokens and coins for the upgrade, except those that the player already has.</summary>
    protected void Provide()
    {
        int price = RarityConfig.getSpecs(UpgradedSkill.UpgradePrices)!.getPriceAtLevel(0);
        if (!UpgradedSkill.CanSkillBeUpgraded())
            game.cards.Add(UpgradedSkill.Id, UpgradedSkill.GetMissingTokensForCurrentLevel());
        if (game.purse.coins.amount < price)
            game.purse.coins.Add(price, "Tutorial");
        (MenuPanelsManager.inst!.currentActivePanel as SkillsPanelHandler)?.selectSkillById(UpgradedSkill.Id); // refreshes the panel
        game.savePlayerData(isSync: true);
    }
}

/// <summary>Upgrades the leader's card after the first mission.</summary>
public sealed class TutorialAbilityUpgrade : UpgradeTutorial
{
    public static bool isDue => game.missionsWon == 1 && !game.lessons.HasLearnt(Lesson.LeaderCard);

    protected override Skill UpgradedSkill => game.loadout.character;

    protected override void Learn() => game.lessons.Learn(Lesson.LeaderCard);

    protected override void Awake()
    {
        if (game.cards.LevelOf(UpgradedSkill.Id) == 0)
            game.loadout.Equip(2, EquipmentIds.HEALTH_PACK);
        base.Awake();
    }

    protected override IEnumerable<TutorialStep> Upgrade()
    {
        yield return GoTo<CharactersPanelHandler>("LESSON_SQUAD");
        SWRVE.SendEvent("tutorial.characterMenuOpen");
        Provide();
        yield return new(static () => Panel<CharactersPanelHandler>().upgradeButton, "UPGRADE_CHARACTER",
            subject: static () => Panel<CharactersPanelHandler>().cardDetails, clears: true);
        SWRVE.SendEvent("tutorial.characterUpgrade");
    }
}

/// <summary>Upgrades the health pack after the second mission.</summary>
public sealed class TutorialGearUpgrade : UpgradeTutorial
{
    public static bool isDue => game.missionsWon == 2 && !game.lessons.HasLearnt(Lesson.HealthPackCard);

    protected override Skill UpgradedSkill => VantorSkills.HealthPack;

    protected override void Learn() => game.lessons.Learn(Lesson.HealthPackCard);

    protected override IEnumerable<TutorialStep> Upgrade()
    {
        yield return GoTo<EquipmentPanelHandler>("LESSON_GEAR");
        SWRVE.SendEvent("tutorial.gearMenuOpen");
        yield return new(() => Panel<EquipmentPanelHandler>().GetSkillButton(UpgradedSkill)?.Get<Button>(),
            "LESSON_HEALTHPACK", clears: true, isDone: () => Panel<EquipmentPanelHandler>().selectedSkill == UpgradedSkill);
        Provide();
        yield return new(static () => Panel<EquipmentPanelHandler>().upgradeButton, "UPGRADE_HEALTHPACK",
            subject: static () => Panel<EquipmentPanelHandler>().cardDetails);
        SWRVE.SendEvent("tutorial.gearUpgrade");
    }

    protected override string PlayEvent => "tutorial.gearPlay";
    protected override string StartEvent => "tutorial.thirdMissionStart";
}
