namespace Grimsquad.Screens;

/// <summary>Pages through chapters: an arrow to each side, and a window for each chapter with a name. Beyond them there are too many to count.</summary>
public sealed class ChaptersNavigationDots : Component
{
    private const float DotsLeft = 92 + 16;

    /// <summary>Where the arrows lead.</summary>
    public Action<int> scroll = null!;

    private DisableableButton DotsLeftArrow = null!, DotsRightArrow = null!;
    private List<NavigationDot> dots = null!;

    private static int maxChapter => GameData.Instance.getCampaign().GetDefinedChaptersAmount();

    public static float width => 2 * DotsLeft + NavigationDot.WidthOf(maxChapter);

    /// <param name="hasNext">Whether there is a chapter behind it.</param>
    public void SetChapter(int chapterNumber, bool hasNext)
    {
        // Behind the last there is no end: one is always in the middle.
        int lit = chapterNumber <= dots.Count ? chapterNumber - 1 : dots.Count / 2;
        for (int i = 0; i < dots.Count; i++)
            dots[i].SetActive(i == lit);
        DotsLeftArrow.SetState(chapterNumber > 1);
        DotsRightArrow.SetState(hasNext);
    }

    protected override void Awake()
    {
        DotsLeftArrow = sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), () => scroll(-1));
        DotsRightArrow = sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Right(0, 0), () => scroll(1));
        dots = NavigationDot.AddRow(sceneObject, DotsLeft, maxChapter);
    }
}
