using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// An event on the map: its island, and a house below it with its state. A click on the island selects the event, a second one opens it.
/// </summary>
public abstract class EventTile : Component
{
    protected static readonly Lettering Note = new(22, FontWeight.Medium);

    public float size;

    private PanelFace _face = null!;
    private EventIsland _island = null!;

    public event Action<EventTile>? chosen, opened;

    public Tournament? tournament { get; protected set; }

    /// <summary>The island, which selects the event and then opens it.</summary>
    public Button button => _island.button;

    /// <summary>The house, which opens the event at once.</summary>
    public Button label { get; private set; } = null!;

    protected abstract float width { get; }
    protected abstract float height { get; }
    protected virtual Color roof => Look.Roof;
    protected virtual bool isLocked => false;

    public bool isChosen { get; private set; }

    protected Text title => _face.title;

    public void Choose(bool isOn)
    {
        isChosen = isOn;
        _face.Paint(isOn ? Look.Bone : roof);
    }

    protected void Show(TournamentGameMode island, string name)
    {
        _face.title.text = name;
        _island.picture = Pictures.Of(island);
        _island.isGrey = isLocked || League.state == League.State.Unreachable;
        Choose(isChosen);
    }

    protected abstract void Lay(SceneObject house);

    protected override void Awake()
    {
        sceneObject.AddRect("Island", Place.Top(0, 0, size, size), added =>
        {
            var touched = added.MakeButton(() => (isChosen ? opened : chosen)?.Invoke(this));
            _island = added.Add<EventIsland>(island => island.button = touched);
        });
        var house = sceneObject.AddHouse(" ", Place.Top(0, size * 0.83f, width, height), Lay);
        _face = house.Get<PanelFace>()!;
        label = house.MakeButton(() => opened?.Invoke(this));
        label.takesFocus = false;
    }
}
