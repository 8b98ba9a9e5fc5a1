namespace Grimsquad.Progression;

/// <summary>A way to a locked card that costs neither gems nor money.</summary>
/// <param name="steps">The levels of the pass, stages of the event or ranks that are left.</param>
/// <param name="place">Where the card is won, such as "Rank 30", or what comes first.</param>
/// <param name="text">The same as a sentence.</param>
public sealed record FreeWay(int steps, string place, string text)
{
    private static GameData game => GameData.Instance;

    /// <summary>Returns the way with the fewest steps; null if there is none.</summary>
    public static FreeWay? FindNearest(Skill card) => FindAll(card).MinBy(static way => way.steps);

    private static IEnumerable<FreeWay> FindAll(Skill card)
    {
        int levels = BattlePassManager.IsEnabled() && game.Player.BattlePassVip ? BattlePassManager.GetChallengesData().Count : 0;
        if (levels > 0 && BattlePassManager.GetReward(levels - 1, isVip: true) is PlayerRewardSkill last && last.Skill == card)
            yield return new(Enumerable.Range(0, levels).Count(static idx => !BattlePassManager.GetChallengeData(idx).Completed),
                Localizer.text("OFFER_BATTLE_PASS"), string.Format(Localizer.text("UNLOCK_WITH_PASS"), levels));
        if (game.AreEventsUnlocked() && card.IsOnInProgressLiveEventNow())
            yield return new(SpecialEvent.stagesCount + 1 - SpecialEvent.stage,
                Localizer.text("LIVE_EVENTS"), Localizer.text("LIVE_EVENTS_UNLOCK_IN_LIVE_EVENTS"));
        if (card.UnlockedByProfileLevel && card.GetRequiredRankNumber() is > 0 and var rank)
        {
            var (place, text, number) = game.unlocks.Has(Unlock.Ranks) ? ("RANK_NUMBER", "UNLOCK_AT_LEVEL", rank)
                : ("RANKS_TITLE", "RANKS_OPEN", Unlocks.MissionsFor(Unlock.Ranks));
            yield return new(rank - game.Player.level, string.Format(Localizer.text(place), number),
                string.Format(Localizer.text(text), number));
        }
    }
}
