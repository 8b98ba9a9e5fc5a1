namespace Grimsquad.Screens;

/// <summary>Rows for the settings pages. The whole row reacts to clicks if it holds a single control.</summary>
internal static class SettingsRows
{
    public const float Gap = 12;

    private static readonly Lettering Name = new(26, FontWeight.SemiBold);

    /// <summary>Adds a slider from 0 to 100 with its value.</summary>
    public static Slider AddLevel(this SceneObject page, string title)
    {
        var row = page.AddRow(title);
        Text number = null!;
        var slider = row.AddSlider(0, Place.Left(0, 0, 330, 60), to => number.text = NumberToStringPool.Get[(int)MathF.Round(to * 100)]);
        slider.step = 0.05f;
        number = row.AddText("0", Name).WithWidth(60);
        number.align = TextAlign.Right;
        row.Get<RowFace>()!.control = slider;
        return slider;
    }

    public static Toggle AddSwitch(this SceneObject page, string title, bool isOn, Action<bool> onChanged, string hint = "")
    {
        var row = page.AddRow(title, hint);
        var toggle = row.AddToggle(isOn, Place.Left(0, 0), onChanged);
        row.Get<RowFace>()!.control = toggle;
        return toggle;
    }

    /// <summary>Adds a row with all options side by side. Their names have to be short.</summary>
    public static Tabs AddOptions(this SceneObject page, string title, string[] options, int chosen, Action<int> choose)
    {
        var row = page.AddRow(title);
        var tabs = row.AddTabs(Place.Left(0, 0, 0, 52), options);
        tabs.rectTransform.SetWidth(tabs.length);
        tabs.selected = chosen;
        tabs.onSelected.Bind(choose);
        List<Toggle> toggles = [];
        tabs.sceneObject.GetAllInChildren(toggles);
        foreach (var toggle in toggles)
            toggle.takesFocus = false; // keys stop at the row, where they choose the next option
        row.Get<RowFace>()!.control = row.MakeButton(() => tabs.selected = (tabs.selected + 1) % options.Length);
        return tabs;
    }

    /// <summary>Adds a row that switches to the next choice with each click, for names that don't fit side by side.</summary>
    public static void AddChoice(this SceneObject page, string title, string[] choices, int chosen, Action<int> choose)
    {
        Text value = null!;
        value = page.AddLinkRow(title, choices[chosen], () =>
        {
            chosen = (chosen + 1) % choices.Length;
            value.text = choices[chosen];
            choose(chosen);
        });
    }

    /// <summary>Adds a row that opens something, and shows its current value.</summary>
    public static Text AddLinkRow(this SceneObject page, string title, string value, Action open, string hint = "")
    {
        var row = page.AddRow(title, hint);
        var text = row.AddText(value, Name);
        row.AddIcon(Icons.Right.line, 32, Look.Soft);
        row.Get<RowFace>()!.control = row.MakeButton(open);
        return text;
    }

    /// <summary>Adds a text before a row's control.</summary>
    public static Text AddBefore(this Component control, string text, Color color)
    {
        var added = control.transform.parent!.sceneObject.AddText(text, Lettering.Body, color: color);
        added.transform.siblingIndex = control.transform.siblingIndex;
        return added;
    }

    private static SceneObject AddRow(this SceneObject page, string title, string hint = "") =>
        page.AddRect(title, Place.AlongTop(0, 80), row =>
    {
        row.Add<RowFace>();
        row.LineUp(16, left: 26, right: 26);
        if (hint == "")
            row.AddText(title, Name).Grow();
        else
            row.AddNamed(title, hint, Name, Lettering.Small);
    });
}
