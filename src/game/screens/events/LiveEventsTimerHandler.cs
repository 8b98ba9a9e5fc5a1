/*
 * Keeps a clickable plate on the current event up to date. Awake builds the plate once, and
 * Refresh fills it on each enabling and through EachMinute. Refresh chooses between the special
 * event's prize and the week's remaining time, and passes the choice to Show, which writes the
 * picture and both texts.
 */
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A plate on the campaign page with the month's special event and its prize. While there is none, it shows the time left in the week's live
/// events. A click opens what it shows.
/// </summary>
public sealed class LiveEventsTimerHandler : Component
{
    public const float Width = 400, Height = 112;

    private SceneObject _root = null!;
    private Image _picture = null!;
    private Text _title = null!, _about = null!;

    protected override void Awake()
    {
        _root = sceneObject.AddRect("Plate", Place.Fill());
        var button = _root.MakeButton(Open);
        _root.Add<RowFace>(face =>
        {
            face.control = button;
            face.plain = Look.Wall;
            face.radius = 12;
        });
        _root.LineUp(6, left: 10, right: 16);
        _picture = _root.AddRect("Picture", Place.Left(0, 0, 92, 92)).AddIcon(Icons.Trophy.solid, Place.Center(0, 0, 92, 92));
        (_title, _about) = _root.AddNamed(noteLettering: Lettering.Body.At(22));
        // The times on the plate change while it stays open; OnEnable only covers the moment at
        // which it appears.
        sceneObject.Add<EachMinute>(each => each.update = Refresh);
    }

    protected override void OnEnable() => Refresh();

    private static void Open()
    {
        // The panel is shown first because its own OnEnable can turn to the map, which the Turn
        // below then overrides.
        MenuStateManager.Instance!.Show<LiveEventsPanel>();
        if (GameData.Instance.IsSpecialEventInProgress() && !MenuTutorial.isRunning) // the lesson explains the others
            MenuPanelsManager.inst!.Find<LiveEventsPanel>().Turn<SpecialEventPage>();
    }

    private void Refresh()
    {
        // Without a controller the time left counts as 0, and the plate is hidden.
        long left = LiveEventsController.Instance?.GetRemainingTimeOfCurrentEvent() ?? 0;
        _root.SetActive(left > 0);
        // The last stage's reward stands for the whole event. If it yields no reward to show, the
        // plate falls back to the week's events.
        if (GameData.Instance.IsSpecialEventInProgress() && SpecialEvent.rewards[^1].ToReward() is { } prize)
        {
            string toWin = string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("EVENT_TO_WIN"), prize.GetName()),
                ends = string.Format(Localizer.text("EVENT_ENDS_IN"), EventTexts.Write(SpecialEvent.end - SpecialEvent.now));
            Show(RewardTile.Of(prize).picture, 92, SpecialEvent.month.nameId, $"{toWin}\n{ends}");
        }
        else
            Show(Icons.Trophy.solid, 56, "LIVE_EVENTS", string.Format(Localizer.text("STARTS_IN"), EventTexts.Write(left)));
    }

    /// <summary>
    /// The size differs because a prize's picture fills the square of 92, while the trophy is drawn
    /// at 56 in its middle.
    /// </summary>
    private void Show(Sprite picture, float size, string titleId, string about)
    {
        _picture.sprite = picture;
        _picture.rectTransform.SetSize(new Vector2(size));
        _title.text = Localizer.text(titleId);
        _about.text = about;
    }
}
