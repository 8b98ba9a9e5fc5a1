/*
 * Shows a plate in place of the publisher's bar while InternetConnectionManager reports no
 * connection, and for a moment after it returns. Update polls the connection every frame and tells
 * its situations apart by two things: whether the plate is active and whether _confirmationEnds is
 * set. Show hides the bar and dresses the plate as lost or back, and the bar returns only when the
 * confirmation has run out.
 */
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>Covers the publisher's bar on every menu screen while the publisher can't be reached.</summary>
public sealed class OfflineNotice : Component
{
    private const int Order = 200;
    private const float Width = 544, LeastWidth = 400;

    /// <summary>Distance from the left at which the player's rank ends, on the same line.</summary>
    private const float RankEnds = 810;

    private const float ConfirmationSeconds = 1;

    private SceneObject _plate = null!;
    private Image _ground = null!, _frame = null!, _icon = null!;
    private Text _title = null!, _next = null!;
    private DisableableButton _try = null!;
    /// <summary>
    /// Real time at which the confirmation ends; 0 means that none is running.
    /// </summary>
    private float _confirmationEnds;
    /// <summary>
    /// Seconds last passed to the second line. Show resets it to -1, so that a first value of 0
    /// also counts as a change.
    /// </summary>
    private int _shownSeconds = -1;

    private static GiftNaviBar bar => GiftNaviBar.inst!;

    public static void Create() => Canvas.Create("Offline", static canvas =>
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Add<OfflineNotice>();
    }, Order);

    protected override void Awake() => _plate = sceneObject.AddRect("Notice", Place.TopRight(352, 30, Width, 64), notice =>
    {
        _ground = notice.AddBox(Place.Fill(), Look.Plate.WithAlpha(1), 12);
        _ground.takesPointer = true;
        _frame = notice.AddBox(Place.Fill(), Look.Brick, 12);
        _frame.outline = 2;
        var line = notice.AddRect("Line", Place.Fill());
        line.LineUp(14, left: 16, right: 8);
        _icon = line.AddIcon(Icons.Offline.line, 36, Look.Brick);
        (_title, _next) = line.AddNamed(lettering: Lettering.StrongBody, noteLettering: Lettering.Small);
        _next.hasEvenDigits = true;
        _try = line.AddButton(Localizer.text("NOTICE_TRY"), ButtonKind.Ordinary, Place.Left(0, 0, 140, 48),
            static () => InternetConnectionManager.Instance?.checkConnection(), static face => face.size = 22);
        // Only the plate is switched off. This component sits on its parent, so Update keeps
        // running and can switch it on again.
        notice.SetActive(false);
    });

    protected override void Update()
    {
        bool isLost = !InternetConnectionManager.isConnected;
        if (isLost)
        {
            // True in the first frame of a loss, and when the connection drops again during the
            // confirmation. Show then makes both parts false, so it isn't repeated every frame.
            if (!_plate.activeSelf || _confirmationEnds > 0)
                Show(isLost: true);
            var plate = (RectTransform)_plate.transform;
            // Space between the rank and the bar's right edge. A canvas 1600 wide with bar.right
            // at 300 leaves 490: the plate becomes 490 wide and drops the countdown, which needs
            // the full 544.
            float room = ((RectTransform)transform).size.X - bar.right - RankEnds;
            plate.anchoredPosition = new Vector2(-bar.right, -30);
            plate.sizeDelta = new Vector2(Math.Clamp(room, LeastWidth, Width), 64);
            ShowTime(InternetConnectionManager.Instance!, hasRoom: room >= Width);
        }
        else if (_plate.activeSelf && _confirmationEnds == 0)
        {
            Show(isLost: false);
            // Must follow Show, which sets the field to 0.
            _confirmationEnds = Time.realNow + ConfirmationSeconds;
            bar.Init();
            if (League.state == League.State.Unreachable)
                League.Ask();
        }
        else if (_confirmationEnds > 0 && Time.realNow > _confirmationEnds)
        {
            _confirmationEnds = 0;
            _plate.SetActive(false);
            bar.sceneObject.SetActive(true);
        }
    }

    private void Show(bool isLost)
    {
        _confirmationEnds = 0;
        _shownSeconds = -1;
        _plate.SetActive(true);
        bar.sceneObject.SetActive(false);
        _frame.color = _icon.color = isLost ? Look.Brick : Look.Mint;
        _icon.sprite = (isLost ? Icons.Offline : Icons.Check).line;
        _title.text = Localizer.text(isLost ? "NOTICE_OFFLINE" : "NOTICE_BACK");
        ShowSecondLine("");
        _try.sceneObject.SetActive(isLost);
    }

    private void ShowTime(InternetConnectionManager connection, bool hasRoom)
    {
        // Zero stands for no countdown. Rounding up turns 4.2 into 5, so 1 stays visible until the
        // time is up.
        int seconds = connection.isChecking || !hasRoom ? 0 : (int)MathF.Ceiling(connection.untilNextCheck);
        // Set before the early return, since a check can start or end while the seconds stay at 0.
        _try.SetState(!connection.isChecking);
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        ShowSecondLine(seconds > 0 ? string.Format(Localizer.text("NOTICE_NEXT"), seconds) : "");
    }

    private void ShowSecondLine(string next)
    {
        _next.text = next;
        _next.sceneObject.SetActive(next != "");
    }
}
