namespace Grimsquad.Screens;

/// <summary>Pages through chapters: an arrow to each side, and a window for each chapter with a name. Beyond them there are too many to count.</summary>
public sealed class ChaptersNavigationDots : Component
{
    private const float Step = 26, ArrowWidth = 92;

    /// <summary>Where the arrows lead.</summary>
    public Action<int> scroll = null!;

    private DisableableButton DotsLeftArrow = null!, DotsRightArrow = null!;
    private Dots NavigationDots = null!;

    public static float width => 2 * ArrowWidth + 2 * 16 + GameData.Instance.getCampaign().GetDefinedChaptersAmount() * Step;

    /// <param name="hasNext">Whether there is a chapter behind it.</param>
    public void SetChapter(int chapterNumber, bool hasNext)
    {
        NavigationDots.chapter = chapterNumber;
        DotsLeftArrow.SetState(chapterNumber > 1);
        DotsRightArrow.SetState(hasNext);
    }

    protected override void Awake()
    {
        DotsLeftArrow = sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.Left(0, 0), () => scroll(-1));
        DotsRightArrow = sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.Right(0, 0), () => scroll(1));
        NavigationDots = sceneObject.AddRect<Dots>("Dots", Place.Fill(ArrowWidth + 16, 0, ArrowWidth + 16, 0));
    }

    private sealed class Dots : Graphic
    {
        private const float Seconds = 0.25f;

        public int chapter = 1;

        private float _shown = 1;

        public Dots() => takesPointer = false;

        protected override void Update() => _shown = Motion.Follow(_shown, chapter, Seconds);

        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            int count = GameData.Instance.getCampaign().GetDefinedChaptersAmount();
            for (int i = 1; i <= count; i++)
            {
                // Behind the last there is no end: its windows grow smaller.
                bool isBeyond = chapter > count;
                float size = isBeyond ? 14 - 4 * Math.Abs(i - 2) : 20;
                var middle = new Vector2(rect.left + (i - 0.5f) * Step - 3, rect.center.Y);
                painter.Box(Rect.Around(middle, new Vector2(size, size * 0.9f)), Color.Mix(Look.Face, Look.Bone, isBeyond ? i == 2 ? 1 : 0 : 1 - MathF.Abs(_shown - i)), 3);
            }
        }
    }
}
