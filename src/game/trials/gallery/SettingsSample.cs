/*
 * Shows a popup of settings over a town backdrop, opened by a button. Build makes four pages in
 * the same area of the popup, and the tabs switch between them through Show, which activates one
 * and hides the rest. The pages are made of rows: AddRow makes the shared look, and AddLevel,
 * AddSwitch and AddChoice put a control in it and hand that control to the row's face. Apart from
 * reduced motion, the settings change only what the popup itself shows.
 */
using Grimsquad.Mapgen;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>A popup with settings, as a sample of how a screen is put together.</summary>
internal static class SettingsSample
{
    public static void Build(SceneObject canvas)
    {
        canvas.AddRect<DuskTown>("Town", Place.Fill());
        canvas.AddText("Harbour district", Lettering.Screen, Place.TopLeft(204, 178));
        Gallery.AddWayBack(canvas, Place.TopRight(32, 36, 280, 72));
        // The button's action needs the popup before it exists. The lambda captures the variable
        // and reads it on a click, by which time AddPopup has filled it; null! only quiets the
        // compiler until then.
        Popup popup = null!;
        var play = canvas.AddButton("Change settings", ButtonKind.Main, Place.BottomRight(32, 32, 440, 128), () => popup.sceneObject.SetActive(true), face => face.size = 34);
        play.WithKey(Key.Enter, PadButton.Start);

        popup = canvas.AddPopup("Settings", 980, 800, panel =>
        {
            // The order must match the tab titles below, because the tabs report an index and Show
            // uses it for this array. All pages are built at once and merely hidden, so their
            // controls keep their values when the tab changes.
            SceneObject[] pages = [panel.AddRect("Sound", Rows, AddSound), panel.AddRect("Picture", Rows, AddPicture), panel.AddRect("Controls", Rows, AddControls), panel.AddRect("Account", Rows, AddAccount)];
            var tabs = panel.AddTabs(Place.AlongTop(108, 56, 32, 32), "Sound", "Picture", "Controls", "Account");
            tabs.onSelected.Bind(selected => Show(pages, selected));
            // The pages lie on top of one another, so the first one is chosen here without waiting
            // for a tab to be pressed.
            Show(pages, 0);
            panel.AddButton("Reset to default", ButtonKind.Quiet, Place.BottomLeft(32, 40, 252, 80), null, face => face.size = 24);
            panel.AddButton("Done", ButtonKind.Main, Place.BottomRight(32, 36, 300, 88), () => popup.sceneObject.SetActive(false), face => face.size = 30)
                .WithKey(Key.Enter, PadButton.Start);
        });
    }

    /// <summary>
    /// The area for the rows: 190 from the top clears the tabs, which end at 108 + 56 = 164, and
    /// 150 from the bottom clears the buttons, which reach 36 + 88 = 124. In a popup 800 high this
    /// leaves 460.
    /// </summary>
    private static readonly Place Rows = Place.Fill(32, 190, 32, 150);

    /// <summary>
    /// Sets every page, not just the old and new ones, so it needs no memory of the last choice. An
    /// index outside the array hides them all.
    /// </summary>
    private static void Show(SceneObject[] pages, int selected)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].SetActive(i == selected);
    }

    private static void AddSound(SceneObject page)
    {
        AddLevel(page, 0, "Sound effects", 0.8f);
        AddLevel(page, 1, "Music", 0.55f);
        AddSwitch(page, 2, "Sound when in background", false, "Keeps playing after you switch windows");
        AddSwitch(page, 3, "Screen shake", true);
        AddChoice(page, 4, "Language", "English", "Deutsch", "Русский", "Polski", "中文", "日本語", "한국어");
    }

    private static void AddPicture(SceneObject page)
    {
        AddChoice(page, 0, "Quality", "High", "Medium", "Low");
        AddSwitch(page, 1, "Full screen", false);
        // Starts from the real setting and writes each change back to it, so it takes effect
        // beyond this popup. This is what AddSwitch returns its toggle for.
        AddSwitch(page, 2, "Reduce motion", Screens.Motion.isReduced, "Screens fade, but don't move").onChanged.Bind(isOn => Screens.Motion.isReduced = isOn);
        AddLevel(page, 3, "Brightness", 0.5f);
    }

    private static void AddControls(SceneObject page)
    {
        (string action, Key key)[] keys =
        [
            ("Move up", Key.W), ("Move left", Key.A), ("Move down", Key.S), ("Move right", Key.D), ("Reload", Key.R), ("First gear", Key.Digit1),
            ("Second gear", Key.Digit2), ("Third gear", Key.Digit3), ("Objectives", Key.Tab), ("Pause", Key.Escape),
        ];
        // Ten rows of 80 with gaps of 12 need 908, about twice the height of the page, so they go
        // in a scrolling list. The list stacks them, which is why each row asks for the same
        // place.
        page.AddScroll(Place.Fill(), 12, list =>
        {
            foreach (var (action, key) in keys)
            {
                var row = AddRow(list, Place.AlongTop(0, 80), action, null);
                var change = row.AddButton("Change", ButtonKind.Quiet, Place.Right(16, 0, 140, 60), null, face => face.size = 22);
                // 190 from the right clears the change button, which takes up 16 + 140 = 156.
                row.AddKeyCap(key, Place.Right(190, 0));
                row.Get<RowFace>()!.control = change;
            }
        });
    }

    private static void AddAccount(SceneObject page)
    {
        // The hint repeats the character limit as text, so the two must be changed together.
        AddRow(page, Line(0), "Name", "Up to 16 characters").AddInput("Your name", Place.Right(26, 0, 400, 56), characterLimit: 16).text = "Juno Marsh";
        AddSwitch(page, 1, "Share progress with friends", true);
    }

    /// <summary>
    /// Rows are 80 high with a gap of 12: row 3 starts at 276. Five rows take 4 * 92 + 80 = 448 of
    /// the 460 available, so a sixth would need a scrolling list.
    /// </summary>
    private static Place Line(int index) => Place.AlongTop(index * 92, 80);

    /// <summary>
    /// Takes a value from 0 to 1 and shows it as a whole percentage, so 0.55 reads 55. The number
    /// is made before the slider because the slider's handler rewrites it on each change.
    /// </summary>
    private static void AddLevel(SceneObject page, int line, string title, float value)
    {
        var row = AddRow(page, Line(line), title, null);
        var number = row.AddText($"{value * 100:0}", new Lettering(26, FontWeight.Bold), Place.Right(26, 0));
        row.Get<RowFace>()!.control = row.AddSlider(value, Place.Right(118, 0, 330, 60), to => number.text = $"{to * 100:0}");
    }

    private static Toggle AddSwitch(SceneObject page, int line, string title, bool isOn, string? hint = null)
    {
        var row = AddRow(page, Line(line), title, hint);
        var toggle = row.AddToggle(isOn, Place.Right(26, 0));
        row.Get<RowFace>()!.control = toggle;
        return toggle;
    }

    /// <summary>
    /// Needs at least one choice, as the first is shown at the start. The choices must differ from
    /// one another, since the current one is found again by its text.
    /// </summary>
    private static void AddChoice(SceneObject page, int line, string title, params string[] choices)
    {
        var row = AddRow(page, Line(line), title, null);
        var text = row.AddText(choices[0], new Lettering(26, FontWeight.SemiBold), Place.Right(74, 0));
        row.AddIcon(Icons.Right.line, Place.Right(24, 0, 32, 32), Look.Soft);
        // The button sits on the row itself, so a click anywhere on the row moves to the next
        // choice.
        var button = row.Add<Button>();
        // Steps to the next choice and wraps at the end: for High, Medium, Low, "Low" is at 2, and
        // (2 + 1) % 3 = 0 leads back to "High".
        button.onClick.Bind(() => text.text = choices[(Array.IndexOf(choices, text.text) + 1) % choices.Length]);
        row.Get<RowFace>()!.control = button;
    }

    /// <summary>
    /// Makes the title, the optional hint and the face, but leaves the face without a control;
    /// callers add one and assign it. The RowFace added here is what their Get relies on.
    /// </summary>
    private static SceneObject AddRow(SceneObject parent, Place place, string title, string? hint) => parent.AddRect(title, place, row =>
    {
        row.Add<RowFace>();
        // Without a hint the title is centred in the row; with one it moves up by 12 to make room
        // for the second line.
        row.AddText(title, new Lettering(26, FontWeight.SemiBold), Place.Left(26, hint == null ? 0 : -12));
        if (hint != null)
            row.AddText(hint, Lettering.Small, Place.Left(26, 17), Look.Soft);
    });
}
