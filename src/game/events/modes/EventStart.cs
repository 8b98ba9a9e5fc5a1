using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>Starts a live event without the menu, for whoever named one when he started the game.</summary>
public static class EventStart
{
    /// <summary>The week's tournament of a mode. Gathering has none: it is played for practice, and counts nowhere.</summary>
    public static void Play(TournamentGameMode mode)
    {
        var game = GameData.Instance;
        if (!game.isTutorialCompleted())
        {
            game.completeTutorialWithoutUltraBossAnimation();
            game.AddBoughtSkillId(VantorSkills.CharacterAssaultRifle.Id);
            game.HandOutFirstGear();
        }
        LiveEventsController.Instance!.PlayLiveEvent(LiveEventsController.Instance.GetTournaments().FirstOrDefault(tournament => tournament.gameMode == mode)
            ?? new Tournament { gameMode = mode, mission = EventMode.Of(mode).mission.Value });
    }
}
