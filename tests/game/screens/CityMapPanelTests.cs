/*
 * Tests the city map, which the C key opens from the menu: the count of lit blocks, the details of
 * a block after a click, and the clickable area of its name. How far the city is rebuilt follows
 * from the missionsWon given to OpenMenu. The tests then collect the CityTileView objects of the
 * scene and compare their status, popups and hit areas with what the player should meet.
 */
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class CityMapPanelTests : MenuFixture
{
    /// <summary>One block has light from the start.</summary>
    [Fact]
    public void TheCitySaysHowManyBlocksAreLit()
    {
        OpenMenu(missionsWon: 12);
        Press(Key.C);
        List<CityTileView> views = [];
        Scenes.FindAll(views);
        int lit = views.Count(static view => view.status == CityTileView.TileStatus.Rebuild);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        // With one block lit from the start, 12 won missions account for the other two.
        Assert.Equal(3, lit);
        Assert.Contains(texts, static text => text.text == "3 of 9 blocks lit");
    }

    [Fact]
    public void AWonBlockCanBeSeenButNotPlayedAgain()
    {
        OpenMenu(missionsWon: 12);
        Press(Key.C);
        RunSeconds(1);
        List<CityTileView> views = [];
        Scenes.FindAll(views);
        // Only tiles with a mission have details to open, so the others would fail the search
        // below.
        views.RemoveAll(static view => view.tile.mission == null);
        foreach (var view in (CityTileView[])[views.Find(static view => view.status == CityTileView.TileStatus.Rebuild)!,
            views.Find(static view => view.status == CityTileView.TileStatus.Destroyed)!])
        {
            ((Button)view.control).Click();
            RunSeconds(1.5f);
            List<MissionPopup> details = [];
            Scenes.FindAll(details);
            // A destroyed block can be played and a rebuilt one can't. Single also demands that
            // the popup of the block before is gone, which is why each is closed at the end of its
            // pass.
            Assert.Equal(view.status == CityTileView.TileStatus.Destroyed, details.Single().PlayButton.GetState());
            details[0].Close();
            RunFrames(2);
        }
    }

    /// <summary>The names stand above the roofs, where they could leave the block's picture or lie on another block.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(14)]
    [InlineData(24)]
    public void AClickOnTheNameOfABlockMeetsTheBlock(int missionsWon)
    {
        OpenMenu(missionsWon);
        Press(Key.C);
        RunSeconds(1);
        List<CityTileView> views = [];
        Scenes.FindAll(views);
        views.RemoveAll(static view => view.label == "");
        // Without this the loop could pass without checking a single name.
        Assert.NotEmpty(views);
        foreach (var view in views)
        {
            // Takes the plate into the block's own coordinates, which ToScreen expects, and
            // shrinks it by one unit so that the corners lie inside and not on the edge, where a
            // hit would be uncertain.
            var plate = view.plate.Moved(-view.rectTransform.anchoredPosition).Grow(-1);
            foreach (var corner in (Vector2[])[plate.min, new(plate.left, plate.top), new(plate.right, plate.bottom), plate.max])
                Assert.Same(view.sceneObject, Interface.Hit(view.rectTransform.ToScreen(corner)));
        }
    }
}
