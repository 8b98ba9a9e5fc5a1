namespace Grimsquad.Screens;

/// <summary>Pages through chapters: an arrow to each side, and a window for each chapter with a name. Beyond them there are too many to count.</summary>
public sealed class ChaptersNavigationDots : Component
{
    private const float DotsLeft = 92 + 16;

    /// <summary>Where the arrows lead.</summary>
    public Action<int> scroll = null!;

    private DisableableButton DotsLeftArrow = null!, DotsRightArrow = null!;
    private List<NavigationDot> dots = null!;

    /// <summary>Stands in their place behind the last chapter with a name.</summary>
    private Image NavigationEndless = null!;

    private static int maxChapter => GameData.Instance.getCampaign().GetDefinedChaptersAmount();

    public static float width => 2 * DotsLeft + NavigationDot.WidthOf(maxChapter);

    /// <param name="hasPrevious">Whether one can go back.</param>
    /// <param name="hasNext">Whether one can go on.</param>
    public void SetChapter(int chapterNumber, bool hasPrevious, bool hasNext)
    {
        bool isEndless = chapterNumber > dots.Count;
        NavigationEndless.sceneObject.SetActive(isEndless);
        for (int i = 0; i < dots.Count; i++)
        {
            dots[i].sceneObject.SetActive(!isEndless);
            dots[i].SetActive(i == Math.Min(chapterNumber, dots.Count) - 1);
        }
        DotsLeftArrow.ShowStep(hasPrevious);
        DotsRightArrow.ShowStep(hasNext);
    }

    protected override void Awake()
    {
        DotsLeftArrow = sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), () => scroll(-1));
        DotsRightArrow = sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Right(0, 0), () => scroll(1));
        dots = NavigationDot.AddRow(sceneObject, DotsLeft, maxChapter);
        NavigationEndless = sceneObject.AddIcon(Icons.Endless.full, Place.Center(0, 0, 44, 44), Look.Lamp);
    }
}
