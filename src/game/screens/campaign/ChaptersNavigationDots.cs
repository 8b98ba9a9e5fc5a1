namespace Grimsquad.Screens;

/// <summary>
/// Pages through the chapters, with an arrow on each side and a dot for each chapter that has a city. In the endless chapters after them, a
/// text such as "5 of ∞" says that there is no last one.
/// </summary>
public sealed class ChaptersNavigationDots : Component
{
    private const float DotsLeft = 92 + 16;

    /// <summary>Called with -1 or 1 when an arrow is pressed.</summary>
    public Action<int> scroll = null!;

    private DisableableButton DotsLeftArrow = null!, DotsRightArrow = null!;
    private List<NavigationDot> dots = null!;

    /// <summary>Replaces the dots in the endless chapters.</summary>
    private Text NavigationEndless = null!;

    private static int maxChapter => GameData.Instance.getCampaign().GetDefinedChaptersAmount();

    public static float width => 2 * DotsLeft + NavigationDot.WidthOf(maxChapter);

    /// <param name="hasPrevious">Whether there is a page before this one.</param>
    /// <param name="hasNext">Whether there is a page after this one.</param>
    public void SetChapter(int chapterNumber, bool hasPrevious, bool hasNext)
    {
        bool isEndless = chapterNumber > dots.Count;
        NavigationEndless.enabled = isEndless;
        NavigationEndless.text = string.Format(Localizer.text("MAP_PAGE"), chapterNumber, "∞");
        for (int i = 0; i < dots.Count; i++)
        {
            dots[i].sceneObject.SetActive(!isEndless);
            dots[i].SetActive(i == Math.Min(chapterNumber, dots.Count) - 1);
        }
        DotsLeftArrow.sceneObject.SetActive(hasPrevious);
        DotsRightArrow.sceneObject.SetActive(hasNext);
    }

    protected override void Awake()
    {
        DotsLeftArrow = sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), () => scroll(-1));
        DotsRightArrow = sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Right(0, 0), () => scroll(1));
        dots = NavigationDot.AddRow(sceneObject, DotsLeft, maxChapter);
        NavigationEndless = sceneObject.AddText("", Lettering.StrongBody, Place.Center(0, 0), Look.Soft);
    }
}
