using System.Diagnostics;
using Grimsquad.Desktop.Drawing;
using Raylib_cs;

namespace Grimsquad.Desktop.UserInterface;

/// <summary>
/// Draws the interface on top of the window's picture. The platform has already prepared it as quads in the format of the vertex buffer, so
/// they only have to be uploaded and drawn, usually in a single draw call.
/// </summary>
public sealed unsafe class InterfaceRenderer : IDisposable
{
    private const int AtlasSlot = 0, PictureSlot = 1, CornersOfTwoTriangles = 6;

    private static readonly (int count, bool isBytes, bool isShare)[] Attributes =
        [(2, false, false), (4, false, false), (2, false, false), (4, false, false),
            (4, false, false), (4, true, true), (4, true, true), (4, true, false)];

    private readonly Painter _painter = new();
    private readonly ScreenChanges _changes = new();
    private readonly PhotoTextures _photos = new();
    private readonly Func<string> _clipboardRead;
    private readonly Action<string> _clipboardWrite;
    private Picture? _sheet, _below;
    private readonly Shader _shader;
    private readonly int _screen;
    private readonly uint _vertices, _noPicture;
    private uint _buffer, _atlas;
    private int _capacity, _atlasSide;

    public InterfaceRenderer()
    {
        Atlas.drawLetter = LetterPress.Draw;
        (_clipboardRead, _clipboardWrite) = (Clipboard.read, Clipboard.write);
        Clipboard.read = static () => Raylib.GetClipboardText_() ?? ""; // the clipboard may be empty or hold a picture
        Clipboard.write = Raylib.SetClipboardText;
        _shader = Raylib.LoadShaderFromMemory(InterfaceShader.Vertex, InterfaceShader.Fragment);
        _screen = Raylib.GetShaderLocation(_shader, "screen");
        Rlgl.EnableShader(_shader.Id);
        SetSlot("atlas", AtlasSlot);
        SetSlot("picture", PictureSlot);
        Rlgl.DisableShader();
        _vertices = Rlgl.LoadVertexArray();
        uint clear = 0;
        _noPicture = Rlgl.LoadTexture(&clear, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
    }

    /// <summary>Whether the last picture has a part that moves while a scene loads.</summary>
    public bool isAlive => _painter.isAlive;

    /// <summary>Draws all canvases.</summary>
    /// <param name="isAlone">Whether no camera draws into the window. Then only what has changed is drawn.</param>
    /// <returns>Whether the picture has changed.</returns>
    public bool Draw(bool isAlone) => Draw(isAlone, null);

    /// <summary>The same on top of a still picture of the world, if there is one.</summary>
    internal bool Draw(bool isAlone, Picture? below)
    {
        Interface.Paint(_painter);
        if (isAlone || below != null)
        {
            if (below != _below)
                DropSheet();
            _below = below;
            return DrawAlone();
        }
        DropSheet();
        _below = null;
        DrawQuads();
        return true;
    }

    private void DropSheet()
    {
        _sheet?.Dispose();
        _sheet = null;
    }

    /// <summary>Draws the last picture again, and advances only the parts that move while a scene loads.</summary>
    public void DrawAgain(float seconds)
    {
        _painter.GoOn(seconds);
        if (!DrawAlone())
            CopyToWindow();
    }

    /// <summary>Copies the last picture to the window again, in case the system has lost it.</summary>
    public void CopyToWindow()
    {
        if (_sheet != null)
            Frames.Copy(_sheet.frame, 0, _sheet.width, _sheet.height, Frames.Color);
    }

    /// <summary>
    /// Returns the shortest time, in seconds, in which this system can draw the whole last picture.
    /// It is the greatest possible number if there is none.
    /// </summary>
    public double Measure()
    {
        const int Tries = 3;
        double best = double.MaxValue;
        for (int i = 0; i < Tries && _sheet != null; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Rlgl.EnableFramebuffer(_sheet.frame);
            DrawQuads();
            // Reading a pixel waits until everything has been drawn.
            Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));
            Rlgl.DisableFramebuffer();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalSeconds);
        }
        return best;
    }

    /// <summary>Keeps the picture in a texture, and only draws the parts that have changed.</summary>
    private bool DrawAlone()
    {
        var window = new Rect(0, 0, Platform.Screen.width, Platform.Screen.height);
        var parts = _changes.Find(_painter.quads, _painter.runs);
        bool isAtlasNew = _painter.atlas.changedRows == (0, _painter.atlas.side);
        if (isAtlasNew || _sheet?.width != Platform.Screen.width || _sheet.height != Platform.Screen.height)
        {
            _sheet?.Dispose();
            _sheet = new Picture(Platform.Screen.width, Platform.Screen.height, hasDepth: false);
            parts.Clear();
            parts.Add(window);
        }
        bool isNew = false;
        foreach (var changed in parts)
        {
            var part = changed.And(window);
            if (part.width <= 0 || part.height <= 0)
                continue;
            Rlgl.EnableFramebuffer(_sheet.frame);
            Rlgl.EnableScissorTest();
            Rlgl.Scissor((int)part.left, (int)part.bottom, (int)MathF.Ceiling(part.right) - (int)part.left,
                (int)MathF.Ceiling(part.top) - (int)part.bottom);
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
            if (_below != null)
            {
                Frames.Copy(_below.frame, _sheet.frame, _below.width, _below.height, Frames.Color);
                Rlgl.EnableFramebuffer(_sheet.frame);
            }
            DrawQuads();
            isNew = true;
        }
        if (!isNew)
            return false;
        Rlgl.DisableScissorTest();
        CopyToWindow();
        return true;
    }

    private void DrawQuads()
    {
        if (_painter.quads.Length == 0)
            return;
        Rlgl.DrawRenderBatchActive();
        UploadAtlas();
        UploadQuads();

        Rlgl.Viewport(0, 0, Platform.Screen.width, Platform.Screen.height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(_shader.Id);
        var size = new Vector2(Platform.Screen.width, Platform.Screen.height);
        Rlgl.SetUniform(_screen, &size, (int)ShaderUniformDataType.Vec2, 1);
        Bind(AtlasSlot, _atlas);
        Rlgl.EnableVertexArray(_vertices);
        Rlgl.EnableVertexBuffer(_buffer);
        foreach (var run in _painter.runs)
        {
            if (run.picture != null)
                Bind(PictureSlot, _photos.TextureOf(run.picture) is > 0 and var texture ? texture : _noPicture);
            PointAt(run.start);
            Rlgl.DrawVertexArrayInstanced(0, CornersOfTwoTriangles, run.count);
        }
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableVertexArray();
        Bind(PictureSlot, 0);
        Bind(AtlasSlot, 0);
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        Atlas.drawLetter = null;
        (Clipboard.read, Clipboard.write) = (_clipboardRead, _clipboardWrite);
        _sheet?.Dispose();
        _photos.Dispose();
        Rlgl.UnloadVertexArray(_vertices);
        Rlgl.UnloadVertexBuffer(_buffer);
        Rlgl.UnloadTexture(_atlas);
        Rlgl.UnloadTexture(_noPicture);
        Raylib.UnloadShader(_shader);
    }

    private void UploadAtlas()
    {
        var atlas = _painter.atlas;
        var (from, to) = atlas.changedRows;
        fixed (byte* pixels = atlas.pixels)
        {
            if (_atlasSide != atlas.side)
            {
                if (_atlas != 0)
                    Rlgl.UnloadTexture(_atlas);
                _atlasSide = atlas.side;
                _atlas = Rlgl.LoadTexture(pixels, _atlasSide, _atlasSide, PixelFormat.UncompressedGrayscale, 1);
                Picture.Smooth(_atlas);
            }
            else if (from < to)
            {
                Rlgl.UpdateTexture(_atlas, 0, from, _atlasSide, to - from, PixelFormat.UncompressedGrayscale, pixels + from * _atlasSide);
            }
        }
        atlas.MarkTaken();
    }

    private void UploadQuads()
    {
        int count = _painter.quads.Length;
        fixed (Quad* quads = _painter.quads)
        {
            if (count <= _capacity)
            {
                Rlgl.UpdateVertexBuffer(_buffer, quads, count * sizeof(Quad), 0);
                return;
            }
            if (_buffer != 0)
                Rlgl.UnloadVertexBuffer(_buffer);
            _capacity = Math.Max(1024, count * 3 / 2);
            _buffer = Rlgl.LoadVertexBuffer(null, _capacity * sizeof(Quad), true);
            Rlgl.UpdateVertexBuffer(_buffer, quads, count * sizeof(Quad), 0);
        }
    }

    /// <summary>Makes the shader read from this quad on. A quad's values apply to all of its corners.</summary>
    private static void PointAt(int start)
    {
        int offset = start * sizeof(Quad);
        for (uint i = 0; i < Attributes.Length; i++)
        {
            var (count, isBytes, isShare) = Attributes[i];
            Rlgl.EnableVertexAttribute(i);
            Rlgl.SetVertexAttribute(i, count, isBytes ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, isShare, sizeof(Quad), offset);
            Rlgl.SetVertexAttributeDivisor(i, 1);
            offset += count * (isBytes ? 1 : sizeof(float));
        }
    }

    private static void Bind(int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        if (texture == 0)
            Rlgl.DisableTexture();
        else
            Rlgl.EnableTexture(texture);
    }

    private void SetSlot(string name, int slot) =>
        Rlgl.SetUniform(Raylib.GetShaderLocation(_shader, name), &slot, (int)ShaderUniformDataType.Int, 1);
}
