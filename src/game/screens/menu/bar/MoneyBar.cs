namespace Grimsquad.Screens;

/// <summary>Coins, gems and tickets, side by side at the top right of the menu.</summary>
public sealed class MoneyBar : Component
{
    /// <summary>The width with all kinds of money.</summary>
    private const float UsualWidth = 520;

    private const float Gap = 12;

    private CurrencyDisplayHandler _coins = null!, _gems = null!, _tickets = null!;
    private DoublerBadge _doubler = null!;

    private float width => _coins.width + Gap + _gems.width + (_tickets.sceneObject.activeSelf ? Gap + _tickets.width : 0)
        + (_doubler.width > 0 ? Gap + _doubler.width : 0);

    /// <summary>
    /// Distance from the screen's right edge at which others can stand. It leaves room for all kinds of money, so that they don't move.
    /// </summary>
    public float right => MenuPanel.Right + Math.Max(width, UsualWidth) + 24;

    /// <summary>Keeps an element of the top bar at the left of the money.</summary>
    public void PutBeside(SceneObject element)
    {
        var rect = (RectTransform)element.transform;
        rect.anchoredPosition = rect.anchoredPosition with { X = -right };
    }

    protected override void Awake()
    {
        _coins = Add("Coins", GameCurrency.COINS);
        _gems = Add("Gems", GameCurrency.GEMS);
        _tickets = Add("Tickets", GameCurrency.EVENT_TICKETS);
        _tickets.sceneObject.SetActive(false);
        _doubler = sceneObject.AddRect<DoublerBadge>("Doubler", Place.Right(0, 0, 100, 52));
    }

    protected override void LateUpdate()
    {
        _tickets.sceneObject.SetActive(MenuPanelsManager.inst?.currentActivePanel is LiveEventsPanel);
        MoveTo(_gems, _coins.width + Gap);
        MoveTo(_tickets, _coins.width + _gems.width + 2 * Gap);
        MoveTo(_doubler, width - _doubler.width);
    }

    private static void MoveTo(Component display, float fromRight)
    {
        var rect = (RectTransform)display.transform;
        if (rect.anchoredPosition.X != -fromRight)
            rect.anchoredPosition = new Vector2(-fromRight, 0);
    }

    private CurrencyDisplayHandler Add(string name, GameCurrency currency) =>
        sceneObject.AddRect<CurrencyDisplayHandler>(name, Place.Right(0, 0, 100, 52), display => display.currency = currency);
}
