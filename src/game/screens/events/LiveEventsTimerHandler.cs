using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>A plate on the campaign: what is on besides it, for how long still, and the way there.</summary>
public sealed class LiveEventsTimerHandler : Component
{
    public const float Width = 400, Height = 112;

    /// <summary>As long as a special event runs, it is that which is told of, and not the week.</summary>
    private static bool tellsSpecial => SWRVE.GetResourceAttribute("EventPages", "PlateTellsSpecial", false);

    /// <summary>Otherwise it is also told to who can't enter any yet.</summary>
    private static bool waitsForRank => SWRVE.GetResourceAttribute("EventPages", "PlateWaitsForRank", false);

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
        if (tellsSpecial && GameData.Instance.IsSpecialEventInProgress())
            Scenes.Find<LiveEventsPanel>()?.Turn<SpecialEventPage>();
    }

    private void Refresh()
    {
        _minute = Utils.getSystemTimestamp() / 60;
        var game = GameData.Instance;
        _root.SetActive((game.AreEventsUnlocked() || !waitsForRank) && LiveEventsController.Instance is { } events && events.GetRemainingTimeOfCurrentEvent() > 0);
        if (!_root.activeSelf)
            return;
        bool isSpecial = tellsSpecial && game.IsSpecialEventInProgress();
        _name.text = Localizer.text(isSpecial ? SpecialEvent.month.nameId : "LIVE_EVENTS");
        long left = isSpecial ? SpecialEvent.end - SpecialEvent.now : LiveEventsController.Instance!.GetRemainingTimeOfCurrentEvent();
        _left.text = string.Format(Localizer.text(isSpecial ? "EVENT_ENDS_IN" : "STARTS_IN"), EventTexts.Write(left));
    }
}
