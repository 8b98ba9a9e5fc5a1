using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Gives free coins once a day, and counts down to the next ones. The amount grows with the player's rank.</summary>
public sealed class ShopOfferwallTileHandler : ShopTile
{
    private DisableableButton _button = null!;

    protected override bool isNews => FreeCoins.isReady;

    protected override string title => Localizer.count("REWARD_COINS", FreeCoins.amount);
    protected override string contents => $"{title} {FreeCoins.isReady}";

    protected override void Lay(SceneObject house)
    {
        house.AddWindow(ShopPieces.Gold, Pictures.Coins, FreeCoins.isReady);
        _button = house.AddButton(Localizer.text("SHOP_FREE"), ButtonKind.Main, ShopPieces.SmallButton, static () => FreeCoins.Claim());
    }

    protected override void Tick()
    {
        if (FreeCoins.isReady && !_button.isInteractable)
            onChange(); // they have just come, and those for a film wait until they are taken
        _button.SetState(FreeCoins.isReady);
        _button.Get<ButtonFace>()!.ShowWait(FreeCoins.secondsLeft, Localizer.text("SHOP_FREE"));
    }
}
