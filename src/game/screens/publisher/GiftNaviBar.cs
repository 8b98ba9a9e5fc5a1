namespace Grimsquad.Screens;

/// <summary>
/// What comes from the publisher, as a few words in the menu's top bar: news, a gift, codes. It asks for all of that whenever the menu
/// opens, and it tells of trouble with the publisher.
/// </summary>
public sealed class GiftNaviBar : Component, IConnectionNotices
{
    public const float Height = 64;

    private const float Margin = 6;

    public Purse purse = null!;

    private PublisherWord _news = null!, _gift = null!, _code = null!;
    private FennickServer.Activity? _activity;
    private bool _isQuiet;

    /// <summary>That of the menu, while it is there.</summary>
    public static GiftNaviBar? inst { get; private set; }

    /// <summary>The publisher's stories, the newest first.</summary>
    public List<FennickServer.Story> stories { get; private set; } = [];

    /// <summary>Tells once that something can't reach the publisher. What isn't uploaded goes with the next save.</summary>
    public void ShowRetryPopup(Action retry, Action? goOn = null)
    {
        if (!_isQuiet)
            CheckInternetConnection.showPopup(retry, goOn ?? (() => _isQuiet = true));
    }

    /// <summary>The publisher doesn't let the player go on.</summary>
    public void ShowNotifyPopup(string message) =>
        MessagePopup.Show(Localizer.text("SYS_NO_CONNECTION_TITLE"), message, (Localizer.text("QUIT"), Utils.ForceQuit));

    public void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace) => ProfileQuestion.Show(own, publishers, keep, replace);

    public void ShowNews()
    {
        if (Scenes.Find<NewsPanel>() is { } open)
        {
            open.Close();
            return;
        }
        _news.Light(true);
        _news.ShowCount(0);
        NewsPanel.Show(stories, () => _news.Light(false));
    }

    protected override void Awake()
    {
        (inst, GameData.connectionNotices) = (this, this);
        sceneObject.Add<Image>(static plate => (plate.color, plate.radius, plate.takesPointer) = (Look.Plate, 12, false));
        _news = PublisherWord.Add(sceneObject, "NEWS", Icons.News, Key.N, ShowNews);
        _gift = PublisherWord.Add(sceneObject, "GIFT", Icons.Present, Key.G, () => GiftPanel.Show(_activity!, () => Show(_gift, false)));
        _code = PublisherWord.Add(sceneObject, "CODE", Icons.Code, Key.K, ExchangePanel.Show);
        _gift.ShowCount(1);
        Show(_gift, false);
        Show(_code, FennickServer.inst is { isExchangeEnable: true });
    }

    protected override void Start() => Init();

    /// <summary>Keeps to the left of the money, which grows.</summary>
    protected override void LateUpdate()
    {
        var rect = (RectTransform)transform;
        float x = -MenuPanel.Right - purse.width - 24;
        if (rect.anchoredPosition.X != x)
            rect.anchoredPosition = rect.anchoredPosition with { X = x };
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
        if (GameData.connectionNotices == this)
            GameData.connectionNotices = null;
    }

    private void Init()
    {
        if (FennickServer.inst is not { } server || !InternetConnectionManager.isConnected)
            return;
        server.GetServerTime();
        server.GetExchangeState(isOn => Do(() => Show(_code, isOn)));
        server.GetNews(answer => Do(() => Take(answer)), null);
        server.GetActivityData(answer => Do(() =>
        {
            _activity = answer.ret == 0 ? answer.data.Find(static gift => gift.status == 1) : null;
            Show(_gift, _activity != null);
        }), null);

        // The menu may be gone when an answer comes.
        void Do(Action action)
        {
            if (this.IsAlive())
                action();
        }
    }

    private void Take(FennickServer.GetNewsRet answer)
    {
        if (answer.ret != 0)
            return;
        stories = answer.data;
        _news.ShowCount(NewsPanel.CountUnread(stories));
    }

    /// <summary>The words stand side by side, and the bar is as wide as they are.</summary>
    private void Show(PublisherWord word, bool isThere)
    {
        word.sceneObject.SetActive(isThere);
        float x = Margin;
        foreach (var shown in (ReadOnlySpan<PublisherWord>)[_news, _gift, _code])
        {
            var place = (RectTransform)shown.transform;
            if (!shown.sceneObject.activeSelf)
                continue;
            place.anchoredPosition = new Vector2(x, 0);
            x += place.size.X;
        }
        ((RectTransform)transform).SetWidth(x + Margin);
    }
}
