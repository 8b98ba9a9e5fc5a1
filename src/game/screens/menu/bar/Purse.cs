namespace Grimsquad.Screens;

/// <summary>The player's money, at the top right of the menu.</summary>
public sealed class Purse : Component
{
    private Text _coins = null!, _gems = null!;

    protected override void Awake()
    {
        _coins = Add(Icons.Coin, 0);
        _gems = Add(Icons.Gem, 200);
    }

    protected override void OnEnable()
    {
        GameData.Instance.CoinsAmountChanged += Show;
        GameData.Instance.GemsAmountChanged += Show;
        Show(0);
    }

    protected override void OnDisable()
    {
        if (GameData.Instance is not { } game)
            return;
        game.CoinsAmountChanged -= Show;
        game.GemsAmountChanged -= Show;
    }

    private void Show(int change)
    {
        _coins.text = Utils.FormatCount(GameData.Instance.getCoins());
        _gems.text = Utils.FormatCount(GameData.Instance.getGems());
    }

    private Text Add(Sign sign, float right) => sceneObject.AddAmount(sign, "9 999 999", Place.TopRight(right, 0));
}
