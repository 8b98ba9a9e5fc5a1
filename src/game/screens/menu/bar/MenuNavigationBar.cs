using Grimsquad.Events;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The buttons that open the menu's panels. A ribbon marks the current one.</summary>
public sealed class MenuNavigationBar : Component
{
    /// <summary>Space above and below the buttons, and their width.</summary>
    private const float Top = 62, Bottom = 27, Width = 124;

    /// <summary>Gap between two buttons, distance from one to the next, and room for all of them in a window of the usual shape.</summary>
    private const float Gap = 9, Step = 125, Room = 1000;

    private const float RibbonSeconds = 0.25f;

    /// <summary>Most seconds between two updates of the news marks.</summary>
    private const int MaxPause = 5;

    public readonly List<NavigationButton> NavigationButtons = [];
    public RectTransform Ribbon = null!;

    private NavigationButton? currentActiveButton;

    private static GameData game => GameData.Instance;

    /// <summary>The menu's instance; null outside the menu.</summary>
    public static MenuNavigationBar? inst { get; private set; }

    /// <summary>
    /// Places the buttons: those of panels from the top, and those of popups at the foot. In windows of the usual shape they form one row.
    /// </summary>
    public void Arrange()
    {
        float step = MathF.Min(Step, Room / NavigationButtons.Count), height = step - Gap;
        int panels = NavigationButtons.Count(static button => button.panel != null);
        for (int i = 0; i < NavigationButtons.Count; i++)
        {
            ((RectTransform)NavigationButtons[i].transform).Set(i < panels ? Place.Top(0, Top + i * step, Width, height)
                : Place.Bottom(0, Bottom + (NavigationButtons.Count - 1 - i) * step, Width, height));
        }
        Ribbon.Set(Place.Top(0, Top, Width, height));
    }

    /// <summary>Marks a button as current. <see cref="MenuPanelsManager"/> changes the panel.</summary>
    public void ChangeActiveButton(NavigationButton button)
    {
        if (button == currentActiveButton)
            return;
        Tweens.Kill(Ribbon);
        float from = Ribbon.localPosition.Y, to = button.transform.localPosition.Y, x = Ribbon.localPosition.X;
        Tween.Float(from, to, Motion.isReduced ? 0 : RibbonSeconds, y => Ribbon.localPosition = new Vector3(x, y, 0))
            .SetEase(Ease.OutBack).SetTarget(Ribbon).InRealTime();
        button.Colorize(true);
        currentActiveButton?.Colorize(false);
        currentActiveButton = button;
        ShowRibbon();
    }

    /// <summary>
    /// Updates the news marks of all buttons, and schedules the next update: much depends on the clock, such as the next free chest.
    /// </summary>
    public void UpdateNotificationsStatus()
    {
        foreach (var button in NavigationButtons)
            button.ShowNews();
        ShowRibbon();
        long chest = game.GetClosestFreeChestInSeconds();
        ScheduleUpdateNotifications(chest is > 0 and < MaxPause ? (int)chest + 1 : MaxPause);
    }

    /// <summary>Schedules the next update after so many seconds, in place of any other.</summary>
    public void ScheduleUpdateNotifications(int seconds)
    {
        CancelCalls(UpdateNotificationsStatus);
        CallLater(seconds, UpdateNotificationsStatus);
    }

    /// <summary>Updates once a frame: a chest can add hundreds of tokens at once.</summary>
    private void TokensAdded() => CallSoon(UpdateNotificationsStatus);

    /// <summary>Hides the ribbon while the current panel has no button yet.</summary>
    private void ShowRibbon() => Ribbon.sceneObject.SetActive(currentActiveButton is { sceneObject.activeSelf: true });

    protected override void Awake() => inst = this;

    protected override void OnEnable()
    {
        game.cards.Added += TokensAdded;
        game.cards.Upgraded += UpdateNotificationsStatus;
        game.experience.LevelChanged += UpdateNotificationsStatus;
        League.changed += UpdateNotificationsStatus;
        ShopManager.Instance?.OffersChanged += UpdateNotificationsStatus;
    }

    protected override void Start()
    {
        currentActiveButton = NavigationButtons[0];
        currentActiveButton.Colorize(true);
        UpdateNotificationsStatus();
    }

    protected override void OnDisable()
    {
        League.changed -= UpdateNotificationsStatus;
        ShopManager.Instance?.OffersChanged -= UpdateNotificationsStatus;
        if (GameData.Find() is not { } game)
            return;
        game.cards.Added -= TokensAdded;
        game.cards.Upgraded -= UpdateNotificationsStatus;
        game.experience.LevelChanged -= UpdateNotificationsStatus;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
