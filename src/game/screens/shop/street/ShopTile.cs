namespace Grimsquad.Screens;

/// <summary>
/// A house in the shop's street, which sells or gives one thing. It is built when it first comes near, and
/// rebuilt when its contents change.
/// </summary>
public abstract class ShopTile : Component
{
    /// <summary>
    /// Sizes of the grid. Small houses stand in two rows, and six columns of them fit on the screen beside the coin doubler.
    /// </summary>
    public const float Cell = 178, Gap = 26, Tall = 776, Small = 376;

    /// <summary>Space on either side of the window and the button in a small house.</summary>
    public const float Edge = 12;

    private const float TitleMargin = 14;

    /// <summary>Called when the offer has changed, so that the street updates its houses.</summary>
    public Action onChange = static () => { };

    private SceneObject? _house;
    private string _shown = "";
    private long _second = long.MinValue;

    public virtual float width => Cell;
    public virtual bool isTall => false;

    /// <summary>Room at the right of the house, within its width.</summary>
    protected virtual float margin => 0;

    /// <summary>Whether the house has something to sell and stands in the street.</summary>
    public bool isOpen { get; set; }

    /// <summary>Whether something was free or new at the last check.</summary>
    public bool hasNews { get; private set; }

    /// <summary>Whether what is sold changes when the player comes, so that the house can't be built ahead.</summary>
    public virtual bool beginsWhenSeen => false;

    protected virtual bool isNews => false;

    /// <summary>Title on the roof.</summary>
    protected virtual string title => "";

    /// <summary>Width at the right of the roof that the title leaves free.</summary>
    protected virtual float titleRoom => 0;

    /// <summary>A key for the shown contents. The house is rebuilt when it changes.</summary>
    protected virtual string contents => "";

    /// <summary>Looks up what is sold. Returns false if there is nothing, which removes the house from the street.</summary>
    public virtual bool Stock() => true;

    /// <summary>Rebuilds the house if its contents have changed, and updates its times and news.</summary>
    public void Refresh()
    {
        if (_house == null)
            return;
        if (_shown != contents)
            Build();
        Tick();
        LookForNews();
    }

    /// <summary>Checks whether something is free or new. Also runs for houses out of sight.</summary>
    public void LookForNews() => hasNews = isNews;

    protected virtual void Lay(SceneObject house) { }

    /// <summary>Updates times and the like. Runs once a second.</summary>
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
        var house = sceneObject.AddHouse(title, Place.Fill(right: margin), Lay);
        var name = house.Get<PanelFace>()!.title;
        name.rectTransform.Set(Place.AlongTop(14, 32, TitleMargin, TitleMargin + titleRoom));
        name.minSize = 16;
        return house;
    }
}
