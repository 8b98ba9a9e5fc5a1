namespace Grimsquad.Screens;

/// <summary>
/// Pages through the chapters, with an arrow on each side and a dot for each chapter that has a city. The endless
/// chapters after them share one sign.
/// </summary>
public sealed class ChaptersNavigationDots : Component
{
    private const float DotsLeft = 92 + 16;

    /// <summary>Called with -1 or 1 when an arrow is pressed.</summary>
    public Action<int> scroll = null!;

    private DisableableButton _dotsLeftArrow = null!, _dotsRightArrow = null!;
    private List<NavigationDot> _dots = null!;

    /// <summary>Replaces the dots in the endless chapters.</summary>
    private Image _navigationEndless = null!;

    private static int maxChapter => GameData.Instance.getCampaign().GetDefinedChaptersAmount();

    public static float width => 2 * DotsLeft + NavigationDot.WidthOf(maxChapter);

    /// <param name="hasPrevious">Whether there is a page before this one.</param>
    /// <param name="hasNext">Whether there is a page after this one.</param>
    public void SetChapter(int chapterNumber, bool hasPrevious, bool hasNext)
    {
        bool isEndless = chapterNumber > _dots.Count;
        _navigationEndless.sceneObject.SetActive(isEndless);
        for (int i = 0; i < _dots.Count; i++)
        {
            _dots[i].sceneObject.SetActive(!isEndless);
            _dots[i].SetActive(i == Math.Min(chapterNumber, _dots.Count) - 1);
        }
        _dotsLeftArrow.sceneObject.SetActive(hasPrevious);
        _dotsRightArrow.sceneObject.SetActive(hasNext);
    }

    protected override void Awake()
    {
        _dotsLeftArrow = sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), () => scroll(-1));
        _dotsRightArrow = sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Right(0, 0), () => scroll(1));
        _dots = NavigationDot.AddRow(sceneObject, DotsLeft, maxChapter);
        _navigationEndless = sceneObject.AddIcon(Icons.Endless.full, Place.Center(0, 0, 44, 44), Look.Lamp);
    }
}
