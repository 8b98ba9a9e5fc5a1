using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Event tickets for a film, once in 24 hours.</summary>
public static class TicketFilm
{
    private static bool _isCounted;

    private static GameData game => GameData.Instance;

    public static bool hasFilm => AdsManager.HasFilm(AdsPos.Ticket);

    /// <summary>Seconds until the next film.</summary>
    public static long secondsLeft =>
        Math.Max(0, game.Player.specialEventFreeTicketLastAdTime - Utils.getSystemTimestamp()
            + SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "FreeTicketAdSecondsTimeGap", Utils.DAY_IN_SECONDS));

    /// <summary>The tickets for a film at the current stage.</summary>
    public static int tickets
    {
        get
        {
            string[] stages = SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "FreeTicketPerAd", "1").Split(',');
            return int.TryParse(stages.ElementAtOrDefault(game.Player.specialEventCurrentStage - 1) ?? stages[0], NumberStyles.Integer,
                CultureInfo.InvariantCulture, out int count) ? Math.Max(1, count) : 1;
        }
    }

    /// <summary>Counts that the film was offered, once until it is watched. Screens call this when they show the offer.</summary>
    public static void NoteOffer()
    {
        if (_isCounted || secondsLeft > 0 || !hasFilm)
            return;
        _isCounted = true;
        game.purchases.NoteOfferedFilm();
    }

    /// <summary>Shows the film if it is due, and gives the tickets.</summary>
    public static void Watch(Action? whenGiven = null)
    {
        if (secondsLeft > 0)
            return;
        AdsManager.inst.PlayAds(AdsPos.Ticket, () =>
        {
            game.EditPlayer().specialEventFreeTicketLastAdTime = Utils.getSystemTimestamp();
            _isCounted = false;
            game.purchases.NoteWatchedFilm();
            PlayerReward.GrantAll([new PlayerRewardTickets(tickets)], "specialLiveEventOutOfTicketsPopup");
            whenGiven?.Invoke();
        });
    }
}
