using System.Runtime.InteropServices;

namespace Grimsquad.Platform;

/// <summary>
/// Draws the interface. Coordinates are in the space of the current element, y up; lengths are in canvas units. The result is a list of
/// quads for the graphics card. Edges of boxes and lines of text are aligned to whole pixels, unless they are rotated.
/// </summary>
public sealed class Painter
{
    /// <summary>
    /// Where letters with dark edges are drawn, in canvas units: first the edges, all around, and then the letters themselves.
    /// </summary>
    private static readonly Vector2[] Edges = [new(-1.5f, -1.5f), new(1.5f, -1.5f), new(-1.5f, 1.5f), new(1.5f, 1.5f), default];

    private static readonly Color EdgeColor = Color.Hex("0E1018");

    private readonly List<Quad> _quads = [];
    private readonly List<QuadRun> _runs = [];
    private RenderTarget? _picture;
    private int _runStart;

    /// <summary>What stays animated while a scene is loading, and the number of quads and runs before it.</summary>
    private readonly List<(ElementSpace space, Action<Painter, float> draw)> _animated = [];
    private int _stillQuads, _stillRuns;

    // The space of the current element, and where its letters are drawn relative to their place
    private Matrix3x2 _toScreen = Matrix3x2.Identity;
    private Rect _clip;
    private float _alpha = 1, _scale = 1, _stencilScale = 1;
    private bool _isUpright;
    private Vector2 _aside;

    /// <summary>If set, nothing is drawn. Instead, the list receives the screen areas of all lines of text and icons.</summary>
    internal List<Rect>? signs { get; set; }

    private readonly record struct ElementSpace(Matrix3x2 toScreen, Rect clip, float alpha, float stencilScale);

    public ReadOnlySpan<Quad> quads => CollectionsMarshal.AsSpan(_quads);
    public ReadOnlySpan<QuadRun> runs => CollectionsMarshal.AsSpan(_runs);
    public Atlas atlas => field ??= new Atlas();

    /// <summary>Draws the following shapes in grey.</summary>
    public bool isGrey { get; set; }

    /// <summary>Draws dark edges around the following letters, unless these are dark themselves.</summary>
    public bool hasTextEdges { get; set; }

    /// <summary>The visible part of each of the following shapes, clockwise from the top: 1 shows all of it.</summary>
    public float sweep { get; set; } = 1;

    public void Box(Rect rect, Color color, float radius = 0) => Box(rect, color, color, radius);

    /// <summary>Draws a box with a gradient from top to bottom, or from left to right.</summary>
    public void Box(Rect rect, Color from, Color to, float radius = 0, bool isSideways = false) =>
        Shape(rect, radius, 0, from, to, isSideways);

    /// <summary>Draws an outline along the inner edge of a box.</summary>
    public void Outline(Rect rect, Color color, float width, float radius = 0) =>
        Shape(rect, radius, Math.Max(1, MathF.Round(width * _scale * 4) / 4), color, color);

    /// <summary>Draws a box with a blurred edge.</summary>
    public void Shadow(Rect rect, Color color, float softness, float radius = 0) =>
        Shape(rect, radius, -Math.Max(1, softness * _scale), color, color);

    public void Disc(Vector2 center, float radius, Color color) => Round(center, radius, 0, color);

    public void Ring(Vector2 center, float radius, float width, Color color) => Round(center, radius, width * _scale, color);

    /// <summary>Draws a line with round ends.</summary>
    public void Line(Vector2 from, Vector2 to, float width, Color color)
    {
        var (a, b) = (Vector2.Transform(from, _toScreen), Vector2.Transform(to, _toScreen));
        var along = b - a;
        float length = along.Length(), half = width * _scale / 2;
        along = length > 0.01f ? along / length : Vector2.UnitX;
        Add(new Quad
        {
            center = (a + b) / 2,
            right = along * (length / 2 + half),
            up = new Vector2(-along.Y, along.X) * half,
            radius = half,
        }, color, color);
    }

    public void Picture(Rect rect, RenderTarget picture, Color color, float radius = 0)
    {
        if (picture != _picture)
        {
            if (_picture != null)
                EndRun();
            _picture = picture;
        }
        var quad = Boxed(rect);
        quad.kind = QuadKind.Picture;
        quad.radius = radius * _scale;
        quad.source = new Vector4(0, 0, 1, 1);
        Add(quad, color, color);
    }

    /// <summary>Draws a sprite centred on a point.</summary>
    public void Sprite(float x, float y, float size, Sprite sprite, Color color) =>
        sprite.Draw(this, Rect.Around(new Vector2(x, y), new Vector2(size)), color, 0);

    /// <summary>Draws a short text on one line. x is its start, middle or end; y is the middle of its capitals.</summary>
    public void Text(ReadOnlySpan<char> text, float x, float y, float size,
        FontWeight weight, Color color, TextAlign align = TextAlign.Left)
    {
        if (align != TextAlign.Left)
            x -= TextLayout.Measure(text, size, weight) * (align == TextAlign.Center ? 0.5f : 1);
        if (signs != null)
        {
            Note(new Rect(x, y - size / 2, TextLayout.Measure(text, size, weight), size), color);
            return;
        }
        var start = LineStart(x, y, size);
        foreach (var aside in hasTextEdges ? Edges : Edges.AsSpan(^1))
        {
            _aside = aside;
            float along = 0;
            int last = 0;
            foreach (var rune in text.EnumerateRunes())
            {
                int character = rune.Value;
                var face = Fonts.For(ref character, weight);
                along += face.Kern(last, character) * size;
                Letter(face, character, start, along, size, color);
                along += (face.Advance(character) + Fonts.Tracking(size)) * size;
                last = character;
            }
        }
    }

    public void Text(TextLayout layout, Rect within, Color color, TextAlign align = TextAlign.Left, TextLevel level = TextLevel.Top)
    {
        float top = level switch
        {
            TextLevel.Top => within.top,
            TextLevel.Middle => within.center.Y + layout.height / 2,
            _ => within.bottom + layout.height,
        };
        foreach (var line in layout.lines)
        {
            float x = align switch
            {
                TextAlign.Left => within.left,
                TextAlign.Center => within.center.X - line.width / 2,
                _ => within.right - line.width,
            };
            if (signs != null)
            {
                Note(new Rect(x, top - line.height, line.width, line.height), color);
                top -= line.height;
                continue;
            }
            var glyphs = layout.glyphs.Slice(line.start, line.count);
            var start = LineStart(x, top - line.height / 2, line.size);
            foreach (var aside in hasTextEdges ? Edges : Edges.AsSpan(^1))
            {
                _aside = aside;
                foreach (var glyph in glyphs)
                {
                    var paint = glyph.color is { } own ? own with { a = own.a * color.a } : color;
                    Letter(glyph.face, glyph.drawn, start, glyph.x + glyph.inset - line.x, glyph.size, paint);
                }
            }
            top -= line.height;
        }
    }

    /// <summary>
    /// Draws something that stays animated while a scene is loading. The action receives the seconds since loading began. It must not
    /// access the world, which another thread is changing.
    /// </summary>
    public void KeepAlive(Action<Painter, float> draw)
    {
        _animated.Add((new ElementSpace(_toScreen, _clip, _alpha, _stencilScale), draw));
        draw(this, 0);
    }

    /// <summary>Clips what is drawn to a rectangle until the returned mark is disposed.</summary>
    public ClipMark Clip(Rect rect)
    {
        var mark = new ClipMark(this, _clip);
        var (a, b) = (Vector2.Transform(rect.min, _toScreen), Vector2.Transform(rect.max, _toScreen));
        _clip = _clip.And(Rect.Between(Round(Vector2.Min(a, b)), Round(Vector2.Max(a, b))));
        return mark;
    }

    public readonly ref struct ClipMark(Painter? painter, Rect before)
    {
        public void Dispose()
        {
            if (painter != null)
                painter._clip = before;
        }
    }

    /// <summary>Moves, rotates or skews what is drawn until the returned mark is disposed.</summary>
    public PlaceMark At(Matrix3x2 place)
    {
        var mark = new PlaceMark(this, _toScreen);
        SetPlace(place * _toScreen);
        return mark;
    }

    public readonly ref struct PlaceMark(Painter painter, Matrix3x2 before)
    {
        public void Dispose() => painter.SetPlace(before);
    }

    /// <summary>Whether the picture contains anything that stays animated during loading.</summary>
    public bool isAlive => _animated.Count > 0;

    /// <summary>Redraws the animated parts on top of the unchanged rest.</summary>
    public void GoOn(float seconds)
    {
        _quads.RemoveRange(_stillQuads, _quads.Count - _stillQuads);
        _runs.RemoveRange(_stillRuns, _runs.Count - _stillRuns);
        _runStart = _stillQuads;
        foreach (var (space, draw) in _animated)
        {
            Enter(space);
            draw(this, seconds);
        }
        EndRun();
    }

    internal void Begin()
    {
        _animated.Clear();
        _quads.Clear();
        _runs.Clear();
        (_picture, _runStart) = (null, 0);
    }

    internal void End()
    {
        EndRun();
        (_stillQuads, _stillRuns) = (_quads.Count, _runs.Count);
    }

    /// <summary>
    /// Switches to an element's space. Letters and icons are rendered for the canvas's scale, so that animated scaling doesn't need new
    /// ones in each frame.
    /// </summary>
    internal void Enter(RectTransform element, float canvasScale, float alpha, Rect clip)
    {
        var matrix = element.toWorld;
        Enter(new ElementSpace(new Matrix3x2(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42),
            clip, alpha, canvasScale));
        while (_scale > _stencilScale * 1.3f)
            _stencilScale *= 1.5f;
    }

    private void Enter(ElementSpace space)
    {
        SetPlace(space.toScreen);
        (_clip, _alpha, _stencilScale) = (space.clip, space.alpha, space.stencilScale);
        isGrey = false;
        sweep = 1;
    }

    internal void Layer(Rect rect, IconLayer layer, Color color)
    {
        if (signs != null)
        {
            Note(rect, color);
            return;
        }
        int size = (int)MathF.Round(rect.width * _stencilScale);
        if (size <= 0)
            return;
        var stencil = atlas.Layer(layer, size);
        var quad = Boxed(rect);
        if (_isUpright && MathF.Abs(_scale / _stencilScale - 1) < 0.001f)
        {
            // One pixel of the bitmap covers one pixel of the screen
            var half = new Vector2(size / 2f);
            quad.center = Round(quad.center - half) + half;
            (quad.right, quad.up) = (new(half.X, 0), new(0, half.Y));
        }
        Stencilled(quad, stencil, 0, color);
    }

    private void Note(Rect rect, Color color)
    {
        var (a, b) = (Vector2.Transform(rect.min, _toScreen), Vector2.Transform(rect.max, _toScreen));
        var seen = Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b)).And(_clip);
        if (color.a * _alpha > 0 && seen.width > 0 && seen.height > 0)
            signs!.Add(seen);
    }

    private void SetPlace(Matrix3x2 toScreen)
    {
        _toScreen = toScreen;
        _isUpright = toScreen.M12 == 0 && toScreen.M21 == 0 && toScreen.M11 > 0 && toScreen.M22 > 0;
        _scale = MathF.Sqrt(MathF.Abs(toScreen.GetDeterminant()));
    }

    private void Letter(FontFace face, int character, Vector2 start, float along, float size, Color color)
    {
        if (character <= ' ' || character == 0xA0)
            return;
        if (_aside != default)
        {
            if (color.r + color.g + color.b < 1)
                return;
            float seen = color.a * _alpha;
            color = EdgeColor with { a = color.a * seen * seen }; // the edges of a fading text overlap, and would hide it
        }
        // Letters are rendered at twice their size, which keeps them sharp and their distances exact.
        int height = Math.Max(2, (int)MathF.Round(size * _stencilScale * face.height * 2));
        var stencil = atlas.Letter(face, character, height);
        float shrink = size * face.height / height;
        var low = new Vector2(along + (stencil.left - 1) * shrink, (stencil.bottom - 1) * shrink);
        var half = new Vector2(stencil.width + 2, stencil.height + 2) * shrink / 2;
        Stencilled(new Quad
        {
            center = start + Vector2.TransformNormal(low + half + _aside, _toScreen),
            right = Vector2.TransformNormal(new Vector2(half.X, 0), _toScreen),
            up = Vector2.TransformNormal(new Vector2(0, half.Y), _toScreen),
        }, stencil, 1, color);
    }

    /// <summary>The start of a line on the screen, given the middle of its capitals.</summary>
    private Vector2 LineStart(float x, float y, float size)
    {
        var start = Vector2.Transform(new Vector2(x, y - size * Fonts.CapitalHeight / 2), _toScreen);
        return _isUpright ? Round(start) : start;
    }

    private void Stencilled(Quad quad, Stencil stencil, int margin, Color color)
    {
        float side = atlas.side;
        quad.kind = QuadKind.Stencil;
        quad.source = new Vector4(stencil.x - margin, stencil.y + stencil.height + margin,
            stencil.x + stencil.width + margin, stencil.y - margin) / side;
        Add(quad, color, color);
    }

    private void Shape(Rect rect, float radius, float stroke, Color from, Color to, bool isSideways = false)
    {
        var quad = Boxed(rect);
        quad.radius = radius * _scale;
        quad.stroke = stroke;
        quad.isSideways = isSideways;
        Add(quad, from, to);
    }

    private void Round(Vector2 center, float radius, float stroke, Color color)
    {
        float reach = radius * _scale;
        Add(new Quad
        {
            center = Vector2.Transform(center, _toScreen),
            right = new Vector2(reach, 0),
            up = new Vector2(0, reach),
            radius = reach,
            stroke = stroke,
        }, color, color);
    }

    private Quad Boxed(Rect rect)
    {
        if (!_isUpright)
        {
            return new Quad
            {
                center = Vector2.Transform(rect.center, _toScreen),
                right = Vector2.TransformNormal(new Vector2(rect.width / 2, 0), _toScreen),
                up = Vector2.TransformNormal(new Vector2(0, rect.height / 2), _toScreen),
            };
        }
        var low = Round(Vector2.Transform(rect.min, _toScreen));
        var high = Round(Vector2.Transform(rect.max, _toScreen));
        if (rect.width == rect.height)
            high = low + new Vector2(MathF.Round(rect.width * _scale)); // keeps squares square and discs round
        if (rect.width > 0 && rect.height > 0)
            high = Vector2.Max(high, low + Vector2.One); // keeps the thinnest lines visible
        var half = (high - low) / 2;
        return new Quad { center = low + half, right = new Vector2(half.X, 0), up = new Vector2(0, half.Y) };
    }

    private void Add(Quad quad, Color start, Color end)
    {
        if (signs != null || start.a * _alpha <= 0 && end.a * _alpha <= 0 || quad.right == default || quad.up == default)
            return;
        var reach = Vector2.Abs(quad.right) + Vector2.Abs(quad.up) + new Vector2(Math.Max(0, -quad.stroke));
        if (!_clip.Intersects(Rect.Around(quad.center, reach * 2)))
            return;
        quad.from = (start with { a = start.a * _alpha }).ToBytes();
        quad.to = (end with { a = end.a * _alpha }).ToBytes();
        quad.clip = new Vector4(_clip.left, _clip.bottom, _clip.right, _clip.top);
        quad.isGrey = isGrey;
        quad.cut = (byte)MathF.Round(Math.Clamp(1 - sweep, 0, 1) * 255);
        _quads.Add(quad);
    }

    private void EndRun()
    {
        if (_quads.Count > _runStart)
            _runs.Add(new QuadRun(_runStart, _quads.Count - _runStart, _picture));
        _runStart = _quads.Count;
    }

    private static Vector2 Round(Vector2 point) => new(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f));
}
