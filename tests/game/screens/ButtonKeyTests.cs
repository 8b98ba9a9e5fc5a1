using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests on all of the menu's screens that a key that is shown on a button presses this button.</summary>
public sealed class ButtonKeyTests : MenuFixture
{
    [Fact]
    public void EachKeyPressesTheButtonOnWhichItIsShown()
    {
        OpenWholeMenu();
        List<string> faults = [];
        int count = 0;
        foreach (var (name, show) in ScreensScene.OfMenu)
        {
            if (name == "controls")
                continue; // its buttons show the keys that they change
            // Players use the mouse, or they have moved the focus once, twice or downwards.
            foreach (var moves in (Key[][])[[], [Key.Tab], [Key.Tab, Key.Tab], [Key.Tab, Key.Down]])
            {
                ScreensScene.CloseAll();
                Focus.Set(null);
                Input.MovePointer(new Vector2(1, 1 + count % 2)); // hides the focus
                RunFrames(1);
                show();
                RunSeconds(1);
                foreach (var move in moves)
                    Press(move);
                if (Interface.isTyping)
                    continue; // the text field takes all keys, and Enter confirms it
                foreach (var (button, key) in FindKeys())
                {
                    count++;
                    if (!IsPressedBy(button, key))
                        faults.Add($"{name} after {string.Join(", ", moves)}: {key} doesn't press {button.name}");
                }
            }
        }
        Assert.Equal("", string.Join("\n", faults));
        Assert.True(count > 500);
    }

    [Fact]
    public void AButtonShowsItsKeyOnceItIsHighEnoughForTwoLines()
    {
        OpenMenu();
        RunSeconds(1);
        Button button = null!;
        Canvas.Create("Test", canvas => button = canvas.AddButton("Compare Harlan now", ButtonKind.Main, Place.Center(0, 0, 260, 50),
            static () => { }, static face => face.size = 30).WithKey(Key.K), 100);
        RunFrames(3);
        Assert.False(button.Get<ButtonFace>()!.showsKey);
        button.rectTransform.SetSize(new Vector2(260, 120));
        RunFrames(3);
        Assert.True(button.Get<ButtonFace>()!.showsKey);
    }

    /// <summary>Finds the buttons that show a key, with the key. Escape is left out, as it closes screens without their button.</summary>
    private static List<(Button, Key)> FindKeys()
    {
        List<ButtonFace> faces = [];
        List<KeyCap> caps = [];
        Scenes.FindAll(faces);
        Scenes.FindAll(caps);
        return [.. faces.Where(static face => face is { showsKey: true, button: Button })
                .Select(static face => ((Button)face.button, face.shortcut!.key))
            .Concat(caps.Where(static cap => cap is { isShown: true, control: Button })
                .Select(static cap => ((Button)cap.control!, cap.key)))
            .Where(static shown => shown.Item1.isUsable && !Interface.IsCovered(shown.Item1) && shown.key != Key.Escape)];
    }

    /// <summary>Presses a key, and tells whether that has clicked the button. The button's own action is left out.</summary>
    private static bool IsPressedBy(Button button, Key key)
    {
        int clicks = 0;
        for (int i = 0; i < button.onClick.bound.Count; i++)
            button.onClick.SetBound(i, false);
        void Count() => clicks++;
        button.onClick.Add(Count);
        Press(key);
        button.onClick.Remove(Count);
        for (int i = 0; i < button.onClick.bound.Count; i++)
            button.onClick.SetBound(i, true);
        return clicks == 1;
    }
}
