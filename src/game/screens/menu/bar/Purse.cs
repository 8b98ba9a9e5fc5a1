namespace Grimsquad.Screens;

/// <summary>The player's money, side by side at the top right of the menu.</summary>
public sealed class Purse : Component
{
    private const float Gap = 12;

    private CurrencyDisplayHandler _coins = null!, _gems = null!;

    /// <summary>How much room it takes, so that others can stand beside it.</summary>
    public float width => _coins.width + Gap + _gems.width;

    protected override void Awake()
    {
        _coins = Add("Coins", isGems: false);
        _gems = Add("Gems", isGems: true);
    }

    protected override void LateUpdate()
    {
        var gems = (RectTransform)_gems.transform;
        if (gems.anchoredPosition.X != -_coins.width - Gap)
            gems.anchoredPosition = new Vector2(-_coins.width - Gap, 0);
    }

    private CurrencyDisplayHandler Add(string name, bool isGems) => sceneObject.AddRect<CurrencyDisplayHandler>(name, Place.Right(0, 0, 100, 52), display => display.isGems = isGems);
}
