using Grimsquad.Events;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// The publisher's buttons in the top bar of the menu's main page: the news, and gifts and orders while one waits. All data is requested
/// whenever the menu opens.
/// </summary>
public sealed class GiftNaviBar : Component
{
    public const float Height = 64;

    private const float Margin = 6;
    private const int PictureTimeout = 30;

    /// <summary>The longest lists that are shown; the rest of an answer is left out.</summary>
    private const int MostStories = 50, MostRewards = 100;

    public MoneyBar moneyBar = null!;

    private SceneObject _words = null!;
    private Image _plate = null!;
    private PublisherButton _news = null!, _orders = null!, _gift = null!;
    private FennickServer.Activity? _activity;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static GiftNaviBar? inst { get; private set; }

    /// <summary>The publisher's stories, newest first.</summary>
    public List<FennickServer.Story> stories { get; private set; } = [];

    /// <summary>The player's invitation code for friends; null if the publisher offers none.</summary>
    public FennickServer.Invitation? invitation { get; private set; }

    /// <summary>Whether the publisher accepts codes.</summary>
    public bool hasCodes { get; private set; }

    /// <summary>Whether the publisher's time is known, which defines the days.</summary>
    public bool hasTime { get; private set; }

    /// <summary>Distance from the screen's right edge.</summary>
    public float right => moneyBar.right;

    public SceneObject newsButton => _news.sceneObject;

    public void ShowNews()
    {
        if (Scenes.Find<NewsPanel>() is { } open)
        {
            open.Close();
            return;
        }
        _news.Light(true);
        NewsPanel.Show(stories, () => _news.Light(false));
        ShowCount();
    }

    private void OpenGift()
    {
        Scenes.Find<NewsPanel>()?.Close();
        GiftPanel.Show(_activity!, () => ShowGift(false));
    }

    public void CollectOrders()
    {
        ShopNews.Show();
        ShowOrders();
    }

    protected override void Awake()
    {
        inst = this;
        sceneObject.Add<ConnectionNotices>();
        _words = sceneObject.AddRect("Words", Place.Fill());
        _plate = _words.AddBox(Place.Fill(), Look.Plate, 12);
        _plate.takesPointer = false;
        _news = PublisherButton.Add(_words, "NEWS", Icons.News, Key.N, ShowNews);
        _gift = PublisherButton.Add(_words, "GIFT", Icons.Present, Key.G, OpenGift, Calling.Gift);
        _orders = PublisherButton.Add(_words, "ORDERS", Icons.Receipt, Key.O, CollectOrders, Calling.Orders);
        hasCodes = FennickServer.inst is { isExchangeEnable: true };
        Show(_news, true);
        Show(_gift, false);
        Show(_orders, false);
    }

    protected override void OnEnable() => ShopManager.Instance?.NewsCame += ShowOrdersSoon;

    protected override void OnDisable() => ShopManager.Instance?.NewsCame -= ShowOrdersSoon;

    protected override void Start()
    {
        Init();
        ShowOrdersSoon();
        if (PushNotificationsManager.Instance is not { } reminders)
            return;
        if (reminders.TakeMissed() is { } missed)
            Toast.Show(missed);
        reminders.Plan();
    }

    /// <summary>Keeps the bar to the left of the money, whose width changes, and shows it only on the menu's main page.</summary>
    protected override void LateUpdate()
    {
        _words.SetActive(MenuPanelsManager.inst?.currentActivePanel is CampaignPanel);
        moneyBar.PutBeside(sceneObject);
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }

    /// <summary>Requests all data, when the menu opens and when a lost connection is back.</summary>
    public void Init()
    {
        if (FennickServer.inst is not { } server || !InternetConnectionManager.isConnected)
            return;
        server.GetCharacters(static answer =>
        {
            if (answer.ret == 0)
                Skill.TakePrices(answer.data);
        }, null);
        server.GetServerTime(_ => Do(() => SetTimeKnown(hasCome: true)), () =>
        {
            Do(() => SetTimeKnown(hasCome: false));
            InternetConnectionManager.Instance?.MarkSilent();
        });
        server.GetActivityTag(tag =>
        {
            if (tag.ret == 0)
                server.GetActivityData(answer => Do(() => TakeGift(answer.ret == 0 ? answer.data : [])), null);
            else
                Do(() => TakeGift([]));
        }, null);
        server.GetExchangeState(isOn => Do(() => hasCodes = isOn));
        server.GetNews(answer => Do(() => ShowStories(answer)), null);
        server.GetInvitation(answer => invitation = answer.ret == 0 ? answer.data : null, null);

        // The menu may have closed before an answer comes.
        void Do(Action action)
        {
            if (this.IsAlive())
                action();
        }
    }

    private void SetTimeKnown(bool hasCome)
    {
        hasTime = hasCome;
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    /// <summary>
    /// Shows the publisher's current gift under its own name, once its picture has loaded. Without the picture, only a gift that the player
    /// has already claimed is shown.
    /// </summary>
    private void TakeGift(List<FennickServer.Activity> gifts)
    {
        _activity = FennickServer.dueGift ?? (gifts is [{ status: 1 } first, ..] ? first : null);
        ShowGift(false);
        if (_activity is not { } offered)
            return;
        offered.rewards = [.. offered.rewards.Take(MostRewards)];
        if (offered.img != "")
            Http.inst.Load(offered.img, photo => Reveal(RenderTarget.Of(photo)), RevealClaimed, "", PictureTimeout, offered.md5);
        else
            Reveal(null);

        void RevealClaimed()
        {
            if (FennickServer.dueGift != null)
                Reveal(null);
        }

        void Reveal(Sprite? picture)
        {
            if (!this.IsAlive() || _activity != offered)
                return;
            _gift.Name(Localizer.textOrOwn(offered.description), picture);
            ShowGift(true);
        }
    }

    private void ShowGift(bool isThere)
    {
        _gift.ShowCount(isThere ? 1 : 0);
        Show(_gift, isThere);
    }

    private void ShowStories(FennickServer.GetNewsRet answer)
    {
        if (answer.ret != 0)
            return;
        stories = [.. answer.data.Take(MostStories)];
        ShowCount();
    }

    /// <summary>Marks the news while there is something to read.</summary>
    private void ShowCount() => _news.ShowCount(NewsPanel.CountUnread(stories));

    /// <summary>Shows paid orders that haven't been delivered. The menu presents them itself unless another screen was open.</summary>
    private void ShowOrdersSoon() => CallLater(0.5f, ShowOrders);

    private void ShowOrders()
    {
        int count = ShopManager.Instance?.orders.waiting.Count() ?? 0;
        _orders.ShowCount(count);
        Show(_orders, count > 0);
    }

    /// <summary>
    /// Shows or hides a button, and fits the bar's width. Orders and gifts come and go on the left, so that the news don't move.
    /// </summary>
    private void Show(PublisherButton word, bool isThere)
    {
        word.sceneObject.SetActive(isThere && (word == _orders || GameData.Instance.unlocks.Has(Unlock.News)));
        float x = Margin;
        foreach (var shown in (ReadOnlySpan<PublisherButton>)[_orders, _gift, _news])
        {
            var place = (RectTransform)shown.transform;
            if (!shown.sceneObject.activeSelf)
                continue;
            place.anchoredPosition = new Vector2(x, 0);
            x += place.size.X;
        }
        ((RectTransform)transform).SetWidth(x + Margin);
        _plate.enabled = x > Margin;
    }
}
