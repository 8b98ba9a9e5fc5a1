using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Devtools;

/// <summary>
/// Does what most players do in the menu between two missions: collects the day's supplies, claims ranks, opens chests and upgrades cards.
/// Cards in use come first; all others wait until those have every upgrade that is possible.
/// </summary>
/// <param name="spends">Whether to buy something for play money as well.</param>
internal sealed class MenuVisit(ControlPresser presser, bool spends, DayPlan? plan = null)
{
    /// <summary>More presses than this in one place mean that they lead nowhere.</summary>
    private const int MostPresses = 100;

    /// <summary>Limits for one visit to the shop. Its badge may stay, as a film can be left for later.</summary>
    private const int MostInShop = 12, StepsInShop = 4, MostPurchases = 60;

    /// <summary>How much more health times damage makes a character clearly stronger.</summary>
    private const float ClearLead = 1.25f;

    private readonly List<SkillCardHandler> _cards = [];
    private readonly List<ReadyMark> _marks = [];
    private readonly List<CurrencyDisplayHandler> _currencies = [];
    private readonly HashSet<Skill> _unaffordable = [];
    private readonly int _event = plan?.tournament ?? 0;

    /// <summary>What is left to do before the next mission. The first one is under way.</summary>
    private Queue<Func<bool>>? _errands;

    /// <summary>Presses for the current errand.</summary>
    private int _presses;
    private int _steps, _stepsToSales;
    private bool _isSaving;

    /// <summary>Presses the next control. Call it in the menu while nothing covers it.</summary>
    public void Act()
    {
        _errands ??= plan?.HasErrands() == false ? new() : ListErrands();
        while (!(_errands.TryPeek(out var errand) ? errand() : StartPlaying()))
        {
            _errands.TryDequeue(out _);
            _presses = 0;
        }
        if (++_presses > MostPresses)
            throw new InvalidOperationException(
                $"{GameData.Instance.getCurrentScreenName()} takes press after press, and nothing comes of it.");
    }

    /// <summary>Lists all errands in their order. Each presses its next control, or returns false when it is done.</summary>
    private Queue<Func<bool>> ListErrands() => new(
    [
        TakeSupplies,
        ClaimRanks,
        OpenWhatIsReady,
        OpenEventChests,
        TakeShopGifts,
        () => plan != null && BuyCharacter(),
        ChooseLeader,
        () => Upgrade<CharactersPanelHandler>(isInUse: true),
        () => Upgrade<EquipmentPanelHandler>(isInUse: true),
        FillGearSlots,
        () => Upgrade<CharactersPanelHandler>(isInUse: false),
        () => Upgrade<EquipmentPanelHandler>(isInUse: false),
        () => plan != null && GoShopping(),
        () => _presses == 0 && spends && Spender.Buy(),
    ]);

    private bool TakeSupplies() =>
        _presses == 0
            && Press(MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel == null && button.shownNews > 0));

    private bool ClaimRanks() => GoTo<RanksProgressionPanelHandler>()
        || IsAt<RanksProgressionPanelHandler>() && Press(presser.FindMain());

    private bool OpenWhatIsReady()
    {
        if (GoTo<CampaignPanel>())
            return true;
        Scenes.FindAll(_marks);
        return Press(_marks.Find(static mark => ControlPresser.Sees(mark.sceneObject.GetInParents<Button>())));
    }

    private bool OpenEventChests() => GoTo<LiveEventsPanel>()
        || IsAt<LiveEventsPanel>() && ButtonOf<LiveEventsPanel>() is { shownNews: > 0 }
            && Press(presser.Find(Localizer.text("LE_CHEST_POPUP_NAME")));

    /// <summary>Takes everything that the shop gives away, from one end to the other.</summary>
    private bool TakeShopGifts()
    {
        if (GoTo<ShopPanelHandler>())
            return true;
        if (!IsAt<ShopPanelHandler>() || _presses > MostInShop)
            return false;
        if (!Press(presser.FindMain()) && !(presser.FindFilm() is { } film && plan?.TakeFilm() != false && Press(film)))
        {
            if (ButtonOf<ShopPanelHandler>() is not { shownNews: > 0 } || _steps++ > StepsInShop)
                return false;
            presser.Press(Key.E);
        }
        return true;
    }

    /// <summary>Lets the strongest character lead, if he is clearly stronger.</summary>
    private bool ChooseLeader()
    {
        var best = Skill.All.Values.Where(static card => card.Category == SkillCategory.CharacterSkill && !card.IsLocked())
            .MaxBy(StrengthOf)!;
        if (StrengthOf(best) < ClearLead * StrengthOf(GameData.Instance.loadout.character))
            return false;
        if (!IsAt<CharactersPanelHandler>())
            return Press(ButtonOf<CharactersPanelHandler>());
        Scenes.FindAll(_cards);
        return Choose(_cards.Find(card => card.Skill == best)!) || Press(presser.FindMain());
    }

    private static float StrengthOf(Skill card) => card.GetStrength(card.levelInUse);

    private bool Upgrade<T>(bool isInUse) where T : SkillsPanelHandler
    {
        if (_isSaving)
            return false;
        if (GoTo<T>())
            return true;
        if (!IsAt<T>())
            return false;
        Scenes.FindAll(_cards);
        var wanted = _cards.Find(card => card.Skill is { } skill && !skill.IsLocked() && skill.CanSkillBeUpgraded()
            && !_unaffordable.Contains(skill) && (!isInUse || card.face.content.use != ""));
        if (wanted == null)
            return false;
        if (Choose(wanted))
            return true;
        var upgrade = MenuPanelsManager.inst!.Find<T>().upgradeButton;
        if (ControlPresser.Sees(upgrade) && upgrade.Get<ButtonFace>()!.price is not "" and var price && Count(price) <= CountCoins())
            return Press(upgrade);
        _isSaving = isInUse;
        _unaffordable.Add(wanted.Skill!);
        return !isInUse && Upgrade<T>(isInUse);
    }

    /// <summary>Puts unused gear into empty slots.</summary>
    private bool FillGearSlots()
    {
        if (!IsAt<EquipmentPanelHandler>())
            return false;
        Scenes.FindAll(_cards);
        return _cards.Count(static card => card.face.content.use != "") < PlayerData.NUMBER_OF_SKILL_SLOTS
            && _cards.Find(static card => card.face.content is { use: "", condition: "" }) is { } spare
            && (Choose(spare) || Press(presser.Find(Localizer.text("GEAR_CARRY"))));
    }

    /// <summary>Selects a card. False if it is selected already.</summary>
    private bool Choose(SkillCardHandler card)
    {
        if (card.isLifted)
            return false;
        if (ControlPresser.Sees(card.face.control))
            presser.Press(card.face.control!);
        else
            presser.Press(Key.E); // to the next page
        return true;
    }

    /// <summary>Buys a new character as soon as there are enough gems.</summary>
    private bool BuyCharacter()
    {
        if (VantorSkills.SkillsDictionary.Values.FirstOrDefault(static card =>
            card is { canBeBought: true, BuyCurrency: "HC", price.canBePaid: true } && !ShopSubscription.Brings(card)) is not { } wanted)
            return false;
        if (!IsAt<CharactersPanelHandler>())
            return Press(ButtonOf<CharactersPanelHandler>());
        Scenes.FindAll(_cards);
        return Choose(_cards.Find(card => card.Skill == wanted)!) || Press(presser.FindMain());
    }

    /// <summary>Spends coins that no upgrade needs on cards, and gems that no character needs on chests.</summary>
    private bool GoShopping()
    {
        bool hasPeople = VantorSkills.SkillsDictionary.Values.All(
            static card => card.Category != SkillCategory.CharacterSkill || !card.IsLocked());
        bool wantsChest = hasPeople && Price.Gems(Chests.LargeChest.GemsCost).canBePaid;
        bool wantsCard = _unaffordable.Count == 0 && CardRow.hasCards && Enumerable.Range(0, CardRow.Places).Any(IsCheap);
        if (!wantsChest && !wantsCard || _presses > MostPurchases || _stepsToSales > 2 * StepsInShop)
            return false;
        if (!IsAt<ShopPanelHandler>())
            return Press(ButtonOf<ShopPanelHandler>());
        if (wantsChest && presser.FindPriced(Icons.Gem, Chests.LargeChest.GemsCost) is { } chest)
            return Press(chest);
        if (wantsCard && Enumerable.Range(0, CardRow.Places).Where(IsCheap)
            .Select(place => presser.FindPriced(Icons.Coin, CardRow.GetSale(CardRow.GetCard(place)!).price.amount))
            .FirstOrDefault(static button => button != null) is { } card)
            return Press(card);
        presser.Press(_stepsToSales++ < StepsInShop ? Key.Q : Key.E); // from one end to the other
        return true;

        static bool IsCheap(int place) => CardRow.IsOpen(place) && !CardRow.IsFree(place) && CardRow.GetCard(place) is { } card
            && Price.Coins(3 * CardRow.GetSale(card).price.amount).canBePaid;
    }

    private bool StartPlaying() => (plan?.Next() ?? (asksForEvent ? Outing.Tournament : Outing.NextMission)) switch
    {
        Outing.NextMission => PlayFrom<CampaignPanel>(),
        _ when !IsAt<LiveEventsPanel>() => Press(ButtonOf<LiveEventsPanel>()),
        Outing.SpecialEvent => Play(Scenes.Find<SpecialEventTile>()),
        _ when Scenes.Find<SpecialEventPage>() != null => PressEscape(),
        _ => Play(FindTournament()),
    };

    /// <summary>The tournament to play, or the next one if that costs a film.</summary>
    private EventTile? FindTournament()
    {
        if (Scenes.Find<EventsMap>()?.tiles is not { } tiles)
            return null;
        return LiveEventPopup.IsForFilm(tiles[_event].tournament!) ? tiles[(_event + 1) % tiles.Count] : tiles[_event];
    }

    private static bool asksForEvent => BattlePassManager.GetCurrentChallenge()?.isOfEvents == true;

    private bool Play(EventTile? tile) => Press(tile is { isChosen: false } ? tile.button : presser.FindMain()) || Wait();

    private bool PressEscape()
    {
        presser.Press(Key.Escape);
        return true;
    }

    private bool PlayFrom<T>() where T : MenuPanel => IsAt<T>() ? Press(presser.FindMain()) || Wait() : Press(ButtonOf<T>());

    private static bool Wait() => true;

    /// <summary>Goes to a panel if its badge shows that there is something to do.</summary>
    private bool GoTo<T>() where T : MenuPanel => !IsAt<T>() && ButtonOf<T>() is { shownNews: > 0 } button && Press(button);

    private static bool IsAt<T>() => MenuPanelsManager.inst!.currentActivePanel is T;

    private static NavigationButton? ButtonOf<T>() => MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is T);

    private bool Press(Component? shown)
    {
        if (shown != null)
            presser.Press(shown);
        return shown != null;
    }

    private int CountCoins()
    {
        Scenes.FindAll(_currencies);
        return Count(_currencies.Find(static money => money.currency == GameCurrency.COINS)!.shown);
    }

    private static int Count(string text) => int.Parse(string.Concat(text.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture);
}
