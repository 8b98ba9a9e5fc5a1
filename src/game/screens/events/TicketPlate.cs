/*
 * Builds a plate with a head line for the tickets held and the stage's price, above a line of ways
 * to get more. The constructor lays it out once. Show then only rewrites the two numbers and
 * switches the parts of the film's way, so it has to be called again when tickets, price or film
 * change. Bounce and Highlight are short effects on the same plate.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The player's tickets for the special event, and the ways to get more: a film each day, and packs for gems.</summary>
internal sealed class TicketPlate
{
    public const float Width = 1920 - MenuPanel.Left - MenuPanel.Right, Height = 208;

    private readonly SceneObject _plate, _ways, _film;
    private readonly Image _frame;
    private readonly Text _held, _costs, _tomorrow;
    private readonly Button _watch;

    public TicketPlate(SceneObject page, Place place)
    {
        _plate = page.AddBox(place, Look.Wall, 12).sceneObject;
        // The frame reaches 7 beyond the plate on each side and starts with no alpha, so it stays
        // unseen until Highlight gives it its colour.
        _frame = _plate.AddBox(Place.Fill(-7, -7, -7, -7), Look.Bone.WithAlpha(0), 16);
        _frame.outline = 4;
        _frame.sceneObject.StandAside();
        _plate.StackUp(20, new Padding(16, 22, 16, 16));
        var head = _plate.AddLine(Place.AlongTop(0, 0), 16);
        _held = head.AddTextWithIcon(Icons.Ticket.solid, "", Lettering.Label);
        head.AddSpace();
        _costs = head.AddText("", Lettering.Body, color: Look.Soft);
        _ways = _plate.AddLine(Place.AlongTop(0, 0), 16);
        _film = AddWay(Icons.Television.line, "TICKETS_FILM", "TICKETS_FILM_HINT");
        _watch = _film.AddButton($"+{TicketFilm.tickets}", ButtonKind.Ordinary, Place.Left(0, 0, 104, 72), static () => TicketFilm.Watch());
        _tomorrow = _film.AddText(Localizer.text("TICKETS_TOMORROW"), Lettering.StrongBody, color: Look.Soft);
        AddPack(ShopItems.TicketPacks[0], "TICKETS_BUY", "TICKETS_BUY_HINT");
        AddPack(ShopItems.TicketPacks[1], "TICKETS_BUY_TEN", "TICKETS_BUY_TEN_HINT");
    }

    /// <summary>Updates the player's tickets, and whether there is a film for more.</summary>
    /// <param name="price">Price of the current stage.</param>
    public void Show(Price price)
    {
        _held.text = Localizer.count("REWARD_TICKETS", GameData.Instance.purse.tickets.amount);
        _costs.text = Localizer.count("TICKETS_COST", price.amount);
        TicketFilm.NoteOffer();
        bool canWatch = TicketFilm.secondsLeft == 0;
        // While the wait runs, the way stays with its note about tomorrow in place of the button,
        // film or not. It vanishes only when secondsLeft is 0 and hasFilm is false.
        _film.SetActive(TicketFilm.hasFilm || !canWatch);
        _watch.sceneObject.SetActive(canWatch);
        _tomorrow.sceneObject.SetActive(!canWatch);
    }

    /// <summary>Bounces the number of tickets after a change.</summary>
    public void Bounce()
    {
        if (Motion.isReduced)
            return;
        // A bounce cut short can leave the number enlarged, so its scale is reset; otherwise quick
        // repeats would add up.
        Tweens.Kill(_held.transform);
        _held.transform.localScale = Vector3.One;
        _held.transform.PunchScale(new Vector3(0.25f), 0.25f, vibrato: 1).SetTarget(_held.transform).InRealTime();
    }

    /// <summary>Frames the plate for a few seconds, to show where tickets come from.</summary>
    public void Highlight()
    {
        // Ends a fade that is still waiting or running, which would hide the frame too early on a
        // second call. The frame then holds for 3 seconds and fades in half a second.
        Tweens.Kill(_frame);
        _frame.color = Look.Bone;
        _frame.TweenAlpha(0, 0.5f).SetDelay(3).SetTarget(_frame).InRealTime();
    }

    private SceneObject AddWay(Sprite picture, string textId, string hintId)
    {
        var way = _ways.AddBox(Place.AlongTop(0, 104), Look.Tile).Share().sceneObject;
        way.LineUp(20, left: 24, right: 16);
        way.AddIcon(picture, 48);
        way.AddNamed(Localizer.text(textId), Localizer.text(hintId), Lettering.StrongBody, Lettering.Small);
        return way;
    }

    private void AddPack(ShopItem pack, string textId, string hintId) =>
        AddWay(Icons.Gem.solid, textId, hintId).AddPriceButton("", Price.Gems(pack.GemsCost), Place.Left(0, 0, 144, 72),
            () => ShopTicketsForGemsTileHandler.ExchangeCurrency(pack), size: 26);
}
