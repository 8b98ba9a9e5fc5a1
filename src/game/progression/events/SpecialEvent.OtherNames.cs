/*
 * Lets callers query the event through a GameData object, though each answer is computed anew from
 * SpecialEvent's static state.
 */
namespace Grimsquad.Progression;

/// <summary>Other names for what the special event has, for code outside the game.</summary>
public static partial class SpecialEvent
{
    extension(GameData game)
    {
        public long GetSpecialEventStartTimestamp() => start;
        public long GetSpecialEventEndTimestamp() => end;
        public int GetSpecialEventCurrentStageModeNumber() => ModeNumberOf(stage);
        public SpecialEventStage? GetCurrentSpecialEventStage() => StageOf(stage);
        // A new list per call, so editing it doesn't alter the event.
        public List<CustomReward> GetSpecialEventCurrentRewards() => rewards;
        // Replaces the value rather than multiplying it: 2 with a factor of 1.5 becomes 1.5.
        public void processSpecialEventMultiplier(string multiplierAttribute, ref float multiplierToChange) =>
            multiplierToChange = FactorOf(multiplierAttribute, multiplierToChange);
    }
}
