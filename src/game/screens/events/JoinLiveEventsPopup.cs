/*
 * Decides from the player's mission progress whether to invite them to the live events, and draws
 * the invitation. ShowIfDue makes the checks, records the mission in GameSession and opens the
 * popup, whose Lay adds the picture, the texts and the button to LiveEventsPanel.
 */
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>Invites the player to the live events now and then after a won mission.</summary>
public sealed class JoinLiveEventsPopup : GameScreen
{
    private const float Width = 1120, Height = 640;

    /// <summary>Shows the invitation once after every fifth mission (a setting changes how often), if the events are unlocked.</summary>
    public static bool ShowIfDue()
    {
        var game = GameData.Instance;
        int won = game.missions.highest, often = SWRVE.GetResourceAttribute("Features", "JoinLiveEventsPopupFreq", 5);
        // With a setting of 5, the values 4, 9 and 14 of won match. Zero or less turns the
        // invitation off; testing that first also keeps a zero away from the remainder, which
        // would throw.
        bool isRightMission = often > 0 && (won + 1) % often == 0 && won != game.GameSession.LastHighestCompletedLevel;
        bool canPlay = game.AreEventsUnlocked() && !MenuStateManager.isBetweenLessons;
        if (!isRightMission || !canPlay)
            return false;
        // Recorded only once both checks pass, so a call refused by canPlay can still succeed
        // later with the same won, while a repeat after showing returns false.
        game.GameSession.LastHighestCompletedLevel = won;
        SWRVE.SendEvent("liveEvent.joinLiveEventsPopup");
        Open<JoinLiveEventsPopup>(order: 30);
        return true;
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("JOIN_EVENTS"), Width, Height, panel =>
    {
        panel.AddRect<LiveEventRenderPanel>("Island", Place.TopLeft(8, 66, 560, 560),
            static island => island.mode = TournamentGameMode.HORDE);
        var column = panel.AddColumn(Place.Fill(588, 132, 32, 32), 20).sceneObject;
        column.AddText(EventTexts.NameOf(TournamentGameMode.HORDE), Lettering.Title);
        column.AddParagraph(Localizer.text("JOIN_EVENTS_ABOUT"), Lettering.Body);
        column.AddLine(Place.AlongTop(0, 0), 0).AddTime(string.Format(Localizer.text("STARTS_IN"),
            EventTexts.Write(LiveEventsController.Instance!.GetRemainingTimeOfCurrentEvent())), Place.Left(0, 0));
        column.AddSpace();
        column.AddButton(Localizer.text("JOIN_EVENTS_GO"), ButtonKind.Main, Place.AlongTop(0, 108), () =>
        {
            SWRVE.SendEvent("menu.joinLiveEventsButtonClicked");
            // Does nothing without a MenuStateManager, but the click has been reported by then.
            MenuStateManager.Instance?.Show<LiveEventsPanel>();
        }).WithKey(Key.Enter, PadButton.South);
    }, Close);
}
