using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The shop for single cards: a row of cards for coins, one of them free, and a new row for gems.</summary>
public sealed class CardShop : Component
{
    /// <summary>Size of the house with its six cards.</summary>
    public const float Width = 2 * Margin + CardRow.Places * (CardPlace.Width + Gap) - Gap, Height = 776;

    private const float Gap = 20, Margin = 34;

    /// <summary>Seconds until the first card turns over.</summary>
    private const float TurnDelay = 0.02f;

    private static GameData game => GameData.Instance;

    /// <summary>Seconds between two cards that turn over.</summary>
    private const float TurnsApart = 0.08f;

    private readonly CardPlace[] _places = new CardPlace[CardRow.Places];
    private Text _time = null!;
    private ButtonFace _others = null!;
    private long _shownLeft = -1;
    private bool _isAsking;

    /// <summary>Adds the card shop's house, unless there is nothing left to sell.</summary>
    public static SceneObject? Add(SceneObject street, Place place) =>
        CardRow.hasCards ? street.AddHouse(Localizer.text("CARD_SHOP"), place, static house => house.Add<CardShop>()) : null;

    /// <summary>Starts a new row at once, even if the shop isn't open, and tells the publisher.</summary>
    public static void FreshReroll()
    {
        if (Scenes.Find<CardShop>() is { } shop)
        {
            shop.RenewForTime();
            return;
        }
        CardRow.Renew();
        CardRow.AskForTime(isNew: true);
    }

    protected override void Awake()
    {
        _time = sceneObject.AddTime("", Place.TopRight(8, 9));
        sceneObject.AddLine(Place.AlongTop(108, 472, Margin, Margin), Gap, row =>
        {
            for (int i = 0; i < _places.Length; i++)
                _places[i] = CardPlace.Add(row, i);
        });
        sceneObject.AddBox(Place.AlongBottom(144, 2, Margin, Margin), Look.Tile, 0);
        sceneObject.AddLine(Place.AlongBottom(0, 144, Margin, Margin), Gap, foot =>
        {
            foot.AddNamed(Localizer.text("CARD_SHOP_NONE"), Localizer.text("CARD_SHOP_WAIT"), Lettering.StrongBody, Lettering.Small);
            _others = foot.AddButton(Localizer.text("CARD_SHOP_OTHERS"), ButtonKind.Ordinary, Place.Left(0, 0, 400, 80), AskForOthers,
                static face => face.icon = Icons.Replay).WithKey(Key.R).Get<ButtonFace>()!;
        });
    }

    protected override void OnEnable()
    {
        game.cards.Added += OnTokensAdded;
        bool isNew = CardRow.Mend();
        Refresh();
        AskForTime(isNew);
    }

    protected override void OnDisable()
    {
        if (GameData.Find() is { } game)
            game.cards.Added -= OnTokensAdded;
    }

    protected override void Update()
    {
        long left = Math.Max(0, CardRow.nextRow - Utils.getSystemTimestamp());
        if (left == _shownLeft || Scenes.Find<FilmScreen>() != null) // the row stays until its free card is paid with the film
            return;
        _shownLeft = left;
        _time.text = string.Format(Localizer.text("CARD_SHOP_NEW"), Utils.timeInSecondsToHMS(left, skipZeroHour: false));
        foreach (var place in _places)
            place.LookForFilm();
        if (left <= 0 && !_isAsking)
            RenewForTime();
    }

    private void RenewForTime()
    {
        Renew(turns: false);
        AskForTime(isNew: true);
    }

    /// <summary>Refreshes once per frame, since a chest may add hundreds of tokens at once.</summary>
    private void OnTokensAdded() => CallSoon(Refresh);

    private void Refresh()
    {
        foreach (var place in _places)
            place.Refresh();
        _others.ShowPrice(CardRow.priceOfOthers);
    }

    /// <param name="turns">Whether the cards turn over to show the new row.</param>
    private void Renew(bool turns)
    {
        for (int i = 0; i < _places.Length && turns; i++)
            _places[i].TurnOver(TurnDelay + i * TurnsApart);
        CardRow.Renew();
        Refresh();
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    /// <summary>Asks the publisher when the next row comes. Until he answers, no row is replaced.</summary>
    private void AskForTime(bool isNew)
    {
        _isAsking = true;
        CardRow.AskForTime(isNew, () => (_isAsking, _shownLeft) = (false, -1));
    }

    /// <summary>Offers a new row of cards for gems. It asks first, because the present cards are lost.</summary>
    private void AskForOthers()
    {
        if (_isAsking || !Interface.IsInSight(_others.button)) // its key also works while the street shows other houses
            return;
        if (CardRow.priceOfOthers.canBePaid)
            MessagePopup.Offer(Localizer.text("CARD_SHOP_OTHERS"), Localizer.text("CARD_SHOP_OTHERS_MESSAGE"),
                (string.Format(Localizer.text("BUY_NOW_FOR"), Localizer.count("REWARD_GEMS", CardRow.priceOfOthers.amount)), BuyOthers),
                (Localizer.text("CANCEL"), static () => { }));
        else
            CardRow.priceOfOthers.TryPay(); // tells the player how many gems are missing
    }

    /// <summary>Sells a new row of cards, if the publisher agrees.</summary>
    private void BuyOthers()
    {
        var price = CardRow.priceOfOthers;
        _isAsking = true;
        FennickServer.inst!.GetShopCards(answer =>
        {
            _isAsking = false;
            if (answer.ret != 0)
                Toast.Refuse(Localizer.textOrOwn(answer.msg));
            else if (this.IsAlive() && price.TryPay())
            {
                Renew(turns: true);
                CardRow.TakeTime(answer.data.cd);
                AskForTime(isNew: true);
            }
        }, () =>
        {
            _isAsking = false;
            Toast.Refuse(Localizer.text("SYS_NO_CONNECTION_TITLE"));
        });
    }
}
