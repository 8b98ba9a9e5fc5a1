using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Introduces the live events once they are open, and leads to the first one.</summary>
public sealed class TutorialLiveEventsUnlocked : MenuTutorial
{
    /// <summary>The ids of the first sentence, and of the first one beside the islands.</summary>
    private const string Beginning = "EVENTS_TUTORIAL_UNLOCKED", AtTheIslands = "EVENTS_TUTORIAL_REWARDS";

    public static bool isDue => isUnfinished && !WasHeard(Beginning);

    /// <summary>Whether the player may play events, but hasn't done so or been led to the end.</summary>
    public static bool isUnfinished => game.AreEventsUnlocked() && !game.events.wasPlayed && MayGoOn(Beginning)
        && game.Player is { tutorialLiveEventsPart1Completed: false, tutorialLiveEventsCompleted: false };

    protected override bool goesOn => true;

    private static LiveEventTile first => Panel<LiveEventsPanel>().map.tiles[0];

    protected override IEnumerable<TutorialStep> Steps()
    {
        SWRVE.SendEvent("eventstutorial.Started");
        yield return GoTo<LiveEventsPanel>(Beginning, clears: true);
        if (Panel<LiveEventsPanel>().takesTickets && WasHeard(AtTheIslands))
            yield break; // the player knows the islands, and prefers the special event
        Panel<LiveEventsPanel>().Turn<EventsMap>(); // the player may have begun with the special event
        yield return Remark(AtTheIslands, static () => first.button.sceneObject, clears: true);
        yield return Remark("EVENTS_TUTORIAL_GAME_MODES", static () => first.button.sceneObject);
        yield return new(static () => first.label, "EVENTS_TUTORIAL_PLAY", subject: static () => first.button.sceneObject);
        SWRVE.SendEvent("eventstutorial.Finished");
        first.played = static () => SWRVE.SendEvent("eventstutorial.PlayedEvent");
    }

    /// <summary>Ends the lesson for players who have found the events alone.</summary>
    public static void NoteFound()
    {
        if (!game.Player.tutorialLiveEventsPart1Completed && !isRunning)
            game.EditPlayer().tutorialLiveEventsPart1Completed = true;
    }

    protected override void Learn()
    {
        game.EditPlayer().tutorialLiveEventsPart1Completed = true;
        game.savePlayerData(isSync: true);
    }
}

/// <summary>
/// Explains after the first run that a better result brings more rewards, unless it was the best one. It only points at the first events,
/// which are in sight.
/// </summary>
public sealed class TutorialLiveEventsAfterPlay : MenuTutorial
{
    private const int Near = 3;

    private static LiveEventTile? played => Panel<LiveEventsPanel>().map.tiles.Take(Near)
        .FirstOrDefault(static tile => game.getTournamentProgress(tile.tournament!.tournamentId) >= 0 && !IsBest(tile.tournament));

    public static bool isDue => game.Player.tutorialLiveEventsPart1Completed && !game.Player.tutorialLiveEventsPart2Completed
        && MenuPanelsManager.inst?.currentActivePanel is LiveEventsPanel { map.sceneObject.activeInHierarchy: true } && played != null;

    private static bool IsBest(Tournament played) =>
        EventMode.LevelOf(played.gameMode, game.getTournamentHighScore(played.tournamentId)) == Leagues.Runs.Length;

    protected override IEnumerable<TutorialStep> Steps()
    {
        yield return new(static () => played?.label, "EVENTS_TUTORIAL_AFTER_PLAY", subject: static () => played?.button.sceneObject);
    }

    protected override void Learn() =>
        game.EditPlayer().tutorialLiveEventsCompleted = game.EditPlayer().tutorialLiveEventsPart2Completed = true;
}
