namespace Grimsquad.Screens;

/// <summary>A heading with the names of two pages. A click on the grey one, or a key, switches to it. A dot marks news there.</summary>
public sealed class PageTitles : Component
{
    private const float Gap = 36;

    private readonly Text[] _names = new Text[2];
    private readonly Button[] _buttons = new Button[2];
    private readonly SceneObject[] _news = new SceneObject[2];
    private Action<int> _turn = null!;

    /// <summary>Adds the heading, vertically centred on the place.</summary>
    public static PageTitles Add(SceneObject panel, Place place, string first, string second, Action<int> turn)
    {
        var titles = panel.AddRect("Titles", place with { size = new Vector2(1, 1) }).Add<PageTitles>();
        titles._turn = turn;
        float width = titles.AddName(0, first, 0);
        width += Gap + titles.AddName(1, second, width + Gap);
        titles.sceneObject.AddKeyCap(Key.Tab, Place.Left(width + 24, 0), PadButton.Select);
        return titles;
    }

    /// <param name="news">Number of news on the other page.</param>
    public void Show(int page, int news)
    {
        for (int i = 0; i < _names.Length; i++)
        {
            _names[i].color = i == page ? Look.Bone : Look.Line;
            _buttons[i].isInteractable = i != page;
            _news[i].SetActive(i != page && news > 0);
        }
    }

    private float AddName(int page, string textId, float x)
    {
        var name = sceneObject.AddText(Localizer.text(textId), Lettering.Screen, Place.Left(x, 0));
        float width = name.preferredWidth;
        sceneObject.AddRect(textId, Place.Left(x, 0, width, 72), area =>
        {
            area.Add<TouchArea>();
            _buttons[page] = area.MakeButton(() => _turn(page)).WithKey(Key.Tab, PadButton.Select);
            _news[page] = area.AddBox(Place.TopRight(-14, 4, 18, 18), Look.Mint, 9).sceneObject;
        });
        _names[page] = name;
        return width;
    }
}
