namespace Grimsquad.Screens;

/// <summary>
/// A house in the shop's street, which sells or gives one thing. It is built when it first comes near, and anew when it has something else to show.
/// </summary>
public abstract class ShopTile : Component
{
    /// <summary>Small houses stand two above each other, in a grid of this width.</summary>
    public const float Cell = 206, Gap = 26, Tall = 776, Small = 376;

    private const float TitleMargin = 14;

    /// <summary>Time runs out or things change hands: the street has to look anew who is open.</summary>
    public Action onChange = static () => { };

    private SceneObject? _house;
    private string _shown = "";
    private long _second = long.MinValue;

    public virtual float width => Cell;
    public virtual bool isTall => false;

    /// <summary>It has something to sell, and stands in the street.</summary>
    public bool isOpen { get; set; }

    /// <summary>Something in it was free or new when it was last looked at.</summary>
    public bool hasNews { get; private set; }

    /// <summary>Its time begins, or its wares are chosen, when somebody comes. So it can't be built before.</summary>
    public virtual bool beginsWhenSeen => false;

    protected virtual bool isNews => false;

    /// <summary>What stands on its roof.</summary>
    protected virtual string title => "";

    /// <summary>How wide something on the roof is that the title has to leave room for.</summary>
    protected virtual float titleRoom => 0;

    /// <summary>Differs whenever the house has to be built anew.</summary>
    protected virtual string contents => "";

    /// <summary>Looks what there is to sell now. With nothing, the house is left out.</summary>
    public virtual bool Stock() => true;

    /// <summary>Shows what there is now.</summary>
    public void Refresh()
    {
        if (_house == null)
            return;
        if (_shown != contents)
            Build();
        Tick();
        LookForNews();
    }

    /// <summary>Looks whether something in it is free or new; also for who isn't in sight.</summary>
    public void LookForNews() => hasNews = isNews;

    protected virtual void Lay(SceneObject house) { }

    /// <summary>Shows the time, and whatever else goes with it. Runs once a second.</summary>
    protected virtual void Tick() { }

    protected override void Awake() => Build();

    protected override void OnEnable() => Refresh();

    protected override void Update()
    {
        if (Utils.getSystemTimestamp() is var second && second == _second)
            return;
        _second = second;
        Tick();
        LookForNews();
    }

    private void Build()
    {
        if (_house != null)
            SceneObject.Destroy(_house);
        _shown = contents;
        _house = AddHouse();
        _house.transform.siblingIndex = 0;
    }

    protected virtual SceneObject AddHouse()
    {
        var house = sceneObject.AddHouse(title, Place.Fill(), Lay);
        var name = house.Get<PanelFace>()!.title;
        name.rectTransform.Set(Place.AlongTop(14, 32, TitleMargin, TitleMargin + titleRoom));
        name.minSize = 16;
        return house;
    }
}
