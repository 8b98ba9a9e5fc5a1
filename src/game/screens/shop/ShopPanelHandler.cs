using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

using static ShopStreet;

/// <summary>The shop as a street at dusk. Lit windows have something for the player now, dark ones later.</summary>
public sealed class ShopPanelHandler : MenuPanel
{
    /// <summary>Text ids of the street's parts, shown on the tabs.</summary>
    private static readonly string[] Parts = ["SHOP_CHESTS", "SHOP_CARDS", "SHOP_MONEY", "SHOP_OFFERS"];

    /// <summary>The street's parts: first what is free or costs what missions pay, and last the packs for money.</summary>
    public const int ChestsPart = 0, CardsPart = 1, MoneyPart = 2, OffersPart = 3;

    private readonly List<int> _tabParts = [];
    private ShopStreet _street = null!;

    /// <summary>The tabs, with a button on either side. They end the heading.</summary>
    private SceneObject? _head;
    private SceneObject _heading = null!, _till = null!;
    private Text _money = null!, _noMoney = null!;
    private Tabs _tabs = null!;
    private DisableableButton _back = null!, _on = null!;
    private FreeChest _freeChest = null!;
    private ShopTile _gems = null!, _coins = null!, _doubler = null!;
    private bool _isFollowing;

    private static GameData game => GameData.Instance;

    /// <summary>The button of the first free chest; null until its house is built.</summary>
    public Button? freeChestButton => _freeChest.button;

    public override Unlock? unlock => Unlock.Shop;

    /// <summary>Whether the publisher's list has arrived. The first lessons don't wait for it.</summary>
    public override bool isReady => ShopManager.Instance is { shopConfig: not null } || !game.lessons.areBasicsDone;

    public override string nameId => "SHOP_TITLE";
    public override IconSet icon => Icons.Shop;
    public override Calling calling => Calling.ShopGifts;

    public override bool isIntroduced => game.Player.tutorialDailyRewardsCompleted;

    /// <summary>Counts the houses with something free or new, as the arrows at the street's edges do.</summary>
    public override int CountNews() =>
        CountGifts() + CountFilms() + (ShopOffersManager.hasNewOffer ? 1 : 0) + (InviteFriendTile.isNotable ? 1 : 0);

    private static bool hasFreeCard => AdsManager.HasFilm(AdsPos.FreeCard) && CardRow.hasFreeCard;

    /// <summary>Counts what can be had for a film.</summary>
    private static int CountFilms() =>
        Enumerable.Range(0, FreeChests.Count).Count(static slot => FreeChest.IsFree(slot) && !FreeChest.IsGift(slot))
            + (hasFreeCard ? 1 : 0) + (ShopTicketsForAdTileHandler.isFree ? 1 : 0)
            + (ShopManager.Instance is { gemFilms.isNews: true } ? 1 : 0) + (ShopManager.Instance is { coinFilms.isNews: true } ? 1 : 0);

    /// <summary>Counts what can be had without a film.</summary>
    public override int CountGifts() =>
        Enumerable.Range(0, FreeChests.Count).Count(FreeChest.IsGift) + (FreeCoins.isReady ? 1 : 0)
            + (ShopSubscription.isRunning && ShopSubscription.SecondsToClaim() == 0 ? 1 : 0);

    public void OpenShop(ShopTile tile) => _street.GoTo(tile);

    /// <summary>Scrolls to a part of the street by its index, if it has open houses.</summary>
    public void OpenShop(int part)
    {
        if (_street.HasPart(part))
            _street.GoToPart(part);
    }

    /// <summary>Scrolls to where gems or coins are sold.</summary>
    public void OpenShop(GameCurrency currency)
    {
        if (currency is GameCurrency.GEMS or GameCurrency.COINS)
            OpenShop(currency == GameCurrency.GEMS ? _gems : _coins);
    }

    /// <summary>Scrolls to the free chest at once.</summary>
    public void ShowFreeChest() => _street.GoTo(_freeChest, atOnce: true);

    /// <summary>Scrolls back to the first house.</summary>
    public void ShowBeginning(float seconds) => _street.GoToBeginning(seconds);

    public void OpenShopAndMoveToCoinDoublerTiles() => OpenShop(_doubler);

    public void OpenShopAtCards() => OpenShop(CardsPart);

    public override bool Prepare()
    {
        if (base.Prepare())
        {
            _street.Stock(isAhead: true);
            return true;
        }
        bool hasMore = false;
        RunUnseen(() => hasMore = _street.OpenNext());
        return hasMore;
    }

    protected override void Lay(SceneObject panel)
    {
        _street = ShopStreet.Add(panel);
        _street.AddBlock(ChestsPart, House<FreeChest>(first => _freeChest = first), House<FreeChest>(static second => second.SlotIndex = 1),
            Chest(1), Chest(2), Chest(3), House<InviteFriendTile>());

        _street.AddBlock(CardsPart, House<ShopDoor>(static shop =>
        {
            shop.ownWidth = CardShop.Width;
            shop.add = CardShop.Add;
            shop.isThere = static () => CardRow.hasCards;
            shop.hasSomethingFree = static () => hasFreeCard;
        }));

        // Without packs there is only one house with gems, which would stand alone.
        _street.AddBlock(MoneyPart, House<ShopRewardedVideoTileHandler>(tile => (tile.IsFreeGems, _gems) = (true, tile)),
            Gems(1), Gems(2), Gems(3), Gems(4), Gems(5), House<ShopOfferwallTileHandler>(tile => _coins = tile),
            House<ShopRewardedVideoTileHandler>(), Coins(1), Coins(2), Coins(3), Coins(4));
        _street.AddBlock(MoneyPart, House<ShopDoor>(shop =>
        {
            shop.ownWidth = CoinDoubler.Width;
            shop.add = CoinDoubler.Add;
            shop.isThere = CoinsDoublerController.IsFeatureEnabled;
            _doubler = shop;
        }));
        _street.AddBlock(MoneyPart, House<ShopKeysTilesHandler>(), Keys(0), Keys(1), Keys(2), Keys(3), Keys(4),
            House<ShopTicketsForAdTileHandler>(), Tickets(0), Tickets(1));

        _street.AddBlock(OffersPart, House<ShopAchievementOfferTileHandler>());
        // The packs with the best value come first.
        _street.AddBlock(OffersPart, House<ShopSpecialOfferTileHandler>());
        _street.AddBlock(OffersPart, House<ShopCustomOfferTileHandler>());
        _street.AddBlock(OffersPart, House<ShopCardsBundleTileHandler>());
        _street.AddBlock(OffersPart, House<ShopRookieOfferTileHandler>(), House<SubscriptionTileHandler>());
        _street.AddBlock(OffersPart, House<SpecialEventOfferTileHandler>(), House<SpecialEventLeaderTileHandler>());

        _street.onPart = Follow;
        panel.AddRect<NotificationCounter>("Edges", Sinking(Place.AlongTop(226, 854, Left)), counter => counter.street = _street);

        // Added last, so that the focus starts in the street
        _heading = panel.AddLine(Place.AlongTop(148, 60, Left, Right), 40, head =>
        {
            head.AddText(Localizer.text("SHOP_TITLE"), Lettering.Screen);
            _till = head.AddRect("Till", Place.Fill()).Grow().AddLine(Place.Fill(), 14, till =>
            {
                till.AddIcon(Icons.Voucher.solid, 48);
                (_noMoney, _money) = till.AddNamed(Localizer.text("PAY_NO_REAL_MONEY"), "", Lettering.StrongBody, Lettering.Small);
            });
        });
        (_noMoney.minSize, _money.wraps) = (15, true);

        static Func<SceneObject, ShopTile> Tickets(int pack) =>
            House<ShopTicketsForGemsTileHandler>(tile => tile.ShopItem = ShopItems.TicketPacks[pack]);
        static Func<SceneObject, ShopTile> Chest(int slot) => House<ShopSpecialChestTileHandler>(tile => tile.SlotIndex = slot);
        static Func<SceneObject, ShopTile> Keys(int pack) =>
            House<ShopKeysForGemsTileHandler>(tile => tile.ShopItem = ShopItems.KeyPacks[pack]);
        static Func<SceneObject, ShopTile> Gems(int slot) => House<ShopGemsTileHandler>(tile => tile.SlotIndex = slot);
        static Func<SceneObject, ShopTile> Coins(int slot) => House<ShopCoinsForGemsTileHandler>(tile => tile.SlotIndex = slot);
    }

    protected override void OnEnable()
    {
        if (ShopManager.Instance is { } shop)
        {
            shop.OffersChanged += Refresh;
            shop.gemFilms.Ask();
            shop.coinFilms.Ask();
            FreeChests.Ask(shop.TellOfChange);
        }
        Refresh();
        _street.Align();
    }

    protected override void OnDisable() => ShopManager.Instance?.OffersChanged -= Refresh;

    private void Refresh()
    {
        _street.Refresh();
        int? left = ShopManager.vouchers;
        _till.SetActive(left != null);
        _money.text = left is { } cents ? VoucherNote.Write(cents) : "";
        if (_head == null || !_tabParts.SequenceEqual(Enumerable.Range(0, Parts.Length).Where(_street.HasPart)))
            LayTabs();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    private void LayTabs()
    {
        if (_head != null)
            SceneObject.Destroy(_head);
        _tabParts.Clear();
        _tabParts.AddRange(Enumerable.Range(0, Parts.Length).Where(_street.HasPart));
        string[] names = [.. _tabParts.Select(static part => part == MoneyPart && !ShopManager.sellsPacks
            ? Localizer.count("COINS", 2) : Localizer.text(Parts[part]))]; // gems are sold in packs
        _head = _heading.AddLine(Place.Left(0, 0, 0, 60), 12, steps =>
        {
            _back = steps.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), () => Step(-1));
            _tabs = steps.AddTabs(Place.Left(0, 0, 0, 60), names);
            _tabs.rectTransform.SetWidth(_tabs.length);
            _on = steps.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Left(0, 0), () => Step(1));
        });
        ShowSteps();
        _tabs.onSelected.Bind(tab =>
        {
            ShowSteps();
            if (!_isFollowing)
                _street.GoToPart(_tabParts[tab]);
        });
    }

    /// <summary>At either end, there is nothing to step to.</summary>
    private void ShowSteps()
    {
        _back.SetState(_tabs.selected > 0);
        _on.SetState(_tabs.selected < _tabParts.Count - 1);
    }

    private void Step(int by) => _tabs.selected = Math.Clamp(_tabs.selected + by, 0, _tabParts.Count - 1);

    /// <summary>Selects the tab of the part that is in sight.</summary>
    private void Follow(int part)
    {
        if (_tabParts.IndexOf(part) is not (>= 0 and var tab) || tab == _tabs.selected)
            return;
        _isFollowing = true;
        _tabs.selected = tab;
        _isFollowing = false;
    }
}
