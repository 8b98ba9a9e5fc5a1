using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Sells the character of the month's special event to players who don't want to wait for its last stage, after their
/// first visit to the live events.
/// </summary>
public sealed class SpecialEventLeaderTileHandler : ShopTileOffer
{
    protected override long Duration => Math.Max(0, SpecialEvent.end - SpecialEvent.now);

    protected override ShopOffer? ChooseOffer() =>
        GameData.Instance.FirstLiveEventsEntryTimeInThisSession >= 0 && SpecialEvent.leader is { } leader
        ? ShopOffersManager.GetCharacterOffer(leader) : null;
}
