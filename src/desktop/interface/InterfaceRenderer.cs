using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Grimsquad.Desktop.UserInterface;

/// <summary>
/// Draws the interface over what is in the window. The platform has already worked out what is seen, as quads in the form that the
/// graphics card reads; here they are only handed over, usually in a single draw call.
/// </summary>
public sealed unsafe class InterfaceRenderer : IDisposable
{
    private const int AtlasSlot = 0, PictureSlot = 1, CornersOfTwoTriangles = 6;

    private static readonly (int count, bool isBytes, bool isShare)[] Attributes =
        [(2, false, false), (4, false, false), (2, false, false), (4, false, false), (4, false, false), (4, true, true), (4, true, true), (4, true, false)];

    private readonly Painter _painter = new();
    private readonly Shader _shader;
    private readonly int _screen;
    private readonly uint _vertices, _noPicture;
    private uint _buffer, _atlas;
    private int _capacity, _atlasSide;

    public InterfaceRenderer()
    {
        Atlas.drawLetter = LetterPress.Draw;
        Clipboard.read = Raylib.GetClipboardText_;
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

    /// <summary>Whether something in the last picture can go on while the world stands still.</summary>
    public bool isAlive => _painter.isAlive;

    /// <summary>Draws all canvases as they stand at the end of this frame's updates.</summary>
    public void Draw()
    {
        Interface.Paint(_painter);
        Show();
    }

    /// <summary>Draws the last picture again, in which only what is alive has moved on.</summary>
    public void DrawAgain(float seconds)
    {
        _painter.GoOn(seconds);
        Show();
    }

    private void Show()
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
                Bind(PictureSlot, run.picture.texture != 0 ? run.picture.texture : _noPicture);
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
                Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
                Rlgl.TextureParameters(_atlas, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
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

    /// <summary>Makes the shader read from a quad on: each quad's values hold for all of its corners.</summary>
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
