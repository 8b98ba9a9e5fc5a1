using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>A plate on the campaign: what is on besides it, for how long still, and the way there.</summary>
public sealed class LiveEventsTimerHandler : Component
{
    public const float Width = 400, Height = 112;

    private SceneObject _root = null!;
    private Text _name = null!, _left = null!;
    private long _minute;

    protected override void Awake()
    {
        _root = sceneObject.AddRect("Plate", Place.Fill());
        var button = _root.MakeButton(Open);
        _root.Add<RowFace>(face => (face.control, face.plain, face.radius) = (button, Look.Wall, 12));
        _root.AddIcon(Icons.Trophy.solid, Place.Left(28, 0, 56, 56));
        _name = _root.AddText("", Lettering.Label, Place.TopLeft(108, 38));
        _left = _root.AddText("", Lettering.Body.At(22), Place.TopLeft(108, 76), Look.Soft);
    }

    protected override void OnEnable() => Refresh();

    protected override void Update()
    {
        if (_minute != Utils.getSystemTimestamp() / 60)
            Refresh();
    }

    private static void Open()
    {
        MenuStateManager.Instance?.Show<LiveEventsPanel>();
    }

    private void Refresh()
    {
        _minute = Utils.getSystemTimestamp() / 60;
        var game = GameData.Instance;
        _root.SetActive(game.AreEventsUnlocked() && LiveEventsController.Instance is { } events && events.GetRemainingTimeOfCurrentEvent() > 0);
        if (!_root.activeSelf)
            return;
        _name.text = Localizer.text("LIVE_EVENTS");
        long left = LiveEventsController.Instance!.GetRemainingTimeOfCurrentEvent();
        _left.text = string.Format(Localizer.text("STARTS_IN"), EventTexts.Write(left));
    }
}
