using Grimsquad.Events;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Whom the month's special event is about, for who can't wait for its last stage. He is there once the player has been at the event.</summary>
public sealed class SpecialEventLeaderTileHandler : ShopTileOffer
{
    protected override long Duration => Math.Max(0, SpecialEvent.end - SpecialEvent.now);

    protected override ShopOffer? ChooseOffer() =>
        GameData.Instance.FirstLiveEventsEntryTimeInThisSession >= 0 && SpecialEvent.leader is { } leader ? ShopOffersManager.GetCharacterOffer(leader) : null;
}
