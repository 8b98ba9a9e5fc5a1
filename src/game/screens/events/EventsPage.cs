using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A page of the live events. It refreshes when the league's data changes, and every minute.</summary>
public abstract class EventsPage : Component
{
    protected const float Left = MenuPanel.Left, Right = MenuPanel.Right, Bottom = MenuPanel.Bottom;

    public LiveEventsPanel panel = null!;

    /// <summary>Progress sign that is shown while the league is loaded for the first time.</summary>
    protected WindowRow waiting { get; private set; } = null!;

    protected Text title { get; private set; } = null!;

    /// <summary>The text below the title. A button may stand behind it in its line.</summary>
    protected Text about { get; private set; } = null!;
    protected SceneObject aboutLine { get; private set; } = null!;

    protected abstract void Lay(SceneObject page);

    /// <summary>Updates the page. The progress sign is already up to date.</summary>
    protected abstract void Refresh();

    protected virtual Place placeToWait => Place.TopLeft(Left, 236, 140, 18);

    /// <inheritdoc cref="MenuPanel.Sinking"/>
    protected static Place Sinking(Place place) => MenuPanel.Sinking(place);

    protected override void Awake()
    {
        title = sceneObject.AddText("", Lettering.Screen, MenuPanel.Heading);
        aboutLine = sceneObject.AddLine(MenuPanel.BelowHeading, 24, line =>
            about = line.AddText("", Lettering.StrongBody, color: Look.Soft));
        waiting = sceneObject.AddWindows(5, 0, placeToWait, Look.Unlit);
        waiting.isWaiting = true;
        Lay(sceneObject);
        sceneObject.Add<EachMinute>(each => each.update = ShowAll);
    }

    protected override void OnEnable()
    {
        League.changed += ShowAll;
        ShowAll();
    }

    protected override void OnDisable() => League.changed -= ShowAll;

    private void ShowAll()
    {
        SpecialEvent.Begin(); // a month may begin while the page is open
        waiting.sceneObject.SetActive(League.state == League.State.Asking && !League.isKnown);
        Refresh();
    }

    /// <summary>Adds the button back to the map.</summary>
    protected void AddBackButton() =>
        aboutLine.AddButton(Localizer.text("EVENTS_ALL"), ButtonKind.Quiet, Place.Left(0, 0, 280, 44), () => panel.Turn<EventsMap>(),
            static face => (face.icon, face.size) = (Icons.Back, 22)).WithKey(Key.Escape, PadButton.East);
}
