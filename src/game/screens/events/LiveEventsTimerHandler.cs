using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>A plate on the campaign page with the time left in the week's live events. A click opens them.</summary>
public sealed class LiveEventsTimerHandler : Component
{
    public const float Width = 400, Height = 112;

    private SceneObject _root = null!;
    private Text _timeLeft = null!;
    private long _minute;

    protected override void Awake()
    {
        _root = sceneObject.AddRect("Plate", Place.Fill());
        var button = _root.MakeButton(static () => MenuStateManager.Instance?.Show<LiveEventsPanel>());
        _root.Add<RowFace>(face =>
        {
            face.control = button;
            face.plain = Look.Wall;
            face.radius = 12;
        });
        _root.AddIcon(Icons.Trophy.solid, Place.Left(28, 0, 56, 56));
        _root.AddText(Localizer.text("LIVE_EVENTS"), Lettering.Label, Place.TopLeft(108, 38));
        _timeLeft = _root.AddText("", Lettering.Body.At(22), Place.TopLeft(108, 62, Width - 124, 28), Look.Soft);
        _timeLeft.minSize = 16;
    }

    protected override void OnEnable() => Refresh();

    protected override void Update()
    {
        if (_minute != Utils.getSystemTimestamp() / 60)
            Refresh();
    }

    private void Refresh()
    {
        _minute = Utils.getSystemTimestamp() / 60;
        long left = LiveEventsController.Instance?.GetRemainingTimeOfCurrentEvent() ?? 0;
        _root.SetActive(GameData.Instance.AreEventsUnlocked() && left > 0);
        _timeLeft.text = string.Format(Localizer.text("STARTS_IN"), EventTexts.Write(left));
    }
}
