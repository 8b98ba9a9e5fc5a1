namespace Grimsquad.Screens;

/// <summary>
/// The heading of two pages: the name of the open one, and a button that leads to the other. A tag beside it counts what is ready there.
/// </summary>
public sealed class PageTitles : Component
{
    private const float Gap = 36, ButtonHeight = 56, Label = 24, RoomForKey = 112;

    private readonly Text[] _names = new Text[2];
    private readonly SceneObject[] _ways = new SceneObject[2];
    private Text _news = null!;
    private Image _tag = null!;

    /// <summary>Adds the heading, vertically centred on the place.</summary>
    public static PageTitles Add(SceneObject panel, Place place, string first, string second, Action<int> turn)
    {
        var titles = panel.AddRect("Titles", place with { size = new Vector2(1, 1) }).Add<PageTitles>();
        var heading = titles.sceneObject;
        string[] names = [Localizer.text(first), Localizer.text(second)];
        for (int page = 0; page < 2; page++)
            titles._names[page] = heading.AddText(names[page], Lettering.Screen, Place.Left(0, 0));
        // Both buttons stand behind the longer name, so that a second press in the same place leads back.
        float left = Gap + Math.Max(titles._names[0].preferredWidth, titles._names[1].preferredWidth);
        for (int page = 0; page < 2; page++)
        {
            int target = page;
            float width = RoomForKey + TextLayout.Measure(names[page], Label, FontWeight.Bold);
            titles._ways[page] = heading.AddButton(names[page], ButtonKind.Ordinary, Place.Left(left, 4, width, ButtonHeight),
                () => turn(target), static face => face.size = Label).WithKey(Key.Tab, PadButton.Select).sceneObject;
        }
        float right = left + RoomForKey + names.Max(static name => TextLayout.Measure(name, Label, FontWeight.Bold));
        titles._tag = heading.AddBox(Place.Left(right + 12, 4, 0, 40), Look.Mint, 20);
        titles._news = titles._tag.sceneObject.AddText("", new Lettering(20, FontWeight.Bold), Place.Center(0, 0), Look.MintInk);
        return titles;
    }

    /// <param name="news">Number of things that are ready on the other page.</param>
    public void Show(int page, int news)
    {
        for (int i = 0; i < _names.Length; i++)
        {
            _names[i].enabled = i == page;
            _ways[i].SetActive(i != page);
        }
        _tag.sceneObject.SetActive(news > 0);
        _news.text = string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("RANK_READY"), news);
        _tag.rectTransform.SetWidth(_news.preferredWidth + 32);
    }
}
