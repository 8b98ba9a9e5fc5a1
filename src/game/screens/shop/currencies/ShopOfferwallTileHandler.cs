using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Gives free coins once a day. The amount grows with the player's rank.</summary>
public sealed class ShopOfferwallTileHandler : ShopTile
{
    private DisableableButton _button = null!;

    protected override bool isNews => FreeCoins.isReady;

    protected override string title => Localizer.count("REWARD_COINS", FreeCoins.amount);
    protected override string contents => title;

    /// <summary>Once the coins are taken, those for a film take their place.</summary>
    public override bool Stock() => FreeCoins.isReady;

    protected override void Lay(SceneObject house)
    {
        house.AddWindow(ShopPieces.Gold, Pictures.Coins);
        _button = house.AddButton(Localizer.text("SHOP_FREE"), ButtonKind.Main, ShopPieces.SmallButton, static () => FreeCoins.Claim());
    }

    protected override void Tick()
    {
        _button.SetState(FreeCoins.isReady);
        _button.Get<ButtonFace>()!.ShowWait(FreeCoins.secondsLeft, Localizer.text("SHOP_FREE"));
    }
}
