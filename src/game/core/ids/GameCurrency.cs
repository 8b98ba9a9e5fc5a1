namespace Grimsquad.Core;

/// <summary>The currencies of the game.</summary>
public enum GameCurrency
{
    COINS = 0,
    GEMS,
    KEYS_A,
    KEYS_B,
    KEYS_C,
    EVENT_TICKETS,
    CARDS,
}
