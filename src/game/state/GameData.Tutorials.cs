namespace Grimsquad.State;

/// <summary>
/// Lessons that are taught once, in the first missions and after them. The profile stores them as bits. Again means that the player wants the
/// missions' lessons repeated.
/// </summary>
[Flags]
public enum Lesson
{
    Move = 1, Shoot = 2, Turret = 4, Grenade = 8, Chest = 16, Ranks = 32, Blade = 64, Heal = 128, Again = 256, Throng = 512, FreeChest = 1024,
    LeaderCard = 2048, HealthPackCard = 4096,
    OfMissions = Move | Shoot | Turret | Grenade | Blade | Heal | Throng,
}

/// <summary>Tutorial progress.</summary>
public sealed partial class GameData
{
    private const string tutorialSkipResource = "SkipTutorial";

    public static bool swrveSkipBasicTutorial => SWRVE.GetResourceAttribute(tutorialSkipResource, "SkipBasicTutorial", false);
    public static bool swrveSkipExtraTutorial => SWRVE.GetResourceAttribute(tutorialSkipResource, "SkipExtraTutorial", false);

    public bool tutorialFirstGameplayCompleted { get => Player.tutorialFirstGameplayCompleted; set => Player.tutorialFirstGameplayCompleted = value; }
    public bool tutorialMedkitGameplayCompleted
    {
        get => Player.tutorialMedkitGameplayCompleted;
        set => Player.tutorialMedkitGameplayCompleted = value;
    }
    public bool tutorialAbilityUpgradeCompleted
    {
        get => Player.tutorialAbilityUpgradeCompleted;
        set => Player.tutorialAbilityUpgradeCompleted = value;
    }
    public bool tutorialGearUpgradeCompleted { get => Player.tutorialGearUpgradeCompleted; set => Player.tutorialGearUpgradeCompleted = value; }
    public bool tutorialDailyRewardsCompleted { get => Player.tutorialDailyRewardsCompleted; set => Player.tutorialDailyRewardsCompleted = value; }
    public bool tutorialLiveEventsPart1Completed
    {
        get => Player.tutorialLiveEventsPart1Completed;
        set => Player.tutorialLiveEventsPart1Completed = value;
    }
    public bool tutorialLiveEventsPart2Completed
    {
        get => Player.tutorialLiveEventsPart2Completed;
        set => Player.tutorialLiveEventsPart2Completed = value;
    }
    public bool tutorialLiveEventsCompleted { get => Player.tutorialLiveEventsCompleted; set => Player.tutorialLiveEventsCompleted = value; }
    public bool tutorialMinefieldEquipCompleted
    {
        get => Player.tutorialMinefieldEquipCompleted;
        set => Player.tutorialMinefieldEquipCompleted = value;
    }

    public bool HasLearnt(Lesson lesson) => (Player.lessonsLearnt & (int)lesson) != 0;

    /// <summary>Marks a lesson as learnt and saves the profile.</summary>
    public void Learn(Lesson lesson)
    {
        Player.lessonsLearnt |= (int)lesson;
        savePlayerData(isSync: false);
    }

    /// <summary>Whether the first missions explain the controls: to new players, and to players who asked for it.</summary>
    public bool hasLessonsInMissions => !isTutorialCompleted() || HasLearnt(Lesson.Again);

    /// <summary>Switches the lessons of the first missions on or off again.</summary>
    public void RepeatLessons(bool areWanted)
    {
        Player.lessonsLearnt = areWanted ? Player.lessonsLearnt & ~(int)Lesson.OfMissions | (int)Lesson.Again
            : Player.lessonsLearnt & ~(int)Lesson.Again;
        savePlayerData(isSync: false);
    }

    /// <summary>Whether all five parts of the basic tutorial are done.</summary>
    public bool isTutorialCompleted() => Player is
    {
        tutorialFirstGameplayCompleted: true, tutorialMedkitGameplayCompleted: true, tutorialAbilityUpgradeCompleted: true,
        tutorialGearUpgradeCompleted: true, tutorialDailyRewardsCompleted: true,
    };

    public void completeTutorial()
    {
        completeTutorialWithoutUltraBossAnimation();
        TutorialCompleted?.Invoke();
    }

    /// <summary>Ends the basic tutorial and gives the player the first gear.</summary>
    public void completeTutorialWithoutUltraBossAnimation()
    {
        skipBasicTutorial();
        HandOutFirstGear();
        savePlayerData(true);
    }

    public void skipBasicTutorial()
    {
        Player.tutorialFirstGameplayCompleted = Player.tutorialMedkitGameplayCompleted = Player.tutorialAbilityUpgradeCompleted
            = Player.tutorialGearUpgradeCompleted = Player.tutorialDailyRewardsCompleted = true;
        Player.lessonsLearnt |= (int)Lesson.FreeChest;
    }

    public void skipExtraTutorial() =>
        Player.tutorialMinefieldEquipCompleted = Player.tutorialLiveEventsCompleted
            = Player.tutorialLiveEventsPart1Completed = Player.tutorialLiveEventsPart2Completed = true;
}
