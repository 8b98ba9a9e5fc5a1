namespace Grimsquad.State;

/// <summary>
/// Lessons that are taught once, in the first missions and after them. The profile stores them as bits. Again means that the player wants
/// the missions' lessons repeated. Bits without a name may be set in older profiles.
/// </summary>
[Flags]
public enum Lesson
{
    Move = 1, Shoot = 2, Turret = 4, Grenade = 8, Chest = 16, Ranks = 32, Blade = 64, Heal = 128, Again = 256,
    FreeChest = 1024, LeaderCard = 2048, HealthPackCard = 4096, Target = 262144,
    OfMissions = Move | Shoot | Turret | Grenade | Blade | Heal | Target,
}

/// <summary>Keeps which lessons the player has finished.</summary>
public sealed class Lessons(ProfileStore profile, Unlocks unlocks)
{
    /// <summary>How often the same advice is shown.</summary>
    private const int MostAdvice = 2;

    /// <summary>Whether all five parts of the basic tutorial are done.</summary>
    public bool areBasicsDone => profile.Player is
    {
        tutorialFirstGameplayCompleted: true, tutorialMedkitGameplayCompleted: true, tutorialAbilityUpgradeCompleted: true,
        tutorialGearUpgradeCompleted: true, tutorialDailyRewardsCompleted: true,
    };

    /// <summary>Whether the first missions explain the controls: to new players, and to players who asked for it.</summary>
    public bool areInMissions => !areBasicsDone || HasLearnt(Lesson.Again);

    public bool HasLearnt(Lesson lesson) => (profile.Player.lessonsLearnt & (int)lesson) != 0;

    public void Learn(Lesson lesson)
    {
        if (!HasLearnt(lesson)) // each edit saves the profile
            profile.Edit().lessonsLearnt |= (int)lesson;
    }

    public bool WasShown(string advice) => profile.Player.shownAdvice.ContainsKey(advice);

    /// <summary>Whether advice was shown so seldom that the player may not know it yet.</summary>
    public bool IsNews(string advice) => profile.Player.shownAdvice.GetValueOrDefault(advice) < MostAdvice;

    /// <summary>Counts that advice was shown.</summary>
    public void CountAdvice(string advice)
    {
        var shown = profile.EditForNextSave().shownAdvice;
        shown[advice] = shown.GetValueOrDefault(advice) + 1;
    }

    /// <summary>Remembers that the player has followed advice, so that he doesn't get it again.</summary>
    public void Learn(string advice)
    {
        if (IsNews(advice))
            profile.EditForNextSave().shownAdvice[advice] = MostAdvice;
    }

    /// <summary>Switches the lessons of the first missions on or off again.</summary>
    public void Repeat(bool areWanted)
    {
        var player = profile.Edit();
        player.lessonsLearnt &= ~(int)(areWanted ? Lesson.OfMissions : Lesson.Again);
        if (!areWanted)
            return;
        player.shownAdvice.Clear();
        Learn(Lesson.Again);
    }

    /// <summary>Finishes the part of the basic tutorial that a mission teaches. Each of the first three has one.</summary>
    public void FinishPartOf(int missionIndex)
    {
        switch (missionIndex)
        {
            case 0:
                profile.Edit().tutorialFirstGameplayCompleted = true;
                break;
            case 1:
                profile.Edit().tutorialAbilityUpgradeCompleted = true;
                break;
            case 2:
                profile.Edit().tutorialGearUpgradeCompleted = profile.Edit().tutorialMedkitGameplayCompleted = true;
                Repeat(false);
                break;
        }
    }

    public void SkipBasics()
    {
        var player = profile.Edit();
        player.tutorialFirstGameplayCompleted = player.tutorialMedkitGameplayCompleted = player.tutorialAbilityUpgradeCompleted
            = player.tutorialGearUpgradeCompleted = player.tutorialDailyRewardsCompleted = true;
        Learn(Lesson.FreeChest);
    }

    public void SkipExtras()
    {
        var player = profile.Edit();
        player.tutorialMinefieldEquipCompleted = player.tutorialLiveEventsCompleted
            = player.tutorialLiveEventsPart1Completed = player.tutorialLiveEventsPart2Completed = true;
        unlocks.SkipIntroductions();
    }
}
