namespace Grimsquad.Platform;

/// <summary>A shape in the atlas: its position there in pixels, and its offset from the point at which it is drawn.</summary>
public sealed record Stencil(int x, int y, int width, int height, float left, float bottom)
{
    public static readonly Stencil Empty = new(0, 0, 0, 0, 0, 0);
}

/// <summary>
/// A letter drawn by <see cref="Atlas.drawLetter"/>: the top row comes first; the offset is from the letter's start on the baseline, y up.
/// </summary>
public readonly record struct LetterImage(byte[] pixels, int width, int height, float left, float bottom);

/// <summary>
/// One texture with the shapes of all letters and icons at the sizes in use, so that they can be drawn together. Shapes are added on
/// demand. When the atlas is full, it is cleared, and enlarged if necessary.
/// </summary>
public sealed class Atlas
{
    private const int Gap = 2, LargestSide = 4096;

    /// <summary>Large enough for all menu pages in a large window, so that switching pages doesn't clear the atlas.</summary>
    private const int FirstSide = 2048;

    private readonly Dictionary<(object source, int part, int size), Stencil> _stencils = [];
    private readonly List<(int y, int height, int used)> _shelves = [];
    private int _nextShelf;

    /// <summary>Draws a letter of a font in white, given the font's total height in pixels. Null without a window.</summary>
    public static Func<FontFace, int, int, LetterImage>? drawLetter { get; set; }

    public int side { get; private set; } = FirstSide;

    /// <summary>One byte a pixel, from transparent to opaque, top row first.</summary>
    public byte[] pixels { get; private set; } = new byte[FirstSide * FirstSide];

    /// <summary>The rows that have changed since the last upload.</summary>
    public (int from, int to) changedRows { get; private set; }

    /// <summary>
    /// Set when a shape didn't fit. The interface must then be drawn again, after <see cref="Restart"/> or <see cref="Grow"/>.
    /// </summary>
    internal bool isFull { get; private set; }

    public void MarkTaken() => changedRows = default;

    internal Stencil Letter(FontFace face, int character, int height)
    {
        if (drawLetter == null)
            return Stencil.Empty;
        if (_stencils.TryGetValue((face, character, height), out var stencil))
            return stencil;
        var letter = drawLetter(face, character, height);
        return Add((face, character, height), letter.pixels, letter.width, letter.height, letter.left, letter.bottom);
    }

    internal Stencil Layer(IconLayer layer, int size) =>
        _stencils.TryGetValue((layer, 0, size), out var stencil) ? stencil : Add((layer, 0, size), layer.Rasterize(size), size, size, 0, 0);

    /// <summary>Clears the atlas and makes it four times as large. Returns false at the size that all graphics cards support.</summary>
    internal bool Grow()
    {
        if (side == LargestSide)
            return false;
        side *= 2;
        pixels = new byte[side * side];
        Restart();
        return true;
    }

    internal void Restart()
    {
        Array.Clear(pixels);
        _stencils.Clear();
        _shelves.Clear();
        _nextShelf = 0;
        isFull = false;
        changedRows = (0, side);
    }

    private Stencil Add((object, int, int) key, byte[] image, int width, int height, float left, float bottom)
    {
        if (width == 0 || height == 0)
            return _stencils[key] = Stencil.Empty;
        if (FindRoom(width + Gap, height + Gap) is not var (x, y))
        {
            isFull = true;
            return Stencil.Empty;
        }
        for (int row = 0; row < height; row++)
            image.AsSpan(row * width, width).CopyTo(pixels.AsSpan((y + row) * side + x));
        changedRows = changedRows.to == 0 ? (y, y + height) : (Math.Min(changedRows.from, y), Math.Max(changedRows.to, y + height));
        return _stencils[key] = new Stencil(x, y, width, height, left, bottom);
    }

    /// <summary>Finds a shelf of a suitable height, or starts a new one.</summary>
    private (int x, int y)? FindRoom(int width, int height)
    {
        for (int i = 0; i < _shelves.Count; i++)
        {
            var (y, shelfHeight, used) = _shelves[i];
            if (height > shelfHeight || height < shelfHeight * 0.7f || used + width > side)
                continue;
            _shelves[i] = (y, shelfHeight, used + width);
            return (used, y);
        }
        int newHeight = height + 3 & ~3;
        if (_nextShelf + newHeight > side || width + Gap > side)
            return null;
        _shelves.Add((_nextShelf + Gap, newHeight, Gap + width));
        _nextShelf += newHeight;
        return (Gap, _nextShelf - newHeight + Gap);
    }
}
