using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A place in the card shop. It sells a card, gives it for a film, or says when the place opens.</summary>
public sealed class CardPlace : Component
{
    public const float Width = 250;

    private const float CardHeight = Width * CardFace.Proportion, Dip = 0.4f, TurnSeconds = 0.7f;

    /// <summary>Seconds in which a new card, or one that is no longer free, can be seen but not bought.</summary>
    private const float RestSeconds = 2.5f;

    private int _place;
    private SkillCardHandler? _card;
    private SceneObject? _closed;
    private DisableableButton _button = null!;
    private ButtonFace _face = null!;
    private bool _isTurning, _hadFilm, _wasFree;

    private static GameData game => GameData.Instance;

    private static bool hasFilm => AdsManager.HasFilm(AdsPos.FreeCard);

    private bool isFree => CardRow.IsFree(_place);

    internal static CardPlace Add(SceneObject row, int place) =>
        row.AddRect($"CardSlot{place + 1}", Place.Left(0, 0, Width, 472)).Add<CardPlace>(added => added._place = place);

    protected override void Awake()
    {
        _button = sceneObject.AddButton(" ", ButtonKind.Ordinary, Place.AlongBottom(0, 88), OnClick);
        _face = _button.Get<ButtonFace>()!;
    }

    protected override void OnDisable()
    {
        Tweens.Kill(this);
        EndTurn();
    }

    /// <summary>Updates the place, unless its card is turning over.</summary>
    internal void Refresh()
    {
        if (_isTurning)
            return;
        bool isOpen = CardRow.IsOpen(_place);
        var card = isOpen ? CardRow.GetCard(_place) : null;
        if (!isOpen)
            ShowClosed();
        else if (_closed != null)
        {
            SceneObject.Destroy(_closed);
            _closed = null;
        }
        _button.sceneObject.SetActive(card != null);
        _card?.sceneObject.SetActive(card != null);
        if (card == null)
            return;
        if (_card != null && _card.Skill != card)
            _button.Rest(RestSeconds);
        _card ??= AddCard(card);
        _card.SetMultipleAmount(CardRow.GetSale(card).cards);
        _card.setSkill(card);
        _card.Refresh();
        RefreshPrice();
    }

    private void RefreshPrice()
    {
        if (_isTurning || CardRow.GetCard(_place) is not { } card)
            return;
        bool isFree = this.isFree;
        if (_wasFree && !isFree)
            _button.Rest(RestSeconds);
        (_wasFree, _hadFilm) = (isFree, hasFilm);
        var price = CardRow.GetSale(card).price;
        _face.ShowPrice(isFree ? null : price);
        _face.ShowWait(0, !isFree ? "" : Localizer.text(_hadFilm ? "SHOP_FREE" : "FREE_CHEST_NO_FILM"),
            ready: ButtonKind.Ordinary);
        if (isFree && _hadFilm)
            _face.icon = Icons.Television;
        _button.SetState(!isFree || _hadFilm);
    }

    /// <summary>Updates the price when a film has become available or unavailable, and the time until then.</summary>
    internal void LookForFilm()
    {
        if (_wasFree != isFree || _hadFilm != hasFilm || isFree && !_hadFilm)
            RefreshPrice();
    }

    /// <summary>Spins the card. It changes to the new card at 90 degrees, and nothing is sold until then.</summary>
    internal void TurnOver(float delay)
    {
        if (_card == null || !CardRow.IsOpen(_place))
            return;
        Tweens.Kill(this);
        _isTurning = true;
        _button.Rest(delay + TurnSeconds);
        Tween.Float(0, 360, TurnSeconds, Turn).SetDelay(delay).SetTarget(this).InRealTime();
    }

    private void Turn(float degrees)
    {
        if (_isTurning && degrees >= 90)
        {
            EndTurn();
            Refresh();
        }
        _card!.transform.localScale = new Vector3(Motion.isReduced ? 1 : MathF.Abs(MathF.Cos(float.DegreesToRadians(degrees))), 1, 1);
    }

    private void EndTurn()
    {
        _isTurning = false;
        _card?.transform.localScale = Vector3.One;
    }

    /// <summary>Buys the card and turns it over to the next one.</summary>
    private void OnClick()
    {
        if (_wasFree != isFree || _card!.Skill != CardRow.GetCard(_place))
        {
            Refresh(); // the player hasn't seen the new card or price yet
            return;
        }
        if (isFree)
        {
            AdsManager.inst.PlayAds(AdsPos.FreeCard, () =>
            {
                game.purchases.NoteOfferedFilm();
                game.purchases.NoteWatchedFilm();
                CardRow.TakeFree(_place);
                MenuNavigationBar.inst?.UpdateNotificationsStatus();
                Cheer();
                Refresh();
            });
            return;
        }
        _isTurning = true; // blocks refreshes during the purchase
        bool isBought = CardRow.Buy(_place);
        _isTurning = false;
        if (!isBought)
            return;
        _card!.Refresh(); // it counts the bought cards before it turns over
        Cheer();
        TurnOver(Dip);
    }

    /// <summary>Bounces the card and throws some confetti.</summary>
    private void Cheer()
    {
        if (_card == null || Motion.isReduced)
            return;
        Confetti.Burst((RectTransform)_card.transform, Look.Rarities[(int)_card.Skill!.UpgradePrices], 14);
        Tween.Float(0.85f, 1, Dip, share => _card.transform.localScale = new Vector3(share, share, 1))
            .SetEase(Ease.OutBack).SetDelay(0.02f).SetTarget(_card).InRealTime();
    }

    private SkillCardHandler AddCard(Progression.Skill card)
    {
        var added = sceneObject.AddSkillCard(Place.Top(0, 0, Width, 0), card);
        added.face.control = added.sceneObject.MakeButton(() => MenuStateManager.Instance!.ShowCard(added.Skill!));
        // The cards bob one after the other.
        added.sceneObject.Add<SineMovement>(bob =>
        {
            bob.MaxPositionOffset = new Vector3(0, 3, 0);
            bob.SinePeroid = 2;
            bob.TimeOffset = 0.5f * _place;
        });
        return added;
    }

    private void ShowClosed()
    {
        if (_closed != null)
            SceneObject.Destroy(_closed);
        int needed = CardRow.GetCardsToOpen(_place), bought = game.Player.BoughtCardsCount;
        _closed = sceneObject.AddRect("Closed", Place.TopLeft(0, 0, Width, CardHeight), place =>
        {
            place.AddBox(Place.Fill(0, 20), Color.Hex("212534"), 10);
            place.AddBox(Place.AlongTop(0, 34, -7, -7), Look.RoofSill, 6);
            place.AddIcon(Icons.Lock.line, Place.Center(0, -52, 72, 72), Look.Faint);
            var when = place.AddParagraph(string.Format(Localizer.text("CARD_SHOP_OPENS"), needed), Lettering.StrongSmall,
                Place.Center(0, 42, Width - 24, 84));
            (when.align, when.level) = (TextAlign.Center, TextLevel.Middle);
            place.AddBar((float)bought / needed, Look.Lamp, Place.Bottom(0, 52, 190, 14));
            place.AddText($"{bought}/{needed}", Lettering.StrongSmall, Place.Bottom(0, 28));
        });
    }
}
