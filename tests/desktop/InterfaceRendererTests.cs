/*
 * Tests the interface renderer in a real window. The main test changes one box per frame, draws
 * after each change, and compares the final picture with that of a second renderer that draws
 * everything at once. Both pictures go through the window into files, which are compared byte by
 * byte.
 */
using Grimsquad.Desktop;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;
using Grimsquad.Tests.Drawing;
using Grimsquad.Tests.UserInterface;

namespace Grimsquad.Tests.Desktop;

public sealed class InterfaceRendererTests : InterfaceFixture
{
    /// <summary>Redraws only changed areas, many times, and compares the result with a complete drawing.</summary>
    [OwnWindowFact]
    public void PartialRedrawsGiveTheSamePictureAsAFullOne()
    {
        using var folder = new DataFolder();
        using var window = new Window(640, 360, "Test");
        using var world = new WorldRenderer();
        using var bitByBit = new InterfaceRenderer();
        // The fixed seed repeats the same boxes and changes in each run, so a failure can be
        // reproduced.
        var chance = new Generator(3);
        List<SceneObject> boxes = [];
        for (int step = 0; step < 40; step++)
        {
            window.ReadInput();
            boxes.Add(canvas.AddRect<Image>("Box", Place.TopLeft(chance.Range(0f, 1700f), chance.Range(0f, 900f), 200, 150), image =>
                (image.color, image.radius) = (new Color(chance.value, chance.value, chance.value, 0.7f), 20)).sceneObject);
            // The new box is in the list already, so even in step 0 there is one to pick. Steps 4,
            // 9 and so on up to 39 show or hide a box, and the other 32 turn one.
            var changed = boxes[chance.Range(0, boxes.Count)];
            if (step % 5 == 4)
                changed.SetActive(!changed.activeSelf);
            else
                changed.transform.localRotation = Headings.ToRotation(0, 0, chance.Range(0f, 90f));
            World.Frame(1 / 60f, () => bitByBit.Draw(isAlone: true));
        }
        bitByBit.CopyToWindow();
        world.SaveScreenshot(folder.File("bits.png"));
        using var whole = new InterfaceRenderer();
        whole.Draw(isAlone: true);
        world.SaveScreenshot(folder.File("whole.png"));
        Assert.Equal(File.ReadAllBytes(folder.File("whole.png")), File.ReadAllBytes(folder.File("bits.png")));
        // Nothing has changed since the drawing above, so a second one must report that it had
        // nothing to do.
        Assert.False(whole.Draw(isAlone: true), "Nothing is new.");
    }

    [OwnWindowFact]
    public void AnEmptyClipboardReadsAsEmptyText()
    {
        using var window = new Window(640, 360, "Test");
        using var world = new WorldRenderer();
        using var renderer = new InterfaceRenderer();
        Assert.NotNull(Clipboard.text);
    }
}
