using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Leads to a card, has it upgraded, and leads on to the next mission without words. Until that mission is won, each visit to the menu leads
/// there again.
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
    /// Hands out what the upgrade in the next of these lessons costs, so that players who skip the lesson get it, too. Those who have
    /// skipped all lessons get nothing else. Returns false, since it shows nothing.
    /// </summary>
    public static bool GiveGifts()
    {
        var (lesson, card) = game.missionsWon == 1 ? (Lesson.LeaderCard, game.loadout.character)
            : (Lesson.HealthPackCard, VantorSkills.HealthPack);
        if (game.missionsWon > 2 || !canStart || game.lessons.HasLearnt(lesson))
            return false;
        if (game.cards.LevelOf(card.Id) == 0)
        {
            if (lesson == Lesson.LeaderCard)
                game.loadout.Equip(2, EquipmentIds.HEALTH_PACK);
            Provide(card);
            game.cards.Report();
        }
        if (game.lessons.areBasicsDone)
            game.lessons.Learn(lesson);
        return false;
    }

    protected sealed override IEnumerable<TutorialStep> Steps()
    {
        bool isNew = game.cards.LevelOf(UpgradedSkill.Id) == 0;
        if (isNew)
        {
            foreach (var step in Upgrade())
                yield return step;
        }
        yield return GoTo<CampaignPanel>("", pause: isNew ? Celebration : 0, clears: true, isPatient: isNew);
        yield return new(static () => menu.sceneObject.GetInChildren<GalaxyMapPanel>()?.FindNextMission(),
            game.GameSession.ReturnedToMenuAfterFailure ? Tips.TakeNext() : "", clears: true);
        Tell(PlayEvent);
        yield return new(static () => Scenes.Find<PlanetDetailsPopup>()?.PlayButton, "", clears: true,
            subject: static () => Scenes.Find<PlanetDetailsPopup>()?.sceneObject.GetInChildren<Popup>()?.panel);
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
    protected static void Provide(Skill card)
    {
        int price = RarityConfig.getSpecs(card.UpgradePrices)!.getPriceAtLevel(0);
        if (!card.CanSkillBeUpgraded())
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
        if (game.purse.coins.amount < price)
            game.purse.coins.Add(price, "Tutorial");
        (MenuPanelsManager.inst!.currentActivePanel as SkillsPanelHandler)?.selectSkillById(card.Id); // refreshes the panel
        game.savePlayerData(isSync: true);
    }
}

/// <summary>Upgrades the leader's card after the first mission.</summary>
public sealed class TutorialAbilityUpgrade : UpgradeTutorial
{
    public static bool isDue => game.missionsWon == 1 && !game.lessons.areBasicsDone && !game.lessons.HasLearnt(Lesson.LeaderCard);

    protected override Skill UpgradedSkill => game.loadout.character;

    protected override void Learn() => game.lessons.Learn(Lesson.LeaderCard);

    protected override IEnumerable<TutorialStep> Upgrade()
    {
        yield return GoTo<CharactersPanelHandler>("LESSON_SQUAD");
        SWRVE.SendEvent("tutorial.characterMenuOpen");
        Provide(UpgradedSkill);
        yield return new(static () => Panel<CharactersPanelHandler>().upgradeButton, "UPGRADE_CHARACTER",
            subject: static () => Panel<CharactersPanelHandler>().cardDetails, clears: true);
        SWRVE.SendEvent("tutorial.characterUpgrade");
    }
}

/// <summary>Upgrades the health pack after the second mission.</summary>
public sealed class TutorialGearUpgrade : UpgradeTutorial
{
    public static bool isDue => game.missionsWon == 2 && !game.lessons.areBasicsDone && !game.lessons.HasLearnt(Lesson.HealthPackCard);

    protected override Skill UpgradedSkill => VantorSkills.HealthPack;

    protected override void Learn() => game.lessons.Learn(Lesson.HealthPackCard);

    protected override IEnumerable<TutorialStep> Upgrade()
    {
        yield return GoTo<EquipmentPanelHandler>("LESSON_GEAR");
        SWRVE.SendEvent("tutorial.gearMenuOpen");
        yield return new(() => Panel<EquipmentPanelHandler>().GetSkillButton(UpgradedSkill)?.Get<Button>(),
            "LESSON_HEALTHPACK", clears: true, isDone: () => Panel<EquipmentPanelHandler>().selectedSkill == UpgradedSkill);
        Provide(UpgradedSkill);
        yield return new(static () => Panel<EquipmentPanelHandler>().upgradeButton, "UPGRADE_HEALTHPACK",
            subject: static () => Panel<EquipmentPanelHandler>().cardDetails);
        SWRVE.SendEvent("tutorial.gearUpgrade");
    }

    protected override string PlayEvent => "tutorial.gearPlay";
    protected override string StartEvent => "tutorial.thirdMissionStart";
}
