using Grimsquad.Progression;
using Grimsquad.Services;

namespace Grimsquad.Events;

/// <summary>What a run brought in its league.</summary>
/// <param name="KeyType">1 to 3; 0 without keys.</param>
/// <param name="xpLevel">The reward level, from 1; 0 if it was too little for any.</param>
public readonly record struct Rewards(int EventTrophiesAmount, int CoinsAmount, int GemsAmount, int KeyAmount, int KeyType, int xpLevel)
{
    public GameCurrency keyKind => GameCurrency.KEYS_A + Math.Max(0, KeyType - 1);

    public bool isEmpty => EventTrophiesAmount <= 0 && CoinsAmount <= 0 && GemsAmount <= 0 && KeyAmount <= 0;

    /// <summary>What is new in it.</summary>
    public Rewards Without(Rewards given) => this with
    {
        EventTrophiesAmount = EventTrophiesAmount - given.EventTrophiesAmount, CoinsAmount = CoinsAmount - given.CoinsAmount,
        GemsAmount = GemsAmount - given.GemsAmount, KeyAmount = KeyAmount - given.KeyAmount,
    };

    public IEnumerable<PlayerReward> ToRewards()
    {
        if (KeyAmount > 0)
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
        int coins = 0, gems = 0;
        foreach (var unit in answer.otherreward ?? [])
            (coins, gems) = unit.id switch { "coin" => (unit.count, gems), "gem" => (coins, unit.count), _ => (coins, gems) };
        var key = answer.keys is { Count: > 0 } keys ? keys[^1] : null;
        return new(Math.Max(0, answer.cups), coins, gems, key?.count ?? 0, key?.id switch { null => 0, "yellowkey" => 1, "greenkey" => 2, _ => 3 }, answer.explevel);
    }
}
