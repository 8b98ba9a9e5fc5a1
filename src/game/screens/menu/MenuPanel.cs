namespace Grimsquad.Screens;

/// <summary>
/// One of the menu's panels, which are shown one at a time beside the navigation bar. A subclass lays the panel out and
/// handles its input; a line in <see cref="MenuStateManager"/> adds it to the menu. Panels fill the screen: the navigation bar
/// and the top bar lie over their edges.
/// </summary>
public abstract class MenuPanel : Component
{
    /// <summary>The space under the bars, in distances from the screen's edges.</summary>
    public const float Left = 204, Top = 128, Right = 32, Bottom = 32;

    /// <summary>The places of the panel's heading and of the line below it.</summary>
    public static readonly Place Heading = Place.TopLeft(Left, 178), BelowHeading = Place.TopLeft(Left + 2, 244);

    /// <summary>Objects outside the panel that are shown and hidden with it.</summary>
    public readonly List<SceneObject> ObjectsVisibleWithThisPanel = [];

    private const float UsualHeight = 1080;

    private bool isShown, _isLaid;
    private Selectable? _focused;

    /// <summary>The text id of the panel's name on the navigation bar.</summary>
    public abstract string nameId { get; }
    public abstract IconSet icon { get; }

    /// <summary>Whether the town's houses are drawn behind the panel, or only the evening sky.</summary>
    public virtual bool hasTown => false;

    /// <summary>Whether Enter presses a main button of the panel. Otherwise it leads to the next mission.</summary>
    public virtual bool hasMainButton => false;

    /// <summary>The condition for opening the panel, as text; empty once it is open.</summary>
    public virtual string lockedUntil => "";

    /// <summary>Goes back within the panel. Returns false if there is nothing to go back to.</summary>
    public virtual bool Back() => false;

    /// <summary>Called before Escape leads back to this panel, so that it shows again what the player was looking at.</summary>
    public virtual void ComeBack() { }

    /// <summary>What has to be open before the navigation bar shows the panel's button; null if it is always there.</summary>
    public virtual Unlock? unlock => null;

    /// <summary>Whether the navigation bar can show the panel's button yet, for example because the publisher's data has arrived.</summary>
    public virtual bool isReady => true;

    /// <summary>Whether the player knows the panel. Until then its button shows no news mark.</summary>
    public virtual bool isIntroduced => true;

    /// <summary>What the mark on the navigation bar calls for.</summary>
    public abstract Calling calling { get; }

    /// <summary>Counts what the player can do in the panel, for the mark on the navigation bar.</summary>
    public virtual int CountNews() => 0;

    /// <summary>Counts what the player can have at once, without a film. Only this can call.</summary>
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

    /// <summary>Does a part of the panel's first setup ahead of time, unseen. Returns false when nothing is left to do.</summary>
    public virtual bool Prepare()
    {
        if (_isLaid)
            return false;
        RunUnseen();
        return true;
    }

    /// <summary>Runs work in the active but invisible panel; only its children notice.</summary>
    protected void RunUnseen(Action? work = null)
    {
        enabled = false;
        sceneObject.SetActive(true);
        work?.Invoke();
        sceneObject.SetActive(false);
        enabled = true;
    }

    /// <summary>
    /// Builds the panel once, before it is first shown. Values that can change belong into <c>OnEnable</c>, which runs each time.
    /// </summary>
    protected abstract void Lay(SceneObject panel);

    /// <summary>
    /// Anchors a place that is measured from the top to the vertical middle, so that it moves down in windows that are taller than usual.
    /// </summary>
    internal static Place Sinking(Place place) => place with
    {
        anchorMin = place.anchorMin with { Y = 0.5f }, anchorMax = place.anchorMax with { Y = 0.5f },
        position = place.position + new Vector2(0, UsualHeight / 2),
    };

    /// <summary>Returns the control to which the player has moved by keys since the last call, if there is one.</summary>
    protected Selectable? FindNewFocus()
    {
        var focused = Focus.isShown ? Focus.current : null;
        return focused == _focused ? null : _focused = focused;
    }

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
