/*
 * Shows a tile for free tickets, with TicketFilm holding the amount, the wait and whether a film
 * is at hand. Lay builds the window and a blank button, which Tick then fills with its state, text
 * and icon.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Gives tickets for a film once a day while a special event runs.</summary>
public sealed class ShopTicketsForAdTileHandler : ShopTile
{
    private DisableableButton _button = null!;

    public static bool isFree => isThere && TicketFilm.secondsLeft == 0 && TicketFilm.hasFilm;

    protected override bool isNews => isFree;

    protected override string title => Localizer.count("REWARD_TICKETS", TicketFilm.tickets);
    /// <summary>
    /// Holds whether the wait is over instead of the seconds, so the text changes at that moment
    /// and not with each second.
    /// </summary>
    protected override string contents => $"{TicketFilm.tickets} {TicketFilm.secondsLeft == 0}";

    private static bool isThere => GameData.Instance.SellsEventTickets();

    public override bool Stock() => isThere;

    protected override void Lay(SceneObject house)
    {
        house.AddWindow(ShopPieces.Wood, Pictures.Tickets, TicketFilm.secondsLeft == 0);
        _button = house.AddButton(" ", ButtonKind.Ordinary, ShopPieces.SmallButton, () => TicketFilm.Watch(onChange));
    }

    protected override void Tick()
    {
        var face = _button.Get<ButtonFace>()!;
        long left = TicketFilm.secondsLeft;
        TicketFilm.NoteOffer();
        // At 0 seconds without a film, the button stays disabled, with the text for no film and no
        // icon.
        _button.SetState(left == 0 && TicketFilm.hasFilm);
        face.ShowWait(left, Localizer.text(TicketFilm.hasFilm ? "SHOP_FREE" : "FREE_CHEST_NO_FILM"), ready: ButtonKind.Ordinary);
        if (left == 0)
            face.icon = TicketFilm.hasFilm ? Icons.Television : null;
    }
}
