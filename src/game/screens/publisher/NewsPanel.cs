using System.Globalization;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Lists the publisher's stories below their button. The newest has a large picture. Codes and adverts are at the foot.
/// </summary>
public sealed class NewsPanel : GameScreen
{
    private const float Width = 836, Margin = 20, Top = 128, LeadHeight = 330, RowHeight = 84, Gap = 12, LineHeight = 28,
        ButtonHeight = 72;

    /// <summary>Height from which the list scrolls.</summary>
    private const float Tallest = 880;

    private static readonly TextLayout Ruler = new();

    private const int Order = 5;

    private const string SeenKey = "News.Seen";

    private List<FennickServer.Story> _stories = [];
    private Action _onClosed = static () => { };
    private SceneObject _foot = null!;
    private ScrollView? _list;
    private float _listTop;
    private DisableableButton? _code;

    public static void Show(List<FennickServer.Story> stories, Action onClosed)
    {
        Open<NewsPanel>(Order, panel => (panel._stories, panel._onClosed) = (stories, onClosed));
        if (stories.Count > 0)
            Preferences.SetString(SeenKey, stories.Max(static story => story.time).ToString(CultureInfo.InvariantCulture));
    }

    public static int CountUnread(List<FennickServer.Story> stories)
    {
        _ = long.TryParse(Preferences.GetString(SeenKey), CultureInfo.InvariantCulture, out long seen);
        return stories.Count(story => story.time > seen);
    }

    public override void Close()
    {
        _onClosed();
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas)
    {
        // A click outside closes the panel. The bar above stays usable.
        canvas.AddRect("Beside", Place.Fill(0, 110, 0, 0), beside =>
        {
            beside.Add<TouchArea>();
            beside.Add<Button>(static button => button.takesFocus = false).onClick.Bind(Close);
        });
        var panel = canvas.AddRect("Panel", Place.TopRight(MenuPanel.Right + 14, Top, Width, 200));
        panel.Add<PanelFace>(static face => face.roofHeight = 24); // without a title: the button above names it
        panel.Add<TouchArea>();
        AddFoot(panel);
        float y = 38;
        if (ShopManager.Instance?.orders.waiting.Any() == true)
        {
            // Orders that were paid but not delivered come first.
            var row = panel.AddEntry(Place.AlongTop(y, 112, Margin, Margin), Icons.Receipt.line, 60, Localizer.text("ORDERS_WAIT"),
                Localizer.text("ORDERS_WAIT_HINT"), tint: Look.Lamp);
            row.AddButton(Localizer.text("ORDERS_COLLECT"), ButtonKind.Ordinary, Place.Right(16, 0, 156, 72), () =>
            {
                Close();
                GiftNaviBar.inst?.CollectOrders();
            }, static face => face.size = 24);
            y += 112 + Gap;
        }
        if (_stories.Count == 0)
        {
            panel.AddText(Localizer.text("NEWS_NONE"), Lettering.StrongBody, Place.Top(0, y + 40), Look.Soft);
            y += 100;
        }
        else
        {
            float height = _stories.Select(static (story, i) => Measure(story, i == 0).height + Gap).Sum() - Gap;
            height = Math.Min(height, Tallest - y - LinkAds.Height);
            _listTop = y;
            _list = panel.AddScroll(Place.Fill(Margin, y, 0, Margin), Gap, list =>
            {
                for (int i = 0; i < _stories.Count; i++)
                    AddStory(list, _stories[i], isLead: i == 0);
            });
            y += height + Gap;
        }
        ArrangeFoot(panel, y, hasAdverts: false);
        _foot.AddRect("Adverts", Place.BottomLeft(0, 0, LinkAds.Width, LinkAds.Height))
            .Add<LinkAds>(adverts => adverts.shown = areShown => ArrangeFoot(panel, y, areShown));
    }

    /// <summary>Adds the button for codes, since stories tell some of them.</summary>
    private void AddFoot(SceneObject panel)
    {
        _foot = panel.AddRect("Foot", Place.AlongBottom(Margin, ButtonHeight, Margin, Margin));
        if (GiftNaviBar.inst is not { hasCodes: true })
            return;
        _code = _foot.AddButton(Localizer.text("CODE_TITLE"), ButtonKind.Ordinary, Place.TopLeft(0, 0, 100, ButtonHeight), () =>
        {
            Close();
            ExchangePanel.Show();
        }, static face => (face.icon, face.size) = (Icons.Code, 24)).WithKey(Key.K);
    }

    /// <summary>Places the button for codes at the foot's left or, if there are adverts, beside them.</summary>
    private void ArrangeFoot(SceneObject panel, float top, bool hasAdverts)
    {
        const float Room = Width - 2 * Margin;
        float left = hasAdverts ? LinkAds.Width + Gap : 0, width = hasAdverts ? Room - left : (Room - Gap) / 2,
            height = hasAdverts ? LinkAds.Height : _code != null ? ButtonHeight : -Gap;
        _code?.rectTransform.Set(Place.BottomLeft(left, 0, width, ButtonHeight));
        ((RectTransform)_foot.transform).SetHeight(Math.Max(0, height));
        ((RectTransform)panel.transform).SetHeight(top + height + Margin);
        _list?.rectTransform.Set(Place.Fill(Margin, _listTop, 0, Margin + height + Gap));
    }

    /// <summary>Measures a story's height and the place of its text.</summary>
    private static (float height, Place text) Measure(FennickServer.Story story, bool isLead)
    {
        float left = isLead ? 8 : 98, first = isLead ? 306 : 60, width = Width - 2 * Margin - left - 20;
        Ruler.Fill(Localizer.textOrOwn(story.text), Lettering.Small.size, Lettering.Small.weight, hasMarks: true, width);
        return ((isLead ? LeadHeight : RowHeight) + Math.Max(0, Ruler.height - LineHeight),
            Place.TopLeft(left, first - LineHeight / 2, width, Ruler.height));
    }

    private void AddStory(SceneObject list, FennickServer.Story story, bool isLead)
    {
        var (height, place) = Measure(story, isLead);
        list.AddRect(story.title, Place.AlongTop(0, height), row =>
        {
            if (story.link != "")
                row.Add<RowFace>(face => face.plain = isLead ? Look.Wall : Look.Tile).control = row.MakeButton(() => Follow(story));
            else if (!isLead)
                row.AddBox(Place.Fill(), Look.Tile);
            if (isLead)
                LayLead(row, story);
            else
                LayRow(row, story);
            row.AddParagraph(Localizer.textOrOwn(story.text), Lettering.Small, place);
        });
    }

    private static void LayLead(SceneObject row, FennickServer.Story story)
    {
        StoryPicture.Add(row, Place.AlongTop(0, 240), story, isWide: true);
        row.AddText(Localizer.textOrOwn(story.title), Lettering.Label, Place.TopLeft(8, 268));
        row.AddText(DayOf(story), Lettering.Small, Place.TopRight(8, 268), Look.Soft);
    }

    private static void LayRow(SceneObject row, FennickServer.Story story)
    {
        StoryPicture.Add(row, Place.TopLeft(6, 6, 72, 72), story, isWide: false);
        row.AddText(Localizer.textOrOwn(story.title), Lettering.StrongBody, Place.TopLeft(98, 26));
        row.AddText(DayOf(story), Lettering.Small, Place.TopRight(20, 26), Look.Soft);
    }

    private void Follow(FennickServer.Story story)
    {
        Close();
        Deeplink.Follow(story.link);
    }

    private static string DayOf(FennickServer.Story story)
    {
        int days = (int)((Utils.getSystemTimestamp() - story.time) / Utils.DAY_IN_SECONDS);
        return days <= 0 ? Localizer.text("NEWS_TODAY")
            : days == 1 ? Localizer.text("NEWS_YESTERDAY") : Localizer.count("NEWS_DAYS_AGO", days);
    }
}
