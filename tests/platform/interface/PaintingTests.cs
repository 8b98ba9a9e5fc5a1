namespace Grimsquad.Tests.UserInterface;

public class PaintingTests : InterfaceTest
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
        Screen.Set(1366, 768);
        for (int i = 0; i < 20; i++)
            canvas.AddRect<Image>("Box", Place.TopLeft(i * 37.3f, i * 11.7f, 33, 21), image => image.radius = 3);
        foreach (var quad in Paint())
        {
            var (low, high) = (quad.center - quad.right - quad.up, quad.center + quad.right + quad.up);
            Assert.Equal(new Vector2(MathF.Round(low.X), MathF.Round(low.Y)), low);
            Assert.Equal(new Vector2(MathF.Round(high.X), MathF.Round(high.Y)), high);
        }
    }

    [Fact]
    public void AnImageIsFilledFromASideOrLikeAClock()
    {
        var image = canvas.AddRect<Image>("Cooldown", Place.TopLeft(0, 0, 100, 100), image => image.fillAmount = 0.8f);
        Assert.Equal((80f, (byte)0), (Paint()[0].clip.Z, Paint()[0].cut));
        image.fillFrom = FillFrom.Clockwise;
        Assert.Equal((1920f, (byte)51), (Paint()[0].clip.Z, Paint()[0].cut));
    }

    [Fact]
    public void GroupsFadeWhatIsInThemAndMasksCutIt()
    {
        var view = canvas.AddRect("View", Place.TopLeft(0, 0, 100, 100), added =>
        {
            added.Add<Mask>();
            added.Add<Group>(group => group.alpha = 0.5f);
        });
        view.AddRect("Inner", Place.TopLeft(0, 0, 10, 10), inner => inner.Add<Group>(group => group.alpha = 0.5f)).Add<Image>();
        view.AddRect<Image>("Outside", Place.TopLeft(150, 0, 10, 10));

        var quads = Paint();
        Assert.Equal(1, quads.Length);
        Assert.Equal(64u, quads[0].from >> 24);
        Assert.Equal(new Vector4(0, 980, 100, 1080), quads[0].clip);
    }

    [Fact]
    public void PicturesShareADrawCallWithWhatStandsAroundThem()
    {
        var (first, second) = (new RenderTarget(10, 10), new RenderTarget(10, 10));
        foreach (var sprite in (Sprite?[])[null, first, null, first, second, null])
            canvas.AddRect<Image>("Image", Place.Center(0, 0, 10, 10), image => image.sprite = sprite);
        Paint();
        Assert.Equal([new QuadRun(0, 4, first), new QuadRun(4, 2, second)], _painter.runs.ToArray());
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
        for (int i = 0; i < 3; i++)
            Paint();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++)
                Paint();
        }));
    }
}
