using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Coins for nothing, once a day. The more, the higher the player's rank.</summary>
public sealed class ShopOfferwallTileHandler : ShopTile
{
    private DisableableButton _button = null!;

    protected override bool isNews => FreeCoins.isReady;

    protected override string title => Localizer.count("REWARD_COINS", FreeCoins.amount);
    protected override string contents => title;

    /// <summary>When they are taken, those for a film may take their place.</summary>
    public override bool Stock() => true;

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
