using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A plate on the campaign page with the month's special event and its prize, or else the time left in the week's live events. A click
/// opens them all.
/// </summary>
public sealed class LiveEventsTimerHandler : Component
{
    public const float Width = 400, Height = 112;

    private SceneObject _root = null!;
    private Image _picture = null!;
    private Text _title = null!, _about = null!;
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
        _picture = _root.AddIcon(Icons.Trophy.solid, Place.Left(0, 0));
        _title = _root.AddText("", Lettering.Label, Place.TopLeft(0, 0));
        _about = _root.AddText("", Lettering.Body.At(22), Place.TopLeft(0, 0), Look.Soft);
        _about.minSize = 16;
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
        if (GameData.Instance.IsSpecialEventInProgress() && SpecialEvent.rewards[^1].ToReward() is { } prize)
        {
            string toWin = string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("EVENT_TO_WIN"), prize.GetName()),
                ends = string.Format(Localizer.text("EVENT_ENDS_IN"), EventTexts.Write(SpecialEvent.end - SpecialEvent.now));
            Show(RewardTile.Of(prize).picture, 92, SpecialEvent.month.nameId, 28, $"{toWin}\n{ends}",
                Place.TopLeft(108, 46, Width - 124, 56));
        }
        else
        {
            Show(Icons.Trophy.solid, 56, "LIVE_EVENTS", 38, string.Format(Localizer.text("STARTS_IN"), EventTexts.Write(left)),
                Place.TopLeft(108, 62, Width - 124, 28));
        }
    }

    private void Show(Sprite picture, float size, string titleId, float titleTop, string about, Place aboutPlace)
    {
        _picture.sprite = picture;
        _picture.rectTransform.Set(Place.Left(56 - size / 2, 0, size, size));
        _title.text = Localizer.text(titleId);
        _title.rectTransform.Set(Place.TopLeft(108, titleTop, Width - 124));
        _about.text = about;
        _about.rectTransform.Set(aboutPlace);
    }
}
