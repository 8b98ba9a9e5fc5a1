/*
 * Offers gems or coins for watching a film, with IsFreeGems choosing the reward, the colours and
 * the source of films. Stock decides whether the tile is offered, Lay builds it, and Tick keeps
 * the button in step with the films. The reward itself is left to the FilmReward's Play.
 */
using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Gives gems or coins for a film. The coins are offered once the free ones of the day are taken.</summary>
public sealed class ShopRewardedVideoTileHandler : ShopTile
{
    public bool IsFreeGems;

    private DisableableButton _button = null!;

    protected override bool isNews => films is { isNews: true };

    protected override string title =>
        Localizer.count(IsFreeGems ? "REWARD_GEMS" : "REWARD_COINS", IsFreeGems ? films!.item.GemsAmount : films!.item.CoinsAmount);
    protected override string contents => $"{title} {films!.isReady} {films.left}";

    private FilmReward? films => IsFreeGems ? ShopManager.Instance?.gemFilms : ShopManager.Instance?.coinFilms;

    /// <summary>
    /// Refuses the tile when there is no FilmReward, which the other members rely on when they use
    /// films without a check.
    /// </summary>
    public override bool Stock() => films != null && AdsManager.areOffered() && (IsFreeGems || !FreeCoins.isReady);

    protected override void Lay(SceneObject house)
    {
        var window = house.AddWindow(IsFreeGems ? ShopPieces.Teal : ShopPieces.Gold, IsFreeGems ? Pictures.Gems : Pictures.Coins,
            films!.isReady);
        // Counts the gem films left while one can be had; after that, Tick writes the count on the
        // button.
        if (IsFreeGems && films.isReady)
            window.AddTag($"{films.left}/{films.total}", Place.TopRight(8, 8), Look.Face);
        _button = house.AddButton(" ", ButtonKind.Ordinary, ShopPieces.SmallButton, ClaimButtonClicked);
    }

    protected override void Tick()
    {
        var face = _button.Get<ButtonFace>()!;
        // Read once, so that the button's state, label and icon agree. When the gem films are used
        // up, a total of 5 gives "0/5", and a total of 0 gives the text for tomorrow.
        bool isReady = films!.isReady, hasFilm = films.hasFilm;
        _button.SetState(isReady && hasFilm);
        // Only the coins count down. The gems' films are used up for the day.
        face.ShowWait(isReady || IsFreeGems ? 0 : films.secondsLeft,
            isReady ? Localizer.text(hasFilm ? "SHOP_FREE" : "FREE_CHEST_NO_FILM")
            : IsFreeGems && films.total > 0 ? $"0/{films.total}" : Localizer.text("SHOP_TOMORROW"), ready: ButtonKind.Ordinary);
        if (isReady && hasFilm)
            face.icon = Icons.Television;
    }

    private void ClaimButtonClicked() => films!.Play();
}
