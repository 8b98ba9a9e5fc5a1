namespace Grimsquad.Core;

/// <summary>What can be earned and spent.</summary>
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
