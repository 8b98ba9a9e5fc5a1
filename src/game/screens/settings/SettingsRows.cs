namespace Grimsquad.Screens;

/// <summary>Rows for the settings pages. The whole row reacts to clicks if it holds a single control.</summary>
internal static class SettingsRows
{
    public const float Height = 80, Step = 92;

    private static readonly Lettering Name = new(26, FontWeight.SemiBold);

    public static Place Line(int index) => Place.AlongTop(index * Step, Height);

    public static SceneObject AddRow(this SceneObject page, Place place,
        string title, string hint = "") => page.AddRect(title, place, row =>
    {
        row.Add<RowFace>();
        row.AddText(title, Name, Place.Left(26, hint == "" ? 0 : -12));
        if (hint != "")
            row.AddText(hint, Lettering.Small, Place.Left(26, 17), Look.Soft);
    });

    /// <summary>Adds a slider from 0 to 100 with its value.</summary>
    public static Slider AddLevel(this SceneObject page, int line, string title)
    {
        var row = page.AddRow(Line(line), title);
        var number = row.AddText("0", Name, Place.Right(26, 0));
        var slider = row.AddSlider(0, Place.Right(118, 0, 330, 60), to => number.text = NumberToStringPool.Get[(int)MathF.Round(to * 100)]);
        slider.step = 0.05f;
        row.Get<RowFace>()!.control = slider;
        return slider;
    }

    public static Toggle AddSwitch(this SceneObject page, int line, string title, bool isOn, Action<bool> onChanged, string hint = "")
    {
        var row = page.AddRow(Line(line), title, hint);
        var toggle = row.AddToggle(isOn, Place.Right(26, 0), onChanged);
        row.Get<RowFace>()!.control = toggle;
        return toggle;
    }

    /// <summary>Adds a row with all options side by side. Their names have to be short.</summary>
    public static SceneObject AddOptions(this SceneObject page, int line, string title, string[] options, int chosen, Action<int> choose)
    {
        var row = page.AddRow(Line(line), title);
        var tabs = row.AddTabs(Place.Right(14, 0, 0, 52), options);
        tabs.rectTransform.SetWidth(tabs.length);
        tabs.selected = chosen;
        tabs.onSelected.Bind(choose);
        List<Toggle> toggles = [];
        tabs.sceneObject.GetAllInChildren(toggles);
        foreach (var toggle in toggles)
            toggle.takesFocus = false; // keys stop at the row, where they choose the next option
        row.Get<RowFace>()!.control = row.MakeButton(() => tabs.selected = (tabs.selected + 1) % options.Length);
        return row;
    }

    /// <summary>Adds a row that switches to the next choice with each click, for names that don't fit side by side.</summary>
    public static void AddChoice(this SceneObject page, int line, string title, string[] choices, int chosen, Action<int> choose)
    {
        Text value = null!;
        value = page.AddWay(line, title, choices[chosen], () =>
        {
            chosen = (chosen + 1) % choices.Length;
            value.text = choices[chosen];
            choose(chosen);
        });
    }

    /// <summary>Adds a row that opens something, and shows its current value.</summary>
    public static Text AddWay(this SceneObject page, int line, string title, string value, Action open)
    {
        var row = page.AddRow(Line(line), title);
        var text = row.AddText(value, Name, Place.Right(74, 0));
        row.AddIcon(Icons.Right.line, Place.Right(24, 0, 32, 32), Look.Soft);
        row.Get<RowFace>()!.control = row.MakeButton(open);
        return text;
    }
}
