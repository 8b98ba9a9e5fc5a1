/*
 * Shows whether coins count double at the moment and how much time is left, and sells more minutes
 * for gems. Awake lays the price buttons once; Update polls CoinsDoublerController and redraws
 * only when the state or the seconds have changed. LayState rebuilds the upper part when doubling
 * starts or ends. It replaces the text and windows that Update writes to, so it has to run before
 * those are used.
 */
using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The coin doubler's shop: how long coins still count double or the doubler rests, and more time for gems.</summary>
public sealed class CoinDoubler : Component
{
    public const float Width = 440, Height = 776;

    /// <summary>Seconds that one lit window stands for.</summary>
    private const float WindowSeconds = 300;

    /// <summary>How far the clock swells when time is added.</summary>
    private const float Punch = 0.15f;

    private const int FewestWindows = 6, MostWindows = 12;

    private SceneObject? _state;
    private Text _time = null!;
    /// <summary>
    /// Made only while doubling runs. Otherwise it is null or left over from a destroyed state, so
    /// Update returns before touching it.
    /// </summary>
    private WindowRow _windows = null!;
    /// <summary>
    /// The state and seconds last drawn. The -1 differs from any count from zero up, so the first
    /// Update draws even with no time left.
    /// </summary>
    private (bool isRunning, long left) _shown = (false, -1);

    /// <summary>Adds the doubler's house, if the feature is on.</summary>
    public static SceneObject? Add(SceneObject street, Place place) =>
        CoinsDoublerController.IsFeatureEnabled()
        ? street.AddHouse(Localizer.text("DOUBLER_TITLE"), place, static house => house.Add<CoinDoubler>()) : null;

    protected override void Awake() => sceneObject.AddColumn(Place.AlongBottom(16, 0, 16, 16), 12, buttons =>
    {
        foreach (var pack in ShopItems.DoublerPacks)
        {
            int minutes = pack.CoinDoublerExtensionMinutes, cost = pack.GemsCost;
            string text = string.Format(Localizer.text("DOUBLER_MORE"), minutes);
            buttons.AddPriceButton(text, Price.Gems(cost), Place.AlongTop(0, 78), () =>
            {
                CoinsDoublerController.AddDoublingExtraTime(minutes * 60);
                SWRVE.SendPurchase(pack.id, SWRVE.Currency.HC, cost, 1);
                // Redraws at once, so that the line below swells the current text, even if the
                // added time has started the doubling and LayState has replaced it.
                Update();
                _time.transform.PunchScale(new Vector3(Motion.isReduced ? 0 : Punch), 0.5f, 1).InRealTime();
            });
        }
    });

    protected override void Update()
    {
        bool isRunning = CoinsDoublerController.IsDoubling();
        long left = CoinsDoublerController.SecondsLeft();
        if (_shown == (isRunning, left))
            return;
        // Passing seconds only change the text and windows; the layout is rebuilt just the first
        // time and when the state flips.
        if (_state == null || _shown.isRunning != isRunning)
            LayState(isRunning);
        _shown = (isRunning, left);
        _time.text = Utils.timeInSecondsToDHMS(left, 3, HideZeroDays: true);
        if (!isRunning)
            return;
        // 600 seconds give 2, raised to 6 windows with 2 lit; 2000 give 7 windows with about 6.67
        // lit; 4500 give 15, cut to 12, all lit.
        _windows.count = Math.Clamp((int)MathF.Ceiling(left / WindowSeconds), FewestWindows, MostWindows);
        _windows.value = Math.Min(left / WindowSeconds, _windows.count);
    }

    private void LayState(bool isRunning)
    {
        if (_state != null)
            SceneObject.Destroy(_state);
        // Read only here, so a changed factor shows when the state is next laid.
        string factor = CoinsDoublerController.GetMultiplier().ToString(CultureInfo.InvariantCulture);
        _state = sceneObject.AddRect("State", Place.Fill(), shop =>
        {
            shop.AddTag(Localizer.text(isRunning ? "DOUBLER_RUNNING" : "DOUBLER_RESTING"), Place.TopRight(4, 12),
                isRunning ? Look.Lamp : Look.RoofSill);
            shop.AddDisplay(Place.AlongTop(72, 240, 16, 16), ShopPieces.Gold, Pictures.CoinsOf(1), isRunning)
                .AddText($"×{factor}", new Lettering(64, FontWeight.Bold), Place.Top(0, 54), isRunning ? Look.Bone : Look.Faint);
            shop.AddColumn(Place.AlongTop(322, 0, 16, 16), 8, column =>
            {
                _time = column.AddText("", new Lettering(60, FontWeight.Bold), color: isRunning ? Look.Bone : Look.Soft);
                (_time.align, _time.hasEvenDigits) = (TextAlign.Center, true);
                string use = string.Format(Localizer.text("DOUBLER_PAYS"), factor);
                AddNote(column, isRunning ? Localizer.Join(use, Localizer.text("DOUBLER_CLOCK")) : Localizer.text("DOUBLER_WAIT"));
                if (isRunning)
                    _windows = column.AddWindows(FewestWindows, 0, Place.AlongTop(0, 40));
                else
                    AddNote(column, use);
            });
        });
    }

    private static void AddNote(SceneObject column, string text) =>
        column.AddParagraph(text, Lettering.Body.At(21)).align = TextAlign.Center;
}
