namespace Grimsquad.Progression;

/// <summary>A way to a locked card that costs neither gems nor money.</summary>
/// <param name="place">Where the card is won, such as "Rank 30", or what comes first.</param>
/// <param name="text">The same as a sentence.</param>
public sealed record FreeWay(string place, string text)
{
    private static GameData game => GameData.Instance;

    /// <summary>Returns the rank that brings a card or, for others, the special event that offers it; null if there is neither.</summary>
    public static FreeWay? Find(Skill card)
    {
        if (card.UnlockedByProfileLevel && card.GetRequiredRankNumber() is > 0 and var rank)
        {
            var (place, text, number) = game.unlocks.Has(Unlock.Ranks) ? ("RANK_NUMBER", "UNLOCK_AT_LEVEL", rank)
                : ("RANKS_TITLE", "RANKS_OPEN", Unlocks.MissionsFor(Unlock.Ranks));
            return new(string.Format(Localizer.text(place), number), string.Format(Localizer.text(text), number));
        }
        return game.AreEventsUnlocked() && card.IsOnInProgressLiveEventNow()
            ? new(Localizer.text("LIVE_EVENTS"), Localizer.text("LIVE_EVENTS_UNLOCK_IN_LIVE_EVENTS")) : null;
    }
}
