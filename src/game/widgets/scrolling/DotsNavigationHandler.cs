namespace Grimsquad.Widgets;

/// <summary>Turns pages with an arrow on each side, and shows a dot for each page.</summary>
public sealed class DotsNavigationHandler : Component
{
    private const float ArrowWidth = 92, Gap = 16;

    /// <summary>Called with the index of the new page.</summary>
    public Action<int>? onScrollAction;

    /// <summary>
    /// Turns by one page, back (-1) or on (1), in rows that can also rest between two pages. They have no panels here, only a dot for each
    /// page, and report where they are to <see cref="ShowIndex"/>.
    /// </summary>
    public Action<int>? turn;

    /// <summary>Whether only the current page is active. Otherwise the callback has to scroll to it.</summary>
    [SetOutside] public bool linkScrollIndexToPanelState = true;

    private readonly List<SceneObject> panels = [];
    private List<NavigationDot> dots = null!;
    private DisableableButton leftArrow = null!, rightArrow = null!;
    private int _currentIndex;

    private int count => turn != null ? dots.Count : panels.Count;

    public static float WidthFor(int most) => 2 * (ArrowWidth + Gap) + NavigationDot.WidthOf(most);

    /// <param name="most">The most pages that there can be.</param>
    public static DotsNavigationHandler Add(SceneObject parent, Place place, int most) =>
        parent.AddRect<DotsNavigationHandler>("Pages", place with { size = new Vector2(WidthFor(most), 44) }, pages =>
        {
            pages.leftArrow = pages.sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), pages.ScrollLeft);
            pages.dots = NavigationDot.AddRow(pages.sceneObject, ArrowWidth + Gap, most);
            pages.rightArrow = pages.sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Right(0, 0), pages.ScrollRight);
        });

    public int GetScrollIndex() => _currentIndex;
    [ExternalOnly] public int GetItemCount() => panels.Count;
    [ExternalOnly] public SceneObject GetItem(int index) => panels[index];

    public void SetScrollIndex(int index)
    {
        ShowIndex(index);
        onScrollAction?.Invoke(index);
    }

    /// <summary>Updates arrows and dots after the page was changed in another way.</summary>
    public void ShowIndex(int index)
    {
        _currentIndex = index;
        for (int i = 0; i < count; i++)
            dots[i].SetActive(i == index);
        for (int i = 0; linkScrollIndexToPanelState && i < panels.Count; i++)
            panels[i].SetActive(i == index);
        leftArrow.sceneObject.SetActive(index > 0);
        rightArrow.sceneObject.SetActive(index < count - 1);
    }

    public void ScrollLeft() => Turn(-1);
    public void ScrollRight() => Turn(1);

    [ExternalOnly] public void AddItem(SceneObject page) => InsertItem(page, panels.Count);

    [ExternalOnly]
    public void InsertItem(SceneObject page, int index)
    {
        if (panels.Contains(page))
            return;
        panels.Insert(index, page);
        HideUnusedDots();
    }

    [ExternalOnly]
    public void RemoveItem(SceneObject page)
    {
        panels.Remove(page);
        HideUnusedDots();
    }

    [ExternalOnly]
    public void ClearItems()
    {
        panels.Clear();
        HideUnusedDots();
    }

    protected override void Start() => SetScrollIndex(_currentIndex);

    private void Turn(int by)
    {
        if (turn != null)
            turn(by);
        else if (_currentIndex + by >= 0 && _currentIndex + by < panels.Count)
            SetScrollIndex(_currentIndex + by);
    }

    [ExternalOnly]
    private void HideUnusedDots()
    {
        for (int i = 0; i < dots.Count; i++)
            dots[i].sceneObject.SetActive(i < panels.Count);
    }
}
