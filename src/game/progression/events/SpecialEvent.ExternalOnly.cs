/*
 * Forwards calls on GameData to the static members of SpecialEvent, which never read the receiver
 * passed here.
 */
namespace Grimsquad.Progression;

/// <summary>Other names for what the special event has.</summary>
public static partial class SpecialEvent
{
    extension(GameData game)
    {
        [ExternalOnly] public long GetSpecialEventStartTimestamp() => start;
        [ExternalOnly] public long GetSpecialEventEndTimestamp() => end;
        // 0 if the current stage has no readable number in the list.
        [ExternalOnly] public int GetSpecialEventCurrentStageModeNumber() => ModeNumberOf(stage);
        [ExternalOnly] public SpecialEventStage? GetCurrentSpecialEventStage() => StageOf(stage);
        [ExternalOnly] public List<CustomReward> GetSpecialEventCurrentRewards() => rewards;
        // The incoming value doubles as the fallback, so it stays unchanged without a parsable
        // factor for the current stage.
        [ExternalOnly]
        public void processSpecialEventMultiplier(string multiplierAttribute, ref float multiplierToChange) =>
            multiplierToChange = FactorOf(multiplierAttribute, multiplierToChange);
    }
}
