using Grimsquad.Events;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The way to the menu's panels. A ribbon lies under the one that is shown.</summary>
public sealed class MenuNavigationBar : Component
{
    /// <summary>From one button to the next.</summary>
    public const float Step = 125;

    private const float RibbonSeconds = 0.25f;

    /// <summary>In seconds, between two counts.</summary>
    private const int LongestPause = 5;

    public readonly List<NavigationButton> NavigationButtons = [];
    public RectTransform Ribbon = null!;

    private NavigationButton? currentActiveButton;

    /// <summary>That of the menu, while it is there.</summary>
    public static MenuNavigationBar? inst { get; private set; }

    /// <summary>Lights a button. The panel is changed by <see cref="MenuPanelsManager"/>.</summary>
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

    /// <summary>Counts anew how much there is to do in each panel, and again soon: much of it comes by the clock, such as the next free chest.</summary>
    public void UpdateNotificationsStatus()
    {
        foreach (var button in NavigationButtons)
            button.ShowNews();
        CloseUp();
        ScheduleUpdateNotifications(GameData.Instance.GetClosestFreeChestInSeconds() is > 0 and < LongestPause and var seconds ? (int)seconds + 1 : LongestPause);
    }

    /// <summary>Counts anew after a while, and not before unless something happens.</summary>
    public void ScheduleUpdateNotifications(int seconds)
    {
        CancelCalls(UpdateNotificationsStatus);
        CallLater(seconds, UpdateNotificationsStatus);
    }

    /// <summary>A chest adds hundreds in a frame.</summary>
    private void TokensAdded() => CallSoon(UpdateNotificationsStatus);

    /// <summary>While some panels are still to come, the others close up, and their keys count on.</summary>
    private void CloseUp()
    {
        float? before = currentActiveButton?.transform.localPosition.Y;
        int index = 0;
        foreach (var button in NavigationButtons)
        {
            if (button.panel != null && button.sceneObject.activeSelf)
                button.Stand(index++);
        }
        ShowRibbon();
        if (currentActiveButton?.transform.localPosition.Y is not { } now || now == before)
            return;
        Tweens.Kill(Ribbon);
        Ribbon.localPosition = Ribbon.localPosition with { Y = now };
    }

    /// <summary>Some panels can be reached before their buttons are there.</summary>
    private void ShowRibbon() => Ribbon.sceneObject.SetActive(currentActiveButton is { sceneObject.activeSelf: true });

    protected override void Awake() => inst = this;

    protected override void OnEnable()
    {
        GameData.Instance.TokensAdded += TokensAdded;
        GameData.Instance.SkillUpgraded += UpdateNotificationsStatus;
        GameData.Instance.PlayerLevelChanged += UpdateNotificationsStatus;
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
        if (GameData.Instance is not { } game)
            return;
        game.TokensAdded -= TokensAdded;
        game.SkillUpgraded -= UpdateNotificationsStatus;
        game.PlayerLevelChanged -= UpdateNotificationsStatus;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
