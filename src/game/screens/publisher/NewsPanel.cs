/*
 * Shows the publisher's stories in a panel and remembers how far the player has seen them. Show
 * takes the list, opens the panel and stores the latest story's time under SeenKey; wasRead and
 * CountUnread read that mark without needing a panel. Lay puts a closing area beside the panel and
 * stacks the list above the foot. The buttons that lead to a link, the waiting orders or the code
 * panel call Close first, so _onClosed has run before they go on.
 */
using System.Globalization;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Lists the publisher's stories below their button. The newest has a large picture. Codes are at the foot.
/// </summary>
public sealed class NewsPanel : GameScreen
{
    private const float Margin = 20, Gap = 12;

    private const int Order = 5;

    private const string SeenKey = "News.Seen";

    private List<FennickServer.Story> _stories = [];
    private Action _onClosed = static () => { };

    public static void Show(List<FennickServer.Story> stories, Action onClosed)
    {
        Open<NewsPanel>(Order, panel => (panel._stories, panel._onClosed) = (stories, onClosed));
        // Takes the latest time wherever it stands in the list. Max would throw on an empty list;
        // in that case nothing is written, and wasRead and the old mark stay as they were.
        if (stories.Count > 0)
            Preferences.SetString(SeenKey, stories.Max(static story => story.time).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Whether the player has ever opened the news.</summary>
    public static bool wasRead => Preferences.Has(SeenKey);

    public static int CountUnread(List<FennickServer.Story> stories)
    {
        // Without a readable mark, seen is 0 and each story with a later time counts as unread.
        // With a mark of 100, the times 90, 100 and 130 give 1, since the marked story itself has
        // been seen.
        _ = long.TryParse(Preferences.GetString(SeenKey), CultureInfo.InvariantCulture, out long seen);
        return stories.Count(story => story.time > seen);
    }

    public override void Close()
    {
        // Runs while the panel still exists; the scene object goes afterwards.
        _onClosed();
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas)
    {
        // A click outside closes the panel, and so does Enter. The bar above stays usable.
        canvas.AddRect("Beside", Place.Fill(0, 110, 0, 0), beside =>
        {
            beside.Add<TouchArea>();
            beside.Add<Button>(static button => button.takesFocus = false).WithKey(Key.Enter, PadButton.South).onClick.Bind(Close);
            // Has to follow the line above: Get expects the Shortcut to be there already.
            beside.Get<Shortcut>()!.comesFirst = true;
        });
        canvas.AddRect("Panel", Place.TopRight(MenuPanel.Right + 14, 128, 836), panel =>
        {
            panel.Add<PanelFace>(static face => face.roofHeight = 24); // without a title: the button above names it
            panel.Add<TouchArea>();
            panel.StackUp(Gap, new Padding(Margin, 38, 0, Margin)); // the list's bar stands in the right margin
            // Caps the panel's height. With many stories the list scrolls, while the foot below it
            // stays in view.
            panel.Get<FitToContent>()!.mostHeight = 912;
            panel.AddScroll(Place.AlongTop(0, 0), Gap, AddStories).Grow();
            panel.AddRect("Foot", Place.AlongTop(0, 0), AddFoot);
        });
    }

    private void AddStories(SceneObject list)
    {
        // Without a ShopManager the comparison is null == true, which is false, so no entry is
        // added.
        if (ShopManager.Instance?.orders.waiting.Any() == true)
            AddOrders(list);
        if (_stories.Count == 0)
            list.AddText(Localizer.text("NEWS_NONE"), Lettering.StrongBody, Place.AlongTop(0, 88), Look.Soft);
        // Keeps the order of the list and makes its first story the lead. Nothing is sorted here,
        // so the caller has to put the newest first.
        for (int i = 0; i < _stories.Count; i++)
            AddStory(list, _stories[i], isLead: i == 0);
    }

    /// <summary>Adds the orders that were paid but not delivered.</summary>
    private void AddOrders(SceneObject list) => list.AddEntry(Place.AlongTop(0, 112), Icons.Receipt.line, 60,
        Localizer.text("ORDERS_WAIT"), Localizer.text("ORDERS_WAIT_HINT"), tint: Look.Lamp)
        .AddButton(Localizer.text("ORDERS_COLLECT"), ButtonKind.Ordinary, Place.Right(16, 0, 156, 72), () =>
        {
            Close();
            GiftNaviBar.inst?.CollectOrders();
        }, static face => face.size = 24);

    /// <summary>Adds the button for codes, since stories tell some of them.</summary>
    private void AddFoot(SceneObject foot)
    {
        foot.LineUp(Gap, right: Margin);
        // Set after LineUp, since Get expects the row's layout to exist.
        foot.Get<RowLayout>()!.alignment = Vector2.UnitY;
        // Without the bar or without codes, the foot stays empty.
        if (GiftNaviBar.inst is { hasCodes: true })
            foot.AddButton(Localizer.text("CODE_TITLE"), ButtonKind.Ordinary, Place.Left(0, 0, 414, 72), () =>
            {
                Close();
                ExchangePanel.Show();
            }, static face => (face.icon, face.size) = (Icons.Code, 24)).WithKey(Key.K);
    }

    private void AddStory(SceneObject list, FennickServer.Story story, bool isLead) =>
        list.AddRect(story.title, Place.AlongTop(0, 0), row =>
    {
        var face = row.Add<RowFace>(face => face.plain = isLead ? Look.Wall : Look.Tile);
        // A story without a link gets no button, so its row can't be clicked.
        if (story.link != "")
            face.control = row.MakeButton(() => Follow(story));
        row.StackUp(Gap, isLead ? new Padding(0, 0, 0, 8) : new Padding(6, 6, 20, 6));
        // The lead stacks a wide picture above its texts and is done. The other rows put a small
        // picture and the texts side by side, where the texts take the remaining width.
        if (isLead)
        {
            StoryPicture.Add(row, Place.AlongTop(0, 240), story, isWide: true);
            AddTexts(row, story, Lettering.Label, margin: 8);
            return;
        }
        row.AddLine(Place.AlongTop(0, 0), 20, line =>
        {
            StoryPicture.Add(line, Place.Left(0, 0, 72, 72), story, isWide: false);
            AddTexts(line, story, Lettering.StrongBody).Grow();
        });
    });

    private static ColumnLayout AddTexts(SceneObject row, FennickServer.Story story, Lettering lettering, float margin = 0) =>
        row.AddColumn(Place.AlongTop(0, 0), 4, texts =>
        {
            texts.AddLine(Place.AlongTop(0, 0), 16, head =>
            {
                // Title and text may each be a text id or the wording itself; textOrOwn accepts
                // both.
                head.AddText(Localizer.textOrOwn(story.title), lettering).Grow();
                head.AddText(DayOf(story), Lettering.Small, color: Look.Soft);
            });
            texts.AddParagraph(Localizer.textOrOwn(story.text), Lettering.Small);
        }, margin);

    private void Follow(FennickServer.Story story)
    {
        Close();
        Deeplink.Follow(story.link);
    }

    private static string DayOf(FennickServer.Story story)
    {
        // Counts full days of elapsed time, not calendar dates, and drops the fraction: 23 hours
        // give 0 and read as today, 30 hours give 1 and read as yesterday, 50 hours give 2. A time
        // slightly in the future also reads as today.
        int days = (int)((Utils.getSystemTimestamp() - story.time) / Utils.DAY_IN_SECONDS);
        return days <= 0 ? Localizer.text("NEWS_TODAY")
            : days == 1 ? Localizer.text("NEWS_YESTERDAY") : Localizer.count("NEWS_DAYS_AGO", days);
    }
}
