/*
 * Checks the quads and draw runs that the interface gives to a painter. Paint first runs a frame,
 * so that changes to the scene have taken effect, then paints into the shared _painter and returns
 * its quads. A test that changes something calls Paint again instead of keeping the earlier span.
 * Sign is a graphic that leaves a callback with the painter, to be drawn again later through GoOn.
 */
namespace Grimsquad.Tests.UserInterface;

public class PaintingTests : InterfaceFixture
{
    private readonly Painter _painter = new();

    private ReadOnlySpan<Quad> Paint()
    {
        RunFrames(1);
        Interface.Paint(_painter);
        return _painter.quads;
    }

    [Fact]
    public void EdgesLieOnWholePixelsAtEveryScale()
    {
        // The scale is about 0.711 in this window, so most edges would fall between pixels: 37.3
        // units are about 26.5 pixels.
        Screen.Set(1366, 768);
        for (int i = 0; i < 20; i++)
            canvas.AddRect<Image>("Box", Place.TopLeft(i * 37.3f, i * 11.7f, 33, 21), image => image.radius = 3);
        foreach (var quad in Paint())
        {
            // A quad's right and up reach from its centre to its edges, so these are its lower
            // left and upper right corners.
            var (low, high) = (quad.center - quad.right - quad.up, quad.center + quad.right + quad.up);
            Assert.Equal(new Vector2(MathF.Round(low.X), MathF.Round(low.Y)), low);
            Assert.Equal(new Vector2(MathF.Round(high.X), MathF.Round(high.Y)), high);
        }
    }

    [Fact]
    public void AnImageIsFilledFromASideOrLikeAClock()
    {
        var image = canvas.AddRect<Image>("Cooldown", Place.TopLeft(0, 0, 100, 100), image => image.fillAmount = 0.8f);
        // Filling from a side narrows the clip to 80 of the 100 pixels.
        Assert.Equal((80f, (byte)0), (Paint()[0].clip.Z, Paint()[0].cut));
        image.fillFrom = FillFrom.Clockwise;
        // Filling like a clock leaves the clip at the window's width and stores the missing fifth
        // in cut, as 0.2 * 255 = 51.
        Assert.Equal((1920f, (byte)51), (Paint()[0].clip.Z, Paint()[0].cut));
    }

    [Fact]
    public void GroupsFadeAndMasksClipTheirChildren()
    {
        var view = canvas.AddRect("View", Place.TopLeft(0, 0, 100, 100), added =>
        {
            added.Add<Mask>();
            added.Add<Group>(group => group.alpha = 0.5f);
        });
        view.AddRect("Inner", Place.TopLeft(0, 0, 10, 10), inner => inner.Add<Group>(group => group.alpha = 0.5f)).Add<Image>();
        view.AddRect<Image>("Outside", Place.TopLeft(150, 0, 10, 10));

        var quads = Paint();
        // The outer image starts at 150, beyond the mask's edge at 100, and gives no quad.
        Assert.Equal(1, quads.Length);
        // Nested groups multiply: 0.5 * 0.5 * 255 is about 64, found in the highest byte of the
        // colour.
        Assert.Equal(64u, quads[0].from >> 24);
        Assert.Equal(new Vector4(0, 980, 100, 1080), quads[0].clip);
    }

    [Fact]
    public void PicturesShareADrawCallWithTheirSurroundings()
    {
        var (first, second) = (new RenderTarget(10, 10), new RenderTarget(10, 10));
        foreach (var sprite in (Sprite?[])[null, first, null, first, second, null])
            canvas.AddRect<Image>("Image", Place.Center(0, 0, 10, 10), image => image.sprite = sprite);
        Paint();
        // Images without a sprite join the run they stand in, so only the change from first to
        // second starts a new one: four quads, then two.
        Assert.Equal([new QuadRun(0, 4, first), new QuadRun(4, 2, second)], _painter.runs.ToArray());
    }

    [Fact]
    public void ALoadingSignMovesWhileTheWorldIsLoading()
    {
        canvas.AddRect("Faded", Place.TopLeft(100, 0, 200, 10), faded => faded.Add<Group>(group => group.alpha = 0.5f))
            .AddRect<Sign>("Sign", Place.Fill());
        canvas.AddRect<Image>("Image", Place.Center(0, 0, 10, 10));
        int still = Paint().Length;
        for (int i = 1; i <= 3; i++)
            _painter.GoOn(i * 20 - 1);
        // The three calls add one quad in total, because each draws the sign anew in place of its
        // last state.
        Assert.Equal(still + 1, _painter.quads.Length);
        var sign = _painter.quads[^1];
        // The last call passes 59 seconds, so the box is 1 + 59 = 60 wide and ends at 160. The
        // group's alpha of 0.5 still applies, though the callback runs after painting.
        Assert.Equal((100, 160, 128u), (sign.center.X - sign.right.X, sign.center.X + sign.right.X, sign.from >> 24));
        Assert.Equal(still + 1, _painter.runs[^1].start + _painter.runs[^1].count);
    }

    private sealed class Sign : Graphic
    {
        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            painter.KeepAlive((again, seconds) => again.Box(rect with { width = 1 + seconds }, Color.White));
        }
    }

    [Fact]
    public void AQuietScreenAllocatesNothing()
    {
        canvas.AddRect("List", Place.Fill(), list =>
        {
            list.Add<ColumnLayout>(column => (column.setsLength, column.stretches) = (true, true));
            for (int i = 0; i < 50; i++)
                list.AddRect<Text>("Row", default, text => (text.text, text.wraps) = ($"Row <b>{i}</b> with a few words", true));
        });
        // The first paints may still build text layouts and enlarge buffers, so they stay outside
        // the measurement.
        for (int i = 0; i < 3; i++)
            Paint();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++)
                Paint();
        }));
    }
}
