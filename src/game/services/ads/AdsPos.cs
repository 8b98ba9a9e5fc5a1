namespace Grimsquad.Services;

/// <summary>The purposes of films. The numbers are those of the network, so two names may share a film.</summary>
public enum AdsPos
{
    FreeChest = 945059449,
    FreeCard = 945299164,
    FreeCoin = 945076483,
    FreeGem = 945076484,
    ExtraChest = 945076485,
    DoubleReward = 945076489,
    Pause = 945076491,
    Ticket = 945076491,
    Revive = 945076493,
    Trial = 945299165,
}
