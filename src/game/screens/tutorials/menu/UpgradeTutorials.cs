using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Leads to a card, has it upgraded, and goes on to the next mission. It is learnt when that mission is won.</summary>
public abstract class UpgradeTutorial : MenuTutorial
{
    /// <summary>The mission's popup is looked at for so long before the hand comes.</summary>
    private const float PlayRests = 0.3f;

    /// <summary>How long the better card is looked at, in seconds.</summary>
    private static float celebration => SWRVE.GetResourceAttribute("Lessons", "UpgradeIsSeenFor", 0f);

    protected abstract Skill UpgradedSkill { get; }

    /// <summary>Whether it ends at the next mission, or with the map.</summary>
    protected virtual bool leadsToMission => true;

    /// <summary>The presses that lead to the card's upgrade, and that itself.</summary>
    protected abstract IEnumerable<TutorialStep> Upgrade();

    /// <summary>Whoever wants no lesson has the card's due as well.</summary>
    protected override void Awake()
    {
        if (game.getSkillLevel(UpgradedSkill.Id) == 0)
        {
            Provide();
            game.SendSkillStatusEvent();
        }
        base.Awake();
    }

    protected sealed override IEnumerable<TutorialStep> Steps()
    {
        bool isNew = game.getSkillLevel(UpgradedSkill.Id) == 0;
        if (isNew)
        {
            foreach (var step in Upgrade())
                yield return step;
        }
        if (MenuPanelsManager.inst!.currentActivePanel is not CampaignPanel)
            yield return new(SectionButton<CampaignPanel>, More("LESSON_CAMPAIGN"), pause: isNew ? celebration : 0, clears: true);
        if (!leadsToMission)
            yield break;
        yield return new(static () => menu.sceneObject.GetInChildren<GalaxyMapPanel>()?.FindNextPlanet(), More("LESSON_MISSION"), clears: true);
        Tell(PlayEvent);
        yield return new(static () => Scenes.Find<PlanetDetailsPopup>()?.PlayButton, More("LESSON_PLAY"), handRests: 0, clears: true);
        Tell(StartEvent);

        static void Tell(string? what)
        {
            if (what != null)
                SWRVE.SendEvent(what);
        }
    }

    /// <summary>What the analytics hear when the mission is shown, and when it starts.</summary>
    protected virtual string? PlayEvent => null;

    /// <inheritdoc cref="PlayEvent"/>
    protected virtual string? StartEvent => null;

    /// <summary>Nobody is taught to upgrade without the cards and the coins for it. What he has of them already, from an earlier start, isn't given again.</summary>
    protected void Provide()
    {
        int price = RarityConfig.getSpecs(UpgradedSkill.UpgradePrices)!.getPriceAtLevel(0);
        if (!UpgradedSkill.CanSkillBeUpgraded())
            game.addTokens(UpgradedSkill.Id, UpgradedSkill.GetMissingTokensForCurrentLevel());
        if (game.getCoins() < price)
            game.addCoins(price, "Tutorial");
        (MenuPanelsManager.inst!.currentActivePanel as SkillsPanelHandler)?.selectSkillById(UpgradedSkill.Id); // it shows what there is now
        game.savePlayerData(isSync: true);
    }

    /// <summary>What the upgrade changes; it stays bright where the robot speaks of it.</summary>
    protected static Func<SceneObject?>? DetailsOf<T>() where T : SkillsPanelHandler => static () => Panel<T>().cardDetails;
}

/// <summary>After the first mission: the leader's card.</summary>
public sealed class TutorialAbilityUpgrade : UpgradeTutorial
{
    /// <summary>The card is as it came.</summary>
    public static bool isNew => game.getSkillLevel(game.getSelectedCharacterSkill().Id) == 0;

    protected override Skill UpgradedSkill => game.getSelectedCharacterSkill();

    protected override void Learn() => game.Learn(Lesson.LeaderCard);

    protected override void Awake()
    {
        if (isNew)
            game.setActiveSkill(2, EquipmentIds.HEALTH_PACK);
        base.Awake();
    }

    protected override IEnumerable<TutorialStep> Upgrade()
    {
        if (MenuPanelsManager.inst!.currentActivePanel is not CharactersPanelHandler)
            yield return new(SectionButton<CharactersPanelHandler>, More("LESSON_SQUAD"));
        SWRVE.SendEvent("tutorial.characterMenuOpen");
        Provide();
        yield return new(static () => Panel<CharactersPanelHandler>().upgradeButton, "UPGRADE_CHARACTER", subject: DetailsOf<CharactersPanelHandler>(), clears: true);
        SWRVE.SendEvent("tutorial.characterUpgrade");
    }
}

/// <summary>After the second: the health pack's.</summary>
public sealed class TutorialGearUpgrade : UpgradeTutorial
{
    protected override Skill UpgradedSkill => VantorSkills.HealthPack;
    protected override bool leadsToMission => true;

    protected override void Learn() => game.Learn(Lesson.HealthPackCard);

    protected override IEnumerable<TutorialStep> Upgrade()
    {
        if (MenuPanelsManager.inst!.currentActivePanel is not EquipmentPanelHandler)
            yield return new(SectionButton<EquipmentPanelHandler>, More("LESSON_GEAR"));
        SWRVE.SendEvent("tutorial.gearMenuOpen");
        yield return new(() => Panel<EquipmentPanelHandler>().GetSkillButton(UpgradedSkill)?.Get<Button>(), More("LESSON_HEALTHPACK"), clears: true);
        Provide();
        yield return new(static () => Panel<EquipmentPanelHandler>().upgradeButton, "UPGRADE_HEALTHPACK", subject: DetailsOf<EquipmentPanelHandler>());
        SWRVE.SendEvent("tutorial.gearUpgrade");
    }

    protected override string PlayEvent => "tutorial.gearPlay";
    protected override string StartEvent => "tutorial.thirdMissionStart";
}
