using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>Starts a live event without the menu, for a command line that names one.</summary>
public static class EventStart
{
    /// <summary>
    /// Starts the week's tournament of a mode, or the special event's current stage if it has this mode. Other modes are played for
    /// practice.
    /// </summary>
    public static void Play(TournamentGameMode mode)
    {
        var game = GameData.Instance;
        if (!game.lessons.areBasicsDone)
        {
            game.completeTutorialWithoutUltraBossAnimation();
            game.cards.Buy(VantorSkills.CharacterAssaultRifle.Id);
        }
        var events = LiveEventsController.Instance!;
        events.PlayLiveEvent(events.GetTournaments().Append(SpecialEvent.ToTournament()).FirstOrDefault(play => play?.gameMode == mode)
            ?? new Tournament { gameMode = mode, mission = EventMode.Of(mode).mission.Value });
    }
}
