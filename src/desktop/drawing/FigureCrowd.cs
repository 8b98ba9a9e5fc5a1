using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// All figures in view. Their limbs' places go to the graphics card in one texture, a row for each figure, and each model is drawn once for all who wear it.
/// </summary>
internal sealed unsafe class FigureCrowd : IDisposable
{
    private const int RowLength = Bones.Count * 3 + 1, Most = 1024, Textures = 3, TextureSlot = 12;

    // Around a figure's feet, what encloses it and the shadow that it may throw into the picture.
    private const float Reach = 3.5f;

    private readonly Dictionary<FigureModel, Group> _groups = [];
    private readonly Vector4[] _rows = new Vector4[RowLength * Most];
    private readonly uint[] _textures = new uint[Textures];
    private int _texture;

    private sealed class Group(FigureModel model)
    {
        public readonly FigureModel model = model;
        public readonly GpuMesh mesh = new(model.mesh);
        public readonly GpuMesh shadow = new(ShadowShape.Of(model.mesh));
        public readonly List<Figure> figures = [];
        public int firstRow;
        public int casters;
    }

    public FigureCrowd()
    {
        // More than one, so that none is written while it is still being drawn from.
        for (int i = 0; i < Textures; i++)
        {
            uint texture = Rlgl.LoadTexture(null, RowLength, Most, PixelFormat.UncompressedR32G32B32A32, 1);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
            _textures[i] = texture;
        }
    }

    /// <summary>Finds who is in view, and hands over how they stand.</summary>
    public void Gather(in Frustum view, int mask)
    {
        foreach (var group in _groups.Values)
            group.figures.Clear();
        int count = 0;
        foreach (var figure in Figure.shown)
        {
            if ((mask >> figure.sceneObject.layer & 1) == 0 || count == Most)
                continue;
            float scale = figure.model.scale * figure.transform.scale.Y;
            if (!view.Sees(figure.transform.position + new Vector3(0, scale, 0), Reach * scale))
                continue;
            if (!_groups.TryGetValue(figure.model, out var group))
                _groups[figure.model] = group = new Group(figure.model);
            group.figures.Add(figure);
            count++;
        }
        if (count > 0)
            Upload();
    }

    public void Draw(ShaderProgram program)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        foreach (var group in _groups.Values)
        {
            if (group.figures.Count == 0)
                continue;
            program.Set("firstRow", group.firstRow);
            group.mesh.Draw(group.figures.Count);
        }
    }

    public void DrawShadows(ShaderProgram program)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        foreach (var group in _groups.Values)
        {
            if (group.casters == 0)
                continue;
            program.Set("firstRow", group.firstRow);
            group.shadow.Draw(group.casters);
        }
    }

    public void Dispose()
    {
        foreach (var texture in _textures)
            Rlgl.UnloadTexture(texture);
        foreach (var group in _groups.Values)
        {
            group.mesh.Dispose();
            group.shadow.Dispose();
        }
    }

    private void Upload()
    {
        int rows = 0;
        foreach (var group in _groups.Values)
        {
            // Those that cast a shadow come first, so that the shadow pass can stop behind them.
            group.firstRow = rows;
            foreach (var figure in group.figures)
            {
                if (figure.castsShadow)
                    Write(figure, rows++);
            }
            group.casters = rows - group.firstRow;
            foreach (var figure in group.figures)
            {
                if (!figure.castsShadow)
                    Write(figure, rows++);
            }
        }
        _texture = (_texture + 1) % Textures;
        fixed (Vector4* first = _rows)
            Rlgl.UpdateTexture(_textures[_texture], 0, 0, RowLength, rows, PixelFormat.UncompressedR32G32B32A32, first);
    }

    private void Write(Figure figure, int index)
    {
        Span<Matrix4x4> places = stackalloc Matrix4x4[Bones.Count];
        figure.model.PlaceLimbs(figure.pose, places);
        var toWorld = figure.transform.toWorld;
        var row = _rows.AsSpan(index * RowLength, RowLength);
        for (int i = 0; i < Bones.Count; i++)
        {
            var place = places[i] * toWorld;
            row[i * 3] = new Vector4(place.M11, place.M21, place.M31, place.M41);
            row[i * 3 + 1] = new Vector4(place.M12, place.M22, place.M32, place.M42);
            row[i * 3 + 2] = new Vector4(place.M13, place.M23, place.M33, place.M43);
        }
        row[^1] = new Vector4(figure.tint.r, figure.tint.g, figure.tint.b, figure.flash);
    }
}
