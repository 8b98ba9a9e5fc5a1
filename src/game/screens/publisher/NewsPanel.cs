using System.Globalization;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The publisher's stories, below the word that opens them: the newest with a large picture.</summary>
public sealed class NewsPanel : GameScreen
{
    private const float Width = 836, Margin = 20, Top = 128, LeadHeight = 330, RowHeight = 84, Gap = 12;

    /// <summary>Below the menu's popups.</summary>
    private const int Order = 5;

    private const string SeenKey = "News.Seen";

    private List<FennickServer.Story> _stories = [];
    private Action _onClosed = static () => { };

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
        // A click beside it closes it. The bar above stays in reach.
        canvas.AddRect("Beside", Place.Fill(0, 110, 0, 0), beside =>
        {
            beside.Add<TouchArea>();
            beside.Add<Button>(static button => button.takesFocus = false).onClick.Bind(Close);
        });
        var panel = canvas.AddRect("Panel", Place.TopRight(MenuPanel.Right + 14, Top, Width, 200));
        panel.Add<PanelFace>(static face => face.roofHeight = 24); // the word above it is its name
        panel.Add<TouchArea>();
        float y = 38;
        if (ShopManager.Instance?.waiting.Any() == true)
        {
            // What was paid and didn't come stands first.
            var row = panel.AddEntry(Place.AlongTop(y, 112, Margin, Margin), Icons.Receipt.line, 60, Localizer.text("ORDERS_WAIT"), Localizer.text("ORDERS_WAIT_HINT"), tint: Look.Lamp);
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
        for (int i = 0; i < _stories.Count; i++)
        {
            bool isLead = i == 0;
            float height = isLead ? LeadHeight : RowHeight;
            var story = _stories[i];
            panel.AddRect(story.title, Place.AlongTop(y, height, Margin, Margin), row =>
            {
                if (story.link != "")
                    row.Add<RowFace>(face => face.plain = isLead ? Look.Wall : Look.Tile).control = row.MakeButton(() => Follow(story));
                else if (!isLead)
                    row.AddBox(Place.Fill(), Look.Tile);
                if (isLead)
                    LayLead(row, story);
                else
                    LayRow(row, story);
            });
            y += height + Gap;
        }
        ((RectTransform)panel.transform).SetHeight(y - Gap + Margin);
    }

    private static void LayLead(SceneObject row, FennickServer.Story story)
    {
        StoryPicture.Add(row, Place.AlongTop(0, 240), story, isWide: true);
        row.AddText(Localizer.textOrOwn(story.title), Lettering.Label, Place.TopLeft(8, 268));
        row.AddText(Localizer.textOrOwn(story.text), Lettering.Small, Place.TopLeft(8, 306), Look.Soft);
        row.AddText(DayOf(story), Lettering.Small, Place.TopRight(8, 268), Look.Soft);
    }

    private static void LayRow(SceneObject row, FennickServer.Story story)
    {
        StoryPicture.Add(row, Place.Left(6, 0, 72, 72), story, isWide: false);
        row.AddText(Localizer.textOrOwn(story.title), Lettering.StrongBody, Place.Left(98, -16));
        row.AddText(Localizer.textOrOwn(story.text), Lettering.Small, Place.Left(98, 18), Look.Soft);
        row.AddText(DayOf(story), Lettering.Small, Place.Right(20, -16), Look.Soft);
    }

    private void Follow(FennickServer.Story story)
    {
        Close();
        Deeplink.Follow(story.link);
    }

    private static string DayOf(FennickServer.Story story)
    {
        int days = (int)((Utils.getSystemTimestamp() - story.time) / Utils.DAY_IN_SECONDS);
        return days <= 0 ? Localizer.text("NEWS_TODAY") : days == 1 ? Localizer.text("NEWS_YESTERDAY") : string.Format(Localizer.text("NEWS_DAYS_AGO"), days);
    }
}
