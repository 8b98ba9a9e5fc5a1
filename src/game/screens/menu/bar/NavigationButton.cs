namespace Grimsquad.Screens;

/// <summary>A button of the navigation bar. It is highlighted while its panel is shown.</summary>
public sealed class NavigationButton : Component
{
    public static readonly Lettering Lettering = new(20, FontWeight.SemiBold);

    private const float NameBottom = 10;

    /// <summary>Seconds until a popup over the button is certainly gone.</summary>
    private const float CloseSeconds = 0.05f;

    /// <summary>The panel that it opens; null if it opens a popup.</summary>
    public MenuPanel? panel;
    public Image ColoredIconImage = null!;

    /// <summary>What has to be open before the button appears; null if it is always there.</summary>
    public Unlock? unlock;

    /// <summary>Whether the publisher's data that the button needs has arrived.</summary>
    public Func<bool> isReady = static () => true;

    /// <summary>The number on the news mark; 0 without a mark.</summary>
    public int shownNews { get; private set; }

    private Text _name = null!;
    private KeyCap _key = null!;
    private ButtonFace _face = null!;
    private NewsMark _news = null!;
    private int _gifts;
    private bool _isCurrent;
    private Func<int> _countNews = static () => 0;

    /// <summary>Adds the button of a panel.</summary>
    public static void Add(MenuNavigationBar bar, MenuPanel panel, Action open)
    {
        var button = Add(bar, panel.nameId, panel.icon, open, panel.CountNews, panel.calling);
        button.panel = panel;
        button.unlock = panel.unlock;
        button.isReady = () => panel.isReady;
    }

    /// <summary>Adds a button, whose key is its number. <see cref="MenuNavigationBar.Arrange"/> places it.</summary>
    /// <param name="countNews">Counts what there is to do, for the news mark.</param>
    public static NavigationButton Add(MenuNavigationBar bar,
        string nameId, IconSet icon, Action open, Func<int> countNews, Calling calling = Calling.Nothing)
    {
        var button = bar.sceneObject.AddButton("", ButtonKind.Quiet, Place.Top(0, 0), open).sceneObject.Add<NavigationButton>();
        button._countNews = countNews;
        button.Lay(Key.Digit1 + (byte)bar.NavigationButtons.Count, Localizer.text(nameId), icon, calling);
        bar.NavigationButtons.Add(button);
        return button;
    }

    public void Colorize(bool state)
    {
        _isCurrent = state;
        if (state)
        {
            MakeItJump();
            _news.See();
        }
        Tweens.Kill(this);
        Tween.Float(ColoredIconImage.color.a, state ? 1 : 0, state ? 0.2f : 0.35f, alpha =>
        {
            ColoredIconImage.color = ColoredIconImage.color.WithAlpha(alpha);
            ColoredIconImage.enabled = alpha > 0;
            _name.color = _key.color = Color.Mix(Look.Soft, Look.Ink, alpha);
            _face.color = Color.White.WithAlpha(1 - alpha); // the ribbon takes its place
        }).SetEase(Ease.OutExpo).SetTarget(this).InRealTime();
    }

    public void MakeItJump()
    {
        if (Motion.isReduced)
            return;
        Tweens.Kill(transform);
        transform.localScale = new Vector3(0.85f);
        new Sequence().Append(transform.TweenScale(1.1f, 0.15f).SetEase(Ease.InCubic))
            .Append(transform.TweenScale(1, 0.2f).SetEase(Ease.OutCubic))
            .SetTarget(transform).InRealTime();
    }

    /// <summary>Shows the button once its part of the game is open, and updates its news mark.</summary>
    public void ShowNews()
    {
        sceneObject.SetActive((unlock is not { } needed || GameData.Instance.unlocks.Has(needed)) && isReady());
        int count = !sceneObject.activeSelf || panel is { isIntroduced: false } ? 0 : _countNews(),
            gifts = count > 0 && panel != null ? panel.CountGifts() : count;
        if ((count, gifts) == (shownNews, _gifts))
            return;
        (shownNews, _gifts) = (count, gifts);
        _news.Show(count, gifts);
        if (_isCurrent)
            _news.See();
    }

    /// <summary>
    /// Closes the popups over the button, as clicks beside them would, and then presses the button. In a popup with a field for text, digits
    /// belong to that text.
    /// </summary>
    private void PressThroughPopup()
    {
        var button = Get<Button>()!;
        if (Interface.Hit(button.rectTransform.screenRect.center)?.Get<Popup>() is { } popup
            && popup.sceneObject.GetInChildren<InputField>() == null && popup.CloseFromBeside())
            CallLater(CloseSeconds, () =>
            {
                if (Interface.IsCovered(button))
                    PressThroughPopup();
                else
                    button.Click();
            }, inRealTime: true);
    }

    private void Lay(Key key, string name, IconSet icon, Calling calling)
    {
        sceneObject.Add<Shortcut>(shortcut => (shortcut.key, shortcut.whenCovered) = (key, PressThroughPopup));
        _face = Get<ButtonFace>()!;
        sceneObject.AddIcon(icon.line, Place.Top(0, 20, 48, 48), Look.Soft);
        ColoredIconImage = sceneObject.AddIcon(icon.line, Place.Top(0, 20, 48, 48), Look.Ink.WithAlpha(0));
        _name = sceneObject.AddText(name, Lettering, Place.Bottom(0, NameBottom, 122, 24), Look.Soft);
        _name.align = TextAlign.Center;
        _name.minSize = 13;
        _key = sceneObject.AddKeyCap(key, Place.TopLeft(12, 6));
        _key.hasFrame = false;
        _news = sceneObject.AddNewsMark(Get<Button>()!, name, Place.TopRight(6, 4), calling);
    }
}
