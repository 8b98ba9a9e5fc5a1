using System.Globalization;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Sells a pack for money in a large house. The scene in its window shows the contents, and the offer's character or the squad's leader.
/// The house and its popup count down the time left.
/// </summary>
public abstract class ShopTileOffer : ShopTile
{
    private const float Width = 546, Margin = 14, TimeWidth = 260;
    private static readonly Vector2 SceneSize = new(Width - Margin - 32, 410);

    private Text? _timeLeft;

    /// <summary>Three packs fit on the screen.</summary>
    public override float width => Width;
    public override bool isTall => true;

    /// <summary>So that the third pack ends where the page does.</summary>
    protected override float margin => Margin;

    protected ShopOffer? displayedOffer { get; private set; }

    /// <summary>Seconds until the offer ends.</summary>
    protected virtual long Duration => ShopOffersManager.Endless;

    private bool hasEnd => Duration != ShopOffersManager.Endless;

    /// <summary>Returns the seconds left that the offer's popup shows; null if it shows none.</summary>
    protected virtual Func<long>? secondsLeft => hasEnd ? () => Duration : null;

    protected sealed override string title => displayedOffer!.title;
    protected sealed override float titleRoom => hasEnd ? TimeWidth : 0;

    protected sealed override string contents => $"{title} {Describe(displayedOffer!)}";

    public sealed override bool Stock()
    {
        displayedOffer = ChooseOffer();
        return displayedOffer != null;
    }

    /// <summary>Returns the offer to sell now, or null.</summary>
    protected abstract ShopOffer? ChooseOffer();

    /// <summary>Describes an offer, so that the house is rebuilt when the offer changes.</summary>
    internal static string Describe(ShopOffer offer)
    {
        var rewards = offer.ShopItems.Concat(offer.OptionalShopItems).SelectMany(static item => item.ToRewards());
        string names = string.Join(' ', rewards.Select(static reward => reward.reportName));
        var discount = ShopOffersManager.GetOfferPercentageDiscount(offer);
        return string.Create(CultureInfo.InvariantCulture, $"{offer.product} {names} {discount} {InternetConnectionManager.isConnected}");
    }

    protected override void Lay(SceneObject house)
    {
        var offer = displayedOffer!;
        var place = Place.Top(0, 72, SceneSize.X, SceneSize.Y);
        var scene = OfferPage.AddGoods(house, offer, place, 3.7f, InternetConnectionManager.isConnected);
        ShopPieces.MakeDoor(scene, () => OfferPopup.Show(offer, secondsLeft));
        OfferPopup.AddSale(scene, offer);
        _timeLeft = hasEnd ? house.AddText("", Lettering.Small, Place.TopRight(36, 14, TimeWidth - 36, 32), Look.Soft) : null;
        if (_timeLeft != null)
            (_timeLeft.align, _timeLeft.minSize, _timeLeft.hasEvenDigits) = (TextAlign.Right, 14, true);
        ShopItem[] things = [.. offer.ShopItems.OrderByDescending(static item => item.character != CharacterIds.CHARACTER_NONE)
            .ThenByDescending(static item => item.chest != "").ThenByDescending(static item => item.CoinsAmount > 0)];
        if (offer.isOfCards)
            things = [.. things.Where(static item => item.cards == null)]; // the window already shows the cards
        house.AddLine(Place.Top(0, 498, SceneSize.X, 150), 14, line => Array.ForEach(things, thing => AddThing(line, thing)));
        OfferButton.Add(house, offer, Place.Bottom(0, 20, SceneSize.X, 92), "BUY_NOW_FOR");
    }

    /// <summary>Adds a tile for an item. If it holds two rewards, the second is named below the first.</summary>
    private static void AddThing(SceneObject line, ShopItem thing)
    {
        PlayerReward[] rewards = [.. thing.ToRewards().OrderByDescending(static reward => reward is PlayerRewardChest)];
        var tile = RewardTile.Of(rewards[0]) with { note = rewards.Length > 1 ? $"+ {NameShortly(rewards[1])}" : "" };
        var added = tile.Add(line, Place.Left(0, 0, 0, 150)).Grow();
        if (rewards[0] is not PlayerRewardChest { Chest: var chest })
            return;
        ShopPieces.MakeDoor(added, () => ChestContentPopupHandler.Show(chest), takesFocus: false);
        added.AddIcon(Icons.Info.line, Place.TopRight(8, 8, 26, 26), Look.Soft);
    }

    private static string NameShortly(PlayerReward reward) => reward switch
    {
        PlayerRewardCardsOfEach cards => Localizer.count("XX_TOKENS", cards.total),
        PlayerRewardDoubler => Localizer.text("DOUBLER_TITLE"),
        _ => reward.GetName(),
    };

    protected override void Tick()
    {
        if (_timeLeft == null)
            return;
        long left = Duration;
        if (left <= 0)
            onChange();
        else
            _timeLeft.text = OfferPage.WriteEnd(left);
    }
}
