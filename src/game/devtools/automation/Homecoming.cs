using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Devtools;

/// <summary>
/// What most players do between two missions, by what the menu shows them: take the day's supplies, claim ranks, open what is ready,
/// and upgrade cards. What is in use comes first, and the rest waits until that has all that its cards can give.
/// </summary>
/// <param name="spends">It also buys something, for play money.</param>
internal sealed class Homecoming(Fingers fingers, bool spends, DayPlan? plan = null)
{
    /// <summary>Nobody presses as often in one place, unless it leads nowhere.</summary>
    private const int MostPresses = 100;

    /// <summary>Some leave a film for later.</summary>
    private const int MostInShop = 12, StepsInShop = 4, MostPurchases = 60;

    private const int NoErrands = 100;

    private readonly List<SkillCardHandler> _cards = [];
    private readonly List<ReadyMark> _marks = [];
    private readonly List<CurrencyDisplayHandler> _purse = [];
    private readonly HashSet<Skill> _tooDear = [];
    private readonly int _event = plan?.tournament ?? 0;
    private int _errand = plan?.HasErrands() == false ? NoErrands : 0, _presses, _steps, _stepsToSales;
    private bool _isSaving;

    /// <summary>Presses what comes next, in the menu with nothing over it.</summary>
    public void Act()
    {
        while (!Try())
            (_errand, _presses) = (_errand + 1, 0);
        if (++_presses > MostPresses)
            throw new InvalidOperationException($"{GameData.Instance.getCurrentScreenName()} takes press after press, and nothing comes of it.");
    }

    /// <summary>False when the errand is done.</summary>
    private bool Try() => _errand switch
    {
        0 => TakeSupplies(),
        1 => ClaimRanks(),
        2 => OpenWhatIsReady(),
        3 => OpenEventChests(),
        4 => WalkTheStreet(),
        5 => plan != null && HireSomebody(),
        6 => Upgrade<CharactersPanelHandler>(isInUse: true),
        7 => Upgrade<EquipmentPanelHandler>(isInUse: true),
        8 => FillPockets(),
        9 => Upgrade<CharactersPanelHandler>(isInUse: false),
        10 => Upgrade<EquipmentPanelHandler>(isInUse: false),
        11 => plan != null && GoShopping(),
        12 => _presses == 0 && spends && Spender.Buy(),
        _ => GoOn(),
    };

    private bool TakeSupplies() => _presses == 0 && Press(MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel == null && button.shownNews > 0));

    private bool ClaimRanks() => GoTo<RanksProgressionPanelHandler>() || IsAt<RanksProgressionPanelHandler>() && (Press(fingers.FindMain()) || TurnPage());

    /// <summary>What the badge still counts lies on the panel's other page.</summary>
    private bool TurnPage()
    {
        if (ButtonOf<RanksProgressionPanelHandler>() is not { shownNews: > 0 })
            return false;
        fingers.Press(Key.Tab);
        return true;
    }

    private bool OpenWhatIsReady()
    {
        if (GoTo<CampaignPanel>())
            return true;
        _marks.Clear();
        Scenes.FindAll(_marks);
        return Press(_marks.Find(static mark => Fingers.Sees(mark.sceneObject.GetInParents<Button>())));
    }

    private bool OpenEventChests() => GoTo<LiveEventsPanel>()
        || IsAt<LiveEventsPanel>() && ButtonOf<LiveEventsPanel>() is { shownNews: > 0 } && Press(fingers.Find(Localizer.text("LE_CHEST_POPUP_NAME")));

    /// <summary>Takes what the shop gives for nothing, from one end of its street to the other.</summary>
    private bool WalkTheStreet()
    {
        if (GoTo<ShopPanelHandler>())
            return true;
        if (!IsAt<ShopPanelHandler>() || _presses > MostInShop)
            return false;
        if (!Press(fingers.FindMain(button => button.Get<ButtonFace>()!.icon != Icons.Video || plan?.TakeFilm() != false)))
        {
            if (ButtonOf<ShopPanelHandler>() is not { shownNews: > 0 } || _steps++ > StepsInShop)
                return false;
            fingers.Press(Key.E);
        }
        return true;
    }

    private bool Upgrade<T>(bool isInUse) where T : SkillsPanelHandler
    {
        if (_isSaving)
            return false;
        if (GoTo<T>())
            return true;
        if (!IsAt<T>())
            return false;
        _cards.Clear();
        Scenes.FindAll(_cards);
        var wanted = _cards.Find(card => card.face.content.isReady && !_tooDear.Contains(card.Skill!) && (!isInUse || card.face.content.use != ""));
        if (wanted == null)
            return false;
        if (Choose(wanted))
            return true;
        if (fingers.FindMain() is { } upgrade && Count(upgrade.Get<ButtonFace>()!.price) <= CountCoins())
            return Press(upgrade);
        _isSaving = isInUse;
        _tooDear.Add(wanted.Skill!);
        return !isInUse && Upgrade<T>(isInUse);
    }

    /// <summary>Gear that lies about finds an empty pocket.</summary>
    private bool FillPockets()
    {
        if (!IsAt<EquipmentPanelHandler>())
            return false;
        _cards.Clear();
        Scenes.FindAll(_cards);
        return _cards.Count(static card => card.face.content.use != "") < PlayerData.NUMBER_OF_SKILL_SLOTS
            && _cards.Find(static card => card.face.content is { use: "", condition: "" }) is { } spare
            && (Choose(spare) || Press(fingers.Find(Localizer.text("GEAR_CARRY"))));
    }

    /// <summary>False if the card is chosen already.</summary>
    private bool Choose(SkillCardHandler card)
    {
        if (card.face.isSelected)
            return false;
        if (Fingers.Sees(card.face.control))
            fingers.Press(card.face.control!);
        else
            fingers.Press(Key.E); // pages to the next one
        return true;
    }

    /// <summary>Gems go for somebody new as soon as there are enough.</summary>
    private bool HireSomebody()
    {
        if (VantorSkills.SkillsDictionary.Values.FirstOrDefault(static card => card is { canBeBought: true, BuyCurrency: "HC", price.canBePaid: true }) is not { } wanted)
            return false;
        if (!IsAt<CharactersPanelHandler>())
            return Press(ButtonOf<CharactersPanelHandler>());
        _cards.Clear();
        Scenes.FindAll(_cards);
        return Choose(_cards.Find(card => card.Skill == wanted)!) || Press(fingers.FindMain());
    }

    /// <summary>Coins that no upgrade waits for go for cards, and gems that nobody waits for go for chests.</summary>
    private bool GoShopping()
    {
        bool hasPeople = VantorSkills.SkillsDictionary.Values.All(static card => card.Category != SkillCategory.CharacterSkill || !card.IsLocked());
        bool wantsChest = hasPeople && Price.Gems(Chests.LargeChest.GemsCost).canBePaid;
        bool wantsCard = _tooDear.Count == 0 && CardRow.hasCards && Enumerable.Range(0, CardRow.Places).Any(IsCheap);
        if (!wantsChest && !wantsCard || _presses > MostPurchases || _stepsToSales > 2 * StepsInShop)
            return false;
        if (!IsAt<ShopPanelHandler>())
            return Press(ButtonOf<ShopPanelHandler>());
        if (wantsChest && fingers.FindPriced(Icons.Gem, Chests.LargeChest.GemsCost) is { } chest)
            return Press(chest);
        if (wantsCard && Enumerable.Range(0, CardRow.Places).Where(IsCheap).Select(place => fingers.FindPriced(Icons.Coin, CardRow.GetSale(CardRow.GetCard(place)!).price.amount)).FirstOrDefault(static button => button != null) is { } card)
            return Press(card);
        fingers.Press(_stepsToSales++ < StepsInShop ? Key.Q : Key.E); // from one end to the other
        return true;

        static bool IsCheap(int place) => CardRow.IsOpen(place) && !CardRow.IsFree(place) && CardRow.GetCard(place) is { } card && Price.Coins(3 * CardRow.GetSale(card).price.amount).canBePaid;
    }

    private bool GoOn() => (plan?.Next() ?? (asksForEvent ? Outing.Tournament : Outing.NextMission)) switch
    {
        Outing.NextMission => PlayFrom<CampaignPanel>(),
        _ when !IsAt<LiveEventsPanel>() => Press(ButtonOf<LiveEventsPanel>()),
        Outing.SpecialEvent => Play(Scenes.Find<SpecialEventTile>()),
        _ when Scenes.Find<SpecialEventPage>() != null => PressEscape(),
        _ => Play(Scenes.Find<EventsMap>()?.GetEventTilesList is { } tiles ? LiveEventPopup.IsForFilm(tiles[_event].tournament!) ? tiles[(_event + 1) % tiles.Count] : tiles[_event] : null),
    };

    private static bool asksForEvent => BattlePassManager.GetCurrentChallenge()?.isOfEvents == true;

    private bool Play(EventTile? tile) => Press(tile is { isChosen: false } ? tile.button : fingers.FindMain()) || Wait();

    private bool PressEscape()
    {
        fingers.Press(Key.Escape);
        return true;
    }

    private bool PlayFrom<T>() where T : MenuPanel => IsAt<T>() ? Press(fingers.FindMain()) || Wait() : Press(ButtonOf<T>());

    private static bool Wait() => true;

    /// <summary>Goes to a panel if its badge says that there is something to do.</summary>
    private bool GoTo<T>() where T : MenuPanel => !IsAt<T>() && ButtonOf<T>() is { shownNews: > 0 } button && Press(button);

    private static bool IsAt<T>() => MenuPanelsManager.inst!.currentActivePanel is T;

    private static NavigationButton? ButtonOf<T>() => MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is T);

    private bool Press(Component? shown)
    {
        if (shown != null)
            fingers.Press(shown);
        return shown != null;
    }

    private int CountCoins()
    {
        _purse.Clear();
        Scenes.FindAll(_purse);
        return Count(_purse.Find(static money => money.currency == GameCurrency.COINS)!.shown);
    }

    private static int Count(string text) => int.Parse(string.Concat(text.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture);
}
