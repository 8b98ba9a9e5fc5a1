using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Shows beside the purse that missions pay more coins, and for how long. A click opens the shop where that time is sold.
/// </summary>
public sealed class DoublerBadge : Component
{
    private const float GrowSeconds = 0.25f, ShrinkSeconds = 0.2f;

    /// <summary>Whether the current page has to do with the coins that missions pay.</summary>
    public bool isOfUse;

    private RectTransform _plate = null!;
    private Text _use = null!, _time = null!;
    private Tooltip _tip = null!;
    private long _second = -1;
    private bool _isShown, _wasOfUse;

    /// <summary>The badge's width; 0 while the doubler is off.</summary>
    public float width => _plate.sceneObject.activeSelf ? _plate.size.X : 0;

    public SceneObject plate => _plate.sceneObject;

    protected override void Awake()
    {
        var plate = sceneObject.AddPlate("Plate", Place.Right(0, 0, 0, 52), badge =>
        {
            badge.LineUp(10, left: 16, right: 16);
            badge.AddIcon(Icons.Coin.solid, 36);
            badge.AddColumn(Place.Left(0, 0), -2, texts =>
            {
                _use = texts.AddText("", Lettering.StrongSmall, color: Look.Lamp);
                _time = texts.AddText("", Lettering.Small);
                _time.hasEvenDigits = true;
            });
            var button = badge.MakeButton(static () => MenuStateManager.Instance!.OpenShopAtCoinDoublerTiles());
            button.takesFocus = false;
            _tip = sceneObject.AddRect<Tooltip>("Tip", Place.BottomRight(0, -60, 100, 48), tip => tip.control = button);
        });
        _plate = (RectTransform)plate.transform;
        plate.SetActive(false);
    }

    protected override void Update()
    {
        if (Utils.getSystemTimestamp() is var now && now == _second && isOfUse == _wasOfUse)
            return;
        (_second, _wasOfUse) = (now, isOfUse);
        bool isRunning = isOfUse && CoinsDoublerController.IsDoubling();
        if (isRunning != _isShown)
            _plate.sceneObject.Appear(_isShown = isRunning, isRunning ? GrowSeconds : ShrinkSeconds);
        if (!isRunning)
            return;
        _use.text = string.Format(Localizer.text("DOUBLER_SHORT"), CoinsDoublerController.GetMultiplier());
        // in begun minutes
        _time.text = string.Format(Localizer.text("TIME_LEFT"), EventTexts.Write(CoinsDoublerController.SecondsLeft() + 59));
        _tip.text = string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("DOUBLER_TITLE"),
            string.Format(Localizer.text("DOUBLER_PAYS"), CoinsDoublerController.GetMultiplier()));
    }
}
