/*
 * Carries the amounts that a league run pays from the server's answer to the player. Of reads the
 * answer, Without subtracts what was already granted, and ToRewards turns what is left into reward
 * objects, skipping amounts of zero or less.
 */
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>The rewards of a run in its league.</summary>
public record struct Rewards
{
    public int EventTrophiesAmount, CoinsAmount, GemsAmount, KeyAmount;

    /// <summary>1 to 3; 0 without keys.</summary>
    public int KeyType;

    /// <summary>The reward level, from 1; 0 if the score was too low.</summary>
    public int xpLevel;

    /// <summary>
    /// KeyType 0 and 1 both give KEYS_A, and 3 gives the value two after it, so check KeyAmount
    /// before relying on it.
    /// </summary>
    public readonly GameCurrency keyKind => GameCurrency.KEYS_A + Math.Max(0, KeyType - 1);

    /// <summary>
    /// Without can leave negative amounts, which count as nothing here: 5 coins less 8 granted
    /// gives -3.
    /// </summary>
    public readonly bool isEmpty => EventTrophiesAmount <= 0 && CoinsAmount <= 0 && GemsAmount <= 0 && KeyAmount <= 0;

    /// <summary>Returns the rewards without those that were already granted.</summary>
    public readonly Rewards Without(Rewards given) => this with
    {
        EventTrophiesAmount = EventTrophiesAmount - given.EventTrophiesAmount, CoinsAmount = CoinsAmount - given.CoinsAmount,
        GemsAmount = GemsAmount - given.GemsAmount, KeyAmount = KeyAmount - given.KeyAmount,
    };

    public readonly IEnumerable<PlayerReward> ToRewards()
    {
        if (KeyAmount > 0 && KeyType is >= 1 and <= 3)
            yield return new PlayerRewardKeys(keyKind, KeyAmount);
        if (EventTrophiesAmount > 0)
            yield return new PlayerRewardTrophies(EventTrophiesAmount);
        if (CoinsAmount > 0)
            yield return new PlayerRewardSC(CoinsAmount);
        if (GemsAmount > 0)
            yield return new PlayerRewardHC(GemsAmount);
    }

    internal static Rewards Of(FennickServer.LiveEventRewards answer)
    {
        var rewards = new Rewards { EventTrophiesAmount = Math.Max(0, answer.cups), xpLevel = answer.explevel };
        foreach (var unit in answer.otherreward ?? [])
        {
            if (unit.id == "coin")
                rewards.CoinsAmount = unit.count;
            else if (unit.id == "gem")
                rewards.GemsAmount = unit.count;
        }
        // Only one kind of key fits in: with several entries the last one wins, and an id other
        // than these two becomes type 3.
        foreach (var key in answer.keys ?? [])
            (rewards.KeyAmount, rewards.KeyType) = (key.count, key.id switch { "yellowkey" => 1, "greenkey" => 2, _ => 3 });
        return rewards;
    }
}
