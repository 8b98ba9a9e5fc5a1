using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Leads to the first live event. The game doesn't start this lesson, because the rank that opens the events announces them.</summary>
[ExternalOnly]
public sealed class TutorialLiveEventsUnlocked : MenuTutorial
{
    protected override IEnumerable<TutorialStep> Steps()
    {
        SWRVE.SendEvent("eventstutorial.Started");
        yield return GoTo<LiveEventsPanel>("EVENTS_TUTORIAL_UNLOCKED", clears: true);
        Panel<LiveEventsPanel>().Turn<EventsMap>(); // the player may have begun with the special event
        var first = Panel<LiveEventsPanel>().map.tiles[0];
        yield return Remark("EVENTS_TUTORIAL_REWARDS", () => first.button.sceneObject, clears: true);
        yield return Remark("EVENTS_TUTORIAL_GAME_MODES", () => first.button.sceneObject);
        yield return new(() => first.label, "EVENTS_TUTORIAL_PLAY", subject: () => first.button.sceneObject);
        SWRVE.SendEvent("eventstutorial.Finished");
        first.played = static () => SWRVE.SendEvent("eventstutorial.PlayedEvent");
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
