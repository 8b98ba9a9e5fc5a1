/*
 * Tests the world renderer by the colours in its pictures. Each test places solids and figures,
 * then calls Draw, which adds a camera, renders in a small window, saves a screenshot and returns
 * a function from a point in the world to the colour of its pixel. The solids must exist before
 * that call, since the picture isn't taken again. Colours are checked by ranges, because light
 * changes them.
 */
using Grimsquad.Desktop;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Tests.Desktop;
using Raylib_cs;
using Color = Grimsquad.Platform.Color;

namespace Grimsquad.Tests.Drawing;

/// <summary>A test that opens a window itself. It is skipped on macOS, which allows that only on the first thread.</summary>
public sealed class OwnWindowFactAttribute : WindowFactAttribute
{
    /// <summary>
    /// The base constructor has run by now, so a missing display has already been dealt with.
    /// </summary>
    public OwnWindowFactAttribute()
    {
        if (OperatingSystem.IsMacOS())
            Skip = "Tests don't run on the thread that may open windows.";
    }
}

public sealed class WorldRendererTests : WorldFixture
{
    private static readonly Vector3 CameraPlace = new(-10, 12, -10);

    /// <summary>
    /// Field initializers run before the base constructor, so this folder is in use and its
    /// preferences are loaded when the fixture resets the world.
    /// </summary>
    private readonly DataFolder _folder = new();

    /// <summary>Other tests may have chosen a coarser picture, in which the stripes of silhouettes blur.</summary>
    public WorldRendererTests() => Screen.fineness = 1;

    public override void Dispose()
    {
        base.Dispose();
        // The screen's size is shared by all tests in the process, so it is put back for those
        // that follow.
        Screen.Set(1280, 720);
        _folder.Dispose();
    }

    /// <summary>Checks each kind of solid at the pixel to which the camera projects it.</summary>
    [OwnWindowFact]
    public void SolidsAreDrawnWhereTheCameraProjectsThem()
    {
        var (red, green, blue) = (new Color(1, 0, 0), new Color(0, 1, 0), new Color(0, 0, 1));
        AddBox(new Vector3(4, 0, 0), red, isStatic: true);
        AddBox(new Vector3(0, 0, 4), green);
        AddFigure(new Vector3(-3, 0, -3), blue);

        var colorAt = Draw();
        Assert.True(colorAt(new Vector3(4, 0, 0)) is { r: > 0.5f, g: < 0.4f, b: < 0.4f });
        Assert.True(colorAt(new Vector3(0, 0, 4)) is { g: > 0.5f, r: < 0.4f, b: < 0.4f });
        Assert.True(colorAt(new Vector3(-3, 0, -3)) is { b: > 0.5f, r: < 0.4f, g: < 0.4f });
        // Nothing stands at this point, so the camera's background must show.
        Assert.Equal(Color.Black, colorAt(new Vector3(5, 0, 5)));
    }

    /// <summary>
    /// Silhouettes have the colour of the figure's side. Several faded solids in a row veil the picture only once.
    /// </summary>
    [OwnWindowFact]
    public void HiddenFiguresAppearAsSilhouettes()
    {
        // The camera is at ten times toCamera. Subtracting toCamera from a place therefore moves
        // it away from the camera, behind what stands there: exactly so for the origin, roughly
        // for the other places.
        Vector3 toCamera = new(-1, 1.2f, -1), left = new(-4, 0, 4), right = new(4, 0, -4), alone = new(-4, 0, -4);
        var green = new Color(0, 1, 0);
        foreach (var place in (Vector3[])[Vector3.Zero, left])
            AddBox(place, green, isStatic: true);
        // This figure is behind the first box and has a silhouette, so red must show through at
        // the origin. The next one has none, and its box must stay green.
        AddFigure(-toCamera, green).silhouette = new Color(1, 0, 0);
        AddFigure(left - toCamera, green);
        foreach (var place in (Vector3[])[right, right - toCamera, right - 2 * toCamera, alone])
            AddBox(place, green).alpha = 0.25f;

        var colorAt = Draw();
        Assert.True(colorAt(Vector3.Zero) is { r: > 0.8f, g: < 0.2f });
        Assert.True(colorAt(left) is { r: < 0.4f, g: > 0.5f });
        // One layer with an alpha of 0.25 over black leaves a quarter of the green. Two layers
        // blended in turn would give 1 - 0.75 * 0.75, about 0.44, and fail the comparison with the
        // single box.
        Assert.InRange(colorAt(right).g, 0.1f, 0.3f);
        Assert.Equal(colorAt(alone).g, colorAt(right).g, 0.08f);
    }

    /// <summary>A car turns to glass before the player, and so does a canopy that makes way. Other things stay whole.</summary>
    [OwnWindowFact]
    public void OpenSceneryShowsWhoIsBehindIt()
    {
        var (red, green) = (new Color(1, 0, 0), new Color(0, 1, 0));
        Vector3 seen = new(-3, 0.5f, 3), hidden = new(3, 0.5f, -3), bare = new(-2, 1, -2), tree = new(5, 1, 0), started = new(0, 1, 5);
        foreach (var place in (Vector3[])[seen, hidden])
        {
            AddBox(place, red);
            // A fifth of the way to the camera, the green box lies on the line of sight and covers
            // the red one. For the first place, (-3, 0.5, 3), that is (-4.4, 2.8, 0.4).
            AddBox(Vector3.Lerp(place, CameraPlace, 0.2f), green, isStatic: true);
        }
        foreach (var place in (Vector3[])[bare, tree, started])
            AddBox(place, green, isStatic: true, bone: Vertex.Canopy);
        var openings = new SceneObject("Openings").Add<Openings>();
        // Only the first red box gets glass before it. The second has the same cover without it
        // and must stay hidden.
        openings.glass = new Vector4(seen, 2);
        openings.canopies.Add(new Vector4(bare, 1));
        // At 0.001 this canopy has barely begun to turn, so it must still look like the tree,
        // which has no entry at all.
        openings.canopies.Add(new Vector4(started, 0.001f));

        var colorAt = Draw();
        Assert.True(colorAt(seen) is { r: > 0.5f, g: < 0.4f });
        Assert.True(colorAt(hidden) is { g: > 0.5f, r: < 0.4f });
        Assert.InRange(colorAt(bare).g, 0.15f, 0.4f);
        Assert.True(colorAt(tree) is { g: > 0.5f });
        // Canopies turn to glass without a jump in colour. Both upper faces are equally far from the picture's middle.
        Assert.Equal(colorAt(tree + Vector3.UnitY / 2).g, colorAt(started + Vector3.UnitY / 2).g, 0.02f);
    }

    private Func<Vector3, Color> Draw()
    {
        var camera = new SceneObject("Camera", place =>
        {
            place.transform.localPosition = CameraPlace;
            place.transform.LookAt(Vector3.Zero);
        }).Add<Camera>(lens => lens.background = Color.Black);
        string file = _folder.File("picture.png");
        // The window and the renderer are closed before the picture is read. The image is loaded
        // into ordinary memory, so the returned function works without them.
        using (var window = new Window(640, 360, "Test"))
        using (var renderer = new WorldRenderer())
        {
            window.ReadInput();
            for (int i = 0; i < 2; i++)
                World.Frame(1 / 60f, () => renderer.Draw());
            renderer.SaveScreenshot(file);
        }
        var image = Raylib.LoadImage(file);
        return point =>
        {
            var pixel = camera.WorldToScreen(point);
            // Screen points count y from the bottom and image rows from the top: in a picture 360
            // high, y 0 is row 359.
            var color = Raylib.GetImageColor(image, (int)pixel.X, image.Height - 1 - (int)pixel.Y);
            return new Color(color.R / 255f, color.G / 255f, color.B / 255f);
        };
    }

    private static MeshRenderer AddBox(Vector3 place, Color color, bool isStatic = false, byte bone = 0)
    {
        var box = new SceneObject("Box", box =>
        {
            box.transform.localPosition = place;
            box.Add<MeshRenderer>(solid => (solid.mesh, solid.isStatic) = (Box(color, bone), isStatic));
        });
        // Callers get the renderer back so that they can still fade the box before it is drawn.
        return box.Get<MeshRenderer>()!;
    }

    private static Figure AddFigure(Vector3 place, Color color)
    {
        var figure = new SceneObject("Figure", figure =>
        {
            figure.transform.localPosition = place;
            // All bones rest at the origin, so the box stays centred on the figure's place, as the
            // plain boxes are on theirs.
            figure.Add<Figure>(body => body.model = new FigureModel("Box", Box(color), new Vector3[Bones.Count]));
        });
        return figure.Get<Figure>()!;
    }

    private static Platform.Mesh Box(Color color, byte bone = 0)
    {
        // The bone is set before the box is added, because the builder gives it to the vertices
        // that follow.
        var builder = new MeshBuilder { bone = bone };
        builder.Box(-0.5f, -0.5f, -0.5f, 0.5f, 0.5f, 0.5f, color.Glowing(0.5f));
        builder.bone = 0;
        return builder.Build();
    }
}
