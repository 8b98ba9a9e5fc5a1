/*
 * Checks that the menu's navigation bar shows Japanese characters. It photographs the bar twice,
 * once with the real texts and once with question marks in their place, and counts the pixels that
 * differ. If the font lacked the characters, both pictures would look nearly the same.
 */
using Grimsquad.Desktop;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;
using Grimsquad.Tests.Drawing;
using Grimsquad.Tests.Screens;
using Raylib_cs;

namespace Grimsquad.Tests.Desktop;

public sealed class JapaneseMenuTests : MenuFixture
{
    private const int BarWidth = 112;

    /// <summary>Without a Japanese font, the names on the navigation bar would be question marks.</summary>
    [OwnWindowFact]
    public void AJapaneseMenuIsWrittenInItsOwnCharacters()
    {
        using var window = new Window(1280, 720, "Test");
        window.ReadInput();
        OpenMenu();
        string japanese = Resources.Load<string>("Localization/ja")!;
        int[] written = PhotographBar("written.png");
        // Only letters from U+2E80 on are replaced, so the Latin letters and the punctuation that
        // structure the text stay readable for the localizer.
        Resources.Add("Localization/ja", () => string.Concat(japanese.Select(static letter => letter < 0x2E80 ? letter : '?')));
        int[] questions = PhotographBar("questions.png");
        // Resources and the language outlast this test, so both are put back before anything is
        // asserted.
        Resources.Add("Localization/ja", () => japanese);
        Localizer.Instance.loadStrings("en");
        int different = written.Zip(questions).Count(static pixel => pixel.First != pixel.Second);
        Assert.True(different > 500, $"Only {different} pixels of the bar differ from question marks.");
    }

    private unsafe int[] PhotographBar(string name)
    {
        Localizer.Instance.loadStrings("ja");
        Scenes.Load(SceneNames.Menu);
        RunSeconds(2);
        using var world = new WorldRenderer();
        using var screens = new InterfaceRenderer();
        World.Frame(1 / 60f, () => screens.Draw(isAlone: true));
        screens.CopyToWindow();
        world.SaveScreenshot(folder.File(name));
        var image = Raylib.LoadImage(folder.File(name));
        // Cropping changes the image itself, so the width used below is that of the bar. In a row
        // of 112 pixels, index 113 is x 1, y 1.
        Raylib.ImageCrop(&image, new Rectangle(0, 0, BarWidth, image.Height));
        var pixels = new int[image.Width * image.Height];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = Raylib.ColorToInt(Raylib.GetImageColor(image, i % image.Width, i / image.Width));
        Raylib.UnloadImage(image);
        return pixels;
    }
}
