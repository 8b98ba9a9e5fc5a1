namespace Grimsquad.Screens;

/// <summary>
/// One of the menu's panels, which are shown one at a time beside the navigation bar. A file says how it is laid out and what it does,
/// and a line in <see cref="MenuStateManager"/> adds it to the menu. It fills the screen: the bar and the top bar lie over its edges.
/// </summary>
public abstract class MenuPanel : Component
{
    /// <summary>The room that the bars leave, as distances from the screen's edges.</summary>
    public const float Left = 204, Top = 128, Right = 32, Bottom = 32;

    /// <summary>Things outside the panel that are seen with it.</summary>
    public readonly List<SceneObject> ObjectsVisibleWithThisPanel = [];

    private const float UsualHeight = 1080;

    private bool isShown, _isLaid;

    /// <summary>The text id of its name on the navigation bar.</summary>
    public abstract string nameId { get; }
    public abstract Sign sign { get; }

    /// <summary>Whether the town stands behind it, or only its evening sky.</summary>
    public virtual bool hasTown => false;

    /// <summary>What it takes to open it; nothing once it is open.</summary>
    public virtual string lockedUntil => "";

    /// <summary>Goes back within the panel. False if there is nothing to go back to.</summary>
    public virtual bool Back() => false;

    /// <summary>It is shown again to who was led from here to another panel: what he looked at is to be there still.</summary>
    public virtual void ComeBack() { }

    /// <summary>How many missions are won before the navigation bar leads there.</summary>
    public virtual int missionsBefore => 0;

    /// <summary>Whether the publisher has said what there is to see.</summary>
    public virtual bool isReady => true;

    /// <summary>The player knows by now what one does there. Before that, nothing calls him.</summary>
    public virtual bool isIntroduced => true;

    /// <summary>How many things can be done there; the navigation bar says so.</summary>
    public virtual int CountNews() => 0;

    /// <summary>How many of them only have to be taken: they cost neither coins nor a film.</summary>
    public virtual int CountGifts() => CountNews();

    public void Show()
    {
        if (!isShown)
            Activate();
    }

    public void ShowWithoutAnimation()
    {
        if (isShown)
            return;
        Activate();
        Tweens.Kill(transform);
    }

    public void Hide()
    {
        if (!isShown)
            return;
        foreach (var companion in ObjectsVisibleWithThisPanel)
            companion.SetActive(false);
        Tweens.Kill(transform);
        isShown = false;
        sceneObject.SetActive(false);
    }

    /// <summary>Does a little of what its first opening would have to wait for, unseen. False when there is nothing left to do.</summary>
    public virtual bool Prepare()
    {
        if (_isLaid)
            return false;
        Unseen();
        return true;
    }

    /// <summary>Does something in the panel while it is awake, but not shown: only its parts notice.</summary>
    protected void Unseen(Action? work = null)
    {
        enabled = false;
        sceneObject.SetActive(true);
        work?.Invoke();
        sceneObject.SetActive(false);
        enabled = true;
    }

    /// <summary>Builds the panel, once, before it is first seen. What may have changed since belongs into <c>OnEnable</c>, which runs each time.</summary>
    protected abstract void Lay(SceneObject panel);

    /// <summary>Lets what is placed from the top go down with the middle of a window that is higher than usual.</summary>
    internal static Place Sinking(Place place) => place with
    {
        anchorMin = place.anchorMin with { Y = 0.5f }, anchorMax = place.anchorMax with { Y = 0.5f }, position = place.position + new Vector2(0, UsualHeight / 2),
    };

    protected override void Awake()
    {
        _isLaid = true;
        Lay(sceneObject);
    }

    private void Activate()
    {
        foreach (var companion in ObjectsVisibleWithThisPanel)
            companion.SetActive(true);
        sceneObject.SetActive(true);
        isShown = true;
    }
}
