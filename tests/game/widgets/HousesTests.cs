/*
 * Checks that a popup grows with the rows of its list up to a limit, and that only the list gives
 * way beyond it.
 */
using Grimsquad.Tests.UserInterface;

namespace Grimsquad.Tests.Widgets;

public sealed class HousesTests : InterfaceFixture
{
    [Fact]
    public void APopupIsAsHighAsItsPartsUntilItsListHasToScroll()
    {
        SceneObject rows = null!;
        ScrollView list = null!;
        var popup = canvas.AddPopup("Title", 400, panel =>
        {
            panel.Get<FitToContent>()!.mostHeight = 500;
            list = panel.AddScroll(Place.AlongTop(0, 0), 0, content => rows = content).Grow();
            panel.AddRect("Foot", Place.AlongTop(0, 60));
        }, gap: 10);
        rows.AddRect("Row", Place.AlongTop(0, 100));
        RunFrames(3);
        var panel = (RectTransform)popup.panel.transform;
        // Everything but the one row of 100: the roof, 32 twice, the gap of 10 and the foot of 60.
        float around = panel.size.Y - 100;
        Assert.Equal(PanelFace.RoofHeight + 2 * 32 + 10 + 60, around);
        Assert.True(popup.title.rectTransform.screenRect.bottom > list.rectTransform.screenRect.top);

        // The rows are now 1000 high, more than the 500 allowed. The panel stops at 500, the list
        // gets what the other parts leave, and it still shows its first row at the top.
        rows.AddRect("Row", Place.AlongTop(0, 900));
        RunFrames(60);
        Assert.Equal(500, panel.size.Y);
        Assert.Equal(500 - around, list.rectTransform.size.Y);
        Assert.Equal(list.rectTransform.screenRect.top, list.content.screenRect.top, 0.5f);
    }
}
