/*
 * Builds a row of toggles that share a group, and paints one slab that slides to the selected one.
 * AddTab places each tab after the last. When a toggle turns on, Select starts the slide and then
 * tells onSelected. The slab's place is kept in two fields that the tween writes and Draw reads.
 * WithPageKeys must come after the last AddTab, because it gives a shortcut only to the tabs that
 * exist, and GiveKeys expects one on all of them.
 */
namespace Grimsquad.Widgets;

/// <summary>A row of tabs. A light slab marks the selected one, and slides when another is selected.</summary>
public sealed class Tabs : Graphic
{
    private const float Gap = 8, Padding = 28;

    /// <summary>Seconds that the slab takes to slide.</summary>
    public float slideSeconds = 0.25f;
    public Ease slideEase = Ease.OutBack;

    public readonly Signal<int> onSelected = new();

    /// <summary>
    /// In order from left to right; a tab's index here is the number that onSelected passes on.
    /// </summary>
    private readonly List<(Toggle toggle, Text label)> _tabs = [];
    private float _left, _width;

    public Tabs() => takesPointer = false;

    public int count => _tabs.Count;

    /// <summary>The total width of the tabs.</summary>
    public float length => _tabs.Count == 0 ? 0 : _tabs[^1].toggle.rectTransform.anchoredPosition.X + _tabs[^1].toggle.rectTransform.size.X;

    /// <summary>
    /// Reads -1 if no tab is on. Setting it goes through the toggle, whose change handler calls
    /// Select.
    /// </summary>
    public int selected
    {
        get => _tabs.FindIndex(static tab => tab.toggle.isOn);
        set => _tabs[value].toggle.isOn = true;
    }

    /// <summary>Lets Q and E or the gamepad's shoulder buttons switch tabs, and shows these keys if there is room.</summary>
    public Tabs WithPageKeys()
    {
        var caps = (first: Place.Left(length + 20, 0), second: Place.Left(length + 74, 0));
        if (length + 130 < rectTransform.size.X)
        {
            sceneObject.AddKeyCap(Key.Q, caps.first, PadButton.LeftShoulder);
            sceneObject.AddKeyCap(Key.E, caps.second, PadButton.RightShoulder);
        }
        foreach (var (toggle, _) in _tabs)
            toggle.sceneObject.Add<Shortcut>();
        onSelected.Add(GiveKeys);
        // The first tab was switched on without a signal, so the keys for the starting selection
        // are given here.
        GiveKeys(selected);
        return this;
    }

    /// <summary>Assigns the keys to the neighbours of the selected tab.</summary>
    private void GiveKeys(int chosen)
    {
        for (int i = 0; i < _tabs.Count; i++)
        {
            // With tab 2 chosen, tab 1 gets Q and tab 3 gets E. The rest lose their keys, and at
            // either end of the row one key has no tab.
            var shortcut = _tabs[i].toggle.Get<Shortcut>()!;
            (shortcut.key, shortcut.padButton) = (i - chosen) switch { -1 => (Key.Q, PadButton.LeftShoulder), 1 =>
                (Key.E, PadButton.RightShoulder),
                _ => (Key.None, (PadButton?)null) };
        }
    }

    /// <summary>Adds a tab that is as wide as its text.</summary>
    public void AddTab(string text)
    {
        int index = _tabs.Count;
        // A first text 100 wide makes a tab of 100 + 2 * 28 = 156, so the second tab starts at 156
        // + 8 = 164.
        float left = index == 0 ? 0 : _tabs[^1].toggle.rectTransform.anchoredPosition.X + _tabs[^1].toggle.rectTransform.size.X + Gap;
        float width = TextLayout.Measure(text, Lettering.StrongBody.size, Lettering.StrongBody.weight) + 2 * Padding;
        sceneObject.AddRect(text, Place.AlongLeft(left, width), tab =>
        {
            var toggle = tab.Add<Toggle>(t => t.group = sceneObject);
            tab.Add<TouchArea>();
            _tabs.Add((toggle, tab.AddText(text, Lettering.StrongBody, Place.Center(0, 0))));
            // Set before the handler is bound, so adding the first tab neither slides the slab nor
            // tells onSelected; the slab is placed directly below.
            toggle.Set(index == 0, tells: false);
            toggle.onChanged.Bind(isOn =>
            {
                if (isOn)
                    Select(index);
            });
        });
        if (index == 0)
            (_left, _width) = (left, width);
    }

    protected override void Update()
    {
        foreach (var (toggle, label) in _tabs)
            label.color = toggle.isOn ? Look.Ink : toggle.state == ControlState.Idle ? Look.Soft : Look.Bone;
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        foreach (var (toggle, _) in _tabs)
        {
            var tab = toggle.rectTransform;
            var place = rect.FromLeft(tab.anchoredPosition.X, tab.size.X);
            // The selected tab is left out, as the slab covers it.
            if (!toggle.isOn && toggle.state is ControlState.Hovered or ControlState.Pressed)
                painter.Box(place, Look.Face, 8);
            if (toggle.isFocused)
                painter.Outline(place.Grow(7), Look.Bone, 3, 14);
        }
        painter.Box(rect.FromLeft(_left, _width), Look.Bone, 8);
    }

    private void Select(int index)
    {
        var to = _tabs[index].toggle.rectTransform;
        // Starts from where the slab is now, which may be halfway through an earlier slide.
        float fromLeft = _left;
        float fromWidth = _width;
        float toLeft = to.anchoredPosition.X;
        float toWidth = to.size.X;
        // Otherwise the earlier slide would go on writing to the same two fields.
        Tweens.Kill(this);
        // OutBack takes the share past 1 before it settles, and Lerp doesn't clamp, so the slab
        // runs slightly beyond the tab and comes back.
        Tween.Float(0, 1, Motion.isReduced ? 0 : slideSeconds, share =>
        {
            _left = float.Lerp(fromLeft, toLeft, share);
            _width = float.Lerp(fromWidth, toWidth, share);
        }).SetEase(slideEase).SetTarget(this).InRealTime();
        // Listeners are told without waiting for the slide to end.
        onSelected.Invoke(index);
    }
}
