/*
 * Checks where rectangles end up when the window, the parent or a followed target changes. Places
 * are given in canvas units from an anchor, while screenRect and position count pixels from the
 * lower left of the window. In the fixture's window a unit is a pixel, so the numbers can be
 * compared directly until a test sets another window size.
 */
namespace Grimsquad.Tests.UserInterface;

public class PlacementTests : InterfaceFixture
{
    [Theory]
    [InlineData(1920, 1080, 1, 1920, 1080)]
    [InlineData(3840, 2160, 2, 1920, 1080)]
    [InlineData(3440, 1440, 4 / 3f, 2580, 1080)] // wide: more room at the sides
    [InlineData(1024, 768, 0.53333f, 1920, 1440)] // narrow: more room above and below
    public void ACanvasFillsEveryWindowAndNeverHasLessRoomThanItsReference(int width, int height, float scale, float roomX, float roomY)
    {
        var corner = canvas.AddRect("Corner", Place.TopRight(32, 16, 100, 50));
        Screen.Set(width, height);
        RunFrames(1);

        // The scale is the smaller of width / 1920 and height / 1080. For 3440 by 1440 that is 4 /
        // 3, and 3440 / (4 / 3) gives a room of 2580 units.
        Assert.Equal(scale, canvas.Get<Canvas>()!.scale, 4);
        Assert.Equal(roomX, Rect(canvas).size.X, 1f);
        Assert.Equal(roomY, Rect(canvas).size.Y, 1f);
        Assert.Equal(width - 32 * scale, Rect(corner).screenRect.right, 0.1f);
        Assert.Equal(height - 16 * scale, Rect(corner).screenRect.top, 0.1f);
    }

    [Fact]
    public void SeparateAnchorsStretchWithTheParent()
    {
        var parent = canvas.AddRect("Parent", Place.Center(0, 0, 400, 200));
        var filling = Rect(parent.AddRect("Filling", Place.Fill(10, 20, 30, 40)));
        var held = Rect(parent.AddRect("Held", Place.BottomRight(5, 5, 50, 50)));
        // Fill takes its margins as left, top, right and bottom. From the parent's centre, the
        // left edge is at -200 + 10 and the lower one at -100 + 40, and 400 - 10 - 30 by 200 - 20
        // - 40 remain.
        Assert.Equal(new Rect(-190, -60, 360, 140), filling.rect.Moved(new Vector2(filling.localPosition.X, filling.localPosition.Y)));

        Rect(parent).SetSize(new Vector2(600, 300));
        Assert.Equal(new Vector2(560, 240), filling.size);
        Assert.Equal(new Vector2(-5, 5), held.anchoredPosition);
        // The offset from the corner stays the same while the corner moves to (300, -150), which
        // puts the child at (295, -145).
        Assert.Equal(new Vector2(295, -145), new Vector2(held.localPosition.X, held.localPosition.Y));
    }

    [Fact]
    public void APlaceSetInTheWorldHoldsWhenTheParentGrows()
    {
        var parent = canvas.AddRect("Parent", Place.Center(0, 0, 400, 200));
        var child = Rect(parent.AddRect("Child", Place.TopLeft(10, 10, 20, 20)));
        child.position = new Vector3(960, 540, 0);
        // The point is the parent's centre, 200 to the right of and 100 below the upper left
        // corner to which the child is anchored.
        Assert.Equal(new Vector2(200, -100), child.anchoredPosition);

        Rect(parent).SetSize(new Vector2(600, 200));
        Assert.Equal(new Vector2(200, -100), child.anchoredPosition);
        // The parent grows by 100 to each side, so its left edge moves to 660 and the child to 660
        // + 200.
        Assert.Equal(860, child.position.X, 0.01f);
    }

    [Fact]
    public void ObjectsBelowAnInterfaceObjectAreInterfaceObjects()
    {
        // Rect casts the transform and would throw on a plain one, so the copy must have its
        // RectTransform before this callback runs.
        var copy = new Template("Tile", tile => Rect(tile).Set(Place.TopLeft(8, 4, 50, 50))).Create(parent: canvas);
        Assert.Equal(new Vector2(8, -4), Rect(copy).anchoredPosition);
        Assert.IsType<RectTransform>(copy.AddChild("Inner").transform);
    }

    [Fact]
    public void AFollowerStaysOverItsTarget()
    {
        new SceneObject("Camera", camera => camera.Add<Camera>(c => c.followsRigs = false)).transform.position = new Vector3(0, 0, -10);
        var target = new SceneObject("Zombie");
        var label = canvas.AddRect<Follower>("Label", Place.Center(0, 0),
            follower => (follower.target, follower.offset) = (target.transform, Vector3.UnitY));
        RunFrames(2);
        Assert.Equal(960, label.transform.position.X, 0.5f);
        float before = label.transform.position.Y;
        // The target is in the middle of the view, at a height of 540, and the offset of one world
        // unit lifts the label above that.
        Assert.InRange(before, 560, 1000);

        target.transform.position = new Vector3(0, 1, 0);
        RunFrames(1);
        Assert.True(label.transform.position.Y > before);
    }
}
