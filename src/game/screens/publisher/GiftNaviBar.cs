using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The publisher's gift in the top bar of the menu's main page, while one waits. All of the publisher's data is requested whenever the menu
/// opens.
/// </summary>
public sealed class GiftNaviBar : Component
{
    public const float Height = 64;

    private const float Margin = 6, TextSize = 22, RoomForIcon = 88, MaxWidth = 320;
    private const int PictureTimeout = 30;

    /// <summary>The longest list of rewards that is shown; the rest of an answer is left out.</summary>
    private const int MostRewards = 100;

    public MoneyBar moneyBar = null!;

    private SceneObject _plate = null!;
    private ButtonFace _gift = null!;
    private NewsMark _mark = null!;
    private FennickServer.Activity? _activity;
    private bool _isGiftThere;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static GiftNaviBar? inst { get; private set; }

    /// <summary>Whether the publisher's time is known, which defines the days.</summary>
    public bool hasTime { get; private set; }

    /// <summary>Distance from the screen's right edge.</summary>
    public float right => moneyBar.right;

    protected override void Awake()
    {
        inst = this;
        sceneObject.Add<ConnectionNotices>();
        _plate = sceneObject.AddRect("Gift", Place.Fill());
        _plate.AddBox(Place.Fill(), Look.Plate, 12).takesPointer = false;
        var button = _plate.AddButton("", ButtonKind.Quiet, Place.Fill(Margin, Margin, Margin, Margin),
            () => GiftPanel.Show(_activity!, Hide), static face => (face.icon, face.size) = (Icons.Present, TextSize));
        button.sceneObject.Add<Shortcut>(static shortcut => shortcut.key = Key.G);
        _gift = button.Get<ButtonFace>()!;
        _mark = _plate.AddNewsMark(button, "GIFT", Place.TopRight(-2, -10), Calling.Gift);
        Hide();
    }

    protected override void Start()
    {
        Init();
        if (PushNotificationsManager.Instance is not { } reminders)
            return;
        if (reminders.TakeMissed() is { } missed)
            Toast.Show(missed);
        reminders.Plan();
    }

    /// <summary>Keeps the bar to the left of the money, whose width changes, and shows it only on the menu's main page.</summary>
    protected override void LateUpdate()
    {
        _plate.SetActive(_isGiftThere && MenuPanelsManager.inst?.currentActivePanel is CampaignPanel);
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
        server.GetExchangeState();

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
        Hide();
        if (_activity is not { } offered || !GameData.Instance.unlocks.Has(Unlock.Supplies))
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
            if (this.IsAlive() && _activity == offered)
                Show(Localizer.textOrOwn(offered.description), picture);
        }
    }

    /// <param name="picture">Replaces the icon.</param>
    private void Show(string name, Sprite? picture)
    {
        (_gift.label.text, _gift.picture) = (name, picture);
        float width = Math.Min(TextLayout.Measure(name, TextSize, FontWeight.Bold) + RoomForIcon, MaxWidth);
        ((RectTransform)transform).SetWidth(width + 2 * Margin);
        _mark.Show(1, 1);
        _isGiftThere = true;
    }

    private void Hide()
    {
        _isGiftThere = false;
        _mark.Show(0, 0);
        ((RectTransform)transform).SetWidth(0);
    }
}
