/*
 * Builds the house that the chest tiles share: a lit display with the chest's picture, its token
 * and coin counts, a line for a note, the subclass's button and an info button. Lay is sealed and
 * fixes that order, while subclasses supply the chest, the light, LayButton and the popup, which
 * opens from both the display and the info button.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A chest in a tall house. A click on it shows its contents.</summary>
public abstract class ChestTile : ShopTile
{
    protected static readonly Place ButtonPlace = Place.Bottom(0, 20, 258, 92);

    public sealed override float width => 290;
    public sealed override bool isTall => true;

    protected abstract TokenCurrencyChest ChestConfig { get; }
    protected abstract Color light { get; }
    protected virtual bool isLit => true;

    protected Text note { get; private set; } = null!;

    protected override string title => Localizer.textOrOwn(ChestConfig.ChestName);
    protected sealed override float titleRoom => 40;
    /// <summary>
    /// Joins the values that the layout shows or depends on. Subclasses append their own, such as
    /// the odds or whether a film is needed.
    /// </summary>
    protected override string contents => $"{ChestConfig.name} {title} {ChestConfig.TotalTokenAmount} {ChestConfig.CoinsAmount} "
        + $"{ChestConfig.GemsCost} {isLit}";

    protected abstract void OpenChestContentPopup();

    /// <summary>Adds the button that opens the chest.</summary>
    protected abstract void LayButton(SceneObject house);

    protected sealed override void Lay(SceneObject house)
    {
        var window = house.AddDisplay(Place.Top(0, 72, 258, 360), light, Pictures.Of(ChestConfig), isLit);
        ShopPieces.MakeDoor(window, OpenChestContentPopup, takesFocus: false);
        house.AddTextWithIcon(Icons.Cards.solid, Localizer.count("XX_TOKENS", ChestConfig.TotalTokenAmount),
            Lettering.StrongBody, Place.TopLeft(24, 476));
        // A chest without coins simply leaves this row empty.
        if (ChestConfig.CoinsAmount > 0)
            house.AddTextWithIcon(Icons.Coin.solid, Localizer.count("REWARD_COINS", ChestConfig.CoinsAmount),
                Lettering.StrongBody, Place.TopLeft(24, 532));
        // Created before LayButton, because ShopSpecialChestTileHandler writes its odds into it
        // there, and FreeChest fills it on each Tick.
        note = house.AddText("", Lettering.StrongBody, Place.Bottom(0, 144, 258, 56), Look.Soft);
        (note.align, note.wraps, note.hasEvenDigits) = (TextAlign.Center, true, true);
        LayButton(house);
        // Added last, so that the keyboard reaches the button that opens the chest first.
        house.AddButton("", ButtonKind.Quiet, Place.TopRight(0, 3, 52, 52), OpenChestContentPopup,
            static face => (face.icon, face.size) = (Icons.Info, 24));
    }
}
